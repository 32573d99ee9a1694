/*
 * Works from two sources: the role data read at login gives the times and award lists, and the
 * hub's entry reply, handed to takeEntry, gives the player's record and the shop rows. Server
 * replies then overwrite single records and item counts with the figures they carry, so nothing is
 * added up here. The red dot and the exchange checks are worked out afresh on each call from that
 * state and the item counts. Requests sent through play need both sources, while the shop exchange
 * goes out without that check.
 */
#include "modules/store/groupShopPack/DragonLotteryMod.h"

#include "configs/CfgManager.h"
#include "enum/GROUPSHOP_PROP_CFG.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/updateTask/syncReply.h"
#include "modules/store/cashGiftShop/skinPreview.h"
#include "runtime/Switches.h"
#include "tools/time.h"
#include "ui/GameUi.h"

using syncReply::tell;

namespace {
// The order matters: getItemSparActivityCount takes level 1 as the first entry, and
// groupShopPropClassify turns the order round for its shelves.
constexpr int tokens[] = {
    GROUPSHOP_PROP_CFG::LOW_NUM, GROUPSHOP_PROP_CFG::MIDDLE_NUM, GROUPSHOP_PROP_CFG::ADVANCED_NUM};

// The result is false in every case, so that a check can show its reason and fail in one return
// statement.
bool refuse(const Value& text) {
    Module::toast(text.text());
    return false;
}
}

void DragonLotteryMod::init() {
    const Value block = dataMod().getRoleData("DragonBoatLotteryActivity");
    noteEvent(block["ActivityData"]["ActivityId"]);
    // Assigning the whole struct also resets shop to an empty table and lit to nothing, so no shop
    // rows of an earlier login remain.
    login = {.block = block, .isFlaggedRed = bool(block["ShowRed"])};
}

// The end second itself already counts as over.
bool DragonLotteryMod::ifActivityEnd() const { return dateToSec(getDragonEndTime()) <= dataMod().getNowTime(); }

// True on the calendar day of the end, up to the end: with an end at 20:00 it holds at 19:59 and
// fails at 20:00.
bool DragonLotteryMod::isLastDay() const { return isToday(getDragonEndTime()) && !ifActivityEnd(); }

std::string DragonLotteryMod::getGroupShopActivityTimeStr() const {
    if (!times()) return "";
    return dateToString2(times()["StartTime"], DateForm::dayAndMonth) + "-" +
           dateToString2(getDragonEndTime(), DateForm::dayAndMonth);
}

// Both parts come from the login block, so this works before the hub has been entered. The award
// rows lose their first column here to match the shape of shop goods. An award that is offered
// twice is listed twice.
Value DragonLotteryMod::getGroupShopProCfg() const {
    Value awards = Value::table();
    for (const Value& row : joined({login.block["NormalAwardList"], login.block["RareAwardList"]}).items())
        awards.push(Value::list({row[2], row[3], row[4]}));
    for (const Value& row : login.block["ShopCfg"].items())
        for (const Value& award : goodsOf(row).items()) awards.push(award);
    return awards;
}

Value DragonLotteryMod::getGroupShopActivityItem(int itemType) const {
    return ifActivityEnd() ? Value::table() : skinPreview::skinsIn(getGroupShopProCfg(), itemType, "ItemId");
}

// Shop fields are merged and the lit ids change only if the entry brings some, whereas kept->data
// is replaced as a whole.
void DragonLotteryMod::takeEntry(const Value& data) {
    kept->data = data;
    updateEntranceShopCfgDate(data);
    if (data["LightAwardList"]) login.lit = data["LightAwardList"];
}

Value DragonLotteryMod::getDragonRoleRecord() const {
    // Called for its write and not for its answer: a lone rare award has to be marked as chosen
    // before the record is read.
    isOnlyJewellery();
    return kept->data["RoleRecord"];
}

// Despite being const, this writes ChooseRareAward when there is exactly one rare award and the
// record's length is zero. Without a record table there is nothing to write to, but the answer is
// still true.
bool DragonLotteryMod::isOnlyJewellery() const {
    const Value rare = kept->data["RareAwardList"], record = kept->data["RoleRecord"];
    if (rare.size() != 1 || record.length() > 0) return false;
    if (record.isTable()) record.set("ChooseRareAward", rare[1]);
    return true;
}

