/*
 * Fills the boxes that open over the campaign: the warlord, the road of awards, the medals, and
 * the question before a sweep. The show functions read the modules afresh and write rows into the
 * sheet they are given, while the rows' actions send requests and pass on the Done that came with
 * them. Where several boxes must follow one another, each gets the next as its closing callback,
 * so the order lies in how the callbacks are nested.
 */
#include "scene/dungeon/campaignPages.h"

#include "engine/HeldBack.h"
#include "modules/court/dungeon/CampaignNewsMod.h"
#include "modules/court/dungeon/DungeonBossMod.h"
#include "modules/court/dungeon/DungeonFightMod.h"
#include "modules/court/dungeon/DungeonMod.h"
#include "modules/court/dungeon/EmperorRoadMod.h"
#include "modules/court/medal/MedalMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/role/RoleMod.h"
#include "scene/Scene.h"
#include "scene/SceneManager.h"
#include "scene/boss/attackers.h"
#include "scene/page/boxes.h"
#include "scene/page/claimState.h"
#include "scene/page/fights.h"
#include "scene/page/tabs.h"
#include "tools/numbers.h"
#include "value/lists.h"

using namespace page;

namespace {
std::string text(Key key, const Value& values = {}) { return words("DUNGEON", key, values); }

// A beaten warlord falls before his page closes.
void attackWarlord(const Value& id, const Done& done) {
    const Value boss = dungeonBossMod().getTbDungeonBoss();
    // Taken as a number before the attack is sent, since the harm shown is the difference between
    // before and after: 5000 before and 3200 left give 1800.
    const std::int64_t before = boss["HP"].integer();
    const Icon warlord = Icon::foe(boss["cfg"]["Name"].text(text("WARLORD")));
    dungeonBossMod().attackBoss(id, [=](const Value& reply) {
        const Value left = dungeonBossMod().getTbDungeonBoss();
        // Runs once the fight has been shown. The page closes first, then the box with the awards
        // opens, and closing that one brings in the newcomers.
        const auto end = [=] {
            done.thenClose()();
            fightBox(true,
                {.text = text("WARLORD_BEATEN"),
                    .awards = reply["NextLevelData"]["Awards"],
                    .closed = dungeon::newcomersOf(reply)},
                {.foe = warlord, .own = Icon::minister(id)});
        };
        const std::string harm = amount(before - left["HP"].integer());
        showFight({.foe = warlord, .own = Icon::minister(id), .harm = harm, .isFatal = !left},
            left ? Callback<>() : Callback<>(end));
        // A surviving warlord lets the page go on at once. For a beaten one, done is left to the
        // end callback, or the page would move on before his fall has been seen.
        if (left) done();
    });
}

void showWarlord(Sheet& sheet) {
    const Value boss = dungeonBossMod().getTbDungeonBoss();
    if (!boss) return sheet.whenEmpty(text("WARLORD_BEATEN"));
    sheet.row(foeRow(boss["cfg"]["Name"].text(text("WARLORD")), amount(boss["HP"])));
    const auto recover = [](const Value& id, const Done& done) {
        dungeonBossMod().recoverMinister({{"ministerId", id}}, done);
    };
    showAttackers(sheet, {.ministers = ministerMod().getMinisterList(),
                             .canAttack = [](const Value& id) { return dungeonBossMod().canDispatch(id); },
                             .canRecover = [](const Value& id) { return dungeonBossMod().canRecover(id); },
                             .attack = attackWarlord,
                             .recover = recover,
                             .recoveryCost = callToArms()});
}

std::string placeName(const Value& scene, const Value& level) {
    return text("PLACE", {{"{scene}", scene}, {"{level}", level}});
}

// The state comes from two lists, the awards already taken and those that can be taken now. The
// same number picks the table row and names the award in the request.
Row roadRow(int number) {
    const Value row = dataMod().getTcData("TcDungeonAward")[number];
    const auto at = dungeonMod().getSceneNameAndLevelId(row["Progress"]);
    const StepState state = claimState(containsId(emperorRoadMod().getEmperorRoadGetAwardList(), number),
        containsId(emperorRoadMod().getEmperorRoadCanGetAwardList(), number));
    return taskRow(placeName(at.sceneNumber, at.level), {}, row["Awards"], state,
        [number](const Done& done) { emperorRoadMod().getEmperorRoadAwards(number, done); });
}

void showRoad(Sheet& sheet) {
    sheet.numberedRows(dataMod().getTcData("TcDungeonAward").size(), roadRow);
    // One less than the awards already taken, and never below 0: after 7 awards it opens at 6,
    // after none at 0.
    sheet.openAt(std::max(0, emperorRoadMod().getEmperorRoadGetAwardList().size() - 1));
    sheet.button(claimAllButton([](const Done& done) { emperorRoadMod().getEmperorRoadAllAwards(done); },
        emperorRoadMod().getEmperorRoadCanGetAwardList().size() > 0));
}

// Of buffs {BuffType, AddValue, AddPercent}: "Business +100, Military +2%"
std::string bonusOf(const Value& buffs) {
    constexpr int beforeAttributes = 6;
    std::string all;
    for (const Value& buff : buffs.items()) {
        // Attribute names are looked up by the type less 6, so type 7 finds entry 1. A type
        // without a name adds nothing to the text, and a buff with both a value and a percentage
        // adds two parts.
        const Value name = textsOf("DUNGEON")["ATTRIBUTES"][buff["BuffType"].integer() - beforeAttributes];
        const auto add = [&](const std::string& gain) { all += (all.empty() ? "" : ", ") + name.text() + " +" + gain; };
        if (name && buff["AddValue"].number() > 0) add(amount(buff["AddValue"]));
        if (name && buff["AddPercent"].number() > 0) add(percentConversion(buff["AddPercent"].number()));
    }
    return all;
}

std::string medalName(const Value& medal) { return medal["Name"].text(text("MEDAL")); }

void showMedals(Sheet& sheet) {
    const auto kinds = medalMod().countMedalNum();
    // The three groups become one list, which serves for the count and for marking the rows. The
    // row callback keeps its own copy, as it may run after this function has returned.
    const Value earned = joined({kinds[0], kinds[1], kinds[2]});
    const auto [flat, percent] = medalMod().getMulMedalAdd();
    sheet.status(text("EARNED"), amount(earned.size()));
    if (earned.size() > 0) sheet.paragraph(text("IN_ALL", {{"{bonus}", bonusOf(joined({flat, percent}))}}));
    sheet.rows(medalMod().getMedalCfg(), [earned](const Value& medal) {
        return Row{.icon = Icon::picture("glyph_medal"),
            .title = medalName(medal),
            .detail = bonusOf(medal["RoleBuff"]),
            .note = placeName(medal["SceneId"], medal["LevelId"]),
            .isDone = positionOf(earned, {{"Id", medal["Id"]}}) > 0};
    });
}

// Tells what a sweep will cost, and sends it again if the player agrees.
class FightTipBox : public Scene {
public:
    explicit FightTipBox(const Value& params) {
        const std::int64_t need = params["AttackLostArmyNum"].integer(), held = roleMod().getResource("Soldiers");
        const Reply* listener = params["listener"].as<Reply>();
        // The listener is copied out of the parameters, so that the confirmed sweep can still
        // answer it later. Without a listener an empty Reply goes along.
        const auto confirm = [done = listener ? *listener : Reply()] {
            dungeonFightMod().oneKeyPassDungeonScene(dungeon::Sweep::confirmed, done);
        };
        // The price named never exceeds what is held. A need of 300 with 1000 held reads as a cost
        // of 300; a need of 1000 with 800 held, or an exact match, says that all the soldiers go.
        box = question({.title = text("SWEEP"),
            .text = text(need < held ? "SWEEP_COST" : "SWEEP_COSTS_ALL", {{"{num}", amount(std::min(need, held))}}),
            .confirm = confirm,
            .closed = whileOpen([] { sceneManager().hideOverlay(); })});
    }

private:
    // The two go together: closing the box hides the overlay, and closing the scene closes the
    // box.
    void closed() override { box.close(); }

