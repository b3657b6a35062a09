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

  // What the user confirms next; none once the prompt has gone. Meanwhile, confirming does nothing.
  Task<std::optional<std::string>> AskNext() const;
  // Until the text changes.
  void Warn(const std::string& words) const;
  // While a name is on its way to the server.
  [[nodiscard]] OnExit Cover() const;
  void Close() const;

 private:
  struct State;
  std::shared_ptr<State> state;
};

// Nothing can be typed until the work is done.
template <class T>
Task<T> WhileCovered(CollectionNamePrompt prompt, Task<T> work) {
  const OnExit uncover = prompt.Cover();
  co_return co_await work;
}

// For a name that is only stored: any but an empty one will do. It closes the prompt.
Task<std::optional<std::string>> AskForText(CollectionNamePrompt prompt);

// Without the blanks around it; other white space stays.
std::string WithoutOuterBlanks(std::string_view name);
}  // namespace Corvid
