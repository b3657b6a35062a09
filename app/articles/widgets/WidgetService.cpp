/*
 * Makes two calls for claimable widgets: one claims the reward, the other reads the widget's
 * status again. Both answer an empty optional when the call fails, and a failed claim is also
 * passed to ReportFailure with texts for two known codes.
 */
#include "app/articles/widgets/WidgetService.h"

#include "app/net/Call.h"
#include "app/net/Request.h"
#include "app/ui/popups/errors/ReportFailure.h"
#include "engine/base/records/FieldList.h"

namespace Corvid {
namespace {
constexpr char CLAIM_WIDGET_ENDPOINT[] = "articles://claimable_widget_instances/claim";
constexpr char CLAIM_WIDGET_INFO[] = "articles://articles/widget_info";
constexpr int CLAIM_FAILED_VENZO_ERROR_CODE = 13800, ALREADY_CLAIMED_VENZO_ERROR_CODE = 13801;

struct ClaimWidgetRefreshRequest : Request {
  std::string WidgetId;
};
struct ClaimableWidgetUpdateData {
  std::optional<WidgetData> WidgetUpdate;
};
}  // namespace

RECORD(ClaimWidgetRefreshRequest, FIELD(WidgetId, "widget_id"), BASE(Request))
RECORD(ClaimableWidgetUpdateData, FIELD(WidgetUpdate, "widget"))

Task<std::optional<ClaimedReward>> WidgetService::ClaimAsync(std::string widgetId) {
  // The id is a parameter by value because a coroutine may outlive its caller's string while it
  // waits.
  Request request;
  request.AddFilter("widget_id", widgetId);
  auto reply = co_await Call<RedemptionResponseData>(Adds(CLAIM_WIDGET_ENDPOINT), request);
  if (reply) co_return ClaimedReward{std::move(*reply.Data)};
  ReportFailure(reply, {{ALREADY_CLAIMED_VENZO_ERROR_CODE, "Error/ALREADY_CLAIMED_REWARDS"},
                        {CLAIM_FAILED_VENZO_ERROR_CODE, "Error/CLAIM_WIDGET_ERROR"}});
  co_return std::nullopt;
}

Task<std::optional<WidgetData>> WidgetService::RefreshClaimStatus(std::string widgetId) {
  ClaimWidgetRefreshRequest request;
  request.WidgetId = std::move(widgetId);
  // Just these two fields are asked for, so the answer serves to update a widget's status, not to
  // replace its whole record.
  request.AddSelect("id");
  request.AddSelect("status");
  auto reply = co_await Call<ClaimableWidgetUpdateData>(Asks(CLAIM_WIDGET_INFO), request, {},
                                                        "Fetching whether a reward was claimed");
  // None stands both for a failed call and for a reply that holds no widget.
  co_return reply ? std::move(reply.Data->WidgetUpdate) : std::nullopt;
}
}  // namespace Corvid
