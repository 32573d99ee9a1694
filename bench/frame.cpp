// What a frame costs.
#include "engine/Window.h"
#include "engine/display/Image.h"
#include "engine/display/Painter.h"
#include "engine/display/Stage.h"
#include "engine/display/Text.h"
#include "engine/display/Texture.h"
#include "engine/display/shapes.h"

#include <SDL.h>
#include <benchmark/benchmark.h>
#include <cstdlib>

namespace {
// 300 sprites in 60 nested groups, and 50 labels.
GroupPtr busyScene() {
    // Without a graphics card, drawing threads that wait for each other would count.
    setenv("LP_NUM_THREADS", "0", 0);
    // Opened only after the variable is set, as the software renderer reads it when it starts.
    // Later benchmarks find the window open.
    if (!window().isOpen()) window().open(Window::Kind::offscreen);
    auto root = std::make_shared<Group>();
    for (int column = 0; column < 12; column++) {
        GroupPtr group = root;
        for (int depth = 0; depth < 5; depth++) {
            group = group->add<Group>();
            // Each group sits inside the one before, so shifts and turns add up: the fifth of a
            // column is turned by 20 degrees.
            group->setXY(depth ? 15.f : 60.f + 90.f * float(column), 90);
            group->rotation = 4;
            for (int i = 0; i < 5; i++) {
                auto sprite = group->add<Image>(i % 2 ? "mark_book" : "mark_chest", 24.f, 24.f);
                sprite->setXY(12.f * float(i), 20);
            }
            // Columns 0 to 9 get a label in each of their five groups, the last two columns none.
            if (column * 5 + depth < 50) group->add<Text>("Reward " + std::to_string(column), TextStyle{.size = 16});
        }
    }
    return root;
}

// Draws as the window would, at its scale, but only into a list of batches, so nothing reaches the
// screen.
Drawing recorded(const DisplayObject& object) {
    Drawing drawing;
    Painter painter(drawing, window().contentToPixels(), {contentWidth, contentHeight});
    object.draw(painter, {}, 1);
    return drawing;
}

void frameOf300Sprites(benchmark::State& state) {
    const GroupPtr scene = busyScene();
    // Also draws every label once before the timing starts, so their first rendering is not
    // counted.
    const Drawing before = recorded(*scene);
    for (auto _ : state) {
        window().draw(*scene);
        window().present();
    }
    if (recorded(*scene).batches != before.batches) state.SkipWithError("an unchanged label was rendered again");
}

// The least that any program would pay for the same picture.
void sameTrianglesSentToSdl(benchmark::State& state) {
    const GroupPtr scene = busyScene();
    const Drawing drawing = recorded(*scene);
    // Needs the window that busyScene has opened.
    SDL_Renderer* renderer = SDL_GetRenderer(SDL_GL_GetCurrentWindow());
    for (auto _ : state) {
        SDL_RenderClear(renderer);
        // The drawing was recorded once, so the loop pays for sending it and not for walking the
        // scene.
        show(drawing, *renderer);
        SDL_RenderPresent(renderer);
    }
}

void hiddenObjects(benchmark::State& state) {
    Group group;
    for (int i = 0; i < 10000; i++) group.add<Rect>(10.f, 10.f)->isVisible = false;
    // None of the 10,000 shapes is visible, so what remains is the cost of passing over them.
    for (auto _ : state) benchmark::DoNotOptimize(recorded(group));
}
}

// Processor time of all threads, so waiting for the screen is left out and drawing threads are
// not.
BENCHMARK(frameOf300Sprites)->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond);
BENCHMARK(sameTrianglesSentToSdl)->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond);
BENCHMARK(hiddenObjects)->Unit(benchmark::kMillisecond);
