/*
 * Tests the tables that belong to an event and are fetched when the player opens it. enter() asks
 * for the bundle's tables, answers with the given reply and returns the versions that were told,
 * "0" standing for none. The tests change template, player, server and language to show when a
 * saved copy still counts. They use price() to read the copy back and opened to count the events
 * that really open.
 */
#include "modules/session/serverTbData/ServerTbDataMod.h"

#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "engine/files.h"
#include "runtime/Switches.h"
#include "sdkManager/SdkManager.h"

namespace {
constexpr int bundle = 16835;

class ServerTbDataModTest : public ClientTest {
protected:
    // Only tables listed here for the bundle are asked for.
    ServerTbDataModTest() { cfgManager()["serverTbEnvset"].set(bundle, Value::list({"TbShop"})); }

    // Opens the event; gives the versions that the client told the server.
    std::string enter(const Value& templateId, const Value& reply) {
        serverTbDataMod().updateServerTbData(
            bundle, [this](const Value&) { ++opened; }, templateId);
        return answer(bundle, reply)["TableNameDict"].text();
    }
    static Value tables(int price, const char* version, int templateId) {
        return {{"Stat", 0}, {"TemplateId", templateId},
            {"CfgInfo", {{"TbShop", {{"Ver", version}, {"CfgData", Value::list({{{"Price", price}}})}}}}}};
    }
    static Value price() { return serverTbDataMod().getServerTbDataWithTbName("TbShop")[1]["Price"]; }

    int opened = 0;
};
}

TEST_F(ServerTbDataModTest, ATableIsKeptForItsPlayerAndTemplate) {
    const Value unchanged = {{"Stat", 0}};
    login();
    EXPECT_EQ(enter(1, tables(10, "v1", 1)), R"({"TbShop":"0"})");
    EXPECT_EQ(price(), 10);
    EXPECT_EQ(enter(1, unchanged), R"({"TbShop":"v1"})");
    // Without a template id the one in use counts.
    EXPECT_EQ(enter({}, unchanged), R"({"TbShop":"v1"})");
    // The version text is "v1" again, but it belongs to template 1, so the table is asked for
    // afresh.
    EXPECT_EQ(enter(2, tables(20, "v1", 2)), R"({"TbShop":"0"})");
    EXPECT_EQ(price(), 20) << "not what was read before";
    login();
    EXPECT_EQ(price(), 20) << "from its file";
    switches().LANGUAGE = "es-es";
    EXPECT_EQ(enter(2, tables(20, "v1", 2)), R"({"TbShop":"0"})") << "its texts are to be in this language";
    // Once another player on the same server, once player 7 on another server.
    for (const auto& [player, server] : {std::pair(8, 1), {7, 2}}) {
        role = player;
        // The copy in the capture is needed, as the function outlives this round.
        sdkManager().getServerId = [server = server] { return server; };
        login();
        EXPECT_EQ(enter(2, unchanged), R"({"TbShop":"0"})") << "a role's id counts on its own server";
    }
    // Five calls above and two in the loop.
    EXPECT_EQ(opened, 7);
}

TEST_F(ServerTbDataModTest, ARefusalOpensNothing) {
    login();
    enter(1, {{"Stat", 1}, {"Info", "closed"}});
    EXPECT_EQ(opened, 0);
    EXPECT_EQ(toasts(), std::vector<std::string>{"closed"});
}

TEST_F(ServerTbDataModTest, ATableWithoutItsFileIsAskedForAgain) {
    login();
    enter(1, tables(10, "v1", 1));
    for (const auto& file : files::list(Folder::documents, "stb")) files::remove(Folder::documents, "stb/" + file.name);
    // Without the file there is no row, and the version falls back to "0" with it.
    EXPECT_TRUE(price().isNone());
    EXPECT_EQ(enter(1, {{"Stat", 0}}), R"({"TbShop":"0"})");
}

TEST_F(ServerTbDataModTest, AnUnknownBundleHasNoTables) {
    login();
    serverTbDataMod().updateServerTbData(1, {}, {}, {{"ActivityId", 5}});
    EXPECT_TRUE(
        same(answer(1, {{"Stat", 0}}), R"({"ActionId": 1, "TableNameDict": "{}", "ExtraDict": "{\"ActivityId\":5}"})"));
}
