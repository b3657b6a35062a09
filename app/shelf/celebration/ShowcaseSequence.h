// ShowcaseSequence: base of the sequences that show things one after another, each with its name. The first
// tap completes a thing's appearance, the next closes it, a further one cuts that short.
#pragma once
#include "app/Corvid.h"
#include "app/shelf/celebration/CelebrationSequence.h"

namespace Corvid {
class ShowcaseInfoView;

class ShowcaseSequence : public CelebrationSequence {
 public:
  static constexpr const char *INFO_SHOW_KEY = "InfoShow", *INFO_HIDE_KEY = "InfoHide";
  enum class SequenceState { None, Init, Setup, Open, Close, Exit };

  // The group of the sequence, its two sets for each thing, and the event at which the thing's name comes.
  struct Keys {
    const char *Group, *Show, *Hide, *ShownEvent;

    std::vector<std::string> GetSets() const { return {Show, Hide, INFO_SHOW_KEY, INFO_HIDE_KEY}; }
  };

  void Reset() override;
  void Skip() override;

 protected:
  explicit ShowcaseSequence(const Keys& keys) : keys(keys) {}

  void ViewAdded(const Ref<SceneObject>& view, const std::string& groupKey,
                 const std::string& setKey) override;
  // Gets this thing ready and calls Open, or ends the run if there is none.
  virtual void Setup(size_t index) = 0;
  void ShowFirst() { GoTo(0); }
  void Open(const std::string& title);

  SequenceState state = SequenceState::None;

 private:
  void GoTo(size_t wanted);
  DirectorTimelineEventCallback WhenShown();
  void ShowInfo() { PlaySet(keys.Group, INFO_SHOW_KEY); }
  void Closed();

  const Keys keys;
  Ref<ShowcaseInfoView> infoView;
  size_t shownIndex = 0;
};

// Shows the name of the present thing.
class ShowcaseInfoView : public Component {
 public:
  void SetTitle(const std::string& text);

 private:
  Ref<Text> title;
};
}  // namespace Corvid
