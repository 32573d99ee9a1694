// Events that open in daily hours, on every page: each countdown ends in what it promised, and after the last hours
// nothing is sold that only served the play.
#include "EveryPage.h"
#include "engine/DeviceClock.h"
#include "engine/Loop.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"
#include "scene/page/view/LineView.h"
#include "scene/page/view/SheetView.h"
#include "scene/page/words.h"
#include "scene/placeMap/Entrance.h"
#include "tools/lists.h"
#include "tools/time.h"
#include "topLayer.h"
#include "ui/widgets/Button.h"

#include <algorithm>
#include <regex>
#include <set>

namespace {
constexpr std::int64_t hour = 3600;

// The client runs on a device clock that can be moved: a countdown is read, the clock jumps just
// past its end, and what stands there next is compared with what the label had promised. The shift
// lives in ahead, so a move back by the same amount restores the time.
class EventClocksTest : public EveryPage {
protected:
    EventClocksTest() {
        // The capture keeps the function that was set before, and the new one adds ahead to its
        // result at each call. Later changes of ahead are therefore felt without setting it again.
        process<DeviceClock>().seconds = [this, before = process<DeviceClock>().seconds] { return before() + ahead; };
    }

    // Every event runs from today to 23:00 tomorrow, in these hours.
    static void setCalendar(const Value& hours) {
        const Value times = {{"StartTime", Court::timeOf("today+0 00:00:00")},
            {"EndTime", Court::timeOf("today+1 23:00:00")}, {"AwardEndTime", Court::timeOf("today+2 22:00:00")}};
        // The walk covers the account only, so the two ruins records and the CrossChessDailyTime
        // row are changed by hand below. Lists count from 1: hours[1] is the opening and hours[2]
        // the close.
        setCalendar(court().account(), times, hours);
        for (const int ruins : {15400, 16010})
            court().written(ruins)["RuinsActivityInfo"]["RuinsTime"].merge(
                {{"RuinsTimeStart", hours[1]}, {"RuinsTimeEnd", hours[2]}});
        findRecord(court().tables()["ConfigEnvSet"], {{"EnvKey", "CrossChessDailyTime"}}).set("EnvValue", hours);
    }

    static void setCalendar(const Value& record, const Value& times, const Value& hours) {
        const auto isTimeOfDay = [](const Value& value) { return value.text().size() == 8 && value.text()[2] == ':'; };
        // A record needs all three fields to be moved, so one with just a start and an end keeps
        // its own times.
        if (record["StartTime"] && record["EndTime"] && record["AwardEndTime"]) record.merge(times);
        for (const auto& [name, field] : record.fields()) {
            if (!field.isTable()) continue;
            // A pair counts as daily hours if its second entry looks like "21:00:00". With hours
            // from 13:00 to 21:00, {"10:00:00", "22:00:00"} becomes {"13:00:00", "21:00:00"}.
            // Other tables are searched further down, where a pair of full dates stays as it is.
            if (field.length() == 2 && isTimeOfDay(field[1])) field.merge(hours);
            else setCalendar(field, times, hours);
        }
    }

    struct Clock {
        std::string label;
        // A moment on the clock of getNowTime, in seconds, and not the time left, so that two
        // readings of one countdown can be compared.
        std::int64_t end;

        bool promisesPlay() const {
            return label == page::common("OPENS_IN") || label.find("begins") != std::string::npos;
        }
    };

    // In the banner of the page it is read first.
    static std::optional<Clock> clockHere() {
        static const std::regex form("(?:(\\d+)d )?(\\d\\d):(\\d\\d):(\\d\\d)");
        for (const auto& sheet : onTop<page::SheetView>()) {
            const auto texts = textsIn(*sheet);
            if (texts.size() < 2) continue;
            std::smatch parts;
            const std::string time = texts[1]->text();
            if (!std::regex_match(time, parts, form)) continue;
            // Without days the first group is empty and counts as 0. "1d 02:03:04" gives ((24 + 2)
            // * 60 + 3) * 60 + 4 = 93784 seconds, which are added to the present time.
            const auto part = [&](int index) { return parts[index].length() > 0 ? std::stoll(parts[index]) : 0; };
            return Clock{
                texts[0]->text(), dataMod().getNowTime() + ((part(1) * 24 + part(2)) * 60 + part(3)) * 60 + part(4)};
        }
        return {};
    }

