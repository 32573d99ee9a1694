// How long a player with much of everything waits between the server's last reply and the game, and what a later
// reply costs.
#include "engine/Loop.h"
#include "engine/Timer.h"
#include "engine/crypto/keyExchange.h"
#include "engine/files.h"
#include "event/EventManager.h"
#include "i18n/LanguageManager.h"
#include "modules/player/redDot/RedDotMod.h"
#include "modules/session/login/LoginMod.h"
#include "practice/Court.h"
#include "runtime/Runtime.h"
#include "sdkManager/SdkManager.h"
#include "tools/time.h"

#include <benchmark/benchmark.h>

#include <malloc.h>
#include <unistd.h>

namespace {
constexpr int items = 5000, itemTypes = 50, ministers = 200, consorts = 100;

// The practice account with the block of every feature, and its ministers several times over.
std::string largeAccount() {
    const Value data = Court().account(), known = data["TbMinister"];
    const Value store = Value::table(), roster = Value::table(), harem = Value::table();
    for (int i = 0; i < items; i++)
        store.push({{"ItemType", i % itemTypes + 1}, {"ItemId", i / itemTypes + 1}, {"Count", i % 9 + 1},
            {"IsTimeLimit", 0}, {"ExpireTime", "2010-01-01 00:00:00"}});
    for (int i = 0; i < ministers; i++) {
        roster.push(known[i % known.size() + 1].copy());
        roster[i + 1].set("Id", i + 1);
    }
    for (int i = 0; i < consorts; i++)
        harem.push({{"CfgId", i + 1}, {"Intimate", 40}, {"IntimateLv", 12}, {"Force", 900}, {"Title", i % 5},
            {"SkillLv", Value::list({3, 2, 1, 1})}, {"CurrentCostume", Value::table()}});
    data.merge({{"TbItem", store}, {"TbMinister", roster}, {"TbConcubine", harem}});
    const Value reply = {{"Stat", 0}, {"ActionId", 10004}, {"RoleData", data}};
    return reply.json();
}

// A client whose server answers when the benchmark says so. It has been in the game once, and every feature is loaded.
class LargeCourt : public benchmark::Fixture {
protected:
    void SetUp(benchmark::State&) override {
        files::setRoot(Folder::documents, documents);
        sdkManager().distributeToGameServer = [this](int action, Value, Reply reply) { open[action] = reply; };
        languageManager().setEdition();
        lastReply = largeAccount();
        loginUpToTheLastReply();
        finishLogin();
        redDotMod();    // asks every feature
    }
    void TearDown(benchmark::State&) override {
        open.clear();
        registry::endProcess();
        std::filesystem::remove_all(documents);
    }

    void loginUpToTheLastReply() {
        if (runtime().alreadyLogin) loginMod().handleLogout();
        loginMod().handleLogin();
        open[9999]({{"code", 0}, {"info", KeyExchange().publicKey()}});
        open[10002]({{"Stat", 0}, {"Rid", 7}});
        loginMod().loginRole();
        open[10001]({{"Stat", 0}, {"Rid", 7}, {"SysTime", secToDate(Court::now())}, {"RoleData", Value::table()}});
        loginMod().getExtraLoginRoleData();
    }
    bool finishLogin() {
        bool isInGame = false;
        const Listener onGame([&](Value) { isInGame = true; });
        eventManager().addEventListener("get_extra_roledata_success", onGame);
        open[10004](Value::parse(lastReply));
        timer().advance(20);    // the main screen opens in a frame of its own
        return isInGame;
    }
    std::string lastReply;

private:
    const std::filesystem::path documents =
        std::filesystem::temp_directory_path() / ("loginBench" + std::to_string(getpid()));
    std::map<int, Reply> open;
};

BENCHMARK_DEFINE_F(LargeCourt, lastReplyToGame)(benchmark::State& state) {
    for (auto _ : state) {
        state.PauseTiming();
        loginUpToTheLastReply();
        state.ResumeTiming();
        if (!finishLogin()) return state.SkipWithError("the login failed");
    }
}

BENCHMARK_DEFINE_F(LargeCourt, readLastReply)(benchmark::State& state) {
    for (auto _ : state) Value::parse(lastReply);
}

// The heap after a thousand logins, against the heap after the first hundred.
BENCHMARK_DEFINE_F(LargeCourt, thousandLogins)(benchmark::State& state) {
    const auto heapAfter = [this](int logins) {
        for (int i = 0; i < logins; i++) {
            loginUpToTheLastReply();
            finishLogin();
            loop().advance(1);    // what has left the screen goes with the frame
        }
        return double(mallinfo2().uordblks);
    };
    for (auto _ : state) {
        const double settled = heapAfter(100);
        state.counters["growth"] = heapAfter(900) / settled;
    }
}

// A round of taxes, as counters, tasks, red dots and tracking hear of it.
BENCHMARK_DEFINE_F(LargeCourt, replyToAllListeners)(benchmark::State& state) {
    for (auto _ : state) eventManager().dispatchEvent("http", {{"ActionId", 11202}, {"Stat", 0}, {"Type", 1}});
}
}

BENCHMARK_REGISTER_F(LargeCourt, lastReplyToGame)->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond);
BENCHMARK_REGISTER_F(LargeCourt, readLastReply)->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond);
BENCHMARK_REGISTER_F(LargeCourt, replyToAllListeners)->Unit(benchmark::kMicrosecond);
BENCHMARK_REGISTER_F(LargeCourt, thousandLogins)->Iterations(1)->Unit(benchmark::kSecond);
