/*
 * Fills the hall from one reply and then patches it piece by piece. `getKingSceneData` takes the
 * saints, the kings, the player's own standing and the claimed stages, in that order, and only
 * then runs `done`. The worship and award requests merge the few fields that they get back into
 * the same state, and `annals_role_data_update` tells listeners that the player's standing has
 * changed. The lookups and the red marks send nothing: they read what was last taken, so they are
 * empty or false until a first reply has come.
 */
#include "modules/rewards/annals/AnnalsMod.h"

#include "enum/ACTIVITY_TYPE.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/rewards/annals/AnnalsHonorMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "scene/annals/AnnalsUi.h"
#include "tools/lists.h"
#include "ui/GameUi.h"

using namespace VERSION_UNLOCK_FREATURE::ANNALS;

namespace {
enum Place { activityTypeAt = 1, saintAt };

// An event counts when its type has a row in the condition table of the antiques. The match-three
// event must be unlocked as well, so its saint stays out of the hall until then even though the
// server sends it.
bool crownsSaint(const Value& entry) {
    const std::int64_t type = entry[activityTypeAt].integer();
    return findRecord(AnnalsHonorMod::getAntiqueConditionCfg(), {{"ActivityType", type}}) &&
           (type != ACTIVITY_TYPE::CROSS_MATCH_THREE || versionUnlockMod().getVersionUnlockState(MATCH_THREE_ANNALS));
}
}

void AnnalsMod::getKingSceneData(Reply done) {
    send(13501, {}, [this, done](const Value& reply) {
        // An entry whose type is named in `LatestSaint` gets the flag in its saint part. This goes
        // before the filter, so that the kept entries carry it.
        for (const Value& entry : reply["CurrentSaintList"].items())
            if (containsId(reply["LatestSaint"], entry[activityTypeAt])) entry.make(saintAt).set("LatestSaint", true);
        updateCurrentSaintList(reply["CurrentSaintList"]);
        updateMonarchData(reply["MonarchData"]);
        // `updateTRoleData` merges, so without this reset a field that is missing from the new
        // reply would live on from the earlier one.
        kept->role = Value::table();
        updateTRoleData(picked(reply, {"IsAsk", "CanWorship", "WorshipCount", "NeedItemList", "MonarchShowRed"}));
        kept->isHonourRed = reply["SaintRed"].integer() != 0;
        updateSaintStageStatusData(reply["StageStatus"]);
        updateSaintCount(reply["Count"]);
        done(reply);
    });
}

// The choice is made inside the reply handler, since `checkAnySaintInKingScene` has to see the
// fresh list. Without the flag, one named saint is enough to open on the saints.
void AnnalsMod::enterKingScene(bool gotoFlag) {
    getKingSceneData(
        [=, this](const Value&) { annalsUi::showKingScene(gotoFlag || !checkAnySaintInKingScene() ? kings : saints); });
}

// Fields that are not in `changes` keep their value. A worship reply can therefore bring `IsAsk`
// alone and leave `MonarchShowRed` as it was.
void AnnalsMod::updateTRoleData(const Value& changes) {
    kept->role.merge(changes);
    eventManager().dispatchEvent("annals_role_data_update");
}

void AnnalsMod::updateCurrentSaintList(const Value& entries) {
    kept->saints = filter(entries, crownsSaint);
    for (const Value& entry : kept->saints.items()) entry.set("OrderId", true);
}

// Gives an empty value for a type that is not kept, be it unknown or filtered out by
// `crownsSaint`. `checkCrossSaintExist` indexes straight into that result and so answers false.
Value AnnalsMod::getCrossSaintData(const Value& activityType) const {
    for (const Value& entry : kept->saints.items())
        if (isSameId(entry[activityTypeAt], activityType)) return entry;
    return {};
}

bool AnnalsMod::checkCrossSaintExist(const Value& activityType) const {
    return bool(getCrossSaintData(activityType)[saintAt]["SaintNickName"]);
}

// The list may hold an event that has no saint yet, so its length tells nothing. Only a nickname
// shows that the place is taken.
bool AnnalsMod::checkAnySaintInKingScene() const {
    for (const Value& entry : kept->saints.items())
        if (entry[saintAt]["SaintNickName"]) return true;
    return false;
}

bool AnnalsMod::checkSelfSaintInKingScene() const {
    for (const Value& entry : kept->saints.items())
        if (isSameId(entry[saintAt]["SaintRid"], roleMod().getRid())) return true;
    return false;
}

void AnnalsMod::worshipSaint(const Value& activityType, const Value& saintId, Reply done) {
    send(13511, {{"ActivityType", activityType}, {"SaintRid", saintId}}, [this, done](const Value& reply) {
        updateTRoleData(picked(reply, {"CanWorship", "WorshipCount"}));
        // Only a worship that used up items brings `LeftItem`. The stock is corrected before the
        // event goes out, so that listeners who count the items find the new number.
        if (const Value left = reply["LeftItem"]) {
            itemMod().takeLeft(left);
            eventManager().dispatchEvent("annals_items_update");
        }
        itemMod().receive(reply["AwardList"]);
        done(reply);
    });
}

