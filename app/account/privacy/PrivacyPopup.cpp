/*
 * Fills the full consent popup from a provider and hands the user's choice back to it. Initialize
 * reads the words and buttons once and creates a row for each top-level group; the rows then
 * report their toggles to the provider themselves. The three choice buttons meet in Choose, while
 * the exit button and the back key only close. Every one of these ways ends in Close, which
 * releases whoever awaits WaitForSelection.
 */
#include "app/account/privacy/PrivacyPopup.h"

#include "app/account/privacy/PrivacyGroupToggle.h"
#include "app/core/log/AppLog.h"
#include "app/ui/navigation/BackButtonManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(PrivacyPopup, FIELD(exitButton), FIELD(headerText), FIELD(bodyText), FIELD(acceptAllButton),
          FIELD(rejectAllButton), FIELD(groupText), FIELD(groupTemplate), FIELD(confirmChoicesButton))

void PrivacyPopup::OnCreated() {
  Wire(exitButton, &PrivacyPopup::OnExitClicked);
  Wire(acceptAllButton, &PrivacyPopup::OnAcceptClicked);
  Wire(rejectAllButton, &PrivacyPopup::OnRejectClicked);
  Wire(confirmChoicesButton, &PrivacyPopup::OnConfirmChoicesClicked);
  // Clones are made from this hidden row, so each is shown only after it has been filled.
  groupTemplate.Show(false);
}

void PrivacyPopup::Initialize(const Ref<IPrivacyProvider>& privacyProvider, bool backButtonEnabled) {
  if (!privacyProvider) return AppLog::LogError("PrivacyPopup.Initialize() Invalid IPrivacyProvider");
  provider = privacyProvider;
  if (const Ref<BackButtonManager> backKey = BackButtonManager::Instance(); backKey && backButtonEnabled)
    backKey->AddHandler({this, &PrivacyPopup::BackButtonTriggered});

  exitButton.Show(provider->ShowCloseButton());
  SetupButton(acceptAllButton, provider->ShowAllowAllButton(), provider->GetAllowAllText());
  SetupButton(rejectAllButton, provider->ShowRejectAllButton(), provider->GetRejectAllText());
  SetupButton(confirmChoicesButton, true, provider->GetConfirmChoicesText());
  FillOrRemove(headerText, provider->GetHeaderText());
  FillOrRemove(bodyText, provider->GetBodyText());
  FillOrRemove(groupText, provider->GetGroupTitleText());

  // The vector is a temporary that lives until the loop ends and belongs to nobody else, so its
  // groups can be moved out.
  for (PrivacyGroup& group : provider->CreatePrivacyGroups()) {
    const Ref<PrivacyGroupToggle> row = Clone(groupTemplate);
    row->Initialize(provider, std::move(group));
    row.Show();
  }
}

void PrivacyPopup::Close() {
  // True means only that the popup was closed, by exit or back as well as by a choice. It doesn't
  // tell what the user chose.
  waitForSelectionTask.Complete(true);
  Popup::Close();
}

void PrivacyPopup::SetupButton(const Ref<Button>& button, bool visible, const std::string& text) {
  if (!button) return;
  button.Show(visible);
  // The search includes inactive objects because the line above may just have hidden the button.
  button->GetObject()->GetBelow<Text>(Inactive::Too).Try(&Text::SetText, text);
}

bool PrivacyPopup::BackButtonTriggered() {
  Close();
  return true;
}

void PrivacyPopup::OnAcceptClicked() {
  Choose(&IPrivacyProvider::OnAllowAllButtonClick);
}
void PrivacyPopup::OnRejectClicked() {
  Choose(&IPrivacyProvider::OnRejectAllButtonClick);
}
void PrivacyPopup::OnConfirmChoicesClicked() {
  Choose(&IPrivacyProvider::OnConfirmChoicesButtonClick);
}

void PrivacyPopup::Choose(void (IPrivacyProvider::*choice)()) {
  if (!provider) return;
  // The provider hears of the choice before Close, so code that resumes after WaitForSelection
  // finds it already made.
  provider.Try(choice);
  Close();
}
}  // namespace Corvid
