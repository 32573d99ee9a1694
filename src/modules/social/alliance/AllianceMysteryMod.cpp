/*
 * Plays the mystery boss on the client: it holds the records of the levels, the ministers already
 * spent and the end of the period. `intoAllianceMystery` loads all of that and comes first; later
 * replies change single levels through `keep`. `announce` then passes the level's record to
 * listeners, and `lookForBoxes` works out the badge from the levels held. Gains and costs of the
 * alliance go to `allianceMod()`, which holds those fields.
 */
#include "modules/social/alliance/AllianceMysteryMod.h"

#include "configs/CfgManager.h"
#include "enum/ALLIANCE.h"
#include "enum/ITEMTYPE.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/ministers/minister/pickerOrder.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/alliance/AllianceMod.h"
#include "tools/lists.h"
#include "tools/numbers.h"
#include "tools/time.h"
#include "ui/GameUi.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

void AllianceMysteryMod::intoAllianceMystery(Reply done) {
    send(13831, {}, [=, this](const Value& reply) {
        *kept = {.mysteries = tableOr(reply["MysteryDict"]),
            .spentMinisters = tableOr(reply["NoChanceMinister"]),
            .attacks = tableOr(reply["AttackedMinisterTimes"]),
            .endTime = reply["EndTime"]};
        done(reply);
        lookForBoxes();
    });
}

void AllianceMysteryMod::getMysteryData(const Value& level, Reply done) {
    // No level has been loaded yet, so nothing is asked and `done` does not run.
    if (kept->mysteries.size() == 0) return;
    const Value held = kept->mysteries[level];
    // Points are needed only for an open level. One that is open but lacks `MonsterHp` is fetched;
    // the others are answered at once from what is held.
    if (held["MysteryStatus"] != ALLIANCE::MYSTERY::OPEN || held["MonsterHp"]) return done(held);
    send(13832, {}, [=, this](const Value& reply) {
        keep(level, reply["Mystery"]);
        done(kept->mysteries[level]);
    });
}

void AllianceMysteryMod::openAllianceMystery(const Value& level, const Value& way, Callback<> opened) {
    constexpr double gatesOpening = 2667;
    send(13833, {{"MysteryLv", level}, {"WayType", way}}, [=, this](const Value& reply) {
        roleMod().updateResource("Golds", reply["GameGold"]);
        // Only the form with a field name may be used here: the other would replace the whole
        // alliance with this one field.
        allianceMod().setAlliance({{"Money", reply["AllianceMoney"]}}, "Money");
        keep(level, reply["Mystery"]);
        opened();
        allianceMod().setMysteryRed(1);
        eventManager().dispatchEvent("alliance_open_mystery");
        performWithDelay(gatesOpening, [=, this] { announce(level); });
    });
}

void AllianceMysteryMod::attackAllianceMystery(
    const Value& level, const Value& pointId, const Value& ministerId, Reply done, Callback<> gone) {
    constexpr int alreadyDown = 100;
    const auto answered = [=, this](const Value& reply) {
        if (reply["Stat"] == 0) {
            takeAttack(level, ministerId, reply);
            return done(reply);
        }
        // A 100 without a record is treated as a plain refusal: its text is shown and nothing
        // changes. With one, the new state is kept and announced before `gone` runs.
        if (reply["Stat"] != alreadyDown || !reply["Mystery"]) return toast(reply["Info"].text());
        keep(level, reply["Mystery"]);
        announce(level);
        gone();
        toast("TIPS", "BE_KILLED");
    };
    netProtocol().action(
        13834, {{"MysteryLv", level}, {"PointId", pointId}, {"MinisterId", ministerId}}, life.whileAlive(answered));
}

void AllianceMysteryMod::takeAttack(const Value& level, const Value& ministerId, const Value& reply) {
    // Otherwise `getCurMysteryFightMinister` would go on offering the minister who has just
    // fought.
    login.chosenMinister = {};
    kept->attacks.add(ministerId.text(), 1);
    kept->spentMinisters.push(ministerId);
    if (const Value experience = reply["AllianceExp"]) {
        // `AllianceExp` is the new total, so the gain that `done` may show is added from the
        // level's row.
        reply.set("addExp", allianceMod().getTcAllianceMystery(level)["PreviewExp"]);
        allianceMod().setAlliance({{"Exp", experience}}, "Exp");
    }
    allianceMod().takeContribution(reply);
    keep(level, reply["Mystery"]);
    lookForBoxes();
    announce(level);
}

