/*
 * Shows a paragraph of an article by copying the text from its data record into the text
 * component.
 */
#include "app/articles/widgets/TextWidgetController.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {
RECORD(WidgetTextData, FIELD(Text, "text"))
COMPONENT(TextWidgetController, FIELD(widgetText))

void TextWidgetController::ShowData(const WidgetTextData& data) {
  widgetText->SetText(data.Text);
}
}  // namespace Corvid
