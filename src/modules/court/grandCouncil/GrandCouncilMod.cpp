/*
 * Runs the council through server requests and keeps its state in `login`. The reply of
 * enterMilitaryPlace becomes the council data, which the later requests read or merge into, so it
 * has to come first. Awards are added to the ministers here as replies arrive, before the caller's
 * callback runs. Apart from that, a stored red flag is fed either by the seat statuses or by a
 * value set directly.
 */
#include "modules/court/grandCouncil/GrandCouncilMod.h"

#include "enum/ITEMTYPE.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/rewards/welfare/BlessingMod.h"
#include "ui/GameUi.h"
#include "value/lists.h"

#include <algorithm>

namespace {
// An object also of the ids 1, 2, 3, which `json` would write as a list.
std::string objectText(const Value& record) {
    // Writing the keys as quoted text keeps the ids: 1 and 2 with the values 20 and 31 become
    // {"1":20,"2":31}.
    std::string fields;
    for (const auto& [key, value] : record.fields())
        fields += (fields.empty() ? "" : ",") + Value(key.text()).json() + ":" + value.json();
    return "{" + fields + "}";
}
}

Value GrandCouncilMod::getSeatData(const Value& seatId) const {
    return findRecord(getSeatData(), {{"SeatId", seatId}});
}

// Changes nothing: it gives the seat with this id, or the whole list of seats if there is none.
Value GrandCouncilMod::setSeatData(const Value& seatId) const {
    const Value seat = getSeatData(seatId);
    return seat ? seat : getSeatData();
}

bool GrandCouncilMod::getRedStatus() {
    constexpr int free = 1, done = 4;
    // Only statuses reported since the last updateRedData may replace the stored flag; otherwise
    // it stands as it was.
    if (login.isReported)
        storeFlag(std::ranges::any_of(
            login.seatStatus, [](const auto& seat) { return seat.second == free || seat.second == done; }));
    return bool(dataMod().getRoleData("GrandCouncilRedDot"));
}

void GrandCouncilMod::setSeatStatus(const Value& seatId, int status) {
    login.seatStatus[seatId.text()] = status;
    login.isReported = true;
}

void GrandCouncilMod::updateRedData(const Value& flag) {
    storeFlag(flag);
    // Without this the next getRedStatus would compute the flag from old seat statuses and
    // overwrite the one just stored.
    login.isReported = false;
}

// An award is read as type, id and count. Growth goes to one of four places: id 2 with count 5
// gives 0, 0, 5, 0. The other types count as skill points, whatever their id.
void GrandCouncilMod::updateMinisterAdd(const Value& ministerId, const Value& awards) {
    for (const Value& award : awards.items()) {
        const Value count = award[3];
        if (award[1] != ITEMTYPE::GROWTH) {
            ministerMod().addMinisterSkillPoint(ministerId, count);
            continue;
        }
        const Value growth = Value::list({0, 0, 0, 0});
        growth.set(award[2].integer() + 1, count);    // the ids begin with 0
        ministerMod().addMinisterGrowPoint(ministerId, growth);
    }
}

void GrandCouncilMod::updateGrandCouncilData(const Value& awardsBySeat) {
    for (const Value& entry : awardsBySeat.items()) {
        // The seat tells which minister earned the awards, so it is looked up before it is
        // removed. A second entry for the same seat finds nothing and adds nothing, provided seat
        // ids are unique.
        const Value seat = getSeatData(entry[1]);
        if (!seat) continue;
        updateMinisterAdd(seat["MinisterId"], entry[2]);
        getSeatData().removeIf([&](const Value& other) { return other == seat; });
    }
}

void GrandCouncilMod::takeSeats(const Value& reply) { login.council.merge(picked(reply, {"GrandCouncilData"})); }

void GrandCouncilMod::enterMilitaryPlace(Callback<> done) {
    send(14701, Value::table(), [=, this](const Value& reply) {
        login.council = reply;
        done();
    });
}

void GrandCouncilMod::expandSeat(Callback<> done) {
    // Seats are opened in order: with a limit of 3, seat 4 is asked for.
    const std::int64_t next = login.council["GrandCouncilLimit"].integer() + 1;
    send(addSeat, {{"SeatId", next}}, [=, this](const Value& reply) {
        const Value limit = picked(reply, {"GrandCouncilLimit"});
        login.council.merge(limit);
        // The limit is held in two records; both must change together, or they would disagree
        // until the data is loaded again.
        if (const Value limits = dataMod().getRoleData("TbPalaceLimit")) limits.merge(limit);
        roleMod().updateResource("Golds", reply["GameGold"]);
        done();
    });
}

void GrandCouncilMod::HandleAffairs(const Value& ministers, std::int64_t affairs, Callback<> done) {
    send(14703, {{"MinisterIdDict", objectText(ministers)}}, [=, this](const Value& reply) {
        reply.set("HandleNum", affairs);    // the tasks count it
        takeSeats(reply);
        done();
    });
}

void GrandCouncilMod::getAffairsAward(const Value& seatId, const Value& ministerId, Reply done) {
    send(14704, {{"SeatId", seatId}, {"MinisterId", ministerId}}, [=, this](const Value& reply) {
        takeSeats(reply);
        // The minister comes from the caller, since the seats have just been replaced by those of
        // the reply.
        updateMinisterAdd(ministerId, reply["AwardList"]);
        done(reply);
    });
}

void GrandCouncilMod::aKeygetAffairsAward(Reply done) {
    send(14705, Value::table(), [=, this](const Value& reply) {
        // Here the reply's awards are matched with the seats still held locally, and the seats
        // served are then removed one by one.
        updateGrandCouncilData(reply["AwardList"]);
        done(reply);
    });
}

void GrandCouncilMod::aKeyShowGod(bool isNoted) {
    constexpr int blessingOfCouncil = 511;
    constexpr double showTime = 800;
    const Value buffType = blessingMod().getGodCfgWithBuffType(blessingOfCouncil)["Id"];
    // Without a blessing for this buff there is nothing to show, and nothing is noted either.
    if (!buffType) return;
    gameUi().createGodShowUI(buffType, showTime);
    if (isNoted) blessingMod().addGodShowToList(buffType);
}
