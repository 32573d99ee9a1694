/*
 * Registers how the general rank award dialog treats the rehearsal's two rankings, under the name
 * that `showRankAwards` gives its pages. The dialog's page is turned into a kind of ranking, with
 * which the board is opened or the award claimed.
 */
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/expeditions/ministerRehearse/MinisterRehearseMod.h"
#include "modules/session/versionUnlock/VersionUnlockMod.h"
#include "scene/activity/award/keys/rows.h"
#include "scene/ministerRehearse/MinisterRehearseUi.h"

namespace rankAwardRows {
namespace {
// Until the title feature is unlocked, only the first list shows a title; other pages get an empty
// value.
Value rehearsalTitle(Page page) {
    const bool hasBoth = versionUnlockMod().getVersionUnlockState(VERSION_UNLOCK_FREATURE::ROLE_INFO::ROLE_TITLE);
    return hasBoth || isFirstList(page) ? titles({{"oneScore", 40}, {"allScore", 120}})(page) : Value();
}

void showRehearsalBoard(Page page, Answer) { ministerRehearseUi().createMinisterRehearseActivityContent(kindOf(page)); }

void claimRehearsalAward(Page page, Reply done) {
    ministerRehearseMod().getMinisterRehearseRankAward(kindOf(page), done);
}

const RankAwardKeyOf rankingAwards({.name = "minister_rehearse",
    .showBoard = showRehearsalBoard,
    .claim = claimRehearsalAward,
    .banner = bySubKind("top_bg_minister_rehearse_"),
    .title = rehearsalTitle,
    .extraScore = [](Page) { return ministerRehearseMod().getMinisterRehearseActiveRank()["Score"]; },
    .tipRows = {5, 5},
    .tabs = {3, 4}});
}
}
