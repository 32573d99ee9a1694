/*
 * Runs the lottery: it fetches the tables, sends draws and prepares their steps for display. A
 * draw writes the final position into the player's record, while the steps wait for
 * updateLotteryResultList() to store them. getLotteryResultList() then splits them into laps, and
 * the number and grid lists are read from its result. The tables are kept apart from the login
 * state, which init() clears.
 */
#include "modules/expeditions/naadam/NaadamLotteryMod.h"

#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/lateReplies.h"

namespace {
// The request number and award field are the ones getLotteryAward() uses, so a change there
// belongs here too.
const AwardFields ofNaadamLottery{{{17318}, {"TotalAwardItemList"}}};
}

NaadamDraw::Milestones NaadamLotteryMod::milestones() const {
    return {kept->milestones, role()["DrawNum"], role()["DrawAwardIndexList"], "Id"};
}

Value NaadamLotteryMod::priceOf(int draws) {
    // Without a configured price the result is empty, and hasEnoughHada() then answers false for
    // any number of draws.
    const Value ofOne = dataMod().getEnvCfg("CrossNaadamLotteryHadaNum");
    return ofOne ? Value(ofOne.number() * draws) : Value();
}

bool NaadamLotteryMod::hasEnoughHada(int draws) const {
    const Value held = role()["HadaValue"], price = priceOf(draws);
    return held && price && held.number() >= price.number();
}

bool NaadamLotteryMod::checkLotteryRedPoint() const { return hasEnoughHada() || hasAward(login->firstInLottery, 1); }

void NaadamLotteryMod::getLotteryAwardCfg(Reply done) {
    if (kept->menu && kept->milestones) return done({});
    const auto came = [this, done](const Value& reply) {
        login->firstInLottery = true;
        // A table missing from the reply leaves the held one in place. If one is still missing
        // afterwards, the next call fetches again.
        if (const Value rows = reply["DrawNumCfg"]) kept->milestones = rows;
        if (const Value rows = reply["DrawMenuCfg"]) kept->menu = rows;
        done(reply);
    };
    // A refusal also counts as an answer and ends the reliance on the server's flag. `|=` keeps an
    // earlier success.
    send(17317, {}, came, [this](const Value& refusal) { login->firstInLottery |= bool(refusal); });
}

Value NaadamLotteryMod::heldOrFetch(Value table, Reply fetched) {
    if (!table) getLotteryAwardCfg(std::move(fetched));
    return table;
}

void NaadamLotteryMod::getLotteryAward(int count, Reply done, Reply failed) {
    // Taken before sending, because the reply moves the player on. getLotteryResultList() needs
    // the old grid to tell whether the first step already began a new lap.
    login->beforeDraw = picked(role(), {"DrawNum", "GridNum"});
    const auto drawn = [done](const Value& reply) {
        naadamMod().updateNaadamData(reply);
        const Value steps = reply["LotteryResultList"];
        // The last step holds where the player ends up. It is written after the general update, so
        // its values stand; without steps the place is left alone.
        if (const Value last = steps[steps.length()]) {
            const Value place = Value::table();
            for (const auto& [field, part] :
                {std::pair{"DrawNum", drawCount}, {"LoopNum", drawCount}, {"GridNum", grid}, {"HadaValue", hadaLeft}})
                place.set(field, last[part]);
            place.set("PassGridList", reply["CurPassGridList"]);
            naadamMod().updateRoleRecord(place);
        }
        itemMod().saveAwardList(reply["TotalAwardItemList"]);
        done(reply);
    };
    send(17318, {{"LotteryCount", count}}, drawn, std::move(failed));
}

Value NaadamLotteryMod::getLotteryResultList(const Value& steps) const {
    const Value marked = Value::table();
    int laps = 1;
    Value previous;
    for (const Value& step : (steps ? steps : login->steps).items()) {
        if (!step.isTable()) continue;
        // A grid lower than the one before means the ring was completed. Starting at grid 28, the
        // steps 30, 3, 5 become 30 in lap 1, a marker for lap 1, then 3 and 5 in lap 2. An equal
        // grid ends no lap, and a missing start counts as grid 1.
        if (step[grid].integer() < (previous ? previous[grid] : login->beforeDraw["GridNum"]).integer(1))
            marked.push(Value::list(
                {(previous ? previous : step)[drawCount], lapMarker, 0, Value::table(), Value::table(), laps++}));
        step.set(lap, laps);
        marked.push(step);
        previous = step;
    }
    return marked;
}

Value NaadamLotteryMod::getTenLotteryNum(const Value& steps) const {
    const Value numbers = Value::table();
    for (const Value& step : (steps ? steps : getLotteryResultList()).items())
        if (step[grid] != lapMarker && step[number].number() != 0) numbers.push(step[number]);
    return numbers;
}

// Expects steps from getLotteryResultList(), which writes the lap this filter compares. For 30,
// marker, 3, 5 with ofLap 2 it gives 3 and 5.
Value NaadamLotteryMod::getLightAwardList(const Value& steps, int ofLap) {
    const Value grids = Value::table();
    for (const Value& step : steps.items())
        if (step[lap] == ofLap && step[grid] != lapMarker) grids.push(step[grid]);
    return grids;
}
