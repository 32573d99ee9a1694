/*
 * Sends the requests of the lucky draw and answers the screen's questions from the lottery table
 * that updateData stores. What goes through send is sorted by the reply's Stat: 0 goes on to the
 * caller, an ended pond is loaded anew, and another refusal is shown as a toast. Tiers come from
 * the edition's config table and open by the number of draws used.
 */
#include "modules/games/manHanFeast/FeastDraw.h"

#include "configs/CfgManager.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/tableRows.h"

using namespace feast;

void FeastDraw::getLuckyDraw(Reply done) {
    event.request(event.edition.action(Action::pond), {}, [this, done](const Value& reply) {
        event.updateData(reply);
        takePresent(event.getManHanFeastRoleDate(), reply, {"LotteryScore"});
        done(reply);
    });
}

void FeastDraw::getLuckyDrawReward(int cell, Reply done) {
    // The request counts cells from 0, so cell 1 sends Index 0. The draws used are captured before
    // sending, because updateData may replace the table that holds them.
    send(Action::draw, {{"Index", cell - 1}}, [this, done, before = lottery()["UsedLotteryTimes"]](const Value& reply) {
        event.updateData(reply);
        if (const Value award = reply["Award"])
            itemMod().saveAwardList(Value::list({{{"ItemType", award[1]}, {"ItemId", award[2]}, {"Count", award[3]}}}));
        state.drawsBefore = before;
        state.drawsAfter = lottery()["UsedLotteryTimes"];
        done(reply);
    });
}

void FeastDraw::restLuckyDrawReward(Reply done) { changePond(Action::resetPond, std::move(done)); }

void FeastDraw::upgradeLuckyDrawReward(Reply done) { changePond(Action::upgradePond, std::move(done)); }

void FeastDraw::changePond(Action action, Reply done) {
    send(action, {}, [this, done](const Value& reply) {
        event.updateData(reply);
        done(reply);
    });
}

void FeastDraw::getLuckyDrawRecord(int page, Reply done) {
    const auto agreed = [this, done](const Value& reply) {
        state.records.take(tableOr(reply["LotteryHistory"]));
        done(reply);
    };
    // The page is turned as the request is built, so a refusal has to turn it back.
    send(Action::drawRecords, {{"PageSize", recordsPerPage}, {"Page", state.records.turnTo(page)}}, agreed,
        [this] { state.records.stepBack(); });
}

void FeastDraw::send(Action action, const Value& fields, Reply agreed, Callback<> failed) {
    constexpr int pondHasEnded = -2;
    event.ask(event.edition.action(action), fields, [this, agreed, failed](const Value& reply) {
        // A reply without a Stat counts as refused; an empty one runs failed but brings no toast.
        if (reply["Stat"] == 0) return agreed(reply);
        failed();
        if (reply["Stat"] == pondHasEnded) reloadEndedPond();
        else if (reply) Module::toast(reply["Info"].text());
    });
}

void FeastDraw::reloadEndedPond() {
    // getLuckyDraw does not go through send, so this cannot lead back here. The screens are told
    // only once the new pond is stored.
    getLuckyDraw([this](const Value&) {
        constexpr int pondIsNew = 32;
        for (const char* name : {"man_han_feast_lucky_draw_activity_end", "update_manhan_lucky_draw_dialog",
                 "update_manhan_lucky_draw_btn_bar"})
            event.tell(name);
        Module::toast(cfgManager().contents("MAN_HAN_FEAST")["LUCKY_DRAW"][pondIsNew].text());
    });
}

std::int64_t FeastDraw::getManhanLuckyDrawTimes() const {
    const Value held = lottery()["LotteryItem"];
    if (!held) return -1;
    const std::int64_t price = dataMod().getEnvCfg(event.edition.drawPrice).integer();
    // Rounds down: 25 held at a price of 10 make 2 draws. A price of 0 gives 0 instead of a
    // division by zero.
    return price > 0 ? std::max<std::int64_t>(held.integer(), 0) / price : 0;
}

