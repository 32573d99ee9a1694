// The player presses a button, and the next event or day has begun before the server's answer arrives. What the answer pays
// is his, but nothing else of it reaches the pages that are of today.
#include "EveryButton.h"
#include "interceptRequests.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/updateTask/UpdateTaskMod.h"
#include "modules/session/updateTask/syncReply.h"
#include "moveDeviceClock.h"
#include "nextEvents.h"
#include "scene/placeMap/Entrance.h"
#include "tools/time.h"
#include "topLayer.h"

#include <regex>

using namespace nextEvents;

namespace {
// Holds answers back and gives them out in the next event or day. The constructor steps between
// client and server; tryButton() presses a button, keeps its answers and sets the server back;
// answersOfPast() has this done through pressAll(), calls goOn() and returns what was kept. The
// tests then deliver an answer by calling its take. The subclasses say which entrances are tried,
// how time goes on and what changes in requests and replies on the way.
class PastAnswerTest : public EveryButton {
protected:
    struct Answer {
        int action;
        Reply take;
        Value reply;
    };

    PastAnswerTest() {
        interceptRequests([this](const auto& server, int action, const Value& fields, const Reply& answer) {
            // The hook may rename fields in place, so it gets a copy and the client's own table
            // stays as it was.
            const Value sent = fields.copy();
            beforeAsking(sent);
            // Settled when the request is made, because isSlow may be off again by the time the
            // reply comes. Background requests are not held back even while it is on.
            const bool isLate = isSlow && !NetProtocol::isBackground(action, fields);
            server(action, sent, [=, this](const Value& reply) {
                const Value told = reply.copy();
                beforeTelling(action, told);
                // A refusal passes at once; a reply has to have Stat 0 to be kept.
                if (isLate && told["Stat"] == 0) arriving.push_back({action, answer, told});
                else answer(told);
            });
        });
    }

    static bool isOfEvents(const Entrance& entrance) {
        return entrance.name() == "Cross-Server" || isEvent(entrance.name(), &entrance);
    }

    virtual void beforeAsking(const Value& /*fields*/) {}
    virtual void beforeTelling(int /*action*/, const Value& /*reply*/) {}
    void TearDown() override {}    // the server has forgotten the deeds that were paid

    virtual void goOn() = 0;
    virtual bool looksBehindDeeds() const = 0;    // at pages to which only another deed leads back

    // For the client nothing has happened yet, so the server forgets the deed, too.
    bool tryButton(const Entrance& entrance, const Path& path, const std::string& look) override {
        // Taken before the press, both to tell whether the account has changed and to go back to.
        const Court before = court().rehearsal();
        isSlow = true;
        const bool isFound = press(path.back());
        isSlow = false;
        if (arriving.empty()) return isFound && lookOfTop() != look;
        const auto after = std::make_shared<Court>(court().rehearsal());
        const bool isDeed = !after->account().sameContent(before.account());
        setCourt(before);
        const bool isLeft = closeAll();
        // exchange() empties arriving before the first take, so the next button finds none of
        // these there. Of a path A, B, C the page becomes A, B and the button C.
        for (const Answer& answer : std::exchange(arriving, {}))
            if (isLeft) late.push_back({&entrance, Path(path.begin(), path.end() - 1), path.back(), answer, after});
            else answer.take(answer.reply), settle();    // what waits for it closes only then
        // True for a press that left the account unchanged; after a deed the subclass decides.
        return !isDeed || looksBehindDeeds();
    }

    static void setCourt(const Court& other) {
        // The assignment would bring the other court's listener along, so the present one is put
        // back after it.
        const auto listener = court().pushListener;
        court() = other.rehearsal();
        court().pushListener = listener;
    }

    struct Late {
        const Entrance* entrance;
        Path page;
        std::string button;
        Answer answer;
        std::shared_ptr<const Court> court;    // as the deed has left it

        std::string name() const {
            std::string way = entrance->name();
            for (const std::string& step : page) way += ", " + step;
            return way + ", " + button + ", answered late: " + std::to_string(answer.action);
        }
    };
    std::vector<Late> answersOfPast() {
        pressAll();
        EXPECT_GT(late.size(), 0u);
        closeAll();
        // The pressing has to be over by now, for its answers belong to the old event or day. The
        // syncs that follow ask for the new state before a late answer is delivered.
        goOn();
        for (const int part : {syncReply::entrances, syncReply::state, syncReply::crossServer})
            updateTaskMod().compulsorySyncGameData(part);
        passTime(1100);
        return late;
    }

