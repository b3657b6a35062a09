/*
 * Builds one button for each supported edition by cloning a template, and passes clicks upwards:
 * from the button to its item, from the item to the view, and from there to the view's listener.
 * The view also keeps each item with its edition, so that it can be disabled later.
 */
#include "app/home/launcher/BundleLauncherView.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/Group.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(BundleLauncherItem, FIELD(button), FIELD(canvasGroup), FIELD(nameText))
COMPONENT(BundleLauncherView, FIELD(itemTemplate), FIELD(usernameText))

void BundleLauncherItem::OnCreated() {
  Listen(button->Clicked, &BundleLauncherItem::ButtonClicked);
}

void BundleLauncherItem::Initialize(GameConfig::AppName app) {
  appName = app;
  // The label is the enum value's name, so renaming the enumerator changes what the user reads.
  nameText->SetText(std::string(EnumName(app)));
}

void BundleLauncherItem::DisableItem() {
  button->SetInteractable(false);
  canvasGroup->SetOpacity(DISABLED_ALPHA);
}

void BundleLauncherView::OnCreated() {
  for (const GameConfig::AppName app : GameConfig::GetSupportedApps()) {
    const Ref<BundleLauncherItem> item = Clone(itemTemplate);
    // The item gets its edition before it is shown, so it never appears unnamed or reports
    // Unknown.
    item->Initialize(app);
    item.Show();
    Listen(item->LauncherItemSelected, &BundleLauncherView::OnLauncherItemSelected);
    bundleLauncherItems.push_back({app, item});
  }
}

void BundleLauncherView::SetUsername(const std::string& text) {
  usernameText.Try(&Text::SetText, text);
}

void BundleLauncherView::DisableLauncherItem(GameConfig::AppName app) {
  // An edition without an item is ignored.
  const auto entry = std::ranges::find(bundleLauncherItems, app, &AppBundleLauncherItem::App);
  if (entry != bundleLauncherItems.end()) entry->Item.Try(&BundleLauncherItem::DisableItem);
}
}  // namespace Corvid