// Zero until the event's times are known. The id from itemsId() is also the one that setCount and
// saveAwardList are given, so reading and writing have to keep using the same one.
std::int64_t DragonLotteryMod::countOf(const Value& itemId) const {
    return times() ? itemMod().getItemNum(ITEMTYPE::ITEM_ACTIVITY, itemId, itemsId()) : 0;
}

std::int64_t DragonLotteryMod::getItemSparActivityCount(int level) const {
    // Level 1 reads tokens[0] and level 3 reads tokens[2]; 0 or 4 gives zero instead of reading
    // outside the array.
    return level >= 1 && level <= std::ssize(tokens) ? countOf(tokens[level - 1]) : 0;
}

// Walks the tokens from low to high and puts each shelf in front, which leaves the highest first.
// A token without rows gets no shelf: rows for the low and advanced tokens alone give two shelves,
// advanced then low.
std::vector<DragonLotteryMod::Shelf> DragonLotteryMod::groupShopPropClassify() const {
    std::vector<Shelf> shelves;
    for (int token : tokens)
        if (const Value rows = filtered(login.shop["ShopCfg"], {{"TokenType", token}}); rows.size() > 0)
            shelves.insert(shelves.begin(), {itemMod().getItemName(ITEMTYPE::ITEM_ACTIVITY, token), rows});
    return shelves;
}

// The first element tells the two shapes apart: in a list of awards it is a table, in a single
// award a plain value, and then the award is wrapped in a list. An empty table is returned
// unwrapped, so that no empty award comes out.
Value DragonLotteryMod::goodsOf(const Value& row) {
    const Value goods = tableOr(row["AwardList"]);
    return goods.size() == 0 || goods[1].isTable() ? goods : Value::list({goods});
}

std::int64_t DragonLotteryMod::getExchangeBuyNum(const Value& shopId) const {
    return shopId.integer() > 0 ? findRecord(login.shop["ShopBuyList"], {{"ShopId", shopId}})["BuyNum"].integer() : 0;
}

// The count is the new total and not an increase: with 2 stored, a call with 3 leaves 3. The first
// purchase of a row has no entry yet and adds one.
void DragonLotteryMod::updateExchangeBuyNum(const Value& shopId, const Value& count) {
    const Value all = login.shop.make("ShopBuyList"), own = filtered(all, {{"ShopId", shopId}});
    for (const Value& entry : own.items()) entry.set("BuyNum", count);
    if (own.size() == 0) all.push({{"ShopId", shopId}, {"BuyNum", count}, {"ActivityId", eventId()}});
}

std::int64_t DragonLotteryMod::exchangesLeft(const Value& row) const {
    return row["Limit"].integer() - getExchangeBuyNum(row["ShopId"]);
}

// The order of the checks decides which reason the player sees: the end, then the tokens, then the
// limit. At a CostNum of 30, a count of 3 needs 90 tokens, so 89 are refused. A row without a
// token type, or a count below 1, skips the token check and is refused with the limit text. The
// product is taken in double, so that a large count cannot overflow an integer.
bool DragonLotteryMod::isMeetExchange(const Value& row, std::int64_t count) const {
    constexpr int hasEnded = 22, lacksTokens = 40, limitReached = 27;
    const Value texts = cfgManager().contents("GROUP_PURCHASE")["DUANWU_LOTTERY"];
    if (ifActivityEnd()) return refuse(texts[hasEnded]);
    const bool isExchange = row["TokenType"] && count > 0;
    if (isExchange && double(countOf(row["TokenType"])) < row["CostNum"].number() * double(count))
        return refuse(texts[lacksTokens]);
    if (!isExchange || exchangesLeft(row) <= 0) return refuse(cfgManager().contents("ALLIANCE")["TIPS"][limitReached]);
    return true;
}

bool DragonLotteryMod::getExistValidToken() const {
    constexpr int usualToken = 15;
    for (const Value& row : login.shop["ShopCfg"].items()) {
        // A row that names no token type is checked against the usual one.
        const std::int64_t held = countOf(row["TokenType"].integer(usualToken));
        // Asks for the price of one exchange. The test for held > 0 matters when CostNum is 0,
        // which holding nothing would otherwise satisfy.
        if (exchangesLeft(row) > 0 && held > 0 && held >= row["CostNum"].integer()) return true;
    }
    return false;
}

