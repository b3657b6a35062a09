// What the operations on contests share: their run, how a failed call becomes one of their results, and how
// the user's entries in certain contests are found.
#pragma once
#include <algorithm>
#include <span>

#include "app/contests/ContestRecords.h"
#include "app/net/Call.h"
#include "app/net/ServiceResult.h"
#include "engine/base/Queue.h"
#include "engine/base/Time.h"

namespace Corvid {
// One run of an operation:
//
//   ContestOperation operation("GetContestScoringInfo");
//   const auto made = co_await operation.Make(std::move(entries), MakeScoringInfo);
//   co_return operation.Succeeded(Result{made.front(), SUCCESS}, token);
class ContestOperation {
 public:
  explicit ContestOperation(const char* name) : name(name) {}

  // Turns each record of an answer into what `make` makes of it, on the worker pool.
  template <class Record, class Maker>
  auto Make(std::vector<Record> records, Maker make) {
    responseTime = RealTime();
    return Background([records = std::move(records), make = std::move(make)] {
      std::vector<std::invoke_result_t<Maker, const Record&>> made;
      for (const Record& record : records) made.push_back(make(record));
      return made;
    });
  }

  // The debug mode logs how long the operation took.
  template <class Result>
  Result Succeeded(Result result) const {
    LogSuccessResult();
    return result;
  }
  // Answers CANCELLED when nobody wants the result any more.
  template <class Result>
  Result Succeeded(Result result, const std::stop_token& token) const {
    if (token.stop_requested()) return {.Code = decltype(Result::Code)::CANCELLED};
    return Succeeded(std::move(result));
  }

 private:
  void LogSuccessResult() const;

  const char* name;
  double startTime = RealTime();
  std::optional<double> responseTime;  // when the answer had come, and the result was still to be made
};

// A server's own code, and what it means to an operation.
template <class ResultCode>
struct ContestRefusal {
  int ServerCode;
  ResultCode Means;
};

// Makes a result of a failed reply. One that was cancelled has no text.
template <class Result, class ResultCode = decltype(Result::Code)>
Result Refused(const ResponseInfo& reply, const std::string& text,
               std::type_identity_t<std::span<const ContestRefusal<ResultCode>>> refusals = {}) {
  Result result{.Code = reply.CodeAs<ResultCode>()};
  if (!reply.IsCancelled()) result.Message = text + reply.Message;
  for (const auto& [code, means] : refusals)
    if (reply.ErrorCode == code) result.Code = means;
  return result;
}

// Passes on the failure of one operation as that of another which needed it.
template <class Result, class Other>
Result Passed(const Other& failure, const std::string& text = {}) {
  using ResultCode = decltype(Result::Code);
  Result result{.Code = ParseEnum<ResultCode>(EnumName(failure.Code)).value_or(ResultCode::UNKNOWN_ERROR)};
  if (!failure.Message.empty()) result.Message = text + failure.Message;
  return result;
}

template <class Entry>
struct ContestInstancesDTO {
  std::vector<Entry> Instances;
  TEMPLATE_FIELDS(ContestInstancesDTO, FIELD(Instances, "contest_instances"))
};

// The user's entries in all of these contests, or else why not. Cancelled contests count too: screens tell of
// them.
template <class Entry, class ResultCode>
Task<ServiceResult<std::vector<Entry>, ResultCode>> FindEntries(
    std::vector<std::string> contestIds, std::string failure, std::stop_token token,
    ContestState earliest = ContestState::ENROLLING) {
  using Result = ServiceResult<std::vector<Entry>, ResultCode>;
  if (contestIds.empty()) co_return Result{.Message = "The contest list cannot be empty"};
  SimpleRequest request;
  request.SelectFields = SelectEntryFieldsOf<Entry>();
  request.FilterFields["contest_definition_id"] = boost::json::value_from(contestIds);
  auto reply = co_await Call<ContestInstancesDTO<Entry>>(Asks("contests://contest_instances/find_instances"),
                                                         request, token);
  if (!reply) co_return Refused<Result>(reply, failure);

  Result result{std::move(reply.Data->Instances), ResultCode::SUCCESS};
  std::erase_if(result.Value, [=](const Entry& entry) { return entry.GetState() < earliest; });
  if (result.Value.size() == contestIds.size()) co_return result;
  co_return Result{
      .Code = ResultCode::NOT_EXISTS,
      .Message = contestIds.size() == 1
                     ? "The contests you are trying to get do not exist or you have not joined it"
                     : "Some contest you are trying to get does not exist or you have not joined them"};
}
}  // namespace Corvid
