/*
 * Plays random games against a simulated server and checks after each step that the national power
 * equals the attributes the client shows. begin() sets up a new game, play() draws one action, and
 * take(), recruit() and changeSkill() change the server's knowledge in truth and skills and answer
 * the client's request from it. worthOfAll() adds up both views. They may differ only while shows
 * holds replies whose attributes the client has not applied yet.
 */
#include "ClientTest.h"
#include "enum/ITEMTYPE.h"
#include "modules/ministers/destinyAwaken/DestinyAwakenMod.h"
#include "modules/ministers/dragonEmperor/DragonEmperorLegendMod.h"
#include "modules/ministers/dragonEmperor/DragonEmperorRequestMod.h"
#include "modules/ministers/equip/EquipRequestMod.h"
#include "modules/ministers/minister/MinisterGrowthMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/ministers/minister/MinisterRecruitMod.h"
#include "modules/ministers/ministerMansion/MansionRequestMod.h"
#include "modules/ministers/ministerMansion/MinisterMansionMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"

#include <cmath>
#include <random>

namespace {
// A request whose reply brings a minister's new attributes
struct Step {
    int action;
    void (*ask)(int ministerId);
    bool changesOwnBuff = false;
};
// The equip requests name no minister; only the CfgId in the reply tells whose attributes changed.
const Step steps[] = {
    {11003, [](int id) { ministerGrowthMod().ministerLevelUp(id, 1); }},
    {11004, [](int id) { ministerGrowthMod().ministerRankUp(id); }, true},
    {11006, [](int id) { ministerGrowthMod().ministerLargess({.ministerId = id, .itemId = 1, .showGain = true}); }},
    {11007, [](int id) { ministerGrowthMod().ministerBreak(id, 0); }},
    {11008, [](int id) { ministerGrowthMod().ministerTrainByAptitude({.ministerId = id, .itemId = 1}); }},
    {11012, [](int id) { ministerGrowthMod().ministerConfer(id); }},
    {11016, [](int id) { ministerGrowthMod().guardLevelUp(id, 1); }},
    {11021, [](int id) { ministerGrowthMod().ministerOneKeyDev(id); }},
    {11023, [](int id) { ministerGrowthMod().ministerBreakThrough(id); }, true},
    {11030, [](int id) { destinyAwakenMod().ministerDestinyUpgrade(1, id); }, true},
    {11031, [](int id) { destinyAwakenMod().ministerDestinyWakeUpgrade(id); }, true},
    {16708,
        [](int id) {
            mansionRequestMod().ministerMansionMankMinisterRank({1, 1}, id);
        },
        true},
    {20401, [](int) { equipRequestMod().requestReplaceEquip({Value::table()}); }, true},
    {20402, [](int) { equipRequestMod().requestImproveEquipLv("a"); }, true},
    {21408,
        [](int id) {
            dragonEmperorLegendMod().getLegendTaskAward({id, 1, 1, 1});
        },
        true},
    {21411, [](int id) { dragonEmperorRequestMod().recruitOrStrengthenDragonEmperor(id, true); }, true},
    {21412, [](int id) { dragonEmperorRequestMod().unlockOrUpgradeDragonEmperorSkill(id, 1); }, true},
};

// Plays the server: it knows what each minister is worth, and sends whatever the player's steps change. Those with a
// halo have buffs of their own, the others profit from the consorts' skills.
class MinisterPowerTest : public ClientTest {
protected:
    // Buffs 21 to 24 belong to attributes 1 to 4, the numbers changeSkill() sends as 20 + type.
    MinisterPowerTest() { setTable("TcPower", R"([{"PowerClass":1,"SkillBuffList":[21,22,23,24]}])"); }

    // The buff is not stored, as attributesOf() derives it again each time; ownPercent counts only
    // for ministers with a halo.
    struct Attribute {
        int base = 0, rank = 0, ownPercent = 0;
    };
    static bool hasHalo(int id) { return id >= 30 && id <= 33; }
    static int ownBuff(int id, int type) { return 100 * id + type; }
    int any(int from, int to) { return std::uniform_int_distribution(from, to)(chance); }

    void begin() {
        // truth has to be empty, because grown() adds to the bases it finds and play() takes the
        // highest id for the newest recruit.
        truth.clear();
        skills = {};
        const Value ministers = Value::table(), sums = Value::list({0, 0, 0, 0}), rows = Value::table();
        for (int id = 28; id <= 41; ++id) {
            rows.push({{"Id", id}, {"PowerClass", hasHalo(id) ? 0 : 1}});
            for (int type = 1; type <= 4; ++type) rows[rows.size()].make("HouseBuffTypeList").push(ownBuff(id, type));
        }
        dataMod().getTcData().set("TcMinister", rows);
        for (int id = 28; id <= 31; ++id) {
            const Value attributes = grown(id);
            ministers.push({{"Id", id}, {"Attribute", attributes}});
            // The login must bring sums that fit the roster, one for each attribute, or the first
            // comparison already fails.
            for (int type = 1; type <= 4; ++type) sums.add(type, worthOf(Value::list({attributes[type]})));
        }
        login({{"TbMinister", ministers}, {"TbRoleBuff", Value::table()}, {"TbIndicators", {{"ByMinister", sums}}}});
        itemMod().addItemNum(ITEMTYPE::TREASURE_ITEM, 1, 1000);
        ministerMansionMod().updateData({{"Building", {{"BuildingId", 1}}}}, 1);
        roleMod().addIndicators({}, {.quiet = true});
    }

