/*
 * Plays a themed frame around a celebration: an intro once the views are loaded, a beat for each
 * PlayNext, and an outro from EndTheme. Init stores the theme, each added view starts a loading
 * task with it, and Play waits for those tasks before the intro. The state guards each step, so
 * late events and taps can't restart a part that is over.
 */
#include "app/shelf/celebration/ThemeCelebrationSequence.h"

#include "app/core/log/AppLog.h"
#include "app/ui/input/GyroscopeManager.h"
#include "app/ui/loading/LoadingLease.h"
#include "engine/base/text/Format.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

COMPONENT(ThemeCelebrationSequence, METHOD(PlayNext), BASE(CelebrationSequence))

ThemeCelebrationSequenceData::ThemeCelebrationSequenceData(std::shared_ptr<const ThemeData> theme)
    : Theme(std::move(theme)) {
  using Sequence = ThemeCelebrationSequence;
  // The outro key comes from the theme itself, so a campaign registers either its "Complete" or
  // its "Increment" set, and EndTheme later asks for the same one.
  DirectorySetGroups[Sequence::THEME_GROUP] =
      Sequence::StagedGroup(Theme->Key, {Sequence::THEME_INTRO, Sequence::THEME_NEXT, Theme->GetOutroKey()});
}

void ThemeCelebrationSequence::Init(std::shared_ptr<DirectorSetSequenceData> data, Handler<void()> completeCb,
                                    Handler<void()> iterateCb) {
  Reset();
  // Data of another type gives null here, and Play then completes at once without calling the
  // intro's handler. ViewAdded reads the theme unchecked, so this must be set before views arrive.
  themeData = std::dynamic_pointer_cast<ThemeCelebrationSequenceData>(data);
  DirectorSetSequence::Init(themeData, std::move(completeCb), std::move(iterateCb));
}

void ThemeCelebrationSequence::Reset() {
  state = SequenceState::None;
  themeData = nullptr;
  // The routine awaits the tasks in viewTasks, so it is stopped before they are dropped.
  loading.Stop();
  viewTasks.clear();
  // Views of the old run see the stop request, while the fresh source gives the next run's views a
  // token that isn't stopped yet.
  std::exchange(cancellationToken, {}).request_stop();
  GyroscopeManager::Instance().Try(&GyroscopeManager::EnableGyro, false);
  DirectorSetSequence::Reset();
}

void ThemeCelebrationSequence::ViewAdded(const Ref<SceneObject>& view, const std::string&,
                                         const std::string&) {
  if (const auto themeView = view->Get<ThemeCelebrationView>())
    viewTasks.push_back(themeView->Init(themeData->Theme, cancellationToken.get_token()));
}

void ThemeCelebrationSequence::PlayTheme(Handler<void()> introCb) {
  IntroThemeCb = std::move(introCb);
  Play();
}

void ThemeCelebrationSequence::Play() {
  if (!themeData) return Complete();
  state = SequenceState::Init;
  AppLog::Log(Format("--- Playing themed celebration ({0})---", themeData->Theme->Key));
  loading.Start(&ThemeCelebrationSequence::InitViews);
}

Task<> ThemeCelebrationSequence::InitViews() {
  if (!viewTasks.empty()) {
    const LoadingLease lease({.ShowOverlay = false});
    co_await AllOf(Each(viewTasks));
  }
  // PlayNext or EndTheme may have been called during the wait; the intro must not play over them.
  if (state == SequenceState::Init) PlayIntro();
}

void ThemeCelebrationSequence::PlayIntro() {
  state = SequenceState::Intro;
  OpenStage(THEME_GROUP);
  if (!FindSet(THEME_GROUP, THEME_INTRO)) return SkipIntro();
  const Handler<void()> skipIntro{this, &ThemeCelebrationSequence::SkipIntro};
  // The same handler serves the event and the end of the set, so the callback can come twice
  // unless the state has left Intro by then.
  PlaySet(THEME_GROUP, THEME_INTRO, skipIntro, {THEME_FORCEINTRO_ENDING_KEY, skipIntro});
}

void ThemeCelebrationSequence::SkipIntro() {
  const Handler<void()> introCb = IntroThemeCb;  // a copy, since the callback may play another theme
  if (state == SequenceState::Intro) introCb();
}

void ThemeCelebrationSequence::PlayNext() {
  if (!themeData || IsEnding()) return;
  state = SequenceState::Next;
  PlaySet(THEME_GROUP, THEME_NEXT);
}

void ThemeCelebrationSequence::EndTheme(Handler<void()> outroCb) {
  if (!themeData || IsEnding()) return;
  state = SequenceState::End;
  OutroThemeCb = std::move(outroCb);
  StopDirectors(THEME_GROUP, {THEME_INTRO, THEME_NEXT});
  PlaySet(THEME_GROUP, themeData->Theme->GetOutroKey(), {this, &ThemeCelebrationSequence::EndSequence});
}

void ThemeCelebrationSequence::Skip() {
  if (state == SequenceState::End) return EndSequence();
  SkipIntro();
}

void ThemeCelebrationSequence::EndSequence() {
  // From here PlayNext and EndTheme return at once, even when called from the handlers below.
  state = SequenceState::Exit;
  // Taken out first, so a handler stored during completion is neither called here nor lost.
  const Handler<void()> outroCb = std::exchange(OutroThemeCb, {});
  Complete();
  outroCb();
}
}  // namespace Corvid
