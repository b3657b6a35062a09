// BulletinModel: the oldest server's messages to a user, and their kinds. Fields are named as they travel.
#pragma once
#include <boost/describe/enum.hpp>
#include <boost/json/value.hpp>

#include "app/net/older/AccountRecords.h"
#include "engine/base/records/Json.h"

namespace Corvid {
// Replies and stored bulletins share the Bulletin type, so a change to its fields affects what is
// read from the server and from storage alike.
struct BulletinModel {
  static constexpr const char* BULLETIN_DATA_FILE_URL = "bulletins.data";

  struct Bulletin {
    std::string id, kind, title, body, image, link, btn, gift_id, pack_id, pack_img;
    bool gift = false, o = false, viewed = false, reward_player_ids = false;
    std::int64_t ts = 0, exp = 0, o_time = 0, publish_at = 0;
    int bulletins_inserted = 0;
    // Held as raw JSON, so its shape isn't fixed here, unlike the string of the same name in
    // RequestData.
    Json mod;

    // Only the id counts: copies that differ in `viewed` or `title` are still equal. This can find
    // a bulletin in a list, but can't tell whether it has changed.
    bool operator==(const Bulletin& other) const { return id == other.id; }
  };
  // Sorts the newest bulletin first.
  static bool PublishedComparer(const Bulletin& a, const Bulletin& b) { return a.publish_at > b.publish_at; }

  struct RequestData {
    std::string mod;
  };
  struct ResponseData : LegacyStatus {
    std::vector<Bulletin> bulletin;
    std::int64_t timestamp = 0;
  };
  struct StoredBulletinsData {
    std::int64_t bulletinUpdatedTimestamp = 0;
    std::vector<Bulletin> bulletins;
  };

  struct ImageKind {
    static constexpr const char *Invite = "bulletin-invite", *Suspension = "bulletin-suspension",
                                *CoinBonus = "bulletin-coin-bonus", *Cards = "bulletin-cards",
                                *Pack = "bulletin-pack", *Coins = "bulletin-coins",
                                *Message = "bulletin-message";
  };
};

struct BulletinEnums {
  enum class MessageType { MESSAGE, REWARD, COUNT, CARDS, COIN_BONUS, COINS, INVITE, PACK, SUSPENSION };
  // Boost.Describe knows only the enumerators repeated here, so a new one must be added to both
  // lists.
  BOOST_DESCRIBE_NESTED_ENUM(MessageType, MESSAGE, REWARD, COUNT, CARDS, COIN_BONUS, COINS, INVITE, PACK,
                             SUSPENSION)
  enum class GiftState { None, CanClaim, Claimed };
};

struct UserEnums {
  enum class ItemLayouts { DEFAULT, LEADERBOARD, LEADERBOARD_CONTEST };
};
}  // namespace Corvid
