/*
 * Turns the record of a page into blocks, one for each range. rangeBlocksOf counts through the
 * ranges, and rangeBlock reads the same index from the record's parallel lists, so these must stay
 * aligned. The ranking's row supplies the title and the extra score, and headingsOf picks the
 * words above the award lists.
 */
#include "scene/activity/award/rangeBlocks.h"

#include "configs/CfgManager.h"
#include "enum/ISLAND.h"
#include "scene/activity/award/keys/RankAwardKey.h"
#include "ui/RoleUi.h"
#include "ui/widgets/UiCommon.h"

namespace {
// The order decides: extra awards with a needed score come before the siege and alliance cases, so
// such a range gets rankAndExtra even where the alliance is rewarded.
Headings headingsOf(const RankAwardPage& page, int range) {
    const Value& record = page.record;
    if (record["ExtraAwardList"][range].size() > 0 && record["ExtraScoreList"][range]) return rankAndExtra;
    if (page.key == "cross_siege" && page.subKind == "server") return serversInAndOut;
    if (rankAwardKey(page.key).rewardsAlliance && page.subKind == 2) return allianceAndMembers;
    return leaderAndMembers;
}

struct Turn {
    int headId;
    double ms;
};
constexpr std::array<Turn, 2> championHeads{{{3011, 5800}, {3012, 5900}}};

void showChampionHead(Group& window, std::size_t turn) {
    constexpr float side = 44;
    window.clear();
    const GroupPtr head = roleUi().roleHead({.smallHeadId = championHeads[turn].headId, .side = side});
    window.insert(head);
    // The heads take turns: 3011 for 5800 ms, 3012 for 5900 ms, then 3011 again. 1 - turn works
    // because there are exactly two. The window is captured by reference and must outlive the
    // timer.
    head->performWithDelay(championHeads[turn].ms, [&window, turn] { showChampionHead(window, 1 - turn); });
}

GroupPtr championHeadsRow() {
    auto window = std::make_shared<Group>();
    showChampionHead(*window, 0);
    return labelled(cfgManager().contents("CROSS_FIGHT")["SCHEDULE_DETAIL_TXT"][8][2].text(), window);
}

// What a boss pays besides items: alliance points as a number, or a list of {SpecType, Count}.
void addSpecialGains(RangeBlock& block, const Value& gains) {
    constexpr float height = 44;
    std::vector<InlinePiece> pieces;
    const auto addGain = [&](bool isGem, const Value& count) {
        const Value name =
            isGem ? cfgManager().contents("ACTIVITY")["GEMS"] : cfgManager().contents("NAADAM")["ALLIANCE_ITEM"];
        if (!pieces.empty()) pieces.push_back({"      "});
        pieces.push_back({.image = std::make_shared<Image>(isGem ? "mark_gem" : "mark_token")});
        pieces.push_back({" " + name.text() + " "});
        pieces.push_back({"+" + uiCommon().numberWithSeparator(count), Colour::reached});
    };
    if (gains && !gains.isTable()) addGain(false, gains);
    for (const Value& gain : gains.items())
        if (gain["Count"].integer() > 0) addGain(gain["SpecType"] == ISLAND::NUM_TYPE_ITEM::GEM, gain["Count"]);
    // List entries with a count of 0 or less were dropped above, so a list of nothing else adds no
    // empty row.
    if (pieces.empty()) return;
    auto row = std::make_shared<Group>();
    layOut(*row, pieces, {.style = {.size = 22, .isBold = true}});
    block.addRow(row, height);
}

void addExtraTip(RangeBlock& block, const RankAwardPage& page, const Value& need) {
    constexpr float margin = 48;
    const RankAwardKey& key = rankAwardKey(page.key);
    // extraScore is called unchecked. rangeBlock gets here only with extra awards, which it reads
    // only if the ranking has that step.
    const std::int64_t score = key.extraScore(page).integer();
    // Reaching the need exactly is enough: 500 of 500 is reached, 499 is lacking.
    const Colour colour = score >= need.integer() ? Colour::reached : Colour::lacking;
    const Value tips = cfgManager().contents("RANK_AWARD_POPUPS")["EXTAR_AWARD_TIPS"];
    const auto tip = uiCommon().mulColorText2({.strs = tips[key.tipRows[isFirstList(page) ? 0 : 1]].text(),
        .replaceTxt = {{"hasScore", {uiCommon().numberWithSeparator(score), colour}},
            {"needScore", {uiCommon().numberWithSeparator(need), colour}}},
        .txtColor = Colour::caption,
        .width = RangeBlock::fullWidth - margin});
    block.addRow(tip, tip->height());
}

std::shared_ptr<RangeBlock> rangeBlock(const RankAwardPage& page, int range) {
    constexpr int reputation = 5;
    const RankAwardKey& key = rankAwardKey(page.key);
    const Value& record = page.record;
    const Value bounds = record["Range"][range], second = record["AlliancePAwardList"][range];
    const Value extra = key.extraScore ? record["ExtraAwardList"][range] : Value();
    auto block = std::make_shared<RangeBlock>(
        RankRange{bounds, record["Rank"], key.title ? key.title(page) : Value()}, AwardGrid::Rows::even);
    // The champions' heads belong to the range that starts at first place.
    if (page.key == "cross_fight_rank" && page.subKind == reputation && bounds[1] == 1)
        block->addToHead(championHeadsRow());

    // A lone award list gets no headings. With two, the second heading stands above both the
    // second list and the extra awards.
    const bool hasTwoLists = second.size() > 0 || extra.size() > 0;
    const Headings headings = headingsOf(page, range);
    if (hasTwoLists) block->addHeading(headings.first);
    addSpecialGains(*block, record["SpecialAwardList"][range]);
    block->addAwards(record["AwardList"][range]);
    if (hasTwoLists) block->addHeading(headings.second);
    block->addAwards(second);
    if (const Value need = record["ExtraScoreList"][range]; need && extra.size() > 0) addExtraTip(*block, page, need);
    block->addAwards(extra);
    return block;
}
}

std::vector<std::shared_ptr<RangeBlock>> rangeBlocksOf(const RankAwardPage& page) {
    std::vector<std::shared_ptr<RangeBlock>> blocks;
    // Ranges are numbered from 1, like the record's lists, so the last index equals the size.
    for (int range = 1; range <= page.record["Range"].size(); range++) blocks.push_back(rangeBlock(page, range));
    return blocks;
}
