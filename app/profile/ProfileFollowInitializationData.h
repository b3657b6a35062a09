// What a list of collectors is opened with.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"
#include "app/profile/ProfileViewModel.h"

namespace Corvid {
BOOST_DEFINE_ENUM_CLASS(ListType, Following, Followers, Ignored, FindNewUsers, Likers, Traders, TradePartners)

struct ProfileFollowInitializationData {
  ListType DisplayListType = ListType::Following;
  ProfileViewModel Profile;  // whose list it is, and whom the header shows
  std::optional<std::vector<std::string>> ProfilesToShow;
  std::string TradeCollectibleId;  // the card that trade partners are sought for
  // When this is set, a chosen collector is handed over here, and no profile opens.
  std::function<void(const std::shared_ptr<ProfileModel>&)> OnSelected;
  std::function<void()> OnCancel;
};
}  // namespace Corvid
