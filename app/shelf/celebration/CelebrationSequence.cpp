#include "app/shelf/celebration/CelebrationSequence.h"

#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(CelebrationSequence, BASE(DirectorSetSequence))

DirectorSetGroupData CelebrationSequence::StagedGroup(std::string theme,
                                                      const std::vector<std::string>& keys) {
  DirectorSetGroupData group{std::move(theme), {CAMERA_IN_KEY, CAMERA_OUT_KEY, BG_OPEN_KEY, BG_CLOSE_KEY}};
  group.Keys.insert(keys.begin(), keys.end());
  return group;
}

void CelebrationSequence::PlaySet(const std::string& group, const std::string& key,
                                  const Handler<void()>& ended, const DirectorTimelineEventCallback& event) {
  if (const Ref<DirectorSet> set = FindSet(group, key)) return set->Play(0, ended, {event});
  event.Callback();
  ended();
}

void CelebrationSequence::OpenStage(const std::string& group) {
  PlaySet(group, CAMERA_IN_KEY);
  PlaySet(group, BG_OPEN_KEY);
}

void CelebrationSequence::PlayBoth(std::string group, const std::string& first, const std::string& second,
                                   Handler<void()> ended) {
  closeCount = 2;
  pairEnded = std::move(ended);
  PlaySet(group, first, {this, &CelebrationSequence::CountEnded});
  PlaySet(group, second, {this, &CelebrationSequence::CountEnded});
}

void CelebrationSequence::CountEnded() {
  if (--closeCount == 0) std::exchange(pairEnded, {})();
}

bool CelebrationSequence::SkipToEvent(const std::string& group, const std::string& key,
                                      const DirectorTimelineEventCallback& event) {
  const Ref<DirectorSet> set = FindSet(group, key);
  const auto ahead = set ? set->GetActiveEvent(event.Key) : std::nullopt;
  if (ahead) set->Play(ahead->Time, {}, {event});
  return ahead.has_value();
}
}  // namespace Corvid
