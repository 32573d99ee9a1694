/*
 * Tests the room where ministers are given equipment, from the preview to the server's record and
 * the national power. Pieces are first only tried on; Confirm sends the change, and the tests then
 * ask the ministers and the equipment separately who wears what. Helpers open the room by a new
 * login, choose a minister and read those two records.
 */
#include "PracticeTest.h"
#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "modules/ministers/equip/EquipMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/role/RoleMod.h"
#include "scene/SceneManager.h"
#include "ui/shown.h"
#include "value/lists.h"

#include <algorithm>

namespace {
// The room opens with minister 12, and 36 is the one chosen as Wen Kai.
constexpr int strongest = 12, second = 36;

class MinisterSceneTest : public PracticeTest {
protected:
    // enter() logs in anew, so a second call within a test shows what the server has kept.
    void openRoom() {
        enter();
        press("Ministers");
        press("Equipment Room");
    }
    // The helpers are static so that the walk in LeavesNothingBehind, a lambda that captures
    // nothing, can call them.
    static void press(const std::string& text) {
        tapText(text);
        passTime(300);
    }
    static void choose(const std::string& name) {
        for (const std::string& text : {std::string("Choose Minister"), name, std::string("Choose")}) press(text);
    }
    static void leave() {
        tapAt(1092, 32);
        passTime(300);
    }
    // The keys are places in the order they were filled, not types: the Chancellor's Seal stands
    // at 2 when it is put on second, though it is a fourth type beside helm, robe and pendant.
    static Value worn(int ministerId) { return ministerMod().getMinisterInfo(ministerId)["EquipmentDict"]; }
    static Value wearerOf(const char* uid) { return equipMod().getRoleEquipInfoWithUid(uid)["MinisterId"]; }
    static std::int64_t power() { return roleMod().getIndicators("Comprehensive"); }
};
}

TEST_F(MinisterSceneTest, WhatThePreviewPromisesReachesTheNationalPowerAndTheNextLogin) {
    openRoom();
    const std::int64_t before = power();
    press("Choose Minister");
    press("Wen Kai");
    picture("wearer_picker");
    press("Choose");
    press("Azure Dragon Helm");
    press("Chancellor's Seal");
    picture("equipment_room");
    EXPECT_TRUE(isShown("+1,525"));
    // The preview shows the gain, but the power must not move before Confirm.
    EXPECT_EQ(power(), before);

    press("Confirm");
    EXPECT_EQ(power(), before + 1525);
    EXPECT_TRUE(same(worn(second), R"({"1":"e1","2":"e4"})"));
    EXPECT_EQ(wearerOf("e1"), second);
    EXPECT_TRUE(isShown("Changes left today: 19"));

    openRoom();
    EXPECT_EQ(power(), before + 1525);
    choose("Wen Kai");
    // Pressing a piece that is worn takes it off, so the same two presses now promise the loss of
    // what they gained.
    press("Azure Dragon Helm");
    press("Chancellor's Seal");
    EXPECT_TRUE(isShown("-1,525"));
    press("Confirm");
    EXPECT_EQ(power(), before);
    EXPECT_EQ(wearerOf("e1"), 0);
}

TEST_F(MinisterSceneTest, TheChosenBackgroundStandsBehindTheMinister) {
    findRecord(court().block("TbMinister"), {{"Id", strongest}}).set("BackgroundId", 2);
    openRoom();
    std::vector<std::shared_ptr<Image>> images;
    collect<Image>(stage().whole(), images);
    EXPECT_TRUE(std::ranges::any_of(images, [](const auto& image) { return image->picture().file == "moon_2"; }));
}

TEST_F(MinisterSceneTest, APieceTakesThePlaceOfItsTypeAndAFourthTypeFindsNone) {
    openRoom();
    // Helm, brocade and pendant fill the three places, so the seal finds none and brings the
    // toast.
    for (const char* piece : {"Azure Dragon Helm", "Crane Brocade", "Azure Dragon Pendant", "Chancellor's Seal"})
        press(piece);
    EXPECT_EQ(toasts(), std::vector<std::string>{"Take a piece off first."});
    // The robe is of the brocade's type and takes its place at 2. It needs no free place, and the
    // brocade, e5, is left without a wearer.
    press("Azure Dragon Robe");
    press("Confirm");
    EXPECT_TRUE(same(worn(strongest), R"({"1":"e1","2":"e2","3":"e3"})"));
    EXPECT_EQ(wearerOf("e5"), 0);
}

TEST_F(MinisterSceneTest, WhatWasOnlyTriedOnOrRefusedIsFreeForAnother) {
    court().block("Equipment").set("RemainReplaceEquipmentTimes", 0);
    openRoom();
    press("Azure Dragon Helm");
    press("Confirm");
    EXPECT_EQ(toasts(), std::vector<std::string>{"No more changes today."});
    EXPECT_EQ(wearerOf("e1"), 0);

    court().block("Equipment").set("RemainReplaceEquipmentTimes", 1);
    // The helm was tried on the first minister and refused; if the client still held it as his,
    // Wen Kai could not get it.
    choose("Wen Kai");
    press("Azure Dragon Helm");
    press("Confirm");
    EXPECT_EQ(wearerOf("e1"), second);
    EXPECT_FALSE(worn(strongest));
}

TEST_F(MinisterSceneTest, APieceIsWornThoughTheRoomWasLeftBeforeTheReply) {
    openRoom();
    press("Azure Dragon Helm");
    // tapText() lets no time pass, unlike press(), so the room is left before the reply arrives.
    tapText("Confirm");
    sceneManager().back();
    passTime(300);
    EXPECT_EQ(wearerOf("e1"), strongest);
}

TEST_F(MinisterSceneTest, AMinisterInAFightCannotBeChosen) {
    // Only the ministers 1 and 2 stay free, which gives the 2 of 40. Qin Shu is 12 and so cannot
    // be chosen.
    for (const Value& minister : court().block("TbMinister").items())
        if (minister["Id"].integer() > 2) minister.set("Status", 1);
    openRoom();
    choose("Qin Shu");
    EXPECT_TRUE(isShown("Ministers available: 2/40"));
}

TEST_F(MinisterSceneTest, WithoutMinistersTheRoomIsClosed) {
    court().block("TbMinister").clear();
    openRoom();
    EXPECT_TRUE(isShown("The equipment room is not open yet."));
    leave();
    EXPECT_EQ(sceneManager().current(), "scene.imperialAcademy.academyOverlay");
}

TEST_F(MinisterSceneTest, LeavesNothingBehind) {
    enter();
    // The walk must end where it began so that it can be repeated: one leave() closes the room and
    // the other the ministers' scene. The helm is only tried on, so the court stays unchanged.
    expectNothingLeft(
        [] {
            press("Ministers");
            press("Equipment Room");
            choose("Wen Kai");
            press("Azure Dragon Helm");
            leave();
            leave();
        },
        5);
}
