/*
 * Answers the rank award dialog for the key "lottery", which the lottery page names when it opens
 * that dialog; requests go to lotteryMod, the board to the box of lotteryDialog.
 */
#include "modules/games/lottery/LotteryMod.h"
#include "scene/activity/award/keys/rows.h"
#include "scene/lottery/lotteryDialog.h"

namespace rankAwardRows {
namespace {
const RankAwardKeyOf rankingAwards({.name = "lottery",
    .askBoard = [](Page, Reply done) { lotteryMod().getRankInfo(done); },
    .showBoard = [](Page, Answer reply) { lotteryDialog::createCrossLotteryLeaderboard(reply); },
    .claim = [](Page, Reply done) { lotteryMod().getLotteryRankAward(done); },
    .banner = [](Page) { return "top_bg_lottery.jpg"; },
    .extraScore = [](Page) { return lotteryMod().getScore(); }});
}
}
