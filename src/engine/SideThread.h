// A thread beside the frames. What runs there touches nothing that the game's own thread may change.
#pragma once
#include "engine/registry.h"

#include <condition_variable>
#include <deque>
#include <functional>
#include <future>
#include <memory>
#include <mutex>
#include <thread>

class SideThread {
public:
    ~SideThread();    // what has not begun by then never does

    // One after the other. Letting go of the result does not wait for it.
    template <class Work> auto run(Work work) {
        auto task = std::make_shared<std::packaged_task<std::invoke_result_t<Work>()>>(std::move(work));
        auto result = task->get_future();
        add([task] { (*task)(); });
        return result;
    }

private:
    void add(std::function<void()> task);
    void work();

    std::mutex guard;    // of the two below
    std::deque<std::function<void()>> waiting;
    bool isOver = false;
    std::condition_variable changed;
    std::thread thread;
};

inline SideThread& sideThread() { return process<SideThread>(); }
