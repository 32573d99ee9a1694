/*
 * Answers questions about ministers from the configuration tables and, where the question concerns
 * the player, from his records as well. The two row lookups at the top go through an index and
 * serve nearly everything else here: names, kinds, stars, books and groups. Rows of the tables are
 * shared, so a method that has to change one builds its own copy first. Lists handed out hold
 * either table rows or the player's records, and a caller must know which of the two it gets.
 */
#include "modules/ministers/minister/MinisterCfgMod.h"

#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "enum/SPEC_MINISTER_ID.h"
#include "modules/court/drill/DrillMod.h"
#include "modules/family/lingSmokePavilion/LingSmokePavilionMod.h"
#include "modules/family/lingSmokePavilion/costumes.h"
#include "modules/family/princeMansion/PrinceMansionMod.h"
#include "modules/ministers/destinyAwaken/DestinyAwakenMod.h"
#include "modules/ministers/dragonEmperor/DragonEmperorMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

namespace {
// Costume numbers that stand for no real costume. They are reported as none when asked what the
// minister wears.
constexpr int plainClothes[] = {-1, -2};

// Both ends are excluded: 101 is the first opponent and 199 the last, while 100 and 200 are looked
// up as ordinary ministers.
bool isOpponent(std::int64_t id) { return id > 100 && id < 200; }

// Builds a row for an opponent, who has none in TcMinister, with fields named as in that table.
// The lists are empty tables, so that code which walks through them finds nothing to do.
Value opponentCfg(std::int64_t id, const Value& npc) {
    Value aptitude = Value::table();
    // One entry for each of four attributes, in order. The first is by far the strongest, which
    // matches the speciality 1 set below.
    for (int base : {6, 2, 1, 1}) aptitude.push({{"Base", base}});
    return {{"Id", id}, {"IconId", id}, {"Name", npc["Name"]}, {"Special", 1},
        {"SpecialName", cfgManager().contents("ACADEMY")["ATTRIBUTE_TYPE_NAME"][1]}, {"Aptitude", aptitude},
        {"TreasureAddTypeList", Value::table()}, {"UnlockCond", Value::table()},
        {"TreasureLevelRange", Value::table()}};
}

// The heir's name in the text table, which follows the sex, or none if the minister keeps his own.
Value crownPrinceName(const Value& costumeId) {
    // The sex of the costume decides first, then the special negative costume numbers, and last
    // the sex of the heir himself. Entries of the name list count from 1 and sexes from 0, hence
    // the added 1 wherever a sex is turned into an index.
    const PrinceMansionMod& mansion = princeMansionMod();
    const Value names = cfgManager().contents("PRINCE_MAN")["NEW_PRINCE_NAME"];
    const Value ofCostume = costumeId ? mansion.checkCostumeIdSexualType(costumeId) : Value();
    // As long as female heirs are not open, only a costume of sex 0 changes the name. With
    // anything else the name in the minister's row stays.
    if (!mansion.checkIsOpenFemalePrince()) return ofCostume == 0 ? names[1] : Value();
    if (ofCostume) return names[ofCostume.integer() + 1];
    // Reached when the mansion names no sex for the costume. These numbers have fixed names: -1
    // takes the second, -2 the first and -3 the third.
    switch (costumeId.integer()) {
    case -1: return names[2];
    case -2: return names[1];
    case -3: return names[3];
    }
    // An heir whose sex is not recorded counts as 1, which gives the second name.
    return names[mansion.getCrownPrinceSexual().integer(1) + 1];
}

// Both bounds belong to the range: with {2, 4}, levels 2 and 4 fit, and 5 does not. The range
// counts from 1, lower bound first.
bool isWithin(const Value& number, const Value& range) {
    return number.integer() >= range[1].integer() && number.integer() <= range[2].integer();
}
}

Value MinisterCfgMod::getTcMinister(const Value& ministerId) const {
    return ministers(dataMod().getTcData("TcMinister"), ministerId);
}

Value MinisterCfgMod::getTcMinisterGroup(const Value& ministerId) const {
    return groups(dataMod().getTcData("TcMinisterGroup"), ministerId);
}

Value MinisterCfgMod::getMinisterCfg(const Value& ministerId, const Value& costumeId) const {
    const std::int64_t id = ministerId.integer(1);
    // Opponent 105 is number 5 of the drill ground. If the drill ground has no such opponent, the
    // id goes on to the ordinary table.
    if (isOpponent(id))
        if (const Value npc = drillMod().getDrillNpcCfg(id - 100)) return opponentCfg(id, npc);
    const Value row = getTcMinister(id);
    if (!row) return {};
    // The row is merged into a new table because the heir's name is written into it below. Written
    // into the row itself, the name would show up for every later reader of the table.
    const Value cfg = Value::table();
    cfg.merge(row);
    if (id == SPEC_MINISTER_ID::PRINCE)
        if (const Value name = crownPrinceName(costumeId)) cfg.set("Name", name);
    return cfg;
}

Value MinisterCfgMod::getMinisterCfgListWithPowerClass(const Value& powerClass) const {
    return filtered(dataMod().getTcData("TcMinister"), {{"PowerClass", powerClass}});
}

Value MinisterCfgMod::getSomeGroupIdMinisterList(const Value& groupId) const {
    // TcMinister holds no group itself, so each minister's group is looked up in TcMinisterGroup.
    // What is collected are the minister rows, not the group rows.
    Value rows = Value::table();
    for (Value row : dataMod().getTcData("TcMinister").items())
        if (isSameId(getTcMinisterGroup(row["Id"])["GroupId"], groupId)) rows.push(row);
    return rows;
}

