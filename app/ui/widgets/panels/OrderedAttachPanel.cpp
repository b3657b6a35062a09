/*
 * Moves widgets under the attach point named by their key and keeps them sorted by priority.
 * Attach reparents and lays out each widget, then Insert finds its place with attachLookup, which
 * lists the widgets of a key in display order. Null widgets are skipped, and a key without a
 * usable point is logged while the rest go on.
 */
#include "app/ui/widgets/panels/OrderedAttachPanel.h"

#include "app/ui/utilities/RectTransformExtensions.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {

RECORD(OrderedAttachPointData, FIELD(Key, "key"), FIELD(Attach, "attach"), FIELD(Stretch, "stretch"),
       FIELD(InvertOrder, "invertOrder"))
COMPONENT(OrderedAttachPanelWidget, FIELD(Key, "key"), FIELD(Priority, "priority"))
COMPONENT(OrderedAttachPanel, FIELD(attachPoints))

// Of two points with the same key the later one counts.
const OrderedAttachPointData* OrderedAttachPanel::FindPoint(const std::string& key) const {
  const auto found =
      std::ranges::find(attachPoints.rbegin(), attachPoints.rend(), key, &OrderedAttachPointData::Key);
  return found == attachPoints.rend() ? nullptr : &*found;
}

void OrderedAttachPanel::Attach(const std::vector<Ref<OrderedAttachPanelWidget>>& widgets) {
  for (const Ref<OrderedAttachPanelWidget>& widget : widgets) {
    if (!widget) continue;
    const OrderedAttachPointData* point = FindPoint(widget->Key);
    if (!point || !point->Attach) {
      Log(LogLevel::Error, "Failed to find attach point [" + widget->Key + "]", this);
      continue;
    }
    const Ref<SceneObject> object = widget->GetObject();
    object->SetParent(point->Attach->GetObject(), Keep::Local);
    const Ref<Rectangle> rectangle = object->GetOrAdd<Rectangle>();
    RectTransformExtensions::ResetRect(rectangle);
    if (point->Stretch) RectTransformExtensions::Stretch(rectangle);
    Insert(widget, *point);
  }
}

void OrderedAttachPanel::Insert(const Ref<OrderedAttachPanelWidget>& widget,
                                const OrderedAttachPointData& point) {
  const Ref<SceneObject> object = widget->GetObject();
  auto& attached = attachLookup[point.Key];
  std::erase_if(attached, [&](const Ref<OrderedAttachPanelWidget>& other) {
    // Leaving out the widget itself lets a second Attach sort it anew instead of listing it twice.
    // The parent test relies on Attach having set the new parent already.
    return !other || other == widget || other->GetObject()->GetParent() != object->GetParent();
  });
  const auto next = std::ranges::find_if(attached, [&](const Ref<OrderedAttachPanelWidget>& other) {
    // The comparison is strict, so equals keep their order of arrival: a new 20 among 10, 20, 30
    // lands just before 30.
    return point.InvertOrder ? other->Priority < widget->Priority : other->Priority > widget->Priority;
  });
  // Going last first makes the index below come out right. With A, B, C, moving A straight to C's
  // index 2 would give B, C, A; from the end it takes C's new index 1 and gives B, A, C.
  object->MoveLast();
  if (next != attached.end())
    object->SetIndex((*next)->GetObject()->GetIndex());
  else if (point.InvertOrder && attached.empty())
    object->MoveFirst();
  attached.insert(next, widget);
}
}  // namespace Corvid
