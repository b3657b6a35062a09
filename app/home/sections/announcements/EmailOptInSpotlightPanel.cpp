/*
 * Wires up a panel with one page, whose two answers run the same steps: report the choice through
 * the record, post it in the background, then dismiss. The local setting follows only when the
 * post has succeeded.
 */
#include "app/home/sections/announcements/EmailOptInSpotlightPanel.h"

#include "app/core/log/AppLog.h"
#include "app/core/settings/AppSettings.h"
#include "app/settings/EmailSettings.h"
#include "engine/scene/ComponentTable.h"

namespace Corvid {
COMPONENT(EmailOptInSpotlightPanel, FIELD(frontPage))

// No method of the panel, which is gone as soon as the user has answered.
static Task<> PostChoice(bool isOptedIn) {
  if (co_await PostEmailOptInChoice(isOptedIn))
    AppSettings::SetValueForSetting(AppSettings::RECEIVE_EMAILS_ENABLED, isOptedIn);
}

void EmailOptInSpotlightPanel::Init(const std::shared_ptr<AnnouncementSpotlightData>& record) {
  const auto model = std::dynamic_pointer_cast<const EmailOptInModel>(record->Data);
  if (!model) return AppLog::LogError("Trying to initialize Email Opt In with invalid data!");
  id = model->Id;
  const auto answer = [this, record](bool isOptedIn) -> Handler<void()> {
    // The inner lambda carries its own copies of id and record, so none of its steps reads a
    // member of the panel.
    return {this, [id = id, record, isOptedIn] {
              (isOptedIn ? record->OnPositiveAction : record->OnNegativeAction)(id, int(Page::Front));
              Forget(PostChoice(isOptedIn));
              record->OnDismiss(id);
            }};
  };
  frontPage->Init(model->GetFrontPage(), answer(true), answer(false), AnnouncementSpotlightPage::Type::Exit,
                  {this, [id = id, record] { record->OnDismiss(id); }});
  // Needs id, under which the page was saved. Any saved page other than 0 would hide frontPage.
  SetToCurrentState();
}
}  // namespace Corvid
