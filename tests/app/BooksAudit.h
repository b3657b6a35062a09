// BooksAudit: whether the sandbox's ledger accounts for all that anybody gets and loses, once each.
//
//   const BooksAudit audit(GetSandbox());
//   …
//   EXPECT_THAT(audit.FindMistakes(GetSandbox()), IsEmpty());
#pragma once
#include <fmt/format.h>
#include <map>
#include <string>
#include <vector>

#include "sandbox/Server.h"
#include "sandbox/accounts/Accounts.h"
#include "sandbox/world/Collectors.h"

namespace Corvid {
class BooksAudit {
 public:
  explicit BooksAudit(Sandbox::Server& server) : unaccounted(FindUnaccounted(server)) {}

  // In words, each with whose it is.
  std::vector<std::string> FindMistakes(Sandbox::Server& server) const {
    std::vector<std::string> mistakes = Ask(server, TWICE);
    const Fortunes now = FindUnaccounted(server);
    for (const auto& [whose, amount] : now)
      if (const std::int64_t before = GetBefore(whose); amount != before)
        mistakes.push_back(fmt::format("{}: {} more than accounted for", whose, amount - before));
    for (const auto& [whose, amount] : unaccounted)
      if (!now.contains(whose)) mistakes.push_back(fmt::format("{}: {} are lost", whose, amount));
    return mistakes;
  }

  // How often everybody got something, by its source. Packs that were opened together, and what comes by
  // itself, don't count.
  static std::map<std::string, std::int64_t> CountGifts(Sandbox::Server& server) {
    return Sum(
        server,
        "SELECT profile_id || ' from ' || source, count(*) FROM ledger WHERE is_given AND source NOT GLOB "
        "'pack/*' AND source NOT GLOB 'trade/*' AND source != 'arcade/drip' GROUP BY 1");
  }
  // What becomes less only after a question: the user's mails, posts and showcases, and payments, counted
  // below zero. Plays aren't asked for, and in trades others pay too.
  static std::map<std::string, std::int64_t> CountKept(Sandbox::Server& server, const std::string& profile) {
    return Sum(server, fmt::format(R"(
      SELECT 'mails', count(*) FROM mails WHERE profile_id = '{0}'
      UNION ALL SELECT 'posts', count(*) FROM timeline_posts WHERE profile_id = '{0}'
      UNION ALL SELECT 'comments', count(*) FROM feed_posts WHERE profile_id = '{0}'
      UNION ALL SELECT 'showcases', count(*) FROM curated_collections WHERE owner_profile_id = '{0}'
      UNION ALL SELECT 'payments', -count(*) FROM ledger JOIN documents USING (app, id)
        WHERE collection = 'ledger' AND profile_id = '{0}' AND NOT is_given
          AND source NOT GLOB 'arcade*' AND source NOT GLOB 'trade/*' AND document -> 'change' != '{{}}')",
                                   profile)
                           .c_str());
  }

 private:
  using Fortunes = std::map<std::string, std::int64_t>;

  // Newcomers begin with some coins; everybody else had some.
  std::int64_t GetBefore(const std::string& whose) const {
    const auto found = unaccounted.find(whose);
    if (found != unaccounted.end()) return found->second;
    return whose.ends_with(" coins") ? Sandbox::NewProfile({}, {}).at("coins").as_int64() : 0;
  }

  // What the ledger doesn't explain: balances, cards and unopened packs, less what came in, and with what
  // went out. It is the same at all times.
  static Fortunes FindUnaccounted(Sandbox::Server& server) {
    return Sum(server, R"(
      WITH moves(profile, thing, amount) AS (
        SELECT profile, card, count FROM holdings
        UNION ALL SELECT owner_id, pack_id, 1 FROM pack_instances
        UNION ALL SELECT profile_id, substr(source, 6), 1 FROM ledger WHERE source GLOB 'pack/*'
        UNION ALL SELECT whose.id, balance.key, balance.value
          FROM documents AS whose, json_each(document) AS balance
          WHERE collection = 'profiles' AND balance.key IN ('coins', 'gems', 'xp', 'tickets')
        UNION ALL SELECT profile_id, thing.key, thing.value * iif(is_given, -1, 1)
          FROM documents JOIN ledger USING (app, id), json_tree(document, '$.change') AS thing
          WHERE collection = 'ledger' AND thing.type = 'integer'
            AND thing.key != 'arcade_energy')
      SELECT profile || ' ' || thing, sum(amount) FROM moves GROUP BY 1 HAVING sum(amount) != 0)");
  }

  // One gift for each source that gives once, or once in an hour; one price for each purchase, one
  // receipt for each that costs money; and a trade moves cards out and in on both sides.
  static constexpr const char* TWICE = R"(
    SELECT profile_id || ' got ' || source || ' ' || count(*) || ' times' FROM ledger WHERE is_given
      AND (source GLOB 'mail/*' OR source GLOB 'widget/*' OR source GLOB 'offer/*' OR source GLOB 'bonus/*'
           OR source GLOB 'set_award/*' OR source GLOB 'quest/*' OR source GLOB 'contest/*/prize')
      GROUP BY profile_id, source HAVING count(*) > 1
    UNION ALL SELECT profile_id || ' got ' || source || ' twice in an hour' FROM ledger WHERE is_given
      AND (source GLOB 'claimable/*' OR source = 'mystery_box')
      GROUP BY profile_id, source, at / 3600 HAVING count(*) > 1
    UNION ALL SELECT profile_id || ' paid ' || source || ' ' || count(*) || ' times' FROM ledger
      WHERE NOT is_given AND source GLOB 'contest/*' GROUP BY profile_id, source HAVING count(*) > 1
    UNION ALL SELECT profile_id || ' got and paid unlike: ' || source FROM ledger WHERE source GLOB 'item/*'
      GROUP BY profile_id, source HAVING sum(iif(is_given, 1, -1)) != 0
    UNION ALL SELECT 'half or twice done: ' || source FROM ledger WHERE source GLOB 'trade/*'
      GROUP BY source HAVING count(*) != 4 OR sum(iif(is_given, 1, -1)) != 0
    UNION ALL SELECT 'receipts don''t match what was bought with them' WHERE
      (SELECT count(*) FROM receipts) != (
        SELECT count(*) FROM ledger WHERE is_given AND source IN (
          SELECT 'item/' || (item.value ->> 'id')
            FROM documents, json_each(document, '$.store_items') AS item
            WHERE collection = 'store_products' AND item.value -> 'currency_cost' ->> 'iap' IS NOT NULL)))";

  static std::vector<std::string> Ask(Sandbox::Server& server, const char* sql) {
    std::vector<std::string> lines;
    server.Do([&](Sandbox::Documents& documents) {
      for (auto rows = documents.Tables().Run(sql); rows.Next();) lines.emplace_back(rows.Text(0));
    });
    return lines;
  }
  static Fortunes Sum(Sandbox::Server& server, const char* sql) {
    Fortunes sums;
    server.Do([&](Sandbox::Documents& documents) {
      for (auto rows = documents.Tables().Run(sql); rows.Next();) sums.emplace(rows.Text(0), rows.Number(1));
    });
    return sums;
  }

  const Fortunes unaccounted;
};
}  // namespace Corvid
