/*
 * Runs the mystery draw in two forms: an old one with a single menu and a new one with several
 * jackpots to choose from. getMysteryAwardCfg() loads the tables and prepares ids, jackpots and
 * costumes, on which the lookups rely. A jackpot's place in `ids` is also its place in `jackpots`,
 * and costumes are looked up by it too. The old menu is wrapped as if it were one jackpot, so both
 * forms can be read alike.
 */
#include "modules/expeditions/naadam/NaadamMysteryMod.h"

#include "enum/ITEMTYPE.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "modules/timed/lateReplies.h"
#include "modules/timed/tableRows.h"
#include "tools/lists.h"

namespace {
// Has the request number and award field of getMysteryDrawAward(); the two belong together.
const AwardFields ofMysteryDraws{{{17321}, {"DrawAwardList"}}};

constexpr int coreMark = 4, specialCoreItem = 74;

// A fragment names its costume directly in its second element, while a costume item has to be
// looked up in `TcItemUnlockCostume` first. Records are put under `CostumeId`.
void addCostume(const Value& costumes, const Value& item) {
    Value id;
    if (item[1] == ITEMTYPE::COSTUME_ITEM_FRAGMENT) id = item[2];
    if (item[1] == ITEMTYPE::COSTUME_ITEM) id = configRow("TcItemUnlockCostume", {{"ItemId", item[2]}})["CostumeId"];
    if (const Value row = configRow("TcCostume", {{"CostumeId", id}})) putRecord(costumes, "CostumeId", row);
}

Value firstCostumesOf(const Value& slots) {
    constexpr int enough = 2;
    const Value costumes = Value::table();
    for (const Value& slot : slots.items()) {
        const Value award = slot[1];
        if (award[1] != ITEMTYPE::CHOOSE_PACKAGE) addCostume(costumes, award);
        else
            for (const Value& option : configRow("TcItemChoosePackage", {{"ItemId", award[2]}})["OptionsList"].items())
                addCostume(costumes, option);
        // Tested only after a whole slot, so a package can bring the list above two: one costume
        // followed by a package with three others gives four.
        if (costumes.size() >= enough) break;
    }
    return costumes;
}
}

bool NaadamMysteryMod::getNewMySteryFlag() {
    return versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::NAADAM::NAADAM_MYSERY);
}

NaadamDraw::Milestones NaadamMysteryMod::milestones() const {
    // Claimed milestones are recognised by their target in the new form and by their id in the old
    // one.
    return {login->milestones, role()["TurnNum"], role()["TurnAwardIndexList"], getNewMySteryFlag() ? "Achieve" : "Id"};
}

bool NaadamMysteryMod::checkTheMysteryRed() const {
    // A ticket in hand is enough for the red dot; otherwise the milestones decide, with 2 as this
    // draw's place among the server's flags.
    return itemMod().getItemNum(ITEMTYPE::SPECIAL_ITEM, ticket) > 0 || hasAward(login->firstInMystery, 2);
}

void NaadamMysteryMod::getMysteryAwardCfg(Reply done) {
    if (login->menu && login->milestones) return done({});
    const auto came = [this, done](const Value& reply) {
        // The reply itself shows which form it has, and the field names for both tables follow
        // from that.
        const bool hasJackpots = bool(reply["TurnList"]);
        login->firstInMystery = true;
        if (const Value rows = reply[hasJackpots ? "TurnList" : "TableMenuCfg"]) login->menu = rows;
        if (const Value rows = reply[hasJackpots ? "TurnAchieveList" : "TableNumCfg"]) login->milestones = rows;
        // Runs before the costumes are collected, so that the ids and jackpots they belong to are
        // already rebuilt.
        if (hasJackpots) initTableMenuCfg();
        initTurnCfgCostumeInfoList();
        done(reply);
    };
    send(17320, {}, came, [this](const Value& refusal) { login->firstInMystery |= bool(refusal); });
}

void NaadamMysteryMod::initTableMenuCfg() {
    login->ids = Value::table();
    login->jackpots = Value::table();
    for (const Value& row : login->menu.items()) {
        // A row without an id is left out of both lists; adding it to just one would shift the
        // places that placeOf() gives.
        if (!row["Id"]) continue;
        // The mark is written on the award inside the slot, where getCoreAwardList() looks for it.
        // A `SpecialList` of 0, 1 marks the award of the second slot.
        for (const auto& [position, slot] : row["AwardList"].fields())
            if (row["SpecialList"][position] == 1 && slot[1].isTable()) slot[1].set(coreMark, 1);
        login->ids.push(row["Id"]);
        login->jackpots.push(tableOr(row["AwardList"]));
    }
}

