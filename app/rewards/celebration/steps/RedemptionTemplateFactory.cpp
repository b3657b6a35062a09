/*
 * Finds the template for a record and clones it under a parent. The search narrows in three steps:
 * the type picks a group, the key an entry of it, and the override key a variant of that entry.
 * Themes and containers have a fallback of their own, while other kinds without a template give
 * null. Repeated keys are reported once, at creation, as lookups would pass over the later entries
 * silently.
 */
#include "app/rewards/celebration/steps/RedemptionTemplateFactory.h"

#include "app/core/log/AppLog.h"
#include "app/rewards/celebration/RedemptionCelebrationManager.h"
#include "app/rewards/celebration/steps/RedemptionSequenceStep.h"
#include "engine/base/records/Enum.h"
#include "engine/scene/ComponentTable.h"
#include "engine/scene/SceneObject.h"

namespace Corvid {

RECORD(RedemptionSequencePair, FIELD(Key), FIELD(Sequence))
RECORD(RedemptionSequenceTemplate, FIELD(Overrides), BASE(RedemptionSequencePair))
RECORD(RedemptionTemplateGroup, FIELD(Templates))
COMPONENT(RedemptionTemplateFactory, FIELD(themeTemplates), FIELD(currencyTemplates),
          FIELD(containerTemplates), FIELD(avatarTemplates), FIELD(trophyTemplates), FIELD(summaryTemplates))

template <class Entry>
static const Entry* FindByKey(const std::vector<Entry>& entries, const std::string& key) {
  const auto found = std::ranges::find(entries, key, &Entry::Key);
  // An empty key finds nothing, not even an entry whose key is empty, so "no override" needs no
  // test by the callers. The pointer leads into the vector and holds only while that is unchanged.
  return key.empty() || found == entries.end() ? nullptr : &*found;
}

template <class Entry>
static void ReportRepeated(const std::vector<Entry>& entries) {
  // Looks each entry up by its own key and expects to get it back. With keys A, B, A the third
  // lookup finds the first entry, so the third is reported. An entry with an empty key is reported
  // too.
  for (const Entry& entry : entries)
    if (FindByKey(entries, entry.Key) != &entry) AppLog::LogError("Mulitple keys found! [" + entry.Key + "]");
}

Ref<RedemptionSequenceStep> RedemptionSequenceTemplate::GetTemplate(const std::string& overrideKey) const {
  // An unknown override key isn't logged; the entry's own sequence is used.
  const RedemptionSequencePair* variant = FindByKey(Overrides, overrideKey);
  return variant ? variant->Sequence : Sequence;
}

Ref<RedemptionSequenceStep> RedemptionTemplateGroup::GetTemplate(const std::string& key,
                                                                 const std::string& overrideKey,
                                                                 const std::string& defaultKey) const {
  // A found entry ends the search even if its sequence is null, so the default isn't tried in that
  // case.
  if (const auto* own = FindByKey(Templates, key)) return own->GetTemplate(overrideKey);
  const std::string missing = "Could not find template[" + key + ", " + overrideKey + "], ";
  if (!defaultKey.empty()) AppLog::LogWarning(missing + "loading default[" + defaultKey + "]");
  // The override key is applied to the default entry too, so an unknown key can still get a
  // variant.
  if (const auto* usual = FindByKey(Templates, defaultKey)) return usual->GetTemplate(overrideKey);
  AppLog::LogError(missing + "default[" + defaultKey + "]");
  return {};
}

void RedemptionTemplateGroup::ReportRepeatedKeys() const {
  ReportRepeated(Templates);
  for (const RedemptionSequenceTemplate& entry : Templates) ReportRepeated(entry.Overrides);
}

void RedemptionTemplateFactory::OnCreated() {
  for (const RedemptionCelebrationType type : EnumValues<RedemptionCelebrationType>())
    GetGroup(type).ReportRepeatedKeys();
}

const RedemptionTemplateGroup& RedemptionTemplateFactory::GetGroup(RedemptionCelebrationType type) const {
  using enum RedemptionCelebrationType;
  // clang-format off
  switch (type) {
    case Currency: return currencyTemplates;
    case Container: return containerTemplates;
    case Avatar: return avatarTemplates;
    case Trophy: return trophyTemplates;
    case Summary: return summaryTemplates;
    // Leaves the switch for the return below it, which also serves a value outside the enum.
    case Theme: break;
  }
  // clang-format on
  return themeTemplates;
}

Ref<RedemptionSequenceStep> RedemptionTemplateFactory::Create(RedemptionCelebrationType type,
                                                              const RedemptionCelebrationStepData& data,
                                                              const Ref<SceneObject>& parent) const {
  using Manager = RedemptionCelebrationManager;
  const bool isFlow = type == RedemptionCelebrationType::Theme;
  // Only a theme passes a default key. For the other kinds a missing key gives null and an error
  // at once.
  Ref<RedemptionSequenceStep> original =
      GetGroup(type).GetTemplate(data.Key, data.OverrideKey, isFlow ? Manager::THEME_DEFAULT : "");
  if (!original)
    AppLog::LogError(Format("Could not find template [{0}, {1}][{2}]", data.Key, data.OverrideKey,
                            (isFlow ? "Flow" : std::string(EnumName(type))) + "RedemptionSequence"));
  // A second search, made after the errors are logged: an unknown container key still leaves its
  // trace, then gets the CONTAINER_NONE entry, with the same override key.
  if (!original && type == RedemptionCelebrationType::Container)
    original = containerTemplates.GetTemplate(Manager::CONTAINER_NONE, data.OverrideKey, "");
  return original ? Clone(original, parent) : nullptr;
}
}  // namespace Corvid
