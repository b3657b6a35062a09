// CelebrationSequence: base of the celebrations that are played by timelines, not by steps. Whoever holds one
// calls Init with its kind of data, then Play, and Skip at each tap. Only the sample scenes hold one: what
// the server grants is celebrated by ../steps and ../reveal.
#pragma once
#include "app/Corvid.h"
#include "app/shelf/celebration/DirectorSetSequence.h"
#include "app/ui/director/DirectorSet.h"

namespace Corvid {
class CelebrationSequence : public DirectorSetSequence {
 public:
  static constexpr const char *CAMERA_IN_KEY = "CamIn", *CAMERA_OUT_KEY = "CamOut", *BG_OPEN_KEY = "BGOpen",
                              *BG_CLOSE_KEY = "BGClose";
  static inline const std::vector<std::string> CAMERA_KEYS{CAMERA_IN_KEY, CAMERA_OUT_KEY},
      BG_KEYS{BG_OPEN_KEY, BG_CLOSE_KEY};

  // A group that wants camera and background, and also these sets of its own.
  static DirectorSetGroupData StagedGroup(std::string theme, const std::vector<std::string>& keys);

 protected:
  // Plays a set from its start.
  // A set that is missing holds nobody up: it has passed its event, and ended, at once.
  void PlaySet(const std::string& group, const std::string& key, const Handler<void()>& ended = {},
               const DirectorTimelineEventCallback& event = {});
  void OpenStage(const std::string& group);
  // Plays two sets side by side. Only the latest pair counts.
  void PlayBoth(std::string group, const std::string& first, const std::string& second,
                Handler<void()> ended);
  // False when the set has passed the event already.
  bool SkipToEvent(const std::string& group, const std::string& key,
                   const DirectorTimelineEventCallback& event);

 private:
  void CountEnded();

  int closeCount = 0;  // how many sets of the pair still play
  Handler<void()> pairEnded;
};
}  // namespace Corvid