// A type without an entry in the enum gets title 1.
std::int64_t AnnalsMod::getCrossTitleId(const Value& activityType) {
    return cfgManager()["enum"]["CROSS_ACTIVITY_TITLE"][activityType].integer(1);
}

// Since an unknown type yields the whole table, a caller cannot test the result for emptiness to
// learn whether the type exists.
Value AnnalsMod::getCrossActivityConditionCfg(const Value& activityType) {
    const Value row = findRecord(AnnalsHonorMod::getAntiqueConditionCfg(), {{"ActivityType", activityType}});
    return row ? row : AnnalsHonorMod::getAntiqueConditionCfg();
}

// The server sends them in the order of their titles.
void AnnalsMod::updateMonarchData(const Value& records) {
    // Fills the gaps so that the record at place n has title n, for 1 to 4. If titles 2 and 4
    // come, place 1 holds 2, so a vacant 1 with head 5 goes in before it; place 2 then fits, place
    // 3 holds 4, so a vacant 3 with head 6 goes in, and 4 fits. Records out of order would break
    // this: for 2, 1 the holder of title 1 ends up behind a vacancy, which `getTitleKingData`
    // would find first.
    kept->kings = joined({records});
    int title = 1;
    for (const int vacantHead : {5, 4, 6, 1}) {
        if (kept->kings[title]["TitleId"] != title)
            kept->kings.insert(title, {{"TitleId", title}, {"HeadId", vacantHead}});
        title++;
    }
}

void AnnalsMod::worshipKing(std::optional<Point> anchor, const Value& titleId, const Value& kingId, Reply done) {
    send(13503, {{"TitleId", titleId}, {"MonarchRid", kingId}}, [=, this](const Value& reply) {
        constexpr int gold = 203;
        updateTRoleData(picked(reply, {"IsAsk"}));
        const Value total = reply["GameGold"];
        // The reply has the new total and not the gain, so the gain is the difference from the
        // gold still on record: 620 against 500 shows 120. `updateResource` must therefore come
        // after this. Without a total, or with no increase, no effect is shown.
        if (const std::int64_t gain = total.integer() - roleMod().getResource("Golds"); total && gain > 0) {
            AwardEffect effect{.itemList = Value::list({{{"ItemType", gold}, {"ItemId", 0}, {"Count", gain}}})};
            // Without an anchor the effect keeps its own default position.
            if (anchor) {
                effect.setX = anchor->x + 20;
                effect.setY = anchor->y;
            }
            gameUi().showNewGettAwardEffect(effect);
        }
        roleMod().updateResource("Golds", total);
        done(reply);
    });
}

void AnnalsMod::getKingAchievementAward(const Value& stageId, Reply done) {
    send(13506, {{"StageId", stageId}}, [this, done](const Value& reply) {
        itemMod().receive(reply["AwardList"]);
        // `getKingAchievementRedStatus` reads this field, so the red mark follows the claim
        // without asking for the scene again.
        updateTRoleData(picked(reply, {"MonarchShowRed"}));
        done(reply);
    });
}

// `index` is the row's place in the table, not an id. A row without a guard gives 1.
std::int64_t AnnalsMod::getKingAchievementGuardId(int index) {
    return dataMod().getTcData("TcItemGuard")[index]["GuardId"].integer(1);
}

bool AnnalsMod::getSageKingGloryStatus() { return versionUnlockMod().getVersionUnlockState(SAGE_KING_GLORY); }

void AnnalsMod::getSageKingGloryAchievementAward(const Value& stageId, Reply done) {
    send(13508, {{"StageId", stageId}}, [this, done](const Value& reply) {
        itemMod().receive(reply["AwardList"]);
        // The reply brings the claimed stages as a whole list, which replaces the kept one.
        // `getSaintSageKingGlory` is then right at once.
        updateSaintStageStatusData(reply["StageStatus"]);
        done(reply);
    });
}

Value AnnalsMod::getDataTcSaintStageCfg() { return tableOr(dataMod().getTcData("TcSaintStageCfg")); }

// A reply without the list leaves the earlier one in place, so nothing already claimed looks open
// again.
void AnnalsMod::updateSaintStageStatusData(const Value& claimedStages) {
    if (claimedStages) login.claimedStages = claimedStages;
}

// A stage is open when it is unclaimed and its count is reached. With 3 wins, stages at 1, 3 and 5
// and the first one claimed, the second makes this true. Rows without a `StageId` are passed over.
bool AnnalsMod::getSaintSageKingGlory() const {
    for (const Value& row : getDataTcSaintStageCfg().items())
        if (row["StageId"] && !containsId(login.claimedStages, row["StageId"]) &&
            row["SaintCount"].integer() <= login.saintCount)
            return true;
    return false;
}
