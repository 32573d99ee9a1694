/*
 * Sends the requests of an event's subject under that event's id and sorts the answers into
 * agreed, refused and failed. `play` is the same path, with closing the event's view as its
 * refusal step.
 */
#include "modules/timed/DailySubject.h"

#include "modules/player/item/ItemMod.h"
#include "modules/timed/lateReplies.h"
#include "value/lists.h"

void DailySubject::saveAwards(const Value& reply) const { itemMod().saveAwardList(reply["AwardList"], itemsId()); }

void DailySubject::sendAndHeed(int action, Value fields, Agreed agreed, Reply refused, Reply failed) {
    fields = tableOr(fields);
    fields.set("ActivityId", eventId());
    const auto answered = [=, take = ofSameEvent(*this, std::move(agreed), failed)](const Value& reply) {
        // The handler also gets the fields as they were sent, `ActivityId` included.
        if (reply["Stat"] == 0) return take(reply, fields);
        refused(reply);
        toast(reply["Info"].text());
        failed(reply);
    };
    // Both callbacks are bound to the life of this subject, since they use it. Without an answer
    // `failed` gets an empty reply, and `refused` is not called.
    netProtocol().action(action, fields, life.whileAlive(answered), life.whileAlive([failed] { failed({}); }));
}

void DailySubject::play(int action, Value fields, Agreed agreed, Reply failed) {
    const auto close = [this](const Value& refusal) { event.closeSecondView(refusal); };
    sendAndHeed(action, std::move(fields), std::move(agreed), close, std::move(failed));
}
