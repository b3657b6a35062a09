// IPrivacyProvider: all that the privacy manager and its popup know of a consent service.
#pragma once
#include "app/Corvid.h"
#include "app/account/PrivacyPreferences.h"

namespace Corvid {
// One thing to agree to, as the popup shows it.
struct PrivacyGroup {
  void AddSubgroup(PrivacyGroup group);

  std::string Id, ParentId, Name, Description;
  bool IsAlwaysActive = false;  // the user can't refuse it
  bool IsConsentActive = false;
  bool ShouldShowToggle = true;
  bool IsParent = true;  // until the group is added to another one
  std::vector<PrivacyGroup> SubGroups;
};

class IPrivacyProvider {
 public:
  // Starts the service, or tells a running one who the user is now. True when the service is ready.
  virtual Task<bool> Initialize() = 0;
  virtual bool IsInitialized() const = 0;
  // Both answer true when the full popup was shown and has closed. The first shows it only if the service
  // asks for that.
  virtual Task<bool> TryShowPrivacyPopupAsync() = 0;
  virtual Task<bool> ForcePrivacyPopupAsync(bool backButtonEnabled) = 0;

  // What the popup shows. Each of its three buttons ends by storing the choice on the profile.
  virtual bool ShowCloseButton() const = 0;
  virtual std::string GetHeaderText() const = 0;
  virtual std::string GetBodyText() const = 0;
  virtual bool ShowAllowAllButton() const = 0;
  virtual std::string GetAllowAllText() const = 0;
  virtual void OnAllowAllButtonClick() = 0;
  virtual bool ShowRejectAllButton() const = 0;
  virtual std::string GetRejectAllText() const = 0;
  virtual void OnRejectAllButtonClick() = 0;
  virtual std::string GetConfirmChoicesText() const = 0;
  virtual void OnConfirmChoicesButtonClick() = 0;

  virtual std::string GetGroupTitleText() const = 0;
  // Counts all groups that the service has, shown or not.
  virtual int GetGroupCount() const = 0;
  // The groups of the top level, each with its sub-groups.
  virtual std::vector<PrivacyGroup> CreatePrivacyGroups() = 0;
  virtual void OnTogglePreference(bool active, const PrivacyGroup& group) = 0;

  // Brings the service in line with what the profile has stored.
  virtual void UpdatePrivacyPreferences(const std::optional<PrivacyPreferences>& privacy) = 0;

 protected:
  ~IPrivacyProvider() = default;
};

inline void PrivacyGroup::AddSubgroup(PrivacyGroup group) {
  group.IsParent = false;
  SubGroups.push_back(std::move(group));
}
}  // namespace Corvid
