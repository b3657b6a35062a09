// PreferenceCenterData: the texts, buttons and categories of the privacy popup, as the consent service has
// them.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
struct ConsentGroupData {
  static constexpr const char* UNKNOWN_DATA_FIELD = "UNKNOWN";

  bool IsAlwaysActive() const;
  // Whether the consent counts as given while the user hasn't answered.
  bool IsActiveByDefault() const;

  std::string CustomGroupId = UNKNOWN_DATA_FIELD, GroupName = UNKNOWN_DATA_FIELD, Status = UNKNOWN_DATA_FIELD;
  std::string Parent, GroupDescription, Type;
  bool ShowDescription = true, IsParent = false, ShowSubgroup = true, ParentShowSubgroupToggle = true;

  struct Cookie {};  // only their number matters
  std::vector<Cookie> FirstPartyCookies;
};

struct PreferenceCenterData {
  std::string TitleText, DescriptionText, PurposeListTitleText;
  bool AcceptAllButtonShow = false, RejectAllButtonShow = false;
  std::string AcceptAllButtonText, RejectAllButtonText, SavePreferencesButtonText;
  std::vector<ConsentGroupData> Groups;
};
}  // namespace Corvid
