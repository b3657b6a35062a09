/*
 * Sorts a failed call into one ServerErrorType. What the backend says in its answer comes first;
 * the transfer's own error, status and body decide only when that answer holds no refusal.
 * GetLatestErrorType sends the latest recorded failure down the same path, so a caller without an
 * answer arrives at the same kind. WordsFor then looks up what the user reads for a kind, while
 * Text is for the log alone.
 */
#include "app/ui/popups/errors/ServerErrors.h"

#include "app/core/text/TermLookup.h"
#include "app/core/time/DateTimeUtility.h"
#include "app/net/ErrorCodes.h"
#include "app/net/LatestFailure.h"
#include "app/net/NetworkUtility.h"
#include "engine/base/text/Format.h"

namespace Corvid {
using enum ServerErrorType;

std::optional<ServerErrorMessage> GetVenzoErrorMessage(const Response& response) {
  if (!response.Error) return std::nullopt;
  const std::string text = response.Error->CustomMessage + " - " + response.Error->Reason;
  // The code is compared before the message, so an answer that matches both counts as maintenance.
  if (response.Error->VenzoCode == ErrorCodes::MAINTENANCE_MODE)
    return {{UNDER_MAINTENANCE, "Under maintenance // " + text}};
  if (response.Error->CustomMessage == ErrorCodes::TOO_LATE_MESSAGE)
    return {{CLOCK_ERROR, "Clock error // " + text}};
  return {{GENERAL_ERROR, text}};
}

ServerErrorMessage GetGeneralErrorMessage(const ResponseInfo& result) {
  const IWebRequestInfo& info = result.Info;
  if (info.Error.empty()) {
    // A status without a Response means that something came back but couldn't be read. Status 0,
    // or a Response that holds no refusal, leaves nothing more exact to say.
    const bool wasAnswered = info.ResponseCode != 0;
    return {GENERAL_ERROR,
            wasAnswered && !result.Response ? "Failed to parse the response" : "Unknown error"};
  }
  // Neither a status nor a body: the server was never heard. A body with status 0 goes on and ends
  // as NO_INTERNET below, with its length in the log.
  if (info.Text.empty() && info.ResponseCode == 0) return {NO_INTERNET, "Can't connect - " + info.Error};

  // The older servers tell by their status what the current one tells in its answer.
  const bool isOlder = info.Server != Server::Brantle;
  if (isOlder && info.ResponseCode == ErrorCodes::MAINTENANCE_OR_UPDATE)
    return {UNDER_MAINTENANCE, Format("{0} - Under maintenance // {1}", info.ResponseCode, info.Error)};
  if (isOlder && info.ResponseCode == ErrorCodes::FORBIDDEN &&
      (Contains(info.Text, "Check your time.", Case::Exact) || IsTimestampInvalid(info.Text)))
    return {CLOCK_ERROR, Format("{0} - Clock error // {1}", info.ResponseCode, info.Error)};
  // A 200 whose transfer still ended in an error thus counts as a lost connection, a 500 as a
  // general error.
  const bool wasCutOff = info.ResponseCode < ErrorCodes::BAD_REQUEST;  // the server itself has found no fault
  // Any body may hold a token or echo a password: only its length is told.
  return {wasCutOff ? NO_INTERNET : GENERAL_ERROR,
          Format("{0} - {1} // {2} bytes", info.ResponseCode, info.Error, info.Text.size())};
}

ServerErrorMessage GetErrorMessage(const ResponseInfo& result) {
  auto refusal = result.Response ? GetVenzoErrorMessage(*result.Response) : std::nullopt;
  if (refusal) return *std::move(refusal);
  ServerErrorMessage error = GetGeneralErrorMessage(result);
  // Only the type changes; the text still tells what went wrong. A refusal has returned above, so
  // an addition that the backend turned down never counts as unanswered.
  if (result.Does == Deed::Adds && result.IsUnanswered()) error.Type = UNANSWERED;
  return error;
}

ServerErrorMessage GetErrorMessage(const Response& response) {
  return GetVenzoErrorMessage(response).value_or(ServerErrorMessage{GENERAL_ERROR, "Unknown error"});
}

ServerErrorType GetLatestErrorType() {
  // Without a connection the recorded failure isn't looked at.
  if (!NetworkUtility::IsInternetReachable()) return NO_INTERNET;
  const std::optional<ResponseInfo> failure = LatestFailure::Find();
  return failure ? GetErrorMessage(*failure).Type : GENERAL_ERROR;
}

PopupData WordsFor(ServerErrorType type) {
  static constexpr struct {
    const char *Title, *Message;
  } WORDINGS[] = {{"Common/Error", "Common/MSG_APP_ENCOUNTERED_ERROR"},
                  {"Common/No Connection", "Common/Cannot Connect"},
                  {"Common/MAINTENANCE_TITLE", "Common/MAINTENANCE_BODY"},
                  {"Common/CLOCK_ERROR", "Common/MSG_CLOCK_ERROR"},
                  {"Common/UNANSWERED", "Common/MSG_UNANSWERED"}};  // in the order of ServerErrorType
  // The enum's value is the row, so a new kind needs its wording at the same place in the table.
  const auto& wording = WORDINGS[size_t(type)];
  return {.title = TermLookup::Get(wording.Title), .message = TermLookup::Get(wording.Message)};
}

static constexpr size_t SECONDS_DIGITS = 10, MILLISECONDS_DIGITS = 13;

// A stamp is a number behind its key that has as many digits as seconds or milliseconds since 1970.
static std::string_view ReadStamp(std::string_view afterKey) {
  static constexpr std::string_view BLANKS = " \n", ENDS = ", \n}]";
  const size_t colon = afterKey.find_first_not_of(BLANKS);
  if (colon == afterKey.npos || afterKey[colon] != ':') return {};
  const size_t begin = afterKey.find_first_not_of(BLANKS, colon + 1);
  // If only blanks follow the colon, begin is npos and end becomes npos too, which the next line
  // turns away.
  const size_t end = afterKey.find_first_not_of("0123456789", begin);
  // A number that runs to the end of the text may be cut off, so it doesn't count. Neither does
  // 1700000000.5 or a quoted number, as a point or a quote isn't among the ENDS.
  if (end == afterKey.npos || ENDS.find(afterKey[end]) == ENDS.npos) return {};
  const size_t digits = end - begin;
  return digits == SECONDS_DIGITS || digits == MILLISECONDS_DIGITS ? afterKey.substr(begin, digits) : "";
}

bool IsTimestampInvalid(std::string_view json) {
  static constexpr std::string_view KEY = "\"timestamp\"";
  static constexpr std::int64_t MOST_SECONDS_AHEAD = 120;
  std::vector<std::string> stamps;
  for (size_t at = json.find(KEY); at != json.npos; at = json.find(KEY, at + 1))
    if (const auto stamp = ReadStamp(json.substr(at + KEY.size())); !stamp.empty())
      stamps.emplace_back(stamp);
  // With several stamps it is unclear which one tells the server's time, so they give no verdict,
  // just like none.
  if (stamps.size() != 1) return false;

  const std::int64_t perSecond = stamps[0].size() == SECONDS_DIGITS ? 1 : 1000;
  // The clock is brought to the stamp's unit: 1700000000500 ms becomes 1700000000 for a stamp of
  // 10 digits and stays as it is for one of 13. A stamp of 1700000121 is then 121 seconds ahead
  // and invalid, while 1700000120 still passes.
  const auto now = std::int64_t(DateTimeUtility::GetMillisecondsSinceEpoch()) * perSecond / 1000;
  return std::stoll(stamps[0]) - now > MOST_SECONDS_AHEAD * perSecond;
}
}  // namespace Corvid
