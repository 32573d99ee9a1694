/*
 * Keeps the state of the siege and sends its requests. The record arrives with the entry to the
 * war; replies merge their fields into it, and `updateAllianceSiege` writes what is pushed in
 * between. Since a push can overtake a reply, requests that tell the wall's HP pass their reply
 * through `keepNewerWall` before using it. Purchases are kept by stage and item, and prices, stock
 * and the choice of the next item are all derived from them.
 */
#include "modules/social/allianceFight/AllianceSiegeMod.h"

#include "configs/CfgManager.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/alliance/AllianceMod.h"
#include "modules/timed/lateReplies.h"
#include "tools/lists.h"
#include "tools/time.h"

#include <algorithm>

namespace {
const AwardFields ofEntry{{{14632}, {"FirstAwardList"}}};
const ResourcesLeft ofUse(14633, [](const Value& reply) { return Value{{"Silvers", reply["Silver"]}}; });

enum RankColumn { nickName = 1, score, sideOfRow };

Value ofBuilding(const char* table, const Value& buildingType) {
    return filtered(dataMod().getTcData(table), {{"BuildingType", buildingType}});
}

// Builds the player's own notice from the reply to an item's use, with the role, side, item and
// present time added, so that it can be announced like an entry of the history.
Value ownNotice(const Value& reply, const Value& itemId, const Value& side) {
    const Value notice = picked(reply, {"DiffValue", "WallRatioStatus", "ArtilleryRatioStatus", "WallHp"});
    notice.merge({{"NickName", roleMod().getNickName()}, {"ItemId", itemId}, {"SiegeRoleType", side},
        {"RoleGuid", roleMod().getRid()}, {"CreatedAt", secToDate(dataMod().getNowTime())}});
    return notice;
}
}

void AllianceSiegeMod::setAllianceSiege(const Value& record) { login.siege = tableOr(record); }

void AllianceSiegeMod::updateAllianceSiege(Key name, const Value& value) {
    login.siege.set(name, value);
    // Counts every update, whichever field it changes. The counter lies outside `Login`, so
    // `clean` does not set it back and a closure taken earlier can still compare.
    updates++;
}

// The closure holds the count at the time of sending. If it was 5 and a push has made it 6, a
// reply with 900 HP gets the stored 850 written over it. The record stays as it is when the count
// has not moved or when either side has no HP.
std::function<void(const Value&)> AllianceSiegeMod::keepNewerWall() {
    return [this, known = updates](const Value& record) {
        const Value newest = login.siege["WallHp"];
        if (known != updates && newest && record["WallHp"]) record.set("WallHp", newest);
    };
}

// Overwrites all three fields with what the reply holds, so it belongs only after replies that
// carry the ranking.
void AllianceSiegeMod::takeRanking(const Value& reply) {
    for (const char* name : {"SiegeRankList", "SiegeRank", "SiegeScore"}) login.siege.set(name, reply[name]);
}

void AllianceSiegeMod::enterHetuala(Reply done) {
    sendWithoutId(14632, {}, [=, this, keepNewer = keepNewerWall()](const Value& reply) {
        // Must precede the merge, or older HP would replace those pushed since the request.
        keepNewer(reply);
        login.siege.merge(picked(reply, {"WallHp", "WallLevel", "WallExp", "ArtilleryLevel", "ArtilleryExp"}));
        // The alliance's rank is taken only along with these awards; a reply without them leaves
        // both fields untouched.
        if (const Value awards = reply["FirstAwardList"]) {
            login.siege.merge(picked(reply, {"FirstAwardList", "AllianceRank"}));
            itemMod().saveAwardList(awards);
        }
        takeRanking(reply);
        // Here the reply has the whole list of purchases, so the record is rebuilt; the replies to
        // a purchase bring a single entry and only update it.
        setSiegeBuyRecord(reply["SiegeBuyRecord"]);
        done(reply);
    });
}

void AllianceSiegeMod::levelUpWall(const Value& upgrade, Reply done, Callback<> failed) {
    const auto built = [=, this](const Value& reply) {
        // A level and its experience are taken together, and only for the building whose level the
        // reply names; the other one keeps its values.
        if (reply["WallLevel"]) login.siege.merge(picked(reply, {"WallLevel", "WallExp"}));
        if (reply["ArtilleryLevel"]) login.siege.merge(picked(reply, {"ArtilleryLevel", "ArtilleryExp"}));
        takeRanking(reply);
        updateSiegeBuyRecord(reply["SiegeBuy"]);
        roleMod().updateResource("Golds", reply["GameGold"]);
        itemMod().saveAwardList(reply["AwardList"]);
        done(reply);
    };
    sendWithoutId(14631, {{"TypeId", upgrade}}, built, [=](const Value&) { failed(); });
}