void NaadamMysteryMod::initTurnCfgCostumeInfoList() {
    login->costumes = Value::table();
    for (const Value& slots : (getNewMySteryFlag() ? getNewTableMenuCfg() : getOldTableMenuCfg()).items())
        login->costumes.push(firstCostumesOf(slots));
}

// Gives the place counted from 1, or 0 for an unknown id.
int NaadamMysteryMod::placeOf(const Value& turnId) const {
    for (int place = 1; place <= login->ids.size(); place++)
        if (isSameId(login->ids[place], turnId)) return place;
    return 0;
}

// Each row's `AwardList` serves as one slot, and the outer list has a single entry to match the
// shape of the jackpots.
Value NaadamMysteryMod::getOldTableMenuCfg() const {
    const Value slots = Value::table();
    for (const Value& row : login->menu.items()) slots.push(tableOr(row["AwardList"]));
    return Value::list({slots});
}

Value NaadamMysteryMod::getSingleTableMenuCfg(const Value& turnId) const {
    const Value slots = login->jackpots[placeOf(turnId)];
    return slots ? Value::list({slots}) : Value();
}

Value NaadamMysteryMod::getTableMenuCfg(const Value& turnId) const {
    return getNewMySteryFlag() ? getSingleTableMenuCfg(turnId) : login->menu;
}

Value NaadamMysteryMod::getChosenSlots() const {
    // Both forms return a list around the slots, and [1] takes the slots out of it.
    return (getNewMySteryFlag() ? getSingleTableMenuCfg(getNaadamJackpotId()) : getOldTableMenuCfg())[1];
}

Value NaadamMysteryMod::getCoreAwardList(const Value& turnId) const {
    const Value awards = Value::table();
    for (const Value& slot : getSingleTableMenuCfg(turnId)[1].items())
        if (slot[1][coreMark]) awards.push(slot[1]);
    return awards;
}

// Tells whether the special item with id 74 is among the core awards of the jackpot.
bool NaadamMysteryMod::getCoreAwardSpecialFlag(const Value& turnId) const {
    return bool(findRecord(getCoreAwardList(turnId), {{1, ITEMTYPE::SPECIAL_ITEM}, {2, specialCoreItem}}));
}

// Finds where the wheel should stop. Only the first drawn award counts, and its first three
// elements must match those of the slot. If several slots match, the first is taken; if none does,
// the result is 1.
int NaadamMysteryMod::getSingleDrawIndex(const Value& drawnAwards) const {
    const Value drawn = ItemMod::getItemInfoList(drawnAwards[1]), slots = getChosenSlots();
    for (int place = 1; place <= slots.length(); place++)
        if (const Value award = slots[place][1];
            isSameId(award[1], drawn[1]) && award[2] == drawn[2] && award[3] == drawn[3])
            return place;
    return 1;
}

Value NaadamMysteryMod::getTurnCfgCostumeInfo(const Value& turnId) const {
    const int place = getNewMySteryFlag() ? placeOf(turnId) : 1;
    // An unknown id in the new form gives the costumes of all jackpots, in one list per jackpot.
    return place > 0 ? login->costumes[place] : login->costumes;
}

void NaadamMysteryMod::setNaadamJackpotId(const Value& turnId) {
    // An existing record is written directly and no event is dispatched. Without one,
    // takeRoleField() stores the choice and raises the role events.
    if (role()) role().set("TurnCfgId", turnId);
    else naadamMod().takeRoleField("TurnCfgId", turnId);
}

Value NaadamMysteryMod::getNaadamChangeJackpotIdGoldNum() { return dataMod().getEnvCfg("CrossNaadamExchangeTurn"); }

void NaadamMysteryMod::getChangeTurnCfg(const Value& turnId, Reply done) {
    send(17324, {{"TurnId", turnId}}, [this, done](const Value& reply) {
        // The new targets are stored before `done` and the events, so whoever redraws the boxes
        // then reads those of the chosen jackpot.
        if (const Value rows = reply["TurnAchieveList"]) login->milestones = rows;
        roleMod().updateResource("Golds", reply["GameGold"]);
        done(reply);
        raise("naadam_mystery_update_box_status");
        raise("naadam_mystery_update_num");
    });
}

// A refusal is told only after `failed` has stopped the wheel.
void NaadamMysteryMod::getMysteryDrawAward(int count, Reply done, Reply failed) {
    const auto drawn = [done](const Value& reply) {
        // The turn count is updated before `done`, so milestone statuses asked for there include
        // this draw.
        naadamMod().takeRoleField("TurnNum", reply["TurnNum"]);
        itemMod().saveAwardList(reply["DrawAwardList"]);
        // Only the first entry of `LeftItemList` is taken over; an empty list changes nothing.
        if (const Value left = reply["LeftItemList"][1]) itemMod().takeLeft(left);
        done(reply);
    };
    sendFailingFirst(17321, {{"DrawCount", count}}, drawn, std::move(failed));
}
