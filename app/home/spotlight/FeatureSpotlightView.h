// FeatureSpotlightView: the frame that all home sections share: a heading, and pages of entries that snap.
//
//   view->Init("Home/SPOTLIGHT_STORE", 3, {this, &Self::OnViewAll}, state);
//   const auto loading = view->ShowLoadingScreen();
//   view->SetData(co_await Fetch());
#pragma once
#include "app/core/config/FeatureStateSettings.h"
#include "app/home/spotlight/FeatureSpotlightData.h"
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

  // The first action leads to all there is; its button goes with the feature. The second is offered while
  // there is nothing.
  void Init(const std::string& titleTerm, int visibleItemCount, Action onView, FeatureState featureState,
            Action onTextClicked = {});

  // As many as before are replaced in place, so that the user stays on the page.
  void SetData(const SpotlightRecords& records);
  void SetData(const SpotlightRecord& record, int index);
  // It couldn't be filled. What it shows stays.
  void ShowFailure();
  // Its feature is off for now.
  void ShowClosed();

  // The section waits until the last of these is dropped. One that shows something already doesn't look it.
  [[nodiscard]] Subscription ShowLoadingScreen();
  bool IsLoading() const { return loads > 0; }
  // Without it the section keeps its page and doesn't react.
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
  Ref<SizeHint> pageHeight;  // follows what the page shows; unset: all are of one height

  int visibleItemCount = 1, itemsOnPage = 1;
  SpotlightRecords itemData;
  Action onView, onTextClicked;
  int loads = 0;
};
}  // namespace Corvid
