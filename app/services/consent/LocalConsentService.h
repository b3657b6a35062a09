// LocalConsentService: the consent service without servers. Its categories stand in
// content/settings/PreferenceCenter.json, each user's answers among the device's preferences.
#pragma once
#include <map>

#include "app/services/consent/IConsentService.h"

namespace Corvid {
class LocalConsentService final : public IConsentService {
 public:
  Task<StartResult> Start(Parameters parameters) override;
  void SetDataSubject(const std::string& identifier) override;
  PreferenceCenterData GetPreferenceCenterData() const override;

  std::optional<bool> GetConsent(const std::string& categoryId) const override;
  void SetConsent(const std::string& categoryId, bool isGiven) override { changes[categoryId] = isGiven; }
  void SaveChanges() override;
  void DiscardChanges() override { changes.clear(); }
  void AcceptAll() override { AnswerAll(true); }
  void RejectAll() override { AnswerAll(false); }

  void ProcessSendQueue() override {}  // nothing leaves the device

 private:
  void AnswerAll(bool isGiven);
  void AlignSubgroups(const std::string& parentId);
  void Store(const std::string& categoryId, bool isGiven);
  std::string KeyOf(const std::string& categoryId) const;

  PreferenceCenterData center;  // its texts are terms
  std::string subject;
  std::map<std::string, bool> changes;
};
}  // namespace Corvid
