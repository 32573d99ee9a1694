/*
 * Runs the study seats: it chooses ministers for free seats, sends them there and hands out their
 * points afterwards. Seats and last students live in DragonEmperorMod's role data, reached through
 * store(), while a minister's own times and counts are in his MinisterMod record.
 * enterDragonEmperorStudyDialog has to bring the seats first, because later replies only replace
 * seats that are known. Whether a study is over follows from its start time and the configured
 * length. Daily counts are set to 0 here once their date is not today, and the checks for free
 * lessons rely on that.
 */
#include "modules/ministers/dragonEmperor/DragonEmperorStudyMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/ministers/dragonEmperor/DragonEmperorMod.h"
#include "modules/ministers/minister/MinisterAttributeMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "tools/time.h"
#include "value/lists.h"

#include <algorithm>
#include <tuple>
#include <vector>

namespace {
constexpr int idle = 0, studying = 1;    // SeatStatus

using dragonEmperor::store;

// A limit that is missing in the configuration counts as 1.
std::int64_t limit(const char* name) { return dataMod().getEnvCfg(name).integer(1); }

// The end itself counts as over: with a length of 3600, a study begun at second 1000 is over from
// 4600 on.
bool isOver(const Value& start) { return dragonEmperorStudyMod().endOfStudy(start) <= dataMod().getNowTime(); }

std::vector<Value> candidates() {
    struct Candidate {
        Value id;
        bool hasSeat;
        std::int64_t aptitude;
    };
    std::vector<Candidate> found;
    const Value seated = dragonEmperorStudyMod().getDragonEmperorLastStudySeatDict();
    for (Value minister : ministerMod().getMinisterList().items())
        if (const Value id = minister["Id"]; dragonEmperorStudyMod().canStudy(minister))
            found.push_back({id, containsId(seated, id), ministerAttributeMod().getMinisterAptitudeTotalAdd(id)});
    // Pairs are compared by the seat first and the aptitude second, both descending: (true, 50)
    // comes before (false, 900), and that before (false, 300). Equal ones keep the order of the
    // minister list.
    std::ranges::stable_sort(
        found, std::greater(), [](const Candidate& one) { return std::pair(one.hasSeat, one.aptitude); });
    std::vector<Value> ids;
    for (const Candidate& one : found) ids.push_back(one.id);
    return ids;
}

bool arePoints(const Value& award) {
    return award["ItemType"] == ITEMTYPE::GROWTH || award["ItemType"] == ITEMTYPE::FEAT;
}

// Turns one minister's points into an entry for each growth type that gained something. ItemId is
// the type here and not the minister, so summed can add up the gains of several ministers. Points
// of 5, 0, 2 and 0 give two entries, for types 1 and 3.
Value growthShown(const Value& points) {
    const Value shown = Value::table();
    for (int type = 1; type <= 4; ++type)
        if (const Value gain = points[type]; gain.number() > 0)
            shown.push({{"ItemType", ITEMTYPE::GROWTH}, {"ItemId", type}, {"Count", gain}});
    return shown;
}

Value summed(const Value& awards) {
    const Value sums = Value::table();
    for (Value award : awards.items()) {
        const Value same = findRecord(sums, {{"ItemType", award["ItemType"]}, {"ItemId", award["ItemId"]}});
        // Counts are added in place, which is why a first entry is copied: otherwise the award in
        // the reply would change too. Two entries of the same thing with 3 and 4 become one with
        // 7.
        if (same) same.add("Count", award["Count"]);
        else sums.push(award.copy());
    }
    return sums;
}
}

Value DragonEmperorStudyMod::getDragonEmperorStudySeats() const { return tableOr(store()["StudySeats"]); }

Value DragonEmperorStudyMod::getDragonEmperorStudySeats(const Value& seatId, const Value& ministerId) const {
    for (Value seat : getDragonEmperorStudySeats().items())
        if (isSameId(seat["SeatId"], seatId) || isSameId(seat["MinisterId"], ministerId)) return seat;
    return {};
}

Value DragonEmperorStudyMod::getDragonEmperorLastStudySeatDict() const { return tableOr(store()["LastStudySeatDict"]); }

Value DragonEmperorStudyMod::getDragonEmperorLastStudySeatDict(const Value& seatId, const Value& ministerId) const {
    const Value last = getDragonEmperorLastStudySeatDict();
    // The minister is looked for on all seats, whatever seatId says; only if he is on none does
    // the seat decide.
    if (containsId(last, ministerId)) return true;
    if (!seatId) return false;
    const Value minister = last[seatId.text()];
    // A stored 0 means that nobody studied there, and is turned into none.
    return minister.integer() != 0 ? minister : Value();
}

