/*
 * Brings the player into the tournament and fills the shared data for the screen that opens. The
 * server's tables are loaded first, then isRunning decides between the main screen and the temple,
 * and the view is shown once the reply has arrived. The main screen's reply also carries awards,
 * which takeAwards pays out and turns into notices for the screen. The temple part pages through
 * past champions and handles worship and the champion's outfit.
 */
#include "modules/expeditions/crossFight/CrossFightEntryMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/expeditions/crossFight/schedule.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/lateReplies.h"
#include "modules/timed/turnPage.h"
#include "scene/SceneManager.h"
#include "scene/crossFight/CrossFightUi.h"
#include "value/lists.h"

using namespace CROSS_FIGHT_PVP;

namespace {
// Where the awards lie in each action's reply. The paths for 20601 have to agree with the fields
// that takeAwards reads, so a change in one place needs the other.
const AwardFields ofTournamentEntry{
    {{20601}, {"MatchAwardList.*.AwardList", "UpgradeAwardDict.*.AwardList", "CrossFightVoteTicket"}}, {{20633}, {""}}};

// Makes one entry with count 1 for each frame instead of a single entry with the total: a count of
// 3 gives three. The limit of 1000 keeps a huge count from building a huge list, and a negative
// one gives an empty list.
Value frameNotice(const Value& count) {
    constexpr int mostShown = 1000;
    const Value frames = Value::table();
    for (int left = count.within(0, mostShown); left > 0; left--)
        frames.push({{"ItemType", ITEMTYPE::HEAD_FRAME}, {"ItemId", CROSS_FIGHT_FRAME_ITEM_ID}, {"Count", 1}});
    return {{"AwardId", CrossFightEntryMod::hourFrames}, {"AwardList", frames}};
}
}

void CrossFightEntryMod::request(int action, const Value& fields, Reply agreed, Refused failed) {
    // A refusal changes no shared data, since it returns before routing. An accepted reply is
    // routed first, so the callback can already read the new state.
    const auto answered = [=](const Value& reply) {
        if (reply["Stat"] != 0) return tellWhy(reply, failed);
        crossFightMod().route(reply);
        agreed(reply);
    };
    netProtocol().action(action, fields, life.whileAlive(answersOfSameEvent(*this, answered, {})));
}

// A run that is still being prepared doesn't count as running, so until it begins the player is
// led to the temple.
bool CrossFightEntryMod::isRunning() const {
    return itemsId() && itemsId().integer() != CrossFightMod::noRun &&
           activity()["StageId"] != crossFight::preparingStage && !crossFight::getActivityIsEnd();
}

void CrossFightEntryMod::enterCrossFightScene(Callback<> done, Refused failed) {
    // A second call during an entry is dropped, and its callbacks are not called.
    if (entering.isOpen()) return;
    const Callback<bool> show = entering.answer([done](bool wasRunning) {
        if (wasRunning) sceneManager().goTo("scene.crossFight.crossFightScene");
        else crossFightUi().createCrossFightTemple();
        done();
    });
    withServerTables(20632, {}, [=, this] {
        // Decided once and handed on to the view. The reply is routed before the view opens and
        // may change the answer, which could then open one screen with the data of the other.
        const bool hasRun = isRunning();
        const auto opened = [=](const Value&) { show(hasRun); };
        hasRun ? gotoMainScene(opened, failed) : getCrossFightTempleMainData(opened, failed);
    });
}

void CrossFightEntryMod::gotoMainScene(Reply done, Refused failed) {
    const auto agreed = [=, this](const Value& reply) {
        // The lists are stored under a prefix, so RangeList becomes ReputationRangeList.
        for (const auto& [name, list] :
            picked(reply["ReputationAwardCfg"], {"RangeList", "AwardList", "ExtraAwardList", "ExtraScoreList"})
                .fields())
            activity().set("Reputation" + name.text(), list);
        crossFightMod().setFightShopCfg({{"ShopList", reply["CommonShopCfg"]}});
        // takeAwards pays out while it builds the notices, so it must run just once for a reply.
        getMainSceneAwardList(takeAwards(reply));
        activity().set("RedList", reply["RedList"]);
        if (!reply["Affair"]["SelectEnemyDict"])
            activity().set("SelectEnemyDict", {});    // an attack's answer was lost
        crossFight::getVoteRed();
        done(reply);
    };
    request(20601, withIds(activityId | fightId), agreed, failed);
}

