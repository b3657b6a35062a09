// Endpoint: where a call goes, with the word for what it does there. Call takes none without it, since a lost
// or late answer means something else for each.
//
// - Asks("mail://mail_instances/find_available") changes nothing. It is asked again when the user did
//   something meanwhile, since the answer may tell of the time before. If that is in vain, the reply IsOld.
// - Sets("users://social/follow", profileId) brings the server into a state, so twice is as good as once: it
//   is sent again when neither yes nor no came. Two that set the same thing go one after the other; unnamed,
//   that is the endpoint's.
// - Adds("store://purchase") creates, gives, takes or removes: it is sent once, whatever happens.
// - Keeps("users://profiles/active") is the app's own housekeeping. The user did nothing.
#pragma once
#include "app/Corvid.h"

namespace Corvid {
enum class Deed { Asks, Sets, Adds, Keeps };

struct Endpoint {
  std::string Name;
  Deed Does;
  std::string Thing = {};
};

inline Endpoint Asks(std::string name) {
  return {std::move(name), Deed::Asks};
}
inline Endpoint Sets(std::string name, std::string thing = {}) {
  return {std::move(name), Deed::Sets, std::move(thing)};
}
inline Endpoint Adds(std::string name) {
  return {std::move(name), Deed::Adds};
}
inline Endpoint Keeps(std::string name) {
  return {std::move(name), Deed::Keeps};
}
}  // namespace Corvid
