/*
 * Opens a box with seven pots and checks where they stand, when the panel hears of a choice and
 * which button closes the box. `SevenPots` supplies the pots and gives the box a panel that the
 * test can read, where `Shown` lists the ids it was told. `open` sets the jackpot before the box
 * exists and lets time pass once it is filled.
 */
#include "classes/costume/selectBox/CostumeSelectBox.h"
#include "ClientTest.h"
#include "modules/expeditions/naadam/NaadamMysteryMod.h"
#include "ui/Finger.h"
#include "ui/shown.h"

namespace {
class Shown : public CostumeBaseInfo {
public:
    void updateBaseInfo(const Value& potId, const Value&) override { pots.push_back(potId.integer()); }
    std::vector<std::int64_t> pots;
};

// The last of them has no costume.
class SevenPots : public CostumeSelectBox {
public:
    std::vector<Pot> getCostumeList() const override {
        std::vector<Pot> pots;
        for (int id = 1; id < 7; id++)
            pots.push_back({id, {{"CostumeType", 2}, {"Name", "Pot " + std::to_string(id)}}});
        pots.push_back({7, Value::table()});
        return pots;
    }
    std::shared_ptr<CostumeBaseInfo> createCostumeBaseInfo() override { return panel; }
    // Nothing is locked here: the call comes for each icon and serves to note its place.
    void setIconLock(PotIcon& icon, bool) override { places.push_back({icon.x, icon.y}); }

    const std::shared_ptr<Shown> panel = std::make_shared<Shown>();
    std::vector<std::pair<float, float>> places;
};

class CostumeSelectBoxTest : public ClientTest {
protected:
    std::shared_ptr<SevenPots> open() {
        login();
        NaadamMysteryMod::setNaadamJackpotId(2);
        const auto picker = openView<SevenPots>();
        picker->createBox();
        passTime(300);
        return picker;
    }
    static void press(const std::string& text) {
        tapText(text);
        passTime(300);
    }
};
}

TEST_F(CostumeSelectBoxTest, PotsStandInRowsOfThreeAndEachIsSelectedOnce) {
    const auto picker = open();
    EXPECT_EQ(picker->places[2], std::pair(350.f, 95.f));
    // Index 6 is the first in the third row: two rows further down, 95 + 2 * 185 = 465, and back
    // at x 90.
    EXPECT_EQ(picker->places[6], std::pair(90.f, 465.f));
    EXPECT_EQ(timesShown("意气风发1"), 1);
    EXPECT_TRUE(picker->panel->infoGroup->isVisible);
    press("Pot 2");
    press("Pot 2");
    EXPECT_FALSE(picker->panel->infoGroup->isVisible) << "it is the player's jackpot";
    picker->updateBox();
    // 1 is chosen at the start, the second press on Pot 2 is not told, and `updateBox` tells the
    // current pot again.
    EXPECT_EQ(picker->panel->pots, (std::vector<std::int64_t>{1, 2, 2}));
}

TEST_F(CostumeSelectBoxTest, OnlyAButtonThatIsHeardClosesIt) {
    const auto picker = open();
    Value chosen;
    const auto idle = picker->createBoxBtn({.label = "Idle", .closFlag = true});
    // Moved so that it does not lie over the other button.
    idle->y = -70;
    picker->panel->insert(idle);
    picker->panel->insert(
        picker->createBoxBtn({.label = "Take", .listener = [&](Value pot) { chosen = pot; }, .closFlag = true}));
    press("Idle");
    // `closFlag` alone does not close the box, as this button has no listener.
    EXPECT_TRUE(picker->isOpen());
    press("Pot 5");
    press("Take");
    EXPECT_TRUE(chosen == 5 && !picker->isOpen());
}
