// The pictures with their pieces, and the one that is shown.
#include "modules/games/jigsawPuzzle/JigsawGiftMod.h"
#include "modules/timed/tableRows.h"
#include "tools/lists.h"

#include <cmath>

namespace {
constexpr int primarySide = 3, advancedSide = 4;
}

Value JigsawPuzzleMod::pictureOf(const Value& puzzleId) const { return findById(pictures(), "PuzzleId", puzzleId); }

// The id is compared as text, so 0 is recognised both as a number and as a string. Universal
// pieces are counted among the items and not in a picture.
std::int64_t JigsawPuzzleMod::getFragmentNumber(const Value& puzzleId, const Value& fragmentId) const {
    if (puzzleId.text() == "0") return getOmnipotentFragmentNum();
    return pictureOf(puzzleId)["FragmentData"][fragmentId].integer();
}

void JigsawPuzzleMod::setDataClassify(const Value& records) {
    view.primaries = Value::table();
    view.advanced = Value::table();
    view.positions = Value::table();
    int position = 0;
    for (const Value& picture : records.items()) {
        // Positions run over pictures of both kinds together, as getPuzzleIDLetter needs them. A
        // picture of another size gets a position but stands in neither list.
        view.positions.set(picture["PuzzleId"].text(), ++position);
        if (picture["PuzzleData"].size() == primarySide) view.primaries.push(picture);
        if (picture["PuzzleData"].size() == advancedSide) view.advanced.push(picture);
    }
    // The picture that is shown may stand elsewhere now.
    if (const int index = positionOf(getCurrentPuzzleData(), {{"PuzzleId", getPuzzleID()}}))
        setPuzzleIndex(view.kind, index);
}

void JigsawPuzzleMod::updataPuzzleIDInfo(const Value& record, const Value& puzzleId) {
    const Value id = puzzleId.integer() == 0 ? getPuzzleID() : puzzleId;
    for (const auto& [position, picture] : pictures().fields())
        if (isSameId(picture["PuzzleId"], id)) pictures().set(position, record);
    // The lists in view still hold the old record after the replacement, so they are built again.
    updataMainPuzzleRecord();
}

// Adds one piece to the stored picture; the method is const, yet the change goes through the
// handle into login.entrance. An unknown picture or an empty fragment id is skipped, and a picture
// without FragmentData gets it here.
void JigsawPuzzleMod::writePuzzleFragment(const Value& puzzleId, const Value& fragmentId) const {
    const Value picture = pictureOf(puzzleId);
    if (!picture || fragmentId.text().empty()) return;
    picture.make("FragmentData").set(fragmentId.text(), getFragmentNumber(puzzleId, fragmentId) + 1);
}

void JigsawPuzzleMod::buyPuzzleFragment(const Value& added) {
    // Each entry maps picture ids to fragment ids, and each pair counts as one piece. The same
    // piece in two entries is therefore added twice.
    for (const Value& pieces : added.items())
        for (const auto& [puzzleId, fragmentId] : pieces.fields()) writePuzzleFragment(puzzleId, fragmentId);
    updataMainPuzzleRecord();
}

std::string JigsawPuzzleMod::getPuzzleIDLetter(const Value& puzzleId) const {
    constexpr int letters = 26;
    const Value id = puzzleId ? puzzleId : getPuzzleID();
    const std::int64_t position = id.integer() > 0 ? view.positions[id].integer(1) : 1;
    // Position 1 gives A and 3 gives C, as 'A' + 3 - 1. Past 26 the letter is A again, as it is
    // for a picture without a position.
    return {char(position <= letters ? 'A' + position - 1 : 'A')};
}

// An absent id counts as 1 on both sides of the comparison, and picture 1 is the answer if no row
// matches.
Value JigsawPuzzleMod::getPictureId(const Value& puzzleId) {
    for (const Value& row : configTable("TcPuzzle").items())
        if (row["PuzzleId"].integer(1) == puzzleId.integer(1)) return row["PictureId"].integer(1);
    return 1;
}

Value JigsawPuzzleMod::getPuzzleIDPosition(const Value& puzzleId) {
    return tableOr(puzzleId.integer() > 0 ? findById(configTable("TcPuzzle"), "PuzzleId", puzzleId) : Value());
}

JigsawPuzzleMod::Cell JigsawPuzzleMod::getFragmentIDXY(std::int64_t number, int rows, int columns) {
    // The product is taken in 64 bits so that it cannot overflow an int. A number off the board
    // falls back to the first cell.
    if (number < 1 || number > std::int64_t(rows) * columns) return {1, 1};
    // In a 3 × 3 picture number 6 gives row 5 / 3 + 1 = 2 and column 5 % 3 + 1 = 3.
    return {(number - 1) / columns + 1, (number - 1) % columns + 1};
}

