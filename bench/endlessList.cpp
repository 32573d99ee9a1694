// What a frame costs while a list of 100,000 rows is flung.
#include "classes/EndlessView.h"
#include "engine/Loop.h"
#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "engine/display/Text.h"

#include <benchmark/benchmark.h>

namespace {
constexpr int items = 100000, rows = 12;
constexpr float rowHeight = 100, height = 600;

// The panel and the picture are made once and are the same for every index. Only the title depends
// on it, so update can turn a row into another one without building anything.
struct NamedRow : EndlessRow {
    explicit NamedRow(int index) {
        add<Panel>("row", 800.f, rowHeight - 8);
        add<Image>("mark_chest", 60.f, 60.f)->x = -340;
        title = add<Text>("");
        update(index);
    }
    void update(int newIndex) override { title->setText("Reward " + std::to_string(newIndex)); }
    std::shared_ptr<Text> title;
};

struct LongList : EndlessView {
    Row createContent(int index) override { return std::make_shared<NamedRow>(index); }
    // Indexes begin at 1, and the position is the middle of a row: row 1 lies at 50, row 2 at 150.
    std::optional<Point> calContentPos(int index) const override {
        return Point{450, rowHeight * (float(index) - 0.5f)};
    }
};

void flungList(benchmark::State& state) {
    auto list = stage().scenes()->add<LongList>();
    list->create({.initContentCount = items, .minContentCount = rows, .height = height});
    static_assert(rows * rowHeight <= 2 * height);
    int frame = 0;
    for (auto _ : state) {
        // A finger that flings the list again four times a second
        const int step = frame++ % 15;
        // Past item 50,000 the list goes back to its top before the finger lands, so that there
        // are rows left to fling through however many rounds are run.
        if (step == 0 && list->getContents().back()->index > items / 2) list->scrollViewToIndex(1);
        if (step == 0) stage().touch(TouchEvent::began, 450, 550);
        // The finger goes up 100 a frame, from 550 to 150 in step 4, and lifts at 50 in step 5. In
        // steps 6 to 14 nothing touches the list.
        if (step < 5) stage().touch(TouchEvent::moved, 450, 550 - 100.f * float(step));
        if (step == 5) stage().touch(TouchEvent::ended, 450, 50);
        loop().advance(1000. / 60);
    }
    if (list->getContents().size() > rows) state.SkipWithError("it keeps more than two screens of rows");
    list->removeSelf();
}
}

BENCHMARK(flungList)->Unit(benchmark::kMillisecond);
