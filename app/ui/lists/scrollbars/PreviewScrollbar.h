// PreviewScrollbar: a strip of short names. It tells more of the one under the finger, and selects that when
// the finger is lifted. More names than there is room for go on beyond its ends, and come in when the finger
// slides there.
#pragma once
#include "app/Corvid.h"
#include "engine/base/math/Color.h"
#include "engine/scene/TemplateList.h"
#include "engine/ui/input/PointerEvent.h"

namespace Engine {
class Visual;
}

namespace Corvid {
class PreviewScrollbarNode;

class PreviewScrollbar : public Component, public PressHandler, public DragHandler {
 public:
  struct NodeData {
    NodeData() = default;
    NodeData(std::string name, std::string shortName, std::string hexColor);  // no short name: the name

    std::string Name, ShortName, HexColor;
    Color GetColor() const;
  };

  Engine::Event<int> ValueChanged;

  void Init(std::vector<NodeData> nodeData, int startingIndex);
  void SetValue(int index, bool silent);

  void OnCreated() override;
  void OnFrame() override;
  void OnResized() override;
  void OnDisabled() override;
  void OnPress(PointerEvent& event) override;
  void OnRelease(PointerEvent& event) override;
  void OnDragBegin(PointerEvent& event) override { Slide(event); }
  void OnDragMove(PointerEvent& event) override { Slide(event); }

 private:
  bool Has(int index) const { return index >= 0 && index < displayedNodeCount; }
  bool CentresOnEnds() const { return useEndValues && displayedNodeCount > 1; }
  double GetSlotShare() const;
  double GetSlotStart(int index) const;

  // The length of the part of the window that is seen.
  double GetRoom() const;
  void FitWindow();
  void MoveWindow(double left);
  void BringIntoView(int index);

  void PositionNode(const Ref<PreviewScrollbarNode>& node, int index) const;
  void InitDragIndicator(int index);
  void PositionDragIndicator(int index);
  void ClampDragIndicatorPosition(double x);
  void HighlightNode(int index, bool force);
  void Slide(const PointerEvent& event);
  void SlideOn();
  void HighlightClosestNode(const PointerEvent& event);
  void SetPreview(int index);
  void ShowPreview(bool on);

  bool useEndValues = false;  // the first and the last are centred on the ends
  Ref<Rectangle> dragWindow, dragIndicator;
  double minNodeSize = 0;  // above 0 the window grows beyond its parent, which cuts it off
  bool expandDragIndicator = false;
  double minDragIndicatorSize = 0;
  Ref<PreviewScrollbarNode> nodeTemplate;
  std::vector<Ref<SceneObject>> previewWindows;
  Ref<Text> previewText, indexText;
  std::vector<Ref<Visual>> previewImages;
  Color defaultPreviewColor;

  TemplateList<PreviewScrollbarNode> nodes;
  int displayedNodeCount = 0, selectedIndex = -1, highlightedIndex = -1;
  bool hasNewRoom = false;
  std::optional<PointerEvent> sliding;  // where the finger is, once it has moved
};

class PreviewScrollbarNode : public Component {
 public:
  void Init(PreviewScrollbar::NodeData nodeData);
  const PreviewScrollbar::NodeData& GetData() const { return data; }
  void SetState(bool selected) { highlight.Show(selected); }

 private:
  Ref<Text> text;
  Ref<SceneObject> highlight;
  PreviewScrollbar::NodeData data;
  std::optional<Color> ownColor;  // the text's own colour, for nodes that bring none
};
}  // namespace Corvid
