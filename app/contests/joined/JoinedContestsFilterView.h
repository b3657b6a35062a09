// JoinedContestsFilterView: names which of the user's entries are listed, and opens the choice.
#pragma once
#include "app/contests/joined/JoinedContestsChoice.h"
#include "engine/scene/Component.h"

namespace Corvid {
class SortFilterData;

// The term by which a member of an enumeration goes on the screen.
template <class E>
struct Naming {
  E Type{};
  std::string Name;
};
using FilterNaming = Naming<JoinedContestsInfoFilterType>;
using SortNaming = Naming<JoinedContestsInfoSortType>;

class JoinedContestsFilterView final : public Component {
 public:
  // The user has made another choice. The view itself changes only when the choice is shown.
  Engine::Event<const JoinedContestsChoice&> Changed;

  using Component::Show;
  void Show(const JoinedContestsChoice& choice);

  void OnCreated() override;

 private:
  void OnFilterButtonClicked();
  void OnAcceptSortFilter(const SortFilterData& data);

  Ref<Button> filterButton;
  Ref<Text> filterNameText;
  std::string seasonsFilterTemplateTerm = "Contests/SEASON_VALUE";
  std::vector<FilterNaming> filtersNames;
  std::vector<SortNaming> sortsNames;

  JoinedContestsChoice shown;
};
}  // namespace Corvid
