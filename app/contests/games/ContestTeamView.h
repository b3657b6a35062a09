// ContestTeamView: a team in a game, by name and logo.
#pragma once
#include "app/Corvid.h"
#include "engine/base/records/Enum.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ImageView;

BOOST_DEFINE_ENUM_CLASS(ContestTeamLogoType, NORMAL_OVER_DARK, SMALL_OVER_DARK, NORMAL_OVER_LIGHT,
                        SMALL_OVER_LIGHT)

class ContestTeamView final : public Component {
 public:
  using Component::Show;
  // Without an address the logo is found by the team's external key.
  void Show(const std::string& name, const std::string& logoAddress, const std::string& teamKey);
  void Hide();

  void OnCreated() override;

  // Empty without a tag.
  static std::string GetTeamImageUrl(const std::string& imageTag, ContestTeamLogoType type);

 private:
  std::string FindLogo(const std::string& teamKey) const;

  Ref<Text> nameText;
  Ref<ImageView> logoImageView;
  ContestTeamLogoType logoType = ContestTeamLogoType::SMALL_OVER_DARK;
};
}  // namespace Corvid
