// ArticleDetailController: one article, with its widgets and its comments.
#pragma once
#include "app/articles/ArticleModel.h"
#include "app/ui/navigation/IInitializer.h"
#include "engine/scene/Component.h"

namespace Corvid {
class ArticleDetailView;
class AutoPlayWidgetGroup;
class ClaimableWidgetController;
class RegularFeedController;
class VideoWidgetController;
class WidgetController;
class WidgetFactory;

class ArticleDetailController final : public Component, public ITypedInitializer<ArticleInitializationData> {
 public:
  void Initialize(const ArticleInitializationData& initializerData) override;

  void OnCreated() override;

 private:
  void InitializeWidgets();
  void InitializeVideo(const Ref<VideoWidgetController>& video);
  void ReleaseWidgets();

  void OnViewComments();
  void OnLikeClicked();
  // Takes the pair that ClaimableWidgetController::OnClaim raises: the widget's id, then its
  // status text, such as WidgetData::CLAIMED as soon as a claim is granted.
  void OnClaim(const std::string& widgetID, const std::string& claimStatus);
  void OnCanvasSwitched();
  void TrackArticle(const char* event) const;

  Ref<ArticleDetailView> view;
  Ref<WidgetFactory> widgetFactory;
  Ref<RegularFeedController> feed;
  Ref<Canvas> canvas;

  std::shared_ptr<ArticleModel> model;
  std::vector<Ref<WidgetController>> widgets;
  // Held by shared_ptr because ClaimableWidgetController::SetVideoWidgets takes a share of such a
  // group, which it pauses when a reward is granted.
  std::shared_ptr<AutoPlayWidgetGroup> autoPlayWidgetGroup;
  // Starts as false to agree with ArticleDetailView::ShowArticle, which leaves the comments
  // hidden.
  bool viewingComments = false;
};
}  // namespace Corvid
