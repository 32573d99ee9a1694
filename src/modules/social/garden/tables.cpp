/*
 * Works out what a table shows now, from the table held, the seats of the player's own contests
 * and the seats of all. `prepare` does this at each lookup and writes into the held table, so a
 * lookup can change its Id, IsFinished and seats. The questions about seats and awards look the
 * table up first and rely on that.
 */
#include "configs/CfgManager.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/garden/GardenMod.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "tools/time.h"

namespace {
// Keyed by seat number as text. If two entries name the same seat, the later one stays.
Value seatMapOf(const Value& entries) {
    const Value seats = Value::record({});
    for (const Value& entry : entries.items())
        seats.set(entry["SeatNum"].text(), GardenMod::fightInfoConvertToSeatInfo(entry));
    return seats;
}

Value lastOf(const Value& records, const Value& id) {
    const Value found = filtered(records, {{"Id", id}});
    // Places count from 1, so the size is the place of the last match. With no match this reads
    // place 0, which holds nothing.
    return found[found.size()];
}

bool isFinished(const Value& table) { return table["IsFinished"] == 1; }
}

Value GardenMod::fightInfoConvertToSeatInfo(const Value& entry) {
    const Value consort = entry["ConcubineData"];
    // IsRead has to be carried over, since hasUnreadSeat looks for it in the seats.
    const Value seat = picked(entry, {"RoleGuid", "AllianceId", "AllianceName", "IsRead", "CurrentCostume"});
    seat.merge({{"ConcubineSex", consort["ConcubineSex"]}, {"ConcubineId", consort["ConcubineId"]},
        {"ConcubineTitle", consort["Title"]},
        {"NickName", firstOf({entry["NickName"], cfgManager().contents("GARDEN")["NOT_NAME"]})}});
    return seat;
}

Value GardenMod::getConcubineSeatInRoleImperialGardenAll(const Value& tableId) const {
    return seatMapOf(filtered(kept->lists["RoleImperialGardenAll"], {{"TableId", tableId}}));
}

GardenMod::OwnContest GardenMod::getConcubineSeatInRoleImperialGardenSelf(const Value& tableNum) const {
    const Value entries = filter(kept->lists["RoleImperialGardenSelf"],
        [&](const Value& entry) { return isSameId(entry["ConcubineData"]["TableNum"], tableNum); });
    // The first entry gives the contest's id. An empty result makes `prepare` fall back on the
    // seats of all.
    return entries.size() ? OwnContest{seatMapOf(entries), entries[1]["TableId"]} : OwnContest{};
}

// A seat counts as the player's only while its consort is in CompeteConcubineList.
Value GardenMod::ownSeats(const Value& table) const {
    return filter(table["ConcubineSeat"], [this](const Value& seat) {
        return isSameId(seat["RoleGuid"], roleMod().getRid()) && checkConcubineInCompete(seat["ConcubineId"]);
    });
}

bool GardenMod::hasUnreadSeat(const Value& table) const { return bool(findRecord(ownSeats(table), {{"IsRead", 0}})); }

void GardenMod::prepare(const Value& table) const {
    if (const auto [seats, contest] = getConcubineSeatInRoleImperialGardenSelf(table["TableNum"]); seats) {
        // If the table has moved on to contest 41 and the player's seats are of 40, it is shown as
        // the finished 40. The ids must be compared before the merge, which overwrites Id.
        if (!isSameId(table["Id"], contest)) table.set("IsFinished", 1);    // a newer contest has taken its place
        table.merge({{"Id", contest}, {"ConcubineSeat", seats}});
    } else table.set("ConcubineSeat", getConcubineSeatInRoleImperialGardenAll(table["Id"]));
    // A past EndTime finishes the table without waiting for the server to say so.
    if (table["EndTime"] && dateToSec(table["EndTime"]) < dataMod().getNowTime()) table.set("IsFinished", 1);
    // The seats must be set by now, as hasUnreadSeat reads them. An unread seat of the player's
    // keeps them all on show after the end; otherwise the table is emptied.
    if ((!checkAcitvityOpen() || isFinished(table)) && !hasUnreadSeat(table))
        table.set("ConcubineSeat", Value::record({}));
}

Value GardenMod::getTableInfoWithTableNum(const Value& number) {
    const Value table = findRecord(getGardenTableList(), {{"TableNum", number}});
    if (table) prepare(table);
    return table;
}

Value GardenMod::getTableInfoWithTableId(const Value& id) {
    for (const Value& table : getGardenTableList().items()) {
        if (table.isTable()) prepare(table);
        // Compared after `prepare`, which may have given the table the id of the player's own
        // contest.
        if (isSameId(table["Id"], id)) return table;
    }
    return {};
}

void GardenMod::updateTableInfoWithTableId(const Value& id, const Value& fields) {
    if (const Value table = getTableInfoWithTableId(id)) table.merge(fields);
    // Empty data change no field, but in an opened garden they still outdate a pending refresh and
    // tell the screens.
    updateGarden({});
}

bool GardenMod::checkSelfInTable(const Value& number) { return ownSeats(getTableInfoWithTableNum(number)).size() != 0; }

bool GardenMod::checkCanGetFightAward() {
    for (const Value& table : getGardenTableList().items())
        if (isFinished(table) && checkSelfInTable(table["TableNum"])) return true;
    return false;
}

Value GardenMod::getTableWinnerAwardList(const Value& number) {
    const Value table = getTableInfoWithTableNum(number);
    const Value own = lastOf(kept->lists["ImperialGardenRecordSelf"], table["Id"]);
    const Value record = own ? own : lastOf(kept->lists["ImperialGardenRecordAll"], table["Id"]);
    // Until a contest is over and the player has seen his result, its own champion's awards are
    // shown; after that, the next champion's.
    return record[!isFinished(table) || (own && hasUnreadSeat(table)) ? "ChampionAwardList" : "NextChampionAwardList"];
}
