// Effect: base of the small things that content wires together without code: sounds, sparks, animations and
// copies of templates, side by side, delayed, looped or at random. Each knows how long one play lasts. Ready
// for feedback that designers add without code.
//
//   "Button": { "clicked": "Cheer:CompositeEffect.Play" },
//   "children": { "Cheer": { "CompositeEffect": { "effects": ["Sound", "Sparks"] }, "children": { … } } }
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"
#include "engine/scene/Component.h"

namespace Corvid {
class IEffect {
 public:
  using Seconds = std::optional<double>;  // none: a play has no fixed length

  virtual Seconds GetDuration() = 0;
  virtual bool IsPlaying() const = 0;
  virtual void Play() = 0;
  virtual void Stop() = 0;

 protected:
  ~IEffect() = default;
};

class Effect : public Component, public IEffect {
 public:
  // What a new play does to one that still runs: ends it, gives way to it, or plays along.
  enum class PrevPlayChange { Interrupt, Continue, Repeat };
  BOOST_DESCRIBE_NESTED_ENUM(PrevPlayChange, Interrupt, Continue, Repeat)

  bool IsPlaying() const final { return playCount > 0; }
  // A hidden effect doesn't play, and hiding one stops it.
  void Play() final;
  void Stop() override;

 protected:
  // Called when the effect is created, before it may play. Overrides warn of fields that are wrong.
  virtual void Prepare() {}
  // Begins one play, and answers how long that lasts.
  virtual Seconds PlayEffect() { return std::nullopt; }
  // The effect counts as playing until this task is over.
  virtual Task<> BeginPlay();

  // Whether the field is valid. If not, a warning names it.
  bool CheckThat(bool isValid, std::string_view field) const;
  // Warns when the effect is set to a mode in which its kind can't work.
  void Forbid(PrevPlayChange mode, std::string_view kind);
  static Seconds DurationOf(const Ref<Effect>& effect);
  static Seconds IfPositive(double seconds) { return seconds > 0 ? Seconds(seconds) : std::nullopt; }

  PrevPlayChange prevPlayChange = PrevPlayChange::Interrupt;

 private:
  void OnCreated() final;
  void OnDisabled() final { Stop(); }
  Task<> CountPlay();

  bool playOnAwake = false;

  int playCount = 0;
  std::vector<AnyTask> playRuns;
};
}  // namespace Corvid
