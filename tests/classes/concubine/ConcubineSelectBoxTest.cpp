/*
 * Opens the box in which a consort is chosen and checks who is chosen first, what is shown of her
 * and what the listeners are told. `Picker` writes each update of its panel into `told` as an id,
 * and each press of the button as "!" and an id. The string belongs to the fixture, so it can
 * still be read after the box has closed.
 */
#include "classes/concubine/selectBox/ConcubineSelectBox.h"

#include "ClientTest.h"
#include "modules/family/harem/HaremMod.h"
#include "ui/Finger.h"
#include "ui/shown.h"

namespace {
class Picker : public ConcubineSelectBox {
public:
    // Called in the body, when `told` is bound and virtual calls reach the functions of this
    // class.
    explicit Picker(std::string& log) : ConcubineSelectBox({}), told(log) { createBox({}); }

private:
    struct Panel : InfoGroup {
        explicit Panel(std::string& log) : told(log) {}
        void update(const Value& id) override { told += id.text(); }
        std::string& told;
    };
    std::shared_ptr<InfoGroup> createInfoGroup() override {
        auto panel = std::make_shared<Panel>(told);
        panel->insert(createBoxBtn(
            {.label = "Take", .listener = [this](const Value& id) { told += "!" + id.text(); }, .closFlag = true}));
        return panel;
    }

    std::string& told;
};

class ConcubineSelectBoxTest : public ClientTest {
protected:
    ConcubineSelectBoxTest() {
        login(Value::parse(
            R"({"TbConcubine": [{"CfgId": 3, "Title": 1, "TitleExp": 1200, "Special": 1, "Attribute": [5, 6, 7, 8]},
            {"CfgId": 9, "Title": 2, "TitleExp": 4000}, {"CfgId": 1, "Title": 1}]})"));
        setTable("TcConcubine", R"([{"Id": 1, "Name": "An"}, {"Id": 3, "Name": "Bo"}, {"Id": 9, "Name": "Ci"}])");
        setTable("TcConcubineTitle", R"([{"Id": 1}, {"Id": 2, "NeedTitleExp": 3000}])");
        setTable("TcConcubineSpecial", R"([{"Id": 1, "SpecialAdd": [0.1, 0, 0, 0]}])");
    }
    std::shared_ptr<Picker> open() {
        auto picker = openView<Picker>(told);
        passTime(200);
        return picker;
    }

    std::string told;
};
}

TEST_F(ConcubineSelectBoxTest, TheHighestTitleIsChosenFirstAndEachChoiceIsToldOnce) {
    const auto picker = open();
    EXPECT_EQ(timesShown("/Max"), 1);
    // The order is 9 with title 2, then 1 and 3 with title 1.
    EXPECT_EQ(haremMod().getHaremConcubineIndex(1), 2) << "equal titles by id";
    tapText("Bo");
    tapAt(432, 172);    // her card again
    EXPECT_EQ(timesShown("/3,000"), 1);
    EXPECT_EQ(timesShown("10%"), 1);
    // Of the four values in `SpecialAdd` only the first, 0.1, is not zero.
    EXPECT_EQ(timesShown("None"), 3);
    EXPECT_EQ(timesShown("Business"), 1);
    EXPECT_EQ(timesShown("Politics"), 0);
    tapText("Take");
    passTime(1);
    // 9 was chosen at the start and 3 by the first tap. The second tap on her adds nothing.
    EXPECT_EQ(told, "93!3");
    EXPECT_FALSE(picker->isOpen());
}

TEST_F(ConcubineSelectBoxTest, AGiftsGainIsShownAndNeverOnAnotherConsort) {
    const auto picker = open();
    tapText("Bo");
    // Bo had 1200 and 6 before, so the gains are 300 and 20.
    haremMod().getConcubineInfo(3).merge({{"TitleExp", 1500}, {"Attribute", Value::list({5, 26, 7, 8})}});
    picker->progressEffect(3);
    EXPECT_EQ(timesShown("+300") + timesShown("+20"), 2);
    // Chosen while Bo's effect still runs, which must not write into the numbers of Ci.
    tapText("Ci");
    passTime(1500);
    EXPECT_EQ(timesShown("4,000"), 1);
}

TEST_F(ConcubineSelectBoxTest, WithoutConsortsNobodyIsChosen) {
    login();
    open()->updateBox();
    EXPECT_EQ(told, "");
}

TEST_F(ConcubineSelectBoxTest, NothingIsLeftOfIt) {
    // Goes through a whole life of the box, with time at the end for the closing.
    expectNothingLeft([this] {
        open()->showBoxMaid(1);
        tapText("Bo");
        tapText("Take");
        passTime(1);
    });
}
