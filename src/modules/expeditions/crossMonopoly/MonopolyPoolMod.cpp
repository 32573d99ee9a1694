/*
 * Sends the player's choices about the prize pool; places count from 1 here and go out as indexes
 * from 0, so place 3 is sent as 2.
 */
#include "modules/expeditions/crossMonopoly/MonopolyPoolMod.h"

void MonopolyPoolMod::selectPoolAwardPort(int place, Reply done, Reply failed) {
    const Reply chosen = merging([done](const Value& reply) {
        eventManager().dispatchEvent("update_bai_bao_red_point");
        done(reply);
    });
    sendFromBoard(20026, {{"AwardIndex", place - 1}}, chosen, failed);
}

void MonopolyPoolMod::discardPoolAwardPort(int place, Reply done, Reply failed) {
    send(20027, {{"DiscardIndexList", Value::list({place - 1}).json()}}, merging(done), failed);
}

void MonopolyPoolMod::forgiveSelectAwardPool(Reply done, Reply failed) {
    sendFromBoard(20042, {}, merging(done), failed);
}

void MonopolyPoolMod::autoGetPoolAwards(const Value& isAuto, Callback<> done) {
    send(20044, {{"IsAuto", isAuto}}, [this, isAuto, done](const Value&) {
        // The setting is recorded only once the server has agreed, and from the request, as the
        // reply is not read.
        role().set("IsAutoChoosePool", isAuto);
        done();
    });
}
