/*
 * Moves the time of playing timelines on once a frame and shows it on the objects bound to their
 * tracks. Each track becomes a lane, in the same order; a lane begins when it is first shown,
 * which makes its mixer, and from then on gets weights for its clips. Clips and mixers may call
 * back into the player, so lanes and mixers are held by a copy while they run. A new binding ends
 * one lane, which begins again at the next showing; a new timeline or the player's end ends them
 * all.
 */
#include "engine/motion/TimelinePlayer.h"

#include "engine/scene/ComponentTable.h"
#include "engine/scene/Loop.h"

namespace Engine {
COMPONENT(TimelinePlayer, PROPERTY(Timeline), FIELD(bindings), FIELD(PlayAtStart, "playAtStart"),
          METHOD(Play), METHOD(Stop))

static std::vector<Ref<TimelinePlayer>> activePlayers;

// The timeline's last moment belongs to the clips that end there, so that their last picture stays.
static bool IsWithin(const TimelineClip& clip, double time, double length) {
  // A clip from 0.5 to 1.5 is over at 1.5 in a timeline of length 2, but still within at 1.5 when
  // the timeline ends there too.
  return time >= clip.Start && (time < clip.GetEnd() || (time == length && clip.GetEnd() == length));
}

static double GetFade(const TimelineClip& clip, double time) {
  // A fade of 0 gives 1 without dividing. With a start of 0.5 and a fade-in of 0.2, the share at
  // 0.6 is 0.1 / 0.2, or 0.5; the smaller of both fades counts.
  const auto share = [](double passed, double fade) { return passed < fade ? passed / fade : 1; };
  return std::min(share(time - clip.Start, clip.FadeIn), share(clip.GetEnd() - time, clip.FadeOut));
}

// A track and what it moves. Whoever goes through the lanes holds them, since a track may replace them.
struct TimelinePlayer::Lane {
  std::shared_ptr<TimelineTrack> track;
  std::optional<Ref<Object>> given;  // by code, in place of the authored one

  // The members below are set from the lane's first frame until it ends.
  bool hasBegun = false;
  Ref<Object> bound;
  std::shared_ptr<Mixer> mixer;
  TimelineFrame frame;
  std::vector<bool> entered;

  void Begin(TimelinePlayer& player, const Ref<Object>& object) {
    hasBegun = true;
    bound = object;
    frame.Inputs.clear();
    // These point into the track's own list of clips, which must not change while the lane runs.
    for (const TimelineClip* clip : track->GetClips()) frame.Inputs.push_back({clip, 0});
    entered.assign(frame.Inputs.size(), false);
    mixer = track->MakeMixer(player, bound);
    // Play tells the mixers that exist by then; one made later, while playing, hears of it here.
    if (mixer && player.isPlaying) mixer->Started();
  }

  void Show(const TimelinePlayer& player, double step) {
    frame.Time = player.time;
    frame.Length = player.length;
    frame.Step = step;
    frame.Playing = player.isPlaying;
    // The size is read anew each round: if a clip's call ends this lane, the list is emptied and
    // the loop stops.
    for (size_t i = 0; i < entered.size(); ++i) {
      TimelineFrame::Input& input = frame.Inputs[i];
      const bool isWithin = IsWithin(*input.Clip, frame.Time, frame.Length);
      input.Weight = isWithin ? GetFade(*input.Clip, frame.Time) : 0;
      SetEntered(i, isWithin);
    }
    // Mix may end this lane, which lets go of the mixer; the copy keeps it alive until Mix
    // returns.
    if (const auto held = mixer) held->Mix(bound, frame);
  }

  void SetEntered(size_t clip, bool value) {
    if (entered[clip] == value) return;
    // Marked before the call, so that an End from within Enter calls Leave, and calls it once.
    entered[clip] = value;
    value ? frame.Inputs[clip].Clip->Enter(bound) : frame.Inputs[clip].Clip->Leave(bound);
  }

