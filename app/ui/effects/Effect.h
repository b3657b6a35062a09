// Effect: base of the small things that content wires together without code: sounds, sparks, animations and
// copies of templates, side by side, delayed, looped or at random. Each knows how long one play lasts.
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
  // What a play does to one that still runs: ends it, gives way to it, or plays along.
  enum class PrevPlayChange { Interrupt, Continue, Repeat };
  BOOST_DESCRIBE_NESTED_ENUM(PrevPlayChange, Interrupt, Continue, Repeat)

  bool IsPlaying() const final { return playCount > 0; }
  // Nothing while it is hidden; hiding it stops it.
  void Play() final;
  void Stop() override;

 protected:
  // At its creation, before it may play: warns of what is wrong with its fields.
  virtual void Prepare() {}
  // Begins one play, and answers how long that lasts.
  virtual Seconds PlayEffect() { return std::nullopt; }
  // It counts as playing until this is over.
  virtual Task<> BeginPlay();

  // Answers whether it is valid; if not, a warning names the field.
  bool CheckThat(bool isValid, std::string_view field) const;
  // For a kind that can't work in this mode.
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
