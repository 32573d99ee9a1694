// What it costs to file a chat message after 1,000 and after 100,000 others, and how many are held by then.
#include "enum/CHAT.h"
#include "engine/files.h"
#include "engine/registry.h"
#include "modules/social/chat/ChatMod.h"
#include "tools/time.h"

#include <benchmark/benchmark.h>

#include <unistd.h>

namespace {
// A channel whose messages come seconds apart is trimmed. One that is flooded is not, nor are the talks with friends.
void fileMessage(benchmark::State& state, const char* channel, int secondsApart) {
    const auto documents = std::filesystem::temp_directory_path() / ("chatBench" + std::to_string(getpid()));
    files::setRoot(Folder::documents, documents);
    const std::int64_t start = dateToSec("2026-05-01 12:00:00");
    std::int64_t filed = 0;
    const auto file = [&] {
        filed++;
        const Value message = {{"Id", "m" + std::to_string(filed)}, {"Channel", channel}, {"RoleGuid", filed % 30},
            {"Text", "Long live the realm!"}, {"Time", secToDate(start + filed * secondsApart)}};
        chatMod().addMsg(Value::list({message}), {.isLive = true});
    };
    while (filed < state.range(0)) file();
    for (auto _ : state) file();
    state.counters["held"] = chatMod().getChannelMsg(Value::list({channel})).size();
    state.counters["tables"] = double(Value::liveTables());
    registry::endProcess();
    std::filesystem::remove_all(documents);
}

void afterFewAndMany(benchmark::internal::Benchmark* run) { run->Arg(1000)->Arg(100000)->Iterations(1000); }
}

BENCHMARK_CAPTURE(fileMessage, world, CHAT::WORLD, 5)->Apply(afterFewAndMany);
BENCHMARK_CAPTURE(fileMessage, flood, CHAT::WORLD, 0)->Apply(afterFewAndMany);
BENCHMARK_CAPTURE(fileMessage, friends, CHAT::FRIENDLY_COUNTRY, 5)->Apply(afterFewAndMany);
