/*
 * Turns the data of a run into live director sets and clears them away again. For each group it
 * finds templates by map key, copies them, moves the sets, layer children and views out of the
 * copy, and destroys what remains of it. Sets, objects and views are filed in three maps under the
 * same group key, so that a group can be destroyed or renamed as a whole. Derived sequences play
 * what stands in playableSets and finish through Complete.
 */
#include "app/shelf/celebration/DirectorSetSequence.h"

#include <fmt/format.h>

#include "app/shelf/celebration/DirectorSetScene.h"
#include "app/shelf/celebration/DirectorSetSequenceGroup.h"
#include "app/ui/director/DirectorSet.h"
#include "app/ui/director/DirectorSetMap.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

COMPONENT(DirectorSetSequence, FIELD(scene), FIELD(groupMap), METHOD(Play), METHOD(Skip))

// The value is taken out of the map, and its key with it.
template <class Value>
static Value TakeOut(OrderedMap<std::string, Value>& map, const std::string& key) {
  // A missing key gives an empty value, so groups without layers or views need no check by the
  // caller.
  Value value = std::move(map[key]);
  map.erase(key);
  return value;
}

// The set may be null: TakeSets passes on what stood in a slot that it has only just created.
static void DestroySet(const Ref<DirectorSet>& set) {
  set.Try(&DirectorSet::Stop);
  set.Destroy();
}

void DirectorSetSequence::Init(std::shared_ptr<DirectorSetSequenceData> data, Handler<void()> completeCb,
                               Handler<void()> iterateCb) {
  // Named with its class on purpose. A virtual call would run the override, which clears the data
  // that the derived Init has just kept.
  DirectorSetSequence::Reset();
  onComplete = std::move(completeCb);
  onIterate = std::move(iterateCb);
  if (data) GenerateDirectorSets(*data);
}

// Each DestroyGroup removes the front entry, so the loop ends. Going by playableSets is enough,
// because generating enters a group there before it files objects or views for it. The iterate
// callback stays.
void DirectorSetSequence::Reset() {
  while (!playableSets.empty()) DestroyGroup(playableSets.front().first);
  onComplete = {};
}

// The key is taken by value: Reset passes the one inside the map's front entry, which the first
// TakeOut erases while two more lookups still need it. Sets go first, so timelines have stopped
// before the objects they may move are destroyed.
void DirectorSetSequence::DestroyGroup(std::string groupKey) {
  for (const auto& [key, set] : TakeOut(playableSets, groupKey)) DestroySet(set);
  for (const Ref<SceneObject>& object : TakeOut(groupObjects, groupKey)) object.Destroy();
  for (const Ref<SceneObject>& view : TakeOut(viewObjects, groupKey)) view.Destroy();
}

void DirectorSetSequence::Complete() {
  // Copied because Reset clears the member. It is called last, so the callback finds a clean
  // sequence and may start a new run.
  const Handler<void()> callback = onComplete;
  Reset();
  callback();
}

void DirectorSetSequence::ChangeGroupKey(const std::string& from, const std::string& to) {
  // Renaming a group to itself would destroy it in the next step. An unknown source leaves the
  // target alone.
  if (from == to || !playableSets.contains(from)) return;
  // emplace doesn't replace an entry, so the old group has to be gone first.
  DestroyGroup(to);
  playableSets.emplace(to, TakeOut(playableSets, from));
  groupObjects.emplace(to, TakeOut(groupObjects, from));
  viewObjects.emplace(to, TakeOut(viewObjects, from));
}

// ---- Finding and stopping

Ref<DirectorSet> DirectorSetSequence::FindSet(const std::string& groupKey, const std::string& setKey) const {
  // Looked up with find, since operator[] would add the group, and its presence in playableSets
  // has a meaning to derived sequences.
  const auto group = playableSets.find(groupKey);
  return group != playableSets.end() && group->second.contains(setKey) ? group->second.at(setKey) : nullptr;
}

void DirectorSetSequence::StopDirectors(const std::vector<std::string>& keys) {
  for (const auto& [groupKey, sets] : playableSets) StopDirectors(groupKey, keys);
}

void DirectorSetSequence::StopDirectors(const std::string& groupKey, const std::vector<std::string>& keys) {
  for (const std::string& key : keys) FindSet(groupKey, key).Try(&DirectorSet::Stop);
}

void DirectorSetSequence::StopDirectorGroups(const std::string& groupKey) {
  if (!playableSets.contains(groupKey)) return;
  for (const auto& [key, set] : playableSets.at(groupKey)) set.Try(&DirectorSet::Stop);
}

