/*
 * Carries the requests of game events and prepares the awards of their passes. A request goes
 * through `ask`, which adds the event's id where needed and ties the answer to the life of the
 * module; `request` then splits the answer by its `Stat` into agreement and failure. The free
 * functions work on plain values and share no state with the class.
 */
#include "modules/games/common/GameEvent.h"

#include "modules/timed/lateReplies.h"
#include "value/lists.h"

#include <algorithm>

void GameEvent::request(int action, Value fields, Agreed agreed, WhenFailed failed) {
    fields = tableOr(fields);
    ask(action, fields, [=](const Value& reply) {
        if (reply["Stat"] == 0) return agreed(reply, fields);
        failed.beforeToast(reply);
        if (reply) toast(reply["Info"].text());
        failed.afterToast(reply);
    });
}

void GameEvent::ask(int action, Value fields, Reply answered) {
    fields = tableOr(fields);
    // An id that the caller has already set stays as it is.
    if (isCross && !fields["ActivityId"]) fields.set("ActivityId", eventId());
    const auto lost = [answered] { answered({}); };
    netProtocol().action(
        action, fields, life.whileAlive(answersOfSameEvent(*this, std::move(answered), lost)), life.whileAlive(lost));
}

void takePresent(const Value& store, const Value& reply, std::initializer_list<const char*> names) {
    for (const char* name : names)
        if (const Value field = reply[name]) store.set(name, field);
}

Value specialAwardsByPriority(const Value& rows, std::initializer_list<int> priorities) {
    constexpr std::int64_t unlisted = 100;
    const Value awards = specialAwards(rows), places = Value::table();
    for (const Value& award : awards.items()) {
        if (!award.isTable()) continue;
        // Type and id are joined as text and read as one number: type 3 with id 12 looks for 312.
        // In the priorities 205, 312 that is place 2; awards that are not listed get 100.
        const auto* listed = std::ranges::find(priorities, Value(award[1].text() + award[2].text()).integer());
        award.set("sortId", listed == priorities.end() ? unlisted : listed - priorities.begin() + 1);
        places.set(award[1].text() + "_" + award[2].text(), award["sortId"]);
    }
    return inOrderOf(places, awards);
}
