// How the user's choice of sort and filters is stored.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
template <class T>
struct SortFilterDataPreference {
  std::optional<T> sortName;
  std::optional<std::vector<T>> filterNames;
};

// A choice by the names that the user saw, for lists whose choices the server defines.
struct CategoricalSortFilterDataPreference : SortFilterDataPreference<std::string> {
  std::string categoryFilterKey;
};

// A choice by keys, for lists with fixed choices.
// It is a record for `int`, which any enumeration is stored as.
template <class T = int>
struct SimpleSortFilterDataPreference {
  T sort{};
  std::optional<std::vector<T>> filters;
};
}  // namespace Corvid
