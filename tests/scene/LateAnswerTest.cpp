// The player presses a button and goes back to the palace before the server has answered. Whatever the answer brings is
// taken, but the palace stays as it is.
#include "EveryButton.h"
#include "interceptRequests.h"
#include "net/PushMod.h"
#include "runtime/Runtime.h"
#include "scene/placeMap/Entrance.h"
#include "topLayer.h"

namespace {
class LateAnswerTest : public EveryButton {
protected:
    LateAnswerTest() {
        interceptRequests([this](const auto& server, int action, const Value& fields, const Reply& answer) {
            const auto send = [=] { server(action, fields, answer); };
            if (!isSlow) return send();
            held.push_back(send);
            actions += std::to_string(action) + " ";
        });
    }

    void answerHeld() {
        isSlow = false;
        for (const auto& send : std::exchange(held, {})) send();
        for (int i = 0; i < 3; i++) settle();
    }

    void beforeNewLogin() override { answerHeld(); }

    bool tryButton(const Entrance& entrance, const Path& path, const std::string& look) override {
        isSlow = true;
        actions.clear();
        const bool isFound = press(path.back());
        const std::string sent = actions;
        if (sent.empty() || isAtPalace()) {
            answerHeld();
            return isFound && lookOfTop() != look;
        }
        if (!leave()) return true;
        const std::set<std::string> before = pushMod().joined();
        answerHeld();
        requests++;
        const std::string what = entrance.name() + ", " + path.back() + ", answered late: " + sent;
        EXPECT_TRUE(isAtPalace() || !runtime().alreadyLogin) << what << "opens " << lookOfTop();
        std::vector<std::string> joined;
        std::ranges::set_difference(pushMod().joined(), before, std::back_inserter(joined));
        if (!joined.empty()) {
            EXPECT_TRUE(std::ranges::includes(groupsOfVisit(entrance, path), joined)) << what << joined[0];
        }
        return true;
    }

    // Some belong to the player from then on, such as those of a country that he has joined. The server begins anew, as
    // it may let him do so only once.
    std::set<std::string> groupsOfVisit(const Entrance& entrance, const Path& path) {
        court() = Court();
        enter();
        arrive(entrance, path);
        leave();
        return pushMod().joined();
    }

    bool isSlow = false;
    std::vector<std::function<void()>> held;
    std::string actions;
    int requests = 0;
};
}

TEST_P(LateAnswerTest, LeavesThePalaceAndThePushGroupsAsTheyWere) {
    pressAll();
    EXPECT_GT(requests, 20);
}

// Suites of their own, which run side by side.
INSTANTIATE_TEST_SUITE_P(First, LateAnswerTest, testing::Values(0));
INSTANTIATE_TEST_SUITE_P(Second, LateAnswerTest, testing::Values(1));
INSTANTIATE_TEST_SUITE_P(Third, LateAnswerTest, testing::Values(2));
INSTANTIATE_TEST_SUITE_P(Fourth, LateAnswerTest, testing::Values(3));
INSTANTIATE_TEST_SUITE_P(Fifth, LateAnswerTest, testing::Values(4));
INSTANTIATE_TEST_SUITE_P(Sixth, LateAnswerTest, testing::Values(5));
INSTANTIATE_TEST_SUITE_P(Seventh, LateAnswerTest, testing::Values(6));
INSTANTIATE_TEST_SUITE_P(Eighth, LateAnswerTest, testing::Values(7));
INSTANTIATE_TEST_SUITE_P(Ninth, LateAnswerTest, testing::Values(8));
INSTANTIATE_TEST_SUITE_P(Tenth, LateAnswerTest, testing::Values(9));
INSTANTIATE_TEST_SUITE_P(Eleventh, LateAnswerTest, testing::Values(10));
INSTANTIATE_TEST_SUITE_P(Twelfth, LateAnswerTest, testing::Values(11));
