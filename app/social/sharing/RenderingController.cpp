/*
 * Turns a RenderingEvent into a picture file and a SocialShareEvent. HandleRender ends the render
 * before it, opens the wait popup, finds the caption, loads the thing below its root, captures the
 * canvas, writes the PNG and dispatches the result. It is one coroutine with several waits, and
 * `rendering` tells it after a wait whether it has been ended meanwhile. A newer render, a cancel,
 * a change of user and destruction all end it through ReturnObjectsToPool, which therefore has to
 * work at whatever stage the render has reached.
 */
#include "app/social/sharing/RenderingController.h"

#include "app/account/UserChanged.h"
#include "app/collectibles/cards/CollectibleFactory.h"
#include "app/collectibles/media/VideoPanelControls.h"
#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/events/GlobalEventDispatcher.h"
#include "app/core/log/AppLog.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/ProfileManager.h"
#include "app/profile/customization/CustomizationDefinition.h"
#include "app/profile/customization/CustomizationManager.h"
#include "app/profile/customization/ProfileAvatar.h"
#include "app/rewards/trophies/TrophyFactory.h"
#include "app/rewards/trophies/TrophyModel.h"
#include "app/rewards/trophies/TrophyService.h"
#include "app/ui/popups/GeneratingImagePopup.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/base/Queue.h"
#include "engine/device/Files.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Capture.h"
#include "engine/ui/Text.h"

