/*
 * Exchanges pills for items, intimacy and score. The terms come from a config table, and canPay
 * compares their price with the pills held. When the reply comes, pills, intimacy and items are
 * stored first, then takeGains works out what changed, and the screens are told last so that they
 * find the new values.
 */
#include "modules/games/crossQueenJewelry/PillExchange.h"

#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "modules/games/queenJewelry/Jewellery.h"
#include "modules/games/queenJewelry/intimacy.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/lateReplies.h"
#include "modules/timed/tableRows.h"

using namespace jewellery;

namespace {
const AwardFields ofPills{{{19111}, {"AwardList"}}};
}

Value PillExchange::rows() { return configTable("TcCrossQueenJewelryExchange"); }

PillExchange::Terms PillExchange::getPillExchangeNum(const Value& id) {
    // The three numbers are the pills to pay, the intimacy gained and the score added, read from
    // fixed places in the row.
    const Value row = findRecord(rows(), {{"Id", id}});
    return {row["UseItemList"][3].integer(), row["IntimateList"][1][3].integer(), row["AddScore"].integer()};
}

Value PillExchange::getPillExchangeCfg(const Value& id) {
    return picked(cfgManager().contents("QUEENJEWLRY")["EXCHANGE_SPEC_ITEM"][id], {"ItemName", "ItemUse", "ItemCome"});
}

bool PillExchange::canPay(const Value& id) {
    // The row has to exist, for the terms of an unknown id give no real price to compare with.
    return findRecord(rows(), {{"Id", id}}) &&
           itemMod().getItemNum(ITEMTYPE::CHEAT_ITEM, pillId) >= getPillExchangeNum(id).pills;
}

void PillExchange::getPillExchangeAward(const Value& id, Reply done) {
    event.request(event.edition.action(Action::pills), {{"JewelryType", id}}, [this, id, done](const Value& reply) {
        // The count sent by the server wins. Without it, the price is taken off the local count.
        if (const Value left = reply["RemainItem"][3]) itemMod().updateItemNum(ITEMTYPE::CHEAT_ITEM, pillId, left);
        else itemMod().reuduceItemNum(ITEMTYPE::CHEAT_ITEM, pillId, getPillExchangeNum(id).pills);

        const SplitAwards awards = splitAwards(reply["AwardList"], reply);
        // Merged before takeGains is called, which reads `tIntimate` from the reply.
        reply.merge({{"ItemAwardList", awards.items}, {"tIntimate", awards.intimacy}});
        event.takeIntimacy(awards.intimacy);
        itemMod().saveAwardList(awards.items);
        reply.set("SpecialAwardList", takeGains(reply));

        for (const char* name : {"update_cross_queenJewelry_pill_num", "update_cross_tight_show_info",
                 "cross_queen_jewelry_update_top_info_rank"})
            eventManager().dispatchEvent(name);
        done(reply);
    });
}

// Compares the reply with the stored values and then replaces them, so each difference must be
// taken before its store. A second call with the same reply would find no change in activity or
// score.
Value PillExchange::takeGains(const Value& reply) {
    const Value gains = picked(reply["tIntimate"], {"AddIntimate"}), local = event.getLocalData();
    if (const Value activeValue = reply["RoleRecord"]["ActiveValue"]) {
        // From 30 to 45 this gives -15.
        gains.set("AddActiveValue", local["activeValue"].integer() - activeValue.integer());    // a rise is below 0
        local.set("activeValue", activeValue);
    }
    if (reply["Rank"] && reply["Score"]) {
        // Here a rise is positive: a total going from 200 to 260 gives 60. Both Rank and Score
        // must be present, or the standing stays as it was.
        gains.set("AddScore", reply["Score"].integer() - event.ranks.getAllScore());
        event.ranks.takeStanding(totalScore, reply);
    }
    return gains;
}
