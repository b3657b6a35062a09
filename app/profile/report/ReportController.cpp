/*
 * Runs the report form from opening to the server's answer. Init sets the reported profile and the
 * length limit, the toggles and the text field fill reportModel as the user works, and the send
 * button passes its contents to ReportService. The callbacks report the outcome, then close the
 * form on success or make it usable again on failure.
 */
#include "app/profile/report/ReportController.h"

#include "app/core/config/ConfigManager.h"
#include "app/core/text/TermLookup.h"
#include "app/profile/report/ReportService.h"
#include "app/profile/report/ReportView.h"
#include "app/services/AnalyticsManager.h"
#include "app/services/browser/WebBrowserView.h"
#include "app/ui/kit/Working.h"
#include "app/ui/popups/PopupOpening.h"
#include "app/ui/popups/errors/ReportFailure.h"
#include "engine/base/text/Format.h"
#include "engine/base/text/Text.h"
#include "engine/scene/ComponentTable.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/TextInput.h"
#include "engine/ui/controls/Toggle.h"

namespace Corvid {
// OnRulesClickedHandler is listed by name because OnCreated doesn't wire it to a control.
COMPONENT(ReportController, FIELD(reportView), METHOD(OnRulesClickedHandler),
          BASE(VirtualKeyboardResponsivePopup))

Ref<ReportController> PopupManager::ReportPopup(std::string profileID) {
  const Ref<ReportController> form = Make<ReportController>(reportPopup);
  form.Try(&ReportController::Init, std::move(profileID));
  return form;
}

void ReportController::OnCreated() {
  using enum ReportModel::Reason;
  const std::pair<Ref<Toggle>, ReportModel::Reason> reasons[] = {
      {reportView->userImage, image}, {reportView->bullying, bully},    {reportView->spam, spam},
      {reportView->scamTalk, scam},   {reportView->hateSpeech, speech}, {reportView->other, other}};
  // One handler serves the six toggles. The reason is captured by value, as the callback outlives
  // the loop.
  for (const auto& [toggle, reason] : reasons)
    toggle->Changed.Add(this, [this, reason](bool isTicked) { OnReasonChanged(reason, isTicked); });
  Listen(reportView->inputField->Changed, &ReportController::OnInputValueChanged);
  // The note is stored when the field loses focus; typing itself just updates the counter.
  Listen(reportView->inputField->FocusLost, &ReportController::OnAdditionalInfoEndEditingHandler);
  Wire(reportView->cancelButton, &ReportController::OnCancel);
  Wire(reportView->reportButton, &ReportController::OnSendClickedHandler);
}

void ReportController::Init(std::string profileID) {
  static constexpr int DEFAULT_LIMIT = 256;
  reportModel.ProfileID = std::move(profileID);
  // The configured limit wins, and 256 is the fallback. The counter and the field must get the
  // same number.
  charLimit = ConfigManager::Get(ConfigSection::UI, "ReportUserCharacterLimit", DEFAULT_LIMIT);
  reportView->inputCharCountText->SetTerm("Social/COMMENT_CHARACTER_LIMIT", charLimit);
  reportView->inputField->SetLimit(charLimit);
}

void ReportController::OnReasonChanged(ReportModel::Reason reason, bool isTicked) {
  // The enumerator's name is what the server receives, such as "bully", so renaming one changes
  // the request.
  const std::string word(EnumName(reason));
  // Erasing first keeps each reason in the list at most once. Ticking spam, then scam, then spam
  // off and on again gives scam, spam.
  std::erase(reportModel.Reason, word);
  if (isTicked) reportModel.Reason.push_back(word);
}

void ReportController::OnInputValueChanged(const std::string& text) {
  // Counted in UTF-16 units: with a limit of 256, five letters and an emoji of two units leave
  // 249.
  reportView->inputCharCountText->SetText(
      Format("{0} {1}", TermLookup::Get("Social/CHARACTERS_REMAINING"), charLimit - int(Utf16Length(text))));
}

// The user hears how the report ended, also when the form was closed meanwhile.
void ReportController::OnSendClickedHandler() {
  if (reportModel.Reason.empty()) {
    PopupManager::Instance()->Instantiate(TermLookup::Get("Common/Reason To Report"));
    return;
  }
  reportView->sending->SetOn(true);
  // The callbacks hold a reference to the form instead of using this, since it may be closed
  // before the answer comes. The messages don't depend on it, and Try guards the calls that do.
  const Ref<ReportController> form = this;
  const auto thank = [form] {
    PopupManager::Instance()->Instantiate(TermLookup::Get("Common/Report Received"),
                                          TermLookup::Get("Common/Thank You"));
    AnalyticsManager::TrackEvent(AnalyticsConstants::OPP_REPORT);
    form.Try(&ReportController::Close);
  };
  const auto apologise = [form](const ResponseInfo& reply) {
    ReportFailure(reply);
    form.Try(&ReportController::OnSendFailed);
  };
  ReportService::Instance()->ReportRequest(reportModel.ProfileID, reportModel.AdditionalInfo,
                                           reportModel.Reason, thank, apologise);
}

void ReportController::OnSendFailed() {
  // The ticks and the note stay in reportModel, so the user can send again.
  reportView->sending->SetOn(false);
}

void ReportController::OnRulesClickedHandler() {
  WebBrowserView::LaunchURL(TermLookup::Get("Profiles/Rules URL"));
}
}  // namespace Corvid
