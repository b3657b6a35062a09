/*
 * Turns a link into a labelled button and reports taps on it. Both forms of Initialize end in the
 * virtual InitView, which picks the words by host, and ShowLabel then decides what is really
 * shown. The answer travels back up, so that an owner can discard a button that has nothing to
 * say.
 */
#include "app/routes/DeepLinkButton.h"

#include "app/core/text/TermLookup.h"
#include "app/core/text/TextLookup.h"
#include "app/routes/DeepLinkManager.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
RECORD(DeepLinkButton::InfoMap, FIELD(Key, "key"), FIELD(Icon, "icon"), FIELD(Text, "text"),
       FIELD(IsTextPlural, "isTextPlural"))
COMPONENT(DeepLinkSimpleButton, FIELD(text), FIELD(button))
COMPONENT(DeepLinkButton, FIELD(image), FIELD(imageRoot), FIELD(defaultIcon), FIELD(infoMap),
          BASE(DeepLinkSimpleButton))

void DeepLinkSimpleButton::OnCreated() {
  if (button) Listen(button->Clicked, &DeepLinkSimpleButton::OnClicked);
}

// Listeners get a copy of the link, since one of them may give this button another.
void DeepLinkSimpleButton::OnClicked() {
  DeeplinkClicked.Raise(DeeplinkModel(deeplink));
}

bool DeepLinkSimpleButton::Initialize(const std::string& link, std::optional<unsigned> number,
                                      TextLookup* textLookup) {
  // The host alone picks the words, while the whole link is kept for the listeners.
  return Initialize(DeepLinkManager::GetDeepLinkWithoutArgument(link), DeeplinkModel({.Url = link}), number,
                    textLookup);
}

bool DeepLinkSimpleButton::Initialize(const std::string& deeplinkType, DeeplinkModel model,
                                      std::optional<unsigned> number, TextLookup* textLookup) {
  // The model is stored before the view is set up, because ShowLabel reads its title and Translate
  // asks it for arguments.
  deeplink = std::move(model);
  return InitView(deeplinkType, number, textLookup);
}

bool DeepLinkSimpleButton::InitView(const std::string& deeplinkType, std::optional<unsigned> number,
                                    TextLookup* textLookup) {
  return ShowLabel(textLookup ? textLookup->GetText(deeplinkType) : "", number);
}

bool DeepLinkSimpleButton::ShowLabel(std::string words, std::optional<unsigned> number) {
  if (!text) return false;
  // A title is shown as it is, without the number. Otherwise "Set" with the number 2 reads "Set
  // 2", and a number without words shows nothing.
  if (!deeplink.GetTitle().empty())
    words = deeplink.GetTitle();
  else if (number && !words.empty())
    words = Format("{0} {1}", words, *number);
  text->SetText(words);
  text.Show(!words.empty());
  return !words.empty();
}

// Of several entries for a type the last one that has something to show counts. Empty when there is none.
DeepLinkButton::InfoMap DeepLinkButton::FindInfo(const std::string& deeplinkType) const {
  // The search runs from the back, and passes over entries that have neither icon nor text.
  const auto found = std::find_if(infoMap.rbegin(), infoMap.rend(), [&](const InfoMap& info) {
    return info.Key == deeplinkType && (!info.Icon.IsEmpty() || !info.Text.empty());
  });
  return deeplinkType.empty() || found == infoMap.rend() ? InfoMap() : *found;
}

bool DeepLinkButton::SupportsPluralFor(const std::string& deeplinkType) const {
  return FindInfo(deeplinkType).IsTextPlural;
}

bool DeepLinkButton::InitView(const std::string& deeplinkType, std::optional<unsigned> number,
                              TextLookup* textLookup) {
  const InfoMap info = FindInfo(deeplinkType);
  // Words from the entry win over the lookup. Their result is not asked for, so the icon is shown
  // and the button counts as usable even if the label is not.
  if (!info.Text.empty())
    ShowLabel(Translate(info), number);
  else if (!DeepLinkSimpleButton::InitView(deeplinkType, number, textLookup))
    return false;
  ShowIcon(info.Icon.IsEmpty() ? defaultIcon : info.Icon);
  return true;
}

std::string DeepLinkButton::Translate(const InfoMap& info) const {
  if (!info.IsTextPlural) return TermLookup::Get(info.Text);
  // With a plural entry for "sets", the link "sets" gets the plural and "sets:5" the singular.
  return deeplink.HasArguments() ? TermLookupHelpers::GetOne(info.Text)
                                 : TermLookupHelpers::GetPlural(info.Text);
}

void DeepLinkButton::ShowIcon(const Sprite& icon) {
  if (!image) return;
  image->SetSprite(icon);
  image.Show(!icon.IsEmpty());
  imageRoot.Show(!icon.IsEmpty());
}
}  // namespace Corvid
