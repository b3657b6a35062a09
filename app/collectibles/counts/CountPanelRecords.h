// The kinds of requirements. Their callers fill in the upper fields, the panel fetches the others.
#pragma once
#include "app/collectibles/cards/CollectibleCreationData.h"
#include "app/collectibles/counts/CountPanelData.h"
#include "app/rewards/trophies/TrophyController.h"

namespace Corvid {
class ArticleModel;
class AvatarCustomizationDefinition;
class CollectibleController;
class CollectibleModel;
class ParallelModel;

class PanelItemRecord : public CountPanelData, public IPanelItemData {
 protected:
  // Shows the count in the colour that tells whether it is met.
  void InitItem(CollectibleCountItem& item, const CollectibleCountPanel& panel,
                const std::string& title = {}) const;
};

// A card, or any card of a parallel. Without a count, the user's copies are counted.
class CollectibleCountPanelData final : public PanelItemRecord {
 public:
  ~CollectibleCountPanelData() override { OnDispose(); }

  std::string ParallelId;

  std::shared_ptr<const Corvid::ParallelModel> ParallelModel;
  std::shared_ptr<Corvid::CollectibleModel> CollectibleModel;

  void InitPanelItem(const Ref<CollectibleCountItem>& item, int index,
                     const Ref<CollectibleCountPanel>& panel) override;

 private:
  void OnDispose() override;
  void ShowCard(const CollectibleCountItem& item);
  void ShowParallel(CollectibleCountItem& item);

  bool isCountOfCard = false;  // the count is that of the user's copies, and changes with them

  Ref<CollectibleController> collectibleController;
  CollectibleCreationData collectibleCreationData = CollectibleCreationData::DefaultTypeLayer();
  Ref<CollectibleCountPanel> panel;
};

// A product of the store.
class ProductCountPanelData final : public PanelItemRecord {
 public:
  bool EnableTapToProductDetails = true;

  void InitPanelItem(const Ref<CollectibleCountItem>& item, int index,
                     const Ref<CollectibleCountPanel>& panel) override;
};

class TrophyCountPanelData final : public PanelItemRecord {
 public:
  ~TrophyCountPanelData() override { OnDispose(); }

  std::shared_ptr<TrophyModel> trophyModel;

  void InitPanelItem(const Ref<CollectibleCountItem>& item, int index,
                     const Ref<CollectibleCountPanel>& panel) override;

 private:
  void OnDispose() override;

  Ref<TrophyController> trophyController;
  TrophyInitializationData trophyInitializationData;
};

class AvatarCountPanelData final : public PanelItemRecord {
 public:
  std::shared_ptr<AvatarCustomizationDefinition> AvatarDefinition;
  Handler<void()> OnClick;

  void InitPanelItem(const Ref<CollectibleCountItem>& item, int index,
                     const Ref<CollectibleCountPanel>& panel) override;
};

// A craft, or any of a set of them.
class CraftCountPanelData final : public PanelItemRecord {
 public:
  std::string Title;  // shown until the craft's own title is known

  void InitPanelItem(const Ref<CollectibleCountItem>& item, int index,
                     const Ref<CollectibleCountPanel>& panel) override;
};

// Comments on a piece of news.
class CommentCountPanelData final : public PanelItemRecord {
 public:
  static void NavigateToArticle(const std::shared_ptr<ArticleModel>& article);

  void InitPanelItem(const Ref<CollectibleCountItem>& item, int index,
                     const Ref<CollectibleCountPanel>& panel) override;
};

// Anything else, in words, with a link if there is a place to go to.
class TextCountPanelData final : public PanelItemRecord {
 public:
  std::string TextToDisplay, Deeplink;

  static void DeeplinkCallback(const std::string& link);

  void InitPanelItem(const Ref<CollectibleCountItem>& item, int index,
                     const Ref<CollectibleCountPanel>& panel) override;
};
}  // namespace Corvid
