// What support learns of the user who turns to it.
#include "app/core/config/ConfigManager.h"
#include "app/core/settings/AppSettings.h"
#include "app/profile/ProfileManager.h"
#include "app/services/support/ISupportService.h"
#include "engine/device/Phone.h"

namespace Corvid {
// Takes a reference, so the caller has to make sure that there is a profile. The result mixes
// account data with facts about the device, read anew at each call.
static boost::json::object DescribeUser(const ProfileModel& profile) {
  return {{"Email", profile.GetEmail()},
          {"Username", profile.GetUsername()},
          {"Gems", profile.GetGems()},
          {"Coins", profile.GetCoins()},
          {"Card Count", profile.GetTotalInstanceCollectibleCount()},
          {"Trade Rating", profile.GetTraderRating()},
          {"App Version", Phone::GetAppVersion()},
          {"Device Model", Phone::GetModel()},
          {"Device Type", Phone::GetType()},
          {"Operating System (OS)", Phone::GetSystemVersion()},
          {"RAM", fmt::format("{} MB ", Phone::GetMemory())},
          {"Device ID (UUID)", Phone::GetDeviceId()},
          {"hs-tags", boost::json::array()},
          {"enableInAppNotification", "no"}};
}

void AppSettings::ShowSupportConversation() {
  const std::shared_ptr<ProfileModel> profile = ProfileManager::GetCurrent();
  // Without a profile there is nobody to describe, and no conversation opens.
  if (!profile) return;
  const std::shared_ptr<ISupportService> service = SupportServices::Instance()->Service;
  const boost::json::object metadata = DescribeUser(*profile);
  // Set before the login and before the conversation opens. ShowConversation gets the same object
  // again, so both hold identical details.
  service->SetMetadata(metadata);
  // With a token that all users share anybody could pose as another one, so the app brings none.
  const std::string token = ConfigManager::Get(ConfigSection::Support, "SupportUserToken", std::string());
  // The login is skipped when the configuration yields no token. The conversation opens either
  // way, after the login if there is one.
  if (!token.empty()) service->Login({profile->GetId(), profile->GetEmail(), token, profile->GetUsername()});
  service->ShowConversation(metadata);
}
}  // namespace Corvid
