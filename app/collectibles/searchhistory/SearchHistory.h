// SearchHistory: what the user has searched for before, ten terms a place. Pinned ones stand in front, in
// each group the latest first. Every change is stored at once. Others who sign in on the device have their
// own.
//
//   SearchHistory::Get(SearchHistory::Source::Sets).AddTerm("rookie", false);
#pragma once
#include <boost/describe/enum.hpp>
#include <map>

#include "app/Corvid.h"

namespace Corvid {
struct SearchData {
  std::string DisplayTerm;  // the term as it was last entered
  bool Pinned = false;
};

class SearchHistory {
 public:
  enum class Source { Collection, Sets };
  BOOST_DESCRIBE_NESTED_ENUM(Source, Collection, Sets)
  static constexpr int MAX_NUM_TERMS = 10;

  using OfUsers = std::map<std::string, SearchHistory>;  // by profile

  static SearchHistory& Get(Source source);

  // Of terms that match each other only the first is kept.
  explicit SearchHistory(Source source, const std::vector<SearchData>& searches = {});

  Source GetSource() const { return source; }
  std::string GetSourceId() const;
  bool HasSearches() const { return !searchData.empty(); }
  const std::vector<SearchData>& GetSearches() const { return searchData; }

  // A term that is entered again takes the new spelling, and stays pinned.
  void AddTerm(const std::string& term, bool pinned);
  // An index that isn't there changes nothing.
  void TogglePin(int index);
  void MoveSearchToTop(int index);
  void RemoveTermAt(int index);

 private:
  static OfUsers Load(Source source);
  std::vector<SearchData>::iterator FindFirstMatchingTerm(const std::string& term);
  bool IsValid(int index) const;
  void AddToTop(SearchData search);
  void Save() const;

  Source source;
  std::vector<SearchData> searchData;
};

struct SearchHistoryUpdatedEvent {
  SearchHistory::Source Source;
};
}  // namespace Corvid
