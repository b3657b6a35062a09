/*
 * Shows a row for each offer and lets a tap complete it. Present clones the rows, waits for the
 * popup to close, and then for the completions still under way. Each row runs its own Complete, so
 * several may wait for the sandbox at the same time.
 */
#include "app/services/ads/local/OfferWallPopup.h"

#include "app/net/Call.h"
#include "app/ui/kit/Working.h"
#include "engine/base/records/FieldList.h"
#include "engine/base/text/Format.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace Corvid {
RECORD(WallOffer, FIELD(Id, "id"), FIELD(Title, "title"), FIELD(Assignment, "task"), FIELD(Coins, "coins"))
COMPONENT(OfferRow, FIELD(titleText), FIELD(taskText), FIELD(payText), FIELD(payButton))
COMPONENT(OfferWallPopup, FIELD(rowTemplate), FIELD(closeButton))

struct OfferRequest {
  std::string OfferId;
};
RECORD(OfferRequest, FIELD(OfferId, "offer_id"))

void OfferRow::Initialize(WallOffer value) {
  offer = std::move(value);
  titleText->SetText(offer.Title);
  taskText->SetText(offer.Assignment);
  payText->SetText(Format("{0:N0}", offer.Coins));
  // Kept in a field, so that OnClose can tell whether the request is still running.
  payButton->Clicked.Add(this, [this] { completion = Complete(); });
  Show(true);
}

Task<> OfferRow::Complete() {
  const Ref<Working> working = payButton->GetObject()->Get<Working>();
  working->SetOn(true);
  const auto reply = co_await Call<>(Adds("outside://offer_completed"), OfferRequest{offer.Id});
  // The popup may have closed during the request, and the row's texts and button must not be
  // touched then.
  if (IsGone()) co_return;
  working->SetOn(false);
  taskText->SetTerm(reply ? "Services/OFFER_PAID" : "Services/OFFER_FAILED");
  // After a failure the button stays for another try. A paid offer loses it.
  payButton.Show(!reply);
}

Task<> OfferWallPopup::Present(std::vector<WallOffer> offers) {
  for (const WallOffer& offer : offers) rows.emplace_back(Clone(rowTemplate))->Initialize(offer);
  Wire(closeButton, &OfferWallPopup::OnClose);
  co_await closed.Answer();
  co_await AllOf(completions);
}

void OfferWallPopup::OnClose() {
  // Gathered before Close, because closing lets Present go on to wait for this list. Rows that
  // were never tapped or are already answered add nothing.
  for (const Ref<OfferRow>& row : rows)
    if (!row->GetCompletion().IsDone()) completions.push_back(row->GetCompletion());
  Close();
}
}  // namespace Corvid
