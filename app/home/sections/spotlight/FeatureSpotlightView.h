// FeatureSpotlightView: the frame that all home sections share: a heading, and pages of entries that snap.
//
//   view->Init("Home/SPOTLIGHT_STORE", 3, {this, &Self::OnViewAll}, state);
//   const auto loading = view->ShowLoadingScreen();
//   view->SetData(co_await Fetch());
#pragma once
#include "app/core/config/FeatureStateSettings.h"
#include "app/home/sections/spotlight/FeatureSpotlightData.h"
#include "engine/scene/Component.h"

namespace Engine {
class SizeHint;
}

namespace Corvid {
class ScrollCell;
class SnapScrollView;

class FeatureSpotlightView final : public Component {
 public:
  using Action = Handler<void()>;

  // `onView` leads to all there is, and its button goes with the feature. `onTextClicked` is offered while
  // there is nothing.
  void Init(const std::string& titleTerm, int visibleItemCount, Action onView, FeatureState featureState,
            Action onTextClicked = {});

  // When there are as many records as before, they are replaced in place, so that the user stays on the page.
  void SetData(const SpotlightRecords& records);
  void SetData(const SpotlightRecord& record, int index);
  // To be called when the section couldn't be filled. What it shows already stays.
  void ShowFailure();
  // To be called when the feature is off for now.
  void ShowClosed();

  // The section waits until the last of these subscriptions is dropped. A section that shows something
  // already looks the same meanwhile.
  [[nodiscard]] Subscription ShowLoadingScreen();
  bool IsLoading() const { return loads > 0; }
  // While this is off the section keeps its page and doesn't react.
  void ToggleScrollViewContent(bool shouldShow);

  void TEST_IncreaseVisibleCount();
  void TEST_DecreaseVisibleCount();

 private:
  void OnCreated() override;
  void OnLateFrame() override;
  void OnLanguageChanged();
  void HideLoadingScreen();
  int CountOnPage() const;
  void InitCells();
  void OnCellAdded(const Ref<ScrollCell>& cell, int page);
  void SetDataState(bool hasData);
  void OnViewClicked() { onView(); }
  void OnTextClicked() { onTextClicked(); }

  Ref<SceneObject> loadingScreen;  // blank shapes of what will come
  Ref<Text> titleText;
  Ref<Button> viewButton;
  Ref<SceneObject> noDataRoot, hasDataRoot;
  Ref<Text> emptyText;
  Ref<SceneObject> failureText;  // may be left out
  Ref<SnapScrollView> scrollView;
  Ref<Button> optionalTextActionButton;
  Ref<SizeHint> pageHeight;      // follows what the page shows; unset: all pages have one height
  bool nextPageLooksIn = false;  // beside a page that is no wider than its entries

  int visibleItemCount = 1, itemsOnPage = 1;
  SpotlightRecords itemData;
  Action onView, onTextClicked;
  int loads = 0;
};
}  // namespace Corvid
