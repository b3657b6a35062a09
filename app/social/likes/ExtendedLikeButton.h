// ExtendedLikeButton: a LikeButton that says who has liked it: "Liked by Ada and 3 others". The last who did
// is shown beside it; a tap there opens that collector's page. Its content is "likes/ExtendedButton".
#pragma once
#include <boost/describe/enum.hpp>

#include "app/social/likes/LikeButton.h"

namespace Corvid {
class ProfileHeaderView;
class UpdateProfileButton;

// READ_ONLY shows no heart. NOT_INTERACTABLE shows one that can't be tapped.
BOOST_DEFINE_ENUM_CLASS(ExtendedLikeButtonState, REGULAR, READ_ONLY, NOT_INTERACTABLE)

class IExtendedLikeButton {
 public:
  // The last three tell who has liked the thing last. Whatever isn't known of them may be empty.
  virtual void Show(bool liked, std::optional<int> likeCount, ExtendedLikeButtonState state,
                    const std::string& recentLikerProfileId, const std::string& recentLikerName,
                    const std::string& recentLikerAvatarId) = 0;

 protected:
  ~IExtendedLikeButton() = default;
};

class ExtendedLikeButton final : public LikeButton, public IExtendedLikeButton {
 public:
  using LikeButton::Show;
  void Show(bool liked, std::optional<int> likeCount, ExtendedLikeButtonState state,
            const std::string& recentLikerProfileId, const std::string& recentLikerName,
            const std::string& recentLikerAvatarId) override;
  void Hide() override;

 private:
  void OnSetUp() override;
  std::string GetSummary(bool liked, int count, bool isOwn, const std::string& likerName) const;
  void ShowRecentLiker(const std::string& profileId, const std::string& name, const std::string& avatarId);

  Ref<ProfileHeaderView> recentLikerProfileHeaderView;
  Ref<UpdateProfileButton> updateProfileButton;
  std::string likedByYouTerm = "CollectorTimeline/LIKED_BY_YOU",
              likedByAnotherTemplateTerm = "CollectorTimeline/LIKED_BY_ANOTHER",
              likedByYouAndOthersPluralTerm = "CollectorTimeline/LIKED_BY_YOU_AND_OTHERS_PLURAL",
              likedByOthersAndYouPluralTemplateTerm = "CollectorTimeline/LIKED_BY_OTHERS_AND_YOU_PLURAL",
              likedByOtherAndYouTemplateTerm = "CollectorTimeline/LIKED_BY_OTHER_AND_YOU",
              likedByOthersPluralTemplateTerm = "CollectorTimeline/LIKED_BY_OTHERS_PLURAL",
              likedByCollectorsPluralTerm = "CollectorTimeline/LIKED_BY_COLLECTORS_PLURAL";
};
}  // namespace Corvid
