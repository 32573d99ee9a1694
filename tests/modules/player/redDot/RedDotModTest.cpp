/*
 * Checks which red dots are asked about after replies, syncs, events and logins, and how a dot
 * spreads to its parent and badges. Most tests put a small tree of probes in place of the real
 * one; each probe notes its name when asked and is lit if the test says so. The order of the noted
 * names shows the order of asking. The last three tests use the tree and the rules of the game
 * itself.
 */
#include "modules/player/redDot/RedDotMod.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "engine/display/Group.h"

#include <set>

namespace {
// What the tested features would answer, and which of them were asked.
struct Probe {
    bool isOpen = true;
    std::set<std::string> lit;
    std::vector<std::string> asked;
} probe;

// The name is copied into the function, but lit is looked up when it is called, so a test can
// change the lights at any time.
RedDotTest answer(const std::string& name) {
    return [=] {
        probe.asked.push_back(name);
        return probe.lit.contains(name);
    };
}

// Creating this registers the tests under their keys for the whole program, beside those of the
// features. A key has an effect only once a tree contains a node for it.
const RedDots dots{
    {"probe", {.unlockCheckFunc = [] { return probe.isOpen; }}},
    {"probe_action", {.actionListener = answer("action")}},
    {"probe_sync", {.actionListener = answer("sync's action"), .syncListener = answer("sync")}},
    {"probe_both", {.listener = answer("both"), .eventListener = answer("event")}},
    {"probe_index", {.actionListener = [](const Value& reply, const Value& index) { return reply["Lit"] == index; },
                        .getIndexRange =
                            [] {
                                return Value::list({3, 4});
                            }}},
    {"probe_kept", {.listener = [](const Value& reply) -> std::optional<bool> {
         // No value means that the reply does not concern this dot, which then stays as it is;
         // false would turn it off.
         if (!reply["Flag"]) return {};
         return reply["Flag"] == 1;
     }}},
};

class RedDotModTest : public ClientTest {
protected:
    using Texts = std::vector<std::string>;

    RedDotModTest() { probe = {}; }

    // Logs in with a tree of probes in place of the features' own.
    void grow(const char* tree) {
        // This is the configuration's own list and not a copy, so emptying and filling it changes
        // the tree. It has to happen before the login that follows.
        const Value rows = cfgManager()["redDots"];
        rows.clear();
        for (Value row : Value::parse(tree).items()) rows.push(row);
        login();
        redDotMod();
        // Nodes with atLogin have just been asked, and that must not count in the test.
        probe.asked.clear();
    }
    Texts askedBy(Value reply, bool isSync = false) {
        probe.asked.clear();
        if (isSync) redDotMod().syncRedDotFlag(reply);
        else redDotMod().updateRedDotWithActionId(reply);
        return probe.asked;
    }
    Texts askedBy(int action) { return askedBy({{"ActionId", action}, {"Stat", 0}}); }
    bool isOn(const char* key) { return redDotMod().getDotFlag(key); }
};

// The parent lists actions 1 and 2 but not 3, which only a child lists. That gap is used to show
// that a reply gets to the children only through their parent.
const char* const family = R"([{"key": "probe", "actionIdList": [1, 2], "keyList": [
    {"key": "probe_action", "actionIdList": [1]},
    {"key": "probe_sync", "actionIdList": [2, 3], "haveSyncRedActionId": [10052]},
    {"key": "probe_both", "atLogin": true, "actionIdList": [2]}]}])";
}

TEST_F(RedDotModTest, AReplyAsksOnlyTheNodesThatListItsAction) {
    grow(family);
    probe.lit = {"action"};
    EXPECT_EQ(askedBy(1), Texts{"action"});
    EXPECT_TRUE(isOn("probe") && isOn("probe_action"));
    EXPECT_EQ(askedBy(2), (Texts{"sync's action", "both"}));
    // Action 2 turned its own two children off, but the parent is lit as long as one child is.
    EXPECT_TRUE(isOn("probe")) << "the first child keeps its dot";
    EXPECT_EQ(askedBy(3), Texts{}) << "the parent does not list it";
    // A reply with a Stat other than 0 asks nobody, although action 1 is listed.
    EXPECT_EQ(askedBy({{"ActionId", 1}, {"Stat", 4}}), Texts{});
    EXPECT_EQ(askedBy(10051), Texts{});
    probe.lit = {};
    askedBy(1);
    EXPECT_FALSE(isOn("probe"));
}

