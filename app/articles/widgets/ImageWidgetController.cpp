/*
 * Shows a picture in an article by passing the file name from its data record to ArticlePicture.
 */
#include "app/articles/widgets/ImageWidgetController.h"

#include "app/articles/ArticlePicture.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
RECORD(GraphicsData, FIELD(Url, "url"))
COMPONENT(ImageWidgetController, FIELD(widgetImage))

void ImageWidgetController::ShowData(const GraphicsData& data) {
  widgetImage->ShowFile(data.Url);
}
}  // namespace Corvid
