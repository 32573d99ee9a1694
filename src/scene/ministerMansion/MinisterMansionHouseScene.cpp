/*
 * Shows the houses of one mansion as rows, and lets the player fill a house, swap its guest, raise
 * its level and spend peerage items on its rank. Rows and sheets carry order and house ids and
 * look the records up again when they are drawn. The buttons send their changes through the
 * request module, which is given the Done of the action. The id of the open mansion lies in
 * ShownMansion, set before the page opens and emptied by its clean-up.
 */
#include "scene/ministerMansion/MinisterMansionHouseScene.h"

#include "enum/ITEMTYPE.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/ministers/ministerMansion/MansionCultureMod.h"
#include "modules/ministers/ministerMansion/MansionGuestMod.h"
#include "modules/ministers/ministerMansion/MansionRequestMod.h"
#include "modules/ministers/ministerMansion/MinisterMansionMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "scene/imperialAcademy/academy.h"
#include "scene/page/boxes.h"
#include "scene/page/gains.h"
#include "scene/page/pickers.h"
#include "scene/page/price.h"
#include "value/lists.h"

#include <cmath>

using namespace page;
using mansionHouseScene::text;
using House = MansionRequestMod::House;

namespace {
struct ShownMansion {
    Value orderId;
};

Value ownerOf(const Value& orderId) { return ministerMansionMod().getMansionBuildInfo(orderId)["MinisterCfgId"]; }
Value recordOf(const House& at) { return ministerMansionMod().getMinisterMansionHouseInfo(at.orderId, at.houseId); }

std::string houseName(const Value& houseId) {
    return ministerMansionMod().getMinisterMansionHouseCfg(houseId)["Name"].text(text("HOUSE"));
}

// A minister's id comes before the mark of a stranger; a house with neither has no guest.
std::string guestOf(const Value& house) {
    if (house["MinisterCfgId"].integer() != 0) return ministerName(house["MinisterCfgId"]);
    return text(house["IsNpc"] == 1 ? "STRANGER" : "NO_GUEST");
}

// Appends one bonus to a list parted by commas. Amounts of zero or less are left out, so a caller
// may pass plain differences. The rest are rounded to two decimals: 1.236 becomes 123.6, rounds to
// 124 and is shown as 1.24.
void addBonus(std::string& all, const Value& type, double percent) {
    if (percent <= 0) return;
    const Value values = {{"{name}", academy::attributeName(type)}, {"{num}", std::round(percent * 100) / 100}};
    all += (all.empty() ? "" : ", ") + text("BONUS", values);
}

// What the owner gains once the house has risen by so many levels or ranks.
std::string gainOf(const House& at, int levels, int ranks) {
    const Value house = recordOf(at);
    const auto buffsAt = [&](std::int64_t level, std::int64_t rank) {
        return ministerMansionMod().getMinisterMansionMinisterHouseBuffInfo(level, rank, at.houseId).buffs;
    };
    const std::int64_t level = house["Lv"].integer(), rank = house["HouseRank"].integer();
    const Value now = buffsAt(level, rank);
    std::string gains;
    // Buffs are matched by the attribute in [2] and compared by the amount in [1]. One that goes
    // from 3 to 4.5 is listed as 1.5, and one that stays the same gives 0, which addBonus drops.
    for (const Value& buff : buffsAt(level + levels, rank + ranks).items())
        addBonus(gains, buff[2], buff[1].number() - findRecord(now, {{2, buff[2]}})[1].number());
    return gains;
}

// An unoccupied house takes the minister at once. An occupied one needs the request for a change,
// and if points would come back, that request waits for the player's confirmation.
void moveIn(const House& at, const Value& id, const Done& done) {
    const Value house = recordOf(at), owner = ownerOf(at.orderId);
    if (!MinisterMansionMod::isOccupied(house))
        return mansionRequestMod().ministerMansionDispatchMinister(at, {id, owner}, done);
    // Captured by value, because the question may be answered after this function has returned;
    // that copies the House behind the reference too.
    const auto change = [=] { mansionRequestMod().ministerMansionChangeMinister(at, {id, owner}, 0, done); };
    const std::int64_t points = mansionCultureMod().pointsComingBack(house, ministerMod().getMinisterInfo(id));
    if (points > 0) question({.text = text("POINTS_RETURN", {{"{num}", points}}), .confirm = change});
    else change();
}

// The picker gets bare ids. What else is needed of a candidate, his houseStatus, is kept in a
// table by id, where refusalOf finds it when the picker asks why he cannot be taken.
void chooseGuest(const House& at, const Done& done) {
    const Value house = recordOf(at), ids = Value::table(), statuses = Value::table();
    const Value candidates =
        mansionGuestMod().getMinisterMansionMinisterList(ownerOf(at.orderId), house["MinisterCfgId"]).first;
    // Sorts in place, and has to come before the loop, since the ids are pushed in the order of
    // the candidates.
    sortBy(candidates, [](const Value& minister) { return minister["sort"].integer(); });
    for (const Value& minister : candidates.items()) {
        ids.push(minister["Id"]);
        statuses.set(minister["Id"], minister["houseStatus"]);
    }
    const auto refusalOf = [statuses](const Value& id) {
        return textsOf("MINISTER_MANSION")["UNSUITABLE"][statuses[id]].text();
    };
    pickMinister({.among = ids, .refusalOf = refusalOf}, [=](const Value& id) { moveIn(at, id, done); });
}

// Strangers come only when no minister is left who could, so there is never a choice between the two.
Action inviteButton(const House& at) {
    if (mansionGuestMod().isCanRecruitNpc(at.orderId))
        return {text("INVITE_STRANGER"), [at](const Done& done) {
                    // A stranger has no minister's id, so the request carries 0 in its place and
                    // is told by its last argument that a stranger is meant.
                    constexpr int nobody = 0, isStranger = 1;
                    mansionRequestMod().ministerMansionDispatchMinister(
                        at, {nobody, ownerOf(at.orderId)}, done, isStranger);
                }};
    return {.label = text("SEND_GUEST"),
        .run = [at](const Done& done) { chooseGuest(at, done); },
        .hasDot = mansionGuestMod().awaitsGuest(at.orderId)};
}

// One row for a group of peerage items. The count that the culture module works out from the
// house's rank and points is used for the price, the request and the loss of points alike, so
// these three must keep sharing it.
Row cultureRow(const House& at, int group) {
    const Value record = recordOf(at), held = mansionCultureMod().getMinisteMansionPeerageGroup()[group];
    const MansionCultureMod::House house{record["HouseRank"].integer(), record["HouseRankExp"].integer()};
    const std::int64_t count = mansionCultureMod().getMinisterMansionCultureNeedItmeNum(group, house);
    const std::int64_t lost = mansionCultureMod().getMinisterMansionCultureItemFlag(group, house, count);
    // The same count is asked of each item in the group. If the group has more than one, the row
    // also shows them all as awards, because icon and title stand for the first alone.
    const Value costs = Value::table();
    for (const Value& item : mansionCultureMod().itemsOf(group).items())
        costs.push(Value::list({ITEMTYPE::PEERAGE_ITEM, item["ItemId"], count}));
    // The guest is read while the row is built, so the request names the one whom the player saw.
    const auto use = [=, guest = record["MinisterCfgId"]](Done done) {
        mansionRequestMod().ministerMansionCultureMinister(at, guest, {group, count}, done);
    };
    // Lists count from 1: costs[1] is the first item, and its [2] is the ItemId. The icon shows
    // the amount held, not the amount that the button costs.
    return {.icon = Icon::item(Value::list({ITEMTYPE::PEERAGE_ITEM, costs[1][2], held})),
        .title = itemName(costs[1]),
        .detail = text("WORTH", {{"{num}", mansionCultureMod().unitValue(group)}}),
        .awards = costs.size() > 1 ? costs : Value(),
        .actions = {priced({.label = text("CULTIVATE"),
                               .run = use,
                               .question = lost > 0 ? text("LOSES_POINTS", {{"{num}", lost}}) : "",
                               .hasDot = mansionCultureMod().canRaise(house)},
            costs)}};
}

// Tests in the same order as guestOf, so that icon and name agree.
Icon iconOf(const Value& house) {
    if (const Value guest = house["MinisterCfgId"]; guest.integer() != 0) return Icon::minister(guest);
    return house["IsNpc"] == 1 ? Icon::foe("Scholar") : Icon::picture("glyph_house");
}

// The sheet about one guest. Rank and guest are always shown, while the gain and the rows for
// peerage items depend on there being a further rank to reach.
void showGuest(Sheet& sheet, const House& at) {
    const Value house = recordOf(at), guest = house["MinisterCfgId"];
    const std::int64_t rank = house["HouseRank"].integer(), wait = mansionGuestMod().getMinisterMansionLastChangeTime();
    const Value ranks = ministerMansionMod().getReachableRanks();
    // The next rank is looked up by its number. If rank 3 is the highest reachable, the search for
    // 4 finds nothing, and then the progress in brackets, the gain and the items are all left out.
    const Value next = findRecord(ranks, {{"HouseRank", rank + 1}});
    sheet.status(text("HOUSE_RANK"),
        amount(rank) +
            (next ? " (" + amount(house["HouseRankExp"]) + "/" + amount(next["NeedItemNum"]) + ")" : std::string()));
    // The wait is a span and not a moment, so the present time is added for timeLeft. While it
    // lasts, the button to change the guest stays in view but gives a refusal.
    Row row{.icon = iconOf(house),
        .title = guestOf(house),
        .note = wait > 0 ? timeLeft(dataMod().getNowTime() + wait) : "",
        .actions = {{.label = text("CHANGE"),
            .run = [at](const Done& done) { chooseGuest(at, done); },
            .style = Action::plain,
            .refusal = wait > 0 ? text("CHANGE_WAITS") : "",
            .hasDot = mansionGuestMod().newsOf(at.orderId, at.houseId).canChangeStranger}}};
    // The promotion is shown out of the server's reply, so it hangs on done and not on the press.
    const auto promote = [at, guest](const Done& done) {
        mansionRequestMod().ministerMansionMankMinisterRank(
            at, guest, done.after([guest](const Value& reply) { academy::showPromotion(guest, reply); }));
    };
    // Further promotion is offered only if the guest himself is too low for the house's rank.
    if (mansionCultureMod().getMinisterMansionCultureStatus(rank, guest) == MansionCultureMod::guestIsTooLow)
        row.actions.push_back({academy::text("PROMOTE"), promote});
    sheet.row(row);
    if (!next) return;
    if (const std::string gain = gainText(nextRank, gainOf(at, 0, 1)); !gain.empty()) sheet.paragraph(gain);
    // Groups of which nothing is held get no row.
    for (const auto& [group, held] : mansionCultureMod().getMinisteMansionPeerageGroup().fields())
        if (held.integer() > 0) sheet.row(cultureRow(at, int(group.integer())));
}

// Without a guest there is just the invitation; level, bonuses and expansion are shown once
// somebody lives there.
Row houseRow(const House& at) {
    const Value house = recordOf(at);
    Row row{.icon = iconOf(house), .title = houseName(at.houseId), .detail = guestOf(house)};
    if (!MinisterMansionMod::isOccupied(house)) {
        row.actions = {inviteButton(at)};
        return row;
    }
    const std::int64_t level = house["Lv"].integer();
    const auto info =
        ministerMansionMod().getMinisterMansionMinisterHouseBuffInfo(level, house["HouseRank"], at.houseId);
    // The detail already holds the guest's name, so addBonus puts a comma before the first bonus
    // as well.
    for (const Value& buff : info.buffs.items()) addBonus(row.detail, buff[2], buff[1].number());
    row.note = common("LEVEL", {{"{num}", level}});
    const MansionGuestMod::HouseNews news = mansionGuestMod().newsOf(at.orderId, at.houseId);
    const auto openGuest = [at] {
        openBox({.title = houseName(at.houseId), .tabs = {{.show = [at](Sheet& sheet) { showGuest(sheet, at); }}}});
    };
    const auto raise = [at](Done done) {
        mansionRequestMod().ministerMansionUpdataBuilding(at, ownerOf(at.orderId), done);
    };
    row.actions = {{.label = text("GUEST"),
        .run = openGuest,
        .style = Action::plain,
        .hasDot = news.canRise || news.canChangeStranger}};
    // No record of the next level means that the house can rise no further, so neither gain nor
    // EXPAND is added. At level 4 the search is for 5.
    if (!findRecord(info.levels, {{"Lv", level + 1}})) return row;
    addLine(row.detail, gainText(nextLevel, gainOf(at, 1, 0)));
    // The number of tokens comes from the info fetched for the present level, not for the next.
    row.actions.push_back(priced({.label = text("EXPAND"), .run = raise, .hasDot = news.canExpand},
        Value::list({Value::list({ITEMTYPE::SPECIAL_ITEM, MansionTables::mansionToken, info.needTokenNum})})));
    return row;
}

void showHouses(Sheet& sheet, const Value& orderId) {
    sheet.holding(ITEMTYPE::SPECIAL_ITEM, MansionTables::mansionToken);
    sheet.rows(ministerMansionMod().getMansionBuildInfo(orderId)["HouseList"], [orderId](const Value& house) {
        return houseRow({orderId, house["HouseId"]});
    });
    sheet.paragraph(text("HOUSES_HINT"));
}
}