    void moveClock(std::int64_t seconds) {
        // This comes first, so that the time handed to setNow already includes the step. A
        // negative number moves the clock back.
        ahead += seconds;
        setNow(secToDate(deviceSeconds()).c_str());
        for (int frame = 0; frame < 12; frame++) loop().advance(100);
    }

    // From one countdown to the next, up to the awards. What other tabs of the page have told is not followed again.
    void follow(const std::string& place) {
        // There the next day, shelf, gift or battle takes the place of the one that ends.
        static const std::set<std::string> renewed{
            "Alliance", "Football", "Gift Bags", "Hetu Ala, Line-up", "Hunt", "Market", "Pavilion", "Tea Garden"};
        constexpr std::int64_t minute = 60;
        const std::string page = place.substr(0, place.find(','));
        const std::int64_t before = ahead;
        if (renewed.contains(page) || renewed.contains(place)) return;
        for (auto clock = clockHere(); clock && clock->label != page::common("AWARDS_END_IN");) {
            // Rounded to the nearest minute, because two readings of one end may differ by a
            // second: 59999 and 60001 both give minute 1000 and so the same key in followed.
            const std::int64_t end = (clock->end + minute / 2) / minute;
            // A countdown that was met before, on another tab or in an earlier round, ends the
            // walk, which also keeps it from going in circles.
            if (!followed.insert(page + clock->label + std::to_string(end)).second) break;
            moveClock(clock->end - dataMod().getNowTime() + 1);
            const auto next = clockHere();
            const std::string told = place + ": " + clock->label + " " + secToDate(end * minute) + ", and then " +
                                     (next ? next->label : "nothing");
            EXPECT_FALSE(next && next->label == clock->label) << told;
            // A label that promises play must be followed by another countdown, and not by the one
            // for the awards. Other labels may be followed by nothing.
            EXPECT_TRUE(!clock->promisesPlay() || (next && next->label != page::common("AWARDS_END_IN"))) << told;
            clock = next;
        }
        if (ahead != before) moveClock(before - ahead);
    }

    // Those of the hub, and those that open in daily hours on the player's own server.
    std::vector<Way> waysToEvents() {
        static const std::set<std::string> ofOwnServer{"Feast", "Jewellery", "Grand Lottery", "Dumplings", "Ruins"};
        std::vector<Way> ways = waysToPages();
        // This relies on waysToPages listing the ways for allEntrances first and the hub's after
        // them. Only that first part is thinned out.
        const auto hub = ways.begin() + std::ptrdiff_t(allEntrances().size());
        ways.erase(
            std::remove_if(ways.begin(), hub, [](const Way& way) { return !ofOwnServer.contains(way.name); }), hub);
        return ways;
    }

    void followOn(const std::vector<Way>& ways) {
        for (const Way& way : ways)
            if (way.open()) onEachTab(way.name, [this](const std::string& place) { follow(place); });
        // Guards against a run that passes because hardly a countdown was found.
        EXPECT_GT(followed.size(), 20u);
    }

    std::int64_t ahead = 0;    // of noon today, in seconds
    std::set<std::string> followed;
};

// Suites of their own, as suites run side by side.
class EventClocksWithoutNightTest : public EventClocksTest {};
class PalaceClocksTest : public EventClocksTest {};

class LateSalesTest : public EventClocksTest {
protected:
    // What a row sells is read from its awards, or from its icon if there are none and the icon is
    // an item. A row with neither counts as bringing nothing.
    static bool bringsEventItems(const page::Row& row) {
        const Value sold = row.awards.size() > 0                     ? row.awards
                           : row.icon.kind == page::Icon::Kind::item ? Value::list({row.icon.what})
                                                                     : Value::table();
        return filter(sold, [](const Value& award) {
            const Value type = ItemMod::getItemInfoDict(award)["ItemType"];
            return type == ITEMTYPE::ITEM_ACTIVITY || type == ITEMTYPE::MONOPOLY_VIT;
        }).size() > 0;
    }

