// A client that goes on to the next events, or to the next day, shows what one shows that has just been started. Whatever
// has become empty since, the server leaves out.
#include "EveryPage.h"
#include "configs/CfgManager.h"
#include "engine/Timer.h"
#include "interceptRequests.h"
#include "modules/expeditions/crossSet/hubEvents.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/login/LoginMod.h"
#include "moveDeviceClock.h"
#include "nextEvents.h"
#include "practice/day.h"
#include "scene/page/view/LineView.h"
#include "scene/placeMap/Entrance.h"
#include "tools/random.h"
#include "tools/time.h"
#include "topLayer.h"
#include "ui/Finger.h"
#include "value/lists.h"

#include <regex>
#include <set>

using namespace nextEvents;

namespace {
using Names = std::set<std::string>;

constexpr double allSyncs = 95'000;    // until each has had its turn

bool isEmpty(const Value& value) { return value.isTable() ? value.size() == 0 : !value || value == 0; }

void leaveOutWhatIsEmpty(const Value& record, const Value& before) {
    Names emptied;
    for (const auto& [key, value] : record.fields()) {
        if (value.isTable() && before[key].isTable()) leaveOutWhatIsEmpty(value, before[key]);
        if (isEmpty(value) && !isEmpty(before[key])) emptied.insert(key.text());
    }
    const bool hasPlaces = bool(record[1]);
    if (hasPlaces && std::ssize(emptied) < record.size()) return;
    for (const std::string& name : emptied) record.remove(name);
}

class LivingOnTest : public EveryPage {
protected:
    LivingOnTest() {
        interceptRequests([this](const auto& server, int action, const Value& fields, const Reply& answer) {
            const Value sent = fields.copy();
            beforeAsking(sent);
            server(action, sent, [=, this](const Value& reply) {
                const Value told = reply.copy();
                beforeTelling(action, told);
                Value& last = lastReplies[std::to_string(action) + sent.json()];
                if (leavesOut) leaveOutWhatIsEmpty(told, last);
                else last = told.copy();
                answer(told);
            });
        });
    }

    virtual void beforeAsking(const Value& /*fields*/) {}
    virtual void beforeTelling(int /*action*/, const Value& /*reply*/) {}

    // Those into the hub's events have no entrance of their own.
    using IsWanted = std::function<bool(const std::string& name, const Entrance* entrance)>;
    std::vector<Way> waysTo(const IsWanted& isWanted) {
        const std::vector<Entrance>& entrances = allEntrances();
        const std::vector<Way> all = waysToPages();
        std::vector<Way> wanted;
        for (std::size_t i = 0; i < all.size(); i++)
            if (isWanted(all[i].name, i < entrances.size() ? &entrances[i] : nullptr)) wanted.push_back(all[i]);
        return wanted;
    }

    static std::vector<Way> quarterOf(const std::vector<Way>& ways, int number) {
        std::vector<Way> quarter;
        for (std::size_t i = number; i < ways.size(); i += 4) quarter.push_back(ways[i]);
        return quarter;
    }

    // Each tab, also of what greets the player above a page.
    void lookAt(
        const std::vector<Way>& ways, const std::function<void(const std::string& place)>& look = [](auto&) {}) {
        for (const Way& way : ways)
            for (bool isOpen = way.open(); isOpen && !isAtPalace(); back()) onEachTab(way.name, look);
    }

    // The server's and the client's, to the fraction of a second.
    static void setClocks(std::int64_t moment) {
        process<DeviceClock>().seconds = [=, since = timer().uptime()] {
            return moment + std::int64_t((timer().uptime() - since) / 1000);
        };
        dataMod().syncServerTime(secToDate(moment));
    }

    // Each page is opened at this moment, however long the ones before it took.
    using Pages = std::map<std::string, Names>;
    Pages read(const std::vector<Way>& ways, std::int64_t moment) {
        static const std::regex clock("(\\d+d )?\\d+:\\d+(:\\d+)?");
        Pages pages;
        const auto note = [&](const std::string& place) {
            search([&] {
                for (const auto& text : onTop<Text>()) {
                    const auto* row = around<page::LineView>(*text);
                    const std::string line = row ? reading(textsIn(*row)) : text->text();
                    pages[place].insert(std::regex_replace(line, clock, "..."));
                }
                return false;
            });
        };
        seedRandom(1);
        for (const Way& way : ways) {
            setClocks(moment);
            lookAt({way}, note);
        }
        passTime(allSyncs);
        noteMarks(pages);
        for (const std::string& place : differing) pages.erase(place);
        return pages;
    }

    // Those of the ways to the pages. Some are known only once each page was looked at.
    static void noteMarks(Pages& pages) {
        for (const Entrance& entrance : allEntrances())
            if (entrance.isThere() && entrance.hasNews()) pages["The mark of " + entrance.name()] = {"lit"};
        for (const crossSet::HubEvent& event : crossSet::hubEvents())
            if (event.exists() && event.hasNews())
                pages["The mark of event " + std::to_string(event.activityType)] = {"lit"};
    }

    static void setCourt(const Court& other) {
        const auto listener = court().pushListener;
        court() = other.rehearsal();
        court().pushListener = listener;
    }

