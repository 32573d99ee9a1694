/*
 * Runs the whole game from its start through updater, login and palace, with the practice server
 * in place of a real one. Time moves only through play(), and a listener gathers the names of the
 * scenes, so a test can compare the path taken with the expected one. Other tests restart the
 * game, damage its files, or start it anew with different switches and records to see which
 * language comes out.
 */
#include "start/game.h"

#include "ClientTest.h"
#include "configs/table.h"
#include "engine/Keyboard.h"
#include "engine/Loop.h"
#include "engine/display/Pictures.h"
#include "engine/display/Stage.h"
#include "engine/files.h"
#include "modules/activities/common/CommonMod.h"
#include "modules/session/login/LoginMod.h"
#include "practice/PracticeServer.h"
#include "runtime/Switches.h"
#include "scene/SceneManager.h"
#include "sdkManager/SdkManager.h"
#include "start/init.h"
#include "ui/Finger.h"
#include "ui/shown.h"
#include "ui/widgets/StackPopup.h"
#include "updater/PreArchiveMod.h"

namespace {
class GameTest : public ClientTest {
protected:
    GameTest() {
        sdkManager().distributeToGameServer = [](int action, Value fields, Reply answer) {
            practiceServer().request(action, fields, answer);
        };
        sdkManager().getSwitchLanguage = [] { return Value::list({"en"}); };
        eventManager().addEventListener("__scene", onScene);
    }

    static void play(double ms = 2000) {
        // Goes in steps of 10 ms: 2000 ms make 200 frames, and a rest counts as a full frame, so
        // 25 ms make three.
        for (constexpr double frame = 10; ms > 0; ms -= frame) loop().advance(frame);
    }
    // Empties the record as it returns it, so each check sees the scenes since the last one.
    std::string scenesSeen() { return std::exchange(scenes, {}); }

    std::string scenes;    // the last parts of their names
    Listener onScene{[this](const Value& change) {
        const std::string name = change["curScene"].text();
        // "scene.login.loginScene" becomes "loginScene ". A name without a dot stays whole, since
        // npos + 1 is 0.
        scenes += name.substr(name.rfind('.') + 1) + " ";
    }};
};
}

TEST_F(GameTest, APlayerComesFromTheStartToThePalace) {
    init();
    play();
    EXPECT_EQ(scenesSeen(), "sdkScene scene loginScene ");
    picture("login");
    tapText("Enter the court");
    play();
    EXPECT_EQ(scenesSeen(), "placeMapScene ");
    EXPECT_TRUE(loginMod().getLoginFlag());
    picture("main");
    loginMod().handleLogout();
    EXPECT_EQ(scenesSeen(), "loginScene ");
}

TEST_F(GameTest, TheLanguageOfTheStartGivesTextsPicturesAndEdition) {
    const struct {
        std::string language, enter, folder, price;
    } cases[] = {{"en", "Enter the court", "", "US$0"}, {"th-la", "เข้าสู่ราชสำนัก", "i18n/delete/th-la/", "US$0"},
        {"ru-ru", "Войти во дворец", "i18n/delete/ru-ru/", "0\u00a0US$"},
        {"vi-vn", "Vào triều", "i18n/delete/vi-vn/", "0\u00a0US$"}};
    // With no language assembled into the package the start does not choose one itself, so the one
    // set in the loop holds.
    switches().ASSEMBLE_PACKAGE = "";
    for (const auto& [language, enter, folder, price] : cases) {
        setLanguage(language);
        game::start();
        play();
        picture("login_" + language);
        EXPECT_EQ(timesShown(enter), 1) << language;
        const std::string seal = "assets/unpack/login/seal.png";
        EXPECT_EQ(pictures().fileOf(seal)->path, folder + seal);
        EXPECT_EQ(commonMod().getShowRechargeText(1, 1), price);
    }
}