    static bool isForSale(const page::Action& action) {
        return action.refusal.empty() &&
               (action.label == page::common("BUY") || action.label.find("US$") != std::string::npos);
    }

    void look(const std::string& place) {
        SCOPED_TRACE(place);
        // Returning false at the end keeps the search going, so the whole page is looked at and
        // not just the first part that fits.
        search([&] {
            for (const auto& text : onTop<Text>()) {
                EXPECT_NE(text->text(), page::common("NEXT_STAMINA"));
                const auto* button = around<Button>(*text);
                if (button && text->text().starts_with("Buy ")) EXPECT_TRUE(button->isGray()) << text->text();
                const auto* line = around<page::LineView>(*text);
                const auto* row = line ? std::get_if<page::Row>(&line->shown()) : nullptr;
                for (const page::Action& action : row ? row->actions : std::vector<page::Action>()) {
                    // A row can have several actions, so the text on screen picks the one that is
                    // meant. Goods for the event may still be sold, but only behind a question
                    // that warns the buyer.
                    if (action.label != text->text() || !isForSale(action)) continue;
                    sales++;
                    if (bringsEventItems(*row))
                        EXPECT_NE(action.question.find("Purchase anyway?"), std::string::npos) << row->title;
                }
            }
            return false;
        });
    }

    void lookAtAllBut(const std::set<std::string>& leftOut) {
        court().block("CrossMonopolyRole").set("Coin", 1000);    // enough for all goods
        enter();
        for (const Way& way : waysToEvents())
            if (!leftOut.contains(way.name) && way.open())
                onEachTab(way.name, [this](const std::string& place) { look(place); });
        EXPECT_GT(sales, 10);
    }

    int sales = 0;
};

class AwardSalesTest : public LateSalesTest {};
}

TEST_F(EventClocksTest, EndInWhatTheyPromised) {
    // The test starts at noon, an hour before the opening, so countdowns to the opening are met as
    // well as those to the close.
    setCalendar(Value::list({"13:00:00", "21:00:00"}));
    enter();
    followOn(waysToEvents());
}

TEST_F(EventClocksWithoutNightTest, EndInWhatTheyPromised) {
    setCalendar(Value::list({"00:00:00", "23:59:59"}));
    enter();
    followOn(waysToEvents());
}

TEST_F(PalaceClocksTest, EndInWhatTheyPromised) {
    enter();
    std::vector<Way> ways = waysToPages();
    // Keeps the ways for the entrances and drops the hub's. No calendar is set here, so the
    // account's own times are followed.
    ways.resize(allEntrances().size());
    followOn(ways);
}

TEST_F(LateSalesTest, BringNothingForThePlayAfterItsLastHours) {
    setCalendar(Value::list({"13:00:00", "21:00:00"}));
    // Noon and 34 hours is 22:00 tomorrow: the last daily hours closed at 21:00, but the events
    // themselves run until 23:00.
    ahead = 34 * hour;
    lookAtAllBut(
        {"Patrol", "Jewellery", "Football", "City Siege", "Talent Showdown"});    // which are open at night, too
}

TEST_F(AwardSalesTest, BringNothingForThePlayWhileAwardsAreGiven) {
    setCalendar(Value::list({"00:00:00", "23:59:59"}));
    // Noon and 36 hours is midnight after tomorrow's end at 23:00, while awards are given until
    // 22:00 of the day that begins.
    ahead = 36 * hour;
    lookAtAllBut({"City Siege"});    // which goes by times of its own
}
