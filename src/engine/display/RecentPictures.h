// Keeps what was shown last, so that a page that is opened again, or a picture that goes for a moment, is not decoded
// anew. It ends with a restart, as an update may have brought other files.
#pragma once
#include "engine/registry.h"

#include <cstddef>
#include <list>
#include <memory>

class RecentPictures {
public:
    static constexpr std::size_t mostBytes = 64 << 20;    // of their pixels; those that are on the screen count as well

    void use(std::shared_ptr<const void> picture, std::size_t bytes);

private:
    struct Used {
        std::shared_ptr<const void> picture;
        std::size_t bytes;
    };
    std::list<Used> all;    // the last one first
    std::size_t bytesOfAll = 0;
};

inline RecentPictures& recentPictures() { return module<RecentPictures>(); }
