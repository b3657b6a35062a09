// CollectibleVfxAttribute: one step that fits an effect to its card. It is busy from its evaluation on, until
// it is reset.
// SequenceCollectibleVfxAttribute: several steps as one, so that they share an ownership trigger.
#pragma once
#include <boost/describe/enum.hpp>

#include "app/Corvid.h"
#include "app/collectibles/effects/CollectibleVfxData.h"
#include "app/core/tasks/TaskUtility.h"
#include "engine/base/Latest.h"
#include "engine/scene/Component.h"

namespace Corvid {
class CollectibleVfxAttribute : public Component {
 public:
  enum class OwnerOptions { Both, OwnedOnly, UnownedOnly };
  BOOST_DESCRIBE_NESTED_ENUM(OwnerOptions, Both, OwnedOnly, UnownedOnly)

  // Evaluates attributes up to the first that fails, and gives its answer. Empty slots are passed over.
  static Task<TaskResult> EvaluateInOrder(std::vector<Ref<CollectibleVfxAttribute>> attributes,
                                          VfxGroupData groupData, std::stop_token token);

  // On a card that the ownership trigger excludes, this succeeds without doing anything.
  Task<TaskResult> EvaluateAsync(VfxGroupData groupData);
  // Ends what the attribute is doing, so that it can be evaluated again.
  void Reset();
  // Resets the attribute, and also takes off the effect's parts whatever came from the card.
  void Cleanup();

 protected:
  virtual Task<TaskResult> EvaluateAttributeAsync(VfxGroupData groupData, std::stop_token token) = 0;
  virtual void OnReset() {}
  virtual void OnCleanup() {}

  static bool OnwershipDisplayCheck(OwnerOptions option, const CollectibleVfxData& groupData);

 private:
  OwnerOptions ownershipTrigger = OwnerOptions::Both;

  Latest evaluating;
  bool busy = false;
};

class SequenceCollectibleVfxAttribute final : public CollectibleVfxAttribute {
  Task<TaskResult> EvaluateAttributeAsync(VfxGroupData groupData, std::stop_token token) override {
    return EvaluateInOrder(attributes, groupData, token);
  }
  void OnReset() override;
  void OnCleanup() override;

  std::vector<Ref<CollectibleVfxAttribute>> attributes;
};
}  // namespace Corvid
