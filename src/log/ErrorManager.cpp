/*
 * Listens to reported errors, appends each to a file with time and call stack, and shows it on the
 * stage. It takes the place of the former listener, passes each error on to it first, and puts it
 * back at the end. `keep` guards itself against errors that its own work reports.
 */
#include "log/ErrorManager.h"

#include "engine/DeviceClock.h"
#include "engine/display/Stage.h"
#include "engine/display/Text.h"
#include "engine/display/shapes.h"
#include "engine/files.h"
#include "log/log.h"

#if __has_include(<execinfo.h>)
#include <execinfo.h>
#endif

#include <array>
#include <memory>

namespace {
std::string callStack() {
    std::string lines;
#if __has_include(<execinfo.h>)
    std::array<void*, 32> calls;
    // At most 32 calls are kept.
    const int count = backtrace(calls.data(), int(calls.size()));
    // The names come in one block, so only the array itself is freed. It is null if memory ran
    // out, and the loop then does nothing.
    const std::unique_ptr<char*, void (*)(void*)> names(backtrace_symbols(calls.data(), count), std::free);
    // Begins at 1 to leave out this function itself.
    for (int i = 1; names && i < count; i++) lines += std::string("\n") + names.get()[i];
#endif
    return lines;
}

std::string localTime() {
    const std::time_t now = deviceSeconds();
    std::tm local{};
    localtime_r(&now, &local);
    // The format needs 19 characters and the closing zero.
    char text[24];
    std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", &local);
    return text;
}

void show(const std::string& error, const std::string& stack) {
    constexpr float width = 610, edge = 10;
    auto box = stage().root()->add<Group>();
    // The ground is added before the texts, but gets its size only at the end, when their heights
    // are known.
    auto ground = box->add<Rect>(width, edge);
    float height = 0;
    for (const std::string& part : {error, stack}) {
        auto text =
            box->add<Text>(part, TextStyle{.colour = {255, 255, 255}, .width = width - edge, .align = TextStyle::left});
        text->setAnchor(0, 0);
        text->y = height;
        height += text->height();
    }
    ground->setAnchor(0, 0);
    ground->setSize({width, height + edge});
}
}

// The exchange sets the new listener and keeps the old one in one step. The listener holds `this`,
// so the destructor must take it out again.
ErrorManager::ErrorManager()
    : before(std::exchange(reportListener(), [this](const std::string& error) { keep(error); })) {}

ErrorManager::~ErrorManager() { reportListener() = std::move(before); }

void ErrorManager::keep(const std::string& error) {
    // Told before anything else is tried, so the message gets out even if the file or the stage
    // fails.
    if (before) before(error);
    else std::fprintf(stderr, "%s\n", error.c_str());
    // An error reported by the work below calls `keep` again. It finds the flag set and returns,
    // which prevents an endless recursion.
    if (std::exchange(isKeeping, true)) return;    // what fails in here is told, but not kept
    guarded("error log", [&] {
        const std::string stack = callStack();
        files::append(Folder::documents, "error.txt", "\n[" + localTime() + "]\t" + error + stack);
        show(error, stack);
    });
    isKeeping = false;
}
