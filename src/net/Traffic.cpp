/*
 * Finds overtaken replies by counting: a ticket remembers how many replies had come when it left,
 * and `end` compares that with the count now.
 */
#include "net/Traffic.h"

#include <algorithm>

Traffic::Ticket Traffic::begin() {
    const auto request = std::make_shared<const Request>(Request{++requests, answered.replies});
    underWay.push_back(request);
    return request;
}

bool Traffic::end(const Ticket& request, bool hasReply) {
    std::erase_if(underWay, [](const auto& other) { return other.expired(); });
    const bool wasUnderWay = std::erase_if(underWay, [&](const auto& other) { return other.lock() == request; }) > 0;
    if (!hasReply || !wasUnderWay) return wasUnderWay;
    // Requests 1 and 2 leave with `repliesBefore` 0. If 2 is answered first, `answered` is {1, 2};
    // when 1 follows, 1 != 0 and 2 > 1 set both flags.
    wasOvertaken = answered.replies != request->repliesBefore;
    wasOvertakenByNewer = answered.newest > request->number;
    answeredBefore = answered;
    answered = {answered.replies + 1, std::max(answered.newest, request->number)};
    return true;
}

bool Traffic::isQuiet() const {
    return std::ranges::all_of(underWay, [](const auto& request) { return request.expired(); });
}
