// The consent popup: a registered user confirms the minimum age, and may ask for news by e-mail. Confirming
// is the only way out.
#pragma once
#include "app/ui/popups/Popup.h"

namespace Corvid {
struct ConsentPopupModel {
  bool IsAgeVerified = false, IsMarketingAccepted = false;
};

class IConsentPopupView {
 public:
  Engine::Event<bool> OnAgeVerified, OnMarketingAccepted;
  Engine::Event<> OnConfirmation, OnLearnMore;

  virtual void SetMarketingAccepted(bool isOn) = 0;

 protected:
  virtual ~IConsentPopupView() = default;
};

class ConsentPopupView final : public Component, public IConsentPopupView {
  void SetMarketingAccepted(bool isOn) override;
  void OnEnabled() override;
  void OnAgeToggled(bool isOn);
  void OnMarketingToggled(bool isOn) { OnMarketingAccepted.Raise(isOn); }
  void OnConfirmClicked() { OnConfirmation.Raise(); }
  void OnLearnMoreClicked() { OnLearnMore.Raise(); }

  Ref<Toggle> ageVerificationToggle, marketingAcceptToggle;
  Ref<Button> confirmButton, learnMoreButton;
};

class ConsentPopupController final : public Popup {
 public:
  // Answers when the popup is gone. False when it was cleared away.
  Task<bool> WaitForAnswer() const { return answer.Answer(); }

 private:
  void OnEnabled() override;
  void OnStarted() override;
  void OnAgeVerified(bool value) { consentPopupModel.IsAgeVerified = value; }
  void OnMarketingAccepted(bool value) { consentPopupModel.IsMarketingAccepted = value; }
  void OnConfirmation();
  void OnLearnMore();

  ConsentPopupModel consentPopupModel;
  Ref<IConsentPopupView> consentPopupView;
  Completion<bool> answer{this, false};
};
}  // namespace Corvid
