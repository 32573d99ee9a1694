// The place in a list of which each page begins behind the end of the one before. Its `number` fits `showPageTurner`.
#pragma once
#include "value/value.h"

#include <memory>

namespace page {
struct Cursor {
    Value start() const { return ends[*number - 1]; }    // none for the first page
    void take(const Value& end) const { ends.set(*number, end); }

    std::shared_ptr<int> number = std::make_shared<int>(1);
    Value ends = Value::table();    // of the pages seen
};
}
