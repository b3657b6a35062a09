// TextWidgetController: a paragraph of an article, with all markup.
#pragma once
#include "app/articles/widgets/WidgetController.h"

namespace Corvid {
struct WidgetTextData {
  std::string Text;
};

class TextWidgetController final : public WidgetControllerOf<WidgetTextData> {
 private:
  void ShowData(const WidgetTextData& data) override;

  Ref<Text> widgetText;
};
}  // namespace Corvid
