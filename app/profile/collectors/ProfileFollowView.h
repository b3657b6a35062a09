// ProfileFollowView: what surrounds a list of collectors: title, search, "online only", the filter button,
// and the words for a list that has nobody.
#pragma once
#include "app/Corvid.h"
#include "app/profile/ProfileFollowInitializationData.h"
#include "engine/scene/Component.h"

namespace Corvid {
class HighlightToggle;
class LoadingScreenController;
class Searchbar;

class ProfileFollowView final : public Component {
 public:
  Engine::Event<const std::string&> OnSearchBarValueChanged;  // after every edit
  Engine::Event<const std::string&> SendSearch;               // the user is through with typing
  Engine::Event<bool> OnOnlineToggle, OnSearchBarStateChanged;
  Engine::Event<> SortFilterEvent;

  void SetFollowText(ListType listType);
  void ShowSearchBar(const std::string& placeholderTerm);
  void HideSearchBar();
  void ClearSearchBar();
  void SetOnlineOnlyToggleActive(bool active);
  void SetFilterHighlightState(bool interactable, bool highlight);
  void SetLoadingScreen(bool active);

  // These texts are seen only once the list has come, and is empty.
  void SetNotFollowingText(bool active, ListType listType);
  void SetMoreCharactersNeededText(bool active, int count);
  void SetNoUsersFoundText(bool active) { noUsersFoundText.Show(active); }

 private:
  void OnCreated() override;

  Ref<Searchbar> searchBar;
  Ref<Text> searchBarPlaceHolderText, followText, notFollowingText, noUsersFoundText, moreCharsNeededText;
  Ref<LoadingScreenController> followLoadingScreen;
  Ref<Toggle> onlineOnlyToggle;
  Ref<Button> sortFilterButton;          // may be unset
  Ref<HighlightToggle> filterHighlight;  // may be unset
};
}  // namespace Corvid