void mansionHouseScene::open(const Value& orderId) {
    // Set before the page opens, so that whatever asks for the mansion during the opening already
    // finds it.
    module<ShownMansion>().orderId = orderId;
    page::open({.title = nameOf(ministerMansionMod().getMansionBuildInfo(orderId)),
        .tabs = {{.show = [orderId](Sheet& sheet) { showHouses(sheet, orderId); }}},
        .cleanUp = [] { module<ShownMansion>().orderId = {}; }});
}

Value mansionHouseScene::getmansionId1() { return module<ShownMansion>().orderId; }

// A bestowed name goes first; without one the mansion is called after its owner.
std::string mansionHouseScene::nameOf(const Value& mansion) {
    return ministerMansionMod()
        .getMinisterMansionBuildName(mansion["BestowingWordId"])
        .text(text("MANSION_OF", {{"{name}", ministerName(mansion["MinisterCfgId"])}}));
}

// Here the attributes are the keys of the table, where gainOf reads them out of the buffs. Amounts
// of zero are dropped, so the text may end up empty, and then NO_BONUS stands in for it.
std::string mansionHouseScene::bonusOf(const Value& orderId) {
    std::string all;
    for (const auto& [type, percent] : ministerMansionMod().getMinisterMansionBuildBuff(orderId).fields())
        addBonus(all, type, percent.number());
    return all.empty() ? text("NO_BONUS") : all;
}
