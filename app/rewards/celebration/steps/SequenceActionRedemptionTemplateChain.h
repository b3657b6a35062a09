// SequenceActionRedemptionTemplateChain: plays the kinds of reward that have records, in its authored order.
// While the last step of one plays, the next kind gets ready.
#pragma once
#include "app/Corvid.h"
#include "app/rewards/celebration/steps/SequenceActionRedemptionTemplate.h"
#include "app/ui/sequences/SequenceAction.h"

namespace Corvid {

class SequenceActionRedemptionTemplateChain final : public SequenceAction {
 public:
  // Kinds that get their records later aren't played.
  void Preload();

  bool Iterate() override;
  void Cleanup() override;

 protected:
  Task<bool> ExecuteInternal() override;
  void CancelInternal() override { CancelMembers({actions.begin(), actions.end()}); }

 private:
  Ref<SequenceActionRedemptionTemplate> GetAction(size_t index) const;
  void PreloadNext();

  std::vector<Ref<SequenceActionRedemptionTemplate>> actions;
  std::optional<std::vector<Ref<SequenceActionRedemptionTemplate>>> templateGenerators;  // those with records
  size_t activeIndex = 0;
};
}  // namespace Corvid
