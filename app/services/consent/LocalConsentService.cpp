/*
 * Answers consent questions from the device's preferences, for categories read from a settings
 * asset. Start has to come first: it loads center, which the texts, the subgroup alignment and
 * AcceptAll all read. SetConsent only collects answers in changes; SaveChanges writes them under
 * keys that contain the current subject, and GetConsent sees just what was written.
 */
#include "app/services/consent/LocalConsentService.h"

#include "app/core/text/TermLookup.h"
#include "engine/device/Preferences.h"
#include "engine/scene/Assets.h"

namespace Corvid {
// Wraps a finished result in a task. Start itself is no coroutine, so its work is done by the time
// it returns.
static Task<IConsentService::StartResult> Started(IConsentService::StartResult result) {
  co_return result;
}

Task<IConsentService::StartResult> LocalConsentService::Start(Parameters parameters) {
  const auto authored = Asset<PreferenceCenterData>("settings/PreferenceCenter");
  if (!authored) return Started({.Error = "settings/PreferenceCenter can't be read"});
  center = *authored;
  // The user must be set before the groups are checked below, since the preference keys contain
  // the subject.
  for (const auto& [name, value] : parameters)
    if (name == "identifier") SetDataSubject(value);
  const auto isAnswered = [this](const ConsentGroupData& group) {
    return GetConsent(group.CustomGroupId).has_value();
  };
  // One answered group is enough to keep the banner away. With no groups at all, none_of is true
  // and the banner is asked for.
  return Started({.ShouldShowBanner = std::ranges::none_of(center.Groups, isAnswered)});
}

void LocalConsentService::SetDataSubject(const std::string& identifier) {
  // Unsaved answers belong to the previous user and are dropped; setting the same user again keeps
  // them.
  if (std::exchange(subject, identifier) != identifier) DiscardChanges();
}

PreferenceCenterData LocalConsentService::GetPreferenceCenterData() const {
  const auto translate = [](auto&... terms) { ((terms = TermLookup::Get(terms)), ...); };
  // Only this copy is translated. center keeps its terms, so a later call can look them up in
  // another language.
  PreferenceCenterData data = center;
  translate(data.TitleText, data.DescriptionText, data.PurposeListTitleText, data.AcceptAllButtonText,
            data.RejectAllButtonText, data.SavePreferencesButtonText);
  for (ConsentGroupData& group : data.Groups) translate(group.GroupName, group.GroupDescription);
  return data;
}

std::string LocalConsentService::KeyOf(const std::string& categoryId) const {
  // Subject "u7" and category "ads" give "consent.u7.ads".
  return "consent." + subject + "." + categoryId;
}

std::optional<bool> LocalConsentService::GetConsent(const std::string& categoryId) const {
  if (!Preferences.Has(KeyOf(categoryId))) return {};
  return Preferences.GetInt(KeyOf(categoryId)) == 1;
}

void LocalConsentService::Store(const std::string& categoryId, bool isGiven) {
  Preferences.SetInt(KeyOf(categoryId), isGiven ? 1 : 0);
}

void LocalConsentService::SaveChanges() {
  const std::map<std::string, bool> saved = std::exchange(changes, {});
  for (const auto& [id, isGiven] : saved) Store(id, isGiven);
  // Aligning waits until all answers are stored, so a parent is compared with the final values of
  // subgroups saved along with it.
  for (const auto& [id, isGiven] : saved) AlignSubgroups(id);
  Happened.Raise("ConsentSaved");
}

// A group is on exactly when all below it are. The profile knows only the groups, so they have the last word.
void LocalConsentService::AlignSubgroups(const std::string& parentId) {
  std::vector<std::string> subgroups;
  for (const ConsentGroupData& group : center.Groups)
    if (group.Parent == parentId) subgroups.push_back(group.CustomGroupId);
  const bool isGiven = GetConsent(parentId) == true;
  const bool areAllGiven =
      std::ranges::all_of(subgroups, [this](const std::string& id) { return GetConsent(id) == true; });
  // A parent that is on with subgroups on and off differs from "all given", so both become on. A
  // parent that is off with one of two on already agrees, and that one stays on. Without
  // subgroups, nothing is stored.
  if (isGiven == areAllGiven) return;
  for (const std::string& id : subgroups) Store(id, isGiven);
}

void LocalConsentService::AnswerAll(bool isGiven) {
  // Rejecting still stores true for groups that are always active.
  for (const ConsentGroupData& group : center.Groups)
    SetConsent(group.CustomGroupId, isGiven || group.IsAlwaysActive());
  SaveChanges();
}
}  // namespace Corvid
