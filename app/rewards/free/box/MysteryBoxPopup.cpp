/*
 * Shows the sets that the next mystery box may draw from, over a countdown to it. The details come
 * from what MysteryBoxManager has already fetched, while the title and the time come from the
 * spotlight data. Each set becomes a MysteryBoxDetailController, whose selection callback leads
 * back to OpenSet.
 */
#include "app/rewards/free/box/MysteryBoxPopup.h"

#include "app/collectibles/sets/SetCollectionManager.h"
#include "app/core/text/TermLookup.h"
#include "app/home/sections/RewardSpotlightData.h"
#include "app/rewards/free/box/MysteryBoxDetailController.h"
#include "app/rewards/free/box/MysteryBoxManager.h"
#include "app/ui/formatting/UIUtility.h"
#include "app/ui/popups/PopupOpening.h"
#include "engine/base/Time.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"

namespace Corvid {
COMPONENT(MysteryBoxPopup, FIELD(countdownRoot), FIELD(countdownTimer), FIELD(title), FIELD(description),
          FIELD(disclaimerText), FIELD(setDetailEntry), FIELD(noSetsFound), BASE(CancellablePopup))

Ref<MysteryBoxPopup> PopupManager::InstantiateMysteryBoxPopup(const MysteryBoxRewardSpotlightData& data) {
  return Open<MysteryBoxPopup>(mysteryBoxPopup, data);
}

void MysteryBoxPopup::Initialize(const MysteryBoxRewardSpotlightData& mysteryData) {
  // Nothing is fetched here. If the manager holds no details, an empty model takes their place,
  // and the popup shows noSetsFound and an empty description.
  const auto details =
      MysteryBoxManager::Instance()->GetNextMysteryBoxDetails().value_or(MysteryBoxDetailModel());
  title->SetText(mysteryData.GetSpotlightTitle());
  description->SetText(details.Description);
  disclaimerText->SetText(
      TermLookup::Get("Common/MYSTERYBOX_POPUP_CONTENTS", TermLookup::Get("Claim/Mystery Box")));
  disclaimerText.Show(!details.Summaries.empty());
  noSetsFound.Show(details.Summaries.empty());
  CountdownToClaimable(mysteryData.NextClaimableTime);

  entries = TemplateList(setDetailEntry);
  entries.Resize(int(details.Summaries.size()), [&](const Ref<MysteryBoxDetailController>& entry, int i) {
    const MysteryBoxDetailSummaryModel& summary = details.Summaries[size_t(i)];
    // The summary is captured by value because details is a local that is gone by the time the
    // user taps.
    entry->Initialize(summary, {this, [this, summary] { OpenSet(summary); }});
  });
}

void MysteryBoxPopup::CountdownToClaimable(DateTime claimableTime) {
  // Decides the first view: a time that has already passed leaves the countdown hidden from the
  // start.
  countdownRoot.Show(claimableTime > UtcNow());
  // The first callback rewrites the remaining time, and the second hides the countdown once it has
  // run out, with the popup still open.
  countdown.Until(
      claimableTime, [this](TimeSpan left) { countdownTimer->SetText(UIUtility::FormatTimeDisplay(left)); },
      [this] { countdownRoot.Show(false); });
}

void MysteryBoxPopup::OpenSet(const MysteryBoxDetailSummaryModel& summary) {
  Forget(SetCollectionManager::OpenSetDetails({}, summary.SetID));
  Close();
}
}  // namespace Corvid
