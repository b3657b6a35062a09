// CollectionNamePrompt: asks for the name of a collection, and stays until its caller is content. A name that
// breaks the rules doesn't get that far: the prompt says what is wrong with it.
//
//   const CollectionNamePrompt prompt({TITLE, MESSAGE, "Common/CREATE"});
//   while (const auto name = co_await prompt.AskNext()) {
//     if (IsFree(*name)) co_return prompt.Close();
//     prompt.Warn(IN_USE);
//   }
#pragma once
#include "app/Corvid.h"
#include "engine/base/OnExit.h"

namespace Corvid {
class InputFieldPopup;

class CollectionNamePrompt {
 public:
  struct Terms {
    const char *Title, *Description, *Confirm;
  };
  explicit CollectionNamePrompt(const Terms& terms, const std::string& text = {});

  // Answers the next allowed name that the user confirms, and none once the prompt has gone.
  // While nobody waits here, confirming does nothing.
  Task<std::optional<std::string>> AskNext() const;
  // Shows a warning until the text changes.
  void Warn(const std::string& words) const;
  // Covers the prompt while a name is on its way to the server.
  [[nodiscard]] OnExit Cover() const;
  void Close() const;

 private:
  static Task<std::optional<std::string>> AskUntilAllowed(CollectionNamePrompt prompt);

  struct State;
  std::shared_ptr<State> state;
};

// Covers the prompt until the work is done, so that nothing can be typed.
template <class T>
Task<T> WhileCovered(CollectionNamePrompt prompt, Task<T> work) {
  const OnExit uncover = prompt.Cover();
  co_return co_await work;
}

// Asks for a name of which the server hears later. Closes the prompt.
Task<std::optional<std::string>> AskForName(CollectionNamePrompt prompt);
}  // namespace Corvid
