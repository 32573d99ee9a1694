/*
 * Works out what a cast costs in power, sends it as request 21304 and books the answer. The price
 * of an element is a fixed base plus its own CostPower, less what an unfinished pull has already
 * spent on it. When the server agrees, a pending blast is settled first, then takeCatch applies
 * the reply, saves the awards and tells the screens, and the caller's `done` runs last.
 */
#include "modules/games/fishGames/FishHookMod.h"

#include "enum/FISH_GAMES.h"
#include "modules/games/fishGames/FishBoardMod.h"
#include "modules/games/fishGames/Pull.h"
#include "modules/games/fishGames/tables.h"
#include "modules/timed/lateReplies.h"
#include "value/lists.h"

#include <algorithm>

using namespace fishGames;

namespace {
const AwardFields ofCatches{{{21304, 21313}, {"CarryAwardList"}}};

std::int64_t fixedPower() { return getFishGamesConstantValue("FIXED_POWER").integer(); }
}

std::int64_t FishHookMod::spentOn(const Value& uuid) {
    const Value stopped = activity()["CurHookElement"];
    // CurHookElement holds uuid, position and power spent, in that order. It remembers a single
    // element, so for another uuid nothing counts as spent.
    return isSameId(stopped[1], uuid) ? stopped[3].integer() : 0;
}

std::int64_t FishHookMod::getFishGamesElementTotalPower(const Value& uuid) const {
    return fixedPower() + activity()["MapInfo"][uuid.text()]["CostPower"].integer();
}

std::int64_t FishHookMod::powerStillOwed(const Value& uuid) const {
    // With a fixed power of 10, a CostPower of 30 and 15 already spent, 25 is still owed. The
    // floor of 0 keeps an overpaid element from giving power back.
    return std::max<std::int64_t>(getFishGamesElementTotalPower(uuid) - spentOn(uuid), 0);
}

std::int64_t FishHookMod::getFishGamesNeedPower() const {
    return role()["nowHookId"] ? getFishGamesElementTotalPower(role()["nowHookId"]) : 0;
}

std::int64_t FishHookMod::getFishGamesNowNeedPower(double ropeLength) const {
    if (!role()["nowHookId"]) return 0;
    return Pull{role()["hookRopeLength"].number(), powerStillOwed(role()["nowHookId"])}.paidAt(ropeLength);
}

std::int64_t FishHookMod::getFishGamesNowLeftPower(double ropeLength) const {
    return activity()["Power"].integer() - getFishGamesNowNeedPower(ropeLength);
}

bool FishHookMod::getFishGamesPowerMaxFlag() const {
    const Value stage =
        getFishGamesTcCrossFishStageTask(activity()["MapId"].integer(1), activity()["StageId"].integer(1));
    return stage["StartPower"].number() <= activity()["Power"].number();
}

Value FishHookMod::getFishGamesStaticBuffNum() const {
    return role()["FishRoleBuff"][FISH_GAMES::STATIC_CHEAT_TYPE][FISH_GAMES::STATIC_CHEAT_ID];
}

Value FishHookMod::storyOf(const Value& taken) {
    for (const Value& uuid : taken.items()) {
        const Value element = getFishGamesTcCrossFishElement(activity()["MapInfo"][uuid.text()]["Id"]);
        if (element["StoryId"].integer() != 0) return element["StoryId"];
    }
    return {};
}

void FishHookMod::fishGamesHook(
    double ropeLength, const Value& stoppedAt, const std::string& uuid, Reply done, Callback<> failed) {
    const Value blasted = fishBoardMod().pendingBlast();
    const bool isBlast = blasted.size() > 0;
    // A blast or an empty hook costs the fixed power alone, whatever the rope length.
    const std::int64_t cost = isBlast || uuid.empty() ? fixedPower() : getFishGamesNowNeedPower(ropeLength);
    Value stopped = stoppedAt;    // beside a blast the server takes it as it is
    // Stores the running total, not this pull alone: 12 spent earlier and 8 now are sent as 20,
    // which spentOn later subtracts.
    if (stopped && !isBlast) stopped = Value::list({stopped[1], stopped[2], cost + spentOn(stopped[1])}).json();

    // A pull that stops part way takes nothing off the board. The story is looked up before
    // sending, because the reply may replace the MapInfo it is read from.
    const Value taken = stoppedAt ? Value::table() : joined({Value::list({uuid}), blasted}), storyId = storyOf(taken);
    const auto agreed = [=, this](const Value& reply) {
        fishBoardMod().settleBlast(blasted);
        takeCatch(reply);
        // Where the reply has no board, the catch is taken off the one at hand.
        if (!reply["MapInfo"] && !reply["FishMapRole"]["MapInfo"])
            for (const Value& gone : taken.items()) fishBoardMod().setFishGamesMapInfoIsHook(gone, 1);
        if (storyId) activity().set("StoryId", storyId);
        done(reply);
    };
    play(21304,
        onMap({{"CurHookElement", stopped}, {"ElementUuid", uuid}, {"CostPower", cost},
            {"BombElementList", isBlast ? blasted.json() : "null"}}),
        agreed, std::move(failed));
}

void FishHookMod::takeCatch(const Value& reply) {
    // Has to be set before the popup award is built, which reads AddScore from the reply.
    reply.set("AddScore", apply(reply).score);
    setFishGamesHookPopupAward(reply);
    tell("fish_games_map_role_info");
    tell("fish_games_map_hook_power");
    tell("fish_games_show_hide_buff_icon");

    // Read before the next line clears the buff, so a cast whose reply drops the buff still
    // reports the fish as standing still.
    const bool stoodStill = getFishGamesStaticBuffFlag();
    if (!reply["FishRoleBuff"]) role().set("FishRoleBuff", Value::table());
    tell("fish_games_change_move_status", !stoodStill);

    save(reply["CarryAwardList"]);
    saveCoins(reply);
    if (const Value rank = reply["Rank"]) {
        reply.set("PersonRank", rank);
        role().set("PersonRank", rank);
    }
    tell("fish_games_change_gear", false);
}

void FishHookMod::setFishGamesHookPopupAward(const Value& reply) {
    const Value points = Value::table();
    if (reply["AddScore"].number() > 0)
        points.merge({{"ItemType", FISH_GAMES::TYPE_ITEM::POINT}, {"Count", reply["AddScore"]}});
    // Replaces the whole AwardList, so awards of an earlier cast or item do not linger. Without
    // points, addScore is an empty table.
    role().set("AwardList", {{"addScore", points}, {"coinAwardList", tableOr(reply["CoinAwardList"])},
                                {"carryAwardList", tableOr(reply["CarryAwardList"])}});
}