void AllianceSiegeMod::useItemGuardOrAttack(const Value& side, Reply done) {
    // Read once and captured, so the notice names the item that was sent even if the choice
    // changes before the reply. With nothing left to use, the method returns without a request and
    // without calling `done`.
    const Value itemId = getChooseItem().itemId;
    if (itemId == 0) return;
    // The wall stands as this hit has left it: what was pushed meanwhile is older.
    sendWithoutId(14633, {{"ItemId", itemId}}, [=, this](const Value& reply) {
        itemMod().saveAwardList(reply["AwardList"]);
        login.siege.merge(picked(reply, {"FightEndTime", "EndTime"}));
        roleMod().updateResource("Golds", reply["GameGold"]);
        roleMod().updateResource("Silvers", reply["Silver"]);    // the total has the awards in it
        allianceMod().setAllianceMember("CanUseDonate", reply["CanUseDonate"]);
        updateSiegeBuyRecord(reply["SiegeBuy"]);
        // The single notice is wrapped in a list under `SiegeFightHistory`, the form in which
        // `getNotice` dispatches the server's replies.
        eventManager().dispatchEvent(
            "alliance_fight_get_newnotice", {{"SiegeFightHistory", Value::list({ownNotice(reply, itemId, side)})}});
        takeRanking(reply);
        done(reply);
    });
}

void AllianceSiegeMod::getWallHp(Reply done) {
    sendWithoutId(14634, {}, [=, this, keepNewer = keepNewerWall()](const Value& reply) {
        keepNewer(reply);
        login.siege.merge(picked(reply, {"WallHp"}));
        // Sends the stored HP after the merge, so listeners get the newer value if a push came
        // before the reply.
        eventManager().dispatchEvent("push1002", {{"data", login.siege["WallHp"]}});
        done(reply);
    });
}

void AllianceSiegeMod::getNotice(Reply done) {
    sendWithoutId(14635, {{"Limit", 4}}, [=, keepNewer = keepNewerWall()](const Value& reply) {
        keepNewer(reply);
        // Goes out before the player's own notices are removed below. The HP in this reply are not
        // merged into the siege record here; they leave only with the event.
        eventManager().dispatchEvent("push1002", {{"data", reply}});
        // The player's own were announced when the item was used.
        tableOr(reply["SiegeFightHistory"]).removeIf([](const Value& notice) {
            return isSameId(notice["RoleGuid"], roleMod().getRid());
        });
        eventManager().dispatchEvent("alliance_fight_get_newnotice", reply);
        done(reply);
    });
}

Value AllianceSiegeMod::getStoreHouseData(const Value& buildingType) const {
    return ofBuilding("TcAllianceSiegeFightItemCfg", buildingType);
}

Value AllianceSiegeMod::getSiegeItemCfg(const Value& itemId) const {
    return findById(dataMod().getTcData("TcAllianceSiegeFightItemCfg"), "Id", itemId);
}

Value AllianceSiegeMod::getBuildingUpgradeCfg(const Value& buildingType) const {
    return ofBuilding("TcAllianceSiegeBuildingUpgrade", buildingType);
}

// A level picks one row of the building; without one, the building's rows come back sorted by
// level.
Value AllianceSiegeMod::getBuildingLvCfg(const Value& buildingType, const Value& level) const {
    const Value rows = ofBuilding("TcAllianceSiegeBuildingLevel", buildingType);
    if (level) return findById(rows, "Level", level);
    sortBy(rows, [](const Value& row) { return row["Level"].integer(); });
    return rows;
}

// Starts from an empty table, so purchases that are not in `entries` are forgotten. Called without
// an argument it just clears the record.
void AllianceSiegeMod::setSiegeBuyRecord(const Value& entries) {
    login.siege.set("SiegeBuyRecord", Value::table());
    for (const Value& entry : entries.items()) updateSiegeBuyRecord(entry);
}

// Files the entry under its stage and then its item, replacing the earlier one, so `BuyNum` is
// taken as a total and not as an increase. An entry lacking either key is ignored, which lets
// callers pass a `SiegeBuy` that the reply may not have.
void AllianceSiegeMod::updateSiegeBuyRecord(const Value& entry) {
    const Value stage = entry["SiegeStage"], itemId = entry["ItemId"];
    if (stage && itemId) login.siege.make("SiegeBuyRecord").make(stage.text()).set(itemId.text(), entry);
}

std::int64_t AllianceSiegeMod::getSiegeBuyRecord(const Value& itemId, Stage stage) const {
    return login.siege["SiegeBuyRecord"][stage][itemId]["BuyNum"].integer();
}

