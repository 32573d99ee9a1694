/*
 * Supplies the three kinds of battle: for a consort's level, for a checkpoint and for the
 * tutorial. Behind the common interface each settles where the buildings come from, who fights and
 * speaks, how a result is reported and what comes after. battleOf picks the kind from the
 * parameters. prepare puts the choice into the shared haremBattleMod, which is later asked for the
 * speakers and for a checkpoint's tower style, so it has to run first.
 */
#include "scene/haremFight/Battle.h"

#include "event/EventManager.h"
#include "modules/court/dungeon/DungeonMod.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/family/haremFight/HaremBattleMod.h"
#include "modules/family/haremFight/HaremFightMod.h"
#include "modules/player/guide/GuideMod.h"
#include "modules/session/data/DataMod.h"
#include "scene/haremFight/haremFight.h"
#include "scene/page/words.h"
#include "value/lists.h"

#include <algorithm>

namespace haremFight {
namespace {
constexpr int towerStyles = 3;

// Goes round through 1, 2 and 3: number 4 gives (4 - 1) % 3 + 1 = 1. Numbers below 1 count as 1,
// which keeps the remainder from turning negative.
int styleOf(const Value& number) { return int((std::max<std::int64_t>(1, number.integer()) - 1) % towerStyles) + 1; }

class ConsortBattle : public Battle {
public:
    explicit ConsortBattle(const Value& params) : consort(params["concubineId"]), level(params["levelId"]) {}

    void prepare() const override {
        // The build call takes no arguments, so the consort and the level have to be set before
        // it.
        haremBattleMod().setActivityData({{"concubineId", consort}, {"levelId", level}}, true);
        haremBattleMod().handleBuildData();
    }
    std::string title() const override { return levelName(row()); }
    Value fighter() const override { return consort; }
    Value speakerOn(const Value& buildingId, const Value& floor) const override {
        return haremBattleMod().getSpeakLinesNpcId(buildingId, floor);
    }
    int towerStyle() const override { return styleOf(level); }
    double sweep() const override {
        constexpr double slowest = 800, faster = 80, fastest = 560;
        // Each level takes 80 off: the first has 800, the second 720, and from the fourth on it
        // stays at 560.
        return std::max(fastest, slowest - faster * double(positionOf(levels(), {{"LevelId", level}}) - 1));
    }

    void report(Callback<> recorded, Callback<> failed) override {
        // The reply to a failed request is dropped, and the caller learns only that the result was
        // not recorded.
        haremFightMod().savePassResult(std::move(recorded), [failed](const Value&) { failed(); });
    }
    Value awards() const override { return row()["AwardList"]; }
    bool isClaimed() const override { return containsId(haremFightMod().getAwardCfg(consort).second, level); }
    void claim(Callback<> done) const override { haremFightMod().getPassAwardList(consort, level, std::move(done)); }
    Value next() const override {
        const Value following = haremFightMod().getNextLevel(consort);
        // The keys are those that battleOf reads for a consort's battle, so the result can be
        // handed to it to go on. It is empty when no level follows.
        return following ? Value{{"concubineId", consort}, {"levelId", following["LevelId"]}} : Value();
    }

private:
    Value levels() const { return haremFightMod().getHaremFightLevelCfg(consort); }
    Value row() const { return findRecord(levels(), {{"LevelId", level}}); }

    const Value consort, level;
};

// The player's first consort fights there.
Value firstConsort() { return haremMod().getConcubineList()[1]["CfgId"]; }

class CheckpointBattle : public Battle {
public:
    explicit CheckpointBattle(const Value& params) : id(params["checkpointId"]) {}

    void prepare() const override {
        haremBattleMod().setActivityData({{"concubineId", id}}, true);
        haremBattleMod().handleBuildCfgData();
    }
    std::string title() const override { return checkpointName(id); }
    Value fighter() const override { return firstConsort(); }
    Value speakerOn(const Value& buildingId, const Value& floor) const override {
        return haremBattleMod().getDungeonSpeakLinesNpcId(buildingId, floor);
    }
    // The level type is read from the mod's chosen data and not from the parameters, which give
    // this battle only an id.
    int towerStyle() const override { return styleOf(haremBattleMod().chosen("levelType")); }
    double sweep() const override { return 700; }

    void report(Callback<> recorded, Callback<> failed) override {
        const auto agreed = [goods = goods, recorded](const Value& reply) {
            // The goods are known only from the reply. They are merged before recorded is called,
            // because awards has nothing else to offer and is an empty table until then.
            goods.merge(tableOr(reply["Goods"]));
            recorded();
        };
        haremFightMod().branchDungeonSavePassResult(agreed, [failed](const Value&) { failed(); });
    }
    Value awards() const override { return goods; }
    void follow() const override { tellStory(id); }

private:
    const Value id, goods = Value::table();
};

class TutorialBattle : public Battle {
public:
    void prepare() const override {
        haremBattleMod().setActivityData({}, true);
        haremBattleMod().initNewBieGuideBuildData();
    }
    std::string title() const override { return text("TUTORIAL"); }
    Value fighter() const override { return firstConsort(); }
    Value speakerOn(const Value& buildingId, const Value& floor) const override {
        return haremBattleMod().getNewGuideSpeakLinesNpcId(buildingId, floor);
    }
    int towerStyle() const override { return 3; }
    double sweep() const override { return 1000; }
    // The tutorial's result is sent nowhere, so it counts as recorded at once and the failure
    // callback goes unused.
    void report(Callback<> recorded, Callback<>) override { recorded(); }
    bool canBeLeft() const override { return false; }
    bool isCalledOff() const override { return !guideMod().isRunning(); }    // the player skips the tutorial
    // Tells the guide to go on with its next step, which takes the place of the story that follows
    // a checkpoint.
    void follow() const override { eventManager().dispatchEvent("guide_next_step"); }
};
}

// The order decides when several keys are present: the tutorial comes first, then a checkpoint.
// Parameters with neither are taken for a consort's battle, which reads concubineId and levelId
// from them.
std::unique_ptr<Battle> battleOf(const Value& params) {
    if (params["isTutorial"]) return std::make_unique<TutorialBattle>();
    if (params["checkpointId"]) return std::make_unique<CheckpointBattle>(params);
    return std::make_unique<ConsortBattle>(params);
}
}
