/*
 * Turns a status into one of two images, or neither for offline. Server words and the user's own
 * preference are first mapped to an OnlineStatus, and the enum overload of InitStatus alone
 * switches the images. It also keeps the value in shown, so that OnCreated can apply it again.
 */
#include "app/profile/header/ProfileStatusIndicator.h"

#include "app/profile/ProfileManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"

namespace Corvid {
COMPONENT(ProfileStatusIndicator, FIELD(onlineImage), FIELD(awayImage))

void ProfileStatusIndicator::InitStatus(OnlineStatus status) {
  shown = status;
  onlineImage.Show(status == OnlineStatus::Online);
  awayImage.Show(status == OnlineStatus::Away);
}

// A word that is neither of the two constants counts as Offline and clears the dot. An empty word
// also returns Offline, but shown and the images keep their former state.
OnlineStatus ProfileStatusIndicator::InitStatus(std::string_view status) {
  if (status.empty()) return OnlineStatus::Offline;
  InitStatus(status == ProfileManager::STATUS_ONLINE ? OnlineStatus::Online
             : status == ProfileManager::STATUS_AWAY ? OnlineStatus::Away
                                                     : OnlineStatus::Offline);
  return shown;
}

static std::pair<const char*, OnlineStatus> LookOfPreference(std::string_view preference) {
  using enum OnlineStatus;
  if (preference == ProfileManager::STATUS_AWAY_ALWAYS) return {"ProfileMenu/STATUS_AWAY", Away};
  if (preference == ProfileManager::STATUS_OFFLINE_ALWAYS) return {"ProfileMenu/STATUS_OFFLINE", Offline};
  // Appearing to friends only still gives the online dot; just the label differs from the plain
  // online case below.
  if (preference == ProfileManager::STATUS_FRIENDS_ONLY) return {"ProfileMenu/STATUS_FOLLOWING_ONLY", Online};
  return {"ProfileMenu/STATUS_ONLINE", Online};
}

void ProfileStatusIndicator::ShowPreference(const Ref<Text>& label,
                                            const Ref<ProfileStatusIndicator>& indicator) {
  const std::shared_ptr<ProfileModel> own = ProfileManager::GetCurrent();
  if (!own) return;
  const auto [term, status] = LookOfPreference(own->GetStatusPreference());
  if (label) label->SetTerm(term);
  if (indicator) indicator->InitStatus(status);
}
}  // namespace Corvid
