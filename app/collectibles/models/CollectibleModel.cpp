/*
 * Answers questions about a card by joining its record with the binder's reference data. The
 * record holds ids; the getters look them up in CollectibleManager at each call and give null, or
 * an empty text, when nothing is found. GetProperyFieldValue puts all this behind one key, so a
 * caller can ask for any property and receive a value or nothing. The small helpers above the
 * class's methods carry the null checks for it. The score model and the effects are built once, in
 * the constructor.
 */
#include "app/collectibles/models/CollectibleModel.h"

#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/models/AffiliationModel.h"
#include "app/collectibles/models/ScoreModel.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/config/URLs.h"
#include "app/ui/formatting/UIUtility.h"

namespace Corvid {
namespace {
// Takes the manager's getter as a member pointer, so the check for a missing manager stands in one
// place. The result is not kept, and reference data that arrives later is found at the next call.
template <class T>
std::shared_ptr<const T> LookUp(std::shared_ptr<const T> (CollectibleManager::*lookup)(const std::string&)
                                    const,
                                const std::string& id) {
  const auto store = CollectibleManager::Instance();
  return store ? std::invoke(lookup, *store, id) : nullptr;
}

// The owner of the part may be absent, and then so is the part.
template <class Owner, class Part>
PropertyValue PartOf(const Owner& owner, Part part) {
  // Works for shared pointers and optionals alike, and std::invoke accepts a data member as well
  // as a getter. A part that is present but empty is passed on as it is, unlike in UnlessEmpty.
  return owner ? PropertyValue(std::invoke(part, *owner)) : nullptr;
}

PropertyValue UnlessEmpty(std::string text) {
  return text.empty() ? nullptr : PropertyValue(std::move(text));
}

// A letter may take several bytes, which must stay together.
std::string FirstLetter(const std::string& name) {
  // In UTF-8 the bytes after a letter's first have the form 10xxxxxx, which the mask tests. For
  // "É", bytes C3 89, end starts at 1, 89 passes the test and end becomes 2. An empty name starts
  // at 0 and gives an empty text.
  size_t end = std::min<size_t>(1, name.size());
  while (end < name.size() && (name[end] & 0xC0) == 0x80) ++end;
  return name.substr(0, end);
}

// The kind goes before the image name and brings its own dash: "small-" with an image "abc" gives
// "logo-color-small-abc.png".
PropertyValue TeamLogo(const std::shared_ptr<const AffiliationModel>& team, const std::string& kind) {
  if (!team) return {};
  return URLs::GetTeamImageUrl("logo-color-" + kind + team->GetImage() + ".png");
}

PropertyValue LeagueLogo(const std::shared_ptr<const LeagueDTO>& league) {
  if (!league || league->ShortName.empty()) return {};
  // One league has had its logo drawn anew, and keeps the old one beside it.
  const bool isRedrawn =
      league->ShortName == ConfigManager::Get(ConfigSection::Config, "RedrawnLeagueKey", std::string());
  // A short name "abc" gives "logo-color-abc.png", or "logo-color-abc-2017.png" if the config
  // names that league.
  return URLs::GetLeagueImageUrl("logo-color-" + league->ShortName + (isRedrawn ? "-2017" : "") + ".png");
}

// The member pointer chooses between the primary and secondary image, and the folder must be the
// one that belongs to it. The image name is escaped because it becomes part of a URL.
PropertyValue DesignationImage(const std::shared_ptr<const DesignationDTO>& designation, const char* folder,
                               std::string DesignationDTO::* image) {
  if (!designation || (*designation.*image).empty()) return {};
  return URLs::GetDesignationImageUrl() + folder + EscapeUrl(*designation.*image) + ".png";
}
}  // namespace

// The designation and boost are handed to the score model here, once. If no manager exists yet,
// the score model is given a null designation, though GetDesignation may find one later.
CollectibleModel::CollectibleModel(std::shared_ptr<const UnopenableCollectibleDefinitionDTO> record,
                                   std::string ownerProfileId)
    : BaseCollectibleModel(std::move(record), std::move(ownerProfileId)) {
  // The score model keeps the whole record alive for the part of it that it reads.
  if (const auto& scores = GetDto().ScoreDto)
    scoreModel = std::make_shared<ScoreModel>(std::shared_ptr<const ScoresDTO>(definitionDto, &*scores),
                                              GetDesignation(), GetCalculatedBoost());
  // Stays unset unless the record has a list of channels.
  if (const auto& options = GetOptions(); options && options->VfxChannels) vfx.emplace(*options->VfxChannels);
}

std::string CollectibleModel::GetIdentifier() const {
  return GetOptions() ? GetOptions()->Identifier : "";
}

// Takes the first entry whose name matches exactly. An empty result may mean no options, no such
// entry or an entry with an empty value.
std::string CollectibleModel::GetCustomizationData(std::string_view name) const {
  if (!GetOptions()) return {};
  const auto& all = GetOptions()->Customizations;
  const auto found = std::ranges::find(all, name, &OptionsDTO::CustomizationData::Name);
  return found == all.end() ? "" : found->Value;
}

std::shared_ptr<const ParallelModel> CollectibleModel::GetParallel() const {
  return LookUp(&CollectibleManager::GetParallel, GetParallelId());
}

std::shared_ptr<const AffiliationModel> CollectibleModel::GetAffiliation() const {
  return LookUp(&CollectibleManager::GetAffiliation, GetAffiliationId());
}

// Goes in two steps, from card to affiliation and from there to its league; either may be missing.
std::shared_ptr<const LeagueDTO> CollectibleModel::GetLeague() const {
  const auto affiliation = GetAffiliation();
  return affiliation ? affiliation->GetLeague() : nullptr;
}

std::shared_ptr<const DesignationDTO> CollectibleModel::GetDesignation() const {
  return LookUp(&CollectibleManager::GetDesignation, GetDesignationId());
}

std::string CollectibleModel::GetCollectibleAffiliation() const {
  const auto affiliation = GetAffiliation();
  return affiliation ? affiliation->GetName() : "";
}

// An affiliation that cannot be found is not shown.
bool CollectibleModel::ShowAffiliation() const {
  const auto affiliation = GetAffiliation();
  return affiliation && affiliation->ShowAffiliation();
}

std::shared_ptr<const TemplateDTO> CollectibleModel::GetPrimaryTemplate() const {
  return LookUp(&CollectibleManager::GetTemplate, GetDto().PrimaryTemplateId);
}

std::shared_ptr<const TemplateDTO> CollectibleModel::GetSecondaryTemplate() const {
  return LookUp(&CollectibleManager::GetTemplate, GetDto().SecondaryTemplateId);
}

std::shared_ptr<const UITemplateDTO> CollectibleModel::GetUITemplate() const {
  return LookUp(&CollectibleManager::GetUITemplate, GetDto().UITemplateId);
}

std::shared_ptr<const MeshTemplateDTO> CollectibleModel::GetMeshTemplate() const {
  return LookUp(&CollectibleManager::GetMeshTemplate, GetDto().MeshTemplateId);
}

// Returns the template's Key as text and not the id stored in the record: a record id that leads
// to a template with Key 12 gives "12". An unknown template gives an empty text.
std::string CollectibleModel::GetPrimaryTemplateId() const {
  const auto found = GetPrimaryTemplate();
  return found ? std::to_string(found->Key) : "";
}

std::string CollectibleModel::GetSecondaryTemplateId() const {
  const auto found = GetSecondaryTemplate();
  return found ? std::to_string(found->Key) : "";
}

// Returns the Template text of the record found, not its id; GetMeshTemplateId does likewise.
std::string CollectibleModel::GetUITemplateId() const {
  const auto found = GetUITemplate();
  return found ? found->Template : "";
}

std::string CollectibleModel::GetMeshTemplateId() const {
  const auto found = GetMeshTemplate();
  return found ? found->Template : "";
}

// Each case turns its result into a PropertyValue, and keys without a value here end at the empty
// one below the switch. A new Property needs its own case, or it ends there too.
PropertyValue CollectibleModel::GetProperyFieldValue(Property key) const {
  // The pictures differ only in the ending that is put after the card's image name.
  const auto image = [this](const char* ending) { return URLs::GetEntityImageUrl(GetImage() + ending); };
  // A card without scores counts as 0 points, so the point properties have a number even then,
  // while the games and the heat index are null.
  const float averagePoints = scoreModel ? scoreModel->GetCalculatedAverageGamePoints() : 0;
  const float seasonPoints = scoreModel ? scoreModel->GetCalculatedPoints() : 0;
  using enum Property;
  // clang-format off
  switch (key) {
    case Name_Full: return GetFullName();
    case Name_Primary: return GetPrimaryName();
    case Name_Secondary: return GetSecondaryName();
    // "Blue" and "Fox" give "BF"; a missing name adds nothing.
    case Name_Initials: return FirstLetter(GetPrimaryName()) + FirstLetter(GetSecondaryName());
    // The biography is the English text, whatever the user's language.
    case Bio: return PartOf(GetDetails(), &DetailsDTO::English);
    case Identifier: return PartOf(GetOptions(), &OptionsDTO::Identifier);
    case WeightClass: return PartOf(GetDetails(), &DetailsDTO::WeightClass);
    case Year: return GetYear();

    case Image_FrontNormal: return image(URLs::LARGE_IMAGE);
    case Image_FrontSmall: return image(URLs::HEAD_IMAGE);
    case Image_BackNormal: return image(URLs::LARGE_BACK_IMAGE);
    case Image_BackSmall: return image(URLs::HEAD_BACK_IMAGE);
    case Image_FrontNormal_PNG: return image(URLs::DIE_CUT_FRONT);
    case Image_FrontSmall_PNG: return image(URLs::DIE_CUT_FRONT_THUMBNAIL);
    case Image_BackNormal_PNG: return image(URLs::DIE_CUT_BACK);
    case Image_BackSmall_PNG: return image(URLs::DIE_CUT_BACK_THUMBNAIL);
    case Image_Background: return image(URLs::BACKGROUND);
    case Image_Background_PNG: return image(URLs::DIE_CUT_BACKGROUND);
    case Image_Middleground_PNG: return image(URLs::DIE_CUT_MIDDLEGROUND);
    case Image_Foreground_PNG: return image(URLs::DIE_CUT_FOREGROUND);
    // No path means no value, so a caller can tell that there is no film.
    case Video: return UnlessEmpty(URLs::GetPlayerVideoPath(GetVideo()));
    case Video_Title: return PartOf(GetDetails(), &DetailsDTO::VideoTitle);
    case Video_Description: return PartOf(GetDetails(), &DetailsDTO::VideoDescription);

    case Parallel_Name: return PartOf(GetParallel(), &ParallelModel::GetName);
    case Parallel_Color: return PartOf(GetParallel(), &ParallelModel::GetHexColor);
    case BorderKey: return GetBorderKey();
    case PrimaryTextColor: return GetPrimaryTextColor();
    case SecondaryTextColor: return GetSecondaryTextColor();

    case Designation_Name: return PartOf(GetDesignation(), &DesignationDTO::Name);
    case Designation_Abbreviation: return PartOf(GetDesignation(), &DesignationDTO::Abbreviation);
    case Designation_ImagePrimary:
      return DesignationImage(GetDesignation(), URLs::DESIGNATION_IMAGE_PRIMARY, &DesignationDTO::PrimaryImage);
    case Designation_ImageSecondary:
      return DesignationImage(GetDesignation(), URLs::DESIGNATION_IMAGE_SECONDARY, &DesignationDTO::SecondayImage);

    case Team_Name: return PartOf(GetAffiliation(), &AffiliationModel::GetName);
    case Team_Nickname: return PartOf(GetAffiliation(), &AffiliationModel::GetAlias);
    case Team_Location: return PartOf(GetAffiliation(), &AffiliationModel::GetLocation);
    case Team_Color: return PartOf(GetAffiliation(), &AffiliationModel::GetHexColor);
    case Team_ImageNormal_OverDark: return TeamLogo(GetAffiliation(), "");
    case Team_ImageSmall_OverDark: return TeamLogo(GetAffiliation(), "small-");
    case Team_ImageNormal_OverLight: return TeamLogo(GetAffiliation(), "lightbg-");
    case Team_ImageSmall_OverLight: return TeamLogo(GetAffiliation(), "lightbg-small-");
    case League_Image: return LeagueLogo(GetLeague());

    case Scoring_Active: return IsScoring();
    case Scoring_Boost: return GetCalculatedBoost();
    // Formats with BOOST_FORMAT and not through FormatBoost, so a change to one does not reach the
    // other.
    case Scoring_Boost_Formatted: return FormatArgument(GetCalculatedBoost()).ToText(BOOST_FORMAT);
    case Scoring_AveragePoints: return averagePoints;
    case Scoring_AveragePoints_Signed: return UIUtility::FormatSignedNumber(averagePoints);
    case Scoring_SeasonPoints: return seasonPoints;
    case Scoring_SeasonPoints_Signed: return UIUtility::FormatSignedNumber(seasonPoints);
    case Scoring_Games: return PartOf(scoreModel, &ScoreModel::GetGameModels);
    case Heat_Index: return PartOf(scoreModel, &ScoreModel::GetHeatIndexId);
    case Heat_Boost:
    case Heat_Boost_Formatted: break;  // the heat tier knows these, not the card
  }
  // clang-format on
  return {};
}

std::string CollectibleModel::ToString() const {
  return "Id=" + GetId() + "PrimaryTemplateId=" + GetDto().PrimaryTemplateId;
}

// Negative puts a first, positive puts b first. An award therefore comes before any other card,
// whatever their parallels, which count only between two awards or two other cards.
int CollectibleModel::CompareByParallelAwardsFirst(const CollectibleModel& a, const CollectibleModel& b) {
  if (a.IsAward() != b.IsAward()) return a.IsAward() ? -1 : 1;
  const auto first = a.GetParallel(), second = b.GetParallel();
  // A card without a parallel goes after one that has it, and two without are equal.
  if (!first) return second ? 1 : 0;
  // The second parallel may be null here. To agree with the line above, CompareTo has to place an
  // existing parallel before a null one, or sorting would get no consistent order.
  return first->CompareTo(second.get());
}
}  // namespace Corvid
