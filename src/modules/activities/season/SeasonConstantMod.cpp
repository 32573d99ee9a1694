/*
 * Keeps the player's standing in the awards for holding a big dan over seasons and answers whether
 * one can be claimed. Both requests end in takeConstantRole(), which merges the server's record
 * into the login state; the getters combine it with the dan tables and the stages known to
 * SeasonMod. Until a first record has come, the checks for a waiting award say no.
 */
#include "modules/activities/season/SeasonConstantMod.h"

#include "enum/SEASON.h"
#include "modules/activities/season/SeasonDanMod.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/quietRequest.h"
#include "modules/session/data/DataMod.h"
#include "runtime/Switches.h"
#include "value/successors.h"

void SeasonConstantMod::getSeasonConstantData(Reply done, Reply refused) {
    const auto take = [=, this](const Value& reply) {
        if (!reply) return refused({});
        takeConstantRole(reply["ConstantRole"]);
        // Either list is replaced only when the reply carries it; otherwise the earlier one stays.
        if (const Value rows = reply["ConstantAwardCfgList"]) login.awardRows = rows;
        if (const Value figures = reply["ConstantAwardShowList"]) login.showList = figures;
        done(reply);
    };
    askQuietly(life, 19760, {{"SeasonId", seasonMod().getRequestedSeasonId()}}, take);
}

void SeasonConstantMod::getSeasonDanGearAward(Reply done) {
    askQuietly(life, 19761, Value::table(), [this, done](const Value& reply) {
        if (!reply) return;
        itemMod().saveAwardList(reply["AwardList"]);
        takeConstantRole(reply["ConstantRole"]);
        // Sent after the standing is updated, so that listeners who ask this module about the
        // award get the new answer.
        eventManager().dispatchEvent("update_season_constant_red");
        done(reply);
    });
}

void SeasonConstantMod::takeConstantRole(const Value& record) {
    const Value told =
        picked(record, {"ConstantDanDict", "ConstantAwardStat", "NormalPageantCount", "AdvancePageantCount",
                           "SettleSeasonId", "SettleSeasonDan", "ExtraAddCount", "HasConstantSettle"});
    // Each settlement has an award of its own.
    if (isSuccessor(told["SettleSeasonId"], login.standing["SettleSeasonId"]))
        login.standing.remove("ConstantAwardStat");
    // Merging comes after the removal, so a ConstantAwardStat sent with the new settlement is
    // kept, while one from the settlement before does not live on in its absence.
    login.standing.merge(told);
}

Value SeasonConstantMod::getSeasonConstantDanAward(const Value& vastDan) const {
    return filtered(dataMod().getTcData("TcCrossSeasonConstantAward"), {{"VastDan", vastDan}});
}

Value SeasonConstantMod::getSeasonConstantDanAwardByServer(const Value& vastDan) const {
    Value lists = Value::table();
    for (const Value& row : filtered(login.awardRows, {{"VastDan", vastDan}}).items())
        lists.push(tableOr(row["AwardList"]));
    return lists;
}

Value SeasonConstantMod::getConstantDanTime(const Value& vastDan) const {
    return login.standing["ConstantDanDict"][vastDan];
}

std::int64_t SeasonConstantMod::getConstantVastDanId() const {
    const Value dan = login.standing["SettleSeasonDan"];
    return dan == 0 ? 0 : seasonDanMod().getTcCrossSeasonDanCfg(dan)["VastDan"].integer();
}

int SeasonConstantMod::getUserConstntPage() const {
    const Value bigDans = seasonDanMod().getSeasonNeedShowAccountDanCfg();
    // A big dan that is not among those shown falls back to the first place.
    return std::max(positionOf(bigDans, {{"VastDan", getConstantVastDanId()}}), 1);
}

bool SeasonConstantMod::getConstantAwardStat() const {
    return login.standing["ConstantAwardStat"].size() == 0 && getConstantVastDanId() != 0 &&
           login.standing["ConstantDanDict"].size() > 0;
}

bool SeasonConstantMod::getConstantSettlement() const {
    if (!getConstantAwardStat()) return false;
    const Value seasons = seasonMod().getLoginData()["SeasonDataList"];
    // With one season he is told until its award stage begins. With two, the requested season must
    // be the current one and the other must have ended; any other number of seasons gives false.
    if (seasons.size() == 1) return seasonMod().getNowSeasonActivityStageId() < SEASON::ACTIVITY_STAGE::AWARD;

    const Value current = seasonMod().getLoginData()["CurSeason"];
    if (seasons.size() != 2 || !isSameId(seasonMod().getRequestedSeasonId(), current)) return false;
    for (const Value& season : seasons.items())
        if (!isSameId(season["SeasonId"], current) && seasonMod().checkSeasonStageIsEnd(season)) return true;
    return false;
}

Value SeasonConstantMod::showSpineList() const {
    constexpr int minister = 5;
    if (login.showList.size() == 0) return tableOr(switches().i18n["SEASON_CONSTANT_MINITER"]);
    Value figures = Value::table();
    // The pair comes as costume and person and is turned round: {20, 7} becomes {5, 7, 20}.
    for (const Value& pair : login.showList.items()) figures.push(Value::list({minister, pair[2], pair[1]}));
    return figures;
}
