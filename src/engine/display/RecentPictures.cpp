/*
 * Keeps shared pointers in order of use and drops the oldest beyond the limit; a picture larger
 * than the limit drops everything, itself included.
 */
#include "engine/display/RecentPictures.h"

#include <algorithm>

void RecentPictures::use(std::shared_ptr<const void> picture, std::size_t bytes) {
    if (const auto known = std::ranges::find(all, picture, &Used::picture); known != all.end())
        return all.splice(all.begin(), all, known);
    all.push_front({std::move(picture), bytes});
    bytesOfAll += bytes;
    while (bytesOfAll > mostBytes) {
        bytesOfAll -= all.back().bytes;
        all.pop_back();
    }
}