Value MinisterCfgMod::getTcMinisterGroupLevel(const Value& groupId, const Value& auraLv) const {
    return tableOr(findRecord(dataMod().getTcData("TcMinisterGroupLevel"), {{"GroupId", groupId}, {"AuraLv", auraLv}}));
}

// Fixed ids are tested before the group, so they win over it. Thus 47 lies between the two ranges
// of kind 3 but is 4, while 49 fits none of them and is decided by its group. Groups other than 5
// and 6, or no group at all, give 1.
int MinisterCfgMod::getMinisterType(const Value& ministerId) const {
    const std::int64_t id = ministerId.integer();
    if (id >= 30 && id <= 33) return 2;
    if ((id >= 42 && id <= 46) || (id >= 50 && id <= 53)) return 3;
    if (id == 47 || id == 48) return 4;
    const std::int64_t group = getTcMinisterGroup(id)["GroupId"].integer();
    return group == 5 || group == 6 ? int(group) : 1;
}

Value MinisterCfgMod::getMinisterIdWithRecruitItem(const Value& itemType, const Value& itemId) const {
    const bool isDragon = itemType == ITEMTYPE::DRAGON_EMPEROR || itemType == ITEMTYPE::DRAGON_EMPEROR_MATERIAL;
    for (Value row : dataMod().getTcData("TcMinisterGroup").items()) {
        // The needed item is stored as type first and id second. Both must agree, since ids are
        // compared only within a type.
        const Value needed = row["NeedItem"];
        if (isSameId(needed[1], itemType) && isSameId(needed[2], itemId)) return row["MinisterId"];
        if (isDragon) return dragonEmperorMod().getTcItemDragonEmperor(itemId)["CfgId"];
    }
    return {};
}

Value MinisterCfgMod::getEmperorMinisterIdWithRecruitItem(const Value& itemId) const {
    return cfgManager()["envset"]["RECRUIT_ITEM_MINISTER"][itemId.text()];
}

Value MinisterCfgMod::getMinisterShowStarCfg(const Value& ministerId) const {
    // A minister without a record or without this level is treated as being at level 1.
    const std::int64_t awakening = ministerMod().getMinisterInfo(ministerId)["DestinyWakeLv"].integer(1);
    const Value awakened = destinyAwakenMod().destinyAwakenLvCfg(ministerId, awakening)["CumulativeAptitudeStar"];
    const Value emperor = dragonEmperorMod().getSingleDragonEmperorData(ministerId)["AddAptitudeStar"];
    const Value own = getTcMinister(ministerId)["AptitudeStar"], stars = Value::table();
    // The minister's own row sets how many attributes there are. A source that lacks an entry adds
    // 0: own stars {3, 2}, one star from awakening for the first attribute and none from the
    // emperor give {4, 2}.
    for (int type = 1; type <= own.size(); ++type)
        stars.push(own[type].integer() + awakened[type].integer() + emperor[type].integer());
    return stars;
}

Value MinisterCfgMod::getMinisterBySpecial(const Value& attributeType) const {
    // The environment settings list the specialities that serve an attribute. An attribute that is
    // not listed there restricts nothing, so all of the player's ministers are returned.
    const Value specials = cfgManager()["envset"]["SPECIAL_TO_MINISTER"][attributeType.text()];
    Value found = Value::table();
    for (Value row : dataMod().getTcData("TcMinister").items())
        if (!specials || containsId(specials, row["Special"]))
            if (const Value minister = ministerMod().getMinisterInfo(row["Id"])) found.push(minister);
    return found;
}

// Two conditions narrow the player's ministers: the speciality has to serve the book's attribute,
// and the book's level has to lie in the range from the minister's row. The range is in the table
// and not in the record, hence the second lookup by id.
Value MinisterCfgMod::getMinisterByBook(const Value& book) const {
    Value readers = Value::table();
    for (Value minister : getMinisterBySpecial(book["AddType"]).items())
        if (isWithin(book["ItemLv"], getTcMinister(minister["Id"])["TreasureLevelRange"])) readers.push(minister);
    return readers;
}

std::pair<Value, Value> MinisterCfgMod::getMinisterCurrentCostumeId(
    const Value& ministerId, const Value& minister) const {
    // A caller that already holds the record can pass it, which saves the lookup and also works
    // for a record that is not the player's own.
    const Value worn = (minister ? minister : ministerMod().getMinisterInfo(ministerId))["CurrentCostume"];
    // The costume's number is the key and its data the value. The loop returns in its first round,
    // so just the first entry counts, and with no entry both results are none.
    for (auto [costume, entry] : worn.fields()) {
        const std::int64_t id = costume.integer();
        // For plain clothes the id is dropped but the entry is still handed over, so a missing id
        // does not mean a missing entry.
        return {std::ranges::count(plainClothes, id) ? Value() : Value(id), entry};
    }
    return {};
}

int MinisterCfgMod::getMinisterCostumeTotalNums(const Value& ministerId) const {
    int owned = 0;
    // The list holds the costumes made for the minister; one counts as owned when the player has
    // data for it.
    for (Value costume : lingSmokePavilionMod().getCostumeList(ofMinister, ministerId).items())
        owned += bool(lingSmokePavilionMod().getRoleCostumeData(ofMinister, costume));
    return owned;
}
