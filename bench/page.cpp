// What it costs to open a page of so many rows, and a frame while it is flung. The count should not matter.
#include <memory>
#include <utility>

#include "scene/page/Page.h"

#include "engine/Loop.h"
#include "engine/display/Stage.h"

#include <benchmark/benchmark.h>

namespace {
page::Row rowOf(const Value& record) {
    return {.icon = page::Icon::picture("mark_chest"),
        .title = "Reward " + record["Id"].text(),
        .detail = "From the provinces",
        .awards = record["Awards"],
        .actions = {{"Claim"}}};
}

page::Page pageOf(std::int64_t count) {
    const Value records = Value::table();
    for (int id = 1; id <= count; id++)
        records.push({{"Id", id}, {"Awards", Value::parse("[[200, 0, 5], [203, 0, 1]]")}});
    return {"Rewards", {{.show = [records](page::Sheet& sheet) { sheet.rows(records, rowOf); }}}};
}

void openedPage(benchmark::State& state) {
    const page::Page described = pageOf(state.range());
    for (auto _ : state) {
        page::open(described).close();
        loop().advance(1);
    }
}

void flungPage(benchmark::State& state) {
    const page::Handle shown = page::open(pageOf(state.range()));
    int frame = 0;
    for (auto _ : state) {
        // Four flings a second, three down and three up: the short list never rests at an end.
        const int step = frame % 15;
        const float way = frame++ / 45 % 2 == 0 ? -40.f : 40.f;
        if (step == 0) stage().touch(TouchEvent::began, 700, 340);
        if (step < 5) stage().touch(TouchEvent::moved, 700, 340 + way * float(step));
        if (step == 5) stage().touch(TouchEvent::ended, 700, 340 + way * 4);
        loop().advance(1000. / 60);
    }
    shown.close();
}
}

BENCHMARK(openedPage)->Arg(50)->Arg(5000)->Unit(benchmark::kMillisecond);
BENCHMARK(flungPage)->Arg(50)->Arg(5000)->Unit(benchmark::kMillisecond);
