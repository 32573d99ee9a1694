/*
 * Builds the jigsaw tab: the board of the current picture, the pieces that can be laid, the goals
 * with their awards, and the ways into the neighbouring boxes. The puzzle module holds the current
 * type, picture id and chosen piece; showFirstPicture and showNextPicture change the picture, and
 * showPicture draws from that state. A tap on the board either lays a held piece or offers ways to
 * get it. Fragment ids count from 0 here, and 1 is added for labels, for getFragmentIDXY() and for
 * setFragmentID().
 */
#include "scene/jigsawPuzzle/jigsawTab.h"

#include "enum/ITEMTYPE.h"
#include "modules/games/jigsawPuzzle/JigsawGiftMod.h"
#include "modules/session/music/MusicMod.h"
#include "scene/page/PlayGrid.h"
#include "scene/page/boxButton.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/tabs.h"
#include "ui/GameUi.h"

using namespace page;
using jigsawPuzzle::text;

namespace {
JigsawPuzzleMod& jigsaw() { return jigsawPuzzleMod(); }

// The primary pictures come first, then the advanced ones, and then the first again.
void showNextPicture() {
    // A false return means there is no further picture of this kind, and only then is the other
    // kind tried.
    if (!jigsaw().changePuzzleRight()) {
        const int kind = jigsaw().getPuzzleType();
        jigsaw().setPuzzleIndex(kind);
        jigsaw().setPuzzleType(kind == JigsawPuzzleMod::primary ? JigsawPuzzleMod::advanced : JigsawPuzzleMod::primary);
        // The other kind may have no pictures yet. Going back to the old kind keeps the page from
        // landing on an empty one.
        if (jigsaw().getCurrentPuzzleData().size() == 0) jigsaw().setPuzzleType(kind);
    }
    // The id is looked up from the type and index, so it must be set after both. Board, pieces and
    // goals all read it.
    jigsaw().setPuzzleID(jigsaw().getCurrPuzzleIDData()["PuzzleId"]);
}

// Lights the dot on the button for the next picture. The current picture is left out because its
// pieces are already listed on the page, and a true from getIsNoUsableFragment() is what counts
// here as having a piece.
bool hasPieceForAnother() {
    for (const Value& picture : jigsaw().getEntranceDate("PuzzleRecord").items())
        if (!isSameId(picture["PuzzleId"], jigsaw().getPuzzleID()) &&
            jigsaw().getIsNoUsableFragment(picture["PuzzleId"]))
            return true;
    return false;
}

void showFirstPicture() {
    // With no pictures of the current type, the advanced ones are used, and the picture id is then
    // taken from whichever type is set.
    if (jigsaw().getCurrentPuzzleData().size() == 0) jigsaw().setPuzzleType(JigsawPuzzleMod::advanced);
    jigsaw().setPuzzleID(jigsaw().getCurrPuzzleIDData()["PuzzleId"]);
    jigsaw().setPuzzleRedState();
}

// The id is passed twice because a piece and its place on the board share one number. isUniversal
// tells the request that a universal piece is spent in its stead.
void lay(int fragmentId, bool isUniversal, const Done& done) {
    constexpr int fits = 3;
    jigsaw().reqPlacePuzzleFragment(
        fragmentId, fragmentId, isUniversal, done.after([] { musicMod().play("jigsaw_puzzle", fits); }));
}

void offerWaysToPiece(int fragmentId) {
    const Value universal = Value::list({ITEMTYPE::SPECIAL_ITEM, JigsawPuzzleMod::universalId});
    const std::int64_t held = JigsawPuzzleMod::getOmnipotentFragmentNum();
    // The choice box is closed first, since askForChosenPiece opens a box of its own.
    const auto ask = [](const Done& done) { done.thenClose().after(jigsawPuzzle::askForChosenPiece)(); };
    const auto askForUniversal = [ask](const Done& done) {
        // 0 stands for the universal piece and replaces the choice made when this box was opened.
        jigsaw().setFragmentID(0);
        ask(done);
    };
    // Stored counting from 1, because 0 is taken by the universal piece: a tap on fragment 4
    // stores 5. It is set before the box opens, so the plain ask button needs no step of its own.
    jigsaw().setFragmentID(fragmentId + 1);
    choiceBox({.title = jigsawPuzzle::pieceName(jigsaw().getPuzzleID(), fragmentId),
        .text = text("JPU_UNOWN_TIPS"),
        .rows = {{.icon = Icon::item(universal),
                     .title = text("JPU_TXT_OMNIPOTENT_FRAGMENT_TITLE"),
                     .note = "×" + amount(held),
                     .actions = {{text("JPU_BTN_ASKFOR"), askForUniversal, Action::plain},
                         {.label = text("LAY"),
                             .run = [=](const Done& done) { lay(fragmentId, true, done.thenClose()); },
                             .refusal = held > 0 ? "" : text("JPU_TXT_LACK_OF_GOODS"),
                             .hasDot = held > 0}}},
            {.icon = Icon::picture("glyph_friends"),
                .title = text("JPU_TXT_ASK_FOR_FRAGMENT"),
                .actions = {{text("JPU_BTN_ASKFOR"), ask}}}}});
}

// getIsCurrentPlace() is true for a place that is still free, hence the negation. The side is
// passed for both dimensions, as boards are square.
bool isLaid(int fragmentId, int side) {
    return !jigsaw().getIsCurrentPlace(JigsawPuzzleMod::getFragmentIDXY(fragmentId + 1, side, side));
}

std::int64_t heldOf(int fragmentId) { return jigsaw().getFragmentNumber(jigsaw().getPuzzleID(), fragmentId); }

// The pictures are views of the realm.
std::string pictureToLay() {
    constexpr std::array scenes{
        "scene_garden", "scene_palace", "scene_night", "scene_street", "scene_feast", "scene_court"};
    // The range keeps number - 1 from going below zero, which would become a huge index once cast
    // to size_t. Larger numbers wrap around the six scenes: 8 gives (8 - 1) % 6 = 1,
    // "scene_palace".
    const std::int64_t number = JigsawPuzzleMod::getPictureId(jigsaw().getPuzzleID()).within(1, 1000);
    return scenes[std::size_t(number - 1) % scenes.size()];
}

// Tiles are pushed row by row in the order of their fragment ids, and the tap handler depends on
// that order. A tile shows part of the picture when laid, a bare label when no piece is held, and
// a framed piece when one is ready to lay.
PlayGrid board(int side) {
    PlayGrid grid{.side = side};
    for (int fragmentId = 0; fragmentId < side * side; fragmentId++) {
        const std::string name = jigsaw().getPuzzleIDLetter() + std::to_string(fragmentId + 1);
        if (isLaid(fragmentId, side)) grid.tiles.push_back({.picture = pictureToLay(), .isPart = true});
        else if (heldOf(fragmentId) == 0) grid.tiles.push_back({.label = name});
        else grid.tiles.push_back({.ground = "item_frame_4", .picture = "glyph_puzzle", .label = name});
    }
    grid.tap = [side](PlayGrid::Touch touch, const Done& done) {
        // Rows and columns of a touch count from 1. On a board of side 4, row 2 and column 3 give
        // (2 - 1) * 4 + 3 - 1 = 6, the tile labelled 7. What is laid and held is asked again at
        // the tap, not remembered from drawing.
        const int fragmentId = (touch.row - 1) * side + touch.column - 1;
        if (isLaid(fragmentId, side)) return;
        if (heldOf(fragmentId) > 0) lay(fragmentId, false, done);
        else offerWaysToPiece(fragmentId);
    };
    return grid;
}

Row pieceRow(int fragmentId) {
    return {.icon = Icon::picture("glyph_puzzle"),
        .title = jigsawPuzzle::pieceName(jigsaw().getPuzzleID(), fragmentId),
        .actions = {{.label = text("LAY"),
            .run = [fragmentId](const Done& done) { lay(fragmentId, false, done); },
            .hasDot = true}}};
}

// The award type is limited to the same range as in goalRow, so the state shown and the award
// claimed belong to the same kind of goal. A status other than 3 or 1 passes false for both flags.
StepState stateOf(const Value& goal) {
    const int type = goal["AwardType"].within(JigsawPuzzleMod::ofRow, JigsawPuzzleMod::ofPicture);
    const Value status = jigsaw().getCurrentAward(type, goal["Index"], jigsaw().getCurrPuzzleIDData());
    return claimState(status == 3, status == 1);
}

Row goalRow(const Value& goal) {
    const int type = goal["AwardType"].within(JigsawPuzzleMod::ofRow, JigsawPuzzleMod::ofPicture);
    const auto claim = [type, index = goal["Index"]](const Done& done) {
        // Only the award for the whole picture opens a box with its contents; rows of the other
        // types are claimed without one here.
        jigsaw().reqGetPuzzleAward(type, index, done.after([type](const Value& reply) {
            if (type == JigsawPuzzleMod::ofPicture) awardBox({.awards = reply["AwardList"]});
        }));
    };
    return taskRow(filled(textsOf("JIGSAWPUZZLE")["GOALS"][type], {{"{num}", goal["Index"]}}), {}, goal["AwardList"],
        stateOf(goal), claim);
}

// What can be claimed comes first, and what was claimed last.
Value goalsOfPicture() {
    // sortBy orders the list in place, so a copy is sorted and the module's own list keeps its
    // order. The sort key is the number of the StepState, which makes the order of its enumerators
    // matter.
    const Value goals = jigsaw().getCurrentPuzzleAward().copy();
    sortBy(goals, [](const Value& goal) { return int(stateOf(goal)); });
    return goals;
}

void showRules() {
    const Value rules = textsOf("JIGSAWPUZZLE")["RULE_TEXT"];
    const Value section = {{"TITLE", text("JPU_TXT_PUZZLE_TITLE")}, {"RULES", rules["RULE"][1]["SUB_CONTENT"]}};
    gameUi().createRulesPopup(
        {{"RULE_INTRODUCE_TITLE", rules["TITLE"][2]}, {"RULE_INTRODUCE", Value::list({section})}});
}

Cell boxCell(const char* glyph, const std::string& label, const Tab& box) {
    const Action button = boxButton(label, box);
    return {.icon = Icon::picture(glyph), .label = label, .tap = button.run, .hasDot = button.hasDot};
}

void showPicture(Sheet& sheet) {
    // PuzzleData holds one entry per row of a square board, so 4 entries mean 16 pieces. With 0
    // entries no grid is drawn and the loop over the pieces does not run.
    const int side = jigsaw().getCurrPuzzleIDData()["PuzzleData"].size();
    sheet.countdown(common("ENDS_IN"), jigsaw().getActivityCfg()["EndTime"]);
    sheet.status(text("PICTURE"), jigsaw().getPuzzleIDLetter());
    sheet.status(text("POINTS"), amount(jigsaw().getPuzzleActivityScore()));
    if (side > 0) sheet.grid(board(side));
    sheet.numberedCells(
        3,
        [](int number) {
            if (number == 1) return boxCell("glyph_puzzle", text("JPU_TXT_FRAGMENT_GAIN"), jigsawPuzzle::piecesBox());
            if (number == 2) return boxCell("glyph_gift", text("JPU_BTN_GIVE"), jigsawPuzzle::giftsBox());
            return boxCell("glyph_stall", text("JPU_TXT_EXCHANGE"), jigsawPuzzle::pavilionBox());
        },
        3);
    // Pieces ready to lay are listed as rows too, using the same tests as the board, so either way
    // leads to lay().
    for (int fragmentId = 0; fragmentId < side * side; fragmentId++)
        if (!isLaid(fragmentId, side) && heldOf(fragmentId) > 0) sheet.row(pieceRow(fragmentId));
    sheet.rows(goalsOfPicture(), goalRow);
    sheet.button({filled(textsOf("JIGSAWPUZZLE")["RULE_TEXT"]["TITLE"][2]), showRules, Action::plain});
    sheet.button({.label = text("NEXT_PICTURE"), .run = showNextPicture, .hasDot = hasPieceForAnother()});
}
}

std::string jigsawPuzzle::text(Key key, const Value& values) { return words("JIGSAWPUZZLE", key, values); }

// Puzzle id 0 marks the universal piece, which belongs to no picture and has no letter, so its
// fragment id is ignored.
std::string jigsawPuzzle::pieceName(const Value& puzzleId, const Value& fragmentId) {
    if (puzzleId.integer() == 0) return text("JPU_TXT_OMNIPOTENT_FRAGMENT_TITLE");
    return text("PIECE", {{"{letter}", jigsaw().getPuzzleIDLetter(puzzleId)}, {"{num}", fragmentId.integer() + 1}});
}

Tab jigsawPuzzle::tab() {
    // The picture has to be chosen once the activity data has come, because showPicture reads the
    // type and id set there. The gift request takes no done, so the page does not wait for it.
    const auto fetch = [](const Done& done) {
        jigsaw().reqJPuEnterTBActivity(done.after([] {
            showFirstPicture();
            jigsawGiftMod().reqEntranceGive();    // it lights the gifts' dot
        }));
    };
    return {.label = text("JPU_TXT_PUZZLE_TITLE"), .show = showPicture, .fetch = fetch, .isShown = isRunning};
}