void JigsawPuzzleMod::cleanPuzzleData() {
    view = {};
    jigsawGiftMod().forgetAsks();
}

// Each kind keeps its own index, so switching kinds does not lose the place in the other. The
// range is not checked here; turnBy does that for its steps.
void JigsawPuzzleMod::setPuzzleIndex(int kind, int index) {
    if (kind == primary) view.primaryIndex = index;
    if (kind == advanced) view.advancedIndex = index;
}

int JigsawPuzzleMod::getPuzzleIndex() const {
    return view.kind == primary ? view.primaryIndex : view.kind == advanced ? view.advancedIndex : 1;
}

// Stops at both ends instead of wrapping round. The picture id stays as it is, and setDataClassify
// moves the index back to the picture with that id, so a caller that turns the page has to set the
// new id too.
bool JigsawPuzzleMod::turnBy(int step) {
    const int index = getPuzzleIndex() + step;
    if (index < 1 || index > getCurrentPuzzleData().size()) return false;
    setPuzzleIndex(view.kind, index);
    return true;
}

JigsawPuzzleMod::Cell JigsawPuzzleMod::getCurrentTriggerPuzzleIndex(Point touch) const {
    constexpr Point corner{394, 64};
    if (view.kind != primary && view.kind != advanced) return {0, 0};
    const Size cell = view.kind == primary ? Size{148, 119} : Size{111, 89};
    // Rounding up makes cells count from 1, and a touch on a shared edge belongs to the cell
    // before it. For a primary picture, the touch (600, 200) gives row 136 / 119, rounded up to 2,
    // and column 206 / 148, also 2.
    return {saturated(std::ceil((touch.y - corner.y) / cell.height)),
        saturated(std::ceil((touch.x - corner.x) / cell.width))};
}

Point JigsawPuzzleMod::getEffectShowPosition(Cell cell) const {
    const float column = float(cell.column), row = float(cell.row);
    // These offsets land within a pixel of the middle of the cell. Primary cell (1, 1) gives (469,
    // 123), where the cell starts at (394, 64) and measures 148 by 119. They must change together
    // with the corner and sizes used for touches.
    return view.kind == primary ? Point{321 + 148 * column, 4 + 119 * row} : Point{339 + 111 * column, 20 + 89 * row};
}

// Groups the award rows of the present template by picture. It needs the server table and the
// TemplateId to be there already.
void JigsawPuzzleMod::setAllAwardConfig() {
    view.awards = Value::table();
    for (const Value& row : getFragmentLordTbData("TbPuzzleAwardCfg").items())
        if (row["TemplateId"].text("0") == getTemplateId().text() && row["PuzzleId"].integer() > 0)
            view.awards.make(row["PuzzleId"].integer()).push(row);
}

// Rows and columns are looked up in the picture passed in. The status of a whole picture comes
// from the role's record for the shown id, so index and picture do not matter then. No status at
// all counts as not reached.
Value JigsawPuzzleMod::getCurrentAward(int type, const Value& index, const Value& picture) const {
    constexpr int notReached = 2;
    Value status;
    if (type == ofRow || type == ofColumn) status = picture[type == ofRow ? "Row" : "Column"][index];
    if (type == ofPicture && getPuzzleID().integer() > 0)
        status = getEnterPuzzleRole()["FinishedRewardRecord"][getPuzzleID()];
    return status ? status : notReached;
}

// Rebuilds the list of pictures with a piece to lay and the three flags that follow from it; the
// give, task and entrance flags are left alone.
void JigsawPuzzleMod::setPuzzleRedState() {
    Reds& red = login.reds;
    login.usable = Value::table();
    red.primary = red.advanced = false;
    for (const Value& picture : pictures().items()) {
        const Value rows = picture["PuzzleData"];
        for (const auto& [fragmentId, held] : picture["FragmentData"].fields()) {
            // Ids count from 0 and getFragmentIDXY from 1, hence the plus 1. Piece 5 of a 3 × 3
            // picture belongs in row 2, column 3, and is usable if held while that cell is 0.
            const Cell own = getFragmentIDXY(fragmentId.integer() + 1, rows.size(), rows.size());
            if (held.integer() <= 0 || rows[own.row][own.column] != 0) continue;
            red.primary = red.primary || rows.size() == primarySide;
            red.advanced = red.advanced || rows.size() == advancedSide;
            getPuzzleIDIsShowRed(picture["PuzzleId"]);
            // One such piece is enough, and stopping here keeps the picture from being noted
            // twice.
            break;
        }
    }
    red.usable = red.primary || red.advanced;
}
