/*
 * Works with two texts: the one in the input field, and cachedValue, to which ResetValue returns.
 * An edit raises OnValueChanged and leaves the cache alone, while SetValue stores a text, writes
 * it into the field and raises OnValueSet. The user's own text takes that path through Commit,
 * either on submit or when the field is left, as setValueOnEscape decides.
 */
#include "app/ui/widgets/Searchbar.h"

#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/TextInput.h"

namespace Corvid {

COMPONENT(Searchbar, FIELD(inputField), FIELD(searchIcon), FIELD(clearButton), FIELD(resetValueOnEscape),
          FIELD(setValueOnEscape), FIELD(OnValueChanged, "onValueChanged"), FIELD(OnValueSet, "onValueSet"),
          FIELD(OnSelect, "onSelect"), METHOD(Activate))

void Searchbar::OnCreated() {
  Listen(inputField->Changed, &Searchbar::OnEdit);
  Listen(inputField->Submitted, &Searchbar::OnSubmit);
  Listen(inputField->FocusLost, &Searchbar::OnEndEdit);
  Listen(inputField->FocusGained, &Searchbar::OnFocus);
  if (clearButton) Listen(clearButton->Clicked, &Searchbar::OnClearClicked);
  RefreshIcons();
}

void Searchbar::SetValue(std::string text) {
  // The cache must be set first, because ResetValue copies it into the field.
  cachedValue = text;
  ResetValue();
  OnValueSet.Raise(std::move(text));
}

void Searchbar::ResetValue() {
  inputField->SetText(cachedValue);
  RefreshIcons();
}

void Searchbar::Clear(bool silent) {
  cachedValue.clear();
  ResetValue();
  if (!silent) OnValueSet.Raise("");
}

void Searchbar::Activate() {
  inputField->Focus();
}

void Searchbar::OnFocus() {
  // What the field holds on gaining the focus is what a reset during this edit restores.
  cachedValue = inputField->GetText();
  OnSelect.Raise();
}

void Searchbar::OnEdit() {
  RefreshIcons();
  OnValueChanged.Raise(inputField->GetText());
}

// A submit also ends the editing of the field, so only one of OnSubmit and OnEndEdit commits.
void Searchbar::OnSubmit() {
  if (!setValueOnEscape) Commit();
}

void Searchbar::OnEndEdit() {
  // The order matters if both flags are set: the field is put back first, so Commit then raises
  // the restored text and not the edited one.
  if (resetValueOnEscape) ResetValue();
  if (setValueOnEscape) Commit();
}

void Searchbar::Commit() {
  SetValue(inputField->GetText());
}

void Searchbar::RefreshIcons() {
  const bool isEmpty = inputField->GetText().empty();
  searchIcon.Show(isEmpty);
  clearButton.Show(!isEmpty);
}
}  // namespace Corvid
