// Call: one request as a service sees it: who acts, what is asked, and the documents of that edition.
#pragma once
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/text/DateTime.h"
#include "sandbox/Deeds.h"
#include "sandbox/Hosts.h"
#include "sandbox/Pushes.h"
#include "sandbox/Reply.h"
#include "sandbox/accounts/Accounts.h"
#include "sandbox/accounts/Tokens.h"
#include "sandbox/storage/Documents.h"

namespace Sandbox {

// How a list of documents is answered.
struct Listing {
  std::string_view Key;                         // the list's name in the data
  std::vector<std::string_view> Computed = {};  // columns with a query that each document gets
};

struct Cost {
  int Coins = 0, Gems = 0, Tickets = 0;
};

class Call {
 public:
  Call(Documents& documents, const Settings& settings, const Request& request, Session session,
       json::object body, Engine::DateTime now);

  // Who acts. Without a token there is no profile, and the edition is the one that the app names.
  const std::string& Profile() const { return session.Profile; }
  const std::string& Edition() const { return session.Edition; }
  const std::string& Device() const { return session.Device; }
  Account ActingAccount() const;
  Engine::DateTime Now() const { return now; }
  const std::string& Header(std::string_view name) const { return request.Header(name); }
  const Settings& GetSettings() const { return settings; }
  // Whose things are read: the profile that the body names, else the acting one.
  std::string Owner() const;
  // A call for what another profile does, or gets, within this request, such as the other side of a trade. It
  // has no body.
  Call As(std::string_view profile, std::optional<Engine::DateTime> at = {}) const;

  // The body's fields. A field that is asked for without a fallback has to be there.
  // All are read forgivingly.
  const json::object& Body() const { return body; }
  std::string Text(std::string_view field) const;
  std::string Text(std::string_view field, std::string_view fallback) const;
  int Number(std::string_view field) const;
  bool Truth(std::string_view field, bool fallback = false) const;
  std::vector<std::string> Texts(std::string_view field) const;
  // What the filters want this field to be. Null when they don't say.
  json::value Filter(std::string_view field) const;
  // The general request in the body. Its values call the acting profile ":me", and the profile whose things
  // are read ":owner".
  Query Asked() const;

  // These answer documents. A document that isn't there is refused.
  // GetOwn also refuses one that belongs to somebody else.
  json::object Get(const Collection& collection, std::string_view id);
  json::object GetOwn(const Collection& collection, std::string_view id);
  // Answers the document and deletes it. One that can't be taken is refused with the code.
  json::object TakeOwn(const Collection& collection, std::string_view id, int code);
  // The first document that the query finds, whoever it belongs to.
  std::optional<json::object> First(const Collection& collection, const Query& query);
  json::array ById(const Collection& collection, std::span<const std::string> ids);
  void Put(const Collection& collection, const json::object& document);
  // Answers a page and the total. Of documents that belong to profiles, only those of the profile that was
  // asked for, else of the acting one.
  Reply Page(const Collection& collection, const Query& query, const Listing& listing);
  int Count(const Collection& collection, const Query& query);
  Documents& All() { return documents; }

  // The books (books/Books.h). Balances and what is owned change through these calls alone. The source,
  // "item/…", goes into the ledger. When there is too little they refuse with the code. Locked cards stay.
  void Pay(const Cost& cost, std::string_view source, int code);
  // Cards are ids with their counts. Cards that are taken are used up.
  void Take(const json::object& cards, std::string_view source, int code);
  void HandOver(const json::object& cards, std::string_view receiver, std::string_view source, int code);
  // Gives a reward bundle, and answers the grant with the profile as it is then. Packs arrive unopened.
  json::object Give(const json::object& bundle, std::string_view source);

  // Tells of a deed once for each id, which may be that of the pack's kind, the recipe or the trade.
  void Did(Deed deed, const std::vector<std::string>& ids);
  // Sends a message, unless the receiver has switched that kind off.
  void Push(std::string_view profile, PushKind kind, const PushMessage& message);

 private:
  bool IsOwn(const Collection& collection, std::string_view id);
  const json::value* Field(std::string_view field) const;
  Query Owned(const Collection& collection, Query query) const;

  Documents& documents;
  const Settings& settings;
  const Request& request;
  Session session;
  json::object body;
  Engine::DateTime now;
};

}  // namespace Sandbox
