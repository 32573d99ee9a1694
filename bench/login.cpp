// How long a player with much of everything waits between the server's last reply and the game.
#include "config/Runtime.h"
#include "engine/crypto/keyExchange.h"
#include "engine/files.h"
#include "event/EventManager.h"
#include "modules/login/LoginMod.h"
#include "modules/redDot/RedDotMod.h"
#include "sdkManager/SdkManager.h"

#include <benchmark/benchmark.h>

#include <cstdlib>

namespace {
constexpr int items = 5000, itemTypes = 50, ministers = 200, consorts = 100;

Value practice(const char* file) {
    return Value::parse(files::read(Folder::practice, file).value_or(""))["10001"]["RoleData"];
}

// The practice account's data, with its ministers several times over.
std::string largeAccount() {
    const Value data = practice("account.json"), known = practice("ministers.json");
    data.merge(known);
    const Value store = Value::table(), roster = Value::table(), harem = Value::table();
    for (int i = 0; i < items; i++)
        store.push({{"ItemType", i % itemTypes + 1}, {"ItemId", i / itemTypes + 1}, {"Count", i % 9 + 1},
            {"IsTimeLimit", 0}, {"ExpireTime", "2010-01-01 00:00:00"}});
    for (int i = 0; i < ministers; i++) {
        roster.push(known["TbMinister"][i % known["TbMinister"].size() + 1].copy());
        roster[i + 1].set("Id", i + 1);
    }
    for (int i = 0; i < consorts; i++)
        harem.push({{"CfgId", i + 1}, {"Intimate", 40}, {"IntimateLv", 12}, {"Force", 900}, {"Title", i % 5},
            {"SkillLv", Value::list({3, 2, 1, 1})}, {"CurrentCostume", Value::table()}});
    data.merge({{"TbItem", store}, {"TbMinister", roster}, {"TbConcubine", harem}});
    const Value reply = {{"Stat", 0}, {"ActionId", 10004}, {"RoleData", data}};
    return reply.json();
}

void lastReplyToGame(benchmark::State& state) {
    std::string folder = "/tmp/loginBenchXXXXXX";
    if (!mkdtemp(folder.data())) return state.SkipWithError("no folder for the documents");
    files::setRoot(Folder::documents, folder);
    std::map<int, Reply> open;
    sdkManager().distributeToGameServer = [&](int action, Value, Reply reply) { open[action] = reply; };
    const std::string lastReply = largeAccount();

    bool isInGame = false;
    const Listener onGame([&](Value) { isInGame = true; });
    const auto prepare = [&] {
        if (runtime().alreadyLogin) loginMod().handleLogout();
        isInGame = false;
        eventManager().addEventListener("get_extra_roledata_success", onGame);
        loginMod().handleLogin();
        open[9999]({{"code", 0}, {"info", KeyExchange().publicKey()}});
        open[10002]({{"Stat", 0}, {"Rid", 7}});
        loginMod().loginRole();
        open[10001]({{"Stat", 0}, {"Rid", 7}, {"SysTime", "2026-05-01 12:00:00"}, {"RoleData", Value::table()}});
        loginMod().getExtraLoginRoleData();
    };
    prepare();
    open[10004](Value::parse(lastReply));
    redDotMod();    // asks every feature, so that all take part in the logins to come
    for (auto _ : state) {
        state.PauseTiming();
        prepare();
        state.ResumeTiming();
        open[10004](Value::parse(lastReply));
        if (!isInGame) return state.SkipWithError("the login failed");
    }
    registry::endProcess();
    std::filesystem::remove_all(folder);
}
}

BENCHMARK(lastReplyToGame)->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond);