void DirectorSetSequence::StopDirectorGroups(const std::vector<std::string>& groupKeys) {
  for (const std::string& groupKey : groupKeys) StopDirectorGroups(groupKey);
}

// ---- Generating

void DirectorSetSequence::AttemptToAddKey(const std::string& groupKey, const std::string& directorKey,
                                          KeysByGroup& keys) {
  std::vector<std::string>& ofGroup = keys[groupKey];
  if (!std::ranges::count(ofGroup, directorKey)) ofGroup.push_back(directorKey);
}

void DirectorSetSequence::AttemptToAddKeys(const KeysByGroup& newKeys,
                                           OrderedMap<std::string, DirectorSetGroupData>& groupData) {
  // Keys that the group already has are kept once, and its theme is left as it is.
  for (const auto& [groupKey, keys] : newKeys) groupData[groupKey].Keys.insert(keys.begin(), keys.end());
}

void DirectorSetSequence::GenerateDirectorSets(const DirectorSetSequenceData& data) {
  // With theme "Gold", group "Coin" takes templates from "Coin_Gold" but is still filed under
  // "Coin", so playing code needn't know the theme.
  for (const auto& [groupKey, group] : data.DirectorySetGroups)
    GenerateDirectorSetGroup(group.Theme.empty() ? groupKey : fmt::format("{0}_{1}", groupKey, group.Theme),
                             group.Keys, groupKey);
}

void DirectorSetSequence::GenerateDirectorSetGroup(const std::string& groupMapKey,
                                                   const DirectorSetKeys& keys, std::string groupKey) {
  if (groupKey.empty()) groupKey = groupMapKey;
  // The group is entered even if no template turns up for it, so it counts as present but has no
  // sets.
  playableSets.try_emplace(groupKey);
  for (const std::string& key : keys) {
    // An earlier copy may have supplied this key already. If one template holds both "Open" and
    // "Play", it is copied once.
    if (FindSet(groupKey, key)) continue;
    const Ref<DirectorSetSequenceGroup> original = groupMap->FindTemplate(groupMapKey, key);
    if (!original) {
      Log(LogLevel::Warning,
          "Could not find and create director set [" + key + "] in [" + groupMapKey + "] group! GroupKey : " +
              groupKey + " - This is not breaking functionality, but was it intended?",
          this);
      continue;
    }
    const Ref<DirectorSetSequenceGroup> copy = Clone(original, scene->GetAttachRoot(original->GetObject()));
    // Whatever is to outlive the copy has to be moved out before the copy is destroyed below.
    TakeSets(*copy, keys, groupKey);
    TakeLayers(*copy, groupKey);
    TakeViews(*copy, groupKey, key);
    copy.Destroy();
  }
}

// One copy of a group supplies every wanted set that it holds, in place of what an earlier copy has supplied.
void DirectorSetSequence::TakeSets(DirectorSetSequenceGroup& copy, const DirectorSetKeys& keys,
                                   const std::string& groupKey) {
  // Stops every set of the copy, including those that aren't wanted and stay behind.
  copy.GetDirectorSetMap()->StopAll();
  for (const auto& [key, pair] : copy.GetDirectorSetMap()->GetLookup()) {
    if (!keys.contains(key) || !pair.DirectorSet) continue;
    // Say the first template holds A and the second A and B. A comes from the first; B then needs
    // the second, whose A replaces and destroys the earlier one, so A and B come from the same
    // copy.
    DestroySet(std::exchange(playableSets[groupKey][key], pair.DirectorSet));
    pair.DirectorSet->GetObject()->SetParent(GetObject(), Keep::World);
  }
}

void DirectorSetSequence::TakeLayers(DirectorSetSequenceGroup& copy, const std::string& groupKey) {
  if (!copy.GetLayerMap()) return;
  for (const auto& [name, layer] : copy.GetLayerMap()->GetLookup())
    for (const Ref<SceneObject>& child : layer->GetChildren()) {
      // Once on the shared stage, the child is tied to its group only by this list, through which
      // DestroyGroup finds it.
      groupObjects[groupKey].push_back(child);
      scene->AttatchToLayer(child, name);
    }
}

void DirectorSetSequence::TakeViews(DirectorSetSequenceGroup& copy, const std::string& groupKey,
                                    const std::string& setKey) {
  if (!copy.GetViewMap()) return;
  for (const Ref<SceneObject>& view : copy.GetViewMap()->GetViewObjects()) {
    if (!view) continue;
    viewObjects[groupKey].push_back(view);
    view->SetParent(GetObject(), Keep::World);
    // Called last, when the view is filed and in place. This happens during Init, so an override
    // can rely only on what was set before the base Init.
    ViewAdded(view, groupKey, setKey);
  }
}
}  // namespace Corvid
