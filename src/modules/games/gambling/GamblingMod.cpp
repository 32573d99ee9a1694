/*
 * Keeps the state of the dice event and carries its throws through. The event's record comes from
 * the role data at init; enterGambling then replaces the game record with the server's reply, and
 * throws, history and achievements build on that. A throw runs from normalGambling to takeThrow,
 * which settles score, desk, items and any pending choice before it announces the result.
 * chooseItem closes such a choice.
 */
#include "modules/games/gambling/GamblingMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/games/gambling/dice.h"
#include "modules/player/item/ItemMod.h"
#include "modules/quietRequest.h"
#include "modules/timed/StageWindow.h"
#include "modules/timed/tableRows.h"
#include "tools/random.h"

#include <utility>

namespace {
// {table, showNum}; empty for a rule that does not exist.
Value facesOf(std::int64_t rule) {
    // The faces are drawn at random on each call, so whoever shows and reports a throw must share
    // one result, as randomGambling does.
    const auto thrown = dice::getDicePointTable(rule);
    if (!thrown) return Value::table();
    const Value faces = Value::table();
    for (const int face : thrown->faces) faces.push(face);
    return {{"table", faces}, {"showNum", thrown->showNum}};
}
}

void GamblingMod::init() {
    const Value theme = dataMod().getCtrlCfgValue("MOON_ACTIVITY_TYPE");
    activity = tableOr(dataMod().getRoleData("MoonActivity"));
    activity.set("ActivityType", theme ? theme : 1);
    game = Value::table();
    hasEntered = false;
}

void GamblingMod::askNews() {
    if (isNowBetween(getActivityStartTime(), getAwardEndTime()))
        askQuietly(life, 12206, {{"notLoading", true}}, [this](const Value& reply) { takeReds(reply); });
}

void GamblingMod::enterGambling(Reply done) {
    send(12201, {}, [=, this](const Value& reply) {
        // The exchange returns the old value: the first reply after init passes true on, later
        // ones false.
        setIfFirst(!std::exchange(hasEntered, true));
        // This replaces the whole record, so achievement tables kept in the old one have to be
        // loaded again.
        game = reply;
        game.set("allCount", Value::table());
        if (reply["Award"].size() > 0) itemMod().receive(Value::list({ItemMod::getItemInfoDict(reply["Award"])}));
        done(reply);
    });
}

GamblingMod::DialogType GamblingMod::dialogType() const {
    // 1 is open; 2 or no status is over; other statuses that are set count as closed.
    const Value status = game["OpenStatus"];
    return status == 1 ? open : status && status != 2 ? closed : over;
}

Value GamblingMod::getMoonRule(const Value& ruleId) {
    const Value row = configRow("TcMoonRule", {{"Id", ruleId}});
    return row ? row : configTable("TcMoonRule");
}

Value GamblingMod::getMoonDesk(const Value& deskId) {
    const Value desks = configTable("TcMoonDesk"), row = findRecord(desks, {{"Id", deskId}});
    return row ? row : desks[desks.length()];
}

Value GamblingMod::getDeskAwardCfg(const Value& deskId) {
    const Value entries = Value::table();
    // The position is taken before the sort, so `index` remains the row's key in the config table,
    // not its place in the returned list.
    for (const auto& [position, row] : configTable("TcMoonPool").fields())
        if (isSameId(row["DeskId"], deskId))
            entries.push({{"Item", row["Item"]}, {"PoolClass", row["PoolClass"]}, {"index", position}});
    // Negated for a descending order: rare gives -2 and comes before common with -1.
    sortBy(entries, [](const Value& entry) { return -entry["PoolClass"].integer(); });
    return entries;
}

std::optional<bool> GamblingMod::ifRareAward(const Value& itemId, const Value& itemType) {
    for (const Value& row : configTable("TcMoonPool").items()) {
        if (!isSameId(row["Item"][1], itemType) || !isSameId(row["Item"][2], itemId)) continue;
        // The first pool row with this item decides, whatever its desk. A class other than these
        // two ends the search without an answer.
        if (row["PoolClass"] == rare || row["PoolClass"] == common) return row["PoolClass"] == rare;
        break;
    }
    return {};
}