    using Lines = std::set<std::string>;
    // The texts form a set, so order and repetition do not count, and a running clock makes no
    // difference: "2d 13:05:09" is read as "...".
    static Lines read() {
        static const std::regex clock("(\\d+d )?\\d+:\\d+(:\\d+)?");
        Lines lines;
        passTime(1100);
        scrollThrough([&] {
            std::vector<std::shared_ptr<Text>> texts;
            collect(topLayers().front(), texts);    // awards may fly over it
            for (const auto& text : texts) lines.insert(std::regex_replace(text->text(), clock, "..."));
            return false;
        });
        return lines;
    }

    // Again, as a ticker comes round.
    static Lines readUntil(const Lines& same) {
        // There are up to five reads; if none equals same, the last one is returned and the
        // caller's comparison tells what differs.
        Lines lines = read();
        for (int i = 0; i < 4 && lines != same; i++) passTime(3000), lines = read();
        return lines;
    }

    // Shown {a, b} against right {b, c} gives "shows a" and "lacks c"; equal sets give an empty
    // text.
    static std::string differences(const Lines& shown, const Lines& right) {
        std::string lines;
        for (const std::string& line : shown)
            if (!right.contains(line)) lines += "shows " + line + "\n";
        for (const std::string& line : right)
            if (!shown.contains(line)) lines += "lacks " + line + "\n";
        return lines;
    }

private:
    bool isSlow = false;
    std::vector<Answer> arriving;
    std::vector<Late> late;
};

// After goOn() client and server call things by different names: requests are renamed for the
// server and replies for the client. Until then both pass unchanged.
class PastEventAnswerTest : public PastAnswerTest {
protected:
    bool isTried(const Entrance& entrance) const override {
        static const std::set<std::string> others{"Hunt", "Gazette", "Recruit", "Dice Game",
            "Dragon Beads"};    // of the next of the last two only a login tells
        return isOfEvents(entrance) && !others.contains(entrance.name());
    }

    // The cities outlast their sea, and of the next lottery only a login tells.
    static bool isOfEvent(int action) {
        static const std::set<int> others{21705, 21709, 20301};
        return !others.contains(action);
    }

    void beforeAsking(const Value& fields) override {
        if (isNext) rename(fields, forServer);
    }

    void beforeTelling(int action, const Value& reply) override {
        if (!isNext) return;
        // This comes before rename(), so that what it adds to the reply is renamed as well.
        addToSync(action, reply, court());
        rename(reply, forClient);
        change(action, reply, forgetDeeds);
    }

    bool looksBehindDeeds() const override { return true; }

    void goOn() override {
        isNext = true;
        begin(court());
    }

    // What the answer has paid
    static void takeBack() {
        // The late answer has paid the client, but tryButton() has set the server back. Items and
        // resources are therefore set to the court's totals, or the payment could show up as a
        // difference on the page.
        const Value left = Value::table();
        for (const Value& item : court().block("TbItem").items())
            left.push(Value::list({item["ItemType"], item["ItemId"], item["Count"]}));
        itemMod().takeLeft(left);
        for (const auto& [name, total] : court().block("TbResources").fields())
            roleMod().updateResource(name.text(), total);
    }

    bool isNext = false;
};

// Here nothing is renamed; the clock moves on by a day, and an answer meets the server as its deed
// has left it.
class PastDayAnswerTest : public PastAnswerTest {
protected:
    bool isTried(const Entrance& entrance) const override {
        static const std::set<std::string> stories{"Gazette", "Recruit"};
        return isOfEvents(entrance) && !stories.contains(entrance.name());
    }

    // A question or a fight stays on the screen, and so does the news of one's own deed.
    static bool isOfPage(int action) {
        static const std::set<int> others{16604, 11114, 21603, 14633};
        return !others.contains(action);
    }

    void goOn() override { moveDeviceClock(oneDay); }
    bool looksBehindDeeds() const override { return false; }
};
}

