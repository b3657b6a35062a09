// CollectionNamePrompt: asks for the name of a collection, and stays until its caller is content.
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

  // Answers what the user confirms next, and none once the prompt has gone.
  // While nobody waits here, confirming does nothing.
  Task<std::optional<std::string>> AskNext() const;
  // Shows a warning until the text changes.
  void Warn(const std::string& words) const;
  // Covers the prompt while a name is on its way to the server.
  [[nodiscard]] OnExit Cover() const;
  void Close() const;

 private:
  struct State;
  std::shared_ptr<State> state;
};

// Covers the prompt until the work is done, so that nothing can be typed.
template <class T>
Task<T> WhileCovered(CollectionNamePrompt prompt, Task<T> work) {
  const OnExit uncover = prompt.Cover();
  co_return co_await work;
}

// Asks for a name that is only stored, so any but an empty one will do. Closes the prompt.
Task<std::optional<std::string>> AskForText(CollectionNamePrompt prompt);

// Only blanks around the name go. Other white space stays.
std::string WithoutOuterBlanks(std::string_view name);
}  // namespace Corvid
