/*
 * Turns the record of a widget into a live one: finds the template for its type, clones it under
 * the parent and has the clone read its data. A type without a template is only logged, while
 * unreadable data also brings up a popup; both give null.
 */
#include "app/articles/widgets/WidgetFactory.h"

#include "app/core/log/AppLog.h"
#include "app/ui/popups/PopupManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {
COMPONENT(WidgetFactory, FIELD(TextWidgetTemplate), FIELD(ImageWidgetTemplate), FIELD(LinkWidgetTemplate),
          FIELD(VideoWidgetTemplate), FIELD(CollectibleShowcaseWidgetTemplate),
          FIELD(ClaimableWidgetTemplate))

Ref<WidgetController> WidgetFactory::FindTemplate(std::string_view type) const {
  // The pairs refer to the members, so no Ref is copied until one is returned. Names must match
  // exactly. A template left unset comes back as null, and CreateWidget then treats its type as
  // unknown.
  const std::pair<std::string_view, const Ref<WidgetController>&> templates[] = {
      {"text", TextWidgetTemplate},   {"image", ImageWidgetTemplate},
      {"link", LinkWidgetTemplate},   {"collectible", CollectibleShowcaseWidgetTemplate},
      {"video", VideoWidgetTemplate}, {WidgetData::CLAIMABLE_WIDGET, ClaimableWidgetTemplate}};
  for (const auto& [name, found] : templates)
    if (name == type) return found;
  return {};
}

Ref<WidgetController> WidgetFactory::CreateWidget(const std::shared_ptr<const WidgetData>& record,
                                                  const Ref<SceneObject>& parent,
                                                  const Ref<SceneObject>& parentScrollView) const {
  const Ref<WidgetController> original = FindTemplate(record->Type);
  if (!original) {
    AppLog::LogError("Unrecognized Widget Type " + record->Type);
    return {};
  }
  Ref<WidgetController> widget = Clone(original, parent);
  // Comes before Initialize, which calls ShowData at once: by then the widget has its scroll view.
  widget->SetVerticalScrollView(parentScrollView);
  if (widget->Initialize(record)) return widget;
  // The clone already stands under the parent, and would otherwise stay in the article with
  // nothing to show.
  widget.Destroy();
  AppLog::LogError("COULDN'T PARSE WIDGET JSON! It is the data of the widget " + record->Id);
  PopupManager::Instance()->DisplayServerErrorPopup();
  return {};
}
}  // namespace Corvid
