/*
 * Sends the vassal requests and brings the answers into the stored affairs, the consorts and the
 * items. An accepted answer is stored first and then handed to `done`; the event, where there is
 * one, goes out last, so its listeners find the new state. Several handlers also add derived
 * numbers to the reply for `done` to show, such as the gain in gemstones or the count of tributes.
 */
#include "enum/ITEMTYPE.h"
#include "modules/court/vassal/VassalMod.h"
#include "modules/family/harem/AttributeGains.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/player/item/ItemMod.h"

namespace {
constexpr int tributeToken = 24;    // a SPECIAL_ITEM

// Adds the attribute gain and the title experience to the consort's own record. An award for a
// consort without a record is dropped.
void takeMaidAward(const Value& award) {
    const Value concubine = haremMod().getConcubineInfo(award["CfgId"]);
    if (!concubine) return;
    if (const Value type = award["GirlType"]) concubine.make("Attribute").add(type, award["AddValue"].integer());
    concubine.add("TitleExp", award["TitleExpAdd"].integer());
}
}

void VassalMod::askVassalData(Reply done, Reply failed) {
    const auto answered = [=, this](const Value& reply) {
        // This request goes straight to the network layer and checks `Stat` itself, so that a
        // refusal can reach `failed`; the other requests go through `send`.
        if (reply["Stat"] != 0) return tellWhy(reply, failed);
        initData(reply);
        done(reply);
    };
    netProtocol().action(14501, Value::table(), life.whileAlive(answered), life.whileAlive([=] { failed({}); }));
}

// The gain must be worked out before the new total overwrites the old one: 120 held and 150 in the
// reply give `AddGemstoneNum` 30. A reply without a total falls back on the held one, which gives
// 0.
void VassalMod::takeGemstones(const Value& reply) {
    const std::int64_t held = getGemstoneNum().integer();
    reply.set("AddGemstoneNum", reply["GemstoneNum"].integer(held) - held);
    updateVassalData(picked(reply, {"GemstoneNum"}));
}

void VassalMod::takeTribute(const Value& stateId, const Value& reply) {
    takeGemstones(reply);
    updateVassalData(picked(reply, {"LastTributeVassalStateId"}));
    updateVassalStateDataWithId(stateId, reply["VassalStateData"]);
    // The reply tells how many tokens are left, so the count is set to that instead of being
    // lowered here.
    if (const Value left = reply["TributeToken"]) itemMod().updateItemNum(ITEMTYPE::SPECIAL_ITEM, tributeToken, left);
}

void VassalMod::acceptVassalTribute(const Value& stateId, Reply done, const Value& useItem) {
    const bool isForced = useItem && useItem != 0;
    send(14502, {{"VassalStateId", stateId}, {"UseItem", useItem}}, [=, this](const Value& reply) {
        takeTribute(stateId, reply);
        reply.set(isForced ? "ForceTribute" : "FreeTribute", 1);
        done(reply);
        eventManager().dispatchEvent("vassal_accept_tribute", reply);
    });
}

void VassalMod::forceTenVassalTribute(const Value& stateId, Reply done) {
    send(14509, {{"VassalStateId", stateId}}, [=, this](const Value& reply) {
        takeTribute(stateId, reply);
        reply.set("ForceTribute", 10);
        done(reply);
        eventManager().dispatchEvent("vassal_accept_tribute", reply);
    });
}

void VassalMod::onekeyVassalTribute(Reply done) {
    send(14508, {}, [=, this](const Value& reply) {
        takeGemstones(reply);
        updateVassalData(picked(reply, {"TributeStatus"}));
        const Value states = reply["VassalStateDataList"];
        for (Value state : states.items()) updateVassalStateDataWithId(state["VassalStateId"], state);
        for (Value award : reply["AwardConcubine"].items()) takeMaidAward(award);
        // Each state in the list counts as one free tribute: three states give `FreeTribute` 3.
        reply.set("FreeTribute", states.size());
        done(reply);
    });
}

void VassalMod::teachVassalMaid(const Value& stateId, const Value& won, Reply done) {
    send(14503, {{"VassalStateId", stateId}, {"IsWin", won ? won : 0}}, [=, this](const Value& reply) {
        // Read before the update below replaces it: 10 before and 25 in the reply give `AddNum`
        // 15.
        const std::int64_t before = getVassalStateInfo(stateId)["TeachAddValue"].integer();
        reply.set("AddNum", reply["TeachAddValue"].integer(before) - before);
        updateVassalStateDataWithId(reply["VassalStateId"], picked(reply, {"TeachTimes", "TeachAddValue"}));
        done(reply);
        eventManager().dispatchEvent("vassal_teach_maid", won == 1);
    });
}

void VassalMod::largessVassalMaid(const Value& stateId, const Value& concubineId, Reply done) {
    giveMaids(14504, stateId, concubineId, done);
}

void VassalMod::tenVassalTributeAward(const Value& stateId, const Value& concubineId, Reply done) {
    giveMaids(14510, stateId, concubineId, done);
}

// Shared by the single gift and the gift of ten maids. The action also decides whether all
// attribute gains are shown or just the first.
void VassalMod::giveMaids(int action, const Value& stateId, const Value& concubineId, const Reply& done) {
    send(action, {{"VassalStateId", stateId}, {"CfgId", concubineId}}, [=, this](const Value& reply) {
        const Value concubine = tableOr(haremMod().getConcubineInfo(concubineId));
        takeAttributeGains(concubine, reply, action == 14510 ? ShownGains::all : ShownGains::first);
        // The count in the reply replaces the consort's own; without `MainNum` the old count
        // stays.
        if (const Value maids = reply["MainNum"]) concubine.set("MaidNum", maids);
        updateVassalStateDataWithId(stateId, reply["VassalStateData"]);
        updateVassalData(picked(reply, {"SpecialEventStatus"}));
        done(reply);
        eventManager().dispatchEvent("vassal_largess_maid", concubineId);
    });
}

void VassalMod::upgradeVassal(const Value& stateId, Reply done) {
    send(raiseVassal, {{"VassalStateId", stateId}}, [=, this](const Value& reply) {
        updateVassalStateDataWithId(reply["VassalStateId"], picked(reply, {"VassalStateLevel", "VassalStateExp"}));
        if (const Value points = reply["ForeignPoint"]) updateForeignPoint(points);
        done(reply);
    });
}

void VassalMod::gemExchange(const Value& shopRow, Reply done) {
    send(14506, picked(shopRow, {"ShopId", "ItemType", "ItemId"}), [=, this](const Value& reply, const Value& sent) {
        if (const Value award = reply["Award"]) itemMod().saveAward(award);
        // Counted under the shop id that was sent, since the price of an item rises with this
        // count.
        getGemstoneExchangeData().add(sent["ShopId"], 1);
        updateVassalData(picked(reply, {"GemstoneNum"}));
        done(reply);
    });
}

void VassalMod::checkSpecialEvent(Callback<> done) {
    send(14507, {}, [=, this](const Value& reply) {
        updateVassalData(picked(reply, {"SpecialEventStatus"}));
        done();
    });
}