    Value attributesOf(int id) {
        const Value list = Value::table();
        for (const auto& [base, rank, ownPercent] : truth[id]) {
            // list.size() is the index of the attribute in hand, as one entry is pushed per round.
            // With base 100, value 30 and 25 percent, Buff is ceil(130 * 1.25) - 100 = 63, so base
            // and buff together make 163.
            const auto [value, percent] = hasHalo(id) ? std::pair(0, ownPercent) : skills[list.size()];
            list.push(
                {{"Base", base}, {"Rank", rank}, {"Buff", std::ceil((base + value) * (1 + percent / 100.0)) - base}});
        }
        return list;
    }
    Value grown(int id) {
        // The first access creates the entry, which is how a recruit enters truth. Bases only
        // grow, while ranks are drawn anew and may fall.
        for (Attribute& attribute : truth[id]) {
            attribute.base += any(1, 200);
            attribute.rank = any(0, 500);
        }
        return attributesOf(id);
    }
    static std::int64_t worthOf(const Value& attributes) {
        std::int64_t sum = 0;
        for (Value parts : attributes.items())
            for (Value part : parts.items()) sum += part.integer();
        return sum;
    }

    void take(const Step& step, int id) {
        const Value reply = {{"Stat", 0}, {"GrowPoint", Value::table()}};
        // One reply in six on average brings no attributes, and the power must then stay as it is.
        if (any(0, 5)) {
            // The percent is raised before grown() runs, so the attributes sent already include
            // it.
            if (const int type = any(1, 4); step.changesOwnBuff && hasHalo(id)) {
                const int percent = truth[id][type - 1].ownPercent += 25;    // quarters leave no rounding errors
                reply.make("RoleBuff").set(ownBuff(id, type), Value::list({0, percent}));
            }
            const Value attributes = grown(id), change = {{"CfgId", id}, {"Attribute", attributes}};
            reply.merge({{"Attribute", attributes}, {"MinisterAttribute", Value::list({change})},
                {"MinisterDataDict", {{id, change}}}});
        }
        step.ask(id);
        answer(step.action, reply);
        // The reply now carries an update to be run later. Keeping the reply delays it; dropping
        // it has to bring the attributes in.
        if (reply["attributeUpdateFunc"]) shows.push_back(reply);
    }
    void recruit(int id) {
        ministerRecruitMod().ministerRecruit(id);
        answer(11005, {{"Stat", 0}, {"Id", id}, {"Attribute", grown(id)}});
    }
    void changeSkill(int type) {
        // Replaces the old pair instead of adding to it. The reply holds no attributes, so the
        // client must work out the new buffs of the ministers without a halo itself.
        const auto [value, percent] = skills[type - 1] = {any(0, 90), any(0, 60)};
        netProtocol().action(12000, Value::table(), {});
        answer(12000, {{"Stat", 0}, {"RoleBuff", {{20 + type, Value::list({value, percent})}}}});
    }
    void play() {
        // 1 recruits while there are ids left, else it changes a skill as 2 and 3 do. 4 drops a
        // waiting reply, or takes a step if there is none, as 5 to 12 do.
        const int newest = truth.rbegin()->first, kind = any(1, 12);
        if (kind == 1 && newest < 41) recruit(newest + 1);
        else if (kind <= 3) changeSkill(any(1, 4));
        else if (kind == 4 && !shows.empty()) shows.erase(shows.begin() + any(0, int(shows.size()) - 1));
        else take(steps[any(0, int(std::size(steps)) - 1)], any(28, newest));
    }

    // What the ministers are worth: as the client shows them, and as the server knows them
    std::pair<std::int64_t, std::int64_t> worthOfAll() {
        std::pair<std::int64_t, std::int64_t> sums;
        for (const auto& [id, attributes] : truth) {
            sums.first += worthOf(ministerMod().getMinisterInfo(id)["Attribute"]);
            sums.second += worthOf(attributesOf(id));
        }
        return sums;
    }

    // The fixed seed makes a failure repeatable; begin() does not reset it, so the games differ.
    std::mt19937 chance{7};
    std::map<int, std::array<Attribute, 4>> truth;
    std::array<std::pair<int, int>, 4> skills{};    // {value, percent} by attribute
    std::vector<Value> shows;                       // replies whose attributes wait for a screen
};
}

TEST_F(MinisterPowerTest, TheNationalPowerIsAlwaysTheWorthOfAllMinisters) {
    for (int game = 0; game < 20; ++game) {
        begin();
        for (int at = 0; at <= 150; ++at) {
            SCOPED_TRACE("game " + std::to_string(game) + ", step " + std::to_string(at));
            // The last round plays nothing and lets go of the waiting replies, after which both
            // sums have to agree exactly.
            if (at < 150) play();
            else shows.clear();
            const auto [shown, known] = worthOfAll();
            ASSERT_EQ(roleMod().getIndicators("Comprehensive"), shown);
            ASSERT_TRUE(shown == known || !shows.empty()) << shown << " is not " << known;
        }
    }
}
