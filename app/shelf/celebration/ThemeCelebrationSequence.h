// ThemeCelebrationSequence: frames a celebration with a theme: an intro, a beat at each next thing, an outro.
// Ready for campaigns that frame what they pay.
#pragma once
#include "app/Corvid.h"
#include "app/shelf/celebration/CelebrationSequence.h"
#include "app/shelf/celebration/ThemeCelebrationView.h"

namespace Corvid {
struct ThemeCelebrationSequenceData : DirectorSetSequenceData {
  std::shared_ptr<const ThemeData> Theme;

  explicit ThemeCelebrationSequenceData(std::shared_ptr<const ThemeData> theme);
};

class ThemeCelebrationSequence final : public CelebrationSequence {
 public:
  static constexpr const char *THEME_GROUP = "Theme", *THEME_INTRO = "Intro", *THEME_NEXT = "Next",
                              *THEME_FORCEINTRO_ENDING_KEY = "ForceIntroEnd";
  enum class SequenceState { None, Init, Intro, Next, End, Exit };

  void Init(std::shared_ptr<DirectorSetSequenceData> data, Handler<void()> completeCb,
            Handler<void()> iterateCb) override;
  void Reset() override;
  void Play() override;
  void Skip() override;

  // `introCb` is called at the intro's event, at its end and at each skip, until something else is played.
  void PlayTheme(Handler<void()> introCb);
  void PlayNext();
  // `outroCb` is called after the sequence's completion.
  void EndTheme(Handler<void()> outroCb);

 private:
  void ViewAdded(const Ref<SceneObject>& view, const std::string& groupKey,
                 const std::string& setKey) override;
  Task<> InitViews();
  void PlayIntro();
  void SkipIntro();
  void EndSequence();
  bool IsEnding() const { return state == SequenceState::End || state == SequenceState::Exit; }

  SequenceState state = SequenceState::None;
  std::shared_ptr<ThemeCelebrationSequenceData> themeData;
  Handler<void()> IntroThemeCb, OutroThemeCb;
  std::vector<Task<bool>> viewTasks;
  std::stop_source cancellationToken;
  Routine loading{this};
};
}  // namespace Corvid
