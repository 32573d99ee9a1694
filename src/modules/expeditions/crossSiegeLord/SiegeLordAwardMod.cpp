/*
 * Fetches ranks, claims awards and works out what is still to be had. Popup pages, the number of
 * earned stages and the pass card are computed from `role()`, `activity()` and the config tables
 * whenever they are asked for. A claim therefore writes its flags or stage lists into `role()`
 * before the caller's callback runs, or the same award would still show as waiting. The final page
 * reads its scores from the rank list in `role()`, so that list has to be fetched first.
 */
#include "modules/expeditions/crossSiegeLord/SiegeLordAwardMod.h"

#include "configs/CfgManager.h"
#include "enum/SIEGE_LORD.h"
#include "modules/activities/common/FinalAwardMod.h"
#include "modules/activities/common/PassCardMod.h"
#include "modules/expeditions/crossSiegeLord/tables.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/login/LoginMod.h"
#include "modules/timed/lateReplies.h"
#include "modules/timed/rankAward.h"
#include "ui/GameUi.h"
#include "value/lists.h"

using namespace siegeLord;

namespace {
const AwardFields ofLordAwards{{{20233}, {"AwardList", "ExtraAwardList"}}, {{20234}, {"AwardList", "HeadItem"}},
    {{20252, 20253}, {"ScoreFreeAwardList", "ScoreSpecialAwardList"}}};
}

void SiegeLordAwardMod::getSiegeLordRankListData(const Value& request, Reply done) {
    constexpr int usualLength = 9;
    const std::int64_t start = request["StartIndex"].integer();
    // `End` is the start plus the length: StartIndex 1 without a GetNum asks for 1 to 10. Without
    // a RankType it is the personal list.
    sendAndTake(20232,
        {{"ServerId", loginMod().getData("sid")}, {"Start", start},
            {"End", start + request["GetNum"].integer(usualLength)},
            {"RankType", request["RankType"].integer(personal)}, {"AlliesId", role()["AlliesId"]},
            {"CountryId", role()["CountryId"] ? role()["CountryId"] : 1}},
        done);
}

void SiegeLordAwardMod::getRankListAward(int rankType, Reply done) {
    send(20233, {{"RankType", rankType}, {"ServerId", loginMod().getData("sid")}}, [=, this](const Value& reply) {
        // getRankAwardData reads the personal and the alliance flag to tell whether the award is
        // claimed, so they are set before `done` can redraw the popup.
        if (rankType == personal) role().set("HasPersonAward", 1);
        if (rankType == alliance) role().set("HasAlliesAward", 1);
        if (rankType == royal) role().set("HasRoyalAward", 1);
        if (reply["ExtraAwardList"]) reply.set("AwardList", joined({reply["AwardList"], reply["ExtraAwardList"]}));
        receive(reply["AwardList"]);
        done(reply);
    });
}

Value SiegeLordAwardMod::getRankAwardData(Page kind) const {
    constexpr int scoreColumn = 4;
    const Value event = activity(), own = role();
    const bool isAllied = kind == Page::alliance;
    // Just the alliance page takes the alliance's rank and score; the final page goes by the
    // player's own, like the personal one.
    const Value page = {{"ActivityType", SIEGE_LORD::ACTIVITY_TYPE},
        {"Rank", own[isAllied ? "AlliesRank" : "PersonRank"]},
        {"Score", own[isAllied ? "AlliesScore" : "PersonScore"]}};
    if (kind == Page::final) {
        page.merge({{"FinalAwardList", event["FinalAwardList"]}, {"HasGetFinalAward", own["IsGetFinalAward"]},
            {"HasGetFinalClothAward", own["IsGetFinalClothAward"]}});
        const auto scoreOf = [](int rank) { return scoresIn(role()["PersonRankList"], scoreColumn)(rank); };
        return finalAward(event, page, scoreOf, [](Value status) { role().set("IsGetFinalClothAward", status); });
    }
    if (isAllied)
        page.merge({{"Range", event["AlliesRangeList"]}, {"AwardList", event["AlliesLeaderAwardList"]},
            {"AlliancePAwardList", event["AlliesMemberAwardList"]}});
    else
        page.merge({{"Range", event["PersonRangeList"]}, {"AwardList", event["PersonAwardList"]},
            {"ExtraScoreList", event["ExtraScoreList"]}, {"ExtraAwardList", event["ExtraAwardList"]}});
    const bool isClaimed = own[isAllied ? "HasAlliesAward" : "HasPersonAward"].integer() > 0;
    return rankAward(event, page, crossSiegeLordMod().checkActivityInAward(), isClaimed);
}

// Without the flag nobody is reminded of the clothes, though the popup offers them.
bool SiegeLordAwardMod::isFinalAwardRed() const {
    return finalAwardMod().isWaiting(getRankAwardData(Page::final), role()["IsGetFinalClothAward"]);
}

void SiegeLordAwardMod::getCrossSiegeLordFinaltAward(Reply done) {
    send(20266, {}, [this, done](const Value& reply) {
        // This marks the award itself; the clothes have a flag of their own, which is not set
        // here.
        role().set("IsGetFinalAward", 1);
        receive(reply["AwardList"]);
        done(reply);
    });
}

