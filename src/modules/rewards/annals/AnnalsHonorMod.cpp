/*
 * Keeps the state of the player's saint medal, its clothes and his antiques, and claims their
 * awards. `init` starts from the login data, and later replies overwrite single values.
 * `checkSaintAntiqueAwardData` fills the list of antiques in which `getAntiqueIndexId` finds
 * neighbours. Several replies call `done` before they store anything, so such a callback must read
 * the reply and not this module. The configuration lookups return a whole table in some cases
 * where no single row is asked for or found.
 */
#include "modules/rewards/annals/AnnalsHonorMod.h"

#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "tools/firstOf.h"

namespace {
Value conditions() { return dataMod().getTcData("TcCrossSaintCondition"); }
Value stages() { return dataMod().getTcData("TcCrossSaintAntiqueStage"); }

Value rowOrAll(const char* table, const Value& position) {
    // An empty position gives the whole table, which `getAntiqueCfg()` relies on when it is called
    // without an id.
    return position ? dataMod().getTcData(table)[position] : dataMod().getTcData(table);
}

// A field that the reply lacks leaves the held value alone.
void take(Value& held, const Value& sent) {
    if (sent) held = sent;
}
}

void AnnalsHonorMod::init() {
    const Value role = dataMod().getRoleData("TbRole");
    login = {role["IsAdornSaintMedal"], role["SaintMedalLv"]};
    // An empty history leaves the kept clothes untouched.
    if (const Value history = dataMod().getRoleData("HistoryData"); history.size()) {
        kept->clothesLine = history["MedalAwardCfg"];
        kept->clothesStage = history["MedalStage"].integer();
    }
}

void AnnalsHonorMod::getSaintHonorData(Reply done) {
    send(13513, {}, [this, done](const Value& reply) {
        done(reply);
        for (const auto& [antiqueId, flag] : reply["AntiqueRed"].fields()) setAntiqueRedList(antiqueId, flag);
        take(login.isWorn, reply["IsAdornSaintMedal"]);
        take(kept->shownAntiques, reply["AntiqueAdornList"]);
        take(kept->clothesLine, reply["MedalAward"]);
        take(login.medalLevel, reply["SaintMedalLevel"]);
        // Other than with the fields above, a missing `SaintFashionRed` counts as 0 and clears the
        // flag.
        kept->isClothesRed = reply["SaintFashionRed"].integer() != 0;
    });
}

bool AnnalsHonorMod::getSaintHonorRed() const {
    // One flag other than 0 is enough; the clothes decide only if no antique has one.
    for (const Value& flag : kept->antiqueReds.items())
        if (flag.integer() != 0) return true;
    return kept->isClothesRed;
}

Value AnnalsHonorMod::getMedalLevelCfg(const Value& level) { return rowOrAll("TcCrossSaintMedalLevel", level); }

void AnnalsHonorMod::setchatShowMedalFlagData(const Value& isWorn, Callback<> done) {
    send(13518, {{"IsAdornSaintMedal", isWorn}}, [this, done](const Value& reply) {
        done();
        take(login.isWorn, reply["IsAdornSaintMedal"]);
    });
}

void AnnalsHonorMod::getSaintModelLevelAward(const Value& stageId, const Value& line, Reply done) {
    send(13514, {{"StageId", stageId}, {"MedalAward", line}}, [this, done](const Value& reply) {
        // The caller hears first. Clothes, portrait and items are booked after it, so in `done`
        // the item counts are still the old ones.
        done(reply);
        if (const Value clothes = reply["Fashion"]["CurrentFashion"]) {
            itemMod().saveAward(clothes);
            // Without a `Process` in the reply the stage stays as it was.
            kept->clothesStage = clothes["Process"].integer(kept->clothesStage);
        }
        eventManager().dispatchEvent("saint_unlock_skin_update_scene", reply);
        if (reply["HeadId"] || reply["SmallHeadId"]) {
            for (const char* head : {"HeadId", "SmallHeadId"}) roleMod().updateRoleInfo(head, reply[head]);
            eventManager().dispatchEvent("update_interaction_item_blessing");
        }
        itemMod().saveAwardList(reply["AwardList"]);
    });
}

