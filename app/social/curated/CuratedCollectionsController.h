// CuratedCollectionsController: the list of curated collections: one collector's, everybody's, or one's own
// to choose from, for a card or for whoever asks. How it was opened decides.
#pragma once
#include "app/net/GeneralResponseCode.h"
#include "app/profile/ProfileViewModel.h"
#include "app/social/curated/CollectionScreenBase.h"
#include "app/social/curated/CuratedCollectionsInitializationData.h"
#include "app/ui/lists/PagedListScreen.h"
#include "app/ui/navigation/IInitializer.h"

namespace Corvid {
class CollectibleModel;
class CuratedCollectionsView;
class PopupDropdown;

class CuratedCollectionsController final
    : public PagedListScreen<std::shared_ptr<ICollectionInfo>, CuratedCollectionsMode, CollectionScreenBase>,
      public IInitializer {
 public:
  using Mode = CuratedCollectionsMode;
  using Card = std::shared_ptr<CollectibleModel>;
  // Told of a failure. The texts are ready to be shown, and the description is for the log.
  template <class Code>
  using ErrorDelegate = std::function<void(Code code, const std::string& title,
                                           const std::string& description, const std::string& message)>;
  static constexpr int SortFilterDataVersion = 1;

  // Asks for a name, and makes a collection of these cards. Of the three callbacks at most one is called.
  struct Creation {
    // Only with both, the user is told of the limit beforehand.
    std::optional<int> CurrentCollectionCount, MaxCount;
    std::string FeaturedCollectibleId;
    std::vector<std::string> CollectibleDefinitionIdList;
    Ref<ICuratedCollectionsService> Service;
    ErrorDelegate<CreateCollectionResultCode> OnError;
    std::function<void()> OnCancel;
    std::function<void(const std::shared_ptr<ICollectionInfo>&)> OnCreated;
  };
  static void CreateCollection(Creation creation);

  // Takes a CuratedCollectionsInitializationData.
  void Initialize(const std::any& initializerData) override;
  void TransitionOut() override;

 private:
  void OnScreenCreated() override;
  void OnScreenDestroyed() override;
  void OnCanvasVisible() override { ShowInHeader(profileId); }
  void ShowDataLoading() override {}
  Task<bool> UpdateDataAsync(std::stop_token cancellationToken) override;

  void Begin(Mode requested, std::string ownerId);
  void OpenList(Mode mode, std::string ownerId);
  bool IsChoosing() const {
    return GetMode() == Mode::ADD_COLLECTIBLE || GetMode() == Mode::SELECT_COLLECTION;
  }
  std::string GetModeName() const;

  PageTask FetchPage(PagedRequest request) override;
  JsonMap GetFilter(JsonMap chosen) const;
  ListChoices GetChoices(const Mode& of) const override;
  void Fill(const Ref<ScrollCell>& cell, const Collection& collection, int index) override;
  void EmptyCell(const Ref<ScrollCell>& cell, int index) override;

  void OnModeChanged(int index);
  void OnSorted();
  void OnSearched();
  void ShowFilterName() const;

  void OnCreateCollectionSelected();
  void OnCollectionSelected(const Collection& collection);
  void OnLikeClicked(const Collection& collection, bool isLiked);
  void OnLikeCounterClicked(const Collection& collection);
  void OnChangeFeaturedCollectibleSelected(const Collection& collection);
  void OnFeaturedCollectibleClicked(const Collection& collection, const Card& card);
  void ShowLike(const std::string& collectionId, bool isLiked) override;
  LikeEvents GetLikeEvents() const override;
  AnalyticsManager::Pairs GetModeMetadata() const override;

  Task<> AddTo(Collection collection);
  Task<std::shared_ptr<ICollectionDetailedInfo>> GetDetails(std::string collectionId,
                                                            std::stop_token cancellationToken);
  Task<std::shared_ptr<ICollectionDetailedInfo>> AddCollectibleToCollection(
      std::vector<std::string> collectibleIdList, Collection collection,
      std::stop_token cancellationToken = {});
  void FinishAdding();

  Ref<CuratedCollectionsView> curatedCollectionsView;
  Ref<PopupDropdown> modeDropdown;

  std::string profileId;        // whose collections are listed; empty: everybody's
  std::optional<int> maxCount;  // the most collections, as the last page told it
  Card collectibleModelToAdd;
  std::function<void(std::shared_ptr<ICollectionDetailedInfo>)> onCollectibleAdded;
  std::function<void(std::shared_ptr<ICollectionInfo>)> onCollectionSelected;
  std::function<void()> onSelectCollectionCancelled;
  bool wasShown = false;
};
}  // namespace Corvid
