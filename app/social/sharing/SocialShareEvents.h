// How something goes out to another app: the share panel asks for it, the renderer makes its picture, and the
// share manager hands that to the device.
#pragma once
#include "app/Corvid.h"

namespace Engine {
struct Bitmap;
}

namespace Corvid {
class AvatarCustomizationDefinition;
class CollectibleModel;
class TrophyModel;

enum class SocialShareType { COLLECTIBLE, AVATAR, TROPHY };
enum class SocialSharePlatform { FACEBOOK, TWITTER, INSTAGRAM, OTHER };

// The picture's file in the data folder. It is there from the drawing until the share sheet has answered, and
// one that was copied until the next is drawn.
inline constexpr char IMAGE_FILE_NAME[] = "file.png";

// What is shared, and where to. The type tells which of the three things is set.
struct SocialShareData {
  SocialShareType Type = SocialShareType::COLLECTIBLE;
  SocialSharePlatform Platform = SocialSharePlatform::OTHER;
  std::shared_ptr<Corvid::CollectibleModel> CollectibleModel;
  std::shared_ptr<AvatarCustomizationDefinition> AvatarData;
  std::shared_ptr<Corvid::TrophyModel> TrophyModel;
  std::string OwnerID;          // empty: the picture names nobody
  bool IsForClipboard = false;  // only the place of the picture's file is told, whatever the platform
};

struct SocialShareStartedEvent : SocialShareData {};
struct RenderingEvent : SocialShareData {};

// Raised when the picture is drawn, and lies in its file.
struct SocialShareEvent {
  std::shared_ptr<const Bitmap> Image;
  std::shared_ptr<Corvid::CollectibleModel> CollectibleModel;  // null unless a card is shared
  SocialSharePlatform Platform = SocialSharePlatform::OTHER;
  bool DoesUserOwnIt = false;
  bool IsForClipboard = false;
};
}  // namespace Corvid