std::pair<Value, Value> GamblingMod::distinguishAward(const Value& awards) {
    const Value rares = Value::table(), others = Value::table();
    for (const Value& award : awards.items()) {
        const Value item = ItemMod::getItemInfoDict(award);
        // An award for which ifRareAward has no answer lands in neither list.
        if (const auto isRare = ifRareAward(item["ItemId"], item["ItemType"])) (*isRare ? rares : others).push(award);
    }
    return {rares, others};
}

void GamblingMod::normalGambling(const Value& isLimit, Callback<> failed) {
    if (dialogType() != open) {
        toast("TIPS", "NOT_START");
        return failed();
    }
    send(
        12203, {{"IsLimit", isLimit}}, [this](const Value& reply) { takeThrow(reply); },
        [failed](const Value&) { failed(); });
}

void GamblingMod::takeThrow(const Value& reply) {
    const std::int64_t score = game["Score"].integer() + reply["AddScore"].integer(), level = game["Lv"].integer();
    game.set("Score", score);
    // A throw raises the desk by one at most. The size check must come first, because getMoonDesk
    // answers an unknown id with the last desk: at level 5 of 5 the score would otherwise be
    // compared with desk 5 again.
    const bool rises =
        level < configTable("TcMoonDesk").size() && score >= getMoonDesk(level + 1)["NeedScore"].integer();
    if (rises) game.set("Lv", level + 1);
    reply.set("hasNewDesk", rises);
    itemMod().saveAwardList(reply["AwardList"]);
    if (const Value left = reply["LeftItem"]) itemMod().updateItemNum(ITEMTYPE::SPECIAL_ITEM, tokenId, left);
    game.merge(picked(reply, {"MoonVoucherLimitGoodsNums", "OpenStatus"}));
    // `level` is still the one before the rise, since the choice belongs to the desk of the throw:
    // going from 2 to 3 stores desk 2. Level 0 is stored as desk 1.
    if (const Value count = getMoonRule(reply["RuleId"])["ChooseNum"]; count.integer() > 0)
        marks().set("Choice", {{"Num", count}, {"Desk", std::max<std::int64_t>(level, 1)}});
    reply.merge(facesOf(reply["RuleId"].integer()));
    // Faces sent by the server replace the made-up ones, while `showNum` still comes from the
    // rule.
    if (const Value faces = reply["NumList"]) reply.set("table", faces);
    eventManager().dispatchEvent("normal_gambling", reply);
}

void GamblingMod::randomGambling(Reply done) {
    const int rule = dice::ruleOf(randomNumber(1, dice::chances));
    const Value thrown = facesOf(rule), faces = thrown["table"], shown = thrown["showNum"];
    eventManager().dispatchEvent("random_gambling", {{"RuleId", rule}, {"table", faces}, {"showNum", shown}});
    done({{"index", rule}, {"table", faces}, {"showNum", shown}});
}

void GamblingMod::chooseItem(const Value& indexes, Reply done) {
    const auto agreed = [this, done](const Value& reply) {
        marks().set("Choice", {});
        itemMod().receive(reply["AwardList"]);
        done(reply);
    };
    // A refusal must not keep the player from his next throw.
    send(12204, {{"AwardIndexList", tableOr(indexes).json()}}, agreed, [this](const Value& refusal) {
        // A failure that hands over no value leaves the choice remembered.
        if (refusal) marks().set("Choice", {});
    });
}

void GamblingMod::setAwardHistory(const Value& awards) {
    const Value history = tableOr(game["AwardHistory"]);
    // tableOr may have made a new table, which has to be put into the record for the additions to
    // last.
    game.set("AwardHistory", history);
    for (const Value& award : awards.items()) {
        const Value item = ItemMod::getItemInfoList(award);
        // Fields 1 and 2 identify the item and 3 is its count: a known {1, 7, 2} and an award of
        // {1, 7, 3} become {1, 7, 5}.
        if (const Value known = findRecord(history, {{1, item[1]}, {2, item[2]}}))
            known.set(3, known[3].integer() + item[3].integer());
        else history.push(item.copy());
    }
}
