/*
 * Runs tasks in order on one thread, which the first `add` starts. The destructor drops the
 * waiting tasks but lets the current one finish.
 */
#include "engine/SideThread.h"

SideThread::~SideThread() {
    {
        const std::lock_guard lock(guard);
        isOver = true;
        waiting.clear();
    }
    changed.notify_one();
    if (thread.joinable()) thread.join();
}

void SideThread::add(std::function<void()> task) {
    {
        const std::lock_guard lock(guard);
        waiting.push_back(std::move(task));
    }
    if (!thread.joinable()) thread = std::thread([this] { work(); });
    changed.notify_one();
}

void SideThread::work() {
    for (;;) {
        std::unique_lock lock(guard);
        changed.wait(lock, [this] { return isOver || !waiting.empty(); });
        if (isOver) return;
        const auto task = std::move(waiting.front());
        waiting.pop_front();
        // The task runs without the lock, so `add` need not wait for it.
        lock.unlock();
        task();
    }
}
