// Where a couplet is completed: its two lines on scrolls, and between them the characters for its blanks.
#pragma once
#include "net/OneRequest.h"
#include "scene/activity/couplet/coupletPieces.h"

class CoupletDesk : public Group {
public:
    static constexpr float middle = 660;

    CoupletDesk();

private:
    class Tile;
    enum class Entrance { atOnce, oneByOne };

    void restore(Entrance entrance);    // the question as the server knows it
    void writeLine(couplet::HangingScroll& scroll, const Value& characters);
    void layTiles(const Value& characters, Entrance entrance);
    void place(Tile& tile);
    void fly(Tile& tile);
    void showMarker();

    void reset();
    void submit();
    void goOn(const Value& awards);
    bool isBusy() const { return asking.isOpen() || isRolling; }

    std::array<std::shared_ptr<couplet::HangingScroll>, 2> scrolls;
    GroupPtr title, tileLayer;
    std::vector<GroupPtr> lines;
    std::vector<std::shared_ptr<Text>> blanks;    // in the order in which they are filled
    std::vector<std::shared_ptr<Tile>> tiles;
    std::size_t filled = 0;    // blanks, also those to which a character is still flying
    DisplayPtr marker;
    OneRequest asking{*this};
    bool isRolling = false;
};
