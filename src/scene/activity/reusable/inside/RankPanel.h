// The best players and alliances at the left edge of the screen, where it can be pushed away.
#pragma once
#include "engine/display/Group.h"
#include "engine/display/PictureName.h"
#include "value/value.h"

struct Edition;

namespace reusable {
class RankPanel : public Group {
public:
    explicit RankPanel(const Edition& edition);

    void update(const Value& bossState);

private:
    struct Ranking;
    struct Page {
        const Ranking& ranking;
        GroupPtr rows, footer;
    };

    PictureName art(const std::string& name, const char* ofSkin) const;
    void addPages();
    void addSideTab();
    void fill(const Page& page, const Value& bossState) const;
    bool isOwn(const Ranking& ranking, const Value& row) const;
    void collapse();
    void expand();

    const Edition& edition;
    GroupPtr panel, sideTab;
    std::vector<Page> pages;
};
}