void DragonEmperorStudyMod::updateDragonEmperorStudySeats(const Value& seats) {
    const Value known = store().make("StudySeats");
    // Seats are replaced by id, and one that is not in the stored list is ignored. Before the
    // dialog has been opened that list is empty, so nothing is taken over.
    for (Value seat : seats.items())
        for (int at = 1; at <= known.size(); ++at)
            if (isSameId(known[at]["SeatId"], seat["SeatId"])) known.set(at, seat);
    resetSeatStudyTimes();
}

void DragonEmperorStudyMod::resetSeatStudyTimes() {
    // A seat in use keeps its count past midnight. Once it is idle, its start date is still
    // yesterday's, and the count falls to 0 then.
    for (Value seat : getDragonEmperorStudySeats().items())
        if (seat["SeatStatus"] == idle && !isToday(seat["StudyStartTime"])) seat.set("StudyTimes", 0);
    const Value own = store()["FriendSeat"];
    if (own.size() > 0 && !isToday(own["StartTime"])) own.set("StudyTimes", 0);
}

void DragonEmperorStudyMod::resetTbMinisterStudyTimes() {
    // Without a last study there is no date to compare, so such a minister is left as he is.
    for (Value minister : ministerMod().getRoster().items())
        if (const Value last = minister["LastStudyTime"]; last && !isToday(last)) minister.set("StudyTimes", 0);
}

bool DragonEmperorStudyMod::checkCurrentCanTakeStudyAward() const {
    for (Value seat : getDragonEmperorStudySeats().items())
        if (seat["SeatStatus"] == studying && isOver(seat["StudyStartTime"])) return true;
    return false;
}

std::int64_t DragonEmperorStudyMod::lengthOfStudy() const {
    constexpr std::int64_t hour = 3600;
    // An hour if the configuration does not say.
    return dataMod().getEnvCfg("DragonEmperorStudyTime").integer(hour);
}

std::int64_t DragonEmperorStudyMod::endOfStudy(const Value& startTime) const {
    return dateToSec(startTime) + lengthOfStudy();
}

bool DragonEmperorStudyMod::canStudy(const Value& minister) const {
    // His last lesson must be over and his count below the limit. The count is only right for
    // today after resetTbMinisterStudyTimes has cleared older ones.
    return !dragonEmperorMod().getSingleDragonEmperorData(minister["Id"]) && isOver(minister["LastStudyTime"]) &&
           minister["StudyTimes"].integer() < limit("DragonEmperorMinisterStudyTimes");
}

bool DragonEmperorStudyMod::hasTimesLeft(const Value& seat) const {
    return seat["StudyTimes"].integer() < limit("DragonEmperorStudyTimes");
}

// Works in two passes: each seat first gets its last minister back if he can study, then the
// others are matched by position. Take free seats 1, 2, 3 and candidates B, A, C, where B was last
// on seat 2. The first pass gives seat 2 to B and leaves A, C. In the second, seat 1 gets A, while
// C falls on seat 2, which is filled, so he stays at home and seat 3 is not in the result.
Value DragonEmperorStudyMod::getOneKeyToDragonEmperorStudyMinisterDict() const {
    std::vector<Value> ministers = candidates(), seats;
    for (Value seat : getDragonEmperorStudySeats().items())
        if (seat["SeatStatus"] == idle && hasTimesLeft(seat)) seats.push_back(seat["SeatId"]);
    const Value chosen = Value::table();
    for (const Value& seat : seats) {
        const Value last = getDragonEmperorLastStudySeatDict(seat);
        const auto found = std::ranges::find_if(ministers, [&](const Value& id) { return isSameId(id, last); });
        if (found == ministers.end()) continue;
        chosen.set(seat.text(), *found);
        // Taken out at once, so that nobody is chosen for two seats.
        ministers.erase(found);
    }
    // The seats that have somebody count, too: the minister of their place stays at home.
    for (std::size_t at = 0; at < std::min(seats.size(), ministers.size()); ++at)
        if (const std::string seat = seats[at].text(); !chosen[seat]) chosen.set(seat, ministers[at]);
    return chosen;
}

