/*
 * Sends the requests that gain ministers and spreads each reply over the modules that keep its
 * parts: awards to the items, groups and new records to the ministers, a consort to the harem. The
 * parts are stored before the caller's callback or an event runs, so whoever is told finds the new
 * state. The examination is the exception, as its awards are held back for the screen.
 */
#include "modules/ministers/minister/MinisterRecruitMod.h"

#include "engine/HeldBack.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/ministers/minister/replies.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/item/NewcomerQueue.h"
#include "modules/player/role/RoleMod.h"
#include "value/lists.h"

namespace {
// `shown` travels with the award as its `listener`. If the reply has no award, nothing is saved
// and `shown` does not run.
void saveMinister(const Value& award, Callback<> shown) {
    if (!award) return;
    const Value minister = ItemMod::getItemInfoDict(award);
    if (shown) minister.set("listener", Value::handle(std::move(shown)));
    itemMod().saveAward(minister);
}

void takeGroup(const Value& reply) {
    // A reply without a group leaves the stored one as it is.
    if (const Value group = reply["TbMinisterGroup"]) ministerMod().setMiniserGroup(group);
}
}

void MinisterRecruitMod::ministerRecruit(const Value& ministerId) {
    send(11005, {{"MinisterId", ministerId}}, [](const Value& reply) {
        const Value minister = Value::table();    // what others note on the reply stays off the roster
        minister.merge(reply);
        // This stores the record before the event below names his id, so that listeners can look
        // him up. It also sets and clears fields of what it is given, which the copy keeps off the
        // reply.
        ministerMod().addNewMinister(minister);
        eventManager().dispatchEvent("minister_recruit", minister["Id"]);
        playAcademy(1);
    });
}

void MinisterRecruitMod::getMinisterRecruitAward(const Value& ministerId, Reply done) {
    send(11020, {{"MinisterId", ministerId}}, [=](const Value& reply) {
        itemMod().saveAwardList(reply["AwardList"]);
        // `getNoGetAwardMinisterId` looks for the value 0 in this field of the roster record, so
        // the record must take over the reply's value.
        take(recordOf(ministerId), reply, {{"HasFirstAward"}});
        done(reply);
    });
}

void MinisterRecruitMod::selectExamMinister(const Value& ministerId, Reply done) {
    send(11211, {{"MinisterId", ministerId}}, [=, this](const Value& reply) {
        const auto save = [awards = reply["AwardList"]] { itemMod().saveAwardList(awards); };
        // The save is bound to `session`, which `init` renews. It is put on the reply before
        // `done` and the event, since both hand that reply on.
        reply.set("saveMinister", Value::handle(HeldBack(session.whileAlive(save))));
        if (const Value times = reply["ExamTimes"]) roleMod().updateRoleInfo("ExamTimes", times);
        done(reply);
        eventManager().dispatchEvent("minister_exam_select", reply);
    });
}

void MinisterRecruitMod::enterQingMinister(Reply done) {
    send(13901, {}, [=](const Value& reply) {
        const Value activities = reply["TbFamousMinisterActivity"];
        // Without activities `done` is not called.
        if (!activities) return;
        // A single activity is recognised by its own `GroupId` and wrapped, so that a list is
        // stored in either case.
        ministerMod().setTbFamousMinisterActivity(activities["GroupId"] ? Value::list({activities}) : activities);
        done(reply);
    });
}

void MinisterRecruitMod::recruitMinister(const Value& ministerId, Callback<> shown, int paragonCheck) {
    const Value activity = ministerMod().getFamousActivityIdWithMinisterId(ministerId);
    send(13902, {{"MinisterId", ministerId}, {"ActivityId", activity}, {"ParagonCheck", paragonCheck}},
        [=](const Value& reply) {
            itemMod().takeLeft(reply["ItemCount"]);
            saveMinister(reply["Award"], shown);
            takeGroup(reply);
        });
}

void MinisterRecruitMod::recruitMinisterOnlyItem(
    const Value& ministerId, Callback<> done, Callback<> shown, int paragonCheck) {
    send(13903, {{"MinisterId", ministerId}, {"ParagonCheck", paragonCheck}}, [=](const Value& reply) {
        saveMinister(reply["Award"], shown);
        if (const Value consort = reply["MatchConcubineAward"]) {
            // The consort starts at strengthen level 0, set before she is queued to be shown.
            haremMod().setConcubineStrengthenLv(consort["Extra"]["CfgId"], 0);
            newcomerQueue().add(consort);
        }
        takeGroup(reply);
        takeUsed(reply["RemainItemList"]);
        done();
    });
}
