/*
 * Sends the requests that help the player along: using an item, answering a story question,
 * refilling stamina and exchanging help with allies. Each agreed reply goes through apply, whose
 * result tells the power, score or stamina gained where a method needs it. Awards and remaining
 * item counts are booked next, then the screens are told, and the caller's `done` runs last, when
 * the records are up to date.
 */
#include "modules/games/fishGames/FishItemMod.h"

#include "configs/CfgManager.h"
#include "enum/FISH_GAMES.h"
#include "enum/ITEMTYPE.h"
#include "modules/games/fishGames/FishHookMod.h"
#include "modules/timed/shownAwards.h"
#include "ui/GameUi.h"
#include "value/lists.h"

#include <map>

using namespace FISH_GAMES;

namespace {
void showGain(const char* type, const Value& gain) {
    gameUi().showNewGettAwardEffect({.itemList = Value::list({Value{{"AddType", type}, {"AddNum", gain}}})});
}
}

void FishItemMod::getFishGamesUseCheatItem(const CheatUse& use) {
    const auto agreed = [this, itemId = use.itemId, done = use.listener](const Value& reply) {
        const Gains gains = apply(reply);
        save(reply["CarryAwardList"]);
        saveCoins(reply);
        takeLeft(reply["RemainItem"]);
        // The popup award is shared with FishHookMod and reads AddScore from the reply, so the
        // score found by apply must be put there first.
        reply.set("AddScore", gains.score);
        fishHookMod().setFishGamesHookPopupAward(reply);
        showCheat(itemId, gains.power);
        tell("fish_games_map_hook_power");
        done(reply);
    };
    play(21313,
        onMap({{"ItemId", use.itemId}, {"Num", use.num}, {"ElementUuid", use.elementUuid.text()},
            {"SnapshotMapInfo", use.snapshotMapInfo}}),
        agreed, use.failListener);
}

// Three item ids have an effect of their own on the screen. For another id nothing happens here,
// though its gains and awards have been booked by then.
void FishItemMod::showCheat(const Value& itemId, std::int64_t powerGained) {
    constexpr int fishStandStill = 8;
    if (itemId == FISH_CHEAT_ITEM::CHEAT_1) {
        showGain("fish_games_move_power", powerGained);
        tell("fish_games_map_add_hook_power");
    } else if (itemId == FISH_CHEAT_ITEM::CHEAT_5) {
        showGain("fish_games_cheat", cfgManager().contents("FISH_GAMES")["MAP_TEXT"][fishStandStill]);
        tell("fish_games_show_hide_buff_icon");
    } else if (itemId == FISH_CHEAT_ITEM::CHEAT_6) {
        tell("fish_games_update_map_target", true);
        tell("fish_games_reset_func");
        tell("fish_games_close_bag");
    }
}

void FishItemMod::getFishGamesAnswerPlot(const Value& storyId, const Value& result, Reply done) {
    const Value fields{{"MapId", activity()["MapId"]}, {"StoryId", storyId}, {"Result", result}};
    play(21312, fields, [=, this](const Value& reply) {
        // Another story may have come up while the answer was under way, so only the one answered
        // is cleared. This precedes apply so as not to wipe a StoryId that the reply brings.
        if (isSameId(activity()["StoryId"], storyId)) activity().set("StoryId", {});
        apply(reply);
        save(reply["AwardList"]);
        saveCoins(reply);
        // Added after apply, on top of the updated record: a CurScore of 120 and an AddScore of 30
        // give 150.
        if (reply["AddScore"].number() > 0) activity().add("CurScore", reply["AddScore"]);
        tell("fish_games_map_role_info");
        done(getFishGamesAnswerPlotAward(reply));
    });
}

Value FishItemMod::getFishGamesAnswerPlotAward(const Value& reply) {
    const Value shown = joined({reply["AwardList"]});
    if (reply["AddScore"].number() > 0)
        shown.push({{"ItemType", TYPE_ITEM::POINT}, {"Count", reply["AddScore"]}, {"Scale", 0.7}});
    for (const Value& coins : reply["CoinAwardList"].items())
        shown.push({{"ItemType", ITEMTYPE::ITEM_ACTIVITY}, {"ItemId", coins["ItemId"]}, {"Count", coins["Count"]}});
    return shown;
}