    Handle box;
};
const SceneName<FightTipBox> tipBoxName("dungeon.fightTipBox");
}

void dungeon::openWarlord(Callback<> closed) {
    open({.title = text("WARLORD"),
        .tabs = {{.show = showWarlord}},
        .fetch = [](const Done& done) { dungeonBossMod().requestBossData(done); },
        .closed = std::move(closed)});
}

void dungeon::openEmperorRoad(Callback<> closed) {
    // Has to come before the box opens, because its rows and its button read the lists of awards.
    emperorRoadMod().canGetEmperorRoadAwardsNum();    // notes what has been opened
    openBox({.title = text("ROAD_TITLE"), .tabs = {{.show = showRoad}}, .closed = std::move(closed)});
}

// The callback shares ownership of what is held back, so that outlives the reply until the box is
// closed. A reply without newcomers gives an empty callback.
Callback<> dungeon::newcomersOf(const Value& reply) {
    const auto* held = reply["newcomers"].as<std::shared_ptr<HeldBack>>();
    return held ? Callback<>([newcomers = *held] { newcomers->apply(); }) : Callback<>();
}

void dungeon::tellNews() {
    const auto [medals, story] = campaignNewsMod().take();
    // The chain is built from its end. With medals A and B, the story is wrapped by B and that by
    // A, so the player sees A, B, then the story. Without medals the story comes at once.
    Callback<> next = [story = story] { storyBox(story, {}); };
    for (int at = medals.size(); at > 0; --at)
        next = [next, name = medalName(medals[at])] {
            newcomerBox(Icon::picture("glyph_medal"), {.title = text("MEDAL_EARNED"), .text = name, .closed = next});
        };
    next();
}

void dungeon::openMedals() { openBox({.title = text("MEDALS"), .tabs = {{.show = showMedals}}}); }
