/*
 * Drives the login scene from the choice of a server to the making of a role and the way into the
 * game. Servers come from hooks of sdkManager that offerServers replaces, and the player's own
 * servers come from archiveMod's local data or from a small web service run inside the test. Game
 * requests are answered by hand with answer(), in the order in which the client makes them. What
 * is checked is the chosen server, the scene reached and the texts shown.
 */
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "engine/Http.h"
#include "engine/Keyboard.h"
#include "engine/LocalServer.h"
#include "engine/display/Stage.h"
#include "engine/display/TextField.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/login/LoginMod.h"
#include "runtime/Switches.h"
#include "scene/SceneManager.h"
#include "sdkManager/SdkManager.h"
#include "tools/displayNames.h"
#include "ui/Finger.h"
#include "ui/shown.h"

namespace {
// Keeps the choice of server in one field that both getServerId and setServerId use, so a tap in
// the scene can be read back from selected.
class LoginSceneTest : public ClientTest {
protected:
    // Numbered from 1, the older ones full.
    void offerServers(int count) {
        // getServerInfo uses the id itself as the key, so the servers have to be pushed in order
        // from 1 without gaps.
        const Value servers = Value::table();
        // With 120 servers, 1 to 119 get state 3 and 120 gets state 1. Server 9 lists 905 as
        // merged into it, which needs a count of at least 9.
        for (int i = 1; i <= count; i++)
            servers.push({{"id", std::to_string(i)}, {"name", "S" + std::to_string(i)}, {"state", i < count ? 3 : 1},
                {"mergeIds", i == 9 ? "[905]" : "[]"}});
        sdkManager().getRoute = [=] { return Value{{"Root", {{"servers", servers}}}}; };
        // Without an id the lookup falls back on the server selected at that moment.
        sdkManager().getServerInfo = [=](const Value& id) {
            return servers[(id ? id : sdkManager().getServerId()).integer()];
        };
        sdkManager().getServerId = [this] { return selected; };
        sdkManager().setServerId = [this](const Value& id) { selected = id; };
    }

    Value selected = "1";
};
}

TEST_F(LoginSceneTest, ServersAreChosenFromTheNewestOrFromThePlayersOwn) {
    offerServers(120);
    const std::string user = sdkManager().getUserId().text();
    // Both entries belong to this user. The first one, 7, becomes the selection, and 905 has to
    // appear as S9 because server 9 lists it in mergeIds.
    archiveMod().getLocalData().set(
        "servers", Value::list({Value::list({user, "7", "Ann", 1001}), Value::list({user, "905", "Ann", 1001})}));
    sceneManager().goTo("scene.login.loginScene");
    EXPECT_EQ(selected, "7") << "where the player was last";
    EXPECT_TRUE(isShown("S7") && isShown("S9")) << "the older server is a part of this one now";
    EXPECT_FALSE(isShown("S120"));
    // The tab holds the newest 50 servers, 71 to 120; until it is tapped the player's own are
    // listed.
    tapText("71 – 120");
    passTime(200);
    tapText("S120");
    EXPECT_EQ(selected, "120");
    EXPECT_EQ(timesShown("S120"), 2) << "in the list and above the way in";
}

TEST_F(LoginSceneTest, NeighboursAreNamedInRankingsButNotOffered) {
    EXPECT_EQ(getServerName(2), "S2 Jade Terrace");
    sceneManager().goTo("scene.login.loginScene");
    EXPECT_TRUE(isShown("S1 Practice"));
    EXPECT_FALSE(isShown("S2 Jade Terrace"));
}

TEST_F(LoginSceneTest, ALateAnswerSelectsNoOtherServerThanThePlayerHas) {
    offerServers(3);
    switches().i18n.set("MULTIPLE_REGIONS", true);
    // The list travels as JSON text inside the JSON answer, so data is a string and not an object.
    const std::string own = Value(R"({"ServerIdList": ["1"]})").text();
    LocalWeb service([&](const std::string&, const std::string&) {
        return LocalWeb::page(Value({{"data", own}}).json());
    });
    sdkManager().getRcentUrl = [&] { return Value(service.address()); };
    struct {
        const char* pressed;
        const char* selected;
    } cases[] = {{"Recent", "1"}, {"S2", "2"}, {"Enter the court", "3"}};
    // Every case starts with server 3 selected. The service names server 1, which may be taken
    // over only by the tap on Recent; a tap on S2 must leave 2, and entering must leave 3.
    for (const auto& row : cases) {
        SCOPED_TRACE(row.selected);
        // Drops the modules of the case before, and the next line empties the saved servers, so
        // that only the service can name server 1.
        registry::unload();
        archiveMod().getLocalData().set("servers", {});
        selected = "3";
        sceneManager().goTo("scene.login.loginScene");
        EXPECT_TRUE(isShown("S3")) << "nobody has to wait for the list";
        tapText(row.pressed);
        // The service answers only when served in here, after the tap, and that is what makes the
        // answer late. The wait ends when no request is under way.
        passFramesUntil([&] {
            service.serve();
            return http().isIdle();
        });
        EXPECT_EQ(selected, row.selected);
        EXPECT_FALSE(isShown("You haven't played on any server yet."));
    }
}

TEST_F(LoginSceneTest, WhoCannotMakeARoleHereChoosesAnotherServer) {
    // The way back is taken twice, to show that the login can be repeated after the role scene was
    // left.
    for (int server = 1; server <= 2; server++) {
        sceneManager().goTo("scene.login.loginScene");
        tapText("Enter the court");
        answer(9999, {{"code", 0}});
        answer(10002, {{"Stat", -1}});
        ASSERT_EQ(sceneManager().current(), "scene.login.createRoleScene");
        tapAt(48, 48);
        passTime(200);
        EXPECT_EQ(sceneManager().current(), "scene.login.loginScene");
    }
}

TEST_F(LoginSceneTest, AnAccountWithoutARoleMakesOne) {
    sceneManager().goTo("scene.login.loginScene");
    tapText("Enter the court");
    answer(9999, {{"code", 0}});
    answer(10002, {{"Stat", -1}});
    EXPECT_EQ(sceneManager().current(), "scene.login.createRoleScene");
    picture("create_role");
    tapText("Begin your reign");
    EXPECT_EQ(toasts().size(), 1u) << "a name is missing";
    tapText("Random");
    EXPECT_NE(shown<TextField>().front()->text(), "");
    const auto field = shown<TextField>().front();
    field->setText("");
    field->edit();
    // The 43 letters must be cut to 16 while typing; the field is emptied first so that the random
    // name does not count towards them.
    keyboard().type(std::string(43, 'A'));
    EXPECT_EQ(field->text(), std::string(16, 'A')) << "no server takes more";
    keyboard().close();
    field->setText("Ann");
    tapText("Empress");
    tapAt(883, 280);    // the third face
    picture("create_role_woman");
    tapText("Begin your reign");
    // answer() hands back the request it answers, and three of its fields are compared below.
    const Value sent = answer(10000, {{"Stat", 0}, {"Rid", 7}, {"SysTime", "2026-05-01 12:00:00"}});
    EXPECT_TRUE(same(Value{{"NickName", sent["NickName"]}, {"Sex", sent["Sex"]}, {"HeadId", sent["HeadId"]}},
        R"({"NickName": "Ann", "Sex": 0, "HeadId": 6})"));
    // Both answers are needed after the role is made before the scene changes to the map.
    answer(10003, {{"Stat", 0}});
    answer(10004, {{"Stat", 0}});
    passTime(50);
    EXPECT_EQ(sceneManager().current(), "scene.placeMap.placeMapScene");
}
