/*
 * Builds the book and awards tabs of the academy contest and the boxes that open from them:
 * reminders, pass card, rankings and the fighters of an alliance. What is shown comes from the
 * modules or from the reply a box has fetched, and a claim hands its `Done` on to a module's
 * request. Boxes opened through `openCounted` hold back the end of a study until they close. The
 * leaderboard that other code can open is built by the same `rankingOf` as the players' ranking
 * here.
 */
#include "modules/expeditions/crossContend/ContendAwardMod.h"
#include "modules/expeditions/crossContend/ContendBookMod.h"
#include "modules/expeditions/crossContend/ContendRecordMod.h"
#include "modules/expeditions/crossContend/tables.h"
#include "modules/player/role/RoleMod.h"
#include "scene/activity/award/RankAwardDialog.h"
#include "scene/crossContend/CrossContendUi.h"
#include "scene/crossContend/contestTabs.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/createTime.h"
#include "scene/page/tabs.h"
#include "scene/season/seasonAwards.h"
#include "scene/store/passOffers.h"
#include "tools/firstOf.h"

#include <algorithm>
#include <array>

using namespace page;

namespace contestPage {
namespace {
using Awards = ContendAwardMod;

// Title and tab are copied into the action, because it runs after this call has returned. The dot
// is looked up once, while the button is being built.
Action boxButton(const std::string& title, const char* dot, Tab contents) {
    return {.label = title,
        .run = [title, contents] { openCounted({.title = title, .tabs = {contents}}); },
        .style = Action::plain,
        .hasDot = isRed(dot)};
}

// The state of the claim is looked up by the row's own `Lv` and not by its position, and the same
// level goes into the request.
Row bookLevelRow(const Value& row) {
    const Value book = contendBookMod().getFamousBookData(), level = row["Lv"];
    return taskRow(text("BOOK_LEVEL", {{"{num}", amount(level)}}), {}, row["AwardList"],
        claimState(book["AwardStatusList"][level]),
        [level](const Done& done) { contendBookMod().receiveFamousBookAward(level, done.thenFetch()); });
}

// The player's own row is marked and gets no button. An ally can be reminded only if he has at
// least one fragment.
Row allyRow(const Value& ally) {
    Row row{.title = ally["NickName"].text(common("NAMELESS")),
        .detail = text("HAS_FRAGMENTS", {{"{num}", amount(ally["FragmentExp"])}}),
        .isMarked = isSameId(ally["RoleGuid"], roleMod().getRid())};
    const auto remind = [rid = ally["RoleGuid"]](const Done& done) {
        // A `RemindStatus` of 0 passes without a toast, so the player is not told of a reminder
        // that the reply does not confirm.
        contendBookMod().remindAllies(rid, done.after([](const Value& reply) {
            if (reply["RemindStatus"] != 0) Module::toast(text("REMINDED"));
        }));
    };
    if (!row.isMarked && ally["FragmentExp"].integer() > 0) row.actions = {{text("REMIND"), remind, Action::plain}};
    return row;
}

Action remindersButton() {
    const auto rowOf = [](const Value& reminder) {
        return Row{.title = reminder["NickName"].text(common("NAMELESS")), .note = createTimeOf(reminder)};
    };
    const auto show = [rowOf](Sheet& sheet) {
        sheet.whenEmpty(text("NOT_REMINDED"));
        sheet.rows(sheet.fetched["RemindList"], rowOf);
    };
    return boxButton(
        text("REMINDERS"), "", {.show = show, .fetch = [](Done done) { contendBookMod().getRemindedRecord(done); }});
}

void showBook(Sheet& sheet) {
    const Value book = contendBookMod().getFamousBookData();
    sheet.status(common("PASS_LEVEL"), amount(book["MasterWorkLv"]));
    sheet.status(text("RESTORED"), amount(book["MasterworkScore"]));
    sheet.status(text("FRAGMENTS"), amount(book["FragmentExp"]));
    sheet.rows(book["MasterworkCfg"], bookLevelRow);
    // The heading depends on the list having entries, or it would stand above nothing.
    if (book["AllianceFragmentList"].size() > 0) sheet.heading(text("ALLIES"));
    sheet.rows(book["AllianceFragmentList"], allyRow);
    sheet.button(remindersButton());
    // With no fragments the button carries a refusal that names what is lacking; with one or more
    // the refusal is empty.
    sheet.button({.label = text("RESTORE"),
        .run = [](const Done& done) { contendBookMod().repairedFamousBook(done.thenFetch()); },
        .refusal = book["FragmentExp"].integer() > 0 ? "" : common("LACK", {{"{name}", text("FRAGMENTS")}})});
}

// The position does three jobs: it picks the row, is looked up among the steps already claimed,
// and is sent as the step to collect. Filtering or reordering the rows here would therefore claim
// the wrong step. Every row measures the same `reached` against its own `ProcessValue`: with 30
// reached, steps at 20 and 60 show 30 of 20 and 30 of 60.
void showSteps(Sheet& sheet, Awards::StepType type, const char* title) {
    const Awards::Steps steps = Awards::stepsOf(type);
    sheet.numberedRows(steps.rows.length(), [=](int position) {
        const Value row = steps.rows[position];
        return taskRow(text(title), {steps.reached.integer(), row["ProcessValue"].integer()}, row["AwardList"],
            claimState(containsId(steps.claimed, position), steps.canClaim(position)),
            [type, position](Done done) { contendAwardMod().receiveStageAward(type, position, done); });
    });
}

// Offers a single level, the one `getStudyAwardStatus` picks, and sets the player's study level
// against it: at level 4 with the award at 5 the row stands at 4 of 5. The award is copied into
// the claim, so the request names the level that was on show.
Row studyLevelRow() {
    const Awards::LevelAward award = Awards::getStudyAwardStatus();
    return taskRow(text("REACH_LEVEL"), {own()["StudyLv"].integer(), award.level},
        crossContend::getCrossContendStudyLvCfg(award.level)["AwardList"], claimState(Value(award.state)),
        [award](Done done) { contendAwardMod().takeStudyAward(award.level, done); });
}

// Joins the three lists a reply may carry into one box, so the claim of one stage and the claim of
// all can share it.
Done showingPassAwards(const Done& done) {
    return done.after([](const Value& reply) {
        awardBox({.awards = joined({reply["FreeAwardList"], reply["SpecialAwardList"], reply["AwardsList"]})});
    });
}

void showPassCard(Sheet& sheet) {
    // The request needs only the stage, so the flag handed over between row and `Done` is left
    // unnamed.
    const auto claim = [](const Value& row, bool, Done done) {
        contendAwardMod().getCrossContendActiveAward(row["StageId"], showingPassAwards(done));
    };
    // The page gets the rows and the card as they are now. The offers get functions for the card,
    // the times and whether the pass is on sale, so these can be asked again later, while their
    // row count is fixed here.
    showPass(sheet, {.rows = Awards::getActiveCfg(),
                        .card = Awards::card(),
                        .unlocks = Awards::passUnlocks,
                        .claim = claim,
                        .claimAll = [](Done done) { contendAwardMod().getOneKeyActiveAward(showingPassAwards(done)); },
                        .offers = passOffers({.unlocks = Awards::passUnlocks,
                            .card = [] { return Awards::card(); },
                            .rowCount = Awards::getActiveCfg().size(),
                            .event = crossContendMod(),
                            .times = [] { return crossContendMod().playTimes(); },
                            .isOnOffer = [] { return crossContendMod().checkActivityExist(); }})});
}

// Those of an alliance who take part.
void showFighters(const std::string& name, const Value& allianceId) {
    const auto rowOf = [](const Value& player) {
        return Row{.icon = Icon::player(player),
            .title = player["NickName"].text(common("NAMELESS")),
            .note = amount(player["Score"])};
    };
    openCounted({.title = name,
        .tabs = {{.show = [rowOf](Sheet& sheet) { sheet.rows(sheet.fetched["JoinList"], rowOf); },
            .fetch = [=](Done done) { contendRecordMod().enterCrossContendJoinBattleBoard(allianceId, done); }}}});
}

// The rows come from the reply, but the player's own rank and score come from the module, so
// `ranking` must name the same kind of ranking as the reply. Any value other than `personal` is
// treated as that of the alliances.
Ranking rankingOf(int ranking, const Value& reply) {
    const auto rowOf = [](const Value& record) {
        // A record may have named fields or be a bare list with the name at 1 and the score at 2.
        // The named fields are tried first.
        Row row{.title = firstOf({record["NickName"], record["AllianceName"], record[1]}).text(common("NAMELESS")),
            .note = amount(firstOf({record["Score"], record[2]}))};
        // Only a record with an `AllianceId` can be opened, since the fighters are requested by
        // that id. The title is copied as the name of the box.
        if (const Value id = record["AllianceId"])
            row.actions = {{common("VIEW"), [name = row.title, id] { showFighters(name, id); }, Action::plain}};
        return row;
    };
    const Value standing = crossContendMod().getCrossContendRankListRankData(ranking);
    const bool isOwn = ranking == CrossContendMod::personal;
    return {.rows = reply["RankList"],
        .myRank = standing[isOwn ? "PersonalRank" : "AllianceRank"],
        .myScore = standing[isOwn ? "PersonalScore" : "AllianceScore"],
        .scoreLabel = isOwn ? text("WISDOM") : "",
        .rowOf = rowOf};
}

void openRankAwards() {
    const auto pageOf = [](CrossContendMod::Ranking kind) {
        return RankAwardPage{Awards::getCrossContendRankAwardData(kind), "cross_contend", kind};
    };
    showRankAwardDialog({.activityCfg = {pageOf(CrossContendMod::personal), pageOf(CrossContendMod::alliance)}});
}

void showAlliances(const Value& reply) {
    crossContendUi().createCrossContendLeaderboard(CrossContendMod::alliance, reply);
}

void showPlayers(Sheet& sheet) {
    // This box has fetched the players' ranking only, while both buttons lead to something about
    // the alliances. So their ranking is requested first and the step runs after the reply:
    // `showAlliances` takes that reply, `openRankAwards` goes without it.
    const auto withAlliances = [](auto step) {
        return [step](const Done& done) {
            contendAwardMod().getCrossContendRankList(CrossContendMod::alliance, done.after(step));
        };
    };
    showRanking(sheet, rankingOf(CrossContendMod::personal, sheet.fetched));
    sheet.button({words("DAILY_EVENT", "ALLIANCES"), withAlliances(showAlliances), Action::plain});
    sheet.button({.label = common("RANK_AWARDS"), .run = withAlliances(openRankAwards), .hasDot = isRed("RankAward")});
}

// Who does not take part still gets the countdown and the ranking. Everything to be claimed, the
// pass and the season's awards are left out, and the reason is given as the text for an empty
// sheet.
void showAwards(Sheet& sheet) {
    showCountdown(sheet);
    sheet.whenEmpty(whyNotForMe());
    if (whyNotForMe().empty()) {
        sheet.row(studyLevelRow());
        showSteps(sheet, Awards::studyTime, "STUDY_TODAY");
        showSteps(sheet, Awards::battles, "FIGHT_TODAY");
        sheet.button(boxButton(common("PASS"), "ActiveRed", {.show = showPassCard}));
    }
    const auto fetch = [](Done done) { contendAwardMod().getCrossContendRankList(CrossContendMod::personal, done); };
    sheet.button(boxButton(common("RANKING"), "RankAward", {.show = showPlayers, .fetch = fetch}));
    if (whyNotForMe().empty()) offerSeasonAwards(sheet, crossContendMod().eventId(), CrossContendMod::activityType);
}
}

Tab bookTab() {
    return {.label = text("BOOK"),
        .show = showBook,
        .fetch = [](Done done) { contendBookMod().enterFamousBookDialog(done); },
        .hasDot = [] { return isRed("FamousBook"); },
        .locked = whyNotForMe};
}

Tab awardsTab() {
    return {text("AWARDS"), showAwards, {}, [] {
                // One raised mark out of these is enough to light the tab. An award added to the
                // tab with a mark of its own has to be listed here too, or the player would not
                // see it from outside.
                constexpr std::array dots{"StageAward", "StudyLvProcessRed", "ActiveRed", "RankAward", "SecondSeason"};
                return std::ranges::any_of(dots, isRed);
            }};
}
}

// Requests nothing: the caller brings the reply, and `ranking` decides which of the player's
// standings is set beside its rows.
void CrossContendUi::createCrossContendLeaderboard(int ranking, const Value& reply) {
    rankingBox(ranking == CrossContendMod::personal ? "" : words("DAILY_EVENT", "ALLIANCES"),
        contestPage::rankingOf(ranking, reply));
}
