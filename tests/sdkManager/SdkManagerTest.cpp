/*
 * Checks what the SdkManager keeps on the device, namely device id, language and account key, and
 * how it reaches a server named in the settings. registry::unload() stands for a new start of the
 * program: what is read after it has to come from the files. Two tests build a second SdkManager
 * from settings written for them, and the last one logs in with it against a small web server.
 */
#include "sdkManager/SdkManager.h"
#include "ClientTest.h"
#include "engine/LocalServer.h"
#include "engine/files.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/login/LoginMod.h"
#include "runtime/Runtime.h"
#include "ui/Finger.h"

namespace {
using SdkManagerTest = ClientTest;
}

TEST_F(SdkManagerTest, TheDeviceIsKnownAgain) {
    const Value id = sdkManager().getDeviceId();
    EXPECT_EQ(id.text().size(), 32u);
    sdkManager().setLanguage("fr-fr");
    registry::unload();
    EXPECT_EQ(sdkManager().getDeviceId(), id);
    EXPECT_EQ(sdkManager().getLanguage(), "fr-fr");
    registry::unload();
    // The id outlives this damage because it also stands in device.id, a file of its own.
    files::write(Folder::documents, "gLocalConfig.data", "damaged");
    EXPECT_EQ(sdkManager().getDeviceId(), id) << "or the player would get another account";
    reports.clear();
    registry::unload();
    // With device.id gone, the id has to be taken over from the older place in gLocalConfig.data.
    files::remove(Folder::documents, "device.id");
    files::write(Folder::documents, "gLocalConfig.data", R"({"sdk": {"DeviceId": "of an older version"}})");
    EXPECT_EQ(sdkManager().getDeviceId(), "of an older version");
}

TEST_F(SdkManagerTest, TheAccountsTokenIsASecretOfItsOwn) {
    const std::string token = sdkManager().getToken().text();
    EXPECT_NE(sdkManager().getDeviceId(), token);
    registry::unload();
    EXPECT_EQ(sdkManager().getToken(), token);
    using std::filesystem::perms;
    EXPECT_EQ(std::filesystem::status(documents / "account.key").permissions(), perms::owner_read | perms::owner_write);
    // The token has its own file, readable by the owner alone, and must not appear in the general
    // settings as well.
    EXPECT_EQ(files::read(Folder::documents, "gLocalConfig.data")->find(token), std::string::npos);
}

TEST_F(SdkManagerTest, AnAccountThatCannotBeReadNowIsNotReplaced) {
    files::write(Folder::documents, "resources/configs/sdk.json", R"({"Root": {"servers": [{"id": "1"}]}})");
    files::setRoot(Folder::resources, documents / "resources");
    const SdkManager named;
    files::setRoot(Folder::resources, "resources");
    // This makes account.key a folder: something is there, but it cannot be read as a file. Making
    // a new key now would cut the player off from his account, so the token stays empty and the
    // login waits.
    files::makeFolder(Folder::documents, "account.key/unreadable");
    int logins = 0;
    named.init({.loginCallback = [&](const Value&) { logins++; }});
    passTime(300);
    picture("account_locked");
    tapText("Try again");
    EXPECT_EQ(logins, 0);
    EXPECT_EQ(named.getToken(), "");
    // The folder is not empty, hence remove_all. It has to go before a file can take its name.
    std::filesystem::remove_all(documents / "account.key");
    files::write(Folder::documents, "account.key", "the old key");
    passTime(300);
    tapText("Try again");
    EXPECT_EQ(logins, 1);
    EXPECT_EQ(named.getToken(), "the old key");
}

TEST_F(SdkManagerTest, ThePlayerEntersTheServerThatTheSettingsName) {
    std::vector<std::string> asked;
    LocalWeb web([&](const std::string& head, const std::string&) {
        // 16 is the length of the header's name with colon and space; the number that follows runs
        // up to the carriage return.
        const std::size_t action = head.find("Game-Action-Id: ") + 16;
        asked.push_back(head.substr(action, head.find('\r', action) - action));
        // The same reply serves every request, as it holds what each step of the login looks for.
        // It is packed as text into the field "info" of the outer answer.
        const Value reply{{"Stat", 0}, {"Rid", 7}, {"RoleData", {{"TbRole", {{"NickName", "Ann"}}}}}};
        return LocalWeb::page(Value{{"code", 0}, {"jwt", "token"}, {"info", reply.json()}}.json());
    });
    // Only the second entry leads to the server of this test. If the chosen id were ignored, the
    // requests would go to the first and the waits below would fail.
    const Value elsewhere{{"id", "1"}, {"http", "http://127.0.0.1:1"}}, here{{"id", "2"}, {"http", web.address()}};
    const Value settings{{"AppId", 1001}, {"Root", {{"servers", Value::list({elsewhere, here})}}}};
    files::write(Folder::documents, "resources/configs/sdk.json", settings.json());
    files::setRoot(Folder::resources, documents / "resources");
    const SdkManager named;
    files::setRoot(Folder::resources, "resources");
    named.setServerId(2);
    sdkManager().getServerId = named.getServerId;
    sdkManager().getServerInfo = named.getServerInfo;
    sdkManager().distributeToGameServer = named.distributeToGameServer;

    loginMod().handleLogin();
    // The web server answers only when serve() is called, so it gets its turn in every frame of
    // the wait.
    auto goOn = [&](const std::function<bool()>& isDone) {
        return passFramesUntil([&] {
            web.serve();
            return isDone();
        });
    };
    // Each step needs the result of the one before: first the role id, then the login flag, then
    // the remaining data.
    ASSERT_TRUE(goOn([] { return bool(runtime().rid); }));
    loginMod().loginRole();
    ASSERT_TRUE(goOn([] { return loginMod().getLoginFlag(); }));
    loginMod().getExtraLoginRoleData();
    ASSERT_TRUE(goOn([] { return runtime().alreadyLogin; }));
    EXPECT_EQ(roleMod().getNickName(), "Ann");
    EXPECT_EQ(
        std::vector(asked.begin(), asked.begin() + 4), (std::vector<std::string>{"9999", "10002", "10001", "10004"}));
}
