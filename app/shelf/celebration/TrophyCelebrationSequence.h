// TrophyCelebrationSequence: shows the trophies of a grant in full size, one after another. Ready for
// trophies that are celebrated by timelines.
#pragma once
#include "app/Corvid.h"
#include "app/shelf/celebration/ShowcaseSequence.h"

namespace Corvid {
class TrophyController;
class TrophyModel;

// The group in the base data is built from the trophies by the constructor, so trophies added
// later to an empty list would have no group.
struct TrophyCelebrationData : DirectorSetSequenceData {
  std::vector<std::shared_ptr<TrophyModel>> Trophies;

  TrophyCelebrationData(std::vector<std::shared_ptr<TrophyModel>> trophies, const std::string& theme);
  bool HasTrophies() const { return !Trophies.empty(); }
};

// Holds the trophy that is shown.
class TrophyCelebrationRig final : public Component {
 public:
  Ref<SceneObject> GetAttachPoint() const { return attachPoint; }
  // Keeps the trophy's local placement, which from then on counts from the attach point.
  void Attach(const Ref<SceneObject>& trophy) const;

 private:
  Ref<SceneObject> attachPoint;
};

class TrophyCelebrationInfoView final : public ShowcaseInfoView {};

class TrophyCelebrationSequence final : public ShowcaseSequence {
 public:
  // Static, so that the data's constructor can read the keys before a sequence exists.
  static constexpr Keys KEYS{"Trophy", "TrophyShow", "TrophyHide", "TrophyShown"};

  TrophyCelebrationSequence() : ShowcaseSequence(KEYS) {}

  void Init(std::shared_ptr<DirectorSetSequenceData> data, Handler<void()> completeCb,
            Handler<void()> iterateCb) override;
  void Reset() override;
  void Play() override;
  void Skip() override;

 private:
  void ViewAdded(const Ref<SceneObject>& view, const std::string& groupKey,
                 const std::string& setKey) override;
  void Setup(size_t index) override;
  // Takes the reference by value, so the suspended routine keeps its own copy even when the slot
  // is emptied.
  Task<> OpenWhenLoaded(Ref<TrophyController> trophy);
  // Takes the slot itself, as it has to null it.
  static void GiveBack(Ref<TrophyController>& trophy);

  std::shared_ptr<TrophyCelebrationData> trophyData;
  // Slots stay in place after their trophy is given back, so indices don't shift during a run.
  std::vector<Ref<TrophyController>> trophies;
  Ref<TrophyCelebrationRig> rig;
  Routine waitForTrophy{this};
};
}  // namespace Corvid
