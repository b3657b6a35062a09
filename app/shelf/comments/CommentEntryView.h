// CommentEntryView: a panel in which a comment is written, for screens that have no popup for it. Until the
// user may post again, its button counts down. Ready for a page that keeps its field for comments in sight.
#pragma once
#include "app/Corvid.h"
#include "app/ui/utilities/Countdown.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CommentEntryView final : public Component {
 public:
  Engine::Event<> SubmitFeedButtonClicked;
  Engine::Event<> CancelFeedButtonClicked;  // raised after the text was emptied

  std::string GetCommentText() const;
  void SetCommentText(const std::string& text);
  std::string GetCommentTitle() const;
  void SetCommentTitle(const std::string& text);
  // The date is in UTC.
  void SetNextAvailableSubmitDate(DateTime date);
  void HandleCommentPopupCameIntoFocus();

 private:
  void OnCreated() override;
  void RefreshSubmitAvailability();
  void SetSubmitAvailability(bool canSubmit);
  void OnCancel();

  Ref<Button> CancelButton, SubmitButton;
  Ref<Text> SubmitText, CharacterLimitText, TitlePostInputField;
  Ref<TextInput> MessagePostInputField;

  DateTime nextAvailableSubmitDate;
  Countdown submitAvailabilityCountdown{this};
};
}  // namespace Corvid
