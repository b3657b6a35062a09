/*
 * Turns the callbacks of an input popup into answers that a coroutine can await. The constructor
 * opens the popup and ties both buttons to the `Answer` in a shared state; each round of
 * AskUntilAllowed puts a fresh completion there, waits for it and checks the name. A name with a
 * fault leads to a warning and another round. An allowed one goes to the caller with the popup
 * still open, so the caller must close it or ask again. Copies of a prompt share the state and so
 * speak of the same popup.
 */
#include "app/social/curated/CollectionNamePrompt.h"

#include "app/core/text/TermLookup.h"
#include "app/social/curated/CollectionNames.h"
#include "app/ui/loading/LoadingManager.h"
#include "app/ui/popups/PopupManager.h"
#include "app/ui/popups/choosers/InputFieldPopup.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/layout/Rectangle.h"

namespace Corvid {
using PromptedName = std::optional<std::string>;

struct CollectionNamePrompt::State {
  Ref<InputFieldPopup> Popup;
  Completion<PromptedName> Answer{nullptr, PromptedName()};
};

CollectionNamePrompt::CollectionNamePrompt(const Terms& terms, const std::string& text)
    : state(std::make_shared<State>()) {
  // The callbacks don't keep the state alive: once the last copy of the prompt is gone, lock()
  // fails and pressing a button does nothing.
  const std::weak_ptr<State> waiting = state;
  const auto answer = [waiting](const PromptedName& name) {
    if (const auto asking = waiting.lock()) asking->Answer.Complete(name);
  };
  state->Popup = PopupManager::Instance()->InstantiateInputFieldPopup(
      {.text = text,
       .title = TermLookup::Get(terms.Title),
       .description = TermLookup::Get(terms.Description),
       .confirmText = TermLookup::Get(terms.Confirm),
       .cancelText = TermLookup::Get("Common/Cancel"),
       .placeholderText = TermLookup::Get("CuratedCollections/ENTER_TITLE_PLACEHOLDER"),
       .characterLimit = GetCollectionNameLimit(),
       .confirmCallback = [answer](const std::string& name) { answer(name); },
       .cancelCallback = [answer] { answer(std::nullopt); }});
}

// Only blanks around the name go. Other white space stays.
static std::string WithoutOuterBlanks(std::string_view name) {
  // For "  My deck " the first other character is at 2 and the last at 8, so 7 characters are
  // kept. A name of blanks alone has no such position and gives an empty string, as substr would
  // throw there.
  const size_t first = name.find_first_not_of(' ');
  return first == name.npos ? "" : std::string(name.substr(first, name.find_last_not_of(' ') - first + 1));
}

Task<PromptedName> CollectionNamePrompt::AskNext() const {
  return AskUntilAllowed(*this);
}

// Static, with the prompt taken by value: the coroutine then owns a copy, and through it the
// state, even if the prompt that was asked is destroyed during the wait.
Task<PromptedName> CollectionNamePrompt::AskUntilAllowed(CollectionNamePrompt prompt) {
  while (prompt.state->Popup) {
    // A completion serves for one answer, so each round needs its own.
    prompt.state->Answer = Completion<PromptedName>(&*prompt.state->Popup, PromptedName());
    const PromptedName name = co_await prompt.state->Answer.Answer();
    if (!name) break;
    const std::optional<std::string> fault = CheckCollectionName(*name);
    if (!fault) co_return WithoutOuterBlanks(*name);
    prompt.Warn(*fault);
  }
  co_return std::nullopt;
}

void CollectionNamePrompt::Warn(const std::string& words) const {
  state->Popup.Try(&InputFieldPopup::ShowWarningText, words);
}

// The lambda holds the cover itself, so it hides the very one shown here, whatever becomes of the
// popup meanwhile. Without a popup or a loading manager `cover` stays null and leaving the scope
// does nothing.
OnExit CollectionNamePrompt::Cover() const {
  Ref<SceneObject> cover;
  const Ref<LoadingManager> loading = LoadingManager::Instance();
  if (loading && state->Popup)
    cover = loading->ShowTargetedLoadingScreen(state->Popup->GetObject()->Get<Rectangle>(),
                                               LoadingScreenType::Default);
  return OnExit([loading, cover] {
    if (loading && cover) loading->HideTargetedLoadingScreen(cover, LoadingScreenType::Default);
  });
}

void CollectionNamePrompt::Close() const {
  state->Popup.Try(&InputFieldPopup::Close);
}

Task<PromptedName> AskForName(CollectionNamePrompt prompt) {
  const PromptedName name = co_await prompt.AskNext();
  prompt.Close();
  co_return name;
}
}  // namespace Corvid
