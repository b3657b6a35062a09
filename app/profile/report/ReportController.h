// ReportController: the form by which another collector is reported: one reason or more, and perhaps a note.
//
//   PopupManager::Instance()->ReportPopup(profileId);
#pragma once
#include "app/Corvid.h"
#include "app/profile/report/ReportModel.h"
#include "app/ui/popups/choosers/VirtualKeyboardResponsivePopup.h"

namespace Corvid {
class ReportView;

struct ReportTemplateModel {
  std::vector<std::string> Reason;  // in the order they were ticked
  std::string AdditionalInfo, ProfileID;
};

class ReportController final : public VirtualKeyboardResponsivePopup {
 public:
  void Init(std::string profileID);

 private:
  void OnCreated() override;
  void OnReasonChanged(ReportModel::Reason reason, bool isTicked);
  void OnInputValueChanged(const std::string& text);
  void OnAdditionalInfoEndEditingHandler(const std::string& text) { reportModel.AdditionalInfo = text; }
  void OnSendClickedHandler();
  void OnSendFailed();
  void OnCancel() { Close(); }
  void OnRulesClickedHandler();

  Ref<ReportView> reportView;
  ReportTemplateModel reportModel;
  int charLimit = 0;
};
}  // namespace Corvid
