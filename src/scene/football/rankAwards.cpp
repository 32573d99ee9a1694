/*
 * Describes two kinds of ranking award as constants, each bundling the calls that open its board
 * and claim its award with its banner and title; both use the same board call, with 2 and 1 as
 * argument, and the first adds a score and tip rows.
 */
#include "modules/games/football/FootballRankMod.h"
#include "scene/activity/award/keys/rows.h"
#include "scene/football/FootballUi.h"

namespace rankAwardRows {
namespace {
const RankAwardKeyOf rankingAwards({.name = "foot_ball_devote",
    .showBoard = [](Page, Answer) { footballUi().createFootBallTotalActivityContent(2); },
    .claim = [](Page, Reply done) { footballRankMod().getFootBallDevoteRankAward(done); },
    .banner = bySubKind("top_bg_foot_ball_devote_"),
    .title = titles({}, 29),
    .extraScore = [](Page) { return footballRankMod().getFootBallDevoteRankInfo()["RoleRankData"]["Score"]; },
    .tipRows = {6, 6}});
const RankAwardKeyOf championAwards({.name = "foot_ball_champ",
    .showBoard = [](Page, Answer) { footballUi().createFootBallTotalActivityContent(1); },
    .claim = [](Page, Reply done) { footballRankMod().getFootBallChampRankAward(done); },
    .banner = bySubKind("top_bg_foot_ball_champ_"),
    .title = titles({}, 28)});
}
}
