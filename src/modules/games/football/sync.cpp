/*
 * Passes the football part of a cross-server reply to the football module and then to its
 * listeners. The whole record goes first, followed by those of the three red flags that the reply
 * carries.
 */
#include "modules/games/football/FootballMod.h"
#include "modules/session/updateTask/syncReply.h"

namespace {
const SyncBlock footballBlock(syncReply::crossServer, 80, "CrossSoccerActivity", [](const Value& soccer, const Value&) {
    FootballMod& football = footballMod();
    football.syncCrossSoccerActivity(soccer);
    syncReply::tell({"football_update_tb_data"}, soccer);
    // Stored before it is told, so a listener that asks the module finds the new flag.
    if (const Value flag = soccer["AllTeamRank"]) {
        football.setFootBallAllTeamRed(flag);
        syncReply::tell({"update_foot_ball_support_redPoint"}, flag);
    }
    if (const Value flag = soccer["DailyRed"]) {
        football.setFootBallDailyRed(flag);
        syncReply::tell({"update_foot_ball_daily_redPoint"}, flag);
    }
    if (const Value flag = soccer["TeamRed"]) {
        football.setFootBallChampTeamRed(flag);
        syncReply::tell({"update_foot_ball_champ_redPoint"}, flag);
    }
});
}
