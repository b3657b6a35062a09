/*
 * Draws one count with its title, meter and picture. Init comes first, because its Clear hides
 * pictures of an earlier use and drops the tap; one of the Set methods then shows what is counted.
 * Taps go through TakeTap to productButton, apart from the avatar, which has its own click event.
 */
#include "app/collectibles/counts/CollectibleCountItem.h"

#include "app/core/config/URLs.h"
#include "app/net/pictures/TextureFetchAsync.h"
#include "app/profile/customization/CustomizationDefinition.h"
#include "app/profile/customization/ProfileAvatar.h"
#include "app/ui/widgets/figures/ComplexMeter.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(CollectibleCountItem, FIELD(countText), FIELD(collectibleAttach), FIELD(parallelImage),
          FIELD(productImage), FIELD(productButton), FIELD(textureFetchAsync), FIELD(storeIconImage),
          FIELD(iconImage), FIELD(craftImage), FIELD(articleImage), FIELD(title), FIELD(avatar),
          FIELD(complexMeter), FIELD(genericText))

void CollectibleCountItem::Init(int currentCount, int totalCount, const Color& textColor,
                                const std::string& titleText) {
  Clear();
  if (countText) {
    countText->SetText(Format("{0} / {1}", currentCount, totalCount));
    countText->SetColor(textColor);
  }
  if (complexMeter) complexMeter->SetProgress(currentCount, totalCount);
  SetOptionalTitle(titleText);
}

void CollectibleCountItem::Clear() {
  parallelImage.Show(false);
  avatar.Show(false);
  storeIconImage.Show(false);
  iconImage.Show(false);
  genericText.Show(false);
  countText.Try(&Text::SetText, " ");
  if (complexMeter) complexMeter->SetProgress(0, 0);
  // TakeTap adds handlers and doesn't replace them, so without this an item used again would also
  // run its former action.
  if (productButton) productButton->Clicked.Clear();
}

// A text of blanks alone leaves the title that stands there already.
void CollectibleCountItem::SetOptionalTitle(const std::string& text) {
  // Here npos means that nothing but blanks was found: "  " keeps the old title, while "" passes
  // this test and hides it.
  if (!text.empty() && text.find_first_not_of(" \t\n") == text.npos) return;
  title.Show(!text.empty());
  title.Try(&Text::SetText, text);
}

void CollectibleCountItem::SetParallelColor(const Color& color) {
  // The parallel's own opacity is overridden, so a see-through colour is drawn solid.
  parallelImage.Try(&Picture::SetColor, color.WithOpacity(1));
  parallelImage.Show();
}

// ---- The picture area

void CollectibleCountItem::TakeTap(TapAction onTap) {
  if (productButton && onTap) productButton->Clicked.Add(this, [onTap = std::move(onTap)] { onTap(); });
}

void CollectibleCountItem::ShowIcon(const Sprite& icon, TapAction onTap) {
  productImage.Show();
  iconImage.Show();
  iconImage.Try(&Picture::SetSprite, icon);
  storeIconImage.Show(false);
  TakeTap(std::move(onTap));
}

void CollectibleCountItem::SetProduct(const std::string& imageName, TapAction onTap) {
  productImage.Show();
  storeIconImage.Show();
  // Taken before the early return, so the tap works without a fetch component too. The picture is
  // not waited for.
  TakeTap(std::move(onTap));
  if (!textureFetchAsync) return;
  textureFetchAsync->Init(imageName.empty() ? "" : URLs::GetStoreProductImageUrl(imageName), productImage);
  Forget(textureFetchAsync->Fetch());
}

void CollectibleCountItem::SetCraft(TapAction onTap) {
  ShowIcon(craftImage, std::move(onTap));
}

void CollectibleCountItem::SetNewsItem(TapAction onTap) {
  ShowIcon(articleImage, std::move(onTap));
}

void CollectibleCountItem::SetDeeplinkCallback(TapAction onTap) {
  productImage.Show();
  // The image stays shown but fully transparent, so that the area remains for the tap.
  productImage.Try(&Picture::SetColor, CLEAR);
  TakeTap(std::move(onTap));
}

// ---- Others

void CollectibleCountItem::SetAvatar(const std::shared_ptr<AvatarCustomizationDefinition>& definition,
                                     TapAction onTap) {
  if (!definition || !avatar) return;
  avatar.Show();
  avatar->Initialize(definition);
  // Clear doesn't touch these clicks, so the former one is dropped here. The title follows the
  // definition's name; without a definition it is left as it was.
  avatar->OnClick.Clear();
  if (onTap) avatar->OnClick.Add(this, [onTap = std::move(onTap)] { onTap(); });
  SetOptionalTitle(definition->GetName());
}

void CollectibleCountItem::SetGenericText(const std::string& text) {
  if (!Check(genericText, "genericText")) return;
  genericText->SetText(text);
  genericText.Show();
}
}  // namespace Corvid
