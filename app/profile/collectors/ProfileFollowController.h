// ProfileFollowController: one of the seven lists of collectors (follow/List), on its own screen or inside
// another. It searches once the user pauses; a row follows, and opens the profile or chooses the collector.
#pragma once
#include "app/Corvid.h"
#include "app/profile/collectors/CollectorQuery.h"
#include "app/ui/lists/PagedListScreen.h"

namespace Corvid {
class CanvasSpamBlocker;
class ProfileFollowView;
struct ListTraits;

class ProfileFollowController final : public PagedListScreen<ListedCollector, ListType> {
 public:
  static constexpr char FollowingFilterKey[] = "following";
  static constexpr int SortFilterDataVersion = 1;

  // Without a record this shows the same list as before,
  // but no longer limited to some collectors or to a card.
  void Show(std::optional<ProfileFollowInitializationData> data);
  void Hide();
  void CancelSelection();
  // Whether a collector was handed to whoever asked for one.
  bool IsSelected() const { return selected; }
  void SetSelected(bool value) { selected = value; }

 private:
  using Component::Show;

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override { opening.Forget(); }
  void OnDestroyed() override;
  const ListTraits& GetTraits() const;
  void SetSearchText();

  PageTask FetchPage(PagedRequest page) override;
  void RefreshScrollViewText();
  void OnCountChanged(int count);

  int CountMissingCharacters(const std::string& search) const;
  void SearchValueChanged(const std::string& text);
  Task<> InputWaitRoutine(double seconds);
  void SendSearch(const std::string& search);
  void StopWaiting();
  void InitializePagedScroll(std::string search);
  void HandleOnlineOnlyToggle(bool isOn);

  ListChoices GetChoices(const ListType& of) const override;
  bool IsFollowingOnly() const;
  void UpdateFilterView();
  void OnSortFilterEvent();
  void OnSortFilterChangeSelected();

  void Fill(const Ref<ScrollCell>& cell, const ListedCollector& collector, int index) override;
  void EmptyCell(const Ref<ScrollCell>& cell, int index) override;
  void OnFollowToggle(const ProfileViewModel& profile);
  Task<> HandleFriendButtonClicked(ProfileViewModel fanInfo);

  Ref<ProfileFollowView> profileFollowView;
  Ref<CanvasSpamBlocker> spamBlocker;  // may be unset

  ProfileFollowInitializationData shown;
  int minCharacters = 4;
  double inputWaitTime = 0.75;
  std::string currentSearch;  // what stands in the search field
  std::string lastSearch;     // what the list was asked for
  Routine inputWaitRoutine{this};
  Latest opening;
  bool isOpen = false, onlineOnly = false, noFollowingTradersShown = false, selected = false;
};
}  // namespace Corvid
