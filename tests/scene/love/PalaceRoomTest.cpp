/*
 * Furnishes the palace room with a simulated finger and compares what the client shows with the
 * layout the court has stored. Touches are computed from the room picture and from the store's own
 * texts, so the room or the workshop must be open before the helpers are used. A change counts
 * once Save has brought it to the court; until then the stored layout stays as it was. The last
 * tests follow a visit, a late answer and a lost one, with the joined push groups as evidence.
 */
#include "Fault.h"
#include "modules/social/love/Furnishing.h"
#include "net/PushMod.h"
#include "scene/love/FurnitureStore.h"
#include "scene/love/RomanceWalk.h"
#include "ui/shown.h"

using loveUi::RoomPicture;

namespace {
// Reads the stored room and turns cells and store cards into points on the screen, for touches
// made in separate steps.
class PalaceRoomTest : public RomanceWalk {
protected:
    // What the server keeps.
    static love::Room saved() {
        // Built anew from the court's layout at every call, so a result taken before Save does not
        // follow later changes.
        love::Room room = love::roomOfPalace();
        room.furnish(court().block("Love")["Layout"]);
        return room;
    }
    // Gives a copy of the first piece with this id, or nothing if the room has none. Of several
    // equal pieces only one is seen, so the chairs are counted instead.
    static std::optional<love::Piece> savedPiece(std::int64_t id) {
        const love::Room room = saved();
        const auto piece = std::ranges::find(room.pieces(), id, &love::Piece::furnitureId);
        return piece == room.pieces().end() ? std::nullopt : std::optional(*piece);
    }

    // The middle of a cell on the screen.
    static Point cell(int x, int y, love::Layer layer = love::Layer::floor) {
        // placeOf gives the corner of the cell; 16 further down lies its middle, which is then
        // turned from the picture's coordinates into the screen's.
        const Point corner = RoomPicture::placeOf(layer, {x, y});
        return shown<RoomPicture>().front()->localToContent({corner.x, corner.y + 16});
    }
    static Point cardOf(const std::string& name) {
        // The name must match the whole text. If none does, the test is marked as failed but runs
        // on with a default point.
        for (const auto& text : textsIn(*stage().whole()))
            if (text->text() == name) return text->contentBounds().middle();
        ADD_FAILURE() << "the store has no " << name;
        return {};
    }
    // Holds what it has taken over these places, one after another.
    static void hold(Point from, std::initializer_list<Point> way) {
        // The finger stays down at the last place, so that a picture can be taken meanwhile;
        // letGo() has to follow.
        stage().touch(TouchEvent::began, from.x, from.y);
        for (const Point at : way) stage().touch(TouchEvent::moved, at.x, at.y);
        passTime(50);
    }
    static void letGo(Point at) {
        stage().touch(TouchEvent::ended, at.x, at.y);
        passTime(400);
    }
};

constexpr int teaTable = 1, chair = 4, pine = 8, fan = 14, jadeTiles = 17;
}

TEST_F(PalaceRoomTest, TheRoomIsFurnishedByHandAndSaved) {
    goHome();
    look("palace_room");
    passTime(1500);
    picture("palace_said");
    EXPECT_TRUE(sees("What a lovely room you have!"));
    press("Furnish");
    EXPECT_EQ(timesSent(22045), 1);
    look("palace_workshop");

    // The table's corner is at 5,5 and the finger takes it at 6,6, one cell further in.
    hold(cell(6, 6), {cell(7, 6), cell(9, 2)});
    picture("palace_red");
    letGo(cell(9, 2));    // the cabinet is in the way
    // Taken at 6,6 again, which shows that the refused table went back. Moving the finger by 2,2
    // brings the corner from 5,5 to 7,7, as checked after saving.
    hold(cell(6, 6), {cell(7, 6), cell(8, 8)});
    picture("palace_green");
    letGo(cell(8, 8));
    picture("palace_offer");
    press("Turn");

    const Point chairs = cardOf("Rosewood Chair");
    hold(chairs, {{chairs.x - 40, chairs.y}, cell(5, 9)});
    picture("palace_from_store");
    letGo(cell(5, 9));
    drag(cell(10, 1), {1000, 300});    // the pine, back to the store
    tapAt(1030, 90);
    press("Painted Fan");
    picture("palace_hangings");
    tapAt(1087, 90);
    press("Jade Tiles");
    press("Blossom Walls");
    look("palace_floors");

    // The time for editing is over at the court, so the first Save must change nothing there. The
    // second one succeeds with the same changes, which the client therefore has to keep.
    court().block("Love").set("EditEnd", 0);
    press("Save");
    EXPECT_EQ(lastToast(), "You have been away too long.");
    EXPECT_EQ(savedPiece(teaTable)->corner, (love::Spot{5, 5}));
    press("Save");
    EXPECT_EQ(timesSent(22046), 1);
    look("palace_saved");
    EXPECT_EQ(savedPiece(teaTable)->corner, (love::Spot{7, 7}));
    EXPECT_TRUE(savedPiece(teaTable)->isTurned);
    EXPECT_TRUE(savedPiece(fan) && savedPiece(jadeTiles));
    EXPECT_FALSE(savedPiece(pine));
    EXPECT_EQ(std::ranges::count(saved().pieces(), chair, &love::Piece::furnitureId), 3);
    // Compares the client's own room with the stored one, so both have to agree on every piece and
    // not just on those named above.
    EXPECT_TRUE(saved().layout().sameContent(love::roomOfPalace().layout()));
    EXPECT_TRUE(sees("King Arran"));
}