// Uses the first currency with a price list, in the order gold, silver, money. The lists count
// from 1 and their last price holds for all later purchases: with prices 10, 20, 30 and one
// bought, the next costs 20; with five bought, position 6 is clamped to 3 and it costs 30. No list
// at all gives an empty result.
std::optional<std::int64_t> AllianceSiegeMod::getBuyNeedMoney(const Value& item) const {
    const std::int64_t next = getSiegeBuyRecord(item["Id"], fighting) + 1;
    for (const char* currency : {"GoldCost", "SilverCost", "MoneyCost"})
        if (const Value prices = item[currency]; prices.size() > 0)
            return prices[std::clamp<std::int64_t>(next, 1, prices.size())].integer();
    return std::nullopt;
}

// Looks only at purses for which the item has a price list. Holding exactly the price is enough,
// and an item without prices passes. The first purse that falls short shows its own text from the
// store house's list.
bool AllianceSiegeMod::judgeNeedMoneySuff(const Value& itemId) const {
    struct Purse {
        const char* prices;
        std::int64_t held;
        int lackText;
    };
    const Value item = getSiegeItemCfg(itemId);
    const std::int64_t price = getBuyNeedMoney(item).value_or(0);
    for (const Purse& purse :
        {Purse{"GoldCost", roleMod().getResource("Golds"), 7}, Purse{"SilverCost", roleMod().getResource("Silvers"), 8},
            Purse{"MoneyCost", allianceMod().getAllianceMember()["CanUseDonate"].integer(), 9}}) {
        if (item[purse.prices].size() == 0 || purse.held >= price) continue;
        toast(cfgManager().contents("ALLIANCE")["HETUALA_TXT"]["STORE_HOUSE"][purse.lackText].text());
        return false;
    }
    return true;
}

// Adds up purchases of the building stage times the experience each gives: 3 of 10 and 2 of 50
// make 130. The sum runs in floating point and is saturated at the end, so a huge one cannot
// overflow the integer.
std::int64_t AllianceSiegeMod::getAddWallExp() const {
    double experience = 0;
    for (const Value& upgrade : getBuildingUpgradeCfg(defenders).items())
        experience += double(getSiegeBuyRecord(upgrade["Id"], building)) * upgrade["AddExp"].number();
    return saturated(experience);
}

// Only purchases of the fighting stage count against `MaxNum`; those of the building stage are
// kept apart.
bool AllianceSiegeMod::isSoldOut(const Value& item) const {
    return getSiegeBuyRecord(item["Id"], fighting) >= item["MaxNum"].integer();
}

Value AllianceSiegeMod::getItemAllianceSiegeActivity() const {
    for (const Value& item : getStoreHouseData(login.siege["SiegeRoleType"]).items())
        if (item["Id"] && !isSoldOut(item)) return item["Id"];
    return 0;
}

// A stored choice is returned even when sold out, with the flag set, instead of being swapped
// silently. Without one, the first available item is stored and flagged; the next call then treats
// it as the choice and flags it only once it is sold out. A stored 0 counts as no choice, so the
// search is repeated.
AllianceSiegeMod::Choice AllianceSiegeMod::getChooseItem() {
    if (login.chosenItem && login.chosenItem != 0)
        return {login.chosenItem, isSoldOut(getSiegeItemCfg(login.chosenItem))};
    login.chosenItem = getItemAllianceSiegeActivity();
    return {login.chosenItem, true};
}

Value AllianceSiegeMod::getAttackList() const {
    const Value names = Value::table();
    for (const Value& row : login.siege["SiegeRankList"].items())
        if (row[sideOfRow] == attackers) names.push(row[nickName]);
    return names;
}

// Finds the player by nickname in the ranking; the position in the list, counted from 1, is the
// rank. If the player is not in it, the earlier rank and score stay.
void AllianceSiegeMod::updateRoleRank() {
    const Value rows = login.siege["SiegeRankList"];
    if (const int rank = positionOf(rows, {{nickName, roleMod().getNickName()}}))
        login.siege.merge({{"SiegeRank", rank}, {"SiegeScore", rows[rank][score]}});
}

// True for a notice older than 11 seconds or one whose time is recorded for its role. One created
// at second 100 still needs the record at 111 and passes without it at 112.
bool AllianceSiegeMod::judgeNoticeShow(const Value& notice) const {
    constexpr int freshSeconds = 11;
    const Value time = notice["CreatedAt"];
    return dataMod().getNowTime() - dateToSec(time) > freshSeconds ||
           containsId(login.notices[notice["RoleGuid"]], time);
}

// Replaces the whole record, so times that are not among `notices` are no longer known to
// `judgeNoticeShow`.
void AllianceSiegeMod::updateNoticeData(const Value& notices) {
    login.notices = Value::table();
    for (const Value& notice : notices.items()) login.notices.make(notice["RoleGuid"].text()).push(notice["CreatedAt"]);
}