void AllianceMysteryMod::recoverMinister(const Value& ministerId, Reply done) {
    constexpr int callToArms = 9;
    const std::int64_t held = itemMod().getItemNum(ITEMTYPE::SPECIAL_ITEM, callToArms);
    const Value item = {{"ItemType", ITEMTYPE::SPECIAL_ITEM}, {"ItemId", callToArms}, {"Count", held}};
    if (held == 0) return void(gameUi().createItemsLackWindow(item));
    const auto returned = [=, this](const Value& reply) {
        toast("TIPS", "RETURN_SUCCESS");
        // Once off this list, the minister passes `canDispatch` again. `attacks` keeps its count,
        // which `canRecover` needs.
        kept->spentMinisters.removeIf([&](const Value& id) { return isSameId(id, ministerId); });
        itemMod().updateItemNum(item["ItemType"], item["ItemId"], reply["LeftItem"]);
        done(reply);
    };
    gameUi().createPopupSelectionBox({.title = cfgManager().contents("DRILL")["GO_TO_ENEMY"].text(),
        .item = item,
        .body = cfgManager().contents("KINGHOUSE")["RETRUEN_FIGHT"].text(),
        .confirm = life.whileAlive([=, this] {
            send(13835, {{"MinisterId", ministerId}}, returned);
        })});
}

void AllianceMysteryMod::getMysteryAward(const Value& level, Point anchor, Reply done) {
    send(13836, {{"MysteryLv", level}}, [=, this](const Value& reply) {
        if (const Value awards = reply["AwardBox"]) {
            itemMod().saveAwardList(awards);
            gameUi().showNewGettAwardEffect({.itemList = awards, .setX = anchor.x + 20, .setY = anchor.y});
        }
        done(reply);
        // Must come before `lookForBoxes`, which would still count this box as waiting. `done` has
        // run with the old status.
        if (const Value held = kept->mysteries[level]; held.isTable())
            held.set("MysteryStatus", ALLIANCE::MYSTERY::OVER);
        lookForBoxes();
        announce(level);
    });
}

void AllianceMysteryMod::keep(const Value& level, const Value& mystery) {
    if (mystery.isTable()) mergeInto(kept->mysteries, {{level.text(), mystery}});
}

void AllianceMysteryMod::announce(const Value& level) const {
    eventManager().dispatchEvent(
        "alliance_mystery_status_change", {{"mysteryId", level}, {"mysteryData", kept->mysteries[level]}});
}

void AllianceMysteryMod::lookForBoxes() const {
    allianceMod().setMysteryBoxRed(bool(findRecord(kept->mysteries, {{"MysteryStatus", boxWaits}})));
}

std::optional<AllianceMysteryMod::Progress> AllianceMysteryMod::getMysteryProgressPercent(const Value& level) const {
    const Value points = kept->mysteries[level]["MonsterHp"], row = allianceMod().getTcAllianceMystery(level);
    // The full HP come from the table: 5 monsters of 1000 and a boss of 5000 make 10000. A total
    // of 0 ends in no result below, before it could divide.
    const double total = row["MonsterHp"].number() * row["MonsterNum"].number() + row["BossHp"].number();
    if (!points.isTable() || total <= 0) return std::nullopt;
    double left = 0;
    for (const Value& hp : points.items()) left += std::max(hp.number(), 0.0);
    if (left == 0) return Progress{percentConversion(0), 0.0001};
    const double ratio = left / total;
    // Five decimals are kept: of 10000 HP, 3333.33 left give 0.33333, and the text is made from
    // 33.333. A ratio below 0.0001 becomes 0.00001, and more HP than the table expects is cut to
    // 1.
    const double fraction = ratio < 0.0001 ? 0.00001 : std::min(std::round(ratio * 1e5) / 1e5, 1.0);
    constexpr int decimals = 3;
    return Progress{percentConversion(getNumFormPrecision(fraction * 100, decimals)), fraction};
}

bool AllianceMysteryMod::canFightBoss(const Value& level, const Value& pointId) const {
    const Value points = kept->mysteries[level]["MonsterHp"];
    for (const auto& [point, hp] : points.fields())
        if (!isSameId(point, pointId) && hp.number() > 0) return false;
    // Without points the loop finds none standing, so this makes the answer false until they are
    // held.
    return points.isTable();
}

std::int64_t AllianceMysteryMod::getEndTime() const {
    return kept->endTime ? dateToSec(kept->endTime) : dataMod().getNowTime();
}

std::optional<bool> AllianceMysteryMod::mysteryOpen() const {
    // Asked here because `getEndTime` gives the present time for an unknown end, which would read
    // as closed.
    if (!kept->endTime) return std::nullopt;
    return dataMod().getNowTime() < getEndTime();
}

void AllianceMysteryMod::setMysteryFightMinister(const Value& ministerId) {
    login.chosenMinister = ministerMod().getMinisterInfo(ministerId);
}

Value AllianceMysteryMod::getCurMysteryFightMinister() const {
    if (login.chosenMinister) return login.chosenMinister;
    const Value ready =
        filter(ministerMod().getMinisterList(), [this](const Value& minister) { return canDispatch(minister["Id"]); });
    if (ready.size() == 0) return false;
    // Counting starts at 1: of 4 ready ministers, order 1 gives the first and another order the
    // fourth.
    return ready[pickerOrder() == 1 ? 1 : ready.size()];
}

bool AllianceMysteryMod::canDispatch(const Value& ministerId) const {
    return !containsId(kept->spentMinisters, ministerId);
}

// After one attack the count is 1 and the minister can be recovered; after the second it is 2 and
// recovery is refused.
bool AllianceMysteryMod::canRecover(const Value& ministerId) const { return kept->attacks[ministerId].integer() < 2; }