void AnnalsHonorMod::checkSaintAntiqueAwardData(const Value& antiqueId, Reply done) {
    send(13516, {{"AntiqueId", antiqueId}}, [this, done](const Value& reply) {
        constexpr int ofMatchThree = 10;
        // `make` puts an empty list into the reply if it has none, so there is a table to filter.
        // The filter works on the reply's own list, so `done` sees the same antiques that are kept
        // here.
        kept->antiques = pickRightAntique(reply.make("SaintRoleAntiqueStatusList"));
        if (!versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::ANNALS::MATCH_THREE_ANNALS))
            kept->antiques.remove(ofMatchThree);
        done(reply);
    });
}

void AnnalsHonorMod::getSaintAntiqueAward(const Value& stageId, const Value& antiqueId, Reply done) {
    send(13517, {{"StageId", stageId}, {"AntiqueId", antiqueId}}, [done](const Value& reply) {
        done(reply);
        itemMod().saveAwardList(reply["AwardList"]);
        eventManager().dispatchEvent("saint_headframe_unlock", reply["AntiqueAchieveStatus"].copy());
    });
}

void AnnalsHonorMod::setSaintAntiqueShowList(const Value& antiqueIds, Callback<> done) {
    send(13519, {{"AntiqueAdornList", antiqueIds}}, [this, done](const Value& reply) {
        done();
        take(kept->shownAntiques, reply["AntiqueAdornList"]);
    });
}

Value AnnalsHonorMod::getAntiqueIndexId(const Value& antiqueId, Direction direction) const {
    // Positions count from 1, and 0 stands for an antique that is not in the list. Before the
    // first and after the last there is no record, so the id comes back empty and the caller can
    // tell the end.
    const int at = positionOf(kept->antiques, {{"AntiqueId", antiqueId}});
    return at ? kept->antiques[direction == Direction::before ? at - 1 : at + 1]["AntiqueId"] : Value();
}

// Answers true once for each antique and role on this device: the first call notes the id and
// saves it, the next finds it and returns false. An empty id gives false and is not noted. As
// asking changes the answer, call it just once per showing.
bool AnnalsHonorMod::firstGetAntique(const Value& antiqueId) {
    const Value seen = archiveMod().getLocalData().make("getAntiqueFirst").make(roleMod().getRid().text());
    if (!antiqueId || seen[antiqueId]) return false;
    seen.set(antiqueId.text(), antiqueId);
    archiveMod().save();
    return true;
}

Value AnnalsHonorMod::getAntiqueCfg(const Value& antiqueId) { return rowOrAll("TcCrossSaintAntique", antiqueId); }

Value AnnalsHonorMod::getAntiqueConditionCfg(const Value& antiqueId) {
    // For an antique without a condition all the rows come back, so the result need not be a
    // single row.
    return firstOf({findRecord(conditions(), {{"AntiqueId", antiqueId}}), conditions()});
}

Value AnnalsHonorMod::getAntiqueStageCfg(const Value& antiqueId, const Value& count, const Value& stageId) {
    // Either key is enough, and the first row that fits wins. With stage 1 at 5 antiques and stage
    // 2 at 10, a count of 10 together with stage 1 gives the row of stage 1. If none fits, the
    // whole table is returned.
    for (const Value& row : filtered(stages(), {{"AntiqueId", antiqueId}}).items())
        if (isSameId(row["AntiqueNum"], count) || isSameId(row["StageId"], stageId)) return row;
    return stages();
}

Value AnnalsHonorMod::getCrossAntiqueCfg(const Value& activityType) {
    // Goes from the activity's type to its condition row, and by the `AntiqueId` there to the
    // antique's own row.
    return getAntiqueCfg()[findRecord(conditions(), {{"ActivityType", activityType}})["AntiqueId"]];
}

Value AnnalsHonorMod::getHeadFrameStage(const Value& antiqueId, std::int64_t count) {
    if (count == 0) return 0;
    const Value last = stages()[stages().size()];
    for (const Value& row : filtered(stages(), {{"AntiqueId", antiqueId}}).items()) {
        // The count must meet a threshold exactly: with rows at 5 and 10, a count of 5 gives the
        // first one's stage, while 7 gives an empty value and not the stage below.
        if (row["AntiqueNum"] == count) return row["StageId"];
        if (count > last["AntiqueNum"].integer()) return last["StageId"];
    }
    return {};
}

Value AnnalsHonorMod::pickRightAntique(const Value& records) {
    // Records without a configured antique are dropped, as lookups by their id would find no row.
    // This changes the table that was passed in, and the same one is returned.
    records.removeIf([](const Value& record) { return !getAntiqueCfg()[record["AntiqueId"]]; });
    return records;
}
