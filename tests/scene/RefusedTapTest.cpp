// The player presses a button, and the server refuses what it asks for without telling why. He must read something, and so
// he must where the client itself refuses: on a grey button.
#include "EveryButton.h"
#include "interceptRequests.h"
#include "net/NetProtocol.h"
#include "scene/placeMap/Entrance.h"
#include "ui/widgets/UiCommon.h"

namespace {
// Of these he is told nothing: two settings, the rewards of a dan, and what the chat looks for while it is open.
constexpr std::array silent{10116, 10135, 19760, 19761, 18042, 18044};

class RefusedTapTest : public EveryButton {
protected:
    RefusedTapTest() {
        interceptRequests([this](const auto& server, int action, const Value& fields, const Reply& answer) {
            if (!isRefusing || NetProtocol::isBackground(action, fields)) return server(action, fields, answer);
            if (!std::ranges::count(silent, action)) actions += std::to_string(action) + " ";
            answer({{"Stat", 1}});
        });
    }

    bool tryButton(const Entrance& entrance, const Path& path, const std::string& look) override {
        actions.clear();
        uiCommon().prompt("");    // what is told from now on comes behind it
        isRefusing = true;
        const bool isFound = press(path.back());
        isRefusing = false;
        if (isFound && !actions.empty()) {
            requests++;
            EXPECT_NE(lastToast(), "") << wayTo(entrance, path) << "was refused " << actions;
        }
        if (isFound && path.back().ends_with(grey) && actions.empty() && lookOfTop() == look)
            EXPECT_NE(lastToast(), "") << wayTo(entrance, path) << "says nothing";
        return isFound && (!actions.empty() || lookOfTop() != look);
    }

    static std::string wayTo(const Entrance& entrance, const Path& path) {
        std::string way = entrance.name();
        for (const std::string& name : path) way += ", " + name;
        return way + " ";
    }

    bool isRefusing = false;
    std::string actions;
    int requests = 0;
};
}

TEST_P(RefusedTapTest, IsAnswered) {
    pressAll();
    EXPECT_GT(requests, 10);
}

// Suites of their own, which run side by side.
INSTANTIATE_TEST_SUITE_P(First, RefusedTapTest, testing::Values(0));
INSTANTIATE_TEST_SUITE_P(Second, RefusedTapTest, testing::Values(1));
INSTANTIATE_TEST_SUITE_P(Third, RefusedTapTest, testing::Values(2));
INSTANTIATE_TEST_SUITE_P(Fourth, RefusedTapTest, testing::Values(3));
INSTANTIATE_TEST_SUITE_P(Fifth, RefusedTapTest, testing::Values(4));
INSTANTIATE_TEST_SUITE_P(Sixth, RefusedTapTest, testing::Values(5));
INSTANTIATE_TEST_SUITE_P(Seventh, RefusedTapTest, testing::Values(6));
INSTANTIATE_TEST_SUITE_P(Eighth, RefusedTapTest, testing::Values(7));
INSTANTIATE_TEST_SUITE_P(Ninth, RefusedTapTest, testing::Values(8));
INSTANTIATE_TEST_SUITE_P(Tenth, RefusedTapTest, testing::Values(9));
INSTANTIATE_TEST_SUITE_P(Eleventh, RefusedTapTest, testing::Values(10));
INSTANTIATE_TEST_SUITE_P(Twelfth, RefusedTapTest, testing::Values(11));