  // Does nothing on a lane that has not begun or has already ended. What was given by code stays.
  void End() {
    for (size_t i = 0; i < entered.size(); ++i) SetEntered(i, false);
    entered.clear();
    hasBegun = false;
    if (const auto ended = std::exchange(mixer, nullptr)) ended->Ended();
  }
};

void TimelinePlayer::SetTimeline(std::shared_ptr<Timeline> value) {
  if (timeline == value) return;
  // The old lanes must put things back before they go. Objects given by code go with them, while
  // the authored bindings remain.
  EndLanes();
  lanes.clear();
  timeline = std::move(value);
  time = 0;
  length = timeline ? timeline->GetLength() : 0;
  if (!timeline) return;
  for (const auto& track : timeline->Tracks) lanes.push_back(std::make_shared<Lane>(Lane{.track = track}));
}

void TimelinePlayer::SetTime(double value) {
  time = Clamp(value, 0., length);
}

void TimelinePlayer::Play() {
  // The flag is set before Apply, so lanes that begin there see a playing player. A second Play
  // tells no mixer again, but still shows the present time.
  if (!std::exchange(isPlaying, true))
    for (const auto& lane : std::vector(lanes))
      if (const auto mixer = lane->mixer) mixer->Started();
  Apply();
}

void TimelinePlayer::Stop() {
  if (!std::exchange(isPlaying, false)) return;
  for (const auto& lane : std::vector(lanes))
    if (const auto mixer = lane->mixer) mixer->Paused();
}

void TimelinePlayer::ShowTracks(double step) {
  EnsureCreated();  // only what was created hears of its end
  for (size_t i = 0; i < lanes.size(); ++i) {
    const std::shared_ptr<Lane> lane = lanes[i];
    if (!lane->track) continue;
    if (!lane->hasBegun) lane->Begin(*this, GetBinding(int(i)));
    lane->Show(*this, step);
  }
}

// The last lane ends first: what it puts back is what the lanes before it had changed.
void TimelinePlayer::EndLanes() {
  for (const auto& lane : std::vector(lanes.rbegin(), lanes.rend())) lane->End();
}

// ---- Bindings

bool TimelinePlayer::SetBinding(int track, const Ref<Object>& object) {
  if (track < 0 || track >= int(lanes.size())) return false;
  if (GetBinding(track) == object) return true;
  const std::shared_ptr<Lane> lane = lanes[size_t(track)];
  lane->End();
  // Even an empty object counts as given, and hides the authored binding.
  lane->given = object;
  return true;
}

void TimelinePlayer::SetBinding(const std::string& trackName, const Ref<Object>& object) {
  if (trackName.empty()) return;
  for (size_t i = 0; i < lanes.size(); ++i)
    if (lanes[i]->track && lanes[i]->track->Name == trackName) SetBinding(int(i), object);
}

Ref<Object> TimelinePlayer::GetBinding(int track) const {
  if (track < 0 || track >= int(lanes.size())) return {};
  const Lane& lane = *lanes[size_t(track)];
  if (lane.given) return *lane.given;
  const auto authored = lane.track ? bindings.find(lane.track->Name) : bindings.end();
  return authored == bindings.end() ? nullptr : authored->second;
}

// ---- Its life, and the frame

void TimelinePlayer::OnCreated() {
  if (PlayAtStart) Play();
}

void TimelinePlayer::OnEnabled() {
  activePlayers.push_back(this);
}

void TimelinePlayer::OnDisabled() {
  std::erase(activePlayers, Ref<TimelinePlayer>(this));
}

void TimelinePlayer::OnDestroyed() {
  EndLanes();
}

void TimelinePlayer::StepAll() {
  // Goes through a copy, since a step may enable or disable players. One that was disabled or
  // destroyed meanwhile is caught by the test below.
  for (const Ref<TimelinePlayer>& player : std::vector(activePlayers)) {
    if (!player || !player->isPlaying || !player->IsActive()) continue;
    // SetTime stops at the length: from 1.99 in a timeline of 2, a frame of 0.02 leads to exactly
    // 2, the moment IsWithin grants to the last clips.
    player->SetTime(player->time + FrameTime());
    player->Guard([&] { player->ShowTracks(FrameTime()); });
  }
}

const bool TimelinePlayer::joined = Loop::Join(Loop::Stage::Timelines, &TimelinePlayer::StepAll);
}  // namespace Engine
