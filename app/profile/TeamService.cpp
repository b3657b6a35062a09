/*
 * Answers a team's colour from the cache, or asks the server and remembers what it says. A reply
 * may carry the colour as three numbers or as hex text, and both end as one Color. Failures come
 * back as CLEAR and aren't remembered, so the next call asks again.
 */
#include "app/profile/TeamService.h"

#include "app/core/log/AppLog.h"
#include "app/net/Call.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
namespace {
struct TeamRequestData {
  std::string TeamID;
};
struct ColorRgb {
  float Red = 0, Green = 0, Blue = 0;  // 0 to 255
};
struct TeamResponseData {
  std::optional<ColorRgb> Rgb;
  std::string HexColor;

  // The numbers win over the text: 51, 102, 255 become 0.2, 0.4, 1. Three zeros are black, not a
  // missing colour. The result is empty if there are no numbers and the text can't be parsed.
  std::optional<Color> GetTeamColor() const {
    return Rgb ? Color{Rgb->Red / 255, Rgb->Green / 255, Rgb->Blue / 255} : Color::Parse(HexColor);
  }
};
}  // namespace

// Rgb is called "Color" in the server's record.
RECORD(TeamRequestData, FIELD(TeamID))
RECORD(ColorRgb, FIELD(Red), FIELD(Green), FIELD(Blue))
RECORD(TeamResponseData, FIELD(Rgb, "Color"), FIELD(HexColor))

Task<Color> TeamService::GetTeamColor(std::string team) {
  if (team.empty()) {
    AppLog::LogError("Cannot find the color for team, because no team was provided!");
    co_return CLEAR;
  }
  if (teamColorCache.HasData(team)) co_return teamColorCache.GetData(team);
  const auto reply =
      co_await Call<TeamResponseData>(Asks(TeamEndpoint), TeamRequestData{team}, {},
                                      "Failed to retrieve team color!", {.Server = Server::Qev});
  if (!reply) co_return CLEAR;
  const std::optional<Color> color = reply.Data->GetTeamColor();
  // Just a colour that could be read is stored. Storing CLEAR would hide the team's colour from
  // later calls.
  if (color)
    teamColorCache.SetData(team, *color);
  else
    AppLog::LogError("Color and Hex Color are both null! Failed to retrieve team color!");
  co_return color.value_or(CLEAR);
}
}  // namespace Corvid
