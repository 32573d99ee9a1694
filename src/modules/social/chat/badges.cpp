/*
 * Turns a channel with news into the events that light the chat buttons of other screens. Two
 * tables map channels to events, one for unread messages and one for live ones, and light() sends
 * those of the matching rows. The whole area and the sub area bypass the unread table, as their
 * state is also stored with the season.
 */
#include "modules/social/chat/badges.h"

#include "enum/CHAT.h"
#include "event/EventManager.h"
#include "modules/activities/season/SeasonMod.h"
#include "modules/expeditions/crossMonopoly/CrossMonopolyMod.h"
#include "modules/social/alliance/AllianceMod.h"
#include "value/lists.h"

#include <span>

namespace chat {
namespace {
struct Badge {
    const char *channel, *event;
    bool saysTrue;    // else the event has no payload
};

// A channel may have several rows, and all that match are sent: an unread message in `ALLIES`
// sends two events, a live one four by the table below.
constexpr Badge unreadBadges[] = {
    {CHAT::ALLIANCE, "cross_monopoly_main_dialog_mini_chat_red", true},
    {CHAT::ALLIES, "cross_celadon_main_dialog_mini_chat_red", true},
    {CHAT::ALLIES, "cross_fish_games_mini_chat_red", true},
    {CHAT::CROSS_SERVER, "cross_cross_match_chat_red", true},
    {CHAT::CROSS_SERVER, "cross_celadon_main_dialog_mini_chat_red", true},
    {CHAT::CROSS_SERVER, "cross_tower_main_dialog_mini_chat_red", true},
    {CHAT::LEAGUE, "cross_fight_mini_chat_red", true},
    {CHAT::MATCH, "cross_sea_trade_mini_chat_red", true},
};

constexpr Badge liveBadges[] = {
    {CHAT::TEAM, "cross_chess_show_chat_red", false},
    {CHAT::ALLIES, "island_show_chat_red", false},
    {CHAT::ALLIES, "cross_fish_games_mini_chat_red", true},
    {CHAT::ALLIES, "cross_siege_lord_show_chat_red", false},
    {CHAT::ALLIES, "cross_patrol_show_chat_red", false},
    {CHAT::TEMP_ALLIES, "cross_siege_lord_show_chat_red", false},
    {CHAT::TEMP_ALLIES, "cross_patrol_show_chat_red", false},
    {CHAT::WAR_FIELD, "cross_siege_lord_show_chat_red", false},
    {CHAT::ALLIANCE, "cross_content_second_show_chat_red", false},
    {CHAT::ALLIANCE, "cross_content_rank_show_chat_red", false},
    {CHAT::ALLIANCE, "cross_content_learn_show_chat_red", false},
};

void light(std::span<const Badge> badges, const Value& channel) {
    // The payload is part of what a listener expects, so a new row must state the right
    // `saysTrue`.
    for (const Badge& badge : badges)
        if (channel == badge.channel) eventManager().dispatchEvent(badge.event, badge.saysTrue ? Value(true) : Value());
}
}

void raiseUnreadBadges(const Value& channel, bool isOwn) {
    // These two light up for the player's own messages as well; the other channels don't.
    // `ALLIANCE` further needs the alliance to be the one of the monopoly event.
    if (channel == CHAT::WHOLE_AREA || channel == CHAT::SUB_AREA) {
        seasonMod().setSeasonRedData(channel, true);
        eventManager().dispatchEvent("cross_season_main_dialog_mini_chat_red");
    } else if (!isOwn && (channel != CHAT::ALLIANCE || isInMonopolyAlliance())) {
        light(unreadBadges, channel);
    }
}

// There is no check for the author here; the caller has to leave out the player's own messages. A
// channel without a row sends nothing.
void raiseLiveBadges(const Value& channel) { light(liveBadges, channel); }

bool isInMonopolyAlliance() {
    return isSameId(allianceMod().getAlliance()["Id"], crossMonopolyMod().getCrossMonopolyRoleDate()["AllianceId"]);
}
}
