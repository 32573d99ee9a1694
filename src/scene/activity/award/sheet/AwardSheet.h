// The header of a ranking and the blocks of its ranges, which scroll together. It fills a box of `awardBoxFrame`.
#pragma once
#include "scene/activity/award/sheet/RangeBlock.h"
#include "scene/activity/award/sheet/RankingHeader.h"

class ScrollView;

class AwardSheet : public Group {
public:
    AwardSheet(Callback<> openLeaderboard, Callback<> claim, const std::string& footnote = {});

    RankingHeader& header() const { return *top; }

    // Below the header as it stands by then.
    void showBlocks(std::vector<std::shared_ptr<RangeBlock>> ranges);

    void scrollToTop();
    void scrollToBlock(int number);    // from 1; one that is not there is ignored

private:
    std::shared_ptr<ScrollView> list;
    std::shared_ptr<RankingHeader> top;
    std::vector<std::shared_ptr<RangeBlock>> blocks;
};

// How far the glow behind the header has left its place: it follows the list a little way up, and a long pull down.
float highlightOffset(float contentY);
