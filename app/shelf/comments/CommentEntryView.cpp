/*
 * Runs a panel for writing a comment. On creation it sets the length limit and passes button
 * clicks on as events, leaving the sending to its listeners. The submit button depends on one
 * date: until then it is locked and its label shows the time left, after that it carries its usual
 * text.
 */
#include "app/shelf/comments/CommentEntryView.h"

#include "app/core/config/ConfigManager.h"
#include "app/core/text/TermLookup.h"
#include "app/core/time/DateTimeUtility.h"
#include "app/ui/formatting/UIUtility.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/TextInput.h"

namespace Corvid {
COMPONENT(CommentEntryView, FIELD(CancelButton, "cancelButton"), FIELD(SubmitButton, "submitButton"),
          FIELD(SubmitText, "submitText"), FIELD(CharacterLimitText, "characterLimitText"),
          FIELD(TitlePostInputField, "titlePostInputField"),
          FIELD(MessagePostInputField, "messagePostInputField"))

void CommentEntryView::OnCreated() {
  static constexpr int DEFAULT_COMMENT_LENGTH = 200;
  // The configured limit, or 200 without one, goes both to the label and to the input field, so
  // the two agree.
  const int limit = ConfigManager::Get(ConfigSection::UI, "CommentCharacterLimit", DEFAULT_COMMENT_LENGTH);
  CharacterLimitText->SetText(TermLookup::Get("Social/COMMENT_CHARACTER_LIMIT", limit));
  MessagePostInputField->SetLimit(limit);
  SubmitButton->Clicked.Add(this, [this] { SubmitFeedButtonClicked.Raise(); });
  Listen(CancelButton->Clicked, &CommentEntryView::OnCancel);
  RefreshSubmitAvailability();
}

std::string CommentEntryView::GetCommentText() const {
  return MessagePostInputField->GetText();
}
void CommentEntryView::SetCommentText(const std::string& text) {
  MessagePostInputField->SetText(text);
  // Puts the caret behind the new text, so that typing goes on at its end.
  HandleCommentPopupCameIntoFocus();
}

std::string CommentEntryView::GetCommentTitle() const {
  return TitlePostInputField->GetText();
}
void CommentEntryView::SetCommentTitle(const std::string& text) {
  TitlePostInputField->SetText(text);
}

void CommentEntryView::HandleCommentPopupCameIntoFocus() {
  MessagePostInputField->CaretToEnd();
}

void CommentEntryView::OnCancel() {
  // The text is emptied before the event, so a listener that reads it gets an empty comment.
  SetCommentText("");
  CancelFeedButtonClicked.Raise();
}

void CommentEntryView::SetNextAvailableSubmitDate(DateTime date) {
  nextAvailableSubmitDate = date;
  RefreshSubmitAvailability();
}

void CommentEntryView::RefreshSubmitAvailability() {
  // The date itself counts as available.
  const bool canSubmit = DateTimeUtility::UtcNow() >= nextAvailableSubmitDate;
  // This blanks the label while posting is locked, so it must come before the countdown starts to
  // write there.
  SetSubmitAvailability(canSubmit);
  // If a new date has already passed, a countdown still running for the old one would write over
  // the button's text.
  if (canSubmit) return submitAvailabilityCountdown.Stop();
  submitAvailabilityCountdown.Until(
      nextAvailableSubmitDate,
      [this](TimeSpan left) { SubmitText->SetText(UIUtility::FormatTimeDisplay(left)); },
      [this] { SetSubmitAvailability(true); });
}

void CommentEntryView::SetSubmitAvailability(bool canSubmit) {
  SubmitButton->SetInteractable(canSubmit);
  SubmitText->SetText(canSubmit ? TermLookup::Get("Social/Post") : "");
}
}  // namespace Corvid
