// RedemptionCelebrationStepData: what one step of a celebration shows, and the keys of its template. The
// record of each kind of reward is made from it, and is a model for that template's binders.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"
#include "app/collectibles/fields/IPropertyFieldModel.h"

namespace Corvid {
// Theme is the flow: the one step that carries all others.
BOOST_DEFINE_ENUM_CLASS(RedemptionCelebrationType, Theme, Currency, Container, Avatar, Trophy, Summary)

class RedemptionCelebrationStepData : public virtual BoxedModel {
 public:
  std::string Key;          // which template the step takes
  std::string OverrideKey;  // which variant of the template: the theme's key, if any

  explicit RedemptionCelebrationStepData(std::string key, std::string overrideKey = {})
      : Key(std::move(key)), OverrideKey(std::move(overrideKey)) {}

  // A record that is still being fetched tells only afterwards whether it has anything to show.
  virtual Task<> AwaitLoading() const { return {}; }
  virtual bool HasData() const { return true; }
};
}  // namespace Corvid
