/*
 * Finds one title for the positions allowed in a slot, trying the most exact way first. If all ids
 * are the same, that designation gives the title. Otherwise the ids are looked up for a common
 * group, and if there is none, their abbreviations are. Designations come from CollectibleManager,
 * while the groups are the two fixed tables below.
 */
#include "app/contests/lineup/ContestSlotTitle.h"

#include <algorithm>
#include <map>

#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/models/BinderContextDTO.h"

namespace Corvid {
using PositionGroups = std::map<std::string, std::string>;

// From a designation's id to that of its group. Lookups go one step only, so a group must not
// itself be a key that leads to another group.
static const PositionGroups RelatedDesignationIdMap{
    {"8a1653c4-de6f-48b4-9717-67236642d5fc", "cd935d99-98e0-4dfa-8b0a-6cbc5b8dd2e9"},
    {"572bde77-5711-4c86-8d18-b5690cbb84e5", "cd935d99-98e0-4dfa-8b0a-6cbc5b8dd2e9"},
    {"ddd20cca-473a-4d4a-8182-f13434eb5e4d", "5d57d270-499c-488b-87d4-a09fa8ad9fba"},
    {"373634e7-2f1d-4e57-b26f-8b063f263cbf", "5d57d270-499c-488b-87d4-a09fa8ad9fba"},
    {"a1b21f48-0f5b-4188-ba5a-111afb2d5504", "5d57d270-499c-488b-87d4-a09fa8ad9fba"},
    {"77b698c2-6926-414d-90d0-736daaf61491", "309da218-1c79-4a7b-8fcd-b0e9ad1b90d0"},
    {"4d7837dd-e3b0-4ac3-b5a3-ebd9f6550141", "309da218-1c79-4a7b-8fcd-b0e9ad1b90d0"},
    {"8aeb0c2f-6d18-4291-9dbf-5e24d64af43f", "d55a9159-1994-401d-9578-254eb58b9b7c"},
    {"73036c80-cdf9-4dd8-b8d7-24912854bbcb", "d55a9159-1994-401d-9578-254eb58b9b7c"},
    {"c406927e-ceaf-4e50-81de-f001f5c6e28d", "d55a9159-1994-401d-9578-254eb58b9b7c"}};
static const PositionGroups RelatedDesignationAbbreviationMap{
    {"RP", "P"}, {"SP", "P"}, {"CF", "OF"}, {"LF", "OF"}, {"RF", "OF"}};

// A slot for several positions is named after the group that they all belong to. A position without a group
// may be a group itself.
static std::string FindCommonGroup(const std::vector<std::string>& positions, const PositionGroups& groups) {
  const auto groupOf = [&](const std::string& position) {
    const auto found = groups.find(position);
    // A position without an entry counts as its own group. So LF and OF, in either order, share
    // OF, while SP and CF come to P and OF and share nothing.
    return found == groups.end() ? position : found->second;
  };
  // Needs at least one position. GetSlotTitle returns early when it has none, and its list of
  // abbreviations is as long as that of the ids.
  const std::string group = groupOf(positions.front());
  const bool isShared = std::ranges::all_of(positions, [&](const std::string& position) {
    return position == group || groupOf(position) == group;
  });
  return isShared ? group : "";
}

static std::string GetAbbreviation(const std::string& designationId) {
  const auto designation = CollectibleManager::Instance()->GetDesignation(designationId);
  return designation ? designation->Abbreviation : "";
}

std::string GetSlotTitle(std::vector<std::string> designationIds) {
  std::erase(designationIds, "");
  if (designationIds.empty()) return {};
  const std::string& first = designationIds.front();
  // The same id several times counts as one position. It keeps its own abbreviation instead of the
  // group's: SP alone is titled SP, not P.
  const bool isOne = std::ranges::count(designationIds, first) == std::ssize(designationIds);
  const std::string id = isOne ? first : FindCommonGroup(designationIds, RelatedDesignationIdMap);
  if (!id.empty()) {
    const std::string abbreviation = GetAbbreviation(id);
    // The dashes mark a designation that was settled on but has no abbreviation to show, unlike
    // the empty title for positions with nothing in common.
    return abbreviation.empty() ? "---" : abbreviation;
  }

  // Second try, for ids that the id table doesn't bring together: designations abbreviated LF and
  // RF still give OF.
  std::vector<std::string> abbreviations;
  for (const std::string& designation : designationIds) abbreviations.push_back(GetAbbreviation(designation));
  const bool areKnown = std::ranges::count(abbreviations, "") == 0;
  return areKnown ? FindCommonGroup(abbreviations, RelatedDesignationAbbreviationMap) : "";
}
}  // namespace Corvid
