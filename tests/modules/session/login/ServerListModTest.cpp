/*
 * Tests what the login knows about an account's servers: which it used last, which it has in a
 * region, where a merged server went and whether it has a role there. The fixture makes the user
 * "me" in region 1001. save() puts a list into the archive's local data, from which lastServers()
 * has the module choose. The region test really talks HTTP to a LocalWeb in the same thread, so it
 * must serve between frames, while the role test hands its replies in through answer().
 */
#include "modules/session/login/ServerListMod.h"
#include "ClientTest.h"
#include "engine/Http.h"
#include "engine/LocalServer.h"
#include "modules/session/archive/ArchiveMod.h"
#include "runtime/Runtime.h"
#include "runtime/Switches.h"
#include "sdkManager/SdkManager.h"

namespace {
class ServerListModTest : public ClientTest {
protected:
    ServerListModTest() {
        sdkManager().getUserId = [] { return "me"; };
        sdkManager().getCurrentRegionId = [] { return 1001; };
    }

    // Entries of {user, server, region}; nicknames are the places in the list.
    static void save(std::vector<std::array<Value, 3>> entries) {
        const Value saved = Value::table();
        // The size is read before the push, so nicknames count from 1.
        for (const auto& [user, server, region] : entries)
            saved.push(Value::list({user, server, saved.size() + 1, region}));
        archiveMod().getLocalData().set("servers", saved);
    }
    static std::string lastServers() {
        std::string names;
        // names is returned right after this call, so the callback has to run within it. The
        // nicknames are joined without a separator, which stays readable only up to nine entries.
        serverListMod().getLastLoginServer({}, [&](const Value& last) {
            for (Value entry : last.items()) names += entry[3].text();
        });
        return names;
    }
};
}

TEST_F(ServerListModTest, TheLastServersOfAnAccount) {
    // Places 2 to 5 belong to "me", but two are enough, and without the switch place 3 counts
    // despite its other region. With the switch, place 4 repeats the server of place 2 and uses up
    // the second choice, so "7" is not offered.
    save({{"you", "9", 1001}, {"me", "5", 1001}, {"me", "5", 1002}, {"me", "5", 1001}, {"me", "7", 1001}});
    EXPECT_EQ(lastServers(), "23");
    switches().i18n.set("MULTIPLE_REGIONS", true);
    EXPECT_EQ(lastServers(), "2") << "the same server is offered once";
    // Ids may be text or numbers: region "1001" equals 1001, and below the text "7" finds server
    // 7.
    save({{"me", "5", "1001"}, {"me", 7, 1001}, {"me", "8", 1001}});
    EXPECT_EQ(lastServers(), "12");
    std::string name;
    serverListMod().getNowServerNickName(
        {}, [&](const std::string& found) { name = found; }, "7");
    EXPECT_EQ(name, "2");
}

TEST_F(ServerListModTest, ANewRegionIsAskedAboutOnce) {
    const char* reply = "";
    std::string asked;
    LocalWeb web([&](const std::string&, const std::string& body) {
        asked = body;
        return LocalWeb::page(reply);
    });
    switches().i18n.set("MULTIPLE_REGIONS", true);
    sdkManager().getRcentUrl = [&] { return web.address(); };
    int region = 1, calls = 0;
    auto known = [&](const char* next) {
        reply = next;
        asked.clear();
        // -1 means no answer yet, since an empty list would give 0.
        int count = -1;
        serverListMod().getPreServers(region, [&](const Value& saved) { count = saved.size(); });
        passFramesUntil([&] {
            web.serve();
            return count >= 0;
        });
        calls += !asked.empty();
        return count;
    };
    EXPECT_EQ(known(R"({"data": "{\"ServerIdList\": [3, \"4\"]}"})"), 2);
    EXPECT_EQ(asked, R"({"version":"1.8","act_id":"kvo_route","data":"{\"Uid\":\"me\"}"})");
    EXPECT_TRUE(same(archiveMod().getLocalData()["servers"], R"([["me", "3", "", 1], ["me", "4", "", 1]])"));
    EXPECT_EQ(known("nobody asks"), 2);
    // Each reply goes to a new region, 2 to 5. The count stays 2 because region 1's entries are
    // still saved.
    for (const char* garbage : {"", "no JSON", R"({"data": 5})", R"({"data": "{\"ServerIdList\": 5}"})"}) {
        region++;
        EXPECT_EQ(known(garbage), 2);
    }
    // Region 5 got garbage, yet that counts as asked. So there are 5 calls: one for region 1 and
    // four for the garbage.
    EXPECT_EQ(known("nobody asks"), 2);
    EXPECT_EQ(calls, 5);
}

TEST_F(ServerListModTest, AMergedServerIsFoundInTheOneItWentInto) {
    // Server 8 stands in two lists and the later one, 2, wins. Server 9 stands in none and gets
    // the last entry.
    const Value list = Value::parse(
        R"([{"id": 1, "mergeIds": "[7, 8]"}, {"id": "2", "mergeIds": "[8]"}, {"id": 3, "mergeIds": "no list"}])");
    for (const auto& [id, found] : std::map<std::string, int>{{"1", 1}, {"7", 1}, {"8", 2}, {"9", 3}})
        EXPECT_EQ(serverListMod().getSingleServerData(list, id)["id"].integer(), found) << id;
}

TEST_F(ServerListModTest, AServerTellsWhetherTheAccountHasARoleThere) {
    int answers = 0;
    for (const auto& [reply, hasRole] : {std::pair{R"({"code": 1, "data": [1]})", false},
             {R"({"code": 0, "data": []})", false}, {R"({"code": 0, "data": [{"server_id": 1}]})", true}}) {
        serverListMod().getOwnServer([&](const Value&) { answers++; }, {}, "http://other");
        const Value sent = answer(100, Value::parse(reply));
        EXPECT_EQ(sent["appId"], 1001);
        EXPECT_EQ(serverListMod().isRoleInServer(), hasRole) << reply;
    }
    // The reply with code 1 does not reach the callback.
    EXPECT_EQ(answers, 2);
    EXPECT_EQ(runtime().httpUrl, "http://other");
    logout();
    EXPECT_FALSE(serverListMod().isRoleInServer() || serverListMod().loginServerStatus());
}
