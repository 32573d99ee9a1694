#include "modules/games/crossMatchThree/CrossMatchThreeMod.h"

#include "modules/player/item/ItemMod.h"
#include "value/lists.h"

void CrossMatchThreeMod::finalClothAward(
    const Value& activityId, const Value& activityType, const Value& itemId, Callback<> done) {
    const Value fields{{"ActivityId", activityId}, {"ActivityType", activityType}, {"ItemId", itemId}};
    send(13553, fields, [done](const Value& reply) {
        itemMod().saveAward(picked(reply, {"ItemType", "ItemId", "Count", "ExpireTime", "IsTimeLimit"}));
        done();
    });
}
