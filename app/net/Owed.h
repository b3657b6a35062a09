// Owed: what the app still wants of the server, because a try to fetch it failed. It is asked for until it
// has come.
//
//   Owed rubrics;  // a member of whoever wants them
//   return rubrics.Fetch([this] { return GetRubrics(); });
//
// The first try is like any other call, and Fetch answers what it did. But a popup that tells of its failure
// waits until no further try follows: then the server has refused the thing. Further tries come by
// themselves, less and less often, and soon after the line is back. They are silent, down to the last service
// that they call: no error is logged, no other popup comes and no overlay. What hears of an event, or goes on
// after the try, is as loud as ever.
//
// The tries end when the thing has come or the server refuses it, with the owner, and with the user's
// session. What came old (see ResponseInfo::IsOld) is still owed.
#pragma once
#include "app/Corvid.h"
#include "engine/base/Latest.h"

namespace Corvid {
struct ResponseInfo;

class Owed {
 public:
  // True when the thing has come, or the server has said that there is none.
  using Try = std::function<Task<bool>()>;

  Owed() = default;
  // For what isn't the user's own, and so is still wanted when the session has ended.
  static Owed ToEverybody();

  // Takes the place of all former tries. What is asked for in several ways needs an Owed for each.
  Task<bool> Fetch(Try fetch);
  // For whoever shows what comes. The run is over when there is a newer one, and with Forget.
  Task<bool> Fetch(std::function<Task<bool>(Latest::Run)> fetch);
  // For what was tried already, in a way of its own. The user hears nothing of these tries. Ends with the
  // token too.
  void KeepFetching(Try fetch, std::stop_token token = {});
  void Forget() { tries.Forget(); }

  // Tries once, as silently as a further try: for work that nobody asked for.
  static Task<bool> Silently(Try fetch);

  // True in whatever a further try does, and what is done Silently.
  static bool IsSilent();
  // For whoever is about to tell the user that a call has failed. False outside of tries, where it is to be
  // told at once. Else `tell` is called after the last try, with the time of the first: the user may have
  // gone elsewhere since. It is never called when a further try goes well, when the thing isn't wanted any
  // more, or for what is done Silently.
  using Telling = std::function<void(double askedAt)>;
  static bool TellUnlessTriedAgain(Telling tell);
  // Each call tells here how it ended.
  static void Hear(const ResponseInfo& reply);

 private:
  struct Claim;
  Claim Begin(std::stop_token token);
  static Task<bool> TryFirst(Try fetch, Claim claim);
  static Task<> KeepTrying(Try fetch, Claim claim);

  Latest tries;
  bool isUsers = true;
};
}  // namespace Corvid
