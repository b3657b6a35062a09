/*
 * Turns the data of a tooltip's blocks into what is on the screen: texts, pictures with texts,
 * copied templates and rows of buttons. Each block has a Fill that takes its data, looks up the
 * terms and arranges objects that are already in the scene or cloned from a template. Buttons are
 * cloned from hidden templates chosen by style, and each keeps a copy of its data for the click. A
 * click runs the button's handlers and then hides the tooltips through TooltipManager.
 */
#include "app/ui/tooltips/TooltipBlock.h"

#include <set>

#include "app/core/log/AppLog.h"
#include "app/core/text/TermLookup.h"
#include "app/ui/tooltips/TooltipManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/Row.h"

namespace Corvid {
using Side = TooltipBlockData::Align;

COMPONENT(TooltipTextBlock, FIELD(text))
COMPONENT(TooltipImageBlock, FIELD(image), FIELD(title), FIELD(body), FIELD(horizontalLayout),
          FIELD(horizontalSubLayout), FIELD(verticalRoot), FIELD(verticalSubRoot))
COMPONENT(TooltipDividerBlock, FIELD(displayRoot))
COMPONENT(TooltipTemplateBlock, FIELD(layoutGroup))
COMPONENT(TooltipHeaderBlockTemplateView, FIELD(titleRoot), FIELD(title), FIELD(subtitleRoot),
          FIELD(subtitle))
COMPONENT(TooltipButton, FIELD(button), FIELD(text))
RECORD(TooltipButtonBlockTemplatePair, FIELD(Style, "style"), FIELD(ButtonBlock, "button"))
COMPONENT(TooltipButtonBlock, FIELD(defaultButtonTemplate), FIELD(overrideButtonTemplates),
          FIELD(buttonAttach))

static Align AlignOf(Side side) {
  // Whatever is neither Left nor Right counts as centred.
  return side == Side::Left ? Align::Left : side == Side::Right ? Align::Right : Align::Center;
}

// Without a term the label's whole root is hidden.
static void ShowTerm(const Ref<Text>& label, const std::string& term, const Ref<SceneObject>& root) {
  root.Show(!term.empty());
  if (!term.empty()) label.Try(&Text::SetText, TermLookup::Get(term));
}

// The child becomes the last one of its new parent, so the order of the calls is the order of the
// children.
static void Append(const Ref<Component>& child, const Ref<SceneObject>& parent) {
  child->GetObject()->SetParent(parent, Keep::Local);
  child->GetObject()->MoveLast();
}

void TooltipTextBlock::Fill(const TooltipTextBlockData& data) {
  text->SetAlign(AlignOf(data.Alignment));
  // Without a term the text stays as it is, but the alignment above has been applied.
  if (data.Term.empty()) return;
  FormatArguments arguments;
  // The parameters are terms as well, and are looked up before they go into the format.
  for (const std::string& parameter : data.Parameters) arguments.emplace_back(TermLookup::Get(parameter));
  text->SetText(Format(TermLookup::Get(data.Term), arguments));
}

void TooltipImageBlock::Fill(const TooltipImageBlockData& data) {
  image->SetSprite(data.Image);
  // An icon takes the template's colour, a picture has its own.
  if (!std::holds_alternative<Icon>(data.Image.GetContent())) image->SetColor(WHITE);
  ShowTerm(title, data.TitleTerm, title->GetObject());
  ShowTerm(body, data.BodyTerm, body->GetObject());
  // Just one of the two layouts is visible. The image and both texts exist once and are moved into
  // the one that shows, so a block can be filled again with another alignment.
  horizontalLayout.Show(data.Alignment != Side::Center);
  verticalRoot.Show(data.Alignment == Side::Center);
  if (data.Alignment == Side::Center) return PutBodyBelow();
  PutTextsBeside(data.Alignment);
}

void TooltipImageBlock::PutTextsBeside(Side imageSide) const {
  Append(image, horizontalLayout->GetObject());
  // Append has put the image last, which suits the right side; for the left it has to come first.
  if (imageSide == Side::Left) image->GetObject()->MoveFirst();
  // The title goes first, so the body follows it in the sub-layout.
  for (const Ref<Text>& label : {title, body}) {
    Append(label, horizontalSubLayout->GetObject());
    label->SetAlign(AlignOf(imageSide));
  }
  horizontalLayout->SetAlign(AlignOf(imageSide));
  horizontalSubLayout->SetAlign(AlignOf(imageSide));
}

void TooltipImageBlock::PutBodyBelow() const {
  Append(image, verticalSubRoot);
  Append(title, verticalSubRoot);
  // The body goes into the outer root, after what is there already, while image and title share
  // the inner one.
  Append(body, verticalRoot);
  title->SetAlign(Align::Left);
  body->SetAlign(Align::Center);
}

void TooltipTemplateBlock::Fill(const TooltipTemplateBlockData& data) {
  layoutGroup->SetAlign(AlignOf(data.Alignment));
  layoutGroup->SetControlWidth(data.Stretch);
  layoutGroup->SetStretchWidth(data.Stretch);
  // The layout's settings apply even when there is no template to copy.
  if (!data.Template) return;
  const Ref<SceneObject> copy = Clone(data.Template, layoutGroup->GetObject());
  // The copy drops any scale and rotation that the template carries.
  copy->GetPlacement().SetLocalScale({1, 1, 1});
  copy->GetPlacement().SetLocalRotation({});
  copy.Show();
  copy->Get<TooltipHeaderBlockTemplateView>().Try(&TooltipHeaderBlockTemplateView::SetTitle, data.Title,
                                                  data.Subtitle);
}

void TooltipHeaderBlockTemplateView::SetTitle(const std::string& titleTerm, const std::string& subtitleTerm) {
  ShowTerm(title, titleTerm, titleRoot);
  ShowTerm(subtitle, subtitleTerm, subtitleRoot);
}

void TooltipButton::OnCreated() {
  Listen(button->Clicked, &TooltipButton::OnClick);
}

// Copies the data, so a later click doesn't depend on the caller's object. Without a term the
// template's own text stays.
void TooltipButton::Init(const TooltipButtonData& value) {
  data = value;
  if (!data.Term.empty()) text.Try(&Text::SetText, TermLookup::Get(data.Term));
}

// Hiding comes last, after both the event and the optional action have run.
void TooltipButton::OnClick() {
  data.OnClick.Raise();
  if (data.Action) data.Action();
  TooltipManager::Instance()->OnHideTooltips();
}

// Templates are only there to be cloned, so they are hidden from the start. A style that appears
// twice is logged but kept, and FindTemplate settles which one counts.
void TooltipButtonBlock::OnCreated() {
  defaultButtonTemplate.Show(false);
  std::set<TooltipButtonData::Style> styles;
  for (const TooltipButtonBlockTemplatePair& pair : overrideButtonTemplates) {
    pair.ButtonBlock.Show(false);
    if (!styles.insert(pair.Style).second)
      AppLog::LogWarning(Format("Multiple keys found! [{0}]", pair.Style));
  }
}

Ref<TooltipButton> TooltipButtonBlock::FindTemplate(TooltipButtonData::Style style) const {
  Ref<TooltipButton> found = defaultButtonTemplate;
  // The search doesn't stop at a match, so of two pairs with the same style the later one wins. A
  // style without a pair gets the default template.
  for (const TooltipButtonBlockTemplatePair& pair : overrideButtonTemplates)
    if (pair.Style == style) found = pair.ButtonBlock;
  return found;
}

void TooltipButtonBlock::Fill(const TooltipButtonBlockData& data) {
  // Filling again replaces the earlier buttons instead of adding to them.
  Reset();
  for (const TooltipButtonData& entry : data.ButtonData) {
    const Ref<TooltipButton> button = buttons.emplace_back(Clone(FindTemplate(entry.Type), buttonAttach));
    button->Init(entry);
    // The template was hidden when the block was created, so its copy has to be shown.
    button.Show();
  }
}

void TooltipButtonBlock::Reset() {
  // The exchange empties the list before the first button is destroyed, so the member never holds
  // destroyed buttons.
  for (const Ref<TooltipButton>& button : std::exchange(buttons, {})) button.Destroy();
}
}  // namespace Corvid
