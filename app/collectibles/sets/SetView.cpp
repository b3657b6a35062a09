/*
 * Fills the view of one set with its name, picture, description and date of last change.
 * Initialize may run again on the same view with another set, so its steps overwrite or clear what
 * the former set left.
 */
#include "app/collectibles/sets/SetView.h"

#include "app/collectibles/sets/SetModel.h"
#include "app/core/config/ConfigManager.h"
#include "app/core/config/URLs.h"
#include "app/net/pictures/TextureFetchAsync.h"
#include "app/ui/formatting/UIUtility.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {
COMPONENT(SetView, FIELD(date), FIELD(description), FIELD(textureFetch), BASE(SetLevelView))

void SetView::Initialize(const SetModel& set) {
  ShowLevel(set, set.name);
  SetImage(set.image);
  SetDescription(set.Description);
  // An unreleased set, or one whose date is still DateTime::Least(), shows no date.
  date.Show(set.IsReleased() && set.lastModified != DateTime::Least());
  if (date) date->SetTerm("Sets/MODIFIED_AT", UIUtility::FormatToDateAndTimeEST(set.lastModified));
}

void SetView::SetImage(const std::string& name) {
  // A set without a picture gives back the former one, which would otherwise stay in a reused row.
  if (!textureFetch || name.empty()) return Cleanup();
  textureFetch->Init(URLs::GetSetCollectionImageUrl(name));
  Forget(textureFetch->Fetch());
}

void SetView::SetDescription(const std::string& text) {
  if (!description) return;
  // With the setting off, an empty description is written as it is, which clears the former text.
  if (text.empty() && ConfigManager::Get(ConfigSection::UI, "ShowDefaultSetDescription", true))
    description->SetTerm("Sets/DEFAULT_SET_DESC");
  else
    description->SetText(text);
}

void SetView::SetDescriptionVisible(bool visible) {
  description.Show(visible);
}

void SetView::Cleanup() {
  if (textureFetch) textureFetch->Cleanup();
}
}  // namespace Corvid
