// Furnishing the player's palace. A piece goes to the first place that is free, and nothing counts before it is saved.
#include "enum/ITEMTYPE.h"
#include "modules/social/love/LoveFurnitureMod.h"
#include "modules/social/love/LovePalaceMod.h"
#include "modules/social/love/LovePalaceRequestMod.h"
#include "scene/love/loveUi.h"
#include "tools/lists.h"

#include <set>

using namespace page;

namespace loveUi {
namespace {
// Pieces contend for cells within their own layer alone, so one that stands on the floor may share
// cells with a carpet. A covering takes no cells.
enum Layer { floor, carpets, walls, covering };

Layer layerOf(const Value& furnitureId) {
    const Value type = loveFurnitureMod().typeOf(furnitureId);
    if (love::isTilesFurnitureType(type) || love::isWallBlocksFurnitureType(type)) return covering;
    return love::isCarpetFurnitureType(type) ? carpets : love::isWallFurnitureType(type) ? walls : floor;
}

std::string cellAt(std::int64_t x, std::int64_t y) { return std::to_string(x) + "+" + std::to_string(y); }

Value cellsFrom(std::int64_t left, std::int64_t top, const love::RoomSize& piece) {
    // The first cell is the one with the lowest x and y, on which place relies. A piece of 2 by 1
    // at 3, 5 gives 3+5 and 4+5.
    const Value cells = Value::table();
    for (std::int64_t x = left; x < left + piece.width; x++)
        for (std::int64_t y = top; y < top + piece.length; y++) cells.push(cellAt(x, y));
    return cells;
}

// The cells for one more of a piece, none if there is no room.
Value freeCells(const Value& layout, const Value& furnitureId) {
    constexpr std::int64_t longestWall = 100;
    std::set<std::string> taken;
    for (const Value& element : layout.items())
        if (layerOf(element["FurnitureId"]) == layerOf(furnitureId))
            for (const Value& cell : element["ClientInfo"]["fill"].items()) taken.insert(cell.text());
    const auto isTaken = [&](const Value& cell) { return taken.contains(cell.text()); };

    const love::RoomSize piece = loveFurnitureMod().getFurnitureSizeUnit(furnitureId),
                         room = lovePalaceMod().getPalaceSizeUnit();
    // Such a size would give no cells, and an empty list without a taken cell would pass for a
    // free place.
    if (piece.width < 1 || piece.length < 1) return {};
    // Places are tried row by row from 1, 1 up to where the piece still fits: with a length of 3
    // in a room of 10, the last y is 8, as 8 + 3 - 1 = 10.
    for (std::int64_t y = 1; y + piece.length - 1 <= std::min(room.length, longestWall); y++)
        for (std::int64_t x = 1; x + piece.width - 1 <= std::min(room.width, longestWall); x++)
            if (!taken.contains(cellAt(x, y)))    // or each place of a full room would be measured in vain
                if (const Value cells = cellsFrom(x, y, piece); filter(cells, isTaken).size() == 0) return cells;
    return {};
}

// New tiles or wall blocks take the place of the old ones.
void place(const Value& layout, const Value& furnitureId) {
    const Value element{{"ElementType", 1}, {"FurnitureId", furnitureId}},
        type = loveFurnitureMod().typeOf(furnitureId);
    if (layerOf(furnitureId) == covering) {
        // Removes by type, so new tiles leave the wall blocks alone, and the other way round.
        layout.removeIf([&](const Value& other) { return loveFurnitureMod().typeOf(other["FurnitureId"]) == type; });
    } else {
        // Relies on pieceRow, which refuses a piece without room, so that there are cells here.
        // The first of them becomes touchGridKey.
        const Value cells = freeCells(layout, furnitureId);
        element.set("ClientInfo", {{"fill", cells}, {"touchGridKey", cells[1]}});
    }
    layout.push(element);
}

// The same piece can occur in several records, so its id is taken once; housekeepers are left out.
Value piecesOfPalace() {
    const Value ids = Value::table();
    for (const auto& [type, records] : loveFurnitureMod().getClassPalaceFurniture().fields())
        for (const Value& record : records.items())
            if (!love::isHousekeeperType(type.integer()) && !containsId(ids, record["FurnitureId"]))
                ids.push(record["FurnitureId"]);
    return ids;
}

Row pieceRow(const Value& layout, const Value& id) {
    const Value standing = filter(layout, [&](const Value& element) { return isSameId(element["FurnitureId"], id); });
    const std::int64_t all = loveFurnitureMod().getFurniturePalaceCount(id);
    // The tests stop early: the search for cells, the costly part, runs just for a piece that is
    // left and needs them. With none left the button is disabled, so no reason is needed.
    const bool isLeft = standing.size() < all, hasRoom = !isLeft || layerOf(id) == covering || freeCells(layout, id);
    const auto putAway = [=] {
        // Lists count from 1, so the length is the index of the last piece.
        const Value last = standing[standing.length()];
        layout.removeIf([&](const Value& element) { return element == last; });
    };
    return {.icon = Icon::item(ITEMTYPE::PALACE_FURNITURE, id),
        .title = loveFurnitureMod().getFurnitureCfg(id)["Name"].text(common("UNKNOWN_ITEM")),
        .progress = {standing.size(), all},
        .actions = {
            {.label = text("PUT_AWAY"), .run = putAway, .style = Action::plain, .isEnabled = standing.size() > 0},
            {.label = text("PLACE"),
                .run = [=] { place(layout, id); },
                .isEnabled = isLeft,
                .refusal = hasRoom ? "" : text("NO_ROOM")}}};
}
}

void openFurnishing() {
    // A copy, so that the palace keeps its layout if the box is closed without saving. The buttons
    // of the rows all change this one table, which their captures share.
    const Value layout = lovePalaceMod().getLayout().getPlaceFurniture().copy();
    const auto show = [layout](Sheet& sheet) {
        sheet.rows(piecesOfPalace(), [layout](const Value& id) { return pieceRow(layout, id); });
        sheet.button({text("SAVE"), [layout](const Done& done) {
                          lovePalaceRequestMod().requestSavePalaceEditData({{"PalaceMap", layout}}, done.thenClose());
                      }});
    };
    const auto stay = [seconds = std::make_shared<int>(0)] {
        constexpr int interval = 30;
        // Counts the ticks and renews the edit time at 30, 60 and so on, for as long as the box is
        // open.
        if (++*seconds % interval == 0) lovePalaceRequestMod().requestRefreshEditTime();
    };
    // Saving closes the box as well, so the end of editing is reported with or without a save.
    openBox({.title = text("FURNISH"), .tabs = {{.show = show}}, .eachSecond = stay, .closed = [] {
                 lovePalaceRequestMod().requestEditPalaceOff();
             }});
}
}
