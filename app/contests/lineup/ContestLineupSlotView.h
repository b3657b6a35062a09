// ContestLineupSlotView: one slot of a lineup, with its title, its card, and buttons to fill or empty it. Its
// content is the template "contests/Slot".
#pragma once
#include <boost/describe/enum.hpp>

#include "app/contests/ContestInfo.h"
#include "engine/base/Latest.h"
#include "engine/base/math/Color.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectibleModel;
class CollectibleSlotView;
class ICollectibleSlotView;
class IContestsService;

// A slot can be chosen to be filled, or emptied, or both.
BOOST_DEFINE_ENUM_CLASS(ContestLineupSlotViewState, UNSELECTABLE, SELECTABLE, SELECTED, CLEARABLE,
                        SELECTED_CLEARABLE)

class ContestLineupSlotView final : public Component {
 public:
  using Card = std::shared_ptr<CollectibleModel>;

  Engine::Event<IContestSlotInfo> Selected, ClearClicked;
  Engine::Event<IContestSlotInfo, Card> CardClicked;

  using Component::Show;
  // A tint takes the place of the usual colours.
  void Show(const IContestSlotInfo& data, ContestLineupSlotViewState state,
            const std::optional<Color>& colorTint = {});
  void Hide();

  void OnCreated() override;
  void OnDisabled() override { shownCardId.clear(); }
  void OnResized() override;

 private:
  void ShowTitle(ContestLineupSlotViewState state, const std::optional<Color>& colorTint);
  void ShowAssignedCard();
  Task<> StartCardLoadingAsync(std::string cardId);
  void StopCardLoading();

  void OnAdd();
  void OnClear();
  void OnCard(const Ref<ICollectibleSlotView>& view, const Card& card);

  Ref<Text> titleText;
  Ref<CollectibleSlotView> cardImageView;
  Ref<SceneObject> showOnEmpty, showOnSelected;
  Ref<Button> addButton, clearButton;
  std::string selectText = "Contests/SELECT";  // the title of a free slot for everybody
  Color selectedTitleColor;
  Ref<Picture> frameImage, blurImage;

  // The mark on the clear button grows with the slot, but less.
  Ref<Rectangle> clearButtonScalePanel;
  float clearButtonScaleFactor = 0.1579F, maxClearButtonScale = 1.26F, initialClearButtonWidth = 0;

  Ref<IContestsService> contestsService;
  Color defaultTitleTextColor, defaultFrameImageColor, defaultBlurImageColor;
  std::optional<IContestSlotInfo> slot;
  std::string shownCardId;  // the card that is there, or on its way
  Latest cardLoading;
};
}  // namespace Corvid
