#include "app/collectibles/models/SharedText.h"

#include <mutex>
#include <unordered_map>

namespace Corvid {
namespace {
// This list keeps no text alive: each leaves with its last holder.
struct TextsInUse {
  std::mutex Lock;
  std::unordered_map<std::string_view, std::weak_ptr<const std::string>> Texts;  // keys point into the texts
};

struct TextInUse {
  std::shared_ptr<TextsInUse> All;
  std::string Text;

  ~TextInUse() {
    const std::scoped_lock locked(All->Lock);
    // An equal text may have taken the place of this one already.
    if (const auto found = All->Texts.find(Text);
        found != All->Texts.end() && found->first.data() == Text.data())
      All->Texts.erase(found);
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
  // Memory may run out at any step (see Allowance.h), and no TextInUse may then be dropped under the lock.
  const auto made = std::make_shared<TextInUse>(IN_USE, std::string(text));
  kept = {made, &made->Text};
  IN_USE->Texts.emplace(*kept, kept);
}
}  // namespace Corvid
