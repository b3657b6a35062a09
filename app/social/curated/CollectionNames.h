// CollectionNames: the rules for the names of curated collections, and how one is put into a sentence.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
// What is wrong with a name, in words for its author. None: it may be sent.
std::optional<std::string> CheckCollectionName(const std::string& collectionName);
// The term for what the server has against a name. Null when the name isn't the reason of the refusal.
template <class ResultCode>
const char* NameWarningOf(ResultCode code) {
  switch (code) {
    case ResultCode::INVALID_NAME:
      return "CuratedCollections/COLLECTION_NAME_INVALID";
    case ResultCode::NAME_ALREADY_USED:
      return "CuratedCollections/COLLECTION_NAME_IN_USE";
    case ResultCode::INAPPROPRIATE_NAME:
      return "CuratedCollections/COLLECTION_NAME_INAPPROPRIATE";
    default:
      return nullptr;
  }
}
// Makes a name safe among the words of a message, whatever tags its author has left open.
std::string TrimCollectionName(const std::string& name);

int GetCollectionNameLimit();
}  // namespace Corvid
