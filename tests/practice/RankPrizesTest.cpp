// Once an event is over, each place in its rankings is paid what its page shows for it.
#include "EveryPage.h"
#include "Holdings.h"
#include "modules/player/role/RoleMod.h"
#include "practice/clock.h"
#include "practice/paths.h"
#include "practice/standings.h"
#include "scene/activity/award/AwardPage.h"
#include "scene/page/words.h"
#include "tools/firstOf.h"
#include "tools/time.h"
#include "topLayer.h"
#include "ui/widgets/Button.h"
#include "ui/widgets/NewTabPanel.h"
#include "value/lists.h"

#include <set>

namespace {
enum class Standing { first, between, last };

// The parameter says where the player ends up in the rankings. Each run sets his scores, ends the
// events, then walks through the pages and compares what a claim brings with what the page
// promised.
class RankPrizesTest : public EveryPage, public testing::WithParamInterface<Standing> {
protected:
    // The player's score is one above that of the rival whom he has just overtaken.
    static void rank(const Value& standing) {
        // The 0 gives even a ranking without rivals something to overtake, and puts the last place
        // at a score of 1.
        std::vector<std::int64_t> scores{0};
        for (const Value& rival : standing["Rivals"].items())
            scores.push_back(firstOf({rival["Score"], rival[2]}).integer());
        std::ranges::sort(scores);
        // With rivals at 10, 20 and 30 the list is 0, 10, 20, 30: the first place gets 31, the one
        // between 21 and the last 1.
        const std::size_t overtaken = GetParam() == Standing::first  ? scores.size() - 1
                                      : GetParam() == Standing::last ? 0
                                                                     : scores.size() / 2;
        const auto [table, key] = practicePaths::placeIn(court().account(), standing["Score"].text());
        table.set(key, scores[overtaken] + 1);
    }

    // Scores are set and events ended before the one update at the end, which thus works from the
    // finished state.
    static void endAll() {
        constexpr std::int64_t forAll = 30 * oneDay;
        for (const auto& [name, standing] : court().state("Standings").fields()) {
            rank(standing);
            if (standing["Event"])
                practiceClock::moveOn(practicePaths::valueAt(court().account(), standing["Event"].text()), forAll);
        }
        for (const Value& ranking : court().state("Activities")["Ranked"].items())
            practiceClock::moveOn(ranking, forAll);
        practiceClock::moveOn(court().block("ShowCrossActivity")[1], forAll);
        practiceStandings::update(court());
    }

    // The player is no leader of his alliance.
    static Value ownAwards(const RankAwardPage& page) {
        const Value record = page.record, ofMembers = record["AlliancePAwardList"];
        // Members' awards go before the general list if there are any for this range of ranks;
        // "cross_siege" takes the general list regardless.
        const int range = practiceStandings::rangeOf(record["Range"], record["Rank"]);
        return (ofMembers[range].size() > 0 && page.key != "cross_siege" ? ofMembers : record["AwardList"])[range];
    }

    // The page shows it beside the first place.
    void expectTitle(const RankAwardPage& page) {
        const auto& titleOf = rankAwardKey(page.key).title;
        const Value title = titleOf && page.record["Rank"] == 1 ? titleOf(page) : Value();
        if (!title) return;
        // The title has to be there twice: in the court's list, and in the client's own role data.
        EXPECT_TRUE(containsId(court().block("TitleList"), title["TitleId"])) << title.json();
        EXPECT_TRUE(roleMod().checkTitle(title["TitleId"]));
        titles++;
    }

    void claimHere() {
        for (const auto& page : onTop<AwardPage>()) {
            if (!page->canClaim()) continue;
            SCOPED_TRACE("as number " + page->shown().record["Rank"].text());
            // The promise and the holdings are noted before the press, as claiming changes what he
            // owns. The difference must then match exactly, so a prize too many fails like one too
            // few.
            const Value promised = ownAwards(page->shown());
            const Holdings before = Holdings::of(court());
            press(page::common("CLAIM"));
            EXPECT_EQ(Holdings::of(court()) - before, Holdings::ofAwards(promised));
            expectTitle(page->shown());
            claims++;
        }
    }

    // Into each ranking, and from there to its awards, on whichever tab they are.
    void claimBehind(const std::string& place, int depth = 0) {
        constexpr int deepest = 3;
        SCOPED_TRACE(place);
        const auto here = topLayers().front();
        claimHere();
        // Labels are collected as strings before anything is pressed, since each press may replace
        // the texts on the screen.
        std::vector<std::string> ways;
        for (const auto& text : onTop<Text>())
            if (around<TabPanel>(*text) || (around<Button>(*text) && leadsToAwards(text->text())))
                ways.push_back(text->text());
        for (const std::string& way : ways) {
            // A way is noted as followed before it is looked for, so the same path is never tried
            // twice. At the deepest level nothing is noted or pressed.
            if (depth == deepest || !followed.insert(place + " / " + way).second || !sees(way)) continue;
            press(way);
            passTime(600);
            claimBehind(place + " / " + way, depth + 1);
            // Goes back until the layer from which it set out is in front again. The palace and
            // the limit of six end the loop if that layer does not return.
            for (int boxes = 0; boxes < 6 && topLayers().front() != here && !isAtPalace(); boxes++) back();
        }
    }

    static bool leadsToAwards(const std::string& label) {
        return std::ranges::any_of(std::array{"Rank", "Reward", "Score"},
            [&](const char* word) { return label.find(word) != std::string::npos; });
    }

    std::set<std::string> followed;
    int claims = 0, titles = 0;
};
}

TEST_P(RankPrizesTest, ArePaidAsShown) {
    endAll();
    enter();
    for (const Way& way : waysToPages())
        if (way.open()) onEachTab(way.name, [this](const std::string& place) { claimBehind(place); });
    EXPECT_GT(claims, 40);
    // Titles belong to first places alone: that run must find at least one, the other two none.
    EXPECT_EQ(titles > 0, GetParam() == Standing::first);
}

INSTANTIATE_TEST_SUITE_P(Places, RankPrizesTest, testing::Values(Standing::first, Standing::between, Standing::last));