void FishItemMod::getFishGamesUseGoldRecoverVit(Reply done) {
    send(21309, {}, [this, done](const Value& reply) {
        const Gains gains = apply(reply);
        takeLeft(reply["RemainItemList"]);
        showVitalityGain(double(gains.vitality));
        done(reply);
    });
}

void FishItemMod::getFishGamesUseLimitItemRecoverVit(Reply done) {
    send(21311, {}, [this, done](const Value& reply) {
        const Gains gains = apply(reply);
        // This reply gives a bare number, so an item record is built around it in the form that
        // takeLeft is given elsewhere.
        takeLeft(
            {{"ItemType", ITEMTYPE::ITEM_ACTIVITY}, {"ItemId", LIMIT_VIT_ITEM}, {"Count", reply["RemainItemNum"]}});
        showVitalityGain(double(gains.vitality));
        done(reply);
    });
}

FishItemMod::Alliance FishItemMod::getFishGamesAlliesStatus() const {
    // Tested before membership, so a stored best angler decides the answer even when CountryId is
    // 0.
    if (activity()["AlliesPersonMaxInfo"].size() > 0) return Alliance::hasBestAngler;
    return role()["CountryId"] == 0 ? Alliance::none : Alliance::member;
}

void FishItemMod::getFishGamesAllianceList(Reply done) {
    play(21315, {}, [done](const Value& reply) {
        apply(reply);
        done(reply["AlliesInfoList"]);
    });
}

void FishItemMod::fishGamesSendItem(const Value& receiver, const Value& itemId, Reply done) {
    play(21305, withServer({{"ReceiveRoleGuid", receiver}, {"ItemId", itemId}}), [this, done](const Value& reply) {
        apply(reply);
        takeLeft(reply["RemainItem"]);
        done(reply);
    });
}

void FishItemMod::getHelpSceneData(HelpList which, Reply done) {
    play(21308, withServer({{"AssistType", which.assistType}, {"NotReceive", which.notReceive}}),
        [done](const Value& reply) {
            apply(reply);
            // Fetching the list counts as having seen it. The red dot is cleared after apply
            // because AlliesAssistRed is among the fields a reply can set.
            activity().set("AlliesAssistRed", 0);
            done(reply);
        });
}

void FishItemMod::getFishGamesSendItem(const Value& assistId, const Value& elementUuid, Reply done) {
    play(21306, onMap({{"AssistId", assistId}, {"ElementUuid", elementUuid}}), [done](const Value& reply) {
        // Help that yields no power shows no gain, but the count of received help is refreshed all
        // the same.
        if (const std::int64_t power = apply(reply).power; power > 0) {
            showGain("fish_games_move_power", power);
            tell("fish_games_map_hook_power");
        }
        tell("cross_fish_games_update_receive_Num");
        done(reply);
    });
}

Value FishItemMod::handleAssistListData(const Value& assists) {
    constexpr std::size_t dateLength = 10, dayAt = 8;
    std::map<std::string, Value> byDate;
    // Groups by the first 10 characters of CreateTime. For a text like YYYY-MM-DD hh:mm:ss that is
    // the date, and the day is read from offset 8, so a DD of 07 gives 7.
    for (const Value& assist : assists.items())
        byDate.try_emplace(assist["CreateTime"].text().substr(0, dateLength), Value::table())
            .first->second.push(assist);

    const Value days = Value::table();
    for (const auto& [date, entries] : byDate) {
        // Puts the newest first. Comparing as text works as long as the times have a fixed width
        // and run from year to second.
        entries.sort([](const Value& a, const Value& b) { return a["CreateTime"].text() > b["CreateTime"].text(); });
        // A text too short to hold a day gets 0 instead of being read past its end.
        days.push({{"day", date.size() > dayAt ? std::atoi(date.c_str() + dayAt) : 0}, {"entries", entries}});
    }
    sortBy(days, [](const Value& group) { return -group["day"].integer(); });
    return days;
}
