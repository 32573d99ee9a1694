// The page of the feast, for both of its editions: the way to its game, its draw, its pass and its rankings.
#include "enum/CROSS_ACTIVITY_BTN.h"
#include "modules/expeditions/crossSet/CrossSetMod.h"
#include "modules/games/crossManHanFeast/CrossManHanFeastMod.h"
#include "modules/games/manHanFeast/ManHanFeastMod.h"
#include "modules/player/role/RoleMod.h"
#include "scene/crossManHanFeast/CrossManHanFeastUi.h"
#include "scene/games/gameTabs.h"
#include "scene/mainUi/CrossSetDialog.h"
#include "scene/manHanFeast/ManHanFeastUi.h"
#include "scene/manHanFeast/feastShared.h"
#include "scene/manHanFeast/feastTabs.h"
#include "scene/page/boxButton.h"
#include "scene/page/boxes.h"
#include "scene/page/hours.h"
#include "scene/page/words.h"
#include "scene/placeMap/Entrance.h"
#include "scene/season/seasonAwards.h"

using namespace page;
using feastScreens::text;

namespace {
constexpr const char *ownScene = "scene.manHanFeast.manHanFeastUi", *redEvent = "ui_update_man_han_red_point_visible";

// The activity serves twice, as the whole record and for its OpenTime. The page's end and the
// entrance's visibility both rest on this phase.
Phase phaseOf(const Feast& game) {
    return buttonPhase(game.getManHanFeastActivity(), game.getManHanFeastActivity()["OpenTime"]);
}

bool isRed(const Feast& game, const char* flag) { return bool(game.getManhanRedT()[flag]); }

// Runs each second while a page is open and once more when it closes. Vitality is refilled before
// its red flag is set, so keep that order.
void updateReds(Feast& game) {
    game.draw.setManhanLotteryRed();
    if (game.getActiveCfg().size() > 0) game.setManhanActiveRed();    // else the server's flag knows better
    feastScreens::refillVitality(game);
    game.setManhanVitRed();
    game.setManhanSecondMenuRed();
}

// Only the cross edition has season awards, so the own feast stops at isCross and never asks for
// them.
bool hasSeasonDot(const Feast& game) { return game.isCross && hasSeasonAward(CrossManHanFeastMod::activityType); }

// Level is 1 or 2 in the cross edition and empty in the own one. It goes on to openGame unchanged,
// while within(1, 2) keeps the picture's number to the two dishes there are names for here.
Row gameRow(Feast& game, const Value& level, const char* title, const char* detail) {
    return {.icon = Icon::picture("feast_dish_" + std::to_string(level.within(1, 2))),
        .title = text(title),
        .detail = text(detail),
        .actions = {{.label = text("SERVE"),
            .run = [&game, level](const Done& done) { feastScreens::openGame(game, level, done); },
            .refusal = feastScreens::whyNotNow(game)}}};
}

// The cross edition offers two levels as two rows, the own edition a single game without a level.
void showGames(Sheet& sheet, Feast& game) {
    showHours(sheet, game.playTimes());
    showVitality(sheet, feastScreens::vitalityOf(game));
    sheet.status(common("BEST_GAME"), amount(game.getManHanFeastRoleDate()["HistoryMaxScore"]));
    if (game.isCross) {
        sheet.row(gameRow(game, 1, "FIRST_LEVEL", "FIRST_LEVEL_TEXT"));
        sheet.row(gameRow(game, 2, "SECOND_LEVEL", "SECOND_LEVEL_TEXT"));
    } else sheet.row(gameRow(game, {}, "GAME", "GAME_TEXT"));
    // Takes a function instead of a finished value, so the button can read the vitality again
    // after it has changed.
    sheet.button(vitalityButton([&game] { return feastScreens::vitalityOf(game); }));
}

// One place of the draw. If an award is already known for this number, the cell shows it and
// cannot be tapped; otherwise it is a covered bowl, and a tap draws exactly this number.
Cell dishCell(Feast& game, int number) {
    if (const Value award = game.draw.getGrideLottery(number))
        return {.icon = Icon::item(award), .isMarked = bool(award[4])};
    // Runs on the reply, so the upgrade flag is read as it stands after the draw. The reply
    // carries one award, which is wrapped in a list because the box shows several.
    const auto showAward = [&game](const Value& reply) {
        awardBox({.text = game.draw.tcBanquetPondUpgradeFlag() ? text("TIER_OPENED") : "",
            .awards = Value::list({reply["Award"]})});
    };
    // With no draws left the bowl keeps its tap but carries a refusal; an empty refusal means that
    // the draw may go ahead.
    return {.icon = Icon::picture("glyph_bowl"),
        .tap = [&game, number, showAward](Done done) { game.draw.getLuckyDrawReward(number, done.after(showAward)); },
        .refusal = game.draw.getManhanLuckyDrawTimes() > 0 ? "" : text("NO_DRAWS")};
}

// Reset and upgrade both ask for confirmation while delicacies are left in the pond. Without any
// left the question is empty.
void showPondButtons(Sheet& sheet, Feast& game) {
    // A missing PondType counts as tier 1.
    const std::int64_t tier = game.getManHanFeastlotteryData()["PondType"].integer(1);
    const bool hasCoreLeft = game.draw.getRewardLeftNum().core > 0;
    // Wraps done so that the red flag is put out when the request is answered, not when the button
    // is pressed. The flag's name is a literal, so the pointer stays valid until then.
    const auto served = [&game](const Done& done, const char* flag) {
        return done.after([&game, flag] { game.setManhanRedT(flag, false); });
    };
    sheet.button({.label = text("RESET"),
        .run = [&game, served](const Done& done) { game.draw.restLuckyDrawReward(served(done, "ResetRed")); },
        .style = Action::plain,
        .question = hasCoreLeft ? text("ASK_RESET") : "",
        .hasDot = isRed(game, "ResetRed")});
    // At the top tier there is nothing to upgrade to, so only the reset button remains.
    if (tier >= FeastDraw::topTier) return;
    // Opens once getManHanNowSelect() is above the present tier. At tier 1 a value of 2 lets the
    // upgrade through, while a value of 1 refuses it and names the draws needed for tier 2.
    sheet.button({.label = text("UPGRADE"),
        .run = [&game, served](const Done& done) { game.draw.upgradeLuckyDrawReward(served(done, "UpgradeRed")); },
        .refusal = game.draw.getManHanNowSelect() > tier
                       ? ""
                       : text("DRAWS_NEEDED", {{"{num}", amount(game.draw.getUpgradeBanquetPondTimes(tier + 1))}}),
        .question = hasCoreLeft ? text("ASK_RESET") : "",
        .hasDot = isRed(game, "UpgradeRed")});
}

void showDraw(Sheet& sheet, Feast& game) {
    constexpr int columns = 8;
    const Value tier = game.getManHanFeastlotteryData()["PondType"];
    showHours(sheet, game.playTimes());
    // A count below zero is shown as 0.
    sheet.status(text("DRAWS"), amount(std::max<std::int64_t>(game.draw.getManhanLuckyDrawTimes(), 0)));
    sheet.status(text("TIER"), amount(tier));
    sheet.status(text("DELICACIES_LEFT"), amount(game.draw.getRewardLeftNum().core));
    // The grid has one cell for each award of the pond, delicacies and ordinary ones together, and
    // dishCell decides what each number shows.
    sheet.numberedCells(
        FeastDraw::coreAwards + FeastDraw::ordinaryAwards, [&game](int number) { return dishCell(game, number); },
        columns);
    sheet.heading(text("DELICACIES"));
    // In each entry, field 1 is the award and field 2 tells whether it is done.
    sheet.cells(
        game.draw.getManHanFeastCoreAwardList(tier),
        [](const Value& core) { return Cell{.icon = Icon::item(core[1]), .isDone = bool(core[2])}; }, columns);
    sheet.button(boxButton(text("RECORDS"), feastScreens::drawRecordsBox(game)));
    showPondButtons(sheet, game);
}

// Hands the pass over to the common display, with functions for the card, the claim and the times
// so that these work on the state at the time of the call. Season awards follow only in the cross
// edition.
void showPass(Sheet& sheet, Feast& game) {
    const auto card = [&game] { return passCard(game.getActiveCfg(), game.getManHanFeastActiveFuncData().copy()); };
    gameTabs::showPass(
        sheet, {.rows = game.getActiveCfg(),
                   .card = card,
                   .unlockId = game.edition.unlockId,
                   .claim = [&game](const Value& stageId,
                                const Done& done) { game.awards.getManHanFeastActiveAward(stageId, done); },
                   .event = game,
                   .times = [&game] { return game.playTimes(); }});
    if (game.isCross) offerSeasonAwards(sheet, game.eventId(), CrossManHanFeastMod::activityType);
}

// Bundles what the common ranking screens need. The same bundle serves the two ranking tabs here
// and the boards opened through createLeaderBoard, with kind choosing between best score and total
// score.
gameTabs::Rankings rankingsOf(Feast& game) {
    return {game.isCross ? "cross_man_han_feast" : "man_han_feast",
        [&game](int kind, const Done& done) { game.awards.getManHanRankListData(kind, done); },
        [&game](int kind) { return game.awards.getRankAwardData(kind); },
        [&game](int kind) {    // the server's flag may be older than the awards
            return isRed(game, kind == feast::bestScore ? "OneRed" : "AllRed") ||
                   game.awards.getRankAwardData(kind)["AchieveStatus"] == 1;
        }};
}

// Builds everything the two editions share; ownPage and crossPage then add their own fetch and
// closing steps. The tabs hold game by reference, which therefore has to live longer than the
// page.
Page pageOf(Feast& game) {
    // The pass needs its configuration, which comes with the data of the game itself. If it is
    // there, done is called at once; if not, the cross edition asks with level 1 and the own
    // edition with none.
    const auto fetchPass = [&game](const Done& done) {
        if (game.getActiveCfg().size() > 0) done();
        else game.shots.getSecondSceneData(game.isCross ? Value(1) : Value(), done);
    };
    return {.title = text(game.isCross ? "TITLE" : "ENTRANCE"),
        .tabs = {{text("PLAY"), [&game](Sheet& sheet) { showGames(sheet, game); }, {},
                     [&game] { return isRed(game, "VitRed"); }},
            {text("DRAW"), [&game](Sheet& sheet) { showDraw(sheet, game); },
                [&game](const Done& done) { game.draw.getLuckyDraw(done); },
                [&game] { return isRed(game, "LotteryBtnRed") || isRed(game, "LotteryRed"); }},
            {common("PASS"), [&game](Sheet& sheet) { showPass(sheet, game); }, fetchPass,
                [&game] { return isRed(game, "ActiveRed") || hasSeasonDot(game); }},
            gameTabs::rankingTab(rankingsOf(game), feast::bestScore),
            gameTabs::rankingTab(rankingsOf(game), feast::totalScore), feastScreens::blessingsTab(game)},
        .rules = [] { notice({.title = text("TITLE"), .text = text("RULES")}); },
        .refreshOn = {game.edition.eventPrefix + std::string("update_manhan_lucky_draw_dialog")},
        .isOver = [&game] { return gameTabs::isOver(phaseOf(game)); },
        .eachSecond = [&game] { updateReds(game); }};
}

Page ownPage() {
    Page page = pageOf(manHanFeastMod());
    page.fetch = [](const Done& done) { manHanFeastMod().getMainSceneData(done); };
    // The flags of the single tabs are brought up to date first, and the flag of the main scene is
    // set after them.
    page.closed = [] {
        updateReds(manHanFeastMod());
        manHanFeastMod().setManhanMainSceneRed();
    };
    return page;
}

Page crossPage() {
    Page page = pageOf(crossManHanFeastMod());
    // The season's flag is set after the common ones and before the main scene's. The return to
    // the hub comes last, when all flags are settled.
    page.closed = [] {
        CrossManHanFeastMod& game = crossManHanFeastMod();
        updateReds(game);
        game.setSeasonSecondRedStatus(hasSeasonDot(game));
        game.setManhanMainSceneRed();
        crossSetMod().returnToHub();
    };
    return page;
}

// An empty string means unlocked. Otherwise the text names the role level from which the feast
// opens.
std::string lockOfOwnFeast() {
    if (manHanFeastMod().getLvLimitStatus()) return "";
    return text("JOIN_TIPS", {{"{roleLv}", roleMod().getRoleLvName(manHanFeastMod().levelLimit())}});
}

// These constants are built during static initialisation. They receive functions, so the modules
// are reached when a function is called and not yet here.
const PageName ownName(ownScene, ownPage), crossName("scene.manHanFeast.crossManHanFeastMainScene", crossPage);
const InvitationOf invitation(hubInvitation(
    CROSS_ACTIVITY_BTN::CROSS_MANHAN, [] { return crossManHanFeastMod().getShowMainScenePopups(); },
    [](bool wasShown) { crossManHanFeastMod().setManScenePopupsFlag(wasShown); },
    [] { return crossManHanFeastMod().getManHanFeastActivity()["EndTime"]; }));
// The dot is read from the last payload of redEvent, not from the module, and the same event
// stands in the list below so that a new payload updates the entrance.
const EntranceOf entrance({.way = Entrance::event,
    .label = {"MAN_HAN_FEAST", "ENTRANCE"},
    .glyph = "glyph_dumpling",
    .scene = ownScene,
    .isShown = [] { return !gameTabs::isOver(phaseOf(manHanFeastMod())); },
    .locked = lockOfOwnFeast,
    .hasRedDot = [] { return bool(lastTold(redEvent)["BanquetActivity"]["ShowRed"]); },
    .block = "ManHanBanquet",
    .events = {"ui_update_man_han_btn_visible", redEvent}});
}

// Opens a board without the page, with the rankings of the own edition.
void ManHanFeastUi::createLeaderBoard(int ranking) { gameTabs::openRanking(rankingsOf(manHanFeastMod()), ranking); }

void CrossManHanFeastUi::createLeaderBoard(int ranking) {
    gameTabs::openRanking(rankingsOf(crossManHanFeastMod()), ranking);
}
