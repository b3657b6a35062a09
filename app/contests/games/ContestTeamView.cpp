/*
 * Shows a team's name and logo. A given logo address is used as it is. Otherwise the team's key
 * leads to an affiliation, whose image tag is put into a file name together with the variant for
 * logoType.
 */
#include "app/contests/games/ContestTeamView.h"

#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/models/AffiliationModel.h"
#include "app/core/config/URLs.h"
#include "app/ui/widgets/pictures/ImageView.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {
COMPONENT(ContestTeamView, FIELD(nameText), FIELD(logoImageView), FIELD(logoType))

void ContestTeamView::OnCreated() {
  Check(nameText, "nameText");
  Check(logoImageView, "logoImageView");
}

void ContestTeamView::Show(const std::string& name, const std::string& logoAddress,
                           const std::string& teamKey) {
  Component::Show(true);
  nameText.Try(&Text::SetText, name);
  if (logoImageView) logoImageView->Show(logoAddress.empty() ? FindLogo(teamKey) : logoAddress);
}

std::string ContestTeamView::FindLogo(const std::string& teamKey) const {
  const auto team = CollectibleManager::Instance()->GetAffiliationByExternalKey(teamKey);
  // An unknown key gives an empty address, as does a team without an image tag.
  return team ? GetTeamImageUrl(team->GetImage(), logoType) : "";
}

std::string ContestTeamView::GetTeamImageUrl(const std::string& imageTag, ContestTeamLogoType type) {
  // Indexed by the enum's value, so the order must match ContestTeamLogoType. SMALL_OVER_DARK is 1
  // and picks "color-small", which with the tag "abc" makes "logo-color-small-abc.png".
  constexpr const char* VARIANTS[] = {"color", "color-small", "color-lightbg", "color-lightbg-small"};
  return imageTag.empty()
             ? ""
             : URLs::GetTeamImageUrl(fmt::format("logo-{}-{}.png", VARIANTS[int(type)], imageTag));
}

void ContestTeamView::Hide() {
  Component::Show(false);
  logoImageView.Try(&ImageView::Hide);
}
}  // namespace Corvid
