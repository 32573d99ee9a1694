// A subject of an event whose server tells more with some refusals than a reason to show.
#pragma once
#include "modules/timed/EventSubject.h"
#include "modules/timed/lateReplies.h"

template <auto& event> class HeedingSubject : public EventSubject<event> {
protected:
    // As `send`, but no reason is shown: the refusal goes to `refused`, and none when no reply will come.
    void sendHeeding(int action, Value fields, Agreed agreed, Reply refused) {
        fields = tableOr(fields);
        fields.set("ActivityId", this->eventId());
        const auto take = ofSameEvent(*this, std::move(agreed), refused);
        const auto answered = [=](const Value& reply) { reply["Stat"] == 0 ? take(reply, fields) : refused(reply); };
        netProtocol().action(
            action, fields, this->life.whileAlive(answered), this->life.whileAlive([refused] { refused({}); }));
    }

    static void showReason(const Value& refusal) {
        if (refusal) Module::toast(refusal["Info"].text());
    }
};
