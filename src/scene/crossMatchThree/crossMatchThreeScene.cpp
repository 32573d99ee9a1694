/*
 * Builds the page of the match-three event, with its game, achievements, pass, shop for heads and
 * two rankings. A tab's fetch asks a module for data, and its show draws from what the module
 * holds or from the reply itself. While the page is open, a tick each second settles unfinished
 * games when that is due and refills vitality; on closing, the dots are set before the player
 * returns to the hub. The leaderboard opened from outside shares its row layout with the two
 * ranking tabs.
 */
#include "configs/CfgManager.h"
#include "enum/ACTIVITY_TYPE.h"
#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "modules/games/crossMatchThree/MatchThreeAchieveMod.h"
#include "modules/games/crossMatchThree/MatchThreeAwardMod.h"
#include "modules/games/crossMatchThree/MatchThreePlayMod.h"
#include "modules/games/crossMatchThree/MatchThreeShopMod.h"
#include "modules/timed/vitality.h"
#include "scene/activity/award/RankAwardDialog.h"
#include "scene/crossMatchThree/CrossMatchThreeUi.h"
#include "scene/crossMatchThree/matchThreeTabs.h"
#include "scene/page/boxButton.h"
#include "scene/page/boxes.h"
#include "scene/page/hours.h"
#include "scene/page/pickers.h"
#include "scene/page/tabs.h"
#include "scene/season/seasonAwards.h"
#include "scene/store/passOffers.h"
#include "tools/displayNames.h"
#include "tools/firstOf.h"
#include "tools/lists.h"
#include "value/lists.h"

using namespace page;