TEST_F(RedDotModTest, ASyncAsksWhomItConcerns) {
    grow(family);
    probe.lit = {"action"};
    askedBy(1);
    // A sync asks the general listener even though no list names 10051. With 10052 the second
    // child joins in, and its syncListener is asked instead of its actionListener.
    EXPECT_EQ(askedBy({{"ActionId", 10051}}, true), Texts{"both"});
    EXPECT_EQ(askedBy({{"ActionId", 10052}}, true), (Texts{"sync", "both"}));
    EXPECT_TRUE(isOn("probe") && isOn("probe_action")) << "it says nothing of this one";
}

TEST_F(RedDotModTest, ALockedFeatureIsOffButWhatIsInsideKeepsItsDot) {
    grow(family);
    probe.lit = {"action"};
    askedBy(1);
    probe.isOpen = false;
    // No node lists action 999, so no test runs, yet the lock is looked at again and darkens the
    // parent.
    EXPECT_EQ(askedBy(999), Texts{});
    EXPECT_FALSE(isOn("probe"));
    EXPECT_TRUE(isOn("probe_action"));
}

TEST_F(RedDotModTest, FeaturesAskForTheirOwnDot) {
    grow(family);
    probe.lit = {"event", "action"};
    askedBy(1);
    probe.asked.clear();
    // The key of a child has no effect. The key of the whole feature asks the eventListener of the
    // child that has one.
    eventManager().dispatchEvent("update_red_dot", {{"key", "probe_both"}});
    EXPECT_EQ(probe.asked, Texts{}) << "only whole features can";
    eventManager().dispatchEvent("update_red_dot", {{"key", "probe"}});
    EXPECT_EQ(probe.asked, Texts{"event"});
    EXPECT_TRUE(isOn("probe_both"));
}

TEST_F(RedDotModTest, ALoginBeginsAnewAfterEverybodyElse) {
    grow(family);
    probe.lit = {"action", "both"};
    askedBy(1);
    const auto badge = std::make_shared<Group>();
    redDotMod().insertRedDotGroup("probe_action", badge);
    Listener other([](Value) { probe.asked.push_back("other"); });
    eventManager().addEventListener("__login", other);
    probe.asked.clear();
    // The other listener was added later than the red dots' own and is still heard first, so
    // features can take in the login data before their dots are asked about.
    login();
    EXPECT_EQ(probe.asked, (Texts{"other", "both"}));
    EXPECT_TRUE(isOn("probe"));
    // Only nodes with atLogin are asked again; the others start dark.
    EXPECT_FALSE(isOn("probe_action"));
    // The badge was lit before the login and no longer follows the dot, which is now off.
    EXPECT_TRUE(badge->isVisible) << "the badges of the last login are let go";
}