TEST_F(GameTest, DamagedFilesAreNamedAndThePlayerStillComesIn) {
    const std::array damaged{"macro.json", "configs/contents/LOGIN.json", "configs/redDots.json", "skin/palette.json",
        "skin/1x/scene_night.png", "skin/1x/panel_tip.png"};
    std::filesystem::create_directories(documents);
    // The files are damaged in a copy, which leaves the resources that other tests read untouched.
    std::filesystem::copy("resources", documents / "resources", std::filesystem::copy_options::recursive);
    files::setRoot(Folder::resources, documents / "resources");
    for (const std::string file : damaged) files::write(Folder::documents, "resources/" + file, "{\n broken");
    init();
    play();
    picture();
    // Called directly instead of tapping the button, as the texts of the login are among the
    // damaged files.
    loginMod().handleLogin();
    play();
    picture();
    EXPECT_EQ(sceneManager().current(), "scene.placeMap.placeMapScene");
    // Exactly one report for each file: none would hide the damage, and more would mean that it is
    // reported again at every use.
    for (const std::string file : damaged)
        EXPECT_EQ(
            std::ranges::count_if(reports, [&](const std::string& line) { return line.find(file) != line.npos; }), 1)
            << file;
    reports.clear();
}

TEST_F(GameTest, OnlyAnUpdateOrACompleteRestartLoadsTheFeaturesAnew) {
    // Lives in the registry like a feature. If the registry is unloaded, the next module<Mark>()
    // makes a new one with isSet false, which shows that the features were loaded anew.
    struct Mark {
        bool isSet = false;
    };
    const struct {
        bool hasUpdate, isComplete, areLoadedAnew;
        const char* before;    // the login screen: resources that were checked are not checked again
    } cases[] = {{false, false, false, "scene.login.sdkScene"}, {true, false, true, "updater.scene"},
        {false, true, true, "updater.scene"}};
    init();
    play();
    for (const auto& [hasUpdate, isComplete, areLoadedAnew, before] : cases) {
        module<Mark>().isSet = true;
        switches().UPDATER.HOT = hasUpdate;
        game::reStart(isComplete);
        play();
        EXPECT_EQ(module<Mark>().isSet, !areLoadedAnew) << hasUpdate << isComplete;
        EXPECT_EQ(sceneManager().previous(), before) << hasUpdate << isComplete;
        EXPECT_EQ(sceneManager().current(), "scene.login.loginScene");
    }
}

TEST_F(GameTest, ARestartThatUnloadsLeavesNothingBehind) {
    init();
    play();
    expectNothingLeft([] {
        tapText("Enter the court");
        play(500);
        game::reStart(true);
        play();
    });
}

TEST_F(GameTest, AnAccountThatLogsOutMayLogInAgain) {
    SdkManager::Start publisher;
    // Keeps the callbacks without calling them, so the test itself plays the publisher and decides
    // when a login or logout arrives.
    sdkManager().init = [&](const SdkManager::Start& start) { publisher = start; };
    init();
    play();
    publisher.logoutCallback();    // before the features have loaded
    EXPECT_EQ(scenesSeen(), "sdkScene logoutScene ");
    tapText("Log in");
    play();
    publisher.loginCallback({{"isUpdate", true}});
    play();
    EXPECT_EQ(scenesSeen(), "sdkScene scene loginScene ");
    EXPECT_EQ(sceneManager().currentParams()["params"]["isUpdate"], true);
    publisher.logoutCallback();
    // Now the features are loaded, so the login scene follows at once, without frames in between
    // and without the updater.
    publisher.loginCallback({});
    EXPECT_EQ(scenesSeen(), "logoutScene loginScene ");
    EXPECT_EQ(publisher.getStackTrace("at a.cpp"), "at a.cpp");
    // A trace with a character outside ASCII is answered with an empty text.
    EXPECT_EQ(publisher.getStackTrace("at ä.cpp"), "");
}

