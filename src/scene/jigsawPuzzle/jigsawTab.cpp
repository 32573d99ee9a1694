#include "scene/jigsawPuzzle/jigsawTab.h"

#include "enum/ITEMTYPE.h"
#include "modules/games/jigsawPuzzle/JigsawGiftMod.h"
#include "modules/session/music/MusicMod.h"
#include "scene/page/boxButton.h"
#include "scene/page/boxes.h"
#include "scene/page/tabs.h"
#include "ui/GameUi.h"

using namespace page;
using jigsawPuzzle::text;

namespace {
JigsawPuzzleMod& jigsaw() { return jigsawPuzzleMod(); }

// The primary pictures come first, then the advanced ones, and then the first again.
void showNextPicture() {
    if (!jigsaw().changePuzzleRight()) {
        const int kind = jigsaw().getPuzzleType();
        jigsaw().setPuzzleIndex(kind);
        jigsaw().setPuzzleType(kind == JigsawPuzzleMod::primary ? JigsawPuzzleMod::advanced : JigsawPuzzleMod::primary);
        if (jigsaw().getCurrentPuzzleData().size() == 0) jigsaw().setPuzzleType(kind);
    }
    jigsaw().setPuzzleID(jigsaw().getCurrPuzzleIDData()["PuzzleId"]);
}

void showFirstPicture() {
    if (jigsaw().getCurrentPuzzleData().size() == 0) jigsaw().setPuzzleType(JigsawPuzzleMod::advanced);
    jigsaw().setPuzzleID(jigsaw().getCurrPuzzleIDData()["PuzzleId"]);
    jigsaw().setPuzzleRedState();
}

void lay(int fragmentId, bool isUniversal, const Done& done) {
    constexpr int fits = 3;
    jigsaw().reqPlacePuzzleFragment(
        fragmentId, fragmentId, isUniversal, done.after([] { musicMod().play("jigsaw_puzzle", fits); }));
}

void offerWaysToPiece(int fragmentId) {
    const Value universal = Value::list({ITEMTYPE::SPECIAL_ITEM, JigsawPuzzleMod::universalId});
    const std::int64_t held = JigsawPuzzleMod::getOmnipotentFragmentNum();
    const auto ask = [](const Done& done) { done.thenClose().after(jigsawPuzzle::askForChosenPiece)(); };
    const auto askForUniversal = [ask](const Done& done) {
        jigsaw().setFragmentID(0);
        ask(done);
    };
    jigsaw().setFragmentID(fragmentId + 1);
    choiceBox({.title = jigsawPuzzle::pieceName(jigsaw().getPuzzleID(), fragmentId),
        .text = text("JPU_UNOWN_TIPS"),
        .rows = {{.icon = Icon::item(universal),
                     .title = text("JPU_TXT_OMNIPOTENT_FRAGMENT_TITLE"),
                     .note = amount(held),
                     .actions = {{text("JPU_BTN_ASKFOR"), askForUniversal, Action::plain},
                         {.label = text("LAY"),
                             .run = [=](const Done& done) { lay(fragmentId, true, done.thenClose()); },
                             .refusal = held > 0 ? "" : text("JPU_TXT_LACK_OF_GOODS"),
                             .hasDot = held > 0}}},
            {.icon = Icon::picture("glyph_friends"),
                .title = text("JPU_TXT_ASK_FOR_FRAGMENT"),
                .actions = {{text("JPU_BTN_ASKFOR"), ask}}}}});
}

Cell boardCell(int number) {
    const int side = jigsaw().getCurrPuzzleIDData()["PuzzleData"].size(), fragmentId = number - 1;
    const std::int64_t held = jigsaw().getFragmentNumber(jigsaw().getPuzzleID(), fragmentId);
    Cell cell{
        .icon = Icon::picture("glyph_puzzle"), .label = jigsawPuzzle::pieceName(jigsaw().getPuzzleID(), fragmentId)};
    cell.isDone = !jigsaw().getIsCurrentPlace(JigsawPuzzleMod::getFragmentIDXY(number, side, side));
    if (cell.isDone) return cell;
    cell.hasDot = held > 0;
    if (held > 0) cell.tap = [=](const Done& done) { lay(fragmentId, false, done); };
    else {
        cell.icon = Icon::picture("mark_unknown");
        cell.tap = [=] { offerWaysToPiece(fragmentId); };
    }
    return cell;
}

Row awardRow(const Value& row) {
    const int type = row["AwardType"].within(JigsawPuzzleMod::ofRow, JigsawPuzzleMod::ofPicture);
    const Value index = row["Index"], status = jigsaw().getCurrentAward(type, index, jigsaw().getCurrPuzzleIDData());
    const auto claim = [=](const Done& done) {
        jigsaw().reqGetPuzzleAward(type, index, done.after([type](const Value& reply) {
            if (type == JigsawPuzzleMod::ofPicture) awardBox({.awards = reply["AwardList"]});
        }));
    };
    return taskRow(filled(textsOf("JIGSAWPUZZLE")["GOALS"][type], {{"{num}", index}}), {}, row["AwardList"],
        status == 1   ? StepState::claimable
        : status == 3 ? StepState::done
                      : StepState::ahead,
        claim);
}

void showRules() {
    const Value rules = textsOf("JIGSAWPUZZLE")["RULE_TEXT"];
    const Value section = {{"TITLE", text("JPU_TXT_PUZZLE_TITLE")}, {"RULES", rules["RULE"][1]["SUB_CONTENT"]}};
    gameUi().createRulesPopup(
        {{"RULE_INTRODUCE_TITLE", rules["TITLE"][2]}, {"RULE_INTRODUCE", Value::list({section})}});
}

Row introduction() {
    return {.icon = Icon::picture("glyph_puzzle"),
        .title = text("JPU_INTRODUCE"),
        .detail = text("JPU_INTRODUCETHEME1"),
        .actions = {{filled(textsOf("JIGSAWPUZZLE")["RULE_TEXT"]["TITLE"][2]), showRules, Action::plain}}};
}

void showPicture(Sheet& sheet) {
    const int side = jigsaw().getCurrPuzzleIDData()["PuzzleData"].size();
    sheet.countdown(common("ENDS_IN"), jigsaw().getActivityCfg()["EndTime"]);
    sheet.status(text("PICTURE"), jigsaw().getPuzzleIDLetter());
    sheet.status(text("POINTS"), amount(jigsaw().getPuzzleActivityScore()));
    if (side > 0) sheet.numberedCells(side * side, boardCell, side);
    sheet.row(introduction());
    sheet.rows(jigsaw().getCurrentPuzzleAward(), awardRow);
    sheet.button(boxButton(text("JPU_TXT_FRAGMENT_GAIN"), jigsawPuzzle::piecesBox()));
    sheet.button(boxButton(text("JPU_BTN_GIVE"), jigsawPuzzle::giftsBox()));
    sheet.button(boxButton(text("JPU_TXT_EXCHANGE"), jigsawPuzzle::pavilionBox()));
    sheet.button({text("NEXT_PICTURE"), showNextPicture});
}
}

std::string jigsawPuzzle::text(Key key, const Value& values) { return words("JIGSAWPUZZLE", key, values); }

std::string jigsawPuzzle::pieceName(const Value& puzzleId, const Value& fragmentId) {
    if (puzzleId.integer() == 0) return text("JPU_TXT_OMNIPOTENT_FRAGMENT_TITLE");
    return text("PIECE", {{"{letter}", jigsaw().getPuzzleIDLetter(puzzleId)}, {"{num}", fragmentId.integer() + 1}});
}

Tab jigsawPuzzle::tab() {
    return {.label = text("JPU_TXT_PUZZLE_TITLE"),
        .show = showPicture,
        .fetch =
            [](const Done& done) {
                jigsaw().reqJPuEnterTBActivity(done.after([] {
                    showFirstPicture();
                    jigsawGiftMod().reqEntranceGive();    // it lights the gifts' dot
                }));
            },
        .isShown = [] { return jigsaw().getIsJPuActivityTime(); }};
}
