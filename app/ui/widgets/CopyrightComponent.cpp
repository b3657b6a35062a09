/*
 * Fills a label with the translated notice for the current UTC year, at the start and again when
 * the language changes.
 */
#include "app/ui/widgets/CopyrightComponent.h"

#include "app/core/text/TermLookup.h"
#include "engine/base/text/Terms.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {

COMPONENT(CopyrightComponent, FIELD(copyrightText))

void CopyrightComponent::OnCreated() {
  Listen(Terms::LanguageChanged, &CopyrightComponent::OnStarted);
}

void CopyrightComponent::OnStarted() {
  // The upper-case term goes first, and the other one stands in where it has no translation.
  const char* term = TermLookup::HasTranslation("Common/COPYRIGHT") ? "Common/COPYRIGHT" : "Common/Copyright";
  copyrightText->SetText(TermLookup::Get(term, UtcNow().Year()));
}
}  // namespace Corvid
