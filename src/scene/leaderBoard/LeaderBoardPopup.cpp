/*
 * Opens the leaderboard that belongs to a kind of activity. Several kinds are handed straight to
 * their own feature; for "Activity" the ranking is requested, and the box is built in take() when
 * the "leaderBoard" event brings it.
 */
#include "scene/leaderBoard/LeaderBoardPopup.h"

#include "configs/CfgManager.h"
#include "modules/player/leaderBoard/LeaderBoardMod.h"
#include "modules/player/role/RoleMod.h"
#include "scene/allianceFight/warPage.h"
#include "scene/ancientSeal/AncientSealUi.h"
#include "scene/cateActivity/catePage.h"
#include "scene/crossSiege/CrossSiegeDeploymentDialog.h"
#include "scene/leaderBoard/RankListBox.h"
#include "scene/queenJewelry/jewelleryPage.h"
#include "ui/widgets/UiCommon.h"

#include <cassert>

void LeaderBoardPopup::show(const std::string& kind, const Value& id, int sealKind) {
    if (kind == "ancient_seal") return ancientSealUi().showRankList(sealKind);
    if (kind == "cross_siege_donate") return crossSiegeDeploymentDialog().createCrossSiegeContent();
    if (kind == "cate_activity") return catePage::showLeaderBoard();
    if (kind == "alliance_fight") return showAllianceWarBoard(id);
    // The id picks one of two jewellery boards and is kept within 1 and 2.
    if (kind == "queen_jewelry") return jewelleryPage::showLeaderBoard(id.within(1, 2));
    assert(kind == "Activity");
    eventManager().removeEventListener("leaderBoard", onRanking);    // it may still wait for an earlier one
    eventManager().addEventListener("leaderBoard", onRanking);
    leaderBoardMod().getLeaderData(LEARDERBOARD_TYPE::ACTIVITY, id);
}

void LeaderBoardPopup::take(const Value& ranking) {
    // Rankings of other types arrive through the same event. They are passed over before the
    // listener is removed, so it goes on waiting for its own.
    if (ranking["typeName"] != LEARDERBOARD_TYPE::ACTIVITY) return;
    eventManager().removeEventListener("leaderBoard", onRanking);    // one box, however often it was asked for
    const Value texts = cfgManager().contents("ACTIVITY"), columns = texts["LEADERBOARD_COLUMNS"];
    RankListBox box(texts["LEADERBOARD"].text(), {columns[1].text(), columns[2].text(), columns[3].text()});
    // A row without a nickname shows its alliance name instead. Such a row can't be marked as the
    // player's own, since that needs a nickname equal to his.
    box.addRows(ranking["RankList"], [](int place, const Value& row) -> RankListBox::Row {
        return {{.place = place,
            .name = row["NickName"].text(row["AllianceName"].text()),
            .score = uiCommon().numberWithSeparator(row["Score"]),
            .isOwn = row["NickName"] && row["NickName"] == roleMod().getNickName()}};
    });
    box.showOwn({texts["MY_RANK"].text(), ranking["Rank"].text()},
        {texts["INTEGRAL"].text(), uiCommon().numberWithSeparator(ranking["Score"].integer())});
}
