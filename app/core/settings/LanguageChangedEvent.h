// What the whole app hears, through GlobalEventDispatcher, when the user has picked another language. Texts
// that are terms follow by themselves.
#pragma once
#include <string>

namespace Corvid {
struct LanguageChangedEvent {
  std::string Language;
};
}  // namespace Corvid
