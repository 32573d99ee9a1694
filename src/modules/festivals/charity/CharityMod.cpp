/*
 * Keeps the charity event's activity, role, purchase and buyer tables and answers the screens from
 * them. The login data and the reply to an entry request go through updateSpecCharityValueTo,
 * which spreads one reply over the four updaters, while a purchase refreshes the purchases and the
 * role record. Times and counts are read from the tables at the moment of asking, so an answer is
 * as fresh as the last reply that was merged.
 */
#include "modules/festivals/charity/CharityMod.h"

#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/login/LoginMod.h"
#include "modules/timed/StageWindow.h"
#include "value/lists.h"

namespace {
constexpr const char* iconMarks = "CharityIconRedState";

// The const on the store covers the handle, not the table behind it, which is changed in place.
// Without replace, what the changes leave out stays as it was.
void update(const Value& store, const Value& changes, bool replace) {
    if (replace) store.clear();
    store.merge(changes);
}
}

void CharityMod::init() {
    login = {};
    updateSpecCharityValueTo(dataMod().getRoleData("CrossCharity"));
}

void CharityMod::updateActivityData(const Value& reply, bool replace) {
    const Value activity = reply["CharityActivity"] ? reply["CharityActivity"] : reply;
    // Must come before the merge, as eventId() reads the id out of this same table and would
    // already give the new one afterwards.
    noteEvent(activity["ActivityId"]);
    update(login.activity, activity, replace);
}

void CharityMod::updateRoleData(const Value& reply, bool replace) { update(login.role, reply["CharityRole"], replace); }

void CharityMod::updateGiftBuyData(const Value& reply, bool replace) {
    update(login.purchases, reply["CharityGiftBuyList"], replace);
}

void CharityMod::updateGiftRoleData(const Value& reply, bool replace) {
    update(login.buyers, reply["CharityGiftRoleList"], replace);
}

void CharityMod::updateSpecCharityValueTo(const Value& reply) {
    // updateActivityData takes a reply without this block for the activity record itself, so
    // without the check a purchase list would be merged into the activity.
    if (reply["CharityActivity"]) updateActivityData(reply);
    updateRoleData(reply);
    updateGiftBuyData(reply);
    updateGiftRoleData(reply);
}

bool CharityMod::getVisibleCharityCondition() const {
    return isNowBetween(login.activity["StartTime"], login.activity["EndTime"], Edges::opening);
}

bool CharityMod::getIsCharityActivityTime() const {
    return isNowBetween(login.activity["StartTime"], login.activity["EndTime"], Edges::both);
}

bool CharityMod::getCharityIconRedCondition() const { return !marks(iconMarks).get("seen"); }

void CharityMod::setCharityIconRedCondition() { marks(iconMarks).set("seen"); }

// A gift without a purchase record gives nullopt, which is not the same as a recorded count of 0.
std::optional<std::int64_t> CharityMod::getCurrentGiftNum(const Value& giftId) const {
    const Value purchase = findRecord(login.purchases, {{"GiftId", giftId}});
    return purchase ? std::optional(purchase["BuyCount"].integer()) : std::nullopt;
}

std::optional<int> CharityMod::getGiftIdNum(const Value& giftId) const {
    const Value entries = login.role["GiftInfoDict"][giftId];
    return entries ? std::optional(entries.size()) : std::nullopt;
}

Value CharityMod::getGiftIndexCfg(int position) const { return tableOr(login.activity["GiftCfg"][position]); }

std::optional<std::string> CharityMod::getGiftName(const Value& giftId) const {
    const Value row = findRecord(dataMod().getTcData("TcGiftBag"), {{"Id", giftId}});
    return row ? std::optional(row["Name"].text()) : std::nullopt;
}

void CharityMod::reqEnterCharityMainDialog(Callback<> done) {
    send(22401, {{"ServerId", loginMod().getData("sid")}}, [=, this](const Value& reply) {
        updateSpecCharityValueTo(reply);
        done();
    });
}

void CharityMod::reqCharityBuy(const Value& giftId, Reply done) {
    send(22402, {{"ServerId", loginMod().getData("sid")}, {"GiftId", giftId}}, [=, this](const Value& reply) {
        roleMod().updateResource("Golds", reply["GameGold"]);
        itemMod().saveAwardList(reply["AwardList"], itemsId());
        updateGiftBuyData(reply);
        updateRoleData(reply);
        done(reply);
    });
}
