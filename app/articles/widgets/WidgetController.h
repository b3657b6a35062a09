// WidgetController: what shows one piece of an article's body. A kind names the record that its data hold:
//
//   class TextWidgetController final : public WidgetControllerOf<WidgetTextData> {
//     void ShowData(const WidgetTextData& data) override;
//   };
//
// Its template has it at the root, and stands in WidgetFactory.
#pragma once
#include "app/articles/WidgetData.h"
#include "engine/base/records/Record.h"
#include "engine/scene/Component.h"

namespace Corvid {
class WidgetController : public Component {
 public:
  // Called once, after the widget was made. False when the data can't be read.
  virtual bool Initialize(std::shared_ptr<const WidgetData> record) = 0;
  // The article's own scroll view. A widget that scrolls sideways leaves all other drags to it.
  virtual void SetVerticalScrollView(const Ref<SceneObject>& /*scrollView*/) {}
};

template <class TData>
class WidgetControllerOf : public WidgetController {
 public:
  bool Initialize(std::shared_ptr<const WidgetData> record) final {
    const std::optional<TData> data = ReadJson<TData>(record->Data);
    if (!data) return false;
    widget = std::move(record);
    ShowData(*data);
    return true;
  }

 protected:
  virtual void ShowData(const TData& data) = 0;

  std::shared_ptr<const WidgetData> widget;
};
}  // namespace Corvid
