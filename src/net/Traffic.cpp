#include "net/Traffic.h"

#include <algorithm>

Traffic::Ticket Traffic::begin() {
    const auto request = std::make_shared<const Request>(Request{++requests, answered.replies});
    underWay.push_back(request);
    return request;
}

void Traffic::end(const Ticket& request, bool hasReply) {
    std::erase_if(underWay, [&](const auto& other) { return other.expired() || other.lock() == request; });
    if (!hasReply) return;
    wasOvertaken = answered.replies != request->repliesBefore;
    wasOvertakenByNewer = answered.newest > request->number;
    answeredBefore = answered;
    answered = {answered.replies + 1, std::max(answered.newest, request->number)};
}

bool Traffic::isQuiet() const {
    return std::ranges::all_of(underWay, [](const auto& request) { return request.expired(); });
}
