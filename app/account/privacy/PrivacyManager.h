// PrivacyManager: asks what the user agrees to, until the profile holds an answer. The choice is stored, in
// the consent service and on the server; it switches nothing on or off here.
#pragma once
#include "app/Corvid.h"
#include "app/core/startup/IStartupSystemAsync.h"
#include "engine/scene/Component.h"

namespace Corvid {
class IPrivacyProvider;

class PrivacyManager final : public SceneSingleton<PrivacyManager>, public IStartupSystemAsync {
 public:
  static constexpr const char *CONSENT_SDK_PROVIDER = "consentsdk",
                              *DEFAULT_PROVIDER_NAME = CONSENT_SDK_PROVIDER;

  // Answers at once: the start never waits for the consent service.
  Task<bool> StartupAsync() override;

  // Asks the short question. True when it was asked and answered.
  Task<bool> TryShowPrivacyPopup();
  // Opens the full popup, whatever is stored. When the stored choice can't be read the popup doesn't open,
  // since saving would overwrite that choice.
  void ForceShowPrivacyPopup(bool backButtonEnabled);

 private:
  void SelectProvider();
  Task<bool> InitializeProvider();
  Task<> OnUserChanged();
  Task<bool> FetchMissingPreferences();
  Task<> ShowOptions(bool backButtonEnabled);
  Task<bool> AskQuestion();

  Ref<IPrivacyProvider> provider;
  Task<bool> question;  // the latest short question
};
}  // namespace Corvid
