/*
 * Sends the requests of the tea contest and passes their replies to gardenMod before the caller's
 * `done` runs, so that a screen called back finds the new state. Replies with results are also
 * marked in place, and the same reply then reaches both the event and `done`. The garden takes
 * updates only after askGardenData has been answered once in the login. The lists of announcements
 * and the leaderboard go straight to the caller.
 */
#include "modules/social/garden/GardenRequestMod.h"

#include "enum/ITEMTYPE.h"
#include "log/log.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/social/garden/GardenMod.h"

namespace {
void takeResult(const Value& result) {
    if (const Value consort = haremMod().getConcubineInfo(result["ConcubineId"]))
        consort.merge(picked(result, {"TitleExp"}));
    // The count of the garden score is copied from the awards to the result itself, where the
    // listeners of the later event find it.
    for (const Value& entry : result["AwardList"].items())
        if (const Value award = ItemMod::getItemInfoDict(entry); award["ItemType"] == ITEMTYPE::GARDEN_SCORE)
            result.set("AddScore", award["Count"]);
    itemMod().saveAwardList(result["AwardList"]);
}

// Counts the seats of each alliance, then flags those whose alliance has more than one. Seats of
// alliances 5, 5, 8 and 0 give 5 a count of 2, so the first two are flagged; 8 has only one, and
// "0" or an empty id means no alliance and is not counted.
void pairAllies(const Value& seats) {
    const Value members = Value::record({});
    for (const Value& seat : seats.items())
        if (const std::string id = seat["AllianceId"].text(); !id.empty() && id != "0") members.add(id, 1);
    for (const Value& seat : seats.items())
        if (members[seat["AllianceId"].text()].integer() > 1) seat.set("AllianceFlag", true);
}

void takeResults(const Value& reply, const Value& results) {
    gardenMod().updateGarden(reply);
    for (const Value& result : results.items()) takeResult(result);
    pairAllies(reply["RoleImperialGardenInfo"]);
    // Comes last, because the reply must already carry AddScore and AllianceFlag when the
    // listeners read it.
    eventManager().dispatchEvent("garden_show_fight_record", reply);
}
}

void GardenRequestMod::askGardenData(Callback<> done) {
    // While the garden is locked, nothing is sent and `done` is not called; the player has been
    // told why by the check.
    if (!GardenMod::checkCanEnterGarden()) return;
    send(15001, {}, [done](const Value& reply) {
        gardenMod().openGarden(reply);
        done();
    });
}

// What the player did while this was on its way is newer.
void GardenRequestMod::updateGardenData() {
    netProtocol().action(15009, {{"notLoading", true}}, gardenMod().sinceUpdate.whileAlive([](const Value& reply) {
        // A failure ends here with a line in the log, and the garden stays as it was.
        if (reply["Stat"] != 0) return note("The garden was not refreshed: " + reply["Info"].text());
        gardenMod().updateGarden(reply);
        eventManager().dispatchEvent("garden_get_new_notice", reply["ImperialGardenAnnouncement"]);
    }));
}

void GardenRequestMod::getTableData(const Value& tableId, Reply done) {
    send(15006, {{"TableId", tableId}}, [done](const Value& reply) {
        // The one table comes under the name of the whole list, which it must not replace.
        const Value table = reply["ImperialGardenData"];
        // Emptied before updateGarden sees it. The caller finds the table under
        // ImperialGardenDataInfo.
        reply.set("ImperialGardenData", {});
        reply.set("ImperialGardenDataInfo", table);
        // Merges into the table held under this id; a table that is not held is not added.
        if (table) gardenMod().updateTableInfoWithTableId(table["Id"], table);
        gardenMod().updateGarden(reply);
        done(reply);
    });
}

void GardenRequestMod::enterTeaFight(
    const Value& table, const Value& consortId, const Value& points, int seatCount, Reply done) {
    // FirstPerson is 1 if the player saw an empty table, otherwise 0.
    const Value fields{{"TableId", table["Id"]}, {"TableNum", table["TableNum"]}, {"ConcubineId", consortId},
        {"HaremConflictPointList", tableOr(points).json()}, {"FirstPerson", int(seatCount == 0)}};
    send(15002, fields, [done](const Value& reply) {
        constexpr int porcelain = 29;
        gardenMod().updateGarden(reply);
        itemMod().updateItemNum(ITEMTYPE::SPECIAL_ITEM, porcelain, reply["BuleWhitePorcelain"]);
        done(reply);
        // `done` runs for every reply that gets here, but this event needs an EnterFlag of 1.
        if (reply["EnterFlag"] == 1) eventManager().dispatchEvent("garden_dispatch_success", reply);
    });
}

void GardenRequestMod::recoverFightConcubine(const Value& consortId, Reply done) {
    send(restoreConsort, {{"ConcubineId", consortId}}, [done](const Value& reply) {
        gardenMod().updateGarden(reply);
        roleMod().updateResource("Golds", reply["GameGold"]);
        done(reply);
    });
}

void GardenRequestMod::getFightRecord(const Value& tableId, Reply done, const Value& isAnnouncement) {
    send(15005, {{"TableId", tableId}, {"IsAnnouncement", isAnnouncement}}, [done](const Value& reply) {
        if (reply["AwardList"]) reply.set("TeaTimes", 1);    // the gift offers count these
        // The reply is itself the one result, so it goes in as a list of one; oneKeyRecordView has
        // a list of several.
        takeResults(reply, Value::list({reply}));
        done(reply);
    });
}

void GardenRequestMod::oneKeyRecordView(Reply done) {
    send(15010, {}, [done](const Value& reply) {
        takeResults(reply, reply["TableResultList"]);
        done(reply);
    });
}

void GardenRequestMod::getFightRecordList(const Value& tableId, Callback<Value> done) {
    send(15004, {{"TableId", tableId}, {"Limit", 10}},
        [done](const Value& reply) { done(reply["ImperialGardenAnnouncement"]); });
}

void GardenRequestMod::getSelfFightRecordList(Callback<Value> done) {
    send(15008, {}, [done](const Value& reply) { done(reply["RoleAnnouncementList"]); });
}
