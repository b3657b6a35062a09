// DirectorSetSequence: base of the choreographies that are put together from data. It copies the group
// templates that a run wants (DirectorSetSequenceGroup.h), files their director sets under group and key, and
// destroys all of it at the end. What plays when, and what a skip does, is up to who derives. Ready for any
// choreography that designers put together.
//
//   void CoinSequence::Play() {
//     if (const Ref<DirectorSet> set = FindSet("Coins", "Play"))
//       set->Play(0, {this, &CoinSequence::Complete});
//   }
#pragma once
#include "app/shelf/celebration/DirectorSetSequenceData.h"
#include "engine/scene/Component.h"

namespace Corvid {
class DirectorSet;
class DirectorSetScene;
class DirectorSetSequenceGroup;
class DirectorSetSequenceGroupMap;

class DirectorSetSequence : public Component {
 public:
  using KeysByGroup = OrderedMap<std::string, std::vector<std::string>>;

  // An override resets the sequence, keeps its own kind of data, then calls this.
  virtual void Init(std::shared_ptr<DirectorSetSequenceData> data, Handler<void()> completeCb = {},
                    Handler<void()> iterateCb = {});
  // Destroys what was generated, and forgets the completion callback. An override calls this last.
  virtual void Reset();
  virtual void Play() {}
  virtual void Skip() {}

  Ref<DirectorSetSequenceGroupMap> GetGroupMap() const { return groupMap; }

  // Help data records to collect the keys they need, each of them once.
  static void AttemptToAddKey(const std::string& groupKey, const std::string& directorKey, KeysByGroup& keys);
  static void AttemptToAddKeys(const KeysByGroup& newKeys,
                               OrderedMap<std::string, DirectorSetGroupData>& groupData);

 protected:
  // Called for each view of a copied template, with the key for whose sake the template was copied.
  virtual void ViewAdded(const Ref<SceneObject>& /*view*/, const std::string& /*groupKey*/,
                         const std::string& /*setKey*/) {}
  // Resets, then tells who asked for the run.
  void Complete();

  // None when this run didn't generate such a set.
  Ref<DirectorSet> FindSet(const std::string& groupKey, const std::string& setKey) const;
  void StopDirectors(const std::vector<std::string>& keys);  // in every group
  void StopDirectors(const std::string& groupKey, const std::vector<std::string>& keys);
  void StopDirectorGroups(const std::string& groupKey);
  void StopDirectorGroups(const std::vector<std::string>& groupKeys);

  void GenerateDirectorSets(const DirectorSetSequenceData& data);
  // An empty group key means that the group is filed under the map's own key.
  void GenerateDirectorSetGroup(const std::string& groupMapKey, const DirectorSetKeys& keys,
                                std::string groupKey = {});
  // Keeps a group apart from further copies of its templates. What stood under the new key is destroyed.
  void ChangeGroupKey(const std::string& from, const std::string& to);

  OrderedMap<std::string, OrderedMap<std::string, Ref<DirectorSet>>> playableSets;  // by group, then by key
  Handler<void()> onIterate;  // to be called at each move to the next item

 private:
  using ObjectsByGroup = OrderedMap<std::string, std::vector<Ref<SceneObject>>>;

  void TakeSets(DirectorSetSequenceGroup& copy, const DirectorSetKeys& keys, const std::string& groupKey);
  void TakeLayers(DirectorSetSequenceGroup& copy, const std::string& groupKey);
  void TakeViews(DirectorSetSequenceGroup& copy, const std::string& groupKey, const std::string& setKey);
  void DestroyGroup(std::string groupKey);

  Ref<DirectorSetScene> scene;
  Ref<DirectorSetSequenceGroupMap> groupMap;

  ObjectsByGroup groupObjects, viewObjects;  // moved onto the stage; moved below the sequence
  Handler<void()> onComplete;
};
}  // namespace Corvid
