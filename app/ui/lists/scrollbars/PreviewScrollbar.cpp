/*
 * Lays nodes out in equal slots along a window and turns a finger's place into a node index. Press
 * and drag only highlight and preview; the release hands the highlighted index to SetValue, which
 * selects it and raises the event. Slots are shares of the window's width, so the window has to be
 * fitted before the indicator is sized or placed. A window wider than its parent is moved by
 * selection, and frame by frame while a finger rests near an edge.
 */
#include "app/ui/lists/scrollbars/PreviewScrollbar.h"

#include "engine/base/text/Format.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
COMPONENT(PreviewScrollbarNode, FIELD(text), FIELD(highlight))
COMPONENT(PreviewScrollbar, FIELD(useEndValues), FIELD(dragWindow), FIELD(dragIndicator),
          FIELD(expandDragIndicator), FIELD(minDragIndicatorSize), FIELD(minNodeSize), FIELD(nodeTemplate),
          FIELD(previewWindows), FIELD(previewText), FIELD(previewImages), FIELD(defaultPreviewColor),
          FIELD(indexText))

PreviewScrollbar::NodeData::NodeData(std::string name, std::string shortName, std::string hexColor)
    : Name(std::move(name)),
      ShortName(shortName.empty() ? Name : std::move(shortName)),
      HexColor(std::move(hexColor)) {}

Color PreviewScrollbar::NodeData::GetColor() const {
  Color color = Color::Parse(HexColor).value_or(BLACK);
  // Alpha in the hex string is ignored: the colour is opaque, and black where the string can't be
  // parsed.
  color.A = 1;
  return color;
}

void PreviewScrollbarNode::Init(PreviewScrollbar::NodeData nodeData) {
  data = std::move(nodeData);
  if (!text) return;
  // Taken once only, since on a later Init the text may still wear the colour of the node's
  // earlier data.
  if (!ownColor) ownColor = text->GetColor();
  text->SetText(data.ShortName);
  text->SetColor(data.HexColor.empty() ? *ownColor : data.GetColor());
}

void PreviewScrollbar::OnCreated() {
  nodeTemplate.Show(false);
  nodes = TemplateList<PreviewScrollbarNode>(nodeTemplate);
  ShowPreview(false);
}

void PreviewScrollbar::Init(std::vector<NodeData> nodeData, int startingIndex) {
  EnsureCreated();
  displayedNodeCount = int(nodeData.size());
  selectedIndex = startingIndex;
  // Needs the count and the selected index set above, and gives the width that the indicator is
  // sized from below.
  FitWindow();
  nodes.Resize(displayedNodeCount, [&](const Ref<PreviewScrollbarNode>& node, int index) {
    node->Init(std::move(nodeData[size_t(index)]));
    PositionNode(node, index);
  });
  InitDragIndicator(startingIndex);
  // Forced, because the index may be the one highlighted before while the data behind it are new.
  HighlightNode(startingIndex, true);
}

// The window's own width follows only after this, so the next frame fits it in.
void PreviewScrollbar::OnResized() {
  hasNewRoom = true;
}

void PreviewScrollbar::OnFrame() {
  if (std::exchange(hasNewRoom, false)) {
    FitWindow();
    InitDragIndicator(selectedIndex);
  }
  if (sliding && minNodeSize > 0) SlideOn();
}

void PreviewScrollbar::OnDisabled() {
  // No release may come once this is disabled, so the finger is forgotten here; otherwise the
  // window would slide on when enabled again.
  sliding.reset();
  ShowPreview(false);
}

void PreviewScrollbar::SetValue(int index, bool silent) {
  // Both steps run even for the index already selected: after a release the indicator stands where
  // the finger was, and this brings it back to the middle of its node.
  BringIntoView(index);
  PositionDragIndicator(index);
  if (std::exchange(selectedIndex, index) == index) return;
  HighlightNode(index, false);
  if (!silent) ValueChanged.Raise(index);
}

// ---- The window, where it is larger than what is seen of it

double PreviewScrollbar::GetRoom() const {
  return Rectangle::Of(*dragWindow->GetObject()->GetParent())->GetWidth();
}

void PreviewScrollbar::FitWindow() {
  if (minNodeSize <= 0) return;
  // With room for 300, 20 nodes of at least 30 make a window of 600, while 5 nodes leave it at
  // 300.
  dragWindow->SetWidth(std::max(GetRoom(), displayedNodeCount * minNodeSize));
  BringIntoView(selectedIndex);
}

void PreviewScrollbar::MoveWindow(double left) {
  // The left edge may lie between room minus width and 0, so no gap opens at either end: a window
  // of 600 in a room of 300 moves between -300 and 0. The pivot's share of the width turns that
  // edge into a position.
  const double width = dragWindow->GetWidth(), start = Clamp(left, GetRoom() - width, 0.);
  dragWindow->SetPosition({start + width * dragWindow->GetPivot().X, dragWindow->GetPosition().Y});
}

// The node comes into view with its neighbours, so that the user sees there is more.
void PreviewScrollbar::BringIntoView(int index) {
  if (minNodeSize <= 0 || !Has(index)) return;
  const double slot = GetSlotShare() * dragWindow->GetWidth();
  // For node 5, slots of 30 and a room of 300, the left edge is held between -120, where node 4
  // touches the left end, and 90, where node 6 touches the right. A window already between these
  // stays where it is.
  MoveWindow(Clamp(dragWindow->GetOffsetMin().X, (1 - index) * slot, GetRoom() - (index + 2) * slot));
}

