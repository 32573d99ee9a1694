/*
 * Shared steps for the requests of the climb: adding the floor, checking the stage, and ordering
 * what happens on a reply. Records are updated first, then events go out, then the caller's
 * callback runs.
 */
#include "modules/expeditions/crossChess/Subject.h"

#include "modules/expeditions/crossChess/tables.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/serverTbData/ServerTbDataMod.h"

namespace crossChess {
Value getCrossChessTbData(const char* serverTable) { return serverTbDataMod().getServerTbDataWithTbName(serverTable); }

// Writes into the record it was given and returns that same record. Once the player has left there
// is no role, so the floor has no value.
Value Subject::onFloor(Value fields) {
    fields.set("ChessFloor", role()["ChessFloor"]);
    return fields;
}

bool Subject::checkeAskActivityOpenAction() {
    const bool isOpen = crossChessMod().getActivityStage() == CrossChessMod::open;
    if (!isOpen) tell("cross_chess_daily_activity_end");
    return isOpen;
}

void Subject::sendAndApply(int action, Value fields, Reply agreed) {
    send(action, fields, [agreed](const Value& reply) {
        crossChessMod().applyChessReply(reply);
        agreed(reply);
    });
}

void Subject::save(const Value& awards) const { itemMod().saveAwardList(awards, itemsId()); }

void Subject::takeGold(const Value& reply) { roleMod().updateResource("Golds", reply["GameGold"]); }

Reply Subject::telling(const char* event, Reply done) {
    return [event, done](const Value& reply) {
        tell(event, reply);
        done(reply);
    };
}
}
