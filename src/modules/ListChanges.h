// A list that is on its way may be older than pushes that change the held one meanwhile. Its reply must not undo them:
//     send(15233, {}, [this, again = changes.sinceNow()](const Value& reply) {
//         list = reply["ApplyList"];
//         again();
//     });
// Every change must bear being made twice, as the reply may know of it.
#pragma once
#include <functional>
#include <memory>
#include <utility>
#include <vector>

class ListChanges {
public:
    using Change = std::function<void()>;

    // Makes the change now, and again with each list that was asked for before it.
    void make(const Change& change) {
        std::erase_if(awaited, [](const auto& list) { return list.expired(); });
        for (const auto& list : awaited) list.lock()->push_back(change);
        change();
    }

    // To be called when the list is asked for. What it gives makes the changes since then again.
    Change sinceNow() {
        const auto missed = std::make_shared<std::vector<Change>>();
        awaited.push_back(missed);
        return [missed] {
            for (const Change& change : std::exchange(*missed, {})) change();
        };
    }

private:
    std::vector<std::weak_ptr<std::vector<Change>>> awaited;
};
