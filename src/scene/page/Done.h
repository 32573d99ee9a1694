// How a page learns that what it started has ended.
#pragma once
#include "value/value.h"

#include <concepts>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

namespace page {
// Hand it to a module as the callback of a request: it fits whatever arguments that has. The page takes no further tap
// until it is called, or dropped as after a refusal; then it shows what has changed.
class Done {
public:
    enum class Then { redraw, fetch, close };
    using Step = std::function<void(const Value& reply)>;
    using Choose = std::function<std::function<void()>()>;    // gives what takes the choice back
    struct End {
        Then then = Then::redraw;
        Step before = {};
        Choose choose = {};
    };
    using Tell = std::function<void(const End&, const Value& reply)>;
    Done() = default;    // nobody waits: only what comes first is run
    explicit Done(Tell toPage) : tell(std::move(toPage)) {}

    Done thenFetch() const { return with(Then::fetch); }    // the page asks the server for its tab again
    Done thenClose() const { return with(Then::close); }
    // It fetches with this chosen, such as the next page of a list. If that fails, what was chosen before holds again.
    template <class Choice>
    Done thenFetchWith(std::shared_ptr<Choice> choice, std::type_identity_t<Choice> wanted) const {
        Done other = thenFetch();
        other.end.choose = [=, earlier = end.choose] {
            const auto former = std::exchange(*choice, wanted);
            return [=, takeBack = earlier ? earlier() : [] {}] {
                takeBack();
                *choice = former;
            };
        };
        return other;
    }
    // First runs this: `done.after([](const Value& reply) { awardBox({...}); })`. It may take the callback's first
    // argument, or nothing. It runs for a page that is gone as well, but then opens nothing over what the player sees.
    template <class Function> Done after(Function first) const {
        Done other = *this;
        other.end.before = [first, earlier = end.before](const Value& reply) {
            if constexpr (std::invocable<Function, Value>) first(reply);
            else first();
            if (earlier) earlier(reply);
        };
        return other;
    }

    void operator()() const { (*this)(Value()); }
    template <class First, class... More> void operator()([[maybe_unused]] const First& first, const More&...) const {
        if constexpr (!std::same_as<First, Value>) (*this)();
        else if (tell) tell(end, first);
        else if (end.before) end.before(first);
    }

private:
    Done with(Then next) const {
        Done other = *this;
        other.end.then = next;
        return other;
    }

    Tell tell;
    End end;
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
