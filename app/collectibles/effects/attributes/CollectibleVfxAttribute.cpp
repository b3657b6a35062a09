/*
 * Runs the steps that fit an effect to its card in order, and keeps each from being started twice.
 * EvaluateAsync marks the attribute busy, tests the ownership trigger and then hands over to the
 * subclass with a token from `evaluating`. The mark outlasts success, failure and exclusion alike,
 * so Reset or Cleanup has to come before the next evaluation.
 */
#include "app/collectibles/effects/attributes/CollectibleVfxAttribute.h"

#include "app/collectibles/models/CollectibleModel.h"
#include "app/core/log/AppLog.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {

COMPONENT(CollectibleVfxAttribute, FIELD(ownershipTrigger))
COMPONENT(SequenceCollectibleVfxAttribute, FIELD(attributes), BASE(CollectibleVfxAttribute))

static TaskResult FailAttribute(const std::string& error) {
  AppLog::LogError(error);
  return {false, error};
}

Task<TaskResult> CollectibleVfxAttribute::EvaluateInOrder(
    std::vector<Ref<CollectibleVfxAttribute>> attributes, VfxGroupData groupData, std::stop_token token) {
  const TaskResult cancelled{false, "Cancelled"};
  for (const Ref<CollectibleVfxAttribute>& attribute : attributes) {
    if (!attribute) continue;
    const TaskResult result = co_await attribute->EvaluateAsync(groupData).Or(cancelled);
    // A stop that came during the wait outweighs the step's own answer, and no further step
    // begins.
    if (token.stop_requested()) co_return cancelled;
    if (!result.Success) co_return result;
  }
  co_return TaskResult();
}

Task<TaskResult> CollectibleVfxAttribute::EvaluateAsync(VfxGroupData groupData) {
  if (busy) co_return FailAttribute(TypeName(*this) + " is busy. Call Reset() first.");
  busy = true;
  if (!OnwershipDisplayCheck(ownershipTrigger, *groupData)) co_return TaskResult();
  try {
    // The co_await has to be inside the try block: a task returned without it would throw
    // VfxNotAssigned outside, and the failure would not become a result. Other exceptions pass
    // through.
    co_return co_await EvaluateAttributeAsync(groupData, evaluating.Begin().Token());
  } catch (const VfxNotAssigned& error) {
    co_return FailAttribute(TypeName(*this) + ": " + error.what());
  }
}

bool CollectibleVfxAttribute::OnwershipDisplayCheck(OwnerOptions option,
                                                    const CollectibleVfxData& groupData) {
  if (option == OwnerOptions::Both) return true;
  // With 2 owned copies the left side is true, so OwnedOnly passes and UnownedOnly doesn't; with 0
  // it is the reverse.
  return (groupData.Model->GetMyOwnedCount() > 0) == (option == OwnerOptions::OwnedOnly);
}

void CollectibleVfxAttribute::Reset() {
  evaluating.Forget();
  busy = false;
  OnReset();
}

void CollectibleVfxAttribute::Cleanup() {
  Reset();
  OnCleanup();
}

void SequenceCollectibleVfxAttribute::OnReset() {
  // Each inner attribute has its own busy mark, and would refuse the next run of the sequence if
  // it were not reset too.
  for (const auto& attribute : attributes) attribute.Try(&CollectibleVfxAttribute::Reset);
}

void SequenceCollectibleVfxAttribute::OnCleanup() {
  // Cleanup has already reset the inner attributes through OnReset, and their own Cleanup resets
  // them again, so an OnReset must bear being called twice.
  for (const auto& attribute : attributes) attribute.Try(&CollectibleVfxAttribute::Cleanup);
}
}  // namespace Corvid