// Sorts each award by its kind. Growth and skill points go to the minister whose id stands in
// ItemId, and everything else is collected and saved as items in one call at the end. What is
// shown is summed by type and id, so skill points stay apart for each minister while growth is
// added up over all.
Value DragonEmperorStudyMod::updateMinisterGrowthAndSkillPointAWard(const Value& awards) {
    const Value others = Value::table();
    Value shown = Value::table();
    for (Value entry : awards.items()) {
        const Value award = ItemMod::getItemInfoDict(entry), minister = award["ItemId"];
        if (award["ItemType"] == ITEMTYPE::GROWTH) {
            const Value points = award["Extra"]["AddGrowPoint"];
            ministerMod().addMinisterGrowPoint(minister, points);
            // Only the entries by growth type are shown; the award itself is skipped with
            // continue.
            shown = joined({shown, growthShown(points)});
            continue;
        }
        if (award["ItemType"] == ITEMTYPE::FEAT) ministerMod().addMinisterSkillPoint(minister, award["Count"]);
        else others.push(award);
        shown.push(award);
    }
    itemMod().saveAwardList(others);
    return summed(shown);
}

// The two lists run in parallel: points[at] holds the point award for the seat of entries[at].
void DragonEmperorStudyMod::takeSeatAwards(const Value& entries, const Value& points) {
    for (int at = 1; at <= entries.size(); ++at) {
        const Value items = Value::table();
        // Point awards are left out of the items, because they are given to the minister from
        // points[at] below.
        for (Value award : entries[at]["AwardList"].items())
            if (const Value item = ItemMod::getItemInfoDict(award); !arePoints(item)) items.push(item);
        itemMod().saveAwardList(items);
        const Value gained = points[at] ? updateMinisterGrowthAndSkillPointAWard(Value::list({points[at]})) : Value();
        // Written into the entry itself, so whoever holds the entries afterwards finds the list
        // there.
        entries[at].set("tAwardList", joined({items, gained}));
    }
}

void DragonEmperorStudyMod::enterDragonEmperorStudyDialog(Reply done) {
    send(21420, {}, [=, this](const Value& reply) {
        store().merge(
            picked(reply, {"FriendSeat", "FriendStudy", "FriendStudyAwardCount", "LastStudySeatDict", "StudySeats"}));
        dragonEmperorMod().updateDragonEmperorRedData(reply["FriendSeatApplyRed"], "FriendSeatApplyRed");
        // Only after the merge, since both resets must work on fresh data: this one goes through
        // the seats that have just been stored.
        resetSeatStudyTimes();
        resetTbMinisterStudyTimes();
        done(reply);
    });
}

void DragonEmperorStudyMod::toDragonEmperorStudy(const Value& ministerIdDict, Reply done) {
    send(21421, {{"MinisterIdDict", ministerIdDict.json()}}, [=, this](const Value& reply) {
        updateDragonEmperorStudySeats(reply["StudySeats"]);
        // The minister's own record has to learn of the study too, because canStudy reads that and
        // not the seat.
        for (Value seat : reply["StudySeats"].items())
            ministerMod().updateMinisterDragonEmperorStudyTimes(seat["MinisterId"], seat["StudyStartTime"]);
        done(reply);
    });
}

void DragonEmperorStudyMod::getDragonEmperorStudyAward(const Value& seatId, const Value& ministerId, Reply done) {
    send(21422, {{"SeatId", seatId}, {"MinisterId", ministerId}}, [=, this](const Value& reply) {
        // The single seat is wrapped in a list, so that it takes the same way as several.
        updateDragonEmperorStudySeats(Value::list({reply["StudySeat"]}));
        reply.set("tAwardList", updateMinisterGrowthAndSkillPointAWard(reply["AwardList"]));
        done(reply);
    });
}

void DragonEmperorStudyMod::onKeyGetDragonEmperorStudyAward(Reply done) {
    send(21423, {}, [=, this](const Value& reply) {
        updateDragonEmperorStudySeats(reply["StudySeats"]);
        // Cleared by hand, since isStudyOver would otherwise go on answering true from the stored
        // mark, whatever the seats say.
        dragonEmperorMod().updateDragonEmperorRedData(false, "StudyAwardRed");
        const Value entries = tableOr(reply["StudyAwardInfo"]);
        // Has to come before the event, whose entries need their tAwardList.
        takeSeatAwards(entries, reply["AwardList"]);
        eventManager().dispatchEvent("dragon_emperor_show_study_award_single_dialogs_event", joined({entries}));
        done(reply);
    });
}
