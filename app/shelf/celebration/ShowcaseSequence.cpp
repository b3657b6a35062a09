/*
 * Steps through things one at a time. GoTo clears the stage and calls the subclass's Setup, which
 * is to call Open once the thing is ready. Open plays the show set, and the end of the hide sets
 * leads through Closed to the next index. The shared state decides what a tap does at each stage.
 */
#include "app/shelf/celebration/ShowcaseSequence.h"

#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"

namespace Corvid {

COMPONENT(ShowcaseSequence, BASE(CelebrationSequence))
COMPONENT(ShowcaseInfoView, FIELD(title))

void ShowcaseSequence::Reset() {
  state = SequenceState::None;
  infoView = nullptr;
  DirectorSetSequence::Reset();
}

void ShowcaseSequence::ViewAdded(const Ref<SceneObject>& view, const std::string&, const std::string&) {
  if (const auto found = view->Get<ShowcaseInfoView>()) infoView = found;
}

void ShowcaseSequence::GoTo(size_t wanted) {
  state = SequenceState::Setup;
  shownIndex = wanted;
  // Nothing of the item that was shown before may stay on the stage.
  for (const char* closing : {keys.Hide, INFO_HIDE_KEY})
    FindSet(keys.Group, closing).Try(&DirectorSet::JumpToEnd);
  StopDirectors(keys.GetSets());
  Setup(shownIndex);
}

void ShowcaseSequence::Open(const std::string& title) {
  state = SequenceState::Open;
  infoView.Try(&ShowcaseInfoView::SetTitle, title);
  PlaySet(keys.Group, keys.Show, {}, WhenShown());
}

DirectorTimelineEventCallback ShowcaseSequence::WhenShown() {
  return {keys.ShownEvent, {this, &ShowcaseSequence::ShowInfo}};
}

void ShowcaseSequence::Skip() {
  if (state == SequenceState::Close) return Closed();
  // A true result from SkipToEvent uses up the tap, so closing starts only when it returns false.
  if (state != SequenceState::Open || SkipToEvent(keys.Group, keys.Show, WhenShown())) return;
  state = SequenceState::Close;
  StopDirectors(keys.GetSets());
  PlayBoth(keys.Group, keys.Hide, INFO_HIDE_KEY, {this, &ShowcaseSequence::Closed});
}

void ShowcaseSequence::Closed() {
  // Both the end of the hide sets and a tap during Close come here. GoTo leaves Close at once, so
  // a second call is dropped: from index 2 they lead to 3, not 4.
  if (state == SequenceState::Close) GoTo(shownIndex + 1);
}

void ShowcaseInfoView::SetTitle(const std::string& text) {
  title->SetText(text);
}
}  // namespace Corvid