TEST_F(GameTest, TheFirstRunChoosesTheLanguage) {
    // The publisher is told once, and the record remembers it, with a mark of its own for a new
    // SDK. In the third case only the old mark is there, so the new SDK is told "pt-pt"; in the
    // fifth both are there and nothing is told. A known language of the publisher goes before the
    // assembled one, but "../es" is no language and leaves "en". Without an assembled language the
    // publisher is neither told nor asked.
    const struct {
        const char *assembled, *record, *publisher;
        bool isNewSdk;
        const char *chosen, *used;    // what the publisher is told, and what he makes of it
    } cases[] = {
        {"en", "{}", "", false, "en", "en"},
        {"en", R"({"setLanguageStatus": "en"})", "es-es", false, "", "es-es"},
        {"en", R"({"setLanguageStatus": "en"})", "pt-pt", true, "pt-pt", "pt-pt"},
        {"en", R"({"setLanguageStatus": "en"})", "", true, "en", "en"},
        {"en", R"({"setLanguageStatus": "en", "newSdkSetLanguageStatus": "en"})", "es-es", true, "", "es-es"},
        {"en", R"({"setLanguageStatus": "en"})", "../es", false, "", "en"},
        {"", "{}", "es-es", false, "", "en"},
    };
    for (const auto& [assembled, record, publisher, isNewSdk, chosen, used] : cases) {
        // Drops what the case before has loaded, so that each one begins like a fresh program.
        registry::unload();
        switches().LANGUAGE = "en";
        switches().ASSEMBLE_PACKAGE = assembled;
        switches().NEW_SDK = isNewSdk;
        const Value saved = preArchiveMod().getLocalData();
        // The Value shares its data with the module, so clearing and merging here changes the
        // record that the start will read.
        saved.clear();
        saved.merge(Value::parse(record));
        std::string told;
        sdkManager().setLanguage = [&](const std::string& language) { told = language; };
        sdkManager().getLanguage = [known = std::string(publisher)] { return known.empty() ? Value() : Value(known); };
        game::start();
        play(700);
        EXPECT_EQ(told, chosen) << record;
        EXPECT_EQ(switches().LANGUAGE, used) << record;
    }
}

TEST_F(GameTest, TheFirstRunSpeaksTheDevicesLanguageWhereItCan) {
    // Copied into a string, because setenv may make the pointer from getenv invalid.
    const std::string before = std::getenv("LANG") ? std::getenv("LANG") : "";
    sdkManager().getSwitchLanguage = [] { return readTable("configs/sdk")["Languages"]; };
    // The language decides and not the country: pt_BR leads to "pt-pt" and th_TH to "th-la". An
    // encoding such as ".UTF-8" plays no part. French is not on offer and falls back to "en".
    for (const auto& [device, chosen] : {std::pair{"es_ES.UTF-8", "es-es"}, {"fr_FR.UTF-8", "en"},
             {"th_TH.UTF-8", "th-la"}, {"pt_BR", "pt-pt"}, {"ru_RU", "ru-ru"}, {"vi_VN", "vi-vn"}}) {
        setenv("LANG", device, 1);
        preArchiveMod().getLocalData().clear();
        game::start();
        play(700);
        EXPECT_EQ(switches().LANGUAGE, chosen);
        // Set back for the next device, since a language left in the switches would hold instead
        // of the device's own.
        switches().LANGUAGE = "en";
    }
    setenv("LANG", before.c_str(), 1);
}

TEST_F(GameTest, ALanguageWrittenIntoTheSwitchesHoldsAfterTheFirstRunToo) {
    // "th-la" comes twice: at the first run and again when a record exists. The two after it show
    // that a changed switch wins over that record.
    for (const char* written : {"th-la", "th-la", "es-es", "en"}) {
        switches().LANGUAGE = written;
        game::start();
        play(700);
        EXPECT_EQ(switches().LANGUAGE, written);
    }
}

TEST_F(GameTest, TheBackKeyClosesTheTopmostBox) {
    init();
    play();
    auto box = stackPopup().newPopup();
    stage().root()->insert(box);
    keyboard().press({.name = "back"});
    EXPECT_TRUE(box->isRemoved());
}

TEST_F(GameTest, AMaintenanceBuildSaysSoUntilItIsTouched) {
    switches().GM = true;
    game::start();
    play(700);
    loginMod().handleLogout();
    // The logout has changed the scene in the meantime, so the tap finds the notice only if it
    // outlives such a change.
    tapText("当前包为维护可进包");
    EXPECT_EQ(timesShown("当前包为维护可进包"), 0);
}
