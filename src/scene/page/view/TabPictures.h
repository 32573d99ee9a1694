// The pictures before the labels of one column of tabs: each fits its words, and none comes twice.
#pragma once
#include "scene/page/Row.h"

#include <set>
#include <string>

class ActivityTab;
struct TabStrip;

namespace page {
class TabPictures {
public:
    static constexpr float room = 78;    // at the left of a label

    void addTo(ActivityTab& tab, const std::string& label);
    static TabStrip on(TabStrip strip);    // the same tabs with their pictures

private:
    Icon pictureFor(const std::string& label);

    std::set<std::string> taken;
};
}
