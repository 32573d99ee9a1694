/*
 * Delivers a bought anniversary gift: its pay record goes into the module's role data, and the new
 * coins are announced before the award box opens.
 */
#include "modules/festivals/celebration/CelebrationMod.h"
#include "modules/session/updateTask/syncReply.h"
#include "modules/store/recharge/delivery/rows.h"
#include "ui/GameUi.h"

namespace delivery {
namespace {
constexpr int anniversaryGift = 15;

void showAwards(const Value& reply, Listeners&) { gameUi().getAwardBox(reply["AwardList"]); }

void tellNewCoins(const Value&) { syncReply::tell({"update_celebration_coin_num"}); }

const Display celebrationBox(
    100, {.applies = ofKind(anniversaryGift), .event = celebrationMod, .before = tellNewCoins, .show = showAwards});

const Update celebration(170, ofKind(anniversaryGift, "AnniversaryPayRecord"), celebrationMod, [](const Value& reply) {
    // The role data keep the record as PayRecord, the name the reply to 18502 also uses.
    celebrationMod().updateRoleData({{"PayRecord", reply["AnniversaryPayRecord"]}});
    syncReply::tell({"celebration_success_recharge"});
});
}
}
