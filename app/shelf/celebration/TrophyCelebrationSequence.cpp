/*
 * Shows a list of trophies one by one on top of the showcase steps. Play creates them all hidden
 * and starts with the first; Setup gives back the one before and waits until the present one has
 * loaded, then it is shown, attached to the rig and opened. The sequence owns the created trophies
 * and returns each to the factory, at the latest in Reset.
 */
#include "app/shelf/celebration/TrophyCelebrationSequence.h"

#include "app/rewards/trophies/TrophyFactory.h"
#include "app/rewards/trophies/TrophyModel.h"
#include "app/ui/loading/LoadingLease.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

COMPONENT(TrophyCelebrationSequence, BASE(ShowcaseSequence))
COMPONENT(TrophyCelebrationInfoView, BASE(ShowcaseInfoView))
COMPONENT(TrophyCelebrationRig, FIELD(attachPoint))

TrophyCelebrationData::TrophyCelebrationData(std::vector<std::shared_ptr<TrophyModel>> trophies,
                                             const std::string& theme)
    : Trophies(std::move(trophies)) {
  constexpr ShowcaseSequence::Keys KEYS = TrophyCelebrationSequence::KEYS;
  // An empty list registers no group, which fits Play completing before it opens the stage.
  if (HasTrophies()) DirectorySetGroups[KEYS.Group] = CelebrationSequence::StagedGroup(theme, KEYS.GetSets());
}

void TrophyCelebrationRig::Attach(const Ref<SceneObject>& trophy) const {
  trophy->SetParent(attachPoint, Keep::Local);
}

void TrophyCelebrationSequence::Init(std::shared_ptr<DirectorSetSequenceData> data,
                                     Handler<void()> completeCb, Handler<void()> iterateCb) {
  Reset();
  trophyData = std::dynamic_pointer_cast<TrophyCelebrationData>(data);
  DirectorSetSequence::Init(trophyData, std::move(completeCb), std::move(iterateCb));
}

void TrophyCelebrationSequence::Reset() {
  // The wait reads its trophy again and again, so it must end before the trophies are destroyed.
  waitForTrophy.Stop();
  trophyData = nullptr;
  rig = nullptr;
  for (Ref<TrophyController>& trophy : trophies) GiveBack(trophy);
  trophies.clear();
  ShowcaseSequence::Reset();
}

void TrophyCelebrationSequence::GiveBack(Ref<TrophyController>& trophy) {
  // The slot is emptied as its trophy is handed over, so Reset passes over those that Setup gave
  // back already.
  if (trophy) TrophyFactory::Instance().Try(&TrophyFactory::DestroyTrophy, std::exchange(trophy, nullptr));
}

void TrophyCelebrationSequence::ViewAdded(const Ref<SceneObject>& view, const std::string& groupKey,
                                          const std::string& setKey) {
  if (const auto found = view->Get<TrophyCelebrationRig>()) rig = found;
  ShowcaseSequence::ViewAdded(view, groupKey, setKey);
}

void TrophyCelebrationSequence::Play() {
  if (!trophyData || !trophyData->HasTrophies()) return Complete();
  state = SequenceState::Init;
  for (const std::shared_ptr<TrophyModel>& model : trophyData->Trophies) {
    const Ref<TrophyController> trophy =
        TrophyFactory::Instance()->CreateTrophy(model, GetObject(), {TrophySizes::FullSize, false});
    trophy.Show(false);
    // Trophies that could not be created are left out, so indices count created ones: three models
    // with one failure give 0 and 1, and Setup(2) completes.
    if (trophy) trophies.push_back(trophy);
  }
  OpenStage(KEYS.Group);
  ShowFirst();
}

void TrophyCelebrationSequence::Setup(size_t index) {
  // This returns before anything is given back, so the last trophy stays until Reset.
  if (index >= trophies.size()) return Complete();
  if (index > 0) GiveBack(trophies[index - 1]);
  waitForTrophy.Start(&TrophyCelebrationSequence::OpenWhenLoaded, trophies[index]);
}

Task<> TrophyCelebrationSequence::OpenWhenLoaded(Ref<TrophyController> trophy) {
  LoadingLease lease({.ShowOverlay = false});
  co_await Until([trophy] { return trophy->IsLoadingComplete(); });
  // The lease ends as soon as loading does; otherwise it would last until the end of this routine.
  lease.Release();
  trophy.Show(true);
  rig.Try(&TrophyCelebrationRig::Attach, trophy->GetObject());
  Open(trophy->GetModel()->GetName());
}

void TrophyCelebrationSequence::Skip() {
  // This comes before the base call, which may move the state on from Open.
  if (state == SequenceState::Open) onIterate();
  ShowcaseSequence::Skip();
}
}  // namespace Corvid
