// RedemptionTemplateFactory: makes the step for a record. The record's kind picks the group, its key the
// template, and its override key a variant of that, if there is one.
#pragma once
#include "app/Corvid.h"
#include "app/rewards/celebration/RedemptionCelebrationStepData.h"
#include "engine/scene/Component.h"

namespace Corvid {
class RedemptionSequenceStep;

struct RedemptionSequencePair {
  std::string Key;
  Ref<RedemptionSequenceStep> Sequence;
};

struct RedemptionSequenceTemplate : RedemptionSequencePair {
  std::vector<RedemptionSequencePair> Overrides;

  Ref<RedemptionSequenceStep> GetTemplate(const std::string& overrideKey) const;
};

// Of two entries with the same key the first counts.
struct RedemptionTemplateGroup {
  std::vector<RedemptionSequenceTemplate> Templates;

  // Null, with an error in the log, when there is a template neither for `key` nor for `defaultKey`.
  Ref<RedemptionSequenceStep> GetTemplate(const std::string& key, const std::string& overrideKey,
                                          const std::string& defaultKey) const;
  void ReportRepeatedKeys() const;
};

class RedemptionTemplateFactory final : public SceneSingleton<RedemptionTemplateFactory> {
 public:
  // Null, with an error in the log, when there is no template. An unknown theme gets the default flow, and an
  // unknown container the template of loose cards, so that they are shown all the same.
  Ref<RedemptionSequenceStep> Create(RedemptionCelebrationType type,
                                     const RedemptionCelebrationStepData& data,
                                     const Ref<SceneObject>& parent) const;
  const RedemptionTemplateGroup& GetContainerTemplates() const { return containerTemplates; }

  void OnCreated() override;

 private:
  const RedemptionTemplateGroup& GetGroup(RedemptionCelebrationType type) const;

  RedemptionTemplateGroup themeTemplates, currencyTemplates, containerTemplates, avatarTemplates,
      trophyTemplates, summaryTemplates;
};
}  // namespace Corvid
