// ContestPointsFilterView: names the scoring events that are listed, and lets the user choose others.
#pragma once
#include "app/Corvid.h"
#include "engine/base/records/Enum.h"
#include "engine/scene/Component.h"

namespace Corvid {
struct DropdownPopupData;

// Events are listed by the sign of their points.
BOOST_DEFINE_ENUM_CLASS(ContestPointsFilterType, ALL, POSITIVE, NEGATIVE)

struct PointsFilterNaming {
  ContestPointsFilterType filterType = ContestPointsFilterType::ALL;
  std::string filterName;  // a term
};

class ContestPointsFilterView final : public Component {
 public:
  // The user has chosen other events. Whoever listens shows them.
  Engine::Event<ContestPointsFilterType> FilterTypeSelected;

  using Component::Show;
  void Show(ContestPointsFilterType type);
  void Hide() { Component::Show(false); }

  void OnCreated() override;

 private:
  std::string GetName(ContestPointsFilterType type, const std::string& unnamed) const;
  void OpenChoice();
  void OnAccepted(const DropdownPopupData& accepted);

  Ref<Button> filterButton;
  Ref<Text> filterNameText;
  std::vector<PointsFilterNaming> filtersNames;

  ContestPointsFilterType filterType = ContestPointsFilterType::ALL;
};
}  // namespace Corvid
