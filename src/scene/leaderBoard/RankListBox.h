// A box with the places of a ranking below the names of their columns, and the player's own standing at its foot.
#pragma once
#include "engine/Callback.h"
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

    struct Row {
        RankEntry entry;
        DisplayPtr middle = {};    // in the column of that name
        Callback<> tapped = {};
    };
    // One for each record. They are told once they come into sight, the first with the place 1.
    void addRows(const Value& records, std::function<Row(int place, const Value& record)> rowOf);

    struct Standing {
        std::string label, number;
    };
    void showOwn(const Standing& rank, const Standing& score);

private:
    std::shared_ptr<PopupBox> box;
    std::shared_ptr<ScrollView> list;
};
