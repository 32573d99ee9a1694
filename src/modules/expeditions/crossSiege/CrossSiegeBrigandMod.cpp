/*
 * Keeps what is known of the brigands' city in the shared stores and works out from it where their
 * march stands and which stage award to flag. Replies are merged into `stores().brigand`, and
 * `city()` reads the city back from there. The march is not stored: its end is the city's creation
 * time plus a configured duration, and the position follows from the time left until then.
 */
#include "modules/expeditions/crossSiege/CrossSiegeBrigandMod.h"

#include "configs/CfgManager.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/tableRows.h"
#include "tools/quotient.h"
#include "tools/time.h"

using crossSiege::tell;

namespace {
std::int64_t marchSeconds() { return dataMod().getEnvCfg("CrossSiegeBrigandRefreshCD").integer(10); }
}

void CrossSiegeBrigandMod::updateBrigandDataInfo(const Value& key, const Value& value) const {
    if (key) stores().brigand.set(key, value);
    else stores().brigand = Value::table();
}

Value CrossSiegeBrigandMod::getTcCrossSiegeBrigandCfg(const Value& brigandId) const {
    return configRowOrAll("TcCrossSiegeBrigand", "BrigandId", brigandId);
}

void CrossSiegeBrigandMod::getBrigandCityData(Reply done) {
    send(15741, {}, [this, done](const Value& reply) {
        // An earlier battle state stays when the reply brings none.
        if (const Value battle = reply["CrossSiegeBrigandBattleStat"]) kept().brigandBattle = battle;
        stores().brigand.merge(picked(reply, {"Brigand", "LifeHP", "CrossSiegeBuyRecords"}));
        done(reply);
        // The city comes from the store, not from this reply, so the event goes out only once its
        // creation time and both hit point values are known.
        if (city()["CreateTime"] && city()["HP"] && city()["MaxHP"])
            tell("cross_siege_enter_city", {{"isBrigand", true}, {"responseData", reply}});
    });
}

std::optional<std::int64_t> CrossSiegeBrigandMod::getBrigandCdTime(const Value& createTime) const {
    // Without a city there is no end, even when a `createTime` is passed.
    if (!city()) return std::nullopt;
    return dateToSec(createTime ? createTime : city()["CreateTime"]) + marchSeconds();
}

CrossSiegeBrigandMod::Position CrossSiegeBrigandMod::getBrigandCurrentPos(std::int64_t now) const {
    const Value constants = cfgManager()["envset"];
    const Value start = constants["BRIGAND_MAP_START_POS"], target = constants["BRIGAND_MAP_POS_CFG"];
    const double whole = double(marchSeconds()), left = double(getBrigandCdTime().value_or(0) - now);
    // The share of the way still ahead. With a march of 10 seconds and 4 left it is 0.4, so a
    // start x of 1600 and a target x of 600 give 600 + 1000 * 0.4 = 1000. With no city the end
    // counts as 0, which also puts them at the start.
    const double ahead = left <= 0 ? 1 : quotient(left, whole);    // on arrival they stand at the start again
    const auto along = [&](const char* axis, double usualStart) {
        return target[axis].number() + (start[axis].number(usualStart) - target[axis].number()) * ahead;
    };
    return {along("x", 1600), along("y", 250), ahead * whole};
}

Value CrossSiegeBrigandMod::getBreakBrigandAward(const Value& progress) const {
    return configRowOrAll("TcCrossSiegeBrigandStageAward", "ProgressValue", progress);
}

void CrossSiegeBrigandMod::checkCurrentBrigandAwardIsCanTaked(const Value& progress) const {
    // Progress 5 looks up the row for 4. Nothing is lit if there is no such row or its stage is
    // already listed in the award status.
    const Value row = getBreakBrigandAward(progress.integer() - 1);
    if (!row || containsId(getBreakBrigandAwardStatus(), row["StageId"])) return;
    stores().reds.set("StageAwardRed", true);
    tell("update_cross_siege_enter_point_visible");
}

void CrossSiegeBrigandMod::getBreakBrigandAwardRequest(const Value& stageId, Reply done) {
    send(15745, {{"StageId", stageId}}, [this, done](const Value& reply) {
        stores().brigand.merge(picked(reply, {"BrigandStageAwardStatus"}));
        itemMod().saveAwardList(reply["AwardList"], itemsId());
        done(reply);
    });
}
