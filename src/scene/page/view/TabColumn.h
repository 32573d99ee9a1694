// The tabs at the left of a page.
#pragma once
#include "scene/page/Page.h"
#include "scene/page/view/TabPictures.h"
#include "ui/widgets/ScrollView.h"

#include <optional>

class ActivityTab;

namespace page {
class TabColumn : public ScrollView {
public:
    explicit TabColumn(Callback<std::size_t> tapped);

    // `dots` needs an entry for each tab, in the same order.
    void show(const std::vector<Tab>& tabs, std::size_t chosen, const std::vector<bool>& dots);

private:
    struct Shown {
        std::shared_ptr<ActivityTab> tab;
        DisplayPtr lock;
    };
    Shown addTab(const Tab& tab, std::size_t index);
    void bringIntoSight(std::size_t index);

    const Callback<std::size_t> choose;
    TabPictures pictures;
    // In the order of the tabs; a hidden tab keeps its entry.
    std::vector<Shown> shown;
    // Empty until the first `show`, so that the first choice is brought into sight too.
    std::optional<std::size_t> lastChosen;
};
}