TEST_P(PastEventAnswerTest, LeavesTheNextEventAsItIs) {
    const std::vector<Late> late = answersOfPast();
    Value::onMisuse = [](const char*) {};    // by lists that are filled with numbers
    const Late* last = nullptr;
    for (const Late& one : late) {
        if (!isOfEvent(one.answer.action)) continue;
        // Answers of the same page follow one another without leaving it. He goes there anew when
        // the entrance or the page changes, or when he finds himself back at the palace.
        if (!last || last->entrance != one.entrance || last->page != one.page || isAtPalace())
            arrive(*one.entrance, one.page);
        last = &one;
        const Lines before = read();
        change(one.answer.action, one.answer.reply, fill);
        one.answer.take(one.answer.reply);
        settle();
        takeBack();
        EXPECT_EQ(differences(readUntil(before), before), "") << one.name();
    }
}

TEST_P(PastDayAnswerTest, LeavesTodayAsTheServerTellsIt) {
    for (const Late& one : answersOfPast()) {
        if (!isOfPage(one.answer.action)) continue;
        // tryButton() has undone the deed at the server; here it counts as done again, so that
        // page and answer speak of the same state.
        setCourt(*one.court);
        arrive(*one.entrance, one.page);
        one.answer.take(one.answer.reply);
        passTime(1100);    // the page asks again
        // The same page is read twice, first with the late answer taken and then opened anew, so a
        // difference is what the answer left behind.
        const Lines after = read();
        arrive(*one.entrance, one.page);
        EXPECT_EQ(differences(after, readUntil(after)), "") << one.name();
    }
}

// Suites of their own, which run side by side.
INSTANTIATE_TEST_SUITE_P(First, PastEventAnswerTest, testing::Values(0));
INSTANTIATE_TEST_SUITE_P(Second, PastEventAnswerTest, testing::Values(1));
INSTANTIATE_TEST_SUITE_P(Third, PastEventAnswerTest, testing::Values(2));
INSTANTIATE_TEST_SUITE_P(Fourth, PastEventAnswerTest, testing::Values(3));
INSTANTIATE_TEST_SUITE_P(Fifth, PastEventAnswerTest, testing::Values(4));
INSTANTIATE_TEST_SUITE_P(Sixth, PastEventAnswerTest, testing::Values(5));
INSTANTIATE_TEST_SUITE_P(Seventh, PastEventAnswerTest, testing::Values(6));
INSTANTIATE_TEST_SUITE_P(Eighth, PastEventAnswerTest, testing::Values(7));
INSTANTIATE_TEST_SUITE_P(Ninth, PastEventAnswerTest, testing::Values(8));
INSTANTIATE_TEST_SUITE_P(Tenth, PastEventAnswerTest, testing::Values(9));
INSTANTIATE_TEST_SUITE_P(Eleventh, PastEventAnswerTest, testing::Values(10));
INSTANTIATE_TEST_SUITE_P(Twelfth, PastEventAnswerTest, testing::Values(11));
// The prefixes can come again, since googletest joins them with the fixture's name, as in
// First/PastDayAnswerTest.
INSTANTIATE_TEST_SUITE_P(First, PastDayAnswerTest, testing::Values(0));
INSTANTIATE_TEST_SUITE_P(Second, PastDayAnswerTest, testing::Values(1));
INSTANTIATE_TEST_SUITE_P(Third, PastDayAnswerTest, testing::Values(2));
INSTANTIATE_TEST_SUITE_P(Fourth, PastDayAnswerTest, testing::Values(3));
INSTANTIATE_TEST_SUITE_P(Fifth, PastDayAnswerTest, testing::Values(4));
INSTANTIATE_TEST_SUITE_P(Sixth, PastDayAnswerTest, testing::Values(5));
INSTANTIATE_TEST_SUITE_P(Seventh, PastDayAnswerTest, testing::Values(6));
INSTANTIATE_TEST_SUITE_P(Eighth, PastDayAnswerTest, testing::Values(7));
INSTANTIATE_TEST_SUITE_P(Ninth, PastDayAnswerTest, testing::Values(8));
INSTANTIATE_TEST_SUITE_P(Tenth, PastDayAnswerTest, testing::Values(9));
INSTANTIATE_TEST_SUITE_P(Eleventh, PastDayAnswerTest, testing::Values(10));
INSTANTIATE_TEST_SUITE_P(Twelfth, PastDayAnswerTest, testing::Values(11));
