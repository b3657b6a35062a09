// SetAwards: what a collector gets for all cards of a variant. Each variant has one award, under its own id.
#pragma once
#include <fmt/format.h>

#include "sandbox/storage/Collection.h"

namespace Sandbox {

// Counts the cards of the award's variant that ":me" has, or lacks.
inline std::string CountVariantCards(std::string_view condition) {
  return fmt::format(
      "SELECT count(*) FROM variants, json_each(variants.card_ids) AS wanted LEFT JOIN holdings "
      "ON profile = :me AND card = wanted.value "
      "WHERE variants.app = ROW.app AND variants.id = ROW.id AND ifnull(count, 0) {}",
      condition);
}

inline const Collection SET_AWARD_DEFINITIONS{"set_award_definitions",
                                              {{"title"},
                                               {"definition_status"},
                                               {"expiration_date", Kind::Time},
                                               {"progress", Kind::Number, {}, CountVariantCards("> 0")},
                                               {"missing", Kind::Number, {}, CountVariantCards("= 0")}}};

// The awards of the variant with this id, in a list as the app expects it, with what ":me" has made of them.
inline std::string AwardsOfVariant(std::string_view id) {
  return fmt::format(
      "SELECT json_group_array(json_patch(award.document, json_object("
      "'set_award_instance_id', own.id, 'instance_status', own.document ->> 'instance_status', "
      "'earned_at', own.document ->> 'earned_at', 'claimed_at', own.document ->> 'claimed_at'))) "
      "FROM documents AS award LEFT JOIN documents AS own ON own.collection = 'set_award_instances' "
      "AND own.app = award.app AND own.id = :me || '/' || award.id "
      "WHERE award.collection = 'set_award_definitions' AND award.app = ROW.app AND award.id = {}",
      id);
}

// The one that newcomers begin with. It asks for no cards.
std::string FirstAwardId(std::string_view edition);

}  // namespace Sandbox