    // Both clients come at the same moment to the same court, and the device has shown the same boxes.
    void expectAsFresh(const std::vector<Way>& ways) {
        namespace fs = std::filesystem;
        passTime(allSyncs);
        const Court then = court().rehearsal();
        const std::int64_t moment = Court::now();
        const fs::path copy = documents.string() + "_then";
        fs::copy(documents, copy, fs::copy_options::recursive);
        const auto goBack = [&] {
            moveDeviceClock(moment - Court::now());
            setCourt(then);
        };
        const Pages lived = read(ways, moment);

        logout();
        fs::remove_all(documents);
        fs::rename(copy, documents);
        goBack();
        leavesOut = false;
        enter();
        leavesOut = true;
        lookAt(ways);    // as the other one has
        const Value looked = court().block("TbItem");
        goBack();
        passTime(allSyncs);
        goBack();
        takeBack(looked);
        expectSame(lived, read(ways, moment));
    }

    // What a look has brought: the day's gifts, and the wages of a study.
    static void takeBack(const Value& items) {
        const Value left = Value::table();
        for (const Value& item : items.items())
            left.push(Value::list({item["ItemType"], item["ItemId"], court().count(item["ItemType"], item["ItemId"])}));
        itemMod().takeLeft(left);
        for (const auto& [name, total] : court().block("TbResources").fields())
            roleMod().updateResource(name.text(), total);
    }

    static void expectSame(const Pages& lived, const Pages& fresh) {
        std::string differences;
        const auto compare = [&](const Pages& some, const Pages& others, const char* whose) {
            for (const auto& [place, lines] : some)
                for (const std::string& line : lines)
                    if (const auto other = others.find(place); other == others.end() || !other->second.contains(line))
                        differences += place + ": " + whose + line + "\n";
        };
        compare(lived, fresh, "still ");
        compare(fresh, lived, "lacks ");
        EXPECT_EQ(differences, "");
        EXPECT_GT(fresh.size(), 5u);
    }

    Names differing;           // places that may show other things
    bool leavesOut = false;    // what is empty now and was not when the same was asked for before

private:
    std::map<std::string, Value> lastReplies;
};

class EventsGoOn : public LivingOnTest {
protected:
    void beforeAsking(const Value& fields) override {
        if (isNext) rename(fields, forServer);
    }

    void beforeTelling(int action, const Value& reply) override {
        if (isNext) rename(reply, forClient);
        change(action, reply, isNext ? forgetDeeds : fill);
    }

    // The program runs on.
    static void logInAgain() {
        loginMod().handleLogout();
        passTime(2000);
        tapText(cfgManager().contents("LOGIN")["ENTER"].text());
        passTime(500);
    }

    void goOn() {
        isNext = leavesOut = true;
        begin(court());
    }

    bool isNext = false;
};

class NextEventTest : public EventsGoOn, public testing::WithParamInterface<int> {};
class NextLoginTest : public EventsGoOn {};

class NextDayTest : public LivingOnTest, public testing::WithParamInterface<int> {
protected:
    // All that begins anew with a day is done.
    static void finishDay() {
        const Value daily = court().state("Daily"), usual = daily.copy();
        daily.removeIf([](const Value&, const Value& fresh) { return fresh["Adds"] || fresh["PerDay"]; });
        fill(daily);
        court().state("Day").set("Begun", "2026-04-30 00:00:00");
        practiceDay::beginIfDue(court());
        daily.merge(usual);
    }
};
}

TEST_P(NextEventTest, ShowsNothingOfTheLastOne) {
    // Conquered cities and the annals outlive their events. Of banquets, and of the next lottery, beads and dice, only the
    // login tells.
    differing = {"Sea Trade, Cities", "Sea Trade, Shop", "Gift Bags, Dragon Lottery", "Dragon Beads, Rewards",
        "The mark of Sea Trade", "The mark of Annals", "The mark of Dice Game", "The mark of Gift Bags",
        "The mark of Banquets"};
    const auto misuse = std::exchange(Value::onMisuse, [](const char*) {});    // by lists that are filled with numbers
    enter();
    const std::vector<Way> ways = quarterOf(waysTo(isEvent), GetParam());
    lookAt(ways);
    Value::onMisuse = misuse;
    goOn();
    expectAsFresh(ways);
}

TEST_F(NextLoginTest, ShowsNothingOfTheLastEvents) {
    enter();
    const std::vector<Way> ways =
        waysTo([](const std::string& name, const Entrance*) { return name == "Dragon Beads" || name == "Gift Bags"; });
    lookAt(ways);
    goOn();
    logInAgain();
    expectAsFresh(ways);
}

TEST_P(NextDayTest, ShowsNothingOfYesterday) {
    // Here he has read, or chosen, what he is shown; the season greets him once, and only the login asks for his
    // banquet.
    const auto isRecord = [](const std::string& name, const Entrance*) { return name != "Chat"; };
    differing = {"Romance, Meet", "Season", "The mark of Banquets"};
    finishDay();
    enter();
    const std::vector<Way> ways = quarterOf(waysTo(isRecord), GetParam());
    lookAt(ways);
    moveDeviceClock(oneDay);
    leavesOut = true;
    expectAsFresh(ways);
}

// As suites run side by side.
INSTANTIATE_TEST_SUITE_P(First, NextEventTest, testing::Values(0));
INSTANTIATE_TEST_SUITE_P(Second, NextEventTest, testing::Values(1));
INSTANTIATE_TEST_SUITE_P(Third, NextEventTest, testing::Values(2));
INSTANTIATE_TEST_SUITE_P(Last, NextEventTest, testing::Values(3));
INSTANTIATE_TEST_SUITE_P(First, NextDayTest, testing::Values(0));
INSTANTIATE_TEST_SUITE_P(Second, NextDayTest, testing::Values(1));
INSTANTIATE_TEST_SUITE_P(Third, NextDayTest, testing::Values(2));
INSTANTIATE_TEST_SUITE_P(Last, NextDayTest, testing::Values(3));
