// How a page learns that what it started has ended.
#pragma once
#include "value/value.h"

#include <functional>

namespace page {
// Hand it to a module as the callback of a request: it fits whatever arguments that has. The page takes no further tap
// until it is called, or dropped as after a refusal; then it shows what has changed. Once the page is gone it does
// nothing.
class Done {
public:
    enum class Then { redraw, fetch, close };
    using Step = std::function<void(const Value& reply)>;
    using Tell = std::function<void(Then, const Value& reply, const Step& before)>;
    Done() = default;
    explicit Done(Tell toPage) : tell(std::move(toPage)) {}

    Done thenFetch() const { return with(Then::fetch); }    // the page asks the server for its tab again
    Done thenClose() const { return with(Then::close); }
    // First runs this, unless the page is gone: `done.after([](const Value& reply) { awardBox({...}); })`. It may take
    // the callback's first argument, or nothing.
    template <class Function> Done after(Function first) const {
        Done other = *this;
        other.before = [first, earlier = before](const Value& reply) {
            if constexpr (std::invocable<Function, Value>) first(reply);
            else first();
            if (earlier) earlier(reply);
        };
        return other;
    }

    void operator()() const { (*this)(Value()); }
    template <class First, class... More> void operator()([[maybe_unused]] const First& first, const More&...) const {
        if constexpr (!std::same_as<First, Value>) (*this)();
        else if (tell) tell(then, first, before);
    }

private:
    Done with(Then next) const {
        Done other = *this;
        other.then = next;
        return other;
    }

    Tell tell;
    Step before;
    Then then = Then::redraw;
};

// What a tap does: `[id](Done done) { shopMod().buy(id, done); }`, or a function of nothing where nothing is awaited.
class Deed {
public:
    Deed() = default;
    template <class Function>
    requires(!std::same_as<Function, Deed> && std::invocable<Function, Done>) Deed(Function function)
        : run(std::move(function)) {}
    template <class Function>
    requires(std::invocable<Function> && !std::invocable<Function, Done>) Deed(Function function)
        : run([function](const Done&) { function(); }) {}

    explicit operator bool() const { return bool(run); }
    void operator()(Done done) const {
        if (run) run(std::move(done));
    }

private:
    std::function<void(Done)> run;
};
}
