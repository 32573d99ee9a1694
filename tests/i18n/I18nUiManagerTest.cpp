/*
 * Checks how layout values are read from a base table with a language's table laid over it, first
 * on small tables made here, then on the client's real ones for several switches.
 */
#include "i18n/I18nUiManager.h"
#include "ClientTest.h"
#include "debug/HotSwitchLang.h"
#include "runtime/Switches.h"

namespace {
using I18nUiManagerTest = ClientTest;

UiMetrics metrics(const char* base, const char* ofLanguage) {
    return UiMetrics(Value::parse(base), Value::parse(ofLanguage));
}
}

TEST_F(I18nUiManagerTest, ALanguageChangesSingleValuesWhole) {
    // Zero and a blank replace the base value, but false leaves 7 in place. A list is replaced as
    // a whole: [9], not [9, 2].
    const UiMetrics table = metrics(R"({"SIZE": 20, "X": 5, "Y": 7, "POS": [1, 2], "SPACE": ""})",
        R"({"X": 0, "Y": false, "POS": [9], "SPACE": " "})");
    EXPECT_EQ(table["SIZE"], 20);
    EXPECT_EQ(table["X"], 0);
    EXPECT_EQ(table["Y"], 7);
    EXPECT_TRUE(same(table["POS"], "[9]"));
    EXPECT_EQ(table["SPACE"], " ");
}

TEST_F(I18nUiManagerTest, OnlyALanguageWithATableOfItsOwnMissesKeysLoudly) {
    EXPECT_TRUE(metrics("{}", "null")["SIZE"].isNone());
    // The key has to be in the base: even a language that has SIZE itself throws.
    for (const char* ofLanguage : {"{}", R"({"SIZE": 14})"}) try {
            metrics("{}", ofLanguage)["SIZE"];
            ADD_FAILURE() << ofLanguage;
        } catch (const std::exception& error) { EXPECT_STREQ(error.what(), "SIZE i18n default config not found!!"); }
}

TEST_F(I18nUiManagerTest, EachLanguageReadsItsFolder) {
    const struct {
        const char* language;
        bool overseas;
        int height;
    } cases[] = {{"zh-cn", false, 50}, {"zh-cn", true, 56}, {"ko-kr", true, 56}};
    // A new manager for each case reads the switches just set.
    for (const auto& [language, overseas, height] : cases) {
        switches().LANGUAGE = language;
        switches().ISOVERSEASVS = overseas;
        EXPECT_EQ(I18nUiManager()["HAREM"]["SELECT_MAIN_BUILDING_ADD_PROS"]["height"], height) << language;
    }
}

TEST_F(I18nUiManagerTest, ADevelopersPickTakesEffectWithTheNextRead) {
    switches().DEBUG_CFG.USE_GAME_CONTENT_SWITCH = true;
    // The shared manager is asked throughout, so the pick and its end must both show without a
    // restart.
    const int own = int(i18nUiManager()["WEEKLYCARD"]["THEME_8_POSTER_TITLE_POSY"].integer());
    hotSwitchLang().setHotLanguage("th-la");
    EXPECT_EQ(i18nUiManager()["WEEKLYCARD"]["THEME_8_POSTER_TITLE_POSY"], 80);
    switches().DEBUG_CFG.USE_GAME_CONTENT_SWITCH = false;
    EXPECT_EQ(i18nUiManager()["WEEKLYCARD"]["THEME_8_POSTER_TITLE_POSY"], own);
}
