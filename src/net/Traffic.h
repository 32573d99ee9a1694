// In which order requests left and replies came. A reply is overtaken when another one came while it was under way: the
// server may have written it before it did what the other one tells of, so it may undo what the player has done since.
#pragma once
#include "engine/registry.h"

#include <memory>
#include <vector>

class Traffic {
public:
    struct Request {
        int number;           // in the order of sending
        int repliesBefore;    // how many had come when it was sent
    };
    using Ticket = std::shared_ptr<const Request>;

    // `netProtocol` tells of every request. Until it ends, or nobody holds its ticket any more, it is under way.
    [[nodiscard]] Ticket begin();
    [[nodiscard]] bool end(const Ticket& request, bool hasReply);    // false: it had ended before

    bool isQuiet() const;    // nothing is under way

    // Of the reply that is being taken: whether any other came while it was under way, and whether one did that was even
    // asked for later.
    bool isOvertaken() const { return wasOvertaken; }
    bool isOvertakenByNewer() const { return wasOvertakenByNewer; }
    // It tells of nothing that was done, so no other is overtaken by it.
    void ignore() { answered = answeredBefore; }

private:
    struct Answered {
        int replies = 0, newest = 0;    // how many, and the highest number of their requests
    };

    std::vector<std::weak_ptr<const Request>> underWay;
    int requests = 0;
    Answered answered, answeredBefore;    // the reply that is being taken
    bool wasOvertaken = false, wasOvertakenByNewer = false;
};

inline Traffic& traffic() { return module<Traffic>(); }
