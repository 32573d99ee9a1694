/*
 * Sends the pageant requests and files their replies in `login`. The pageant's record, the
 * player's record as a guest, the claims and the host are kept apart, and `login.claims` holds
 * either the host's claims or the guest's, depending on who the player is. Handlers that store
 * something do so before they call `done`, so the caller can already read the new state.
 */
#include "modules/activities/crossBanquet/CrossBanquetMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/timed/lateReplies.h"
#include "value/lists.h"

namespace {
const AwardFields ofGuests{{{19784}, {"AttendAwardList"}}};

// A table is sent as JSON text; any other value passes through as it is.
Value asText(const Value& list) { return list.isTable() ? Value(list.json()) : list; }
}

// The list of invitations is read on whichever pageant the player visits.
void CrossBanquetMod::forgetEvent() {
    login.pageant = picked(login.pageant, {"capturePage", "LastTs"});
    login.attendee = Value::table();
    login.claims = Value::table();
    login.notices = Value::table();
    login.host = {};
}

void CrossBanquetMod::setBanquetActivity(const Value& pageant) {
    // The event is noted before anything is stored: forgetEvent empties these same fields, and
    // clearing them after the merge would lose the new record.
    noteEvent(pageant["ActivityId"]);
    login.pageant.merge(tableOr(pageant));
    // Claims and host are replaced only when the record carries them, so a partial record leaves
    // the known ones in place.
    if (const Value claims = pageant["HoldStageAwardStat"]) login.claims = claims;
    if (const Value host = pageant["HoldRoleGuid"]) login.host = host;
}

void CrossBanquetMod::setJoinBanquetCount(const Value& countsByType, const Value& type) {
    // A type without a count keeps the number known so far.
    login.attended = countsByType[type].integer(login.attended);
}

void CrossBanquetMod::joinBanquetList(Reply done) {
    sendWithoutId(19780, {}, [this, done](const Value& reply) {
        // An empty list leaves the former one in place. The copy keeps the stored list apart from
        // the reply that `done` receives.
        if (const Value attended = reply["PageantActivityList"]; attended.size() > 0) login.joined = attended.copy();
        done(reply);
    });
}

void CrossBanquetMod::noJoinBanquetList(int page, Reply done) {
    sendWithoutId(19781, {{"Page", page}, {"PageSize", 20}}, std::move(done));
}

void CrossBanquetMod::entryBanquetScene(
    const Value& isEnter, const Value& seatNums, const Value& activityId, Reply done) {
    const Value fields{{"IsEnter", isEnter}, {"SeatNumList", asText(seatNums)}, {"ActivityId", activityId}};
    send(19782, fields, [this, isEnter, done](const Value& reply) {
        takeEntry(reply, bool(isEnter));
        done(reply);
    });
}

void CrossBanquetMod::takeEntry(const Value& reply, bool isEntering) {
    const Value pageant = reply["PageantActivity"], attendee = reply["PageantRole"];
    setBanquetActivity(pageant);
    // Replaced and not merged, so that nothing of the record from a pageant visited earlier
    // remains.
    login.attendee = tableOr(attendee).copy();
    // `EmptySeatNum` stands beside the pageant in the reply, not inside it, and needs a merge of
    // its own.
    login.pageant.merge(picked(reply, {"EmptySeatNum"}));
    // Unlike setBanquetActivity, this also clears the host when the reply names none.
    login.host = pageant["HoldRoleGuid"];
    // Without this, a reply that has no count for the type would keep the old number: a former 3
    // becomes 0 on entering but stays 3 otherwise.
    if (isEntering) login.attended = 0;
    setJoinBanquetCount(reply["ConstantRole"]["AttendPageantStat"], pageant["PageantType"]);
    for (const Value& notice : reply["LatestAttendList"].items()) saveBanquetPushData(notice);
    // A host's claims lie in the pageant's record, a guest's in his own. With neither, the claims
    // stay as setBanquetActivity left them.
    if (isHost()) login.claims = tableOr(pageant["HoldStageAwardStat"]);
    else if (attendee) login.claims = tableOr(attendee["StageAwardStat"]);
}

void CrossBanquetMod::createBanquet(const Value& channels, Reply done) {
    sendWithoutId(19783, {{"ChannelList", asText(channels)}}, [this, done](const Value& reply) {
        if (const Value pageant = reply["PageantActivity"]; pageant.size() > 0) {
            // The old claims go first, because setBanquetActivity may fill them from the new
            // record; in the other order they would be wiped.
            login.claims = Value::table();
            setBanquetActivity(pageant);
            getIsBanquetEnter(true);    // the next sync would tell it late
        }
        done(reply);
    });
}

void CrossBanquetMod::joinBanquetRequest(const Value& activityId, const Value& seatNum, Reply done) {
    send(19784, {{"ActivityId", activityId}, {"SeatNum", seatNum}}, [this, done](const Value& reply) {
        constexpr int seated = 1;
        // Any other status changes neither seat, count nor items, yet the event and `done` still
        // follow, so the caller has to look at the status itself.
        if (reply["AttendStatus"] == seated) {
            if (const Value attendee = reply["PageantRole"]; attendee.size() > 0) {
                login.attendee.merge(attendee);
                login.claims = tableOr(attendee["StageAwardStat"]);
            }
            setJoinBanquetCount(reply["AttendPageantStat"], login.pageant["PageantType"]);
            itemMod().saveAwardList(reply["AttendAwardList"]);
        }
        eventManager().dispatchEvent("banquet_updata_main_scene");
        done(reply);
    });
}

void CrossBanquetMod::getHotProgressScene(Reply done) {
    send(19791, {}, [this, done](const Value& reply) {
        // Only the attendance is taken over here; the rest of the pageant's record stays.
        login.pageant.merge(picked(reply, {"AttendCount"}));
        login.attendee.merge(tableOr(reply["PageantRole"]));
        done(reply);
    });
}

void CrossBanquetMod::getHotProgressAward(const Value& stageId, Reply done) {
    send(19785, {{"StageId", stageId}}, [this, done](const Value& reply) {
        itemMod().receive(reply["AwardList"]);
        if (const Value claims = reply["StageAwardStat"]) login.claims = claims;
        done(reply);
    });
}
