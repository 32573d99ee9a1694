// The pictures before the labels of one column of tabs: each fits its words, and none comes twice.
#pragma once
#include <set>
#include <string>

class ActivityTab;

namespace page {
class TabPictures {
public:
    static constexpr float room = 78;    // at the left of a label

    void addTo(ActivityTab& tab, const std::string& label);

private:
    std::set<std::string> taken;
};
}
