/*
 * Keeps the packets of the live room, those for goals by team and those for cheers in one list,
 * and puts the newest of both together for display. `getLiveRedList` is a chain: fetch the cheers,
 * date the goal packets by today's replays, pick the newest, then fetch who received them. Goal
 * packets are matched to goals by position alone, so both lists must be in order before they are
 * dated.
 */
#include "modules/games/football/FootballPacketMod.h"

#include "modules/games/football/FootballLiveMod.h"
#include "modules/games/football/FootballMatchMod.h"
#include "modules/games/football/FootballShopMod.h"
#include "modules/games/football/stages.h"
#include "modules/session/data/DataMod.h"
#include "modules/timed/lateReplies.h"
#include "tools/lists.h"
#include "tools/time.h"

using namespace football;

namespace {
const AwardFields ofRedBoxes{{{16831}, {"RedBoxItemList"}}};

struct Place {
    int match = 0, side = 0;
};

Place placeOf(const Value& teamId) {
    const Value matches = footballMatchMod().getTodayMatchList();
    // Searched from the last match back, so a team that plays in both is placed in the later one.
    // A team that does not play gives 0 and 0.
    for (int match = matches.length(); match > 0; match--)
        for (const int side : {1, 2})
            if (isSameId(matches[match][side == 1 ? "Red" : "Blue"]["TeamId"], teamId)) return {match, side};
    return {};
}

// Only the first period in which the team scores dates its packets.
void dateByGoals(const Value& packets, Place place) {
    const Value replay = footballLiveMod().getLocalMatchData()[place.match], periods = replay["goalRecord"];
    const auto start = kickOffOf(place.match);
    int period = 1;
    while (period <= periods.length() && periods[period][place.side].size() == 0) period++;
    // If the team has no goals, `period` is now one past the last and this is not a table, so its
    // packets keep the time they had.
    const Value goals = periods[period][place.side];
    if (!start || !goals.isTable()) return;

    // Ordered by the number of the chance, so that the first goal goes to the packet with the
    // lowest `DayOrderId`.
    sortBy(goals, [](const Value& goal) { return goal[1].integer(); });
    for (int i = 1; goals[i] && packets[i]; i++) {
        // A goal's frame counts from the start of its period. If the second period starts at 900,
        // a goal at 60 lies at 960 from kick-off.
        const std::int64_t frame = FootballLiveMod::startOfPeriod(replay, period) + goals[i][2].integer();
        packets[i].set("CreatedAt", secToDate(*start + frame / framesPerSecond));
    }
}

void noteReceivers(const Value& packets, const Value& receiversByGuid) {
    for (const Value& packet : packets.items()) {
        const Value receivers = receiversByGuid[packet["RedBoxGuid"].text()];
        // A packet without an entry in the reply keeps the receivers noted earlier.
        if (receivers) packet.set("ReceiveInfo", receivers);
        for (const Value& receiver : receivers.items())
            if (isSameId(receiver["RoleGuid"], runtime().rid)) packet.set("SelfReceived", true);
    }
}
}

void FootballPacketMod::takePackets(const Value& reply) {
    // Each list is replaced only if the reply carries it.
    if (const Value goals = reply["GoalRedList"]) setGoalRedListFormat(goals);
    if (const Value cheers = reply["CheerRedList"]) room->cheers = tableOr(cheers);
}

void FootballPacketMod::setGoalRedListFormat(const Value& packets) {
    room->goals = Value::table();
    for (const Value& packet : packets.items())
        if (packet["TeamId"]) room->goals.make(packet["TeamId"].text()).push(packet);
    for (const Value& ofTeam : room->goals.items())
        sortBy(ofTeam, [](const Value& packet) { return packet["DayOrderId"].integer(); });
}

void FootballPacketMod::setTodayGoalRedListTime() {
    for (const auto& [teamId, packets] : room->goals.fields()) dateByGoals(packets, placeOf(teamId));
}

Value FootballPacketMod::newestBefore(const std::string& time) const {
    constexpr int mostShown = 20;
    // Strictly before, so that asking again with the time of the oldest packet shown does not
    // bring that one back. The times are compared as text, which needs a format that sorts by
    // date.
    const Value packets = filter(joined({flattened(room->goals), room->cheers}),
        [&](const Value& packet) { return packet["RedBoxGuid"] && packet["CreatedAt"].text() < time; });
    packets.sort([](const Value& a, const Value& b) { return a["CreatedAt"].text() > b["CreatedAt"].text(); });
    while (packets.length() > mostShown) packets.remove(packets.length());
    return packets;
}

void FootballPacketMod::getLiveRedList(const Value& before, Reply done) {
    // Without a time the list starts from now.
    const std::string time = before.text(secToDate(dataMod().getNowTime()));
    getCheerListData(time, [this, time, done](const Value&) {
        // Comes before the choice of the newest, which goes by `CreatedAt`. The cheers are not
        // taken from the reply here but from `room`, which must have been filled by then.
        setTodayGoalRedListTime();
        const Value packets = newestBefore(time), guids = Value::table();
        for (const Value& packet : packets.items()) guids.push(packet["RedBoxGuid"]);
        getRedListInfo(guids.json(), [packets, done](const Value& reply) {
            noteReceivers(packets, reply["ReceiveInfo"]);
            done(packets);
        });
    });
}

std::string FootballPacketMod::getRedReceiversName(const Value& receivers) {
    std::string names;
    // Names at most the first two receivers, each followed by a space; a missing one adds nothing.
    for (const int place : {1, 2})
        if (receivers[place]) names += receivers[place]["NickName"].text() + " ";
    return names;
}

void FootballPacketMod::openRedBox(const Value& guid, Reply done) {
    send(16831, {{"RedBoxGuid", guid}}, [this, done](const Value& reply) {
        receive(reply["RedBoxItemList"]);
        done(reply);
    });
}

void FootballPacketMod::getRedListInfo(const std::string& guidsAsJson, Reply done) {
    sendAndStore(16832, {{"RedBoxGuidList", guidsAsJson}}, std::move(done));
}

void FootballPacketMod::getCheerListData(const Value& lastTime, Reply done) {
    sendAndStore(16834, {{"LastTime", lastTime}}, std::move(done));
}

void FootballPacketMod::takeCheerCounts(const Value& reply) {
    // A reply without counts leaves the known ones standing.
    if (const Value counts = reply["CheerUseCount"]) room->cheerCounts = counts;
}

void FootballPacketMod::useCheerItem(const Value& cheerId, Reply done) {
    send(16833, {{"CheerCfgId", cheerId}}, [this, done](const Value& reply) {
        takeCheerCounts(reply);
        // The reply is stored only through this callback, so whoever removes the `opensLevel` call
        // also loses the update of the records.
        if (footballShopMod().opensLevel([&] { footballMod().updateData(reply); })) {
            reply.set("UnlockShopFlag2", true);
            footballShopMod().lightShopRed();
        }
        takeLeft(reply["ItemLeft"]);
        // Writes what is left into the reply for `done`: an entry with gold sets `GameGold`,
        // another sets `Rocket` to its count. If several of a kind come, the last one stands.
        for (const Value& left : reply["ItemLeft"].items())
            if (left["GameGold"]) reply.set("GameGold", left["GameGold"]);
            else reply.set("Rocket", left["Count"]);
        done(reply);
    });
}
