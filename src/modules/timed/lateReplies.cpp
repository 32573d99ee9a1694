#include "modules/timed/lateReplies.h"

#include "modules/player/item/ItemMod.h"
#include "tools/firstOf.h"
#include "value/lists.h"

Agreed ofSameEvent(const EventModule& module, Agreed agreed, Reply failed) {
    return [=, &module, event = module.eventId(), items = module.itemsId()](const Value& reply, const Value& sent) {
        const Value now = module.eventId(), told = firstOf({reply["ActivityId"], reply["ActivityData"]["ActivityId"]});
        const bool isOver = event && now && !isSameId(event, now) && !isSameId(told, now);
        if (!isOver) return agreed(reply, sent);
        for (const Value& left : {reply["RemainItemList"], reply["RemainItem"], picked(reply, {"GameGold"})})
            itemMod().takeLeft(left, items);
        for (const char* awards : {"AwardList", "FreeAwardList", "SpecialAwardList", "AwardsList", "ItemAwardList"})
            itemMod().receive(reply[awards], items);
        const Value award = reply["Award"];    // some name the list so, others a single one
        itemMod().receive(award[1].isTable() || award.size() == 0 ? award : Value::list({award}), items);
        failed({});
    };
}
