/*
 * Keeps lists of search terms, one for each source and profile, with pinned terms above the
 * others. Get reads a source's file on first use and from then on serves the current profile's
 * list from memory. Adding, pinning and moving all end in AddToTop, which, like RemoveTermAt,
 * calls Save. Save writes the lists of all users of the source, taken from the shared Histories,
 * and then announces the change; it therefore expects a history that came from Get.
 */
#include "app/collectibles/searchhistory/SearchHistory.h"

#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/profile/ProfileManager.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Singleton.h"
#include "engine/base/records/FieldList.h"
#include "engine/base/text/Format.h"
#include "engine/base/text/Text.h"
#include "engine/device/Files.h"

namespace Corvid {
namespace {
// The form of the file: one list of searches under each user's id.
struct StoredHistories {
  OrderedMap<std::string, std::vector<SearchData>> ByUser;
};

struct Histories : Singleton<Histories> {
  std::map<SearchHistory::Source, SearchHistory::OfUsers> BySource;
};
}  // namespace

RECORD(SearchData, FIELD(DisplayTerm, "term"), FIELD(Pinned, "pinned"))
RECORD(StoredHistories, FIELD(ByUser, "users"))

static std::string FileOf(SearchHistory::Source source) {
  // The name of the enum value is part of the file name, so renaming a value would leave its saved
  // history behind.
  return Format("search_history_{0}.dat", EnumName(source));
}

SearchHistory& SearchHistory::Get(Source source) {
  auto& histories = Histories::Instance()->BySource;
  // The test comes first because the argument of emplace is evaluated in any case, and the file
  // would be read at each call.
  if (!histories.contains(source)) histories.emplace(source, Load(source));
  // The profile is asked for at each call, so another list is returned after a change of profile.
  // A user without a list gets an empty one.
  return histories.at(source).try_emplace(ProfileManager::GetCurrentId(), source).first->second;
}

// A missing file and an unreadable one both give empty histories, but only the second is logged as
// an error. The file itself stays as it is until the next Save.
SearchHistory::OfUsers SearchHistory::Load(Source source) {
  if (!Files::Has(FileOf(source))) {
    AppLog::LogWarning("Search History not found, creating new search history.");
    return {};
  }
  if (const auto stored = ReadJson<StoredHistories>(Files::Read(FileOf(source)).value_or(""))) {
    OfUsers histories;
    for (const auto& [user, searches] : stored->ByUser) histories.try_emplace(user, source, searches);
    return histories;
  }
  AppLog::LogError("Trying to load a corrupt or wrong search history file. error: no JSON in " +
                   FileOf(source));
  return {};
}

// Stored terms are checked again: the first of several equal terms wins, and those beyond
// MAX_NUM_TERMS are left out. The stored order is kept.
SearchHistory::SearchHistory(Source source, const std::vector<SearchData>& searches) : source(source) {
  for (const SearchData& search : searches)
    if (searchData.size() < MAX_NUM_TERMS && FindFirstMatchingTerm(search.DisplayTerm) == searchData.end())
      searchData.push_back(search);
}

std::string SearchHistory::GetSourceId() const {
  return std::string(EnumName(source));
}

std::vector<SearchData>::iterator SearchHistory::FindFirstMatchingTerm(const std::string& term) {
  return std::ranges::find_if(
      searchData, [&term](const SearchData& search) { return SameText(search.DisplayTerm, term); });
}

bool SearchHistory::IsValid(int index) const {
  const bool isValid = index >= 0 && index < std::ssize(searchData);
  if (!isValid) AppLog::LogWarning(Format("Invalid term index [{0}]!", index));
  return isValid;
}

void SearchHistory::AddTerm(const std::string& term, bool pinned) {
  // Trim serves this test only; the term is stored as it was given.
  if (Trim(term).empty()) return AppLog::LogWarning("Cannot add an empty term!");
  SearchData search{term, pinned};
  if (const auto old = FindFirstMatchingTerm(term); old != searchData.end()) {
    // The new wording replaces the old one, but a pinned term stays pinned when it is searched for
    // again without a pin.
    search.Pinned |= old->Pinned;
    searchData.erase(old);
  }
  AddToTop(std::move(search));
}

void SearchHistory::TogglePin(int index) {
  if (!IsValid(index)) return;
  // The pin is flipped before the move, so the search lands in its new group. With A and B pinned
  // above C, toggling A gives B, A, C with only B pinned.
  searchData[size_t(index)].Pinned ^= true;
  MoveSearchToTop(index);
}

void SearchHistory::MoveSearchToTop(int index) {
  if (!IsValid(index)) return;
  SearchData search = std::move(searchData[size_t(index)]);
  searchData.erase(searchData.begin() + index);
  AddToTop(std::move(search));
}

void SearchHistory::RemoveTermAt(int index) {
  if (!IsValid(index)) return;
  searchData.erase(searchData.begin() + index);
  Save();
}

// Pinned searches stay above the others, so a new one goes to the top of its group.
void SearchHistory::AddToTop(SearchData search) {
  // An unpinned search goes before the first unpinned one, or to the end if all are pinned.
  const auto place =
      search.Pinned ? searchData.begin() : std::ranges::find(searchData, false, &SearchData::Pinned);
  searchData.insert(place, std::move(search));
  // At most one search is too many here, and the last one goes. If the list is full of pinned
  // searches, a new unpinned one is itself the last.
  if (searchData.size() > MAX_NUM_TERMS) searchData.pop_back();
  Save();
}

void SearchHistory::Save() const {
  StoredHistories stored;
  // The file holds all users of the source, so writing this list alone would erase the others.
  for (const auto& [user, history] : Histories::Instance()->BySource.at(source))
    stored.ByUser.emplace(user, history.searchData);
  Files::WriteAtOnce(FileOf(source), WriteJson(stored));
  // Sent after the write, so listeners hear of the change once the file has been handled.
  GlobalEventDispatcher::Dispatch(SearchHistoryUpdatedEvent{source});
}
}  // namespace Corvid
