/*
 * Keeps three things in step with a text field: the place of its name, its border and its
 * sentence. The name follows only whether there is text, the border follows focus and the
 * sentence. The sentence's own text is the state: no other flag says that something is wrong.
 */
#include "app/ui/kit/InputFrame.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/Theme.h"

namespace Corvid {

COMPONENT(InputFrame, FIELD(input), FIELD(box), FIELD(name), FIELD(sentence), FIELD(text), FIELD(sign),
          PropertyItem<Self, &Self::GetWording, &Self::SetWording, "Problem">, METHOD(SetProblem))

void InputFrame::OnCreated() {
  Listen(input->FocusGained, &InputFrame::ShowBorder);
  Listen(input->FocusLost, &InputFrame::ShowBorder);
}

void InputFrame::OnEnabled() {
  // Put sets the name at its end at once, so a field that appears filled doesn't slide.
  way.Put(IsFilled());
  PlaceName();
  ShowBorder();
}

void InputFrame::OnLateFrame() {
  // Asked each frame rather than on typing, so text that is set by code moves the name too.
  way.GoTo(IsFilled());
  if (way.Step()) PlaceName();
}

void InputFrame::PlaceName() {
  static constexpr double SMALL = 0.75, NAME_UP = 14.5, TEXT_DOWN = 10;
  static constexpr int WEIGHT = 600;
  // Half way, at a share of 0.5, the scale is 0.875, the name stands 7.25 from its middle and the
  // text 5 the other way.
  const double share = way.Get(), scale = Mix(1, SMALL, share);
  name->SetWeight(share > 0 ? WEIGHT : Theme::GetType("body").Weight);
  name->GetObject()->GetPlacement().SetLocalScale({scale, scale, 1});
  const Ref<Rectangle> place = Rectangle::Of(*name->GetObject());
  place->SetPosition({place->GetPosition().X, NAME_UP * share});
  text->SetPosition({text->GetPosition().X, -TEXT_DOWN * share});
}

void InputFrame::SetWording(const Wording& value) {
  sentence->SetWording(value);
  if (IsActive()) ShowBorder();
}

void InputFrame::ShowBorder() {
  // A problem outranks focus: the line stays "negative" while the user types, until the sentence
  // is emptied.
  const bool isWrong = !sentence->GetText().empty(), isQuiet = !isWrong && !input->IsFocused();
  sentence->GetObject()->GetParent().Show(isWrong);
  sign.Show(isWrong);
  box->SetSprite(Shape{.Fill = Theme::GetColor("surface"),
                       .Radius = Theme::GetNumber("button"),
                       .Border = isQuiet ? 1. : 2.,
                       .Line = Theme::GetColor(isWrong   ? "negative"
                                               : isQuiet ? "line-strong"
                                                         : "text")});
}
}  // namespace Corvid
