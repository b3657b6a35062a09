// CollectionScreenBase: what the list of curated collections and the screen of one have in common: the heart,
// those who like it, and how the user is told of a failure.
#pragma once
#include "app/services/AnalyticsManager.h"
#include "app/social/curated/ICuratedCollectionsService.h"
#include "app/ui/screens/FailureText.h"
#include "app/ui/screens/ScreenControllerBase.h"
#include "engine/base/records/Enum.h"
#include "engine/base/text/Format.h"

namespace Corvid {
class CollectionScreenBase : public ScreenControllerBase {
 public:
  // The cache of all cards that these screens fetch.
  static constexpr char CacheTag[] = "CuratedCollectionsController";

  // The screen uses these in place of the app's own.
  void Init(Ref<ICuratedCollectionsService> service, Ref<PopupManager> popups, Ref<ProfileManager> profiles);

 protected:
  using Collection = std::shared_ptr<ICollectionInfo>;
  struct LikeEvents {
    const char *Liked, *Unliked, *LikersShown;
  };

  void OnScreenCreated() override;
  void OnCanvasInvisible() override { likers.Forget(); }
  void OnScreenDestroyed() override { likers.Forget(); }

  // A like shows at once, and is taken back when the server refuses. `wasLiked` is what the heart showed.
  Task<> ToggleLike(Collection collection, bool wasLiked);
  Task<> ShowLikers(Collection collection);
  // Shows the like on whatever is shown of that collection by now.
  virtual void ShowLike(const std::string& collectionId, bool isLiked) = 0;
  virtual LikeEvents GetLikeEvents() const = 0;
  // What reports on a list say besides.
  virtual AnalyticsManager::Pairs GetModeMetadata() const { return {}; }

  static bool IsMine(const std::string& profileId);
  static bool IsMine(const ICollectionInfo& collection) { return IsMine(collection.GetOwnerProfileId()); }
  // Puts another collector into the header.
  void ShowInHeader(const std::string& profileId) const;
  // Reports tell only the ids of others. The user's own stays empty.
  static std::string OthersId(const std::string& profileId) { return IsMine(profileId) ? "" : profileId; }

  // True on success. Otherwise the user is told. `action`, such as "load curated collections", is for the
  // log, which needs no line for failures that have words of their own.
  template <class Value, class Code>
  bool CheckError(const ServiceResult<Value, Code>& result, const char* action,
                  const char* messageTerm = nullptr, Action onClose = {}) {
    if (result.Code == Code::SUCCESS || result.Code == Code::CANCELLED) return result.Code == Code::SUCCESS;
    if constexpr (requires { Code::UNREGISTERED; })
      if (result.Code == Code::UNREGISTERED) messageTerm = "CuratedCollections/MSG_UNREGISTERED";
    if constexpr (requires { Code::COMING_SOON; })
      if (result.Code == Code::COMING_SOON) messageTerm = "Common/Coming Soon";
    const std::string description =
        messageTerm ? "" : DescribeFailure(*this, action, EnumName(result.Code), result.Message);
    ShowError(result.Code, description, TextOf(messageTerm), std::move(onClose));
    return false;
  }

  Ref<ICuratedCollectionsService> curatedCollectionsService;

 private:
  static std::string TextOf(const char* term);
  Task<bool> SendLike(Collection collection, bool liked);
  void Report(const char* event, const AnalyticsManager::Pairs& metadata) const;

  Latest likers;
};
}  // namespace Corvid