namespace matchThreePage {
namespace {
using Awards = MatchThreeAwardMod;

// Only the pointer is kept in the closure, so the name has to be a literal or something else that
// outlives the tab.
auto dotOf(const char* name) {
    return [name] { return crossMatchThreeMod().getRedPointStatus(name); };
}

// The type serves as the class of the list and of both claims. Calling this once for each type
// puts two separate lists on one sheet, each with its own button to claim all.
void showAchievementsOf(Sheet& sheet, int type, const char* heading) {
    const auto claim = [type](const Value& row, std::int64_t step, const Done& done) {
        // The step is a position in the row's TaskIds, and what is sent is the id found there, not
        // the step itself.
        matchThreeAchieveMod().requestReceiveAchieveRewared(type, row["TaskType"], row["TaskIds"][step], done);
    };
    showAchievements(
        sheet, {.achievements = matchThreeAchieveMod().ofType(type),
                   .classId = type,
                   .claim = claim,
                   .claimAll = [type](const Done& done) { matchThreeAchieveMod().getOneKeyAchieveRewared(type, done); },
                   .heading = text(heading)});
}

void showAllAchievements(Sheet& sheet) {
    showCountdown(sheet);
    showAchievementsOf(sheet, CLASS_TASK_TYPE_CFG::SIGLE_CROSS_MATCH_THREE, "OWN");
    showAchievementsOf(sheet, CLASS_TASK_TYPE_CFG::ALLIES_CROSS_MATCH_THREE, "ALLIED");
    offerSeasonAwards(sheet, crossMatchThreeMod().eventId(), ACTIVITY_TYPE::CROSS_MATCH_THREE);
}

void showPassCard(Sheet& sheet) {
    // The flag in the middle is ignored, because the stage's id is all that the request takes.
    // Wrapping done lets the claimed awards be shown before the sheet goes on.
    const auto claim = [](const Value& row, bool, const Done& done) {
        matchThreeAwardMod().requestActiveAward(row["StageId"], withAwardBox(done));
    };
    // The card is given as a value for drawing and as a function for the offers, which can then
    // see a card that has changed since. The sale ends by the same status that makes the page
    // count as over.
    showPass(
        sheet, {.rows = Awards::passRows(),
                   .card = matchThreeAwardMod().getActiveFuncData(),
                   .unlocks = Awards::passUnlocks,
                   .claim = claim,
                   .claimAll = [](const Done& done) { matchThreeAwardMod().requestAllActiveAward(withAwardBox(done)); },
                   .offers = passOffers({.unlocks = Awards::passUnlocks,
                       .card = [] { return matchThreeAwardMod().getActiveFuncData(); },
                       .rowCount = Awards::passRows().size(),
                       .event = crossMatchThreeMod(),
                       .times = [] { return crossMatchThreeMod().playTimes(); },
                       .isOnOffer = [] { return !crossMatchThreeMod().getActivityStatus("NoIsExist"); }})});
}

// What is left is the row's limit less what was bought: with a limit of 3 and 1 bought, 2 remain.
// A head that is no longer wanted is locked as owned, even if some are left.
Goods headGoods(const Value& row) {
    const MatchThreeShopMod& shop = matchThreeShopMod();
    return {.awards = row["AwardList"],
        .price = row["CostNum"],
        .left = row["BuyNum"].integer() - shop.getExchangeHeadInfo(row["ShopId"])["BuyNum"].integer(),
        .locked = shop.isWanted(row) ? "" : common("HEAD_OWNED")};
}

Value headsToGive() { return filter(MatchThreeShopMod::rows(), MatchThreeShopMod::canBeGiven); }

Row giftRow(const Value& row) {
    const auto playerCell = [](const Value& player) {
        return Cell{.icon = Icon::player(player), .label = player["NickName"].text(common("NAMELESS"))};
    };
    // Giving takes two steps: the server is asked who can receive a head, then the player picks
    // one. The caller's done is passed on to the last request, so it belongs to the gift and not
    // to the list.
    const auto give = [shopId = row["ShopId"], playerCell](const Done& done) {
        // The event is read once, so the list of players and the gift refer to the same one.
        const Value event = crossMatchThreeMod().eventId();
        const auto send = [=](const Value& player) {
            matchThreeShopMod().requestHeadExchangeSend(event, shopId, player["Rid"], done);
        };
        matchThreeShopMod().requestSendList(event, done.after([=](const Value& reply) {
            // Allies are put in by Rid, so somebody who is both friend and ally appears once. A
            // friend with Rid 5 and an ally with Rid 5 make one cell.
            const Value players = joined({reply["FriendList"]});    // some are allies, too
            for (const Value& ally : reply["AllianceList"].items()) putRecord(players, "Rid", ally);
            pickOne({.title = text("GIVE_TO"), .among = players}, playerCell, send);
        }));
    };
    // Lists count from 1, and the head is the first award of its row.
    const Value head = row["AwardList"][1];
    return {.icon = Icon::item(head), .title = itemName(head), .actions = {{text("GIVE"), give}}};
}

Row givenRow(const Value& gift) {
    // A gift names only its ShopId, so the head's picture and name are looked up in the shop's
    // rows.
    const Value head = findById(MatchThreeShopMod::rows(), "ShopId", gift["ShopId"])["AwardList"][1];
    return {.icon = Icon::item(head),
        .title = itemName(head),
        .detail = text("GIVEN_TO", {{"{name}", gift["NickName"].text(common("NAMELESS"))}})};
}

Tab givenBox() {
    const auto fetch = [](const Done& done) {
        matchThreeShopMod().requestHeadExchangeSendList(crossMatchThreeMod().eventId(), done);
    };
    return {.show = [](Sheet& sheet) { sheet.rows(sheet.fetched["SendList"], givenRow); }, .fetch = fetch};
}

void showHeads(Sheet& sheet) {
    // The count is ignored, which fits sellsSeveral being false below: one head is bought at a
    // time.
    const auto buy = [](const Value& row, std::int64_t, const Done& done) {
        matchThreeShopMod().requestHeadExchange(crossMatchThreeMod().eventId(), row, done);
    };
    showShop(sheet, {.rows = MatchThreeShopMod::rows(),
                        .goodsOf = headGoods,
                        .buy = buy,
                        .currency = text("POINTS"),
                        .held = MatchThreeShopMod::points(),
                        .sellsSeveral = false});
    // The heading is drawn only together with rows, so a player with nothing to give does not see
    // an empty section.
    if (const Value gifts = headsToGive(); gifts.size() > 0) {
        sheet.heading(text("TO_GIVE"));
        sheet.rows(gifts, giftRow);
    }
    sheet.button(boxButton(text("GIVEN"), givenBox()));
}

// A row that is a list has the name first. Then a player's has his server, face and score; an alliance's ends with its score.
Ranking rankingOf(bool isPersonal, const Value& rows) {
    // A row may be a record with named fields or a plain list, and firstOf takes whichever is
    // there. For a player given as a list, the score is the fourth entry; for an alliance with
    // three entries it is row[3], the last.
    const auto rowOf = [isPersonal](const Value& row) {
        return Row{.title = firstOf({row["NickName"], row["AllianceName"], row[1]}).text(common("NAMELESS")),
            .detail = isPersonal ? getServerName(firstOf({row["ServerId"], row[2]})) : "",
            .note = amount(firstOf({row["Score"], row[isPersonal ? 4 : row.length()]}))};
    };
    // The player's own rank and score come from his role data even when the rows were passed in
    // from elsewhere. A faceColumn of 0 stands for rows without a face.
    return {.rows = rows,
        .myRank = own()[isPersonal ? "PersonRank" : "AllianceRank"],
        .myScore = own()[isPersonal ? "PersonScore" : "AllianceScore"],
        .rowOf = rowOf,
        .faceColumn = isPersonal ? 3 : 0};
}

// Opens on the ranking whose tab was used, but has the pages of both, and the champion's award
// beside them.
void showRankAwards(Awards::Ranking first) {
    const std::string key = cfgManager()["crossMatchThreeCfg"]["ACTIVITY_NAME_KEY"].text();
    const auto pageOf = [&](Awards::Ranking kind) {
        return RankAwardPage{matchThreeAwardMod().getRankAwardData(kind), key, kind};
    };
    const auto claimFinal = [](Callback<Value> agreed) {
        matchThreeAwardMod().requestGetFinalAward(std::move(agreed));
    };
    // The enum's value also serves as the index of the page, so the order of the two pages has to
    // follow the enum.
    showRankAwardDialog({.activityCfg = {pageOf(Awards::personal), pageOf(Awards::alliance)},
        .selectedIndex = first,
        .finalAwardCfg = championAward(matchThreeAwardMod().getRankAwardData(Awards::champion), claimFinal)});
}

// This tab is opened as a box by a button, which brings the title, so it has no label.
Tab membersBox() {
    const auto rowOf = [](const Value& member) {
        return Row{.icon = Icon::player(member),
            .title = member["NickName"].text(common("NAMELESS")),
            .note = amount(member["Score"])};
    };
    return {.show = [rowOf](Sheet& sheet) { sheet.rows(sheet.fetched["AllianceList"], rowOf); },
        .fetch = [](const Done& done) { crossMatchThreeMod().requestAllianceList(done); }};
}

// Of this ranking alone: a tab that was left with a dot has it until it is chosen again.
bool hasPrize(Awards::Ranking kind) {
    // The dot named Rank is shared by both rankings, so the award's own status has to tell whose
    // it is. If only the alliance's award can be claimed, only the alliance tab is marked. The
    // final award is counted with the personal ranking.
    const bool isClaimable = matchThreeAwardMod().getRankAwardData(kind)["AchieveStatus"] == 1;
    return (isClaimable && dotOf("Rank")()) || (kind == Awards::personal && dotOf("Final_Award")());
}

// One function makes both tabs, and the kind decides the list, the request and the dot. The rows
// are read from the role data and not from the reply.
Tab rankingTab(Awards::Ranking kind) {
    const bool isPersonal = kind == Awards::personal;
    const auto show = [kind, isPersonal](Sheet& sheet) {
        showRanking(sheet, rankingOf(isPersonal, own()[isPersonal ? "PersonRankList" : "AllianceRankList"]));
        sheet.button(
            {.label = common("RANK_AWARDS"), .run = [kind] { showRankAwards(kind); }, .hasDot = hasPrize(kind)});
        // Only the alliance's ranking has members to list.
        if (!isPersonal) sheet.button(boxButton(text("MEMBERS"), membersBox()));
    };
    const auto fetch = [kind](const Done& done) {
        matchThreeAwardMod().requestRankListData({{"RankType", kind}, {"GetNum", 99}}, done);
    };
    return {isPersonal ? common("RANKING") : text("ALLIANCES"), show, fetch, [kind] { return hasPrize(kind); }};
}

Page wholePage() {
    // Once in a visit; if the server refuses, the player has a button for it.
    const auto settleIfDue = [hasAsked = std::make_shared<bool>(), life = std::make_shared<Life>()] {
        // The left side is checked first, so the flag is used up only when a settlement is really
        // due. The flag sits behind a shared pointer because the closure is copied, and all copies
        // must count as one visit. Life is held in the same way and ties the reply to the page.
        if (matchThreeGameMod().updateForceCal() && !std::exchange(*hasAsked, true))
            settleOpenGames(life->whileAlive(showForcedSettlement));
    };
    // The settlement is checked before vitality is refilled. The role data is read anew at each
    // tick, so the refill does not work on old data.
    const auto eachSecond = [settleIfDue] {
        settleIfDue();
        refillVitality(own()["VitData"], CrossMatchThreeMod::vitType);
    };
    const auto closed = [] {
        // The season's dot is stored first, then the button's dot is set, and the return comes
        // last, so that both are done when the hub appears.
        crossMatchThreeMod().setSeasonSecondRedStatus(hasSeasonAward(ACTIVITY_TYPE::CROSS_MATCH_THREE));
        crossMatchThreeMod().setCrossSetBtnRed();
        crossSetMod().returnToHub();
    };
    // The tabs for the pass and the heads have no fetch and draw what the modules already hold.
    // The achievements' dot also covers the season's awards, which are offered at the end of that
    // tab.
    return {.title = text("TITLE"),
        .tabs = {playTab(),
            {common("ACHIEVEMENTS"), showAllAchievements,
                [](const Done& done) { matchThreeAchieveMod().requestAchieve(done); },
                [] { return dotOf("Achievement")() || hasSeasonAward(ACTIVITY_TYPE::CROSS_MATCH_THREE); }},
            {common("PASS"), showPassCard, {}, dotOf("Active")}, {text("HEADS"), showHeads, {}, dotOf("Head_shop")},
            rankingTab(Awards::personal), rankingTab(Awards::alliance)},
        .rules = [] { notice({.title = text("TITLE"), .text = text("RULES")}); },
        .isOver = [] { return crossMatchThreeMod().getActivityStatus("NoIsExist"); },
        .opened = [] { matchThreePlayMod().leave(); },
        .eachSecond = eachSecond,
        .closed = closed};
}

// The page is handed over as a function, so it is put together when it is asked for and not when
// this object is constructed.
const PageName name("scene.crossMatchThree.crossMatchThreeScene", wholePage);
}

std::string text(Key key, const Value& values) { return words("CROSS_MATCH_THREE", key, values); }

void showCountdown(Sheet& sheet) { showHours(sheet, crossMatchThreeMod().playTimes()); }
}

// Exactly one key stands for the players' ranking; any other is drawn as the alliances'. With the
// wrong key, the score and the server would be taken from the wrong places.
void CrossMatchThreeUi::createLeaderBoard(const Value& board) {
    rankingBox({}, matchThreePage::rankingOf(board["key"] == "main_dialog_rank_1", board["rankList"]));
}