namespace Corvid {
COMPONENT(RenderingController, FIELD(canvas), FIELD(imageSize), FIELD(text), FIELD(collectibleRoot),
          FIELD(avatarRoot), FIELD(trophyRoot), FIELD(avatar), FIELD(background1), FIELD(background2))

void RenderingController::OnCreated() {
  Listen(GlobalEventDispatcher::Of<RenderingEvent>(), &RenderingController::HandleRender);
  // The caption and the ownership were looked up for the former user, so a render under way is of
  // no use after a change.
  GlobalEventDispatcher::Of<UserChanged>().Add(this, [this](const UserChanged&) { ReturnObjectsToPool(); });
}

Task<> RenderingController::HandleRender(RenderingEvent request) {
  static constexpr double FADE_SECONDS = 0.3;  // in which pictures that have arrived are fully there
  // Has to come before Begin: it forgets the current run, so in the other order this render would
  // end itself at its first check.
  ReturnObjectsToPool();
  const Latest::Run run = rendering.Begin();
  // Removes the picture of an earlier share, which would otherwise stay under this name if this
  // render fails.
  Files::Delete(IMAGE_FILE_NAME);
  generatingImagePopup = PopupManager::Instance()->InstantiateGeneratingImagePopup();
  if (generatingImagePopup)
    generatingImagePopup->Cancelled.Add(this, &RenderingController::ReturnObjectsToPool);

  // A lookup that fails costs the picture only its caption; the render goes on with an empty one.
  const Caption caption = co_await FindCaption(request).Or(Caption());
  if (!run.IsCurrent()) co_return;
  ShowCaption(caption);
  HandleReportProgress(20);

  const bool isThere = co_await LoadSubject(request).Or(false);
  // Also does the work of the IsCurrent check after LoadSubject, because the delay answers false
  // once the run's token is stopped.
  if (!co_await Delay(FADE_SECONDS, Clock::Real, run.Token())) co_return;
  HandleReportProgress(60);

  std::shared_ptr<const Bitmap> image;
  if (isThere) image = co_await RenderImageCollectibleAsync().Or(nullptr);
  if (!run.IsCurrent()) co_return;
  HandleReportProgress(100);

  // The bitmap holds the pixels by now, so the objects and the wait popup can go before an error
  // or a share sheet appears. This forgets the run too, so IsCurrent can't be asked from here on.
  ReturnObjectsToPool();
  if (!image)
    co_return PopupManager::Instance()->ShowError({}, {}, TermLookup::Get("Sharing/PICTURE_FAILED"));
  GlobalEventDispatcher::Dispatch(SocialShareEvent{image, request.CollectibleModel, request.Platform,
                                                   caption.DoesUserOwnIt, request.IsForClipboard});
}

// ---- Laying out

// Tells whether the signed-in user really has the thing that they share as their own.
static Task<bool> IsOwned(SocialShareData thing) {
  // The first thing that is set decides, in the order card, trophy, avatar; Type isn't looked at.
  if (thing.CollectibleModel) co_return thing.CollectibleModel->GetOwnedCount() > 0;
  if (thing.TrophyModel) {
    const std::vector<std::string> ids{thing.TrophyModel->GetDefinitionId()};
    // A count that doesn't come is taken as 0, so the thing isn't claimed as owned.
    co_return (co_await TrophyService::Instance()->GetTrophyCountByIDs(thing.OwnerID, ids)).value_or(0) > 0;
  }
  if (!thing.AvatarData) co_return false;
  const auto customization =
      co_await CustomizationManager::Instance()->FetchCustomizationAsync(thing.OwnerID);
  co_return customization && customization->IsAvatarUnlocked(thing.AvatarData->GetId());
}

// Another user's thing gets their name with both flags false. The signed-in user's own gets the
// name with both flags true, but only if they really have it; otherwise the caption is empty.
Task<RenderingController::Caption> RenderingController::FindCaption(RenderingEvent request) {
  if (request.OwnerID.empty()) co_return Caption();
  if (request.OwnerID != ProfileManager::GetCurrentId())
    co_return Caption{(co_await ProfileManager::Instance()->GetProfileWithId(request.OwnerID)).GetUsername()};

  const std::string username = ProfileManager::GetCurrent()->GetUsername();
  // An avatar that needs no unlock is everyone's, so the customization service isn't asked.
  if (request.AvatarData && !request.AvatarData->RequiresUnlock()) co_return Caption{username, true, true};
  co_return co_await IsOwned(request) ? Caption{username, true, true} : Caption();
}

void RenderingController::ShowCaption(const Caption& caption) {
  text.Show(!caption.Username.empty());
  text->SetTerm("Social/FROM_USERS_COLLECTION", caption.Username);
  // Both backgrounds are set each time, since the canvas keeps what the last render showed;
  // exactly one of them is visible.
  background1.Show(!caption.IsUsers);
  background2.Show(caption.IsUsers);
}

Task<bool> RenderingController::LoadSubject(RenderingEvent request) {
  using enum SocialShareType;
  // All three roots are set, so that nothing below the root of another type gets into the picture.
  // The loaders take their pointers by value and don't depend on `request`, which is gone once
  // this returns their task.
  collectibleRoot.Show(request.Type == COLLECTIBLE);
  avatarRoot.Show(request.Type == AVATAR);
  trophyRoot.Show(request.Type == TROPHY);
  if (request.Type == AVATAR) return LoadAvatar(request.AvatarData);
  return request.Type == TROPHY ? LoadTrophy(request.TrophyModel) : LoadImage(request.CollectibleModel);
}

Task<bool> RenderingController::LoadImage(std::shared_ptr<CollectibleModel> card) {
  collectibleController =
      CollectibleFactory::Instance()->Create(card, CollectibleCreationData::Normal(), collectibleRoot);
  if (!collectibleController) co_return false;
  // Kept in a local, since ReturnObjectsToPool may empty collectibleController during the wait.
  const Ref<SceneObject> shown = collectibleController->GetObject();
  if (co_await collectibleController->GetLoadingTask() == CardLoadResult::Cancelled()) co_return false;
  // A film's buttons are no part of its picture.
  for (const Ref<VideoPanelControls>& controls : shown->GetAllBelow<VideoPanelControls>())
    controls->HideControlPanel();
  co_return true;
}

Task<bool> RenderingController::LoadAvatar(std::shared_ptr<AvatarCustomizationDefinition> definition) {
  if (!definition) co_return false;
  // The completion has to exist before Initialize, which may call back at once. Its task is taken
  // now because the optional may be reset during the wait.
  const Task<bool> loaded = avatarLoading.emplace(this).Answer();
  avatar->Initialize(definition,
                     {this,
                      [this](bool hasCome) {
                        // The callback may come after ReturnObjectsToPool has emptied the
                        // optional.
                        if (avatarLoading) avatarLoading->Complete(hasCome);
                      }},
                     true);
  if (!co_await loaded) AppLog::LogError("Error loading image");
  co_return true;
}

Task<bool> RenderingController::LoadTrophy(std::shared_ptr<TrophyModel> trophy) {
  if (!trophy) co_return false;
  const Ref<TrophyController> shown = trophyController =
      TrophyFactory::Instance()->CreateTrophy(trophy, trophyRoot, {TrophySizes::FullSize, false});
  // When the render was ended, trophyController no longer holds this trophy, and a picture that
  // didn't come is then no error worth logging.
  if (!co_await shown->TrophyImageLoaded() && shown == trophyController)
    AppLog::LogError("Error loading image");
  co_return true;
}

// ---- Drawing

Task<std::shared_ptr<const Bitmap>> RenderingController::RenderImageCollectibleAsync() {
  const auto image = std::make_shared<const Bitmap>(Capture(canvas, imageSize));
  if (image->Pixels.empty()) co_return nullptr;
  HandleReportProgress(80);

  // All renders are written in one lane, so that the file is the last one's.
  const std::string path = (Files::GetDataFolder() / IMAGE_FILE_NAME).string();
  // The lambda holds its own share of the bitmap and its own path, so the write doesn't need this
  // controller. The picture counts only once it is written, because the share sheet is given the
  // file.
  const bool isWritten =
      co_await Background([image, path] { return SavePng(*image, path); }, IMAGE_FILE_NAME);
  co_return isWritten ? image : nullptr;
}

void RenderingController::HandleReportProgress(int percent) {
  generatingImagePopup.Try(&GeneratingImagePopup::UpdateLoadingBar, percent);
}

// May run repeatedly: card, trophy and avatarLoading are emptied before their objects are given
// back, so nothing is given back twice.
void RenderingController::ReturnObjectsToPool() {
  rendering.Forget();
  generatingImagePopup.Try(&GeneratingImagePopup::Close);
  const Ref<CollectibleController> card = std::exchange(collectibleController, nullptr);
  // This runs from OnDestroyed too, when the factory may have gone already.
  if (const auto factory = CollectibleFactory::Instance()) factory->Destroy(card);
  if (const Ref<TrophyController> trophy = std::exchange(trophyController, nullptr))
    TrophyFactory::Instance().Try(&TrophyFactory::DestroyTrophy, trophy);
  // The optional stays set after it was answered, so it also tells that the avatar was filled and
  // needs its Cleanup.
  if (std::exchange(avatarLoading, std::nullopt)) avatar.Try(&ProfileAvatar::Cleanup);
}
}  // namespace Corvid
