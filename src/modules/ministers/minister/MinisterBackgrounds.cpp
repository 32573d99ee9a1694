/*
 * Finds the background a minister shows, those he can be offered and those that are unlocked, from
 * the rows of one config table. The one shown is his own if his record has one; failing that, an
 * emperor gets one limited to him, and all others the default. The type of a row decides what
 * unlocks it. A change is requested from the server and stored from its reply.
 */
#include "modules/ministers/minister/MinisterBackgrounds.h"

#include "enum/ITEMTYPE.h"
#include "enum/MINISTER_BG_TYPE.h"
#include "modules/activities/common/CommonMod.h"
#include "modules/ministers/dragonEmperor/DragonEmperorMod.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterGrowthMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"

namespace {
// builtIn serves if the table has no free background; further is the id of an extra entry that
// closes a minister's list.
constexpr int builtIn = 1, further = 9999;

Value backgrounds() { return dataMod().getTcData("TcItemMinisterBackground"); }

template <class Test> Value idsOf(Test isWanted) {
    Value ids = Value::table();
    for (Value row : backgrounds().items())
        if (isWanted(row)) ids.push(row["ItemId"]);
    return ids;
}

bool isUnlocked(const Value& row) {
    switch (row["BackgroundType"].integer()) {
    case MINISTER_BG_TYPE::PAY: return itemMod().getItemNum(ITEMTYPE::MINISTER_BACKGROUND_ITEM, row["ItemId"]) > 0;
    // Only the first minister named in the limit is asked about.
    case MINISTER_BG_TYPE::LIMIT: return bool(dragonEmperorMod().getSingleDragonEmperorData(row["MinisterLimit"][1]));
    }
    // Types other than PAY and LIMIT need nothing to be unlocked.
    return true;
}
}

Value MinisterBackgrounds::getMinisterBackgroundCfg(Key field, const Value& value) const {
    return findRecord(backgrounds(), {{field, value}});
}

Value MinisterBackgrounds::getMinisterDefaultBgId() const {
    constexpr const char* known = "Default_Background_Id";
    // An id found once is kept in the local data and wins over the table from then on.
    if (const Value id = commonMod().getLocalData(known)) return id;
    const Value row = getMinisterBackgroundCfg("BackgroundType", int(MINISTER_BG_TYPE::FREE));
    // This fallback is not stored, so the next call searches the table again.
    if (!row) return builtIn;
    commonMod().setLocalData(known, row["ItemId"]);
    return row["ItemId"];
}

Value MinisterBackgrounds::getMinisterBgId(const Value& ministerId) const {
    if (const Value own = ministerMod().getMinisterInfo(ministerId)["BackgroundId"]) return own;
    const bool isEmperor = bool(dragonEmperorMod().getSingleDragonEmperorData(ministerId));
    return isEmperor ? getDragonEmperorBgId(ministerId) : getMinisterDefaultBgId();
}

void MinisterBackgrounds::setMinisterBgId(const Value& ministerId, const Value& backgroundId) const {
    // For a minister the player does not have, nothing is stored.
    if (const Value minister = ministerMod().getMinisterInfo(ministerId)) minister.set("BackgroundId", backgroundId);
}

Value MinisterBackgrounds::getDragonEmperorBgId(const Value& ministerId) const {
    // The first limited row that names him wins; without one he gets the common default.
    for (Value row : filtered(backgrounds(), {{"BackgroundType", int(MINISTER_BG_TYPE::LIMIT)}}).items())
        if (containsId(row["MinisterLimit"], ministerId)) return row["ItemId"];
    return getMinisterDefaultBgId();
}

// The two lists run in parallel: the same place in both means the same background. Locked ones are
// included, and the closing entry has nothing but an ItemId.
std::pair<Value, Value> MinisterBackgrounds::getMinisterBgList(const Value& ministerId) const {
    const Value ids = Value::table(), rows = Value::table();
    const auto add = [&](const Value& row) {
        ids.push(row["ItemId"]);
        rows.push(row);
    };
    // A row without a limit suits everyone; one limited to 7 and 9 suits only these two.
    for (Value row : backgrounds().items())
        if (row["MinisterLimit"].size() == 0 || containsId(row["MinisterLimit"], ministerId)) add(row);
    add({{"ItemId", further}});
    return {ids, rows};
}

bool MinisterBackgrounds::getMinisterBackgroundUnlockStatus(const Value& backgroundId) const {
    // An id without a row counts as locked.
    const Value row = getMinisterBackgroundCfg("ItemId", backgroundId);
    return row && isUnlocked(row);
}

Value MinisterBackgrounds::getAllCanUseBgIdList() const { return idsOf(isUnlocked); }

Value MinisterBackgrounds::getCommonMinisterBackgroundList() const {
    // Leaves out only the limited ones; backgrounds still to be paid for are included.
    return idsOf([](const Value& row) { return row["BackgroundType"] != int(MINISTER_BG_TYPE::LIMIT); });
}

Value MinisterBackgrounds::getServerMinisterBgSwitch() const { return ministerMod().getRoster()[1]["BackgroundId"]; }

void MinisterGrowthMod::requestChangeMinisterBackground(
    const Value& backgroundId, const Value& ministerId, Reply done) {
    // Ids are taken from the reply, not from the request, so it may change several ministers. They
    // are stored before done runs, so that the caller already reads the new backgrounds.
    send(11032, {{"MinisterId", ministerId}, {"BackgroundId", backgroundId}}, [=](const Value& reply) {
        for (Value changed : reply["MinisterBackgroundData"].items())
            ministerCfgMod().setMinisterBgId(changed["CfgId"], changed["BackgroundId"]);
        done(reply);
    });
}
