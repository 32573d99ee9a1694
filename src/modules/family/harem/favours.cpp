/*
 * Sends the requests for bestowing favour and for refilling energy, and carries their replies into
 * the records of consorts, heirs, energy and items. Replies are also enriched with gains and
 * counts, because the same object goes on to the event listeners, the result view and the caller.
 * Records are therefore updated first and events sent after. Blessings found in a random reply are
 * only counted in blessingsDue, and stay there until showBlessings plays them.
 */
#include "enum/ITEMTYPE.h"
#include "modules/family/harem/HaremActionMod.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/family/harem/replies.h"
#include "modules/family/prince/PrinceMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/rewards/welfare/BlessingMod.h"
#include "ui/GameUi.h"
#include "ui/HaremUi.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr int blessing = 4;    // a buff type

void takeFavours(const Value& reply, bool isOne) {
    for (Value entry : reply["ConcubineList"].items()) {
        const Value concubine = haremMod().getConcubineInfo(entry["CfgId"]);
        if (!concubine) continue;
        // The gain has to be taken before the merge below overwrites the old Force. An entry
        // without Force counts as no gain.
        const std::int64_t before = concubine["Force"].integer(), gain = entry["Force"].integer(before) - before;
        // With a single consort the gain and her id go on the reply itself, with several each
        // entry carries its own gain.
        if (isOne) reply.merge({{"AddForce", gain}, {"CfgId", entry["CfgId"]}});
        else entry.set("AddForce", gain);
        concubine.merge(picked(entry, {"Force", "Children"}));
    }
}

void takeEnergy(const Value& energy) {
    if (!energy) return;
    haremMod().setVigorData(energy);
    const std::int64_t period = dataMod().getEnvCfg("EmperorEnergyCooldown").integer();
    // One below the maximum means that this use took the first charge from a full store, so the
    // countdown starts now. With a maximum of 5, a remainder of 4 starts it, while at 3 the
    // reply's own ChargeAt stands.
    const bool wasFull = energy["Remaining"].integer() == energy["MaxRounds"].integer() - 1;
    if (wasFull && period > 0) energy.set("ChargeAt", dataMod().getNowTime() + period);
}

void takeHeirs(const Value& reply, bool isOne) {
    const Value heirs = reply["PrinceList"];
    if (!heirs) return;
    for (Value heir : heirs.items()) princeMod().addNewPrince(heir);
    // A single favour names its heir under Prince, the field that bestowFavorOnConcubine also
    // reads.
    if (isOne) reply.set("Prince", heirs[1]);
    reply.set("PrinceNum", heirs.size());
}

std::int64_t blessingsIn(const Value& reply) {
    std::int64_t count = 0;
    for (Value entry : reply["GodShowDict"].items()) count += entry["GodShowTimes"].integer();
    return count;
}

std::int64_t intimacyOf(const Value& concubineId) {
    return haremMod().getConcubineInfo(concubineId)["IntimateLv"].integer();
}
}

std::int64_t HaremActionMod::getGoldNumCherishedConcubine(const Value& concubineId) {
    // Ten for each intimacy level, up to 1000: level 37 costs 370, and from level 100 on the price
    // stays the same.
    return std::min<std::int64_t>(10 * intimacyOf(concubineId), 1000);
}

std::int64_t HaremActionMod::getPowerNumCherishedConcubine(const Value& concubineId) {
    // Grows with the square root of the intimacy level: level 4 gives 200 - 20 = 180, level 9
    // gives 300 - 20 = 280.
    return saturated(std::floor(100 * std::sqrt(double(intimacyOf(concubineId))))) - 20;
}

void HaremActionMod::bestowFavorOnConcubine(const Value& concubineId, const Value& times, Reply done) {
    send(13103, {{"CfgId", concubineId}, {"Times", times}}, [=](const Value& reply) {
        const Value concubine = consortOf(concubineId);
        // This reply brings the gain in Force, which is added. The random favour brings the new
        // total, which replaces the old.
        concubine.add("Force", reply["AddForce"].integer());
        haremMod().takeIntimacy(concubineId, reply);
        concubine.merge(picked(reply, {"Children"}));
        if (const Value gold = reply["GameGold"]) roleMod().updateResource("Golds", gold);
        if (const Value heir = reply["Prince"]) {
            princeMod().addNewPrince(heir);
            reply.set("PrinceNum", 1);
        }
        eventManager().dispatchEvent("harem_bestow_favor", reply);
        done(reply);
    });
}

void HaremActionMod::randomBestowFavorOnConcubine(Reply done, int randomType) {
    send(13107, {{"RandomType", randomType}}, [=, this](const Value& reply) {
        const bool isOne = randomType == one;
        reply.set("randomType", randomType);
        takeFavours(reply, isOne);
        takeEnergy(reply["EnergyData"]);
        takeHeirs(reply, isOne);
        const std::int64_t blessings = blessingsIn(reply);
        reply.set("isGodShow", blessings > 0);
        if (blessings > 0) flipCardShowGod(blessings);
        if (isOne) eventManager().dispatchEvent("harem_random_bestow_favor", reply);
        else {
            eventManager().dispatchEvent("harem_one_key_update");
            haremUi().showFavroAllResult(reply);
            if (blessings > 0) performWithDelay(500, [] { eventManager().dispatchEvent("concubine_move_out_over"); });
        }
        done(reply);
    });
}

void HaremActionMod::useVigorMercury(Reply done, const Value& count) {
    constexpr int energyPill = 7;
    send(13108, {{"Count", count}}, [=](const Value& reply) {
        haremMod().setVigorData(reply["EnergyData"]);
        if (const Value left = reply["EnergyPill"]) itemMod().updateItemNum(ITEMTYPE::SPECIAL_ITEM, energyPill, left);
        // A call without a count is reported as one use.
        reply.set("UseCount", count ? count : 1);
        done(reply);
    });
}

void HaremActionMod::flipCardShowGod(std::int64_t blessings) {
    blessingsDue += blessings;
    // One entry goes on the list however many blessings came; their number is kept in
    // blessingsDue.
    blessingMod().addGodShowToList(blessing);
}

void HaremActionMod::showBlessings() {
    constexpr double apart = 300, afterLast = 800;
    // The count is taken and reset in one step, so a second call does not show the same blessings
    // again.
    const std::int64_t count = std::exchange(blessingsDue, 0);
    if (count == 0) return;
    const auto show = [] { gameUi().createGodShowUI(blessing, 100); };
    show();
    for (std::int64_t at = 1; at < count; ++at) performWithDelay(double(at) * apart, show);
    // The closing event counts from the last show: three blessings appear at 0, 300 and 600, and
    // the event follows at 1400.
    performWithDelay(
        double(count - 1) * apart + afterLast, [] { eventManager().dispatchEvent("cherished_effect_after1"); });
}