// ---- Places, as shares of the window's width

double PreviewScrollbar::GetSlotShare() const {
  // With centred ends, 5 nodes share 4 slots' worth of width, as half of the first and half of the
  // last lie outside the window.
  return 1. / (CentresOnEnds() ? displayedNodeCount - 1 : displayedNodeCount);
}

double PreviewScrollbar::GetSlotStart(int index) const {
  // With centred ends and 5 nodes, node 0 starts at -0.125 and has its centre at 0; node 4 has its
  // centre at 1.
  return (CentresOnEnds() ? index - 0.5 : index) * GetSlotShare();
}

void PreviewScrollbar::PositionNode(const Ref<PreviewScrollbarNode>& node, int index) const {
  Rectangle& rectangle = *Rectangle::Of(*node->GetObject());
  // The anchors are shares of the window, so the nodes keep their places when its width changes
  // and needn't be positioned again.
  rectangle.SetAnchorMin({GetSlotStart(index), 0});
  rectangle.SetAnchorMax({GetSlotStart(index + 1), 1});
  rectangle.SetExtraSize({});
  rectangle.SetPosition({});
}

void PreviewScrollbar::InitDragIndicator(int index) {
  // The slot share would divide by zero without nodes.
  if (displayedNodeCount == 0) return;
  if (expandDragIndicator && !useEndValues)
    dragIndicator->SetWidth(std::max(dragWindow->GetWidth() * GetSlotShare(), minDragIndicatorSize));
  PositionDragIndicator(index);
}

void PreviewScrollbar::PositionDragIndicator(int index) {
  if (!Has(index)) return;
  const Box window = dragWindow->GetLocal();
  ClampDragIndicatorPosition(window.X + (GetSlotStart(index) + GetSlotShare() / 2) * window.Width);
}

void PreviewScrollbar::ClampDragIndicatorPosition(double x) {
  const Box window = dragWindow->GetLocal();
  const double half = dragIndicator->GetWidth() / 2;
  Placement& placement = dragIndicator->GetObject()->GetPlacement();
  Vector3 place = placement.GetLocalPosition();
  // Keeps the whole indicator inside the window, so at a centred end it stops half its width short
  // of the node's centre.
  place.X = Clamp(x, window.X + half, window.X + window.Width - half);
  placement.SetLocalPosition(place);
}

// ---- The finger

void PreviewScrollbar::OnPress(PointerEvent& event) {
  HighlightClosestNode(event);
  ShowPreview(displayedNodeCount > 0);
}

void PreviewScrollbar::Slide(const PointerEvent& event) {
  // A copy, since a resting finger sends no new events and SlideOn needs its place in each frame.
  sliding = event;
  HighlightClosestNode(event);
}

// While the finger rests at either end, the next names come to it.
void PreviewScrollbar::SlideOn() {
  static constexpr double END = 40, SPEED = 6;  // slots a second
  // Adding the window's left edge turns a place in the window into one in the visible part: 120
  // into a window that starts at -100 is 20 from the edge, so the window moves right.
  const double left = dragWindow->GetOffsetMin().X,
               at = dragWindow->FromScreen(sliding->Position, sliding->PressCamera).X -
                    dragWindow->GetLocal().X + left;
  const int way = at < END ? 1 : at > GetRoom() - END ? -1 : 0;
  if (way == 0) return;
  MoveWindow(left + way * SPEED * minNodeSize * FrameTime());
  // The window has moved beneath a still finger, so another node may now be under it.
  HighlightClosestNode(*sliding);
}

void PreviewScrollbar::OnRelease(PointerEvent& event) {
  sliding.reset();
  // Has to precede SetValue, which takes the index found here.
  HighlightClosestNode(event);
  ShowPreview(false);
  if (Has(highlightedIndex)) SetValue(highlightedIndex, false);
}

void PreviewScrollbar::HighlightClosestNode(const PointerEvent& event) {
  const Box window = dragWindow->GetLocal();
  if (displayedNodeCount == 0 || window.Width <= 0) return;
  const double x = dragWindow->FromScreen(event.Position, event.PressCamera).X;
  // Taking off the start of slot 0 makes up for the half slot outside: with 5 centred nodes, 0.3
  // of the width gives 0.425 / 0.25 = 1.7, so node 1. Places beyond the ends are clamped to the
  // first or last node.
  const double slot = ((x - window.X) / window.Width - GetSlotStart(0)) / GetSlotShare();
  HighlightNode(std::clamp(int(slot), 0, displayedNodeCount - 1), false);
  ClampDragIndicatorPosition(x);
}

void PreviewScrollbar::HighlightNode(int index, bool force) {
  if (std::exchange(highlightedIndex, index) == index && !force) return;
  for (int at = 0; const Ref<PreviewScrollbarNode>& node : nodes.Items()) node->SetState(at++ == index);
  if (Has(index)) SetPreview(index);
}

void PreviewScrollbar::SetPreview(int index) {
  const NodeData& data = nodes.Items()[size_t(index)]->GetData();
  if (previewText) previewText->SetText(data.Name);
  if (indexText) indexText->SetText(Format("{0}/{1}", index + 1, displayedNodeCount));
  for (const Ref<Visual>& image : previewImages)
    image->SetColor(data.HexColor.empty() ? defaultPreviewColor : data.GetColor());
}

void PreviewScrollbar::ShowPreview(bool on) {
  for (const Ref<SceneObject>& window : previewWindows) window.Show(on);
}
}  // namespace Corvid
