// What stands on a floor that is seen from its near corner, from the back to the front.
#pragma once
#include <vector>

namespace loveUi {
struct Ground {    // the cells from the first up to, but without, the last
    int left, top, right, bottom;

    bool isBehind(const Ground& other) const {
        const bool isBefore = other.right <= left || other.bottom <= top;
        return (right <= other.left || bottom <= other.top) && !isBefore;
    }
};

// The positions of the grounds in the order in which to draw them. None of them overlap.
inline std::vector<std::size_t> depthOrder(const std::vector<Ground>& grounds) {
    std::vector<std::size_t> order;
    std::vector<bool> isDrawn(grounds.size());
    while (order.size() < grounds.size()) {
        const std::size_t before = order.size();
        for (std::size_t next = 0; next < grounds.size(); next++) {
            bool isNext = !isDrawn[next];
            for (std::size_t other = 0; isNext && other < grounds.size(); other++)
                isNext = isDrawn[other] || other == next || !grounds[other].isBehind(grounds[next]);
            if (!isNext) continue;
            isDrawn[next] = true;
            order.push_back(next);
        }
        if (order.size() > before) continue;
        for (std::size_t rest = 0; rest < grounds.size(); rest++)    // two share their ground
            if (!isDrawn[rest]) order.push_back(rest);
    }
    return order;
}
}
