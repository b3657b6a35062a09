// CollectionNames: the rules for the names of curated collections, and how one is put into a sentence.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
// What is wrong with a name, in words for its author. None: it may be sent.
std::optional<std::string> CheckCollectionName(const std::string& collectionName);
// Makes a name safe among the words of a message, whatever tags its author has left open.
std::string TrimCollectionName(const std::string& name);

int GetCollectionNameLimit();
}  // namespace Corvid