// The flag from the login lights the dot by itself, even without tickets or tokens, until
// setDragonRed or the next init changes it. Once the event has ended, none of the three causes
// counts.
bool DragonLotteryMod::getDragonRed() const {
    return (login.isFlaggedRed || getItemActivityCount() > 0 || getExistValidToken()) && !ifActivityEnd();
}

// If the entry data or the times are lacking, nothing is sent and the callback does not run, so
// callers must not wait for it.
void DragonLotteryMod::play(int action, const Value& fields, Reply agreed) {
    if (kept->data && times()) send(action, fields, std::move(agreed));
}

// A reply without the named record leaves the stored one as it was.
void DragonLotteryMod::takeRecord(const Value& reply, const char* name) {
    if (reply[name] && kept->data) kept->data.set(name, reply[name]);
}

void DragonLotteryMod::setCount(const Value& itemType, const Value& itemId, const Value& count) const {
    // A reply may lack one of these fields; the old amount then stays.
    if (!itemType || !itemId || !count) return;
    itemMod().updateItemNum(itemType, itemId, count, false,
        {{"ItemType", itemType}, {"ItemId", itemId}, {"Count", count}, {"ActivityId", itemsId()}});
}

void DragonLotteryMod::choosePool(const Value& awardId, Reply done) {
    // The lambda copies done, which must outlive this call until the reply comes. The record is
    // stored before the event is told, so that listeners find the new choice.
    play(20301, {{"AwardId", awardId}}, [=, this](const Value& reply) {
        takeRecord(reply, "RoleRecord");
        tell({"update_duanwu_lottery_choose_pool"});
        done(reply);
    });
}

void DragonLotteryMod::buyTicket(std::int64_t count, Reply done) {
    play(20302, {{"BuyNum", count}}, [=, this](const Value& reply) {
        takeRecord(reply, "ShopRecord");
        roleMod().updateResource("Golds", reply["GameGold"]);
        setCount(ITEMTYPE::ITEM_ACTIVITY, ticketId, reply["RemainTicketCount"]);
        tell({"update_duanwu_lottery_tichket", "update_dragon_lottery_gamegold"});
        done(reply);
    });
}

void DragonLotteryMod::lottery(std::int64_t draws, Reply done) {
    play(20303, {{"LotteryCount", draws}}, [=, this](const Value& reply) {
        takeRecord(reply, "RoleRecord");
        itemMod().saveAwardList(reply["AwardList"], itemsId());
        // Comes after the awards are saved, so that the server's ticket count has the last word.
        setCount(ITEMTYPE::ITEM_ACTIVITY, ticketId, reply["RemainTicketCount"]);
        tell({"dragon_lottery_task_update", "update_duanwu_lottery_tichket", "shop_btn_point_exchange"});
        done(reply);
    });
}

void DragonLotteryMod::getTaskActiveAward(const Value& stage, Reply done) {
    play(20304, {{"StageCount", stage}}, [=, this](const Value& reply) {
        takeRecord(reply, "RoleRecord");
        itemMod().saveAwardList(reply["AwardList"], itemsId());
        done(reply);
    });
}

// Does not go through play, so it needs no entry data, just a shop id.
void DragonLotteryMod::getLuckyShopChangeAward(const Value& shopId, std::int64_t count, Reply done) {
    if (!shopId) return;
    send(20305, {{"ShopId", shopId}, {"Count", count}}, [=, this](const Value& reply) {
        const Value left = reply["Tokens"];
        // Tokens is a list in the order item type, item id, remaining count.
        setCount(left[1], left[2], left[3]);
        if (const Value awards = reply["AwardList"]) {
            itemMod().saveAwardList(awards, itemsId());
            gameUi().showNewGettAwardEffect({.itemList = awards, .setX = HALF_W + 350, .setY = HALF_H + 200});
        }
        // BuyTimes is stored as the new total, which exchangesLeft then subtracts from the row's
        // limit.
        if (reply["BuyTimes"]) updateExchangeBuyNum(shopId, reply["BuyTimes"]);
        done(reply);
    });
}