void FeastDraw::setManhanLotteryRed(bool keepsDrawRed) {
    const Value reds = event.getManhanRedT();
    // While the count is -1, LotteryRed stays as the server last set it.
    if (const std::int64_t draws = getManhanLuckyDrawTimes(); !keepsDrawRed && draws >= 0)
        reds.set("LotteryRed", draws > 0);
    reds.set("LotteryBtnRed", reds["ResetRed"] || reds["UpgradeRed"] || reds["LotteryRed"]);
}

Value FeastDraw::getGrideLottery(int cell) const {
    return lottery()["CurPondAward"][lottery()["CurLotteryStat"][cell - 1].integer()];
}

FeastDraw::Left FeastDraw::getRewardLeftNum() const {
    const std::int64_t openCore = lottery()["CoreAwardCount"].integer();
    // CurPondAward holds opened awards of both kinds: with 5 open, 2 of them core, 2 core and 12 -
    // 3 = 9 ordinary ones are left.
    return {coreAwards - openCore, ordinaryAwards - (lottery()["CurPondAward"].size() - openCore)};
}

Value FeastDraw::getManHanFeastlotteryReward(const Value& pondId) const {
    return findRecord(event.ponds(), {{"PondId", pondId}});
}

Value FeastDraw::getManHanFeastCoreAwardList(const Value& pondId) const {
    const Value unmatched = Value::table(), byKey = Value::table();
    for (const Value& open : lottery()["CurPondAward"].items())
        if (open[4]) unmatched.push(open);
    for (const auto& [place, core] : getManHanFeastlotteryReward(pondId)["CoreAwardList"].fields()) {
        // Removing the match keeps one opened award from marking two equal core awards. The place
        // at the end of the key keeps those two apart: type 3, id 7 at place 2 becomes 3_72.
        const int open = positionOf(unmatched, {{1, core[1]}, {2, core[2]}, {3, core[3]}});
        byKey.set(core[1].text() + "_" + core[2].text() + place.text(),
            open ? Value::list({unmatched.remove(open), 1}) : Value::list({core}));
    }
    return byKey;
}

Value FeastDraw::getTcBanquetPond(const Value& pondId) const {
    const Value tiers = configTable(event.edition.pondTable), tier = findRecord(tiers, {{"PondId", pondId}});
    return tier ? tier : tiers[tiers.length()];
}

std::int64_t FeastDraw::getUpgradeBanquetPondTimes(const Value& pondId) const {
    return getTcBanquetPond(pondId)["UnlockCondition"].integer() - lottery()["UsedLotteryTimes"].integer();
}

std::int64_t FeastDraw::getManHanNowSelect() const {
    const std::int64_t tier = lottery()["PondType"].integer(1);
    // Moves up one tier at most. The top tier is excluded because getTcBanquetPond answers an
    // unknown tier with the last row, which would give a tier 5.
    return tier != topTier && getUpgradeBanquetPondTimes(tier + 1) <= 0 ? tier + 1 : tier;
}

bool FeastDraw::tcBanquetPondUpgradeFlag() const {
    const Value tiers = configTable(event.edition.pondTable);
    return lastReached(tiers, "UnlockCondition", state.drawsBefore.integer()) !=
           lastReached(tiers, "UnlockCondition", state.drawsAfter.integer());
}

std::int64_t FeastDraw::getTcBanquetScoreLottery() const {
    const std::int64_t score = event.getManHanFeastRoleDate()["AllScore"].integer(200);
    for (const Value& band : configTable("TcBanquetScoreLottery").items())
        if (band["Score"][1].integer() <= score && score <= band["Score"][2].integer())
            return band["ScoreInterval"].integer();
    return 180;
}

Value FeastDraw::judgeIfChangeInfo() const {
    constexpr int tallKind = 3, tall = 80;
    const Value layout = Value::table();
    std::int64_t offset = 0;
    for (const Value& record : getLotteryHistory().items()) {
        const int height = record["HistoryType"] == tallKind ? tall : event.edition.recordHeight;
        // The offset includes the record's own height: heights of 80 and 60 give {80, 80} and
        // {140, 60}.
        layout.push(Value::list({offset += height, height}));
    }
    return layout;
}
