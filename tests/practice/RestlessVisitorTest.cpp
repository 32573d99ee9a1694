// After a while of play at random, what the practice server tells still agrees, on every page and after the next login.
#include "EveryPage.h"
#include "RestlessFinger.h"
#include "practice/paths.h"
#include "practice/standings.h"
#include "scene/activity/ActivityTab.h"
#include "scene/page/view/LineView.h"
#include "scene/page/words.h"
#include "scene/placeMap/Entrance.h"
#include "tools/random.h"
#include "topLayer.h"
#include "ui/widgets/Button.h"

#include <set>

namespace {
class RestlessVisitorTest : public EveryPage, public testing::WithParamInterface<int> {
protected:
    RestlessVisitorTest() { seedRandom(GetParam()); }

    void beforeEvent(const std::string& name) override { told = rankUnder(name); }

    void playEverywhere(const std::vector<Way>& ways) {
        for (const Way& way : ways)
            for (int visits = 0; visits < 2 && way.open(); visits++)
                for (int taps = 0; taps < 25; taps++) {
                    finger.tapSomething();
                    passTime(finger.below(500));
                }
        passTime(3000);
    }

    // What each tab has to claim or to buy.
    std::map<std::string, std::set<std::string>> offersOn(const std::vector<Way>& ways) {
        std::map<std::string, std::set<std::string>> offers;
        const std::set<std::string> labels{page::common("CLAIM"), page::common("BUY")};
        const auto note = [&](const std::string& place) {
            search([&] {
                for (const auto& text : onTop<Text>())
                    if (const auto* row = around<page::LineView>(*text); row && labels.contains(text->text()))
                        offers[place].insert(textsIn(*row).front()->text());
                return false;
            });
        };
        for (const Way& way : ways)
            if (way.open()) onEachTab(way.name, note);
        return offers;
    }

    // Under the event's name, as in "Running, rank 3"; "" if it does not tell.
    static std::string rankUnder(const std::string& event) {
        const std::string before = " rank ";
        std::string told;
        search([&] {
            const auto texts = onTop<Text>();
            const auto name = std::ranges::find(texts, event, &Text::text);
            if (texts.end() - name < 2) return false;
            told = name[1]->text();
            return true;
        });
        const std::size_t at = told.find(before);
        return at == told.npos ? "" : told.substr(at + before.size());
    }

    // His deeds bring him past the next of his rivals.
    void overtakeSome(const Value& standing) {
        if (standing["Rivals"].size() == 0) return;
        const auto [table, key] = practicePaths::placeIn(court().account(), standing["Score"].text());
        const Value rivals = standing["Rivals"], next = rivals[1 + finger.below(rivals.size())][2];
        table.set(key, std::max(table[key].integer(), next.integer() + 1));
        practiceStandings::update(court());
    }

    // On each tab, and in the boxes to which a ranking leads. Gives how many there were.
    int lookAtRankings() {
        int rankings = lookAtTab();
        for (const auto& tab : onTop<ActivityTab>()) {
            if (tab->isRemoved() || textsIn(*tab).empty()) continue;
            tapInSight(*textsIn(*tab).front());
            rankings += lookAtTab();
        }
        return rankings;
    }

    bool noteRank() {
        const auto texts = onTop<Text>();
        const auto label = std::ranges::find(texts, page::common("MY_RANK"), &Text::text);
        if (texts.end() - label < 2) return false;
        ranks.insert(label[1]->text());
        return true;
    }

    int lookAtTab() {
        const DisplayPtr here = topLayers().front();
        const bool isHere = noteRank();
        int rankings = isHere;
        std::set<std::string> ways;
        for (const auto& text : onTop<Text>())
            if (around<Button>(*text) && !around<ActivityTab>(*text) &&
                (isHere || text->text().find("Rank") != std::string::npos))
                ways.insert(text->text());
        expectOwnsWhatTheServerSays();
        for (const std::string& way : ways) {
            SCOPED_TRACE(way);
            if (!sees(way)) continue;
            press(way);
            passTime(300);
            rankings += noteRank();
            expectOwnsWhatTheServerSays();
            for (int steps = 0; steps < 5 && topLayers().front() != here && !isAtPalace(); steps++) back();
        }
        return rankings;
    }

    RestlessFinger finger{GetParam()};
    std::string told;               // the player's rank, by the hub
    std::set<std::string> ranks;    // and by the page
};
}

// Whatever he did, he stands in each ranking where his score belongs, and everywhere at the same place.
TEST_P(RestlessVisitorTest, HasOneRankOnEveryPage) {
    court().block("TbRole").set("NickName", "Ann");
    enter();
    const std::vector<Way> ways = waysToPages();
    playEverywhere(ways);
    for (const auto& [name, standing] : court().state("Standings").fields()) overtakeSome(standing);
    enter();    // which brings what was done behind the client's back
    int rankings = 0;
    for (const Way& way : ways) {
        SCOPED_TRACE(way.name);
        told = "";
        ranks.clear();
        if (way.open()) rankings += lookAtRankings();
        EXPECT_TRUE(told.empty() || ranks.contains(told))
            << "the list of events says rank " << told << ", and this page " << testing::PrintToString(ranks);
    }
    EXPECT_GT(rankings, 60);
}

// What he has claimed or bought up is not there anew once he comes back.
TEST_P(RestlessVisitorTest, FindsAfterTheNextLoginWhatHeLeft) {
    enter();
    const std::vector<Way> ways = waysToPages();
    playEverywhere(ways);
    passTime(95'000);    // the syncs come round
    auto before = offersOn(ways);
    enter();
    passTime(95'000);
    for (const auto& [place, offers] : offersOn(ways))
        for (const std::string& offer : offers) EXPECT_TRUE(before[place].contains(offer)) << place << ": " << offer;
}

INSTANTIATE_TEST_SUITE_P(Seeds, RestlessVisitorTest, restlessSeeds(2));
