/*
 * Builds what popups show: link models from records, and the usual windows with one or two
 * buttons. In both windows a tap beside the popup and the back key share the callback of one
 * button, so leaving that way counts as pressing it.
 */
#include "app/ui/popups/PopupData.h"

#include "app/core/text/TermLookup.h"

namespace Corvid {

void PopupData::PopulateDeeplinkModels(const std::optional<std::vector<DeeplinkDTO>>& records,
                                       PopupLinkCallback callback) {
  // An empty list is not an absent one: it goes on and replaces both the models and the callback.
  if (!records) return;
  deeplinkModels = std::vector<DeeplinkModel>(records->begin(), records->end());
  DeeplinkCallback = std::move(callback);
}

PopupWindowData PopupWindowData::GetConfirm(std::string title, std::string message, PopupCallback onConfirm,
                                            std::optional<std::string> confirmTextOverride) {
  // onConfirm is copied here because the return below still moves it into the window's own
  // callback.
  PopupButtonData confirm{
      .DisplayText = std::move(confirmTextOverride).value_or(TermLookup::Get("Common/Ok")),
      .OnButtonClicked = onConfirm,
      .TriggerOnBack = true};
  return {std::move(title), std::move(message), std::move(onConfirm), {std::move(confirm)}};
}

PopupWindowData PopupWindowData::GetCancelAccept(std::string title, std::string message,
                                                 PopupCallback onAccept, PopupCallback onCancel,
                                                 std::optional<std::string> acceptTextOverride,
                                                 std::optional<std::string> cancelTextOverride) {
  // An override that is set but empty stays empty, as value_or falls back to the term only when
  // there is none.
  PopupButtonData cancel{
      .DisplayText = std::move(cancelTextOverride).value_or(TermLookup::Get("Common/Cancel")),
      .OnButtonClicked = onCancel,
      .DisplayStyle = PopupButtonData::Style::Muted,
      .TriggerOnBack = true};
  PopupButtonData accept{.DisplayText = std::move(acceptTextOverride).value_or(TermLookup::Get("Common/Ok")),
                         .OnButtonClicked = std::move(onAccept)};
  return {std::move(title), std::move(message), std::move(onCancel), {std::move(cancel), std::move(accept)}};
}
}  // namespace Corvid