TEST_F(PalaceRoomTest, TheStoreKeepsItsOrderAndGivesWhatTheFingerTakesOutOfItsList) {
    goHome();
    press("Furnish");
    // Both places are noted before the drag, because the lantern's card must be found at the same
    // point afterwards.
    const Point card = cardOf("Mountain Screen"), below = cardOf("Standing Lantern");
    // The finger first moves up and down as if to scroll, then leaves the list sideways; the
    // screen must still come along into the room.
    hold(card, {{card.x, card.y - 30}, {card.x, card.y}, {card.x - 250, card.y}, cell(3, 9)});
    letGo(cell(3, 9));
    EXPECT_EQ(cardOf("Standing Lantern"), below) << "though no more screens are left";
    press("Bookshelf");
    look("palace_beside_store");
    press("Save");
    constexpr int screen = 6, bookshelf = 24;
    EXPECT_TRUE(savedPiece(screen));
    // Pressed instead of dragged, the bookshelf gets its place from the client, and that must be
    // in the part of the room beyond column 7.
    EXPECT_GT(savedPiece(bookshelf)->corner.x, 7);
}

TEST_F(PalaceRoomTest, WhatIsNotSavedIsGivenUpOnlyAfterAQuestion) {
    goHome();
    press("Furnish");
    press("Cancel");
    // Leaving the workshop sends 22046 even without changes, so that the count goes up without a
    // question being asked.
    EXPECT_EQ(timesSent(22046), 1) << "nothing was changed";
    press("Furnish");
    // One sign of life every 30 seconds makes 3 in 95 seconds.
    passTime(95000);
    EXPECT_EQ(timesSent(22047), 3);
    drag(cell(6, 6), cell(8, 8));
    back();
    // This Cancel answers the question and returns to the furnishing, so the count stays at 1
    // until the second question is met with OK.
    press("Cancel");
    EXPECT_EQ(timesSent(22046), 1);
    back();
    press("OK");
    EXPECT_EQ(timesSent(22046), 2);
    EXPECT_EQ(savedPiece(teaTable)->corner, (love::Spot{5, 5}));
    expectCleanVisits("Romance", {"Palace", "Enter", "Furnish", "Rosewood Chair", "Turn", "Save", "Household"});
}

TEST_F(PalaceRoomTest, AVisitorSeesTheRoomAndHearsItsOwners) {
    goHome();
    press("Household");
    press("Visit Others");
    press("Regent Mio", "Visit");
    look("palace_visit");
    passTime(3000);
    picture("palace_greeting");
    EXPECT_TRUE(sees("Hall of Cranes"));
    EXPECT_TRUE(sees("Do sit down. The tea is ready."));
    EXPECT_FALSE(sees("Furnish"));
    press("Speak");
    type("A fine hall!");
    press("OK");
    passTime(100);
    EXPECT_TRUE(sees("A fine hall!"));
    passTime(1600);
    picture("palace_talk");
    // The owner has three possible replies, and any one of them will do.
    EXPECT_TRUE(sees("Quite so.") || sees("Well said, Your Majesty!") || sees("I shall tell my ministers."));
    passTime(30000);
    EXPECT_EQ(sent(22049)["ElementId"], "e1") << "or the palace forgets him";
}

TEST_F(PalaceRoomTest, WhoHasLeftWhenHisPalaceAnswersHearsNothingOfIt) {
    visit("Romance");
    press("Palace");
    press("Build");
    press("OK");
    // Noted after the building and before entering, as the state to which the groups have to
    // return.
    const std::set<std::string> groups = pushMod().joined();
    disturbRequests([](int action, const Value&) { return action == 22042 ? Fault::late : Fault::none; }, 1000);
    press("Enter");
    backToPalace();
    // Longer than the delay of 1000, so the answer has arrived by now and found him gone.
    passTime(2000);
    EXPECT_TRUE(isAtPalace());
    EXPECT_EQ(pushMod().joined(), groups);
}

TEST_F(PalaceRoomTest, WhoLeavesOnABadLineHearsNoMoreOfThePalace) {
    visit("Romance");
    const std::set<std::string> groups = pushMod().joined();
    goHome();
    EXPECT_NE(pushMod().joined(), groups);
    // The request made on leaving gets no answer, so the groups must be given up without waiting
    // for one; no time passes before the check.
    disturbRequests([](int action, const Value&) { return action == 22044 ? Fault::lost : Fault::none; }, 0);
    backToPalace();
    EXPECT_EQ(pushMod().joined(), groups);
}
