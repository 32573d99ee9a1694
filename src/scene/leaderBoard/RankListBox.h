// A box with the places of a ranking below the names of their columns, and the player's own standing at its foot.
#pragma once
#include "ui/RankRow.h"
#include "ui/widgets/PopupBox.h"

class ScrollView;

struct RankColumns {
    std::string place, name, score;
    std::string middle = {}, portrait = {};    // none: no such column
};

class RankListBox {
public:
    RankListBox(const std::string& title, const RankColumns& columns);

    // Below the last one. `middle` stands in the column of that name.
    std::shared_ptr<RankRow> addRow(const RankEntry& entry, const DisplayPtr& middle = {});

    struct Standing {
        std::string label, number;
    };
    void showOwn(const Standing& rank, const Standing& score);

private:
    std::shared_ptr<PopupBox> box;
    std::shared_ptr<ScrollView> list;
};
