// TooltipData: what a tooltip shows, as blocks from top to bottom. Its texts are terms.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"
#include "engine/draw/pictures/Sprite.h"

namespace Corvid {
struct TooltipBlockData {
  enum class Align { Left, Center, Right };
  BOOST_DESCRIBE_NESTED_ENUM(Align, Left, Center, Right)

  virtual ~TooltipBlockData() = default;
};

struct TooltipTextBlockData : TooltipBlockData {
  TooltipTextBlockData() = default;
  explicit TooltipTextBlockData(std::string term, std::vector<std::string> parameters = {},
                                Align alignment = Align::Left);

  std::string Term;
  std::vector<std::string> Parameters;  // terms too: they fill in {0}, {1}…
  Align Alignment = Align::Left;
};

struct TooltipImageBlockData : TooltipBlockData {
  TooltipImageBlockData() = default;
  TooltipImageBlockData(Sprite image, std::string titleTerm, std::string bodyTerm,
                        Align alignment = Align::Left);

  Sprite Image;
  std::string TitleTerm, BodyTerm;
  Align Alignment = Align::Left;  // where the image stands
};

struct TooltipDividerBlockData : TooltipBlockData {
  TooltipDividerBlockData() = default;
  explicit TooltipDividerBlockData(bool display) : Display(display) {}

  bool Display = true;  // otherwise it only makes room
};

// A block that shows a copy of any template.
struct TooltipTemplateBlockData : TooltipBlockData {
  TooltipTemplateBlockData() = default;
  explicit TooltipTemplateBlockData(Ref<SceneObject> original, Align alignment = Align::Center,
                                    bool stretch = true, std::string title = {}, std::string subtitle = {});
  void AddTitle(std::string title, std::string subtitle);

  Ref<SceneObject> Template;
  Align Alignment = Align::Center;
  bool Stretch = true;
  std::string Title, Subtitle;  // for a template that has a place for them
};

// A button of a tooltip. Whatever else it does, it closes the tooltip.
struct TooltipButtonData {
  enum class Style { Stardard, Muted, CallToAction, Custom };
  BOOST_DESCRIBE_NESTED_ENUM(Style, Stardard, Muted, CallToAction, Custom)

  std::string Term;
  std::function<void()> Action;  // given by code
  Style Type = Style::Stardard;
  Engine::Event<> OnClick;  // named by content
};

struct TooltipButtonBlockData : TooltipBlockData {
  TooltipButtonBlockData() = default;
  TooltipButtonBlockData(std::string term, std::function<void()> action,
                         TooltipButtonData::Style style = TooltipButtonData::Style::Stardard);
  explicit TooltipButtonBlockData(std::vector<TooltipButtonData> buttons) : ButtonData(std::move(buttons)) {}

  std::vector<TooltipButtonData> ButtonData;
};

struct TooltipGenerationData {
  enum class BlockType { Title, Body, Image, Divider, ButtonGroup, Template };
  BOOST_DESCRIBE_NESTED_ENUM(BlockType, Title, Body, Image, Divider, ButtonGroup, Template)

  BlockType Type = BlockType::Title;
  std::shared_ptr<const TooltipBlockData> BlockData;  // none: the block shows what its template does
};

struct TooltipData {
  template <std::derived_from<TooltipBlockData> Data>
  void AddBlock(TooltipGenerationData::BlockType type, Data data) {
    GenerationData.push_back({type, std::make_shared<Data>(std::move(data))});
  }

  std::vector<TooltipGenerationData> GenerationData;
};
}  // namespace Corvid
