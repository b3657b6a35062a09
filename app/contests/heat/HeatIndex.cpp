/*
 * Fills the gauge's boxes from the first one on, as many as the heat level asks for, and gives
 * them all the one colour that belongs to that count.
 */
#include "app/contests/heat/HeatIndex.h"

#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Picture.h"

namespace Corvid {
COMPONENT(HeatIndex, FIELD(m_HeatBoxes), FIELD(m_HeatColors), METHOD(SetValue))

void HeatIndex::SetValue(const std::string& heat) {
  constexpr std::string_view LEVELS = "4321";
  const std::string level = heat.substr(0, heat.find('-'));
  // "2-Hot" is cut to "2", found at place 2, so three boxes take m_HeatColors[2]. A level of more
  // than one character, such as "12", fills none.
  const size_t place = level.size() == 1 ? LEVELS.find(level[0]) : std::string::npos;
  const size_t filled = place == std::string::npos ? 0 : place + 1;
  for (size_t box = 0; box < m_HeatBoxes.size(); ++box) {
    const Ref<Picture> fill = m_HeatBoxes[box]->Named("Fill")->Get<Picture>();
    fill->SetEnabled(box < filled);
    if (box < filled && filled <= m_HeatColors.size()) fill->SetColor(m_HeatColors[filled - 1]);
  }
}
}  // namespace Corvid
