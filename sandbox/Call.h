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

  // Who acts. Without a token there is no profile, and the edition is what the app says.
  const std::string& Profile() const { return session.Profile; }
  const std::string& Edition() const { return session.Edition; }
  const std::string& Device() const { return session.Device; }
  Account ActingAccount() const;
  Engine::DateTime Now() const { return now; }
  const std::string& Header(std::string_view name) const { return request.Header(name); }
  const Settings& GetSettings() const { return settings; }
  // Whose things are read: the body's profile, else the acting one.
  std::string Owner() const;
  // For what another profile does, or gets, within this request: the other side of a trade. It has no body.
  Call As(std::string_view profile, std::optional<Engine::DateTime> at = {}) const;

  // The body's fields. One that is asked for without a fallback has to be there; all are read forgivingly.
  const json::object& Body() const { return body; }
  std::string Text(std::string_view field) const;
  std::string Text(std::string_view field, std::string_view fallback) const;
  int Number(std::string_view field) const;
  bool Truth(std::string_view field, bool fallback = false) const;
  std::vector<std::string> Texts(std::string_view field) const;
  // What the filters want this field to be, null when they don't say.
  json::value Filter(std::string_view field) const;
  // The general request in the body. Its values name the acting profile ":me" and whose things are read
  // ":owner".
  Query Asked() const;

  // Documents. One that isn't there is refused, one's own also when it is somebody else's.
  json::object Get(const Collection& collection, std::string_view id);
  json::object GetOwn(const Collection& collection, std::string_view id);
  // Answers it and deletes it; refused with the code.
  json::object TakeOwn(const Collection& collection, std::string_view id, int code);
  // The first that the query finds, whoever's it is.
  std::optional<json::object> First(const Collection& collection, const Query& query);
  json::array ById(const Collection& collection, std::span<const std::string> ids);
  void Put(const Collection& collection, const json::object& document);
  // A page and its total. What belongs to profiles is that of the asked one, else of the acting one.
  Reply Page(const Collection& collection, const Query& query, const Listing& listing);
  int Count(const Collection& collection, const Query& query);
  Documents& All() { return documents; }

  // The books (books/Books.h): balances and what is owned change through these alone. The source, "item/…",
  // goes into the ledger. With too little they refuse with the code; locked cards stay.
  void Pay(const Cost& cost, std::string_view source, int code);
  // Cards are ids with their counts. Those taken are used up.
  void Take(const json::object& cards, std::string_view source, int code);
  void HandOver(const json::object& cards, std::string_view receiver, std::string_view source, int code);
  // Grants a reward bundle, and answers the grant with the profile as it is then. Packs arrive unopened.
  json::object Give(const json::object& bundle, std::string_view source);

  // Once for each id: of the pack's kind, the recipe, the trade.
  void Did(Deed deed, const std::vector<std::string>& ids);
  // Unless the receiver has switched that kind off.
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