TEST_F(RedDotModTest, BadgesFollowTheirDot) {
    grow(R"([{"key": "probe_index", "actionIdList": [1]}, {"key": "probe_kept", "actionIdList": [1]}])");
    const auto badge = std::make_shared<Group>(), ofThird = std::make_shared<Group>(),
               ofKept = std::make_shared<Group>();
    redDotMod().insertRedDotGroup("probe_index", badge);
    // The number at the end picks one index of the range 3 to 4; the plain key is lit if any index
    // is.
    redDotMod().insertRedDotGroup("probe_index_3", ofThird);
    redDotMod().insertRedDotGroup("probe_kept", ofKept);
    EXPECT_FALSE(badge->isVisible || ofThird->isVisible || ofKept->isVisible);

    // Lit 4 lights the dot as a whole but not the badge of index 3.
    askedBy({{"ActionId", 1}, {"Stat", 0}, {"Lit", 4}, {"Flag", 1}});
    EXPECT_TRUE(badge->isVisible && ofKept->isVisible);
    EXPECT_FALSE(ofThird->isVisible);
    askedBy({{"ActionId", 1}, {"Stat", 0}, {"Lit", 3}});
    EXPECT_TRUE(ofThird->isVisible);
    EXPECT_TRUE(ofKept->isVisible) << "the reply has nothing to say of it";

    // Once removed, the badge keeps its last state even though the dot goes out.
    redDotMod().removeRedDotGroup("probe_index_3", ofThird);
    askedBy(1);
    EXPECT_FALSE(badge->isVisible);
    EXPECT_TRUE(ofThird->isVisible);
}

TEST_F(RedDotModTest, EveryTestOfAFeatureHasItsNode) {    // the reverse is reported when the tree is read
    std::set<std::string> keys;
    // A std::function, because the lambda has to call itself for the nodes below. A key found
    // twice anywhere in the tree fails the insert.
    const std::function<void(const std::vector<RedDotNode>&)> note = [&](const std::vector<RedDotNode>& nodes) {
        for (const RedDotNode& node : nodes) {
            EXPECT_TRUE(keys.insert(node.key).second) << node.key;
            note(node.keyList);
        }
    };
    note(redDotTree());
    for (const auto& [key, tests] : RedDots::all()) EXPECT_TRUE(keys.contains(key) || key.starts_with("probe")) << key;
}

TEST_F(RedDotModTest, MaidsCanBeChosenAgainAfterAWhile) {
    setTable("ConfigEnvSet", R"({"PalaceRefreshDraftTime":3600})");
    login({{"TbIndicators", Value::table()}}, "2026-05-01 12:00:00");
    cfgManager()["envset"].set("SCENE_UNLOCK_CONDITION", Value::parse(R"({"2":[2,0]})"));
    struct Case {
        const char* reply;
        bool isOn;
    };
    // At noon with a wait of 3600 seconds, a draft at 11:00:00 is just long enough ago, while
    // 11:00:01 is one second short. With no draft left even four hours do not help. Either role
    // record may bring the data, and an empty reply leaves the dot lit.
    for (auto [reply, on] : {Case{R"({"PalaceRole":{"LastDraftTime":"2026-05-01 11:00:00","DraftLeft":1}})", true},
             Case{"{}", true}, Case{R"({"HaremRole":{"LastDraftTime":"2026-05-01 11:00:01","DraftLeft":1}})", false},
             Case{R"({"PalaceRole":{"LastDraftTime":"2026-05-01 08:00:00","DraftLeft":0}})", false}}) {
        const Value fields = Value::parse(reply);
        fields.merge({{"ActionId", 16102}, {"Stat", 0}});
        redDotMod().updateRedDotWithActionId(fields);
        EXPECT_EQ(redDotMod().getDotFlag("choose_maid"), on) << reply;
        // The parent has to follow its child in every case.
        EXPECT_EQ(redDotMod().getDotFlag("harem"), on) << reply;
    }
}

TEST_F(RedDotModTest, AllianceBattlesAreMarkedBySyncs) {
    login({{"AllianceBattleOpeningDate", "2026-05-02"}, {"TbAlliance", {{"Id", 1}}}});
    redDotMod().syncRedDotFlag({{"ActionId", 10052}, {"AllianceRedDot", 0}});
    EXPECT_TRUE(redDotMod().getDotFlag("alliance_fight_dispatch")) << "any value counts as on";
    EXPECT_TRUE(redDotMod().getDotFlag("alliance"));
    // This sync lacks the AllianceRedDot field, and its absence is what turns the dot off.
    redDotMod().syncRedDotFlag({{"ActionId", 10051}});
    EXPECT_FALSE(redDotMod().getDotFlag("alliance"));
}
