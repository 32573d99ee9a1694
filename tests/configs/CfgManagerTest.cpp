/*
 * Checks how configuration tables are put together from files, the overlays in the switches and
 * the sex of the role. The fixture moves the resources into the test's own documents folder, so
 * the manager finds just the small tables that write() puts there. The tests then change switches
 * or play a login and compare what the manager returns. Faulty tables have to come back empty and
 * leave a message in the reports.
 */
#include "configs/CfgManager.h"

#include "ClientTest.h"
#include "engine/files.h"
#include "modules/session/data/DataMod.h"
#include "runtime/Switches.h"

namespace {
class CfgManagerTest : public ClientTest {
protected:
    CfgManagerTest() { files::setRoot(Folder::resources, documents / "resources"); }

    void write(const std::string& table, const char* content) {
        files::write(Folder::documents, "resources/" + table + ".json", content);
    }
    void playAs(int sex) {
        // The role's data goes in before the events, so that whoever reads the sex on them finds
        // the new one.
        dataMod().init({{"RoleData", {{"TbRole", {{"Sex", sex}}}}}});
        eventManager().dispatchEvent("__login_reset");
        eventManager().dispatchEvent("__login_update_cfg_sex");
    }
};
}

TEST_F(CfgManagerTest, AnEditionChangesTablesButSharesNothingWithThem) {
    const char* overlay = R"({"A": {"B": 1}, "List": [9]})";
    write("configs/deep", R"({"A": {"C": 2}, "D": 3, "List": [1, 2]})");
    write("configs/flat", R"({"A": {"C": 2}, "D": 3, "List": [1, 2]})");
    switches().i18n = {{"MINISTER_CONCUBINE_DIFFERENT_ENVSET", {{"deep", Value::parse(overlay)}}},
        {"MINISTER_CONCUBINE_PLOT", {{"flat", Value::parse(overlay)}}}};
    // The first overlay is merged at depth: A keeps C beside the new B, and the list is merged by
    // position, so [9] over [1, 2] gives [9, 2]. The second replaces whole top-level entries, so C
    // and the 2 are gone. D is in neither overlay and stays.
    EXPECT_TRUE(same(cfgManager()["deep"], R"({"A": {"B": 1, "C": 2}, "D": 3, "List": [9, 2]})"));
    EXPECT_TRUE(same(cfgManager()["flat"], R"({"A": {"B": 1}, "D": 3, "List": [9]})"));
    // Tables are handed out by reference. Had an overlay's own A been put into the result, this 5
    // would show up in the switches.
    for (const char* table : {"deep", "flat"}) cfgManager()[table]["A"].set("B", 5);
    EXPECT_TRUE(same(switches().i18n["MINISTER_CONCUBINE_DIFFERENT_ENVSET"]["deep"], overlay));
    EXPECT_TRUE(same(switches().i18n["MINISTER_CONCUBINE_PLOT"]["flat"], overlay));
}

TEST_F(CfgManagerTest, InRussianARoleReadsTheTablesOfHerOrHisSex) {
    // A woman's table comes from configs0 if it is listed here and has a file there. So "other"
    // and ROLE stay his although configs0 has them, and "lost" stays his because configs0 lacks
    // it.
    write("configs/replaceTableList", R"({"story": true, "lost": true, "contents": {"TIPS": true}})");
    for (const char* table : {"story", "other", "lost", "contents/TIPS", "contents/ROLE"}) {
        write(std::string("configs/") + table, R"({"Of": "him"})");
        if (table != std::string("lost")) write(std::string("configs0/") + table, R"({"Of": "her"})");
    }
    switches().i18n = {{"MINISTER_CONCUBINE_PLOT", {{"story", {{"Edition", 1}}}}}};
    const auto read = [] {
        std::string all;
        for (const char* table : {"story", "other", "lost"}) all += cfgManager()[table]["Of"].text() + " ";
        for (const char* table : {"TIPS", "ROLE"}) all += cfgManager().contents(table)["Of"].text() + " ";
        // The overlay has to lie on the story table whichever folder that came from.
        EXPECT_EQ(cfgManager()["story"]["Edition"], 1);
        return all;
    };
    const struct {
        const char* language;
        bool isRelease;
        const char *ofWoman, *ofMan;
    } cases[] = {
        {"ru-ru", true, "her him him her him ", "him him him him him "},
        {"ru-ru", false, "him him him him him ", "him him him him him "},
        {"en", true, "him him him him him ", "him him him him him "},
    };
    for (const auto& [language, isRelease, ofWoman, ofMan] : cases) {
        registry::unload();
        switches().LANGUAGE = "en";
        cfgManager()["other"];    // the start asks before it knows the language
        switches().LANGUAGE = language;
        switches().BUILDVER = isRelease;
        EXPECT_EQ(read(), ofMan) << "before a login";
        playAs(0);
        EXPECT_EQ(read(), ofWoman) << language << isRelease;
        // Going back to a man shows that tables read for the woman do not outlive the next login.
        playAs(1);
        EXPECT_EQ(read(), ofMan) << language << isRelease;
    }
}

TEST_F(CfgManagerTest, ABrokenTableIsEmptyAndToldOfOnceWithItsPlace) {
    write("configs/broken", "{\"A\": 1,\n  \"B\": }");
    for (int i = 0; i < 2; i++) {
        EXPECT_EQ(cfgManager()["broken"].size(), 0);
        EXPECT_EQ(cfgManager()["missing"].size(), 0);
    }
    ASSERT_EQ(reports.size(), 2u);
    // The place is line and column, both counted from 1: on the second line the closing brace,
    // found where a value is due, is the eighth character.
    EXPECT_TRUE(reports[0].starts_with("configs/broken.json:2:8: ")) << reports[0];
    EXPECT_EQ(reports[1], "configs/missing.json: no such table");
    reports.clear();
}
