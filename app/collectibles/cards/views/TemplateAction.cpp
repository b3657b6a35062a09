/*
 * Runs the actions that a card's template declares. ExecuteAction passes the parameters to the
 * subclass's Execute and then reports true, without waiting for anything. The event kinds forward
 * one parameter looked up by name, while the focus kind blends lights and visuals between an
 * unfocused value and full. It keeps the original light intensities for good, but forgets its
 * visuals on Reset so that the next card's are gathered afresh.
 */
#include "app/collectibles/cards/views/TemplateAction.h"

#include "engine/draw/space/Light.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Visual.h"

namespace Corvid {

COMPONENT(TemplateActionEvent, FIELD(id), FIELD(actionEvent))
COMPONENT(TemplateActionEventBool, FIELD(id), FIELD(paramName), FIELD(boolEvent))
COMPONENT(TemplateActionEventFloat, FIELD(id), FIELD(paramName), FIELD(floatEvent))
COMPONENT(TemplateActionFocus, FIELD(focusLights), FIELD(focusCanvases), FIELD(unfocusedLightValue),
          FIELD(unfocusedImageValue))

Task<bool> TemplateAction::ExecuteAction(CollectibleActionParams parameters, std::stop_token) {
  Execute(parameters);
  co_return true;
}

void TemplateActionEventBool::Execute(const CollectibleActionParams& parameters) {
  // A missing parameter still raises the event, with false.
  boolEvent.Raise(parameters.GetParam<bool>(paramName).value_or(false));
}

void TemplateActionEventFloat::Execute(const CollectibleActionParams& parameters) {
  floatEvent.Raise(parameters.GetParam<float>(paramName).value_or(0));
}

void TemplateActionFocus::Execute(const CollectibleActionParams& parameters) {
  if (parameters.GetParam<bool>(CollectibleActionParams::FOCUS_UPDATE).value_or(false) || renderers.empty())
    UpdateCanvases();
  ShowFocus(
      std::clamp(parameters.GetParam<float>(CollectibleActionParams::FOCUS_VALUE).value_or(0), 0.f, 1.f));
}

void TemplateActionFocus::Reset() {
  // Full focus has to come before the clearing, or the visuals would be dropped from the list
  // while still dimmed.
  ShowFocus(1);
  renderers.clear();
}

void TemplateActionFocus::UpdateCanvases() {
  renderers.clear();
  for (const Ref<SceneObject>& canvas : focusCanvases)
    if (canvas) std::ranges::copy(canvas->GetAllBelow<Visual>(Inactive::Too), std::back_inserter(renderers));
}

void TemplateActionFocus::ShowFocus(float focus) {
  for (size_t i = 0; i < focusLights.size(); ++i) {
    // The intensity is stored before the first change to it, since a later reading would take a
    // dimmed light for the default. A null light stores 0 to keep the indexes in step. With a
    // default of 2, an unfocused value of 0.25 and focus 0.5, the light gets 2 * 0.625 = 1.25.
    if (i == focusLightDefaults.size())
      focusLightDefaults.push_back(focusLights[i] ? focusLights[i]->GetIntensity() : 0);
    focusLights[i].Try(&Light::SetIntensity, focusLightDefaults[i] * Mix(unfocusedLightValue, 1, focus));
  }
  const auto grey = float(Mix(unfocusedImageValue, 1, focus));
  for (const Ref<Visual>& renderer : renderers) renderer.Try(&Visual::SetShade, Color{grey, grey, grey, 1});
}
}  // namespace Corvid
