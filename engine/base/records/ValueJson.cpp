/*
 * Converts vectors, colours, dates and spans to and from JSON. A value of the wrong shape is
 * reported through Reading and leaves the target as it was. A list of fitting length is read
 * number by number, without stopping at one that fails.
 */
#include "engine/base/records/ValueJson.h"

#include "engine/base/math/Color.h"
#include "engine/base/math/Vector.h"
#include "engine/base/records/Codec.h"
#include "engine/base/text/DateText.h"
#include "engine/base/text/TimeZone.h"

namespace Engine {
static bool ReadNumbers(std::span<double* const> values, size_t least, const Json& json, Reading& reading) {
  // Anything but a list counts as empty and so fails the check for the least length.
  const size_t count = json.is_array() ? json.get_array().size() : 0;
  if (count < least || count > values.size())
    return reading.Expected("a list of " + std::to_string(least) + " numbers", json), false;
  for (size_t i = 0; i < count; ++i) ReadNumber(*values[i], json.get_array()[i], reading);
  return true;
}

void ReadValue(Vector2& value, const Json& json, Reading& reading) {
  ReadNumbers(std::array{&value.X, &value.Y}, 2, json, reading);
}
void WriteValue(const Vector2& value, Json& json) {
  json = {value.X, value.Y};
}

void ReadValue(Vector3& value, const Json& json, Reading& reading) {
  // Two numbers are enough: after [4, 5] Z keeps the value it had before.
  ReadNumbers(std::array{&value.X, &value.Y, &value.Z}, 2, json, reading);
}
void WriteValue(const Vector3& value, Json& json) {
  json = {value.X, value.Y, value.Z};
}

void ReadValue(Color& value, const Json& json, Reading& reading) {
  if (json.is_string()) {
    const std::string_view text(json.get_string());
    // The theme is asked before the text is parsed as a colour. What it answers is parsed
    // directly, so a name that stands for another name is not followed.
    const Json* named = text.empty() ? nullptr : reading.FindInTheme("color", text);
    const auto color =
        Color::Parse(named && named->is_string() ? std::string_view(named->get_string()) : text);
    if (color) {
      value = *color;
      return;
    }
  }
  reading.ExpectedName("color", json, "a colour as #RRGGBB");
}
void WriteValue(const Color& value, Json& json) {
  // Hex begins with the digits of the first component, so the opacity is put there to get its two
  // digits. Full opacity, "FF", is left out.
  const std::string opacity = Color{value.A, 0, 0}.Hex().substr(0, 2);
  json = "#" + value.Hex() + (opacity == "FF" ? "" : opacity);
}

void ReadValue(DateTime& value, const Json& json, Reading& reading) {
  if (json.is_string()) {
    if (const auto date = ParseDate(json.get_string())) {
      value = *date;
      return;
    }
  } else if (double seconds; json.is_number() && ReadNumber(seconds, json, reading)) {
    value = DateTime::FromUnixSeconds(seconds);
    return;
  }
  // Reached by texts that are no date as well as by values that are neither text nor number.
  reading.Expected("a date", json);
}
void WriteValue(const DateTime& value, Json& json) {
  // A fraction is written with seven digits, one for each step down to a tick of 100 ns, so none
  // is lost: a single tick gives ".0000001".
  const bool isWhole = value.Ticks() % TimeSpan::TICKS_PER_SECOND == 0;
  json = FormatDate(value.In(TimeZone::Utc()),
                    isWhole ? "yyyy-MM-dd'T'HH:mm:ss'Z'" : "yyyy-MM-dd'T'HH:mm:ss.fffffff'Z'",
                    Culture::Invariant());
}

void ReadValue(TimeSpan& value, const Json& json, Reading& reading) {
  if (double seconds; ReadNumber(seconds, json, reading)) value = TimeSpan::FromSeconds(seconds);
}
void WriteValue(const TimeSpan& value, Json& json) {
  json = value.TotalSeconds();
}
}  // namespace Engine
