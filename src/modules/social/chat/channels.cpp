/*
 * Gathers the ids of the player's conversations from the modules that own them and derives from
 * them how a channel is pulled and sent. Memberships::now() takes a snapshot, which doesn't follow
 * later changes, so it should be taken anew when needed. addressOf() works from that snapshot
 * alone and gives the wire channel, the actions, the conversation and the servers. Temporary
 * countries need a choice between several events, which getTempleChannelMessageId() makes.
 */
#include "modules/social/chat/channels.h"

#include "enum/CHAT.h"
#include "modules/activities/season/SeasonCelebrationMod.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/crossChess/CrossChessMod.h"
#include "modules/expeditions/crossFight/CrossFightMod.h"
#include "modules/expeditions/crossPatrol/CrossPatrolMod.h"
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeMod.h"
#include "modules/expeditions/crossSiegeLord/CrossSiegeLordMod.h"
#include "modules/expeditions/island/IslandMod.h"
#include "modules/rewards/annals/AnnalsAscendMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/social/alliance/AllianceMod.h"
#include "modules/social/allies/AlliesMod.h"
#include "modules/social/chat/ChatCrossMod.h"
#include "modules/social/love/LovePalaceMod.h"
#include "value/lists.h"

namespace chat {
namespace {
// An empty id would otherwise pass for a membership, since elsewhere only none means that the
// player is not part of something.
Value unlessEmpty(const Value& id) { return id == "" ? Value() : id; }

Country islandCountry() {
    // Without a running event or with a lasting country the result is empty, and its key() is
    // none.
    if (!islandMod().eventId() || !islandMod().checkAlliesIsTemp()) return {};
    const Value role = islandMod().getIslandRoleData();
    return {role["AlliesId"], role["CountryId"], islandMod().getIslandActivityData()["ServerList"]};
}

Country patrolCountry() {
    const Value allies = crossPatrolMod().getCrossPatrolAlliesData();
    // The id is checked before the prefix is added, because "temp_" alone would make a missing id
    // look present.
    if (!crossPatrolMod().getCrossPatrolIsTemp() || !allies["AlliesId"]) return {};
    return {"temp_" + allies["AlliesId"].text(), allies["CountryId"], crossPatrolMod().getActivityData()["ServerList"]};
}
}

// Allies 7 and country 2 give "7_2"; a temporary patrol country with the same ids gives
// "temp_7_2", so the two conversations stay apart.
Value Country::key() const { return alliesId && countryId ? Value(alliesId.text() + "_" + countryId.text()) : Value(); }

Memberships Memberships::now() {
    const Value leagueServers = tableOr(dataMod().getRoleData("CrossAlliesData")["ServerList"]);
    const Value conquest = crossSiegeLordMod().getActivityData(), cross = chatCrossMod().getCrossActivityTbData();
    const Value ascendId = annalsAscendMod().getCurAscendActivityId();
    // Designated initializers must follow the order in which the struct declares its fields.
    return {.allies = {alliesMod().getAlliesChatMessageId(), alliesMod().checkIsJoinAlliesCountry(), leagueServers},
        .siege = {unlessEmpty(conquest["AlliesId"]), conquest["CountryId"], leagueServers},
        .island = islandCountry(),
        .patrol = patrolCountry(),
        .chatServers = alliesMod().getServerListWithChat(),
        .allianceId = unlessEmpty(allianceMod().getAlliance()["Id"]),
        .crossId = cross["ActivityId"],
        .crossServers = cross["ServerIdList"],
        .ascendId = ascendId,
        .ascendServers = annalsAscendMod().getCrossSaintAscendActivity(ascendId)["ServerList"],
        .crossIds = chatCrossMod().getCrossChatIds(),
        .wholeArea = seasonMod().getSeasonChatMessageId(CHAT::WHOLE_AREA),
        .subArea = seasonMod().getSeasonChatMessageId(CHAT::SUB_AREA),
        .celebration = seasonCelebrationMod().getSeasonCelebrateId(),
        .palaceId = unlessEmpty(lovePalaceMod().getCurrentChatPalaceId()),
        .teamId = crossChessMod().getTeamInfo()["TeamId"],
        .conquestId = conquest["ActivityId"],
        .tournamentId = unlessEmpty(crossFightMod().getActivityData()["ActivityId"]),
        .tradeId = unlessEmpty(crossSeaTradeMod().getActivityData()["CrossTradeActivity"]["ActivityId"])};
}

// A siege country with the same allies id as the player's own is not temporary, and its talk stays
// in the allies' channel.
bool Memberships::hasTemporarySiege() const { return siege.key() && !isSameId(siege.alliesId, allies.alliesId); }

// The order is a ranking: a temporary siege country hides the island's, and that hides the
// patrol's. If there is none, the empty country has no key and so no conversation.
Country Memberships::getTempleChannelMessageId() const {
    if (hasTemporarySiege()) return siege;
    if (island.key()) return island;
    return patrol.key() ? patrol : Country();
}

Address addressOf(const Value& channel, const Memberships& member) {
    constexpr int toOwnServer = 18001, toOne = 18023, toServers = 18030, toTeam = 18033;
    const auto serversOf = [&](const Country& country) {
        // A country with no servers listed takes those of the allies' chat.
        return country.servers.size() > 0 ? country.servers : member.chatServers;
    };
    const Country temporary = member.getTempleChannelMessageId();
    const bool isAlliesAtWar = isSameId(member.siege.alliesId, member.allies.alliesId);
    const Value all = Value::table();
    // The name on the left is the game's channel, the first field of the address the one on the
    // wire. `PALACE` and `ALLIES` both travel as `CROSS_SERVER`, so only the conversation
    // separates them. `TEMP_ALLIES` shares that wire channel too but is pulled with `field`
    // instead of `across`.
    const std::pair<const char*, Address> addresses[] = {
        {CHAT::FRIENDLY_COUNTRY, {channel, friends, toOne}},
        {CHAT::WHISPER, {channel, whispers, toOne}},
        {CHAT::TEAM, {channel, team, toTeam}},
        {CHAT::CROSS_SERVER, {channel, across, toServers, member.crossId, member.crossServers}},
        {CHAT::SAINT_REIGN, {CHAT::CROSS_SERVER, across, toServers, member.ascendId, member.ascendServers}},
        {CHAT::PALACE, {CHAT::CROSS_SERVER, across, toServers, member.palaceId, all, true}},
        {CHAT::WHOLE_AREA, {channel, across, toServers, member.wholeArea, all}},
        {CHAT::SUB_AREA, {channel, across, toServers, member.subArea, all}},
        {CHAT::CELEBRATION_WHOLE_AREA, {CHAT::WHOLE_AREA, across, toServers, member.celebration, all}},
        {CHAT::ALLIES, {CHAT::CROSS_SERVER, across, toServers, member.allies.key(), serversOf(member.allies), true,
                           isAlliesAtWar}},
        {CHAT::TEMP_ALLIES, {CHAT::CROSS_SERVER, field, toServers, temporary.key(), serversOf(temporary), true, true}},
        {CHAT::WAR_FIELD, {channel, field, toServers, member.conquestId, {}, true, true}},
        {CHAT::LEAGUE, {channel, field, toServers, member.tournamentId, {}, true}},
        {CHAT::MATCH, {channel, field, toServers, member.tradeId, {}, true}},
    };
    for (const auto& [name, address] : addresses)
        if (channel == name) return address;
    // A channel without a row goes to the player's own server and needs no conversation.
    return {channel, ownServer, toOwnServer};
}
}
