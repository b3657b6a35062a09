#include "app/collectibles/models/SharedText.h"

#include <mutex>
#include <unordered_map>

namespace Corvid {
namespace {
// This list keeps no text alive: each leaves with its last holder.
struct TextsInUse {
  std::mutex Lock;
  std::unordered_map<std::string_view, std::weak_ptr<const std::string>> Texts;  // keys point into the texts

  void Drop(const std::string* text) {
    const std::unique_ptr<const std::string> dying(text);
    const std::scoped_lock locked(Lock);
    // An equal text may have taken the place of this one already.
    if (const auto found = Texts.find(*text); found != Texts.end() && found->first.data() == text->data())
      Texts.erase(found);
  }
};
}  // namespace

SharedText::SharedText(std::string_view text) {
  static const auto IN_USE = std::make_shared<TextsInUse>();
  const std::scoped_lock locked(IN_USE->Lock);
  if (const auto found = IN_USE->Texts.find(text); found != IN_USE->Texts.end()) {
    kept = found->second.lock();
    if (kept) return;
    IN_USE->Texts.erase(found);  // another thread is about to drop this text
  }
  kept.reset(new std::string(text), std::bind_front(&TextsInUse::Drop, IN_USE));
  IN_USE->Texts.emplace(*kept, kept);
}
}  // namespace Corvid
