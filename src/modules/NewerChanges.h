// Keeps what pushes and other replies change in a record from being undone by a reply that is older than they are:
//
//     void fetch() {
//         send(22013, {}, [this, redo = changes.fromNow()](const Value& reply) {
//             list = tableOr(reply["List"]);
//             redo();
//         });
//     }
//     void take(const Value& pushed) {
//         changes.make([=, this] { putRecord(list, "Id", pushed); });
//     }
//
// The reply may know of a change already, so making one twice has to be the same as making it once.
#pragma once
#include <functional>
#include <memory>
#include <utility>
#include <vector>

class NewerChanges {
public:
    using Change = std::function<void()>;
    using Changes = std::vector<Change>;

    void make(const Change& change) {
        change();
        std::erase_if(underWay, [](const auto& request) { return request.expired(); });
        for (const auto& request : underWay) request.lock()->push_back(change);
    }

    // All that was changed since a request was sent. Its answer holds this, and must not outlive the owner.
    class Since {
    public:
        // Makes it again: on the whole record that the reply brought, or on the one change that the reply tells of.
        void operator()() const {
            after([] {});
        }
        void after(const Change& told) const {
            const Changes newer = std::exchange(*changes, {});
            owner->make(told);
            for (const Change& change : newer) owner->make(change);
        }

    private:
        friend NewerChanges;
        explicit Since(NewerChanges& maker) : owner(&maker) {}

        NewerChanges* owner;
        std::shared_ptr<Changes> changes = std::make_shared<Changes>();
    };
    [[nodiscard]] Since fromNow() {
        Since since(*this);
        underWay.push_back(since.changes);
        return since;
    }

private:
    std::vector<std::weak_ptr<Changes>> underWay;
};
