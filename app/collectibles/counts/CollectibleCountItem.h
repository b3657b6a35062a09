// CollectibleCountItem: one requirement of a CollectibleCountPanel: its count, and a picture of what is
// counted.
#pragma once
#include "app/Corvid.h"
#include "engine/base/math/Color.h"
#include "engine/draw/pictures/Sprite.h"
#include "engine/scene/Component.h"

namespace Corvid {
class AvatarCustomizationDefinition;
class ComplexMeter;
class ProfileAvatar;
class TextureFetchAsync;

class CollectibleCountItem final : public Component {
 public:
  using TapAction = Handler<void()>;

  void Init(int currentCount, int totalCount, const Color& textColor, const std::string& title);
  void Clear();
  void SetOptionalTitle(const std::string& text);

  // The place for a card or a trophy.
  const Ref<Rectangle>& GetCollectibleAttach() const { return collectibleAttach; }
  void SetParallelColor(const Color& color);
  void SetProduct(const std::string& imageName, TapAction onTap = {});
  void SetCraft(TapAction onTap);
  void SetNewsItem(TapAction onTap);
  void SetAvatar(const std::shared_ptr<AvatarCustomizationDefinition>& definition, TapAction onTap);
  void SetGenericText(const std::string& text);
  // The whole picture area takes the tap, without a picture.
  void SetDeeplinkCallback(TapAction onTap);

 private:
  void TakeTap(TapAction onTap);
  void ShowIcon(const Sprite& icon, TapAction onTap);

  Ref<Text> countText, title, genericText;
  Ref<Rectangle> collectibleAttach;
  Ref<Picture> parallelImage, productImage, storeIconImage;
  Ref<Button> productButton;
  Ref<TextureFetchAsync> textureFetchAsync;
  Ref<Picture> iconImage;  // in the middle of the picture area
  Sprite craftImage, articleImage;
  Ref<ProfileAvatar> avatar;
  Ref<ComplexMeter> complexMeter;
};
}  // namespace Corvid
