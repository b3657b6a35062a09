/*
 * Draws the tile of one activity from its record. Fill sets what depends on the activity alone,
 * then SetFeatureState reads the switches and picks the coloured or the grey look, which SetLook
 * applies to icon, heading, figure, button and background.
 */
#include "app/home/sections/ActivitySpotlightItem.h"

#include "app/core/config/FeatureStateSettings.h"
#include "app/ui/widgets/figures/ActivityRooster.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(ActivitySpotlightItem, FIELD(title), FIELD(icon), FIELD(viewButton), FIELD(typeIcons),
          FIELD(greyTypeIcons), FIELD(activityRooster), FIELD(backgroundIcon), FIELD(colorBackground),
          FIELD(greyBackground), FIELD(headingTextColorGradients), FIELD(headingTextColors),
          FIELD(colorGradient))

static constexpr const char* typeTitles[] = {"NavMenu/WHEEL", "NavMenu/MISSIONS", "NavMenu/TRADES",
                                             "NavMenu/FUSION"};

template <class T>
static T AtOr(const std::vector<T>& values, ActivityType type, T other) {
  // A list that is too short gives `other`, so the lists may be left empty. The cast turns a
  // negative number into a huge one, which also falls outside.
  return size_t(type) < values.size() ? values[size_t(type)] : other;
}

void ActivitySpotlightItem::OnCreated() {
  Listen(viewButton->Clicked, &ActivitySpotlightItem::OnViewClicked);
}

void ActivitySpotlightItem::Fill() {
  const ActivityType type = GetData()->ActivityType;
  // The titles go by the activity's number, not by the order of the tiles, so a new activity needs
  // its title at the matching place.
  title->SetTerm(typeTitles[int(type)]);
  if (activityRooster) activityRooster->SetRoosterType(type);
  SetFeatureState();
}

void ActivitySpotlightItem::SetFeatureState() {
  using Features = FeatureStateSettings;
  const FeatureState own =
      Features::GetFeatureState(GetActivityFeature(GetData()->ActivityType), FeatureState::On);
  const bool isWholeOff =
      Features::GetFeatureState(Features::FEATURE_KEY_ACTIVITY, FeatureState::On) == FeatureState::TempOff;
  // The section's TempOff wins over the activity's own On: with On and TempOff the tile is grey.
  // If the activity is Off and the section isn't TempOff, neither branch runs and the look stays
  // as it was.
  if (own == FeatureState::TempOff || isWholeOff)
    SetLook(true);
  else if (own == FeatureState::On)
    SetLook(false);
}

void ActivitySpotlightItem::SetLook(bool isGrey) {
  ShowSpotlightIcon(icon, isGrey ? greyTypeIcons : typeIcons, typeIcons, int(GetData()->ActivityType));
  SetHeadingColor(isGrey ? 0.5F : 1);
  activityRooster.Show(!isGrey);
  viewButton->SetInteractable(!isGrey);
  const Sprite& background = isGrey ? greyBackground : colorBackground;
  // An unset sprite leaves the present background in place.
  if (backgroundIcon && background != Sprite()) backgroundIcon->SetSprite(background);
}

void ActivitySpotlightItem::SetHeadingColor(float opacity) {
  const ActivityType type = GetData()->ActivityType;
  if (!colorGradient)
    return title->SetColor(AtOr(headingTextColors, type, title->GetColor()).WithOpacity(opacity));
  const GradientColor gradient = AtOr(headingTextColorGradients, type, {});
  // A preset goes before the gradient's own colours.
  const Tint& corners = gradient.ColorGradientPreset ? *gradient.ColorGradientPreset : gradient.ColorGradient;
  // The corners go clockwise from the lower left.
  title->SetCornerColors({corners.LowerLeft, corners.UpperLeft, corners.UpperRight, corners.LowerRight});
  title->SetColor(title->GetColor().WithOpacity(opacity));
}
}  // namespace Corvid
