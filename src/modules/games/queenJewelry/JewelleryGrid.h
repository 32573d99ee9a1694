// The board of a jewellery event with its tables: what a move earns, and the generator of new tiles.
#pragma once
#include "modules/games/queenJewelry/JewelleryEvent.h"
#include "modules/games/queenJewelry/PropDraw.h"

class JewelleryGrid {
public:
    explicit JewelleryGrid(JewelleryEvent& ofEvent) : event(ofEvent) { reset(); }
    void reset();

    jewellery::MergeBoard board() const;
    void updateLocalGridData(const Value& map) { event.getLocalData().set("gridData", map); }
    int topProp() const { return event.props().size(); }

    // Moves the board of the local record and books every merge. No new tile comes yet.
    jewellery::Move move(jewellery::Direction direction);
    void updateLocalData(const Value& propId);    // the score and activity value of one merge
    void updateMergeRecord(const Value& propId);
    bool getbBreakFlag() const;    // the very last merge passed a score threshold
    std::optional<jewellery::NewTile> addTile();

    // Across servers there is no generator, and so no number, until it was seeded.
    void setLCRandomSeed(const Value& seed = {}) { generator.emplace().setLCRandomSeed(seed); }
    Value lcRandom(std::optional<std::int64_t> bound = {});
    Value getLCRandomSeed() const { return generator ? Value(generator->seed) : Value(); }
    bool getRandomSeedFlag() const { return isSeeded; }    // from the role record that came last
    void setRandomSeedFlag(bool flag = true) { isSeeded = flag; }

private:
    JewelleryEvent& event;
    std::optional<RandomNum> generator = RandomNum();
    bool isSeeded = false;
};
