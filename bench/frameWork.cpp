#include "frameWork.h"

#include "engine/Loop.h"
#include "engine/SideThread.h"
#include "engine/Timer.h"
#include "engine/Window.h"
#include "engine/display/Painter.h"
#include "engine/display/Pixels.h"
#include "engine/display/Stage.h"
#include "practice/PracticeServer.h"
#include "sdkManager/SdkManager.h"

#include <benchmark/benchmark.h>
#include <malloc.h>

#include <algorithm>
#include <ctime>
#include <vector>

namespace {
double ofServer = 0, replyBegan = 0;

double threadTime() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

// As the window does it before the graphics card begins: what is new is laid out, decoded and sent there.
void paint() {
    Drawing drawing;
    Painter painter(drawing, window().contentToPixels(), {contentWidth, contentHeight});
    painter.leaveOutUnread();
    stage().whole()->draw(painter, {}, 1);
}

// A fresh page of memory costs a virtual machine many times what it costs a phone, so all that the game needs is there.
void takeMemory() {
    constexpr std::size_t enough = std::size_t(1) << 29;
    mallopt(M_MMAP_THRESHOLD, 1 << 30);
    mallopt(M_TRIM_THRESHOLD, 1 << 30);
    std::vector<char> touched(enough, 1);
    benchmark::DoNotOptimize(touched.data());
}
}

double processorTime(const std::function<void()>& run) {
    const double before = threadTime(), ofServerBefore = ofServer;
    run();
    return threadTime() - before - (ofServer - ofServerBefore);
}

double ownWork(double ms, const std::function<void()>& before) {
    const double whole = processorTime([&] {
        before();
        loop().advance(ms);
        paint();
    });
    // It may send pictures to the graphics card that were read meanwhile.
    const double next = processorTime(paint);
    double plain = next;
    for (int i = 0; i < 3; i++) plain = std::min(plain, processorTime(paint));
    sideThread().run([] {}).wait();    // what was read beside this frame comes with the next one
    return std::max(whole, next) - plain;
}

double plainFrame() {
    constexpr int frames = 120;
    const double all = processorTime([] {
        for (int i = 0; i < frames; i++) {
            loop().advance(1000. / 60);
            window().draw(*stage().whole());
            window().present();
        }
        window().picture();    // or the renderer would draw the last ones while the first page opens
    });
    return all / frames;
}

void playForPractice() {
    takeMemory();
    sdkManager().distributeToGameServer = [](int action, Value fields, Reply answer) {
        timer().performWithDelay(
            1, [] { replyBegan = threadTime(); }, 1, Timer::Owner::framework);
        practiceServer().request(action, fields, [answer](const Value& reply) {
            ofServer += threadTime() - replyBegan;
            answer(reply);
        });
    };
    sdkManager().offerGameHall();
}
