/*
 * Shows one entry at a time, either as loading or as the content of its kind. Init decides whether
 * what was built for the last entry can stay. If not, it clears the cell, stores the new entry,
 * switches the roots through ShowContent and then builds the content. Cards and trophies are made
 * by factories and go back to them in Clear, while the other kinds reuse fixed parts of the cell.
 */
#include "app/rewards/panel/RedeemableItemView.h"

#include <algorithm>

#include "app/collectibles/binder/CollectibleManager.h"
#include "app/collectibles/cards/CollectibleFactory.h"
#include "app/collectibles/models/ParallelModel.h"
#include "app/profile/customization/ProfileAvatar.h"
#include "app/rewards/trophies/TrophyFactory.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
COMPONENT(InfoButton, FIELD(button))
RECORD(RewardIcon, FIELD(Sprite, "sprite"), FIELD(Color, "color"))
COMPONENT(RedeemableItemView, FIELD(loadingWidget), FIELD(textRoot), FIELD(text), FIELD(secondaryText),
          FIELD(showText), FIELD(imageRoot), FIELD(collectibleRoot), FIELD(avatarRoot), FIELD(parallelRoot),
          FIELD(craftInfoRoot), FIELD(trophyRoot), FIELD(image), FIELD(parallelImage), FIELD(coinIcon),
          FIELD(gemIcon), FIELD(packIcon), FIELD(collectibleAttach), FIELD(trophyAttach), FIELD(avatar),
          FIELD(infoButtons), FIELD(collectibleInfo), FIELD(removeButton))

void InfoButton::OnCreated() {
  Listen(button->Clicked, &InfoButton::OnPressed);
}

void RedeemableItemView::OnCreated() {
  Listen(removeButton->Clicked, &RedeemableItemView::OnRemoveClicked);
  // The avatar is a fixed part, so it is listened to once. Cards and trophies are connected each
  // time one is made.
  Listen(avatar->OnClick, &RedeemableItemView::OnTapped);
}

void RedeemableItemView::Init(RedeemableItemViewData entry, bool allowCollectiblesCaching, Action onAction,
                              Action onRemove) {
  // Parallels are built anew every time, since Compare never matches them. The caching flag
  // matters only while the cell holds a card.
  const bool isKept =
      data && !data->LacksModel() && data->Compare(entry) && !(allowCollectiblesCaching && card);
  // This must come before the new entry is stored, because Clear also drops the data.
  if (!isKept) Clear();
  data = std::move(entry);
  tapAction = std::move(onAction);
  removeAction = std::move(onRemove);
  for (const Ref<InfoButton>& button : infoButtons)
    button->OnInfoButtonPressedAction = data->OnInfoButtonPressed;
  // Showing comes before building: when no card can be made, CreateCard goes back to loading, and
  // a later ShowContent would undo that.
  ShowContent(!data->LacksModel());
  if (isContentShown && !isKept) Build();
}

void RedeemableItemView::ShowLoading() {
  ShowContent(false);
}

void RedeemableItemView::Clear() {
  // The members are emptied as their objects are handed back, so a second Clear has nothing left
  // to return.
  const Ref<CollectibleController> shownCard = std::exchange(card, nullptr);
  if (const Ref<CollectibleFactory> cards = CollectibleFactory::Instance()) cards->Destroy(shownCard);
  TrophyFactory::Instance().Try(&TrophyFactory::DestroyTrophy, std::exchange(trophy, nullptr));
  data.reset();
}

// Init calls this only for an entry that doesn't lack its model, after Clear, so no earlier card
// or trophy is overwritten.
void RedeemableItemView::Build() {
  const auto showIcon = [this](const RewardIcon& icon) {
    image->SetSprite(icon.Sprite);
    image->SetColor(icon.Color);
  };
  switch (data->ItemType) {
    case Type::Coin:
      return showIcon(coinIcon);
    case Type::Gem:
      return showIcon(gemIcon);
    case Type::Pack:
      return showIcon(packIcon);
    case Type::Collectible:
      return CreateCard();
    case Type::Avatar:
      return avatar->Initialize(data->GetAvatarDefinition());
    case Type::Parallel:
      if (const auto parallel = CollectibleManager::Instance()->GetParallel(data->Id))
        SetParallelColor(parallel->GetColor());
      return;
    case Type::Trophy:
      trophy = TrophyFactory::Instance()->CreateTrophy(data->GetTrophy(), trophyAttach);
      if (trophy) trophy->ButtonPressed.Add(this, &RedeemableItemView::OnTapped);
      return;
    case Type::CraftInfo:
      return;
  }
}

void RedeemableItemView::CreateCard() {
  CollectibleCreationData options = CollectibleCreationData::DefaultTypeLayer();
  if (data->AllowNeedItTag) options.LayerTypes.push_back(CollectibleLayerType::Need);
  card = CollectibleFactory::Instance()->Create(data->GetCollectible(), options, collectibleAttach);
  if (!card) return ShowLoading();
  card->OnTap.Add(this, &RedeemableItemView::OnTapped);
}

void RedeemableItemView::ShowContent(bool show) {
  isContentShown = show;
  // The entry is read only when content is to be shown, so ShowLoading also works on a new or
  // cleared cell that has none.
  const auto is = [&](auto... types) { return show && ((data->ItemType == types) || ...); };
  loadingWidget.Show(!show);
  imageRoot.Show(is(Type::Coin, Type::Gem, Type::Pack));
  collectibleRoot.Show(is(Type::Collectible));
  // The info button of a card appears only if there is something for it to call.
  collectibleInfo.Show(is(Type::Collectible) && data->OnInfoButtonPressed);
  avatarRoot.Show(is(Type::Avatar));
  parallelRoot.Show(is(Type::Parallel));
  trophyRoot.Show(is(Type::Trophy));
  craftInfoRoot.Show(is(Type::CraftInfo));

  // Kinds missing from showText get no main text. By default that includes cards, so neither their
  // name nor an "x2" appears.
  const std::string main = std::ranges::any_of(showText, is) ? data->GetDisplayText() : "";
  text->SetText(main);
  (textRoot ? textRoot : text->GetObject()).Show(!main.empty());
  if (secondaryText) secondaryText->SetText(show ? data->SecondaryDisplayText : "");
  // Both the shown state and the remove action may have changed, so the button is worked out
  // again.
  SetRemoveButtonVisible(removeButtonVisible);
}

void RedeemableItemView::SetRemoveButtonVisible(bool visible) {
  removeButtonVisible = visible;
  // The wish is stored above even if the button can't show yet. It appears once there is content
  // and a remove action.
  removeButton.Show(visible && isContentShown && removeAction);
}

void RedeemableItemView::SetParallelColor(Color color) {
  parallelImage->SetColor(color.WithOpacity(1));
}
}  // namespace Corvid
