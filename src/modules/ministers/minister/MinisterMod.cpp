/*
 * Serves the player's ministers out of the `TbMinister` block of the login's role data. Lookups by
 * id give the record itself, so `set`, `add` and the point methods write straight into the shared
 * roster. `init` prepares the blocks first, and `addNewMinister` then puts a gained minister in
 * and passes his attributes and group on to the modules that deal with them. Only after that are
 * listeners told and gift offers checked, since both may look at the finished roster.
 */
#include "modules/ministers/minister/MinisterMod.h"

#include "enum/GIVING_GIFTS_TB_TASK_ID.h"
#include "enum/MINISTER_STATUS.h"
#include "enum/SPEC_MINISTER_ID.h"
#include "modules/ministers/minister/MinisterAttributeMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/store/givingGifts/GivingGiftsMod.h"
#include "tools/random.h"
#include "value/lists.h"

namespace {
// Of equals the one comes first whose id times the factor is lower.
Value inOrder(const Value& roster, int idFactor) {
    // The sort works on the roster itself, not on a copy, so it also changes the order that
    // `getRoster` shows afterwards.
    roster.sort([=](const Value& a, const Value& b) {
        const double first = a["FightPower"].number(), second = b["FightPower"].number();
        if (first != second) return first > second;
        // With the factor -1, ids 3 and 7 of equal power compare as -3 and -7, so 7 comes first.
        return idFactor * a["Id"].integer() < idFactor * b["Id"].integer();
    });
    return roster;
}

// The counts include higher rarities: a minister of rarity 6 counts for both triggers.
void offerGiftsForRareMinisters() {
    constexpr std::pair<int, int> triggers[] = {
        {GIVING_GIFTS_TB_TASK_ID::HIGH_MINISTERS_NUM, 5}, {GIVING_GIFTS_TB_TASK_ID::LEGEND_MINISTERS_NUM, 6}};
    for (const auto& [trigger, rarity] : triggers)
        givingGiftsMod().checkPlayerActionCondition(
            trigger, Value::list({ministerMod().getGivenRarityMinistersNum(rarity)}));
}
}

void MinisterMod::init() {
    const Value data = dataMod().getTbData()["RoleData"];
    ofLogin = data["FamousMinisterActivity"];
    if (!data) return;    // asked for before the login
    for (const char* block : {"TbMinister", "TbMinisterGroupData"}) data.make(block);
    for (Value minister : getMinisterList().items()) minister.make("CurrentCostume");
    // This has to come after the blocks are made, because the attributes are written into the
    // prince's record in the roster.
    updateCrownPrinceAdd();
}

Value MinisterMod::getRoster() const { return tableOr(dataMod().getRoleData("TbMinister")); }

Value MinisterMod::getMinisterList() const { return inOrder(getRoster(), 1); }

Value MinisterMod::getMinisterListLargerIdComesFirst() const { return inOrder(getRoster(), -1); }

Value MinisterMod::getAllMinistersId() const {
    Value ids = Value::table();
    for (Value minister : getMinisterList().items()) ids.push(minister["Id"]);
    return ids;
}

Value MinisterMod::getMinisterInfo(const Value& ministerId) const {
    if (!ministerId) return {};
    return findRecord(getRoster(), {{"Id", ministerId.integer()}});
}

std::string MinisterMod::getRandomMinisterName() const {
    const Value roster = getRoster();
    // An empty roster is tested first, since the random index would otherwise be drawn from 1 to
    // 0.
    const Value id = roster.size() ? roster[randomNumber(1, roster.size())]["Id"] : Value();
    return findRecord(dataMod().getTcData("TcMinister"), {{"IconId", id}})["Name"].text(" ");
}

void MinisterMod::addNewMinister(const Value& minister) {
    const Value id = minister["Id"];
    // A record without an id or of a minister already held is dropped whole: no merge, no event
    // and no gift check.
    if (!id || getMinisterInfo(id)) return;
    getRoster().push(minister);
    minister.set("NewFlag", true);
    ministerAttributeMod().compareBaseAttribute({.newAttribute = minister["Attribute"]});
    // The group arrives inside the minister's record but is kept apart from it. It is given its
    // `GroupId` from the tables, stored, and then cleared from the record, so that the roster
    // holds no second copy that could grow stale.
    if (const Value group = minister["TbMinisterGroup"]) {
        group.merge(picked(ministerCfgMod().getTcMinisterGroup(id), {"GroupId"}));
        setMiniserGroup(group);
        minister.set("TbMinisterGroup", {});
    }
    // Until now the prince had no record to write to, so what `init` tried for him had no effect.
    if (id == SPEC_MINISTER_ID::PRINCE) updateCrownPrinceAdd();
    eventManager().dispatchEvent("minister_add_new");
    offerGiftsForRareMinisters();
}

void MinisterMod::set(const Value& ministerId, Key field, const Value& value) {
    if (const Value minister = getMinisterInfo(ministerId)) minister.set(field, value);
}

void MinisterMod::add(const Value& ministerId, Key field, const Value& amount) {
    if (const Value minister = getMinisterInfo(ministerId)) minister.add(field, amount);
}

std::int64_t MinisterMod::getMinisterGrowPointBySpecial(const Value& ministerId, int attributeType) const {
    return getMinisterInfo(ministerId)["GrowPoint"][attributeType].integer();
}

void MinisterMod::addMinisterGrowPoint(const Value& ministerId, const Value& points) {
    const Value held = getMinisterInfo(ministerId)["GrowPoint"];
    // The loop follows the list held, so surplus entries in `points` are ignored.
    for (int type = 1; type <= held.size(); ++type) held.add(type, points[type].number());
}

void MinisterMod::updateMinisterPowerWithList(const Value& reply) {
    for (Value entry : reply["MinisterPower"].items()) set(entry["CfgId"], "FightPower", entry["FightPower"]);
}

void MinisterMod::updateCrownPrinceAdd(const Value& crownPrince) {
    const Value prince = crownPrince ? crownPrince : dataMod().getRoleData("CrownPrince");
    // Without attributes in the source, those already shown stay.
    if (const Value attributes = prince["PrinceAttribute"])
        set(SPEC_MINISTER_ID::PRINCE, "PrinceAttribute", attributes);
}

Value MinisterMod::getCrownPrinceAdd() const { return getMinisterInfo(SPEC_MINISTER_ID::PRINCE)["PrinceAttribute"]; }

bool MinisterMod::checkMinisterInFight(const Value& ministerId) const {
    return getMinisterInfo(ministerId)["Status"] == MINISTER_STATUS::FIGHT;
}
