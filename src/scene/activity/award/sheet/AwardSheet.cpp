/*
 * Stacks a ranking's header and range blocks in one scroll list, with a glow behind it and an
 * optional fixed footnote below. The list reports its movement, from which the glow's offset
 * follows. Blocks are placed below the header's current depth, so the header's banner has to be
 * set before showBlocks.
 */
#include "scene/activity/award/sheet/AwardSheet.h"

#include "scene/activity/award/awardBox.h"
#include "scene/activity/award/sheet/art.h"
#include "ui/widgets/ScrollView.h"
#include "ui/widgets/fontUtils.h"

namespace {
constexpr float left = (awardBoxSize.width - RangeBlock::fullWidth) / 2;
constexpr float listTop = 36, listBottom = awardBoxSize.height - 18, footnoteHeight = 32, blockGap = 8;
}

float highlightOffset(float contentY) {
    constexpr float highest = -150, slack = 145;
    // Scrolling down makes contentY negative: -80 moves the glow by -80, -400 by no more than
    // -150. A pull to 100 leaves it in place, one to 200 moves it 55.
    return contentY < 0 ? std::max(contentY, highest) : std::max(0.f, contentY - slack);
}

AwardSheet::AwardSheet(Callback<> openLeaderboard, Callback<> claim, const std::string& footnote) {
    constexpr float glowY = 150, bottomPadding = 20;
    auto glow = add<Group>();
    addArt(*glow, {"rank_award", "activity_highlight"}, {awardBoxSize.width / 2, glowY});
    list = add<ScrollView>(ScrollArea{.left = left,
        .top = listTop,
        .width = RangeBlock::fullWidth,
        .height = listBottom - listTop - (footnote.empty() ? 0 : footnoteHeight),
        .bottomPadding = bottomPadding,
        .fade = "fade_paper"});
    list->onMoved = [this, glow] { glow->y = highlightOffset(list->contentY()); };
    top = list->content()->add<RankingHeader>(std::move(openLeaderboard), std::move(claim));
    if (footnote.empty()) return;
    auto note = add<Text>(footnote, TextStyle{.size = 18, .colour = Colour::faint});
    fontAdaptation(*note, {RangeBlock::fullWidth, 0});
    note->setXY(awardBoxSize.width / 2, listBottom - footnoteHeight / 2);
}

void AwardSheet::showBlocks(std::vector<std::shared_ptr<RangeBlock>> ranges) {
    // The old blocks leave the list before the new ones enter, and the exchange keeps them alive
    // until then.
    for (const auto& old : std::exchange(blocks, std::move(ranges))) old->removeSelf();
    float blockTop = top->depth();
    for (const auto& block : blocks) {
        list->content()->insert(block);
        block->y = blockTop;
        blockTop += block->depth() + blockGap;
    }
    list->scrollTo(list->contentY());    // the new blocks may be fewer
}

void AwardSheet::scrollToTop() { list->scrollTo(0); }

void AwardSheet::scrollToBlock(int number) {
    if (number >= 1 && number <= int(blocks.size())) list->scrollTo(-blocks[std::size_t(number - 1)]->y);
}
