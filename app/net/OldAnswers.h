// OldAnswers: whether an answer has come since then that may tell of the time before the user's latest deed.
// For whoever doesn't see the replies, which say so themselves, but what others have made of them.
//
//   const OldAnswers old;
//   const auto page = co_await FetchPage();
//   if (old.HaveCome()) …  // what is shown may be newer: it stays, and the page is asked for again
//
// It may have been the answer to somebody else's call. As old answers are rare, that does no harm.
#pragma once

namespace Corvid {
class OldAnswers {
 public:
  bool HaveCome() const { return count != before; }
  static void Count() { ++count; }

 private:
  static inline int count = 0;
  const int before = count;
};
}  // namespace Corvid
