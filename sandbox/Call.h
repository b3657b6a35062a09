// Call: one request as a service sees it: who acts, what is asked, and the documents of that edition.
#pragma once
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/text/DateTime.h"
#include "sandbox/Hosts.h"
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
  json::array ById(const Collection& collection, std::span<const std::string> ids);
  void Put(const Collection& collection, const json::object& document);
  // A page and its total. What belongs to profiles is that of the asked one, else of the acting one.
  Reply Page(const Collection& collection, const Query& query, const Listing& listing);
  int Count(const Collection& collection, const Query& query);
  Documents& All() { return documents; }

 private:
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
