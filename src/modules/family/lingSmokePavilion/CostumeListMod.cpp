/*
 * Sorts, filters and groups costumes for the pavilion's lists, and notes on the device which ones
 * the player has looked at. The full lists come from chosen, which orders the costumes on show by
 * type and SortId. getTypeCostumeCfg2 also keeps its rows, and getMinisterTypeCostumeCfg narrows
 * those down by character type, so the former has to run first for the same kind. Lists by
 * character pass through grouped, whether they hold the kept rows or the player's own costumes.
 */
#include "modules/family/lingSmokePavilion/CostumeListMod.h"

#include "enum/ITEMTYPE.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/family/lingSmokePavilion/LingSmokePavilionMod.h"
#include "modules/family/lingSmokePavilion/costumes.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "modules/store/topUp/TopUpMod.h"
#include "value/lists.h"

#include <algorithm>
#include <map>
#include <set>
#include <utility>

namespace {
constexpr const char* seenCostumes = "lingSmokePavilionNewCostume";

Value idsOf(const Value& costumes) {
    Value ids = Value::table();
    for (Value costume : costumes.items()) ids.push(costume["CostumeId"]);
    return ids;
}

// The list itself is put in order.
template <class Test> CostumeListMod::Costumes chosen(Test isWanted) {
    const Value all = lingSmokePavilionMod().getCanShowTcCostume(), rows = Value::table();
    // The pair compares the type first and SortId within it: type 1 with SortId 9 stands before
    // type 2 with SortId 1.
    sortBy(all, [](const Value& row) { return std::pair(row["CostumeType"].integer(), row["SortId"].integer()); });
    for (Value row : all.items())
        if (isWanted(row["CostumeType"])) rows.push(row);
    return {rows, idsOf(rows)};
}

bool isOfKind(const Value& costumeType, const Value& kind) {
    // Kind 2 takes in the costumes of women and of men, while another kind is simply the costume
    // type itself.
    return kind == CostumeListMod::consorts ? costumeType == ofWoman || costumeType == ofMan : costumeType == kind;
}

CostumeListMod::Grouped grouped(const Value& costumes) {
    // The ids are taken before grouping, but the costumes are laid out group by group below. The
    // two lists can differ in order, so don't pair them by position.
    CostumeListMod::Grouped result{.ids = idsOf(costumes)};
    result.groups = groupedByCharacter(costumes, topUpMod().getNewSkinList(ITEMTYPE::COSTUME_ITEM));
    for (const CostumeGroup& group : result.groups)
        for (Value costume : group.costumes.items()) result.costumes.push(costume);
    return result;
}
}

std::vector<CostumeGroup> groupedByCharacter(const Value& costumes, const Value& offeredIds) {
    // The descending order of the map puts the highest character id first.
    std::map<std::int64_t, Value, std::greater<>> byCharacter;
    for (Value costume : costumes.items())
        byCharacter.try_emplace(costume["CfgId"].integer(), Value::table()).first->second.push(costume);
    std::vector<CostumeGroup> groups;
    for (const auto& [characterId, own] : byCharacter) {
        sortBy(own, [](const Value& costume) { return costume["SortId"].integer(); });
        groups.push_back({characterId, own});
    }
    std::set<std::int64_t> offered;
    // The offers name costumes, so each is turned into its character. One offered costume is
    // enough to move the whole group forward.
    for (Value id : offeredIds.items()) offered.insert(lingSmokePavilionMod().getTcCostume(id)["CfgId"].integer());
    // The partition must be stable to keep the descending order on both sides: characters 9, 5 and
    // 3 with an offer for 5 become 5, 9, 3.
    std::stable_partition(groups.begin(), groups.end(),
        [&](const CostumeGroup& group) { return offered.contains(group.characterId.integer()); });
    return groups;
}

CostumeListMod::Costumes CostumeListMod::getTypeCostumeCfg(const Value& types) const {
    return chosen([&](const Value& type) {
        return !types || (types.isTable() ? containsId(types, type) : isSameId(types, type));
    });
}

CostumeListMod::Costumes CostumeListMod::getTypeCostumeCfg2(const Value& kind) {
    const Costumes costumes = chosen([&](const Value& type) { return !kind || isOfKind(type, kind); });
    (kind == ministers ? kept->ofMinisters : kept->ofConsorts) = costumes.rows;
    return costumes;
}

CostumeListMod::Grouped CostumeListMod::getMinisterTypeCostumeCfg(const Value& characterType, int kind) const {
    constexpr int men = 8;    // the tab of the consorts' male forms
    const Value rows = Value::table();
    for (Value row : (kind == consorts ? kept->ofConsorts : kept->ofMinisters).items()) {
        // Male costumes show under the consorts' tab 8 and under no other type. For the rest the
        // type of the character decides, and without a type the whole kept list is taken.
        const bool isMans = row["CostumeType"] == int(ofMan);
        if (!characterType ||
            (kind == consorts && characterType == men
                    ? isMans
                    : !isMans && isSameId(lingSmokePavilionMod().getMinisterType(row["CfgId"], kind), characterType)))
            rows.push(row);
    }
    return grouped(rows);
}

CostumeListMod::Grouped CostumeListMod::getRoleCostumeTypeData(const Value& kind) const {
    const Value costumes = Value::table();
    for (Value costume : lingSmokePavilionMod().getRoleCostumeData().items()) {
        // A kind above 2 matches nothing and gives an empty result, while no kind at all takes in
        // everything the player owns.
        if (kind && (kind.integer() > consorts || !isOfKind(costume["CostumeType"], kind))) continue;
        // Grouping goes by CfgId, so it is filled in from the costume table before the costume
        // joins the list.
        costume.set("CfgId", lingSmokePavilionMod().getTcCostume(costume["CostumeId"])["CfgId"]);
        costumes.push(costume);
    }
    return grouped(costumes);
}

bool CostumeListMod::getNewCostumeCheckLocalData(const Value& costumeId) const {
    // True means still new. The marks are kept per role id, so two roles on one device don't share
    // them.
    return !archiveMod().getLocalData()[seenCostumes][roleMod().getRid().text()][costumeId.text()];
}

void CostumeListMod::setNewCostumeCheckLocalData(const Value& costumeId) const {
    archiveMod().getLocalData().make(seenCostumes).make(roleMod().getRid().text()).set(costumeId.text(), true);
    // Without saving, the mark would stay in memory alone and the costume could show as new after
    // a restart.
    archiveMod().save();
}

bool CostumeListMod::getNewSceneVersionUnlockState() const {
    using namespace VERSION_UNLOCK_FREATURE::LING_SMOKE_PAVILLION;
    return versionUnlockMod().getVersionUnlockState(LING_SMOKE_PAVILLION_SYSTEM_NEW);
}