void SiegeLordAwardMod::getSiegeLordRankStageListData(Reply done) {
    send(20235, {}, [done](const Value& reply) {
        // RoyalStageAwardList, TodayRoyalScore and PersonScore are what updateRoyalAward compares,
        // so a stale one would give a wrong mark.
        crossSiegeLordMod().setRoleData(
            picked(reply, {"RoyalStageAwardList", "RoyalRankList", "RoyalScore", "TodayRoyalScore", "PersonScore"}));
        crossSiegeLordMod().takeReply(reply);
        done(reply);
    });
}

void SiegeLordAwardMod::getLordStageAward(const Value& time, Reply done) {
    send(20234, {{"HopeTime", time}}, [this, done](const Value& reply) {
        // The claimed stages have to be in `role()` before updateRoyalAward counts them, or the
        // stage just claimed would still count as waiting.
        role().merge(picked(reply, {"RoyalStageAwardList"}));
        crossSiegeLordMod().takeReply(reply);
        updateRoyalAward();
        save(reply["AwardList"]);
        const Value shown = joined({reply["AwardList"]});
        // The head item comes outside AwardList and so is put into the bag by itself, with its
        // expiry. Without an ItemId there is none.
        if (const Value head = reply["HeadItem"]; head["ItemId"]) {
            itemMod().addItemNum(
                head["ItemType"], head["ItemId"], head["Count"], head["ExpireTime"], head["IsTimeLimit"]);
            shown.push(head);
        }
        if (const Value coupons = reply["AddCommonCoin"])
            shown.push({{"AddType", "siege_lord_exchange_coupon"}, {"AddNum", coupons}});
        if (shown.size() > 0) gameUi().showNewGettAwardEffect({.itemList = shown});
        done(reply);
    });
}

int SiegeLordAwardMod::canGetAchievenIndex(const Value& royalTime, const Value& score) const {
    const Value stages = cfg()["TbCrossSiegelordRoyalAward"];
    // Goes down from the last stage and stops at the first that fits, so the index is also the
    // number earned; this relies on times and scores that rise. With times 10, 20 and 30 and a
    // royal time of 25, stage 3 fails and, if the score suffices, the result is 2.
    for (int stage = stages.length(); stage > 0; stage--) {
        const Value time = stages[stage]["Time"], row = getCrossTcSiegeLordCfg("TcCrossSiegelordRoyalAward", time);
        if (time && time.number() <= royalTime.number() && row["Score"].number() <= score.number()) return stage;
    }
    return 0;
}

Value SiegeLordAwardMod::canGetAchieveCityIndex(const Value& royalTime) {
    // The first row in table order wins, so the rows must rise by time. The comparison is strict:
    // at exactly 20, with stages at 10, 20 and 30, the next is 30.
    for (const Value& row : getCrossTcSiegeLordCfg("TcCrossSiegelordRoyalAward").items())
        if (row["Time"].number() > royalTime.number()) return row["Time"];
    return {};
}

void SiegeLordAwardMod::updateRoyalAward() {
    // Counts are compared, not the stages themselves: one claimed and two earned means that one
    // waits. TodayRoyalScore serves as the royal time.
    const bool waits =
        role()["RoyalStageAwardList"].size() < canGetAchievenIndex(role()["TodayRoyalScore"], role()["PersonScore"]);
    role().set("HasRoyalAchieveAward", waits);
    if (!waits) activity().set("LordRank1", false);
}

PassUnlocks SiegeLordAwardMod::passUnlocks() {
    const Value ids = getSiegeLordConstantValue("PASS_CARD_UNLOCK");
    return {int(ids[1].integer()), int(ids[2].integer())};
}

Value SiegeLordAwardMod::passRows() { return getCrossSiegeLordTbData("TbCrossSiegelordScoreStage"); }

Value SiegeLordAwardMod::boughtTrack() {
    // The 0 is written to `role()` and outlasts this call, so being put on the roster later does
    // not by itself bring the track back.
    if (activity()["IsOnRoster"] != 1) role().set("SpecialType", 0);
    return role()["SpecialType"].integer();
}

Value SiegeLordAwardMod::getActiveFuncData(const Value& rows) const {
    return passCard(rows ? rows : passRows(),
        {{"ActiveValue", role()["PersonScore"]}, {"ActiveFreeAwardStat", role()["ScoreFreeStageStat"]},
            {"ActiveSpecialAwardStat", role()["ScoreSpecialStageStat"]}, {"SpecialAwardLock", boughtTrack()}});
}

bool SiegeLordAwardMod::getSiegeLordSpecialType() const {
    return containsId(getSiegeLordConstantValue("PASS_CARD_UNLOCK"), boughtTrack());
}

Value SiegeLordAwardMod::getPassCardAward() {
    return passCardMod().getSpecialAwardList(
        passRows(), cfgManager()["crossMatchThreeCfg"]["SPECIAL_ACTIVE_AWARD_SORT"]);
}

bool SiegeLordAwardMod::isPassRed() const {
    return passCardMod().checkPassCardRedStatus(getActiveFuncData(), passRows(), passUnlocks());
}

void SiegeLordAwardMod::claimPass(int action, Value fields, Reply done) {
    send(action, fields, [this, done](const Value& reply) {
        // The stage states are updated first, so that a pass card built in `done` no longer offers
        // what was claimed.
        role().merge(picked(reply, {"ScoreFreeStageStat", "ScoreSpecialStageStat"}));
        reply.set("AwardList", joined({reply["ScoreFreeAwardList"], reply["ScoreSpecialAwardList"]}));
        save(reply["AwardList"]);
        done(reply);
    });
}
