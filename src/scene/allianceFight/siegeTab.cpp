/*
 * Adds the siege to the page of the war: the wall's state, the items for attacking or repairing,
 * the upgrades, and the latest notices of who did what. The siege's record lies in the siege
 * module, and nearly every text and choice here follows from the player's side in it. Entering
 * fetches that state; afterwards a push and an event bring the deeds of others. Both write the
 * wall's points into the record and add to one list of notices, which the tab draws.
 */
#include "scene/allianceFight/siegeTab.h"

#include "enum/ITEMTYPE.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/allianceFight/AllianceSiegeMod.h"
#include "scene/page/boxes.h"
#include "scene/page/experience.h"
#include "scene/page/price.h"
#include "tools/time.h"
#include "value/lists.h"

using namespace page;

namespace allianceFight {
namespace {
AllianceSiegeMod& siege() { return allianceSiegeMod(); }
Value ownSide() { return siege().getAllianceSiege()["SiegeRoleType"]; }
bool defends() { return ownSide() == AllianceSiegeMod::defenders; }
bool hasFallen() { return siege().getAllianceSiege()["WallHp"].integer() == 0; }

// A wall that is down can still be repaired: the siege ends by its time alone.
bool isOver() { return hasPassed(siege().getAllianceSiege()["FightEndTime"]); }
std::string whyNotNow() { return isOver() ? text("SIEGE_OVER") : ""; }

// In the currency that sets it.
Value priceOf(const Value& item) {
    // Without a price the row gets an empty value. Otherwise the currency is that of the first
    // cost list with anything in it, gold before silver, and with both empty it is the alliance's
    // contribution. An item with an empty GoldCost and a filled SilverCost is thus priced in
    // silver.
    const auto price = siege().getBuyNeedMoney(item);
    if (!price) return {};
    const int currency = item["GoldCost"].size() > 0     ? ITEMTYPE::GAME_GOLD
                         : item["SilverCost"].size() > 0 ? ITEMTYPE::SILVER
                                                         : ITEMTYPE::ALLIANCE_CONTRIBUTION;
    return Value::list({currency, 0, *price});
}

Row itemRow(const Value& item) {
    const Value id = item["Id"];
    // Uses left in this phase: with 5 allowed and 3 recorded, 2 remain. The difference may fall
    // below zero, so the text shows at least 0, while the button's refusal goes by the raw number.
    const std::int64_t left = item["MaxNum"].integer() - siege().getSiegeBuyRecord(id, AllianceSiegeMod::fighting);
    const auto use = [id](Done done) {
        if (!siege().judgeNeedMoneySuff(id)) return;
        // The item must be chosen first, since the call after it names only the side and not the
        // item.
        siege().setChooseItem(id);
        siege().useItemGuardOrAttack(ownSide(), done);
    };
    return {.icon = Icon::named(item["Name"].text()),
        .title = item["Name"].text(),
        .detail = common("LEFT", {{"{num}", amount(std::max<std::int64_t>(left, 0))}}),
        .actions = {{.label = text(defends() ? "REPAIR" : "ATTACK"),
            .run = use,
            .style = Action::danger,
            .refusal = left > 0 ? whyNotNow() : common("NO_TIMES_LEFT"),
            .cost = priceOf(item)}}};
}

// What the player's side builds up: the wall, or the cannon.
Value buildingLevel() { return siege().getAllianceSiege()[defends() ? "WallLevel" : "ArtilleryLevel"]; }

std::string whyNotHigher() {
    const std::int64_t level = buildingLevel().integer();
    // The highest level is the one that has an entry while the next has none. If even the present
    // level has no entry, nothing is said about a highest one.
    const bool isHighest =
        siege().getBuildingLvCfg(ownSide(), level) && !siege().getBuildingLvCfg(ownSide(), level + 1);
    // The end of the siege goes before the highest level as the reason, so a closed siege reads
    // the same on items and upgrades.
    const std::string closed = whyNotNow();
    return closed.empty() && isHighest ? text("HIGHEST_LEVEL") : closed;
}

Row upgradeRow(const Value& upgrade) {
    return {.icon = Icon::picture("glyph_hammer"),
        .title = upgrade["Name"].text(),
        .detail = text("ADDS_EXPERIENCE", {{"{num}", amount(upgrade["AddExp"])}}),
        .actions = {{.label = text("UPGRADE"),
            .run = [id = upgrade["Id"]](Done done) { siege().levelUpWall(id, done); },
            .refusal = whyNotHigher(),
            .cost = goldPrice(upgrade["GoldCost"])}}};
}

// The level of the wall or the cannon, and the experience towards the next one.
void showBuilding(Sheet& sheet, const Value& record) {
    const Value level = buildingLevel();
    sheet.status(text(defends() ? "WALL_LEVEL" : "CANNON_LEVEL"), amount(level));
    // Side and level pick the entry whose NeedExp is the goal, and the side also picks the
    // experience set against it, so the two always belong to the same building.
    sheet.status(text("EXPERIENCE"), experienceText(record[defends() ? "WallExp" : "ArtilleryExp"],
                                         siege().getBuildingLvCfg(ownSide(), level)["NeedExp"]));
}

void showSiege(Sheet& sheet, const Value& notices) {
    const Value record = siege().getAllianceSiege();
    sheet.status(text("WALL"), amount(record["WallHp"]));
    showBuilding(sheet, record);
    // The fight ends before the siege's record does: up to FightEndTime the countdown runs to
    // that, afterwards to EndTime, until which awards can be had.
    sheet.countdown(common(isOver() ? "AWARDS_END_IN" : "ENDS_IN"), record[isOver() ? "EndTime" : "FightEndTime"]);
    // Only after the end is the wall said to have fallen or held. During the fight a wall at 0 is
    // merely down, and a standing one gets no sentence.
    if (isOver()) sheet.paragraph(text(hasFallen() ? "WALL_FELL" : "WALL_HELD"));
    else if (hasFallen()) sheet.paragraph(text("WALL_DOWN"));
    sheet.rows(siege().getStoreHouseData(ownSide()), itemRow);
    sheet.rows(siege().getBuildingUpgradeCfg(ownSide()), upgradeRow);
    // The side in the notice chooses between repairing and battering, so the number is shown
    // without its sign.
    for (const Value& notice : notices.items())
        sheet.paragraph(text(notice["SiegeRoleType"] == AllianceSiegeMod::defenders ? "REPAIRED" : "BATTERED",
            {{"{name}", notice["NickName"].text()}, {"{num}", amount(std::abs(notice["DiffValue"].integer()))}}));
}

// The newest first, and each once. A push tells of this moment.
void note(const Value& notices, const Value& told) {
    constexpr int mostShown = 4;
    // A push about the wall may name nobody, and then there is nothing to tell.
    if (!told["NickName"]) return;
    // A copy, because a missing time is filled in below and the data of the push or event should
    // not change with it.
    const Value notice = told.copy();
    if (!notice["CreatedAt"]) notice.set("CreatedAt", secToDate(dataMod().getNowTime()));
    // History can bring the same notice again, so an equal one is taken out before this one goes
    // in.
    notices.removeIf([&](const Value& known) { return known.sameContent(notice); });
    notices.insert(1, notice);
    // The key is negated to put the newest first: times 100 and 200 become -100 and -200, and 200
    // leads.
    sortBy(notices, [](const Value& known) { return -dateToSec(known["CreatedAt"]); });
    // Each call adds at most one notice, so dropping the last one is enough to stay at four.
    if (notices.size() > mostShown) notices.remove(notices.size());
}

void takeWallHp(const Value& hp) {
    // Without a value the known points stay; writing it anyway would wipe them from the record.
    if (hp) siege().updateAllianceSiege("WallHp", hp);
}
}

void addSiege(Page& war) {
    // One table for the tab and both listeners: what they note is what the tab draws next.
    const Value notices = Value::table();
    const auto enter = [](const Value& reply) {
        // The notices are asked for after entering, and the welcome with its awards appears only
        // when the reply brings a first award list.
        siege().getNotice({});
        if (const Value awards = reply["FirstAwardList"])
            awardBox({.text = text("SIEGE_WELCOME", {{"{num}", amount(reply["AllianceRank"])}}), .awards = awards});
    };
    const auto fetch = [enter](const Done& done) { siege().enterHetuala(done.after(enter)); };
    // A side above 0 means that the player takes part in a siege; otherwise the tab is locked with
    // the reason.
    war.tabs.push_back({.label = text("SIEGE"),
        .show = [notices](Sheet& sheet) { showSiege(sheet, notices); },
        .fetch = fetch,
        .locked = [] { return ownSide().integer() > 0 ? "" : text("NO_SIEGE"); }});
    war.hears.emplace_back("push1002", [notices](const Value& push) {
        takeWallHp(push["data"]["WallHp"]);
        note(notices, push["data"]);
    });
    war.hears.emplace_back("alliance_fight_get_newnotice", [notices](const Value& news) {
        // Lists count from 1, so history[1] below is its first entry.
        const Value history = news["SiegeFightHistory"];
        for (const Value& notice : history.items()) note(notices, notice);
        // The player's own use has just happened; the notices of others are older than what is known of the wall.
        if (isSameId(history[1]["RoleGuid"], roleMod().getRid())) takeWallHp(history[1]["WallHp"]);
    });
}
}