Value CrossFightEntryMod::takeAwards(const Value& reply) {
    const Value list = Value::table(), tickets = reply["CrossFightVoteTicket"];
    // Notices are made from copies, so the kind and later additions don't get into the reply's
    // records.
    const auto note = [&](const Value& record, Notice kind) {
        const Value notice = tableOr(record.copy());
        notice.set("AwardId", kind);
        list.push(notice);
        return notice;
    };
    for (const Value& record : reply["MatchAwardList"].items()) {
        note(record, matchAward);
        crossFightMod().updateCrossFightCoin(record["AwardList"]);
        save(record["AwardList"]);
    }
    for (const auto& [key, record] : reply["UpgradeAwardDict"].fields()) {
        const Value notice = note(record, upgradeAward);
        // The key of the upgrade is put behind the numbered entries of the notice: with two
        // entries it lands at 3.
        notice.merge({{notice.length() + 1, key.integer()}});
        save(record["AwardList"]);
    }
    if (reply["HourAwardCount"].integer() > 0) list.push(frameNotice(reply["HourAwardCount"]));
    // Each ticket gets its own notice, but they all show the full list. Two tickets make two
    // notices, both with the same two awards.
    const Value allTickets = tickets.copy();
    for (const Value& entry : tickets.items()) {
        const Value ticket = picked(ItemMod::getItemInfoDict(entry), {"ItemType", "ItemId", "Count"});
        note(ticket, voteTickets)
            .merge({{"AwardList", allTickets}, {"Num", reply["FightRole"]["TotalBattleTimes"].integer()}});
        // The notice was made from a copy before this, so the activity's id goes only into the
        // bag's record.
        ticket.set("ActivityId", itemsId());
        itemMod().addCrossItemActivity(ticket);
    }
    return list;
}

Value CrossFightEntryMod::getMainSceneAwardList(const Value& list) {
    // This is a reference to the kept list, so the assignment and the sorting take effect there.
    // Without a new list the kept one is sorted again and returned.
    Value& notices = notes().notices;
    notices = tableOr(list ? list : notices);
    sortBy(notices, [](const Value& notice) { return notice["AwardId"].integer(); });
    return notices;
}

void CrossFightEntryMod::getCrossFightTempleMainData(Reply done, Refused failed) {
    request(20634, withIds(serverId), done, failed);
}

void CrossFightEntryMod::getCrossFightTempleListData(int page, Reply done) {
    // Page 0 is turned into an empty value, which asks for the page after the last one. If the
    // request fails, takeBack undoes the turn, so the next call asks for the same page and none is
    // skipped.
    const TurnedPage turned = turnPage(role, "page", page ? Value(page) : Value());
    const auto agreed = [=](const Value& reply) {
        for (const Value& champions : reply["TempleRole"].items()) {
            if (!champions.isTable()) continue;
            // The sort is ascending, so the negated score puts the best champion first: 300 before
            // 200.
            sortBy(champions, [](const Value& champion) { return -champion["Score"].number(); });
            activity().make("templeList").push(champions);
        }
        // The end is known only once a page comes back empty, and hasEarlierChampions says true
        // until then.
        if (reply["TempleRole"].size() == 0) activity().set("templeEnd", true);
        done(reply);
    };
    const auto failed = [takeBack = turned.takeBack](const Value&) {
        takeBack();
        role().set("notTap", false);
    };
    sendWithoutId(20630, withIds(serverId, {{"PageSize", 1}, {"Page", turned.page}}), agreed, failed);
}

void CrossFightEntryMod::getCrossFightTempWishData(Callback<Value, Value> done) {
    ask(20631, picked(activity()["TempleRole"], {"RoleGuid", "ActivityId", "ServerId"}), {},
        [=, this](const Value& reply) {
            // Noted here at once, so that getCrossFightTempleBtnStatus reports the worship as used
            // without loading the temple again.
            activity().make("WorshipRole").set("WorshipTimes", 1);
            setRed(RED_POINT::WORSHIP_TEMPLE, false);
            save(reply["AwardList"]);
            done(ItemMod::getItemInfoDict(reply["AwardList"][1])["Count"], reply["AwardList"]);
        });
}

void CrossFightEntryMod::getCrossFightTempleClothes(const Value& itemId, Callback<> done) {
    ask(20633, withIds(fightId | activityId | serverId, {{"ItemId", itemId}}), {}, [=](const Value& reply) {
        if (reply["ItemType"])
            itemMod().saveAward(picked(reply, {"ItemType", "ItemId", "Count", "ExpireTime", "IsTimeLimit"}));
        // The outfit is marked as collected even if the reply names no item, and the button then
        // changes from open to used.
        role().make("MatchRankAwardStat").set(CLOTHES_AWARD, 1);
        setRed(RED_POINT::CLOTHES, false);
        done();
    });
}

// Worship depends only on whether it has been done, and kinds other than these two are open. The
// outfit needs first rank in a match from PEAK_ONE on and the award stage. Only then does the
// collected mark choose between open and used.
CrossFightEntryMod::ButtonState CrossFightEntryMod::getCrossFightTempleBtnStatus(int kind) const {
    if (kind == worship) return activity()["WorshipRole"]["WorshipTimes"] == 0 ? open : used;
    if (kind != outfit) return open;
    const bool isChampion = role()["GroupRank"] == 1 && role()["MatchId"].integer() >= MATCH_SCHEDULE_ID::PEAK_ONE;
    if (!isChampion || crossFight::getCrossFightScheduleStage().status != CROSS_FIGHT_STATUS::AWARD) return unavailable;
    return getCrossFightTempleClothesAwardStatus().integer() == 0 ? open : used;
}

Value CrossFightEntryMod::getCrossFightTempleClothesAwardStatus() const {
    return role()["MatchRankAwardStat"][CLOTHES_AWARD];
}

std::string CrossFightEntryMod::getCrossFightTempTime(std::string date) {
    std::ranges::replace(date, '-', '.');
    // Keeps the ten characters of the date and the one after it, and drops the time. A shorter
    // text is returned whole.
    return date.substr(0, 11);
}
