/*
 * Gives the event's subjects their common handling of replies. The wrappers nest: `savingAwards`
 * saves the awards and then runs `merging`, which updates the role record and only then calls
 * `done`, so callers find the record up to date.
 */
#include "modules/expeditions/crossMonopoly/MonopolySubject.h"

#include "modules/expeditions/crossMonopoly/CrossMonopolyMod.h"
#include "modules/expeditions/crossMonopoly/gains.h"
#include "modules/player/role/RoleMod.h"

MonopolySubject::MonopolySubject() : DailySubject(crossMonopolyMod()) {}

void MonopolySubject::sendFromBoard(int action, Value fields, Agreed agreed, Reply failed) {
    send(action, std::move(fields), std::move(agreed), [this, failed](const Value& refusal) {
        failed(refusal);
        event.closeSecondView(refusal);
    });
}

Reply MonopolySubject::merging(Reply done) const {
    return [this, done](const Value& reply) {
        event.takePartial(reply);
        done(reply);
    };
}

Reply MonopolySubject::savingAwards(Reply done) const {
    return [this, merge = merging(std::move(done))](const Value& reply) {
        saveAwards(reply);
        merge(reply);
    };
}

void MonopolySubject::takeGold(const Value& reply) const {
    // A reply without `GameGold` leaves the gold as it is.
    if (const Value gold = reply["GameGold"]) roleMod().updateResource("Golds", gold);
}

void MonopolySubject::takeAwardsAndGains(const Value& reply) const {
    // Saving comes first, while the list still holds only what the server awarded; the entries
    // added next are for show.
    saveAwards(reply);
    reply.set("AwardList", crossMonopoly::getExtraAwardList(reply["AwardList"], reply["AddScore"], reply["AddCoin"]));
}

void MonopolySubject::noteDoubling(const Value& reply) {
    // The class is read at the top of the reply; `throwingDice`, whose class lies in `AffairInfo`,
    // makes its own call.
    reply.set("double", crossMonopoly::checkUseBuffType(reply["UseBuffDict"], reply["AffairClass"]));
}
