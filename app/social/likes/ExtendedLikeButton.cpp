/*
 * Adds to the like button a sentence on who has liked and a header for the last who did. Show lets
 * LikeButton set the heart and the number first, then writes the sentence from GetSummary over the
 * number and fills the header. That order matters, since both write to likeCountText.
 */
#include "app/social/likes/ExtendedLikeButton.h"

#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/header/ProfileHeaderView.h"
#include "app/profile/header/UpdateProfileButton.h"
#include "app/ui/utilities/Check.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(ExtendedLikeButton, FIELD(recentLikerProfileHeaderView), FIELD(updateProfileButton),
          FIELD(likedByYouTerm), FIELD(likedByAnotherTemplateTerm), FIELD(likedByYouAndOthersPluralTerm),
          FIELD(likedByOthersAndYouPluralTemplateTerm), FIELD(likedByOtherAndYouTemplateTerm),
          FIELD(likedByOthersPluralTemplateTerm), FIELD(likedByCollectorsPluralTerm), BASE(LikeButton))

void ExtendedLikeButton::OnSetUp() {
  Check(recentLikerProfileHeaderView, "recentLikerProfileHeaderView");
  Check(updateProfileButton, "updateProfileButton");
  const std::pair<const std::string&, const char*> terms[] = {
      {likedByYouTerm, "likedByYouTerm"},
      {likedByAnotherTemplateTerm, "likedByAnotherTemplateTerm"},
      {likedByYouAndOthersPluralTerm, "likedByYouAndOthersPluralTerm"},
      {likedByOthersAndYouPluralTemplateTerm, "likedByOthersAndYouPluralTemplateTerm"},
      {likedByOtherAndYouTemplateTerm, "likedByOtherAndYouTemplateTerm"},
      {likedByOthersPluralTemplateTerm, "likedByOthersPluralTemplateTerm"},
      {likedByCollectorsPluralTerm, "likedByCollectorsPluralTerm"}};
  // An empty term and a lone "-" both count as not set.
  for (const auto& [term, field] : terms)
    BehaviourExtension::Check(*this, !term.empty() && term != "-", field);
}

void ExtendedLikeButton::Show(bool liked, std::optional<int> likeCount, ExtendedLikeButtonState state,
                              const std::string& recentLikerProfileId, const std::string& recentLikerName,
                              const std::string& recentLikerAvatarId) {
  // A missing count and a count of 0 are treated alike: the text is hidden and no sentence is
  // made.
  const bool hasSummary = likeCount && *likeCount > 0;
  Show(liked, hasSummary ? likeCount : std::nullopt, state != ExtendedLikeButtonState::NOT_INTERACTABLE);
  // Hides the heart alone. In READ_ONLY the counter can still be tapped, as only NOT_INTERACTABLE
  // switches the buttons off.
  likeButton.Show(state != ExtendedLikeButtonState::READ_ONLY);
  // The test for an empty id keeps an unknown liker from matching an empty current id.
  const bool isOwn = !recentLikerProfileId.empty() && recentLikerProfileId == ProfileManager::GetCurrentId();
  if (hasSummary) likeCountText.Try(&Text::SetText, GetSummary(liked, *likeCount, isOwn, recentLikerName));
  ShowRecentLiker(recentLikerProfileId, recentLikerName, recentLikerAvatarId);
}

// Expects a count of at least 1, which Show ensures. Whoever the sentence names is taken off the
// count, so that nobody is counted twice. The order of the cases matters: the user's own like
// comes first, then a liker without a name, and what follows can rely on a name.
std::string ExtendedLikeButton::GetSummary(bool liked, int count, bool isOwn,
                                           const std::string& likerName) const {
  if (isOwn && count == 1) return TermLookup::Get(likedByYouTerm);
  // Of 5 likes, the user's own is one, which leaves 4 others.
  if (isOwn) return TermLookup::GetPlural(likedByYouAndOthersPluralTerm, count - 1);
  // With nobody to name, the whole count is given, whether or not the user is among them.
  if (likerName.empty()) return TermLookup::GetPlural(likedByCollectorsPluralTerm, count);

  const auto named = [&likerName](const std::string& sentence) { return Format(sentence, likerName); };
  // Both the named liker and the user are taken off: 5 likes leave 3 others. With 2 likes nobody
  // is left over, so the next case names just the two.
  if (liked && count > 2)
    return named(TermLookup::GetPlural(likedByOthersAndYouPluralTemplateTerm, count - 2));
  if (liked) return named(TermLookup::Get(likedByOtherAndYouTemplateTerm));
  if (count == 1) return named(TermLookup::Get(likedByAnotherTemplateTerm));
  // The user hasn't liked it here, so only the named liker is taken off: 5 likes leave 4 others.
  return named(TermLookup::GetPlural(likedByOthersPluralTemplateTerm, count - 1));
}

void ExtendedLikeButton::ShowRecentLiker(const std::string& profileId, const std::string& name,
                                         const std::string& avatarId) {
  // Called with an empty id as well, before the early return below.
  updateProfileButton.Try(&UpdateProfileButton::Init, profileId);
  recentLikerProfileHeaderView.Show(!profileId.empty());
  if (profileId.empty()) return recentLikerProfileHeaderView.Try(&ProfileHeaderView::Cleanup);
  ProfileViewModel liker;
  liker.Id = profileId;
  liker.SetUsername(name);
  liker.AvatarId = avatarId;
  recentLikerProfileHeaderView.Try(&ProfileHeaderView::SetProfile, liker, false);
}

void ExtendedLikeButton::Hide() {
  // The header is cleaned up as well as hidden, just as ShowRecentLiker does without an id.
  recentLikerProfileHeaderView.Try(&ProfileHeaderView::Cleanup);
  recentLikerProfileHeaderView.Show(false);
  LikeButton::Hide();
}
}  // namespace Corvid
