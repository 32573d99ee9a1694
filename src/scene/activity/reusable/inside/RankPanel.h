// The best players and alliances at the left edge of the screen, where it can be pushed away.
#pragma once
#include "engine/display/Group.h"
#include "engine/display/PictureName.h"
#include "value/value.h"

struct Edition;
class ScrollView;

namespace reusable {
class RankPanel : public Group {
public:
    explicit RankPanel(const Edition& edition);

    void update(const Value& bossState);

private:
    struct Ranking;
    struct Page {
        const Ranking& ranking;
        std::shared_ptr<ScrollView> rows;
        GroupPtr footer;
    };

    PictureName art(const std::string& name, const char* ofSkin) const;
    void addPages();
    void addSideTab();
    void fill(const Page& page, const Value& bossState) const;
    float textSize() const;
    void addRow(const Page& page, int place, const Value& row) const;
    bool isOwn(const Ranking& ranking, const Value& row) const;
    void collapse();
    void expand();

    const Edition& edition;
    GroupPtr panel, sideTab;
    std::vector<Page> pages;
};
}
