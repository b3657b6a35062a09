// CollectibleModel: a card. What it points to by id is looked up in the store each time, so that the same
// model follows a change of edition; what the store doesn't know is absent, or an empty text.
#pragma once
#include "app/Corvid.h"
#include "app/collectibles/effects/CollectibleVfxModel.h"
#include "app/collectibles/fields/IPropertyFieldModel.h"
#include "app/collectibles/models/BaseCollectibleModel.h"
#include "engine/base/records/Enum.h"

namespace Corvid {
class AffiliationModel;
class ParallelModel;
class ScoreModel;
struct DesignationDTO;
struct LeagueDTO;
struct MeshTemplateDTO;
struct TemplateDTO;
struct UITemplateDTO;

// What views bind to. Authored content names these, so keep their names and order.
BOOST_DEFINE_ENUM_CLASS(CollectibleProperty, Name_Full, Name_Primary, Name_Secondary, Name_Initials, Bio,
                        Identifier, Designation_Name, Designation_Abbreviation, Image_FrontNormal,
                        Image_FrontSmall, Image_BackNormal, Image_BackSmall, Image_FrontNormal_PNG,
                        Image_FrontSmall_PNG, Image_BackNormal_PNG, Image_BackSmall_PNG, Image_Background,
                        Image_Background_PNG, Image_Middleground_PNG, Image_Foreground_PNG, Video, Year,
                        Parallel_Name, Parallel_Color, BorderKey, PrimaryTextColor, SecondaryTextColor,
                        Team_Name, Team_Nickname, Team_Location, Team_Color, Team_ImageNormal_OverDark,
                        Team_ImageSmall_OverDark, Team_ImageNormal_OverLight, Team_ImageSmall_OverLight,
                        League_Image, Scoring_Active, Scoring_Boost, Scoring_Boost_Formatted,
                        Scoring_AveragePoints, Scoring_AveragePoints_Signed, Scoring_SeasonPoints,
                        Scoring_SeasonPoints_Signed, Scoring_Games, Video_Title, Video_Description,
                        Designation_ImagePrimary, Designation_ImageSecondary, WeightClass, Heat_Index,
                        Heat_Boost, Heat_Boost_Formatted)

class CollectibleModel : public BaseCollectibleModel, public IPropertyFieldModel<CollectibleProperty> {
 public:
  using Property = CollectibleProperty;

  static constexpr char BORDER_TEMPLATE_KEY[] = "border_template_key";
  static constexpr char PRIMARY_TEXT_COLOR_KEY[] = "primary_text_color";
  static constexpr char SECONDARY_TEXT_COLOR_KEY[] = "secondary_text_color";
  static constexpr char BOOST_FORMAT[] = "F1";

  CollectibleModel(std::shared_ptr<const UnopenableCollectibleDefinitionDTO> record,
                   std::string ownerProfileId);

  const UnopenableCollectibleDefinitionDTO& GetDto() const {
    return static_cast<const UnopenableCollectibleDefinitionDTO&>(*definitionDto);
  }
  int GetCheckListNum() const { return GetDto().ChecklistNum; }
  const std::optional<OptionsDTO>& GetOptions() const { return GetDto().Options; }
  std::string GetIdentifier() const;
  std::optional<CollectibleSetDTO> GetSet() const { return GetDto().SetDto.Unpack(); }

  const std::vector<std::string>& GetCelebrationEffects() const { return GetDto().CelebrationEffects; }
  const std::optional<CollectibleVfxModel>& GetVfx() const { return vfx; }
  const std::shared_ptr<const ScoreModel>& GetScores() const { return scoreModel; }
  bool IsScoring() const { return GetDto().ScoreDto && GetDto().ScoreDto->IsScoring; }

  const std::string& GetParallelId() const { return GetDto().ParallelId; }
  const std::string& GetAffiliationId() const { return GetDto().AffiliationId; }
  const std::string& GetDesignationId() const { return GetDto().DesignationId; }
  std::shared_ptr<const ParallelModel> GetParallel() const;
  std::shared_ptr<const AffiliationModel> GetAffiliation() const;
  std::shared_ptr<const LeagueDTO> GetLeague() const;
  std::shared_ptr<const DesignationDTO> GetDesignation() const;
  // The affiliation's name, and whether the card's own screen tells it.
  std::string GetCollectibleAffiliation() const;
  bool ShowAffiliation() const;

  std::shared_ptr<const TemplateDTO> GetPrimaryTemplate() const;
  std::shared_ptr<const TemplateDTO> GetSecondaryTemplate() const;
  std::shared_ptr<const UITemplateDTO> GetUITemplate() const;
  std::shared_ptr<const MeshTemplateDTO> GetMeshTemplate() const;
  // What card views look their templates up by: the templates' numbers and names, not the record's ids.
  std::string GetPrimaryTemplateId() const;
  std::string GetSecondaryTemplateId() const;
  std::string GetUITemplateId() const;
  std::string GetMeshTemplateId() const;

  std::string GetBorderKey() const { return GetCustomizationData(BORDER_TEMPLATE_KEY); }
  std::string GetPrimaryTextColor() const { return GetCustomizationData(PRIMARY_TEXT_COLOR_KEY); }
  std::string GetSecondaryTextColor() const { return GetCustomizationData(SECONDARY_TEXT_COLOR_KEY); }

  PropertyValue GetProperyFieldValue(Property key) const final;
  std::string ToString() const;

  // -1, 0 or 1: awards first, then in the parallels' order, cards of an unknown parallel last.
  static int CompareByParallelAwardsFirst(const CollectibleModel& a, const CollectibleModel& b);
  // Sorts cards by CompareByParallelAwardsFirst.
  struct ComparerByParallelAwardsFirst {
    bool operator()(const std::shared_ptr<CollectibleModel>& a,
                    const std::shared_ptr<CollectibleModel>& b) const {
      return CompareByParallelAwardsFirst(*a, *b) < 0;
    }
  };

 private:
  std::string GetCustomizationData(std::string_view name) const;

  std::shared_ptr<const ScoreModel> scoreModel;
  std::optional<CollectibleVfxModel> vfx;
};
}  // namespace Corvid
