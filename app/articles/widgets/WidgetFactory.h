// WidgetFactory: makes the widgets of an article from their templates. One stands in the article's screen.
#pragma once
#include "app/articles/widgets/WidgetController.h"

namespace Corvid {
class WidgetFactory final : public Component {
 public:
  // Makes a widget as the last child of `parent`. Null for a type that this version of the app doesn't know,
  // and for data that it can't read, of which the user is told.
  Ref<WidgetController> CreateWidget(const std::shared_ptr<const WidgetData>& record,
                                     const Ref<SceneObject>& parent,
                                     const Ref<SceneObject>& parentScrollView) const;

 private:
  Ref<WidgetController> FindTemplate(std::string_view type) const;

  Ref<WidgetController> TextWidgetTemplate, ImageWidgetTemplate, LinkWidgetTemplate, VideoWidgetTemplate,
      CollectibleShowcaseWidgetTemplate, ClaimableWidgetTemplate;
};
}  // namespace Corvid
