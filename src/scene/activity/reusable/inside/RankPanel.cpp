/*
 * Draws two rankings, of players and of alliances, as tabs of one panel that slides off to the
 * left and leaves a side tab to bring it back. The constructor builds the frame and both pages
 * once; update then refills both from a boss state, whichever is on show. fill registers each row
 * by its position, and addRow draws it when it comes into view. What tells the rankings apart is
 * mostly read from a Ranking, so the drawing code is shared.
 */
#include "scene/activity/reusable/inside/RankPanel.h"

#include "engine/display/Transition.h"
#include "engine/display/shapes.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/login/LoginMod.h"
#include "modules/session/music/MusicMod.h"
#include "modules/social/alliance/AllianceMod.h"
#include "scene/activity/reusable/Edition.h"
#include "scene/activity/reusable/inside/looks.h"
#include "scene/page/words.h"
#include "tools/displayNames.h"
#include "tools/numbers.h"
#include "tools/text.h"
#include "ui/widgets/NewTabPanel.h"
#include "ui/widgets/ScrollView.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/animations.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/fontUtils.h"
#include "value/lists.h"

namespace reusable {
// The fields of a boss state, and the places of the texts in RANK.
struct RankPanel::Ranking {
    const char *list, *name, *ownRank, *ownScore;
    int tabText, nameHeading, scoreHeading, ownRankText, ownScoreText;
    bool isPersonal;
};

namespace {
constexpr float left = 8, panelWidth = 272, right = left + panelWidth, edge = 12;
constexpr float tabsY = 128, top = 152, rowsTop = 188, rowHeight = 32, footerY = 462, bottom = 520;
constexpr float placeX = 34, nameX = 62, scoreX = right - edge, arrowY = 336;
// Far enough for the handle too: its touch area reaches right + 12 + 24 = 316, and the panel moves
// by 320.
constexpr float awayX = -right - 40;
constexpr double slideTime = 200;

void addLine(Group& parent, Point start, const std::string& words, const TextStyle& style, float room) {
    Text& text = *addText(parent, start, words, style);
    text.anchorX = 0;
    shorten(text, room);
}

void addColumns(Group& parent, const std::array<std::string, 3>& columns, TextStyle style, float y) {
    constexpr float gap = 8;
    const auto place = addText(parent, {placeX, y}, columns[0], style);
    // Centred at 34 until the text is wider than 28; from then on its left end stays at 20 and it
    // grows to the right. A text 40 wide is centred at 40.
    place->x = std::max(placeX, left + edge + place->width() / 2);
    // The name gives way to a wide place: after one that is 40 wide it starts at 40 + 20 + 8 = 68
    // instead of 62.
    const float x = std::max(nameX, place->x + place->width() / 2 + gap);
    const auto score = addText(parent, {scoreX, y}, columns[2], style);
    score->anchorX = 1;
    // The score is laid out before the name because the name gets what is left. With a score 60
    // wide and a start at 62 that is 268 - 60 - 8 - 62 = 138, and a longer name is shortened.
    addLine(parent, {x, y}, columns[1], style, scoreX - score->width() - gap - x);
}

Colour colourOf(int place, bool isCross) {
    static constexpr std::array ofServer{Colour::firstGold, Colour::warning, Colour::value, Colour::row},
        acrossServers{Colour::lacking, Colour::warning, Colour::thirdIndigo, Colour::row};
    // Places count from 1, and a 0 would index before the array. From the fourth on, places share
    // the last colour.
    return (isCross ? acrossServers : ofServer)[std::size_t(std::min(place, 4) - 1)];
}

std::string rankText(int number) { return texts()["RANK"][number].text(); }
}

RankPanel::RankPanel(const Edition& ofEdition) : edition(ofEdition) {
    onTouch([](const TouchEvent&) { return true; });
    onTap([](const TapEvent&) { return true; });
    panel = add<Group>();
    // Added before the ground, which thus covers the handle's inner edge: the handle spans 274 to
    // 310 and the panel ends at 280.
    auto handle = panel->add<Group>();
    handle->setXY(right + 12, arrowY);
    handle->add<TouchArea>(48.f, 72.f);
    handle->add<Panel>("panel_tip", 36.f, 64.f);
    handle->add<Image>(art("right_info_arrow", "arrow"))->xScale = -1;
    btnClick(*handle, [this] { collapse(); });
    panel->add<Panel>(art("rank_bg", "panel_tip"), panelWidth, bottom - top)
        ->setXY(left + panelWidth / 2, (top + bottom) / 2);
    addPages();
    addSideTab();
    slideIn(panel, awayX);
}

// The edition across servers has its own pack, where the same pictures carry the suffix "_1";
// `ofSkin` is what artOr gets as the alternative.
PictureName RankPanel::art(const std::string& name, const char* ofSkin) const {
    return artOr(
        edition.isCross ? PictureName("crossReusactivity", name + "_1") : PictureName("reusactivity", name), ofSkin);
}

void RankPanel::addPages() {
    // Has to be static, because each Page keeps a reference to its Ranking for as long as the
    // panel lives.
    static constexpr std::array rankings{Ranking{.list = "PersonalRankList",
                                             .name = "NickName",
                                             .ownRank = "PersonalRank",
                                             .ownScore = "PersonalScore",
                                             .tabText = 10,
                                             .nameHeading = 6,
                                             .scoreHeading = 7,
                                             .ownRankText = 3,
                                             .ownScoreText = 2,
                                             .isPersonal = true},
        Ranking{.list = "AllianceRankList",
            .name = "AllianceName",
            .ownRank = "AllianceRank",
            .ownScore = "AllianceScore",
            .tabText = 11,
            .nameHeading = 8,
            .scoreHeading = 9,
            .ownRankText = 5,
            .ownScoreText = 4,
            .isPersonal = false}};
    const PictureName atRest = art("btn_info_tab", "tab_default"), chosen = art("btn_info_tab_over", "tab_selected");
    // Two tabs of half the panel's width, centred at 8 + 68 = 76 and 76 + 136 = 212.
    TabStrip strip{
        .tabCfg = {}, .startX = left + panelWidth / 4, .startY = tabsY, .increaseX = panelWidth / 2, .increaseY = 0};
    for (const Ranking& ranking : rankings)
        strip.tabCfg.push_back({.decTxt = rankText(ranking.tabText),
            .defaultTabImg = atRest.file,
            .overTabImg = chosen.file,
            .packType = atRest.pack,
            .size = 18,
            .width = panelWidth / 2,
            .height = 48});
    auto tabs = panel->add<TabPanel>(strip);
    for (const Ranking& ranking : rankings) {
        auto page = std::make_shared<Group>();
        addColumns(*page, {rankText(1), rankText(ranking.nameHeading), rankText(ranking.scoreHeading)},
            {.size = 16, .colour = Colour::faint}, top + 20);
        // Eight rows of 32 fill 188 to 444, just above the divider at 452. Changing the row height
        // or the number of rows moves that end, but not the divider or the footer.
        const auto rows = page->add<ScrollView>(ScrollArea{.top = rowsTop, .width = right, .height = 8 * rowHeight});
        page->add<Panel>("divider", panelWidth - 2 * edge, 9.f)->setXY(left + panelWidth / 2, footerY - 10);
        // The vector grows only here, during construction. Rows that wait to be drawn hold
        // references to its elements, so nothing may be added later.
        pages.push_back({ranking, rows, page->add<Group>()});
        // Taken after the push, so page numbers start at 1 and follow the order of the tabs.
        tabs->addPage(int(pages.size()), page);
    }
    tabs->showTabContent(1);
    // Set after the first page is shown, so that the sound goes with later changes of tab and not
    // with the opening.
    tabs->onShown = [](int) { musicMod().play("other", 5); };
}

void RankPanel::addSideTab() {
    constexpr float width = 48, arrowRoom = 56;
    const float size = edition.isCross ? float(metric("CROSS_REUSABLE_ACTIVITY_RANK_TITLE_SIZE").number()) : 16;
    auto title =
        std::make_shared<Text>(rankText(12), TextStyle{.size = size, .colour = Colour::sideTitle, .isBold = true});
    // The title is turned upright, so its width counts as height here; the 56 below it are for the
    // arrow.
    const float height = title->width() + arrowRoom + edge;
    title->rotation = 90;
    title->y = -14;
    sideTab = add<Group>();
    sideTab->setXY(width / 2, arrowY);
    sideTab->add<Panel>(art("info_side_text_bg", "panel_tip"), width, height);
    sideTab->insert(title);
    auto arrow = sideTab->add<Image>(art("right_info_arrow", "arrow"));
    arrow->y = height / 2 - 24;
    sideTab->isVisible = false;
    btnClick(*sideTab, [this] { expand(); });
}

void RankPanel::update(const Value& bossState) {
    for (const Page& page : pages) fill(page, bossState);
}

void RankPanel::fill(const Page& page, const Value& bossState) const {
    const Ranking& ranking = page.ranking;
    page.rows->clearContent();
    int place = 0;
    for (const Value& row : bossState[ranking.list].items()) {
        const float rowTop = float(place++) * rowHeight;
        // `place` has been raised by now, so the first row has a top of 0 and place 1. The row is
        // captured by value, since it may be drawn long after `bossState` is gone, while the page
        // is captured by reference.
        page.rows->whenSeen(rowTop, rowTop + rowHeight, [=, this, &page] { addRow(page, place, row); });
    }
    const float size = textSize();
    // `place` is still 0 only if the list had no rows.
    if (place == 0)
        addLine(*page.rows->content(), {left + edge, rowHeight / 2}, ::page::common("NO_RANKING"),
            {.size = size, .colour = Colour::faint}, panelWidth - 2 * edge);
    page.footer->clear();
    const auto addOwn = [&](int label, const char* field, float y) {
        const Value own = bossState[field];
        // A dash stands for a rank or score that the state does not give.
        const std::string line = rankText(label) + (own ? uiCommon().numberWithSeparator(own) : "–");
        addLine(*page.footer, {left + edge, y}, line, {.size = size, .colour = Colour::quiet}, panelWidth - 2 * edge);
    };
    addOwn(ranking.ownRankText, ranking.ownRank, footerY + 10);
    addOwn(ranking.ownScoreText, ranking.ownScore, footerY + 37);
}

void RankPanel::addRow(const Page& page, int place, const Value& row) const {
    const Ranking& ranking = page.ranking;
    Group& rows = *page.rows->content();
    // The middle of the row: place 3 gives 2.5 * 32 = 80, within the 64 to 96 that fill registered
    // for it.
    const float y = (float(place) - 0.5f) * rowHeight;
    // Added before the columns so that it lies behind their texts.
    if (isOwn(ranking, row))
        rows.add<Panel>(art("rank_myself_bg", "row_own"), panelWidth - 8, rowHeight)->setXY(left + panelWidth / 2, y);
    const std::string name =
        edition.isCross ? getServerName(row["ServerId"], row[ranking.name]) : row[ranking.name].text();
    addColumns(rows, {std::to_string(place), name, numericConversion(row["Score"].integer())},
        {.size = textSize(), .colour = colourOf(place, edition.isCross)}, y);
}

float RankPanel::textSize() const { return edition.isCross ? 18 : float(metric("REUSABLE_RANK_SIZE").number()); }

bool RankPanel::isOwn(const Ranking& ranking, const Value& row) const {
    // Across servers a player is told by the id, on one server by the nickname.
    if (ranking.isPersonal)
        return edition.isCross ? isSameId(row["Rid"], roleMod().getRid())
                               : isSameId(row["NickName"], roleMod().getNickName());
    // The same alliance name can occur on several servers, so across servers the server has to
    // match as well.
    return isSameId(row["AllianceName"], allianceMod().getAlliance()["Name"]) &&
           (!edition.isCross || isSameId(row["ServerId"], loginMod().getData("sid")));
}

// Stops a slide that is still under way, then leaves to the left. Panel and side tab change places
// only on arrival, so the panel stays visible as it moves.
void RankPanel::collapse() {
    transition().cancel(*panel);
    transition().to(panel, {.x = awayX, .time = slideTime, .onComplete = [this] {
                                panel->isVisible = false;
                                sideTab->isVisible = true;
                            }});
}

// The panel has to be visible before it moves. There is no slide to cancel, because the side tab
// that leads here appears only when collapse has finished.
void RankPanel::expand() {
    sideTab->isVisible = false;
    panel->isVisible = true;
    transition().to(panel, {.x = 0, .time = slideTime});
}
}
