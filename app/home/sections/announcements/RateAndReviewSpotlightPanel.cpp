/*
 * Runs a flow of three pages in which a change of page is saved before it is shown, so that a
 * panel opened again resumes there. Init builds the handlers, hands them to the pages and then
 * shows the saved page.
 */
#include "app/home/sections/announcements/RateAndReviewSpotlightPanel.h"

#include "app/core/log/AppLog.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(RateAndReviewSpotlightPanel, FIELD(frontPage), FIELD(loveItPage), FIELD(hateItPage))

void RateAndReviewSpotlightPanel::Init(const std::shared_ptr<AnnouncementSpotlightData>& record) {
  const auto data = std::dynamic_pointer_cast<RateAndReviewSpotlightData>(record);
  const auto model = std::dynamic_pointer_cast<const RateAndReviewModel>(record->Data);
  if (!data || !model) return AppLog::LogError("Trying to initialize rate and review with invalid data!");
  id = model->Id;
  using Action = Handler<void()>;
  using Type = AnnouncementSpotlightPage::Type;
  // Going back is saved as well: leadTo(Page::Front) stores 0, so the next opening starts with the
  // question again.
  const auto leadTo = [this](Page page) { return Action(this, [this, page] { SetState(int(page)); }); };
  const Action dismiss(this, [data, id = id] { data->OnDismiss(id); });
  const Action rate(this, [data, id = id] { data->OnRateAndReview(id); });
  // The answer is reported with Page::Front, the page it was given on, although SetState has
  // already moved the panel on to LoveIt.
  const Action like(this, [this, data] {
    SetState(int(Page::LoveIt));
    data->OnPositiveAction(id, int(Page::Front));
  });
  const Action dislike(this, [this, data] {
    SetState(int(Page::HateIt));
    data->OnNegativeAction(id, int(Page::Front));
  });
  frontPage->Init(model->GetFrontPage(), like, dislike, Type::Exit, dismiss);
  loveItPage->Init(model->GetLoveItPage(), rate, dismiss, Type::Back, leadTo(Page::Front));
  hateItPage->Init(id, model->GetFeedbackData(), rate, data->OnSendFeedback, Type::Back, leadTo(Page::Front));
  SetToCurrentState();
}

// Page 1 shows loveItPage alone. A number outside 0 to 2 hides all three.
void RateAndReviewSpotlightPanel::UpdateState(int page) {
  frontPage.Show(page == int(Page::Front));
  loveItPage.Show(page == int(Page::LoveIt));
  hateItPage.Show(page == int(Page::HateIt));
}
}  // namespace Corvid
