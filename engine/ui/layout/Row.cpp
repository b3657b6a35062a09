/*
 * Lines children up along one main axis; Row and Column differ in nothing but that axis. Measure
 * adds up the children's needs along it and takes the largest across it. The arranging methods ask
 * the children again through Ask, so both steps follow the same rules. PutInto hands the lengths
 * on to Put, aligned where a child keeps its own size.
 */
#include "engine/ui/layout/Row.h"

#include "engine/scene/ComponentTable.h"

namespace Engine {
COMPONENT(Line, PROPERTY(Spacing), PROPERTY(ControlWidth), PROPERTY(ControlHeight), PROPERTY(StretchWidth),
          PROPERTY(StretchHeight), BASE(Layout))
COMPONENT(Row, BASE(Line))
COMPONENT(Column, BASE(Line))

Needs Line::Ask(Rectangle& child, Axis axis) const {
  Needs needs = child.GetNeeds(axis);
  if (!controls[int(axis)]) needs.Minimum = needs.Preferred = child.GetOwnLength(axis);
  if (!controls[int(axis)]) needs.Flexible = 0;
  // Comes after the reset above, so a stretched child gets a share of the room even if it keeps
  // its own size.
  if (stretches[int(axis)]) needs.Flexible = std::max(1., needs.Flexible);
  return needs;
}

Needs Line::Measure(Axis axis) {
  Needs all;
  int count = 0;
  EachChild([&](Rectangle& child) {
    const Needs needs = Ask(child, axis);
    ++count;
    if (axis == main) {
      all.Minimum += needs.Minimum;
      all.Preferred += needs.Preferred;
      all.Flexible += needs.Flexible;
    } else {
      all.Minimum = std::max(all.Minimum, needs.Minimum);
      all.Preferred = std::max(all.Preferred, needs.Preferred);
      all.Flexible = std::max(all.Flexible, needs.Flexible);
    }
  });
  // Three children have two gaps; max keeps an empty line from counting -1.
  const double around = GetPadding().Along(axis) + (axis == main ? spacing * std::max(0, count - 1) : 0);
  all.Minimum += around;
  all.Preferred += around;
  return all;
}

void Line::Arrange(Axis axis) {
  if (axis == main)
    ArrangeAlong();
  else
    ArrangeAcross(axis);
}

void Line::ArrangeAlong() {
  Needs all = Measure(main);
  // Measure counts the padding and GetRoom doesn't.
  all.Minimum -= GetPadding().Along(main);
  all.Preferred -= GetPadding().Along(main);
  const double room = GetRoom(main), left = std::max(0., room - all.Preferred);
  double slack[2] = {};  // how much can give way: of the firm ones, and of the flexible ones
  EachChild([&](Rectangle& child) {
    const Needs needs = Ask(child, main);
    slack[needs.Flexible > 0] += needs.Preferred - needs.Minimum;
  });
  const double missing = std::max(0., all.Preferred - room);
  const auto grant = [](double wanted, double taken) {
    return wanted > 0 ? std::clamp(1 - taken / wanted, 0., 1.) : 1;
  };
  // Firm children from 50 to 80 and flexible ones from 40 to 60 in a room of 110 miss 30. The
  // flexible ones give up their 20 and are granted 0; the firm ones give 10 of 30 and are granted
  // 2/3, so 70 + 40 = 110.
  const double granted[] = {grant(slack[0], missing - slack[1]), grant(slack[1], missing)};
  const double share = all.Flexible > 0 ? left / all.Flexible : 0;
  double at = all.Flexible > 0 ? 0 : left * GetShareBefore(main);
  EachChild([&](Rectangle& child) {
    const Needs needs = Ask(child, main);
    const double length =
        Mix(needs.Minimum, needs.Preferred, granted[needs.Flexible > 0]) + needs.Flexible * share;
    PutInto(child, main, at, length);
    at += length + spacing;
  });
}

void Line::ArrangeAcross(Axis axis) {
  const double room = GetRoom(axis);
  EachChild([&](Rectangle& child) {
    const Needs needs = Ask(child, axis);
    const double wanted = needs.Flexible > 0 ? room : std::min(room, needs.Preferred);
    const double length = std::max(needs.Minimum, wanted);
    PutInto(child, axis, (room - length) * GetShareBefore(axis), length);
  });
}

// A child that keeps its own size stands in the room that it got as the layout's content stands in the
// layout.
void Line::PutInto(Rectangle& child, Axis axis, double start, double length) const {
  // A child of 40 that got 100 starts 30 further on when centred.
  const double own = controls[int(axis)] ? length : child.GetOwnLength(axis);
  Put(child, axis, start + (length - own) * GetShareBefore(axis), own);
}
}  // namespace Engine
