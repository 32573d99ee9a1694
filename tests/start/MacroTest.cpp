/*
 * Checks how setSwitches() turns a macro.json into the global switches(). start() writes the text
 * into the documents folder, makes that the resources folder too, then has the switches set anew.
 */
#include "start/macro.h"

#include "ClientTest.h"
#include "engine/Window.h"
#include "engine/files.h"
#include "runtime/Switches.h"

namespace {
class MacroTest : public ClientTest {
protected:
    void start(const char* macro) {
        // Both tests call start() twice in a loop, so values of the first pass must not show in
        // the second.
        switches() = {};
        files::write(Folder::documents, "macro.json", macro);
        files::setRoot(Folder::resources, documents);
        setSwitches();
    }
};
}

TEST_F(MacroTest, AReleaseHasNoDevelopmentSwitches) {
    for (bool isRelease : {false, true}) {
        start(
            isRelease
                ? R"({"DEBUG_CFG": {"USE_BACK_BTN": true, "USE_GAME_CONTENT_SWITCH": true, "BUILD_DEBUG": true}})"
                : R"({"BUILDVER": false, "LANGUAGE": "es-es", "OUT_TEST": true, "DEBUG_CFG": {"USE_BACK_BTN": true}})");
        EXPECT_EQ(switches().DEBUG_CFG.USE_BACK_BTN, !isRelease);
        EXPECT_EQ(switches().DEBUG_CFG.BUILD_DEBUG, isRelease);
        // The release text does ask for this one, and it still comes out false.
        EXPECT_FALSE(switches().DEBUG_CFG.USE_GAME_CONTENT_SWITCH);
        EXPECT_EQ(switches().LAZY_LOAD, isRelease);
        EXPECT_EQ(switches().LANGUAGE, isRelease ? "en" : "es-es");
        EXPECT_EQ(switches().UPDATER.VERSION, isRelease ? "3.8" : "3.8-test");
    }
}

TEST_F(MacroTest, AWindowOfTheShapeOfATallPhoneIsPlayedToItsEdges) {
    // 1344 by 640 is exactly 2.1 and not yet tall; one unit more is.
    for (const auto& [width, isTall] : {std::pair{1344, false}, {1345, true}}) {
        window().open(Window::Kind::offscreen, width, 640);
        start("{}");
        EXPECT_EQ(switches().IS_IPHONEX, isTall) << width;
    }
}
