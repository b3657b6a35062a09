// The views of a tooltip's blocks, one for each kind of data.
#pragma once
#include "app/ui/tooltips/TooltipData.h"
#include "engine/scene/Component.h"

namespace Engine {
class Line;
}

namespace Corvid {
class TooltipBlock : public Component {
 public:
  // Data of another kind leave the block as its template is.
  virtual void Init(const TooltipBlockData& data) = 0;
};

template <class Data>
class TooltipBlockOf : public TooltipBlock {
 public:
  void Init(const TooltipBlockData& data) final {
    if (const auto* own = dynamic_cast<const Data*>(&data)) Fill(*own);
  }

 private:
  virtual void Fill(const Data& data) = 0;
};

class TooltipTextBlock : public TooltipBlockOf<TooltipTextBlockData> {
  void Fill(const TooltipTextBlockData& data) override;

  Ref<Text> text;
};

class TooltipImageBlock : public TooltipBlockOf<TooltipImageBlockData> {
  void Fill(const TooltipImageBlockData& data) override;
  void PutTextsBeside(TooltipBlockData::Align imageSide) const;
  void PutBodyBelow() const;

  Ref<Picture> image;
  Ref<Text> title, body;
  Ref<Line> horizontalLayout, horizontalSubLayout;  // the image, and beside it the texts
  Ref<SceneObject> verticalRoot, verticalSubRoot;   // the image with the title, and below them the body
};

class TooltipDividerBlock : public TooltipBlockOf<TooltipDividerBlockData> {
  void Fill(const TooltipDividerBlockData& data) override { displayRoot.Show(data.Display); }

  Ref<SceneObject> displayRoot;
};

class TooltipTemplateBlock : public TooltipBlockOf<TooltipTemplateBlockData> {
  void Fill(const TooltipTemplateBlockData& data) override;

  Ref<Line> layoutGroup;  // holds the copy of the template
};

// Stands on a template of a template block, and tells where its title and subtitle go.
class TooltipHeaderBlockTemplateView : public Component {
 public:
  void SetTitle(const std::string& titleTerm, const std::string& subtitleTerm);

 private:
  Ref<SceneObject> titleRoot, subtitleRoot;
  Ref<Text> title, subtitle;
};

// A button that does what its data say, then closes the tooltip.
class TooltipButton : public Component {
 public:
  void Init(const TooltipButtonData& value);
  void OnCreated() override;

 private:
  void OnClick();

  Ref<Button> button;
  Ref<Text> text;
  TooltipButtonData data;
};

struct TooltipButtonBlockTemplatePair {
  TooltipButtonData::Style Style = TooltipButtonData::Style::Stardard;
  Ref<TooltipButton> ButtonBlock;
};

class TooltipButtonBlock : public TooltipBlockOf<TooltipButtonBlockData> {
 public:
  void Reset();
  void OnCreated() override;

 private:
  void Fill(const TooltipButtonBlockData& data) override;
  Ref<TooltipButton> FindTemplate(TooltipButtonData::Style style) const;

  Ref<TooltipButton> defaultButtonTemplate;
  // When a style is listed twice, its later template counts.
  std::vector<TooltipButtonBlockTemplatePair> overrideButtonTemplates;
  Ref<SceneObject> buttonAttach;
  std::vector<Ref<TooltipButton>> buttons;
};
}  // namespace Corvid
