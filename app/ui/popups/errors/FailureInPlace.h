// FailureInPlace: stands on the words by which a screen tells, where things would be, that they couldn't be
// had. No popup says the same beside it: what tells of a failure in the frame in which they come up is the
// same call's, and any other has its own to say. But without a connection all calls of a screen fail, within
// a few frames, and once is enough.
#pragma once
#include "app/Corvid.h"
#include "app/ui/popups/errors/ServerErrorType.h"
#include "engine/base/Time.h"
#include "engine/scene/Component.h"

namespace Corvid {
class PopupPanel;

class FailureInPlace final : public Component {
 public:
  static bool IsNews(ServerErrorType type) { return IsTogether(cameIn, type); }
  // Marks a popup that says no more than that a call has failed, and so isn't needed beside such words.
  static void Replaces(const Ref<PopupPanel>& popup, ServerErrorType type);
  // For whoever keeps what it shows: where nothing is missing, a failure needs no words at all.
  static void SparePopup();

 private:
  void OnEnabled() override { SparePopup(); }
  static bool IsTogether(std::int64_t frame, ServerErrorType type);

  static inline std::int64_t cameIn = -100, popupCameIn = -100;  // which frame
  static inline ServerErrorType popupType = ServerErrorType::GENERAL_ERROR;
  static inline Ref<PopupPanel> plainPopup;
};
}  // namespace Corvid
