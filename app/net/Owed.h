// Owed: what the app still wants of the server, because a try to fetch it failed. It is asked for until it
// has come.
//
//   Owed rubrics;  // a member of whoever wants them
//   return rubrics.Fetch([this] { return GetRubrics(); });
//
// The first try is like any other call, and Fetch answers what it did. The further ones follow by themselves,
// less and less often, and soon after the line is back. Nobody waits for them or hears that they fail: they
// log nothing, and open no popup. They end when the thing has come or the server refuses it, with the owner,
// and when another user signs in.
#pragma once
#include "app/Corvid.h"
#include "engine/base/Latest.h"

namespace Corvid {
struct ResponseInfo;

class Owed {
 public:
  using Try = std::function<Task<bool>()>;  // true when the thing has come

  // Takes the place of all former tries.
  Task<bool> Fetch(Try fetch);
  // For what was tried already, in a way of its own. Ends with the token too.
  void KeepFetching(Try fetch, std::stop_token token = {});
  void Forget() { tries.Forget(); }

  // True in whatever a further try does: nobody is to be told of a failure.
  static bool IsSilent();
  // Each call tells here how it ended.
  static void Hear(const ResponseInfo& reply);

 private:
  Latest tries;
};
}  // namespace Corvid
