// RenderingController: makes the picture that is shared. It lays the thing out with a caption and a
// background on a canvas that nobody sees, draws that once, and writes it to its file, all under the wait
// popup.
#pragma once
#include "app/Corvid.h"
#include "app/social/sharing/SocialShareEvents.h"
#include "engine/base/Latest.h"
#include "engine/base/math/Vector.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectibleController;
class GeneratingImagePopup;
class ProfileAvatar;
class TrophyController;

class RenderingController final : public Component {
 public:
  void OnCreated() override;
  void OnDestroyed() override { ReturnObjectsToPool(); }

 private:
  // What the picture says of the thing's owner.
  struct Caption {
    std::string Username;  // empty: the picture names nobody
    bool IsUsers = false;  // the name is the signed-in user's
    bool DoesUserOwnIt = false;
  };

  Task<> HandleRender(RenderingEvent request);
  static Task<Caption> FindCaption(RenderingEvent request);
  void ShowCaption(const Caption& caption);
  // Puts the thing on the canvas, and waits for its pictures.
  // If those don't come, the thing is shared as it is. False when there is nothing to show.
  Task<bool> LoadSubject(RenderingEvent request);
  Task<bool> LoadImage(std::shared_ptr<CollectibleModel> card);
  Task<bool> LoadAvatar(std::shared_ptr<AvatarCustomizationDefinition> definition);
  Task<bool> LoadTrophy(std::shared_ptr<TrophyModel> trophy);
  // Null when the picture can't be drawn or written.
  Task<std::shared_ptr<const Bitmap>> RenderImageCollectibleAsync();
  void HandleReportProgress(int percent);
  // Also ends a render that is under way.
  void ReturnObjectsToPool();

  Ref<Canvas> canvas;
  Vector2 imageSize;  // in pixels
  Ref<Text> text;
  Ref<SceneObject> collectibleRoot, avatarRoot, trophyRoot;
  Ref<ProfileAvatar> avatar;
  Ref<SceneObject> background1, background2;  // the second lies behind what the user owns

  Latest rendering;
  Ref<GeneratingImagePopup> generatingImagePopup;
  Ref<CollectibleController> collectibleController;
  Ref<TrophyController> trophyController;
  std::optional<Completion<bool>> avatarLoading;
};
}  // namespace Corvid
