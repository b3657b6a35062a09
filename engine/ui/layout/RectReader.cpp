/*
 * Turns the JSON of a node's rect into anchors, pivot, extra size and position. ReadRect reads the
 * optional fields, has Check report doubtful combinations, and lets ReadAxis make a Stretch of
 * each axis, which ReadAnchors replaces when anchors are given. Both ways end in the same sum of
 * distances and pivot. A static initialiser registers the key with Content.
 */
#include "engine/ui/layout/RectReader.h"

#include "engine/base/records/FieldList.h"
#include "engine/scene/Content.h"
#include "engine/ui/layout/FitContent.h"
#include "engine/ui/layout/Layout.h"

namespace Engine {
namespace {
struct RectData {
  std::optional<double> Left, Right, Width, Top, Bottom, Height;
  std::optional<std::vector<double>> Anchors;
  std::optional<Vector2> Pivot, Position;
};

// How a rectangle stretches along one axis. `Low` and `High` are its distances from the parent's edges.
struct Stretch {
  double AnchorMin = 0, AnchorMax = 1, Low = 0, High = 0;
  double Pivot = 0.5;
};

// A length is written as a negative sum of distances, as the extra size is -Low - High. A left of
// 24 and a width of 80 give High = -104, so the extra size is 80 and the position 24 + 80 * 0.5 =
// 64.
Stretch ReadAxis(std::optional<double> low, std::optional<double> high, std::optional<double> length) {
  if (low && high) return {0, 1, *low, *high};
  // With one edge alone the content decides the size, and grows away from that edge.
  if (low) return {0, 0, *low, -*low - length.value_or(0), length ? 0.5 : 0};
  if (high) return {1, 1, -*high - length.value_or(0), *high, length ? 0.5 : 1};
  if (length) return {0.5, 0.5, -*length / 2, -*length / 2};
  return {};
}

// Reports what an author has most likely forgotten.
void Check(const RectData& data, const Rectangle& rectangle, Reading& reading) {
  if (data.Left && data.Right && data.Width) reading.Report("left, right and width are one too many");
  if (data.Top && data.Bottom && data.Height) reading.Report("top, bottom and height are one too many");
  const Ref<SceneObject> node = rectangle.GetObject(), parent = node->GetParent();
  // The content or the parent's layout settles the size here, so one edge is enough.
  if (node->Get<FitContent>() || (parent && parent->Get<Layout>())) return;
  if (!data.Width && bool(data.Left) != bool(data.Right))
    reading.Report("one edge doesn't tell the size: name a width too, or add FitContent");
  if (!data.Height && bool(data.Top) != bool(data.Bottom))
    reading.Report("one edge doesn't tell the size: name a height too, or add FitContent");
}
}  // namespace

RECORD(RectData, FIELD(Left, "left"), FIELD(Right, "right"), FIELD(Width, "width"), FIELD(Top, "top"),
       FIELD(Bottom, "bottom"), FIELD(Height, "height"), FIELD(Anchors, "anchors"), FIELD(Pivot, "pivot"),
       FIELD(Position, "position"))

// Anchors are one point, or the lower left and the upper right one.
static void ReadAnchors(RectData& data, Stretch& across, Stretch& up, Reading& reading) {
  const std::vector<double>& at = *data.Anchors;
  // A wrong count leaves what ReadAxis made of the edges and sizes.
  if (at.size() != 2 && at.size() != 4) return reading.Report("expected two or four numbers as anchors");
  if (data.Left || data.Right || data.Top || data.Bottom)
    reading.Report("beside anchors stand position, width and height, no edges");
  const double width = data.Width.value_or(0), height = data.Height.value_or(0);
  // With two numbers this is 0, so both anchors are the same point; with four it is 2, where the
  // upper right one begins.
  const size_t second = at.size() - 2;
  across = {at[0], at[second], -width / 2, -width / 2};
  up = {at[1], at[second + 1], -height / 2, -height / 2};
}

void ReadRect(Rectangle& rectangle, const Json& json, Reading& reading) {
  RectData data;
  if (json.is_object())
    TableOf<RectData>().Read(&data, json.get_object(), reading);
  else if (!json.is_string() || json.get_string() != "fill")
    reading.Expected("\"fill\", or edges and sizes in braces", json);

  Check(data, rectangle, reading);
  Stretch across = ReadAxis(data.Left, data.Right, data.Width);
  // Heights count upward, so the bottom is the low edge.
  Stretch up = ReadAxis(data.Bottom, data.Top, data.Height);
  const Vector2 pivot = data.Pivot.value_or(Vector2{across.Pivot, up.Pivot});
  rectangle.SetPivot(pivot);
  Vector2 moved = data.Position.value_or(Vector2{});
  if (data.Anchors) {
    ReadAnchors(data, across, up, reading);
    // Beside anchors the position is that of the pivot.
    moved += (pivot - Vector2{0.5, 0.5}) * Vector2{across.Low + across.High, up.Low + up.High};
  }
  rectangle.SetAnchorMin({across.AnchorMin, up.AnchorMin});
  rectangle.SetAnchorMax({across.AnchorMax, up.AnchorMax});
  const Vector2 extra{-across.Low - across.High, -up.Low - up.High};
  rectangle.SetExtraSize(extra);
  // Beside anchors the first two terms cancel out against the shift above: for a width of 80 and a
  // pivot of 0 that is -40 + 0 + 40, which leaves the given position.
  rectangle.SetPosition(Vector2{across.Low, up.Low} + extra * pivot + moved);
}

static const bool known = Content::AddNodeKey(
    "rect",
    [](SceneObject& node, const Json& json, Reading& reading) {
      ReadRect(*Rectangle::Of(node), json, reading);
    },
    "Rectangle");
}  // namespace Engine
