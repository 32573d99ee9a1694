/*
 * Keeps the achievements of the dragon-emperor line in the shared store and claims their awards.
 * Opening the dialog fills the lists from the server, and claiming an award adds its id to the
 * list of its class or, for the player's own, replaces the record. The player's progress in types
 * 2 to 11 is counted here from the dragon emperors whenever it is read; other types keep what the
 * server sent. Badges won on the way are put on only if they beat the worn one.
 */
#include "modules/ministers/dragonEmperor/DragonEmperorAchieveMod.h"

#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "modules/ministers/dragonEmperor/DragonEmperorMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "value/lists.h"

namespace {
using dragonEmperor::store;

// Type 2 counts all dragon emperors, each further one those from the next level on.
bool isCountedHere(const Value& taskType) { return taskType.integer() >= 2 && taskType.integer() <= 11; }

// The level asked for is the type less 2: type 2 takes level 0 and up, type 5 level 3 and up, type
// 11 level 9 and up. Each comparison adds 1 or 0.
int countOf(const Value& taskType) {
    int count = 0;
    for (Value emperor : dragonEmperorMod().getDragonEmperorData().items())
        count += emperor["Lv"].integer() >= taskType.integer() - 2;
    return count;
}

// Both the type and the role must match. Places count from 1, so 0 stands for not found.
int positionOfOwn(const Value& list, const Value& taskType, const Value& roleId) {
    for (int at = 1; at <= list.size(); ++at)
        if (isSameId(list[at]["TaskType"], taskType) && isSameId(list[at]["RoleGuid"], roleId)) return at;
    return 0;
}

// A badge gives way only to a higher one of its type.
bool isWorthWearing(const Value& badge, const Value& worn) {
    // Worn badges are kept by type, as text, and the entry is only the id. The level of the old
    // badge therefore has to be looked up in the table.
    const Value old = worn[badge["BadgeType"].text()];
    return badge &&
           (!old || badge["BadgeLv"].integer() > dragonEmperorMod().getTcBadgeForBadgeId(old)["BadgeLv"].integer());
}

void takeMinisterBadge(const Value& ministerId, const Value& badge) {
    const Value minister = ministerMod().getMinisterInfo(ministerId);
    if (minister && isWorthWearing(badge, minister["BadgeDict"]))
        minister.make("BadgeDict").set(badge["BadgeType"].text(), badge["BadgeId"]);
}
}

Value DragonEmperorAchieveMod::getDragonEmperorPersonAchieveData() const {
    return tableOr(store()["PersonAchieveList"]);
}

// Reading also writes: a counted type gets its progress refreshed in the stored record, and a
// record is made if there is none.
Value DragonEmperorAchieveMod::getDragonEmperorPersonAchieveData(const Value& taskType) const {
    const Value list = getDragonEmperorPersonAchieveData(), self = roleMod().getRid();
    const Value known = list[positionOfOwn(list, taskType, self)];
    // For types not counted here the result may be empty, and no record is made up for them.
    if (!isCountedHere(taskType)) return known;
    if (known) {
        known.set("AchieveData", countOf(taskType));
        return known;
    }
    const Value added = {
        {"RoleGuid", self}, {"TaskType", taskType}, {"AchieveData", countOf(taskType)}, {"TaskStatus", 0}};
    // Goes through `make`, because the list read above need not be in the store yet.
    store().make("PersonAchieveList").push(added);
    return added;
}

// Looks for the role named in the record, not for the player, and replaces the whole record
// instead of merging it.
void DragonEmperorAchieveMod::updateDragonEmperorPersonAchieveData(const Value& record) {
    const Value list = store().make("PersonAchieveList");
    if (const int at = positionOfOwn(list, record["TaskType"], record["RoleGuid"])) list.set(at, record);
    else list.push(record);
}

void DragonEmperorAchieveMod::specialTaskAwardTaskForMinisterId(const Value& ministerId, const Value& taskId) {
    store().make("RegionSpecialTask").make(ministerId.text()).make("AwardTask").push(taskId);
}

void DragonEmperorAchieveMod::enterDragonEmperorTaskDialog(
    const Value& ministerId, const Value& taskClass, Reply done) {
    send(21405, {{"MinisterId", ministerId}, {"TaskClass", taskClass}}, [=](const Value& reply) {
        store().merge(picked(reply, {"PersonAchieveList"}));
        // With a minister the reply belongs to his own entry and is merged, so fields it does not
        // bring stay. Without one it is the total task, whose entry is replaced as a whole.
        if (ministerId)
            store()
                .make("RegionSpecialTask")
                .make(ministerId.text())
                .merge(picked(reply, {"AwardTask", "TotalRecruit", "RecruitRankList"}));
        else store().set("RegionTotalTask", picked(reply, {"AwardTask", "TotalRecruit"}));
        // The marks are stored before the event, so its listeners find the new state.
        if (const Value marks = reply["RedInfo"]) dragonEmperorMod().updateDragonEmperorRedData(marks);
        eventManager().dispatchEvent("update_dragon_emperor_task_dialog_tap_red_event");
        done(reply);
    });
}

void DragonEmperorAchieveMod::getDragonEmperorTaskAward(const Claim& claim, Reply done) {
    const Value fields = {{"MinisterId", claim.ministerId}, {"TaskClass", claim.taskClass},
        {"TaskType", claim.taskType}, {"TaskId", claim.taskId}};
    send(21406, fields, [=, this](const Value& reply) {
        itemMod().saveAwardList(reply["AwardList"]);
        // The class decides where the taken award is noted; a class not listed changes nothing
        // more, but the caller is still called back.
        switch (claim.taskClass.integer()) {
        case CLASS_TASK_TYPE_CFG::DRAGON_EMPEROR_SPECIAL_TASK_CLASSID:
            specialTaskAwardTaskForMinisterId(claim.ministerId, claim.taskId);
            takeMinisterBadge(claim.ministerId, dragonEmperorMod().getTcBadgeForBadgeId(reply["BadgeId"]));
            break;
        case CLASS_TASK_TYPE_CFG::DRAGON_EMPEROR_TOTAL_TASK_CLASSID:
            store().make("RegionTotalTask").make("AwardTask").push(claim.taskId);
            break;
        case CLASS_TASK_TYPE_CFG::DRAGON_EMPEROR_PERSONAL_TASK_CLASSID: takePersonal(claim, reply); break;
        }
        done(reply);
    });
}

// Must run before the caller gets the reply, since it adds a row to the reply's award list. That
// row joins after saveAwardList was called and is there for display, while the experience itself
// is set from `BadgeAchieveExp`.
void DragonEmperorAchieveMod::takePersonal(const Claim& claim, const Value& reply) {
    if (const Value record = reply["PersonAchieve"]) updateDragonEmperorPersonAchieveData(record);
    if (const Value exp = reply["BadgeAchieveExp"]) {
        roleMod().updateRoleInfo("BadgeAchieveExp", exp);
        reply.make("AwardList").push({{"ItemType", "badge_exp"}, {"Count", claim.badgeExp}});
    }
    // Merged only if the reply brings it, so the level known so far stays otherwise.
    store().merge(picked(reply, {"BadgeAchieveLv"}));
    const Value badge = dragonEmperorMod().getTcBadgeForBadgeId(reply["BadgeId"]);
    if (isWorthWearing(badge, roleMod().getRoleBadgeDict())) roleMod().updateRoleBadgeDict(badge["BadgeId"]);
}
