/*
 * Plays moves on the board in the local game record and books what their merges earn. The grid is
 * read from that record and written back, so no second board is held here. A move comes first and
 * addTile after it, so the draw goes by a score that already includes the move's merges.
 */
#include "modules/games/queenJewelry/JewelleryGrid.h"

#include "modules/timed/tableRows.h"

using namespace jewellery;

void JewelleryGrid::reset() {
    isSeeded = false;
    // Across servers no tile can be drawn until a seed is set; otherwise the generator carries on
    // as it is.
    if (event.isCross) generator.reset();
}

MergeBoard JewelleryGrid::board() const { return MergeBoard::getGrideData2(event.getLocalData()["gridData"]); }

Move JewelleryGrid::move(Direction direction) {
    MergeBoard moved = board();
    const Move made = moved.move(direction, topProp());
    updateLocalGridData(moved.getGrideData());
    // Merges are booked one by one, so the old score ends up just before the last: from 100,
    // merges worth 10 and 20 leave 110 and 130.
    for (const Merge& merge : made.merges) {
        updateLocalData(merge.propId);
        updateMergeRecord(merge.propId);
    }
    return made;
}

void JewelleryGrid::updateLocalData(const Value& propId) {
    const Value local = event.getLocalData(), prop = event.getQueenJewelryPropCfg(propId);
    const std::int64_t score = local["curScore"].integer(), activeValue = local["activeValue"].integer();
    local.merge({{"oldScore", score}, {"curScore", score + prop["MergeScore"].integer()},
        {"oldActiveValue", activeValue}, {"activeValue", activeValue + prop["ActiveValue"].integer()}});
}

void JewelleryGrid::updateMergeRecord(const Value& propId) {
    const Value records = event.getLocalData().make("mergeRecord"), before = records[propId.text()];
    const std::int64_t prop = propId.integer(), count = before[2].integer() + 1;
    // A record of {5, 2} becomes {5, 3}, and {5, 5} becomes {6, 6}; a first merge gives {1, 1}.
    const std::int64_t highest = std::max(before[1].integer(), count);
    records.set(propId.text(), Value::list({highest, count}));
    if (prop == topAwardProp) event.onTopPropCount(count);

    if (!before) return event.tell("unlock_award_view", {{"index", prop - 1}, {"updateFlag", true}});
    if (prop < topAwardProp) return event.tell("unlock_award_view", {{"index", prop - 1}});
    const Value awards = configTable(event.edition.tables.mergeAwards);
    // Several rows can hang on the top prop, so one merge may announce more than one of them.
    for (int id = topAwardProp; id <= awards.length(); id++)
        if (awards[id]["Num"].integer() <= highest) event.tell("unlock_award_view", {{"index", id}});
}

bool JewelleryGrid::getbBreakFlag() const {
    const Value local = event.getLocalData();
    // The old score is outside the range and the new one inside: from 110 to 130, a threshold of
    // 130 counts and one of 110 does not.
    for (const Value& row : configTable(event.edition.tables.thresholds).items())
        if (const std::int64_t threshold = row["Score"].integer();
            local["oldScore"].integer() < threshold && threshold <= local["curScore"].integer())
            return true;
    return false;
}

std::optional<NewTile> JewelleryGrid::addTile() {
    if (!generator) return std::nullopt;
    MergeBoard filled = board();
    const PropDraw draw{configTable(event.edition.tables.bands)};
    const auto tile = draw.addTile(filled, event.getLocalData()["curScore"].integer(), *generator);
    updateLocalGridData(filled.getGrideData());
    return tile;
}

Value JewelleryGrid::lcRandom(std::optional<std::int64_t> bound) {
    if (!generator) return {};
    return bound ? Value(generator->lcRandom(*bound)) : Value(generator->lcRandom());
}
