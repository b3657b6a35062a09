/*
 * Fills one row with a contest event: what happened, when in the device's time zone, and the
 * points. Show makes the row visible, then builds the description and the points text with the two
 * private helpers. The wording comes from template fields, and OnCreated reports those that lack a
 * placeholder which the helpers fill.
 */
#include "app/contests/scoring/ContestEventView.h"

#include "app/contests/PlayerEventTypeNamings.h"
#include "app/core/text/TermLookup.h"
#include "app/ui/utilities/Check.h"
#include "engine/base/text/DateText.h"
#include "engine/base/text/TimeZone.h"
#include "engine/draw/text/Markup.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {
COMPONENT(ContestEventView, FIELD(pointsText), FIELD(descriptionText), FIELD(timeText), FIELD(pointsTemplate),
          FIELD(positivePointsTemplate), FIELD(negativePointsTemplate), FIELD(zeroPointsTemplate),
          FIELD(timeFormat), FIELD(playerActionDescriptionTemplate), FIELD(playerEventTypeNamings))

void ContestEventView::OnCreated() {
  const auto check = [this](const std::string& text, std::string_view place, const char* field) {
    BehaviourExtension::Check(*this, text.find(place) != std::string::npos, field);
  };
  // The points term is looked up first, as the field holds its key and not the template. Just the
  // opening "{0" is sought, so a placeholder with a number format passes too.
  check(TermLookup::Get(pointsTemplate), "{0", "pointsTemplate");
  check(positivePointsTemplate, "{0", "positivePointsTemplate");
  check(negativePointsTemplate, "{0", "negativePointsTemplate");
  check(zeroPointsTemplate, "{0", "zeroPointsTemplate");
  check(playerActionDescriptionTemplate, "{0}", "playerActionDescriptionTemplate");
  check(playerActionDescriptionTemplate, "{1}", "playerActionDescriptionTemplate");
}

void ContestEventView::Show(const IContestEventInfo& event) {
  Component::Show(true);
  EnsureCreated();
  descriptionText.Try(&Text::SetText, GetDescription(event));
  timeText.Try(&Text::SetText, FormatDate(event.Time.In(TimeZone::Device()), TermLookup::Get(timeFormat)));
  pointsText.Try(&Text::SetText, GetPointsText(event.Points));
}

std::string ContestEventView::GetDescription(const IContestEventInfo& event) const {
  // With both a player and an event type, "Ann" and "Goal" give "Ann - Goal" under the default
  // template. Otherwise the description is used, then the player's name alone, then "---".
  if (!event.PlayerName.empty() && !event.EventTypeKey.empty()) {
    const std::string name = playerEventTypeNamings ? playerEventTypeNamings->GetEventTypeName(
                                                          event.PlayerTypeKey, event.EventTypeKey)
                                                    : event.EventTypeKey;
    // Names are escaped because the text is read as markup. The template isn't, so it may carry
    // tags.
    return Format(playerActionDescriptionTemplate, EscapeMarkup(event.PlayerName), EscapeMarkup(name));
  }
  if (!event.Description.empty()) return EscapeMarkup(event.Description);
  return event.PlayerName.empty() ? "---" : EscapeMarkup(event.PlayerName);
}

std::string ContestEventView::GetPointsText(float points) const {
  // The default positive frame adds a "+", whereas the negative one adds no sign of its own.
  const std::string& frame = points > 0   ? positivePointsTemplate
                             : points < 0 ? negativePointsTemplate
                                          : zeroPointsTemplate;
  return Format(frame, TermLookup::Get(pointsTemplate, points));
}
}  // namespace Corvid
