/*
 * Takes the text of a comment and hands it over once it may be posted. RefreshSubmitAvailability
 * alone sets whether the button can be pressed: the date must have come and the text must be more
 * than blanks. It runs after each change of the text and when the countdown ends. The two Phone
 * listeners work together to bring the keyboard back after the app has slept.
 */
#include "app/ui/popups/comments/CommentEntryPopup.h"

#include "app/core/config/ConfigManager.h"
#include "app/core/text/TermLookup.h"
#include "app/core/time/DateTimeUtility.h"
#include "app/ui/formatting/UIUtility.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/device/Phone.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/TextInput.h"

namespace Corvid {

COMPONENT(CommentEntryPopup, FIELD(titleText), FIELD(characterLimitText), FIELD(submitText),
          FIELD(submitButton), BASE(VirtualKeyboardResponsivePopup))

void CommentEntryPopup::OnCreated() {
  static constexpr int DEFAULT_LIMIT = 200;
  VirtualKeyboardResponsivePopup::OnCreated();
  SetCharacterLimit(ConfigManager::Get(ConfigSection::UI, "CommentCharacterLimit", DEFAULT_LIMIT));
  Wire(submitButton, &CommentEntryPopup::OnSubmitClicked);
  Listen(inputField->Changed, &CommentEntryPopup::OnTextChanged);
  Listen(Phone::FocusChanged, &CommentEntryPopup::OnAppFocus);
  Listen(Phone::PauseChanged, &CommentEntryPopup::OnAppPause);
}

void CommentEntryPopup::Init(const std::string& title, std::function<void(const std::string&)> onSubmit,
                             PopupCallback onCancel, const std::string& startingText,
                             std::optional<DateTime> submitAvailabilityDate, bool setInputFieldActive) {
  // OnCreated sets the character limit and the listeners, which should be in place before the
  // starting text goes in.
  EnsureCreated();
  titleText->SetText(title);
  submitCallback = std::move(onSubmit);
  cancelEvent = std::move(onCancel);
  // Without a date the default one stands, which counts as past, so that no countdown starts.
  nextAvailableSubmitDate = submitAvailabilityDate.value_or(DateTime());
  if (DateTimeUtility::UtcNow() < nextAvailableSubmitDate)
    submitAvailabilityCountdown.Until(
        nextAvailableSubmitDate, [this](TimeSpan left) { ShowTimeLeft(left); },
        [this] { RefreshSubmitAvailability(); });
  inputField->SetText(startingText);
  inputField->CaretToEnd();
  // The new date alone can change whether posting is allowed, so this doesn't wait for a change of
  // the text.
  RefreshSubmitAvailability();
  if (setInputFieldActive) inputField->Focus();
}

std::string CommentEntryPopup::GetText() const {
  return Trim(inputField->GetText());
}
bool CommentEntryPopup::IsInputValid() const {
  return !GetText().empty();
}

void CommentEntryPopup::SetCharacterLimit(int limit) {
  charLimit = limit;
  inputField->SetLimit(limit);
  OnTextChanged();
}

void CommentEntryPopup::RefreshSubmitAvailability() {
  const bool isTime = DateTimeUtility::UtcNow() >= nextAvailableSubmitDate;
  // Until then the label belongs to the countdown, which writes the time left there.
  if (isTime) submitText->SetText(TermLookup::Get("Social/Post"));
  submitButton->SetInteractable(isTime && IsInputValid());
}

void CommentEntryPopup::ShowTimeLeft(TimeSpan left) {
  submitText->SetText(UIUtility::FormatTimeDisplay(left));
}

void CommentEntryPopup::OnTextChanged() {
  RefreshSubmitAvailability();
  // Counts UTF-16 units of the untrimmed text: with a limit of 200, three letters and an emoji
  // that takes two units leave 195.
  const int left = charLimit - int(Utf16Length(inputField->GetText()));
  characterLimitText->SetText(TermLookup::Get("Social/COMMENT_CHARACTER_LIMIT", left));
}

void CommentEntryPopup::OnSubmitClicked() {
  // Text that fails the check brings up a message instead, and the field keeps what was written.
  if (!UIUtility::HasInvalidRichText(GetText())) return Answer(submitCallback, GetText());
  PopupManager::Instance()->Instantiate(TermLookup::Get("Feed/INVALID_COMMENT_ENTRY"));
}

// The app wakes and regains the focus in the same frame, in either order.
Task<> CommentEntryPopup::OnAppFocus(bool hasFocus) {
  // Only gaining the focus is noted late. OnAppPause in the same frame thus still sees that the
  // focus was away, whichever of the two comes first.
  if (hasFocus) co_await FrameEnd();
  appHasFocus = hasFocus;
}

// The system took the keyboard away when the app went to sleep.
Task<> CommentEntryPopup::OnAppPause(bool sleeps) {
  // Waking with the focus never lost needs no repair, and an empty field isn't given the keyboard
  // again.
  if (sleeps || appHasFocus || inputField->GetText().empty()) co_return;
  co_await FrameEnd();
  // The field may still count as focused although the keyboard is gone, so it is left first to
  // make the focus a new one.
  inputField->Leave();
  inputField->Focus();
}
}  // namespace Corvid
