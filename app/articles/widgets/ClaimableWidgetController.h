// ClaimableWidgetController: a reward in an article, which each user can claim once, within its time.
#pragma once
#include "app/articles/widgets/WidgetController.h"
#include "app/net/Owed.h"
#include "app/rewards/Redeemable.h"

namespace Corvid {
class AutoPlayWidgetGroup;
class RedeemableItemPanel;
class TimerView;
struct RedemptionResponseData;

struct WidgetClaimableData {
  std::string Title;
  DateTime ExpirationDate;
  std::optional<DateTime> AvailableAt;
  std::optional<RedeemableData> Redeemable;
};

class ClaimableWidgetController final : public WidgetControllerOf<WidgetClaimableData> {
 public:
  enum class StatusCode { COMING_SOON, UNCLAIMED, ALREADY_CLAIMED, EXPIRED };

  Engine::Event<std::string /*widgetId*/, std::string /*status*/>
      OnClaim;  // whenever the server has told a new status

  // The films that a celebration stops.
  void SetVideoWidgets(std::shared_ptr<AutoPlayWidgetGroup> group) { videoWidgets = std::move(group); }

  void OnCreated() override;

 private:
  void ShowData(const WidgetClaimableData& data) override;
  StatusCode GetWidgetDataStatus(const std::string& text) const;
  void TakeStatus(const std::string& text);
  void SetWidgetClaimableState(StatusCode now);
  void SetWidgetTimerText();

  Task<> OnClaimed();
  Task<> OnGranted(RedemptionResponseData grant);
  Task<bool> UpdateClaimStatus();  // true when it has come
  void OnExpire();
  void OnClaimAvailable();

  Ref<RedeemableItemPanel> redeemableItemPanel;
  Ref<Text> title, claimButtonText;
  Ref<Button> claimButton;
  Ref<TimerView> timer;

  WidgetClaimableData model;
  StatusCode status = StatusCode::EXPIRED;
  Owed newStatus;
  std::shared_ptr<AutoPlayWidgetGroup> videoWidgets;
};
}  // namespace Corvid
