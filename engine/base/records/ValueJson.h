// How plain values are written as JSON: what Codec.h needs of types that know nothing of it.
#pragma once
#include "engine/base/records/Json.h"

namespace Engine {
class DateTime;
class Reading;
class TimeSpan;
struct Color;
struct Vector2;
struct Vector3;

void ReadValue(Vector2& value, const Json& json, Reading& reading);  // [x, y]
void WriteValue(const Vector2& value, Json& json);
void ReadValue(Vector3& value, const Json& json, Reading& reading);  // [x, y, z] or [x, y]
void WriteValue(const Vector3& value, Json& json);
void ReadValue(Color& value, const Json& json, Reading& reading);  // "#RRGGBB", or a name of the theme
void WriteValue(const Color& value, Json& json);
void ReadValue(DateTime& value, const Json& json, Reading& reading);  // a date's text, or Unix seconds
void WriteValue(const DateTime& value, Json& json);
void ReadValue(TimeSpan& value, const Json& json, Reading& reading);  // seconds
void WriteValue(const TimeSpan& value, Json& json);
}  // namespace Engine
