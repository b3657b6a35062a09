// ResponseInfo: all that is known of a finished request but its data. Reply adds those.
#pragma once
#include "app/net/Endpoint.h"
#include "app/net/GeneralResponseCode.h"
#include "app/net/Response.h"
#include "app/net/Server.h"

namespace Corvid {
// The outcome of one transfer.
struct IWebRequestInfo {
  Corvid::Server Server = Corvid::Server::Brantle;
  std::string Text;   // the body as it came: it may hold tokens, so never log it
  std::string Error;  // empty on success
  bool IsHttpError = false, IsNetworkError = false;
  std::int64_t ResponseCode = 0;  // the HTTP status; 0 when nothing came
  std::string Url;
  bool WasOffline = false;  // there was no network to send it by
};

// What the validators make of an answer.
struct ValidationResponse {
  bool Invalid = false, Resend = false;

  void TagAsInvalid() { Invalid = true; }
  void TagAsRequiresResend() { Resend = true; }
};

struct ResponseInfo {
  IWebRequestInfo Info;
  ValidationResponse validation;
  std::optional<Corvid::Response> Response;  // unset when nothing readable came

  // These three condense the fields above. NetworkUtility::CheckResponse fills them in.
  GeneralResponseCode Code = GeneralResponseCode::UNKNOWN_ERROR;
  std::optional<int> ErrorCode;  // the server's own, unless it means maintenance or a wrong clock
  std::string Message;           // for logs; empty on success

  std::string What;  // the caller's words for a failure of this call
  Deed Does = Deed::Asks;
  // A success that may tell of the time before the user's latest deed, since no newer answer could be had.
  // Whoever shows something newer keeps that, and is still owed this: see Owed.h. Others may take it.
  bool IsOld = false;

  // True on success.
  explicit operator bool() const { return Code == GeneralResponseCode::SUCCESS; }
  bool IsCancelled() const { return Code == GeneralResponseCode::CANCELLED; }
  // Neither yes nor no has come: there was nothing, half an answer, or a gateway's word that it got none.
  bool IsUnanswered() const;
  // The server's refusal. None if something else came.
  std::optional<Error> GetError() const { return Response ? Response->Error : std::nullopt; }

  // The general code as the member of the same name in an operation's own enumeration. If there is no such
  // member, it is UNKNOWN_ERROR.
  template <DescribedEnum Result>
  Result CodeAs() const {
    return ParseEnum<Result>(EnumName(Code)).value_or(Result::UNKNOWN_ERROR);
  }
};

template <class T = void>
struct Reply : ResponseInfo {
  std::optional<T> Data;  // always set on success
};
// The reply to a call that expects no data.
template <>
struct Reply<void> : ResponseInfo {};

// One page of a list. A failed reply has no items either, so ask the reply itself first.
template <class T>
struct PageReply : Reply<T> {
  int Page = 1;   // the one that was asked for
  int Total = 0;  // of the items on all pages
};
}  // namespace Corvid
