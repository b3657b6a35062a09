/*
 * Lists which members of the bulletin records are carried in JSON, for requests, replies and
 * stored bulletins alike.
 */
#include "app/net/older/BulletinModel.h"

#include "engine/base/records/FieldList.h"

namespace Corvid {
// A member left out of this list stays out of the JSON, so a new one needs an entry here too.
RECORD(BulletinModel::Bulletin, FIELD(body), FIELD(kind), FIELD(gift), FIELD(gift_id), FIELD(title),
       FIELD(image), FIELD(ts), FIELD(o), FIELD(o_time), FIELD(link), FIELD(exp), FIELD(publish_at),
       FIELD(btn), FIELD(id), FIELD(mod), FIELD(bulletins_inserted), FIELD(pack_img),
       FIELD(reward_player_ids), FIELD(pack_id), FIELD(viewed))
RECORD(BulletinModel::RequestData, FIELD(mod))
RECORD(BulletinModel::ResponseData, FIELD(bulletin), FIELD(timestamp), BASE(LegacyStatus))
RECORD(BulletinModel::StoredBulletinsData, FIELD(bulletinUpdatedTimestamp), FIELD(bulletins))
}  // namespace Corvid
