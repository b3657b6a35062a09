// LinkWidgetController: a button in an article that leads to a screen or to a web page.
#pragma once
#include "app/articles/widgets/WidgetController.h"

namespace Corvid {
struct WidgetLinkData {
  std::string Text, Url;
};

class LinkWidgetController final : public WidgetControllerOf<WidgetLinkData> {
 public:
  void OnCreated() override;

 private:
  void ShowData(const WidgetLinkData& data) override;
  void OnLink();

  Ref<Button> urlButton, deeplinkButton;  // one of them shows
  Ref<Text> urlText, deeplinkText;

  std::string url;
};
}  // namespace Corvid
