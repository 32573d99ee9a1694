/*
 * Checks that the national power, which the client keeps up to date step by step, equals the sum
 * of the ministers' attributes in its store. The test plays both sides: it calls a random action
 * of the player and answers with attributes that it makes up. Some replies are held for a while,
 * as a screen would hold them, so that attributes can arrive out of order. The sum is compared
 * before each step and after the last, and at the end the store is compared with what was sent
 * last.
 */
#include "ClientTest.h"
#include "enum/ITEMTYPE.h"
#include "modules/data/DataMod.h"
#include "modules/item/ItemMod.h"
#include "modules/minister/MinisterAttributeMod.h"
#include "modules/minister/MinisterGrowthMod.h"
#include "modules/minister/MinisterMod.h"
#include "modules/minister/MinisterRecruitMod.h"
#include "modules/role/RoleMod.h"

#include <cmath>
#include <random>

namespace {
// Plays the server: it knows what each minister is worth, and sends whatever the player's steps change.
class MinisterPowerTest : public ClientTest {
protected:
    // Skills 21 to 24 raise attributes 1 to 4 of class 1. The class is the id modulo 3, so
    // ministers 1, 4, 7 and so on feel them and the others don't.
    MinisterPowerTest() { setTable("TcPower", R"([{"PowerClass":1,"SkillBuffList":[21,22,23,24]}])"); }

    int any(int from, int to) { return std::uniform_int_distribution(from, to)(chance); }

    void begin() {
        Value ministers = Value::table(), sums = Value::list({0, 0, 0, 0}), rows = Value::table();
        // Far more rows than the five ministers at the start, because a game of 200 steps may
        // recruit one at each step and each recruit needs a row.
        for (int id = 1; id <= 300; ++id) rows.push({{"Id", id}, {"PowerClass", id % 3}});
        dataMod().getTcData().set("TcMinister", rows);
        for (int id = 1; id <= 5; ++id) {
            const Value attributes = newAttributes(id);
            ministers.push({{"Id", id}, {"Attribute", attributes}});
            // The login has to state the same sums that its attributes add up to, or the first
            // comparison would already fail.
            for (int type = 1; type <= 4; ++type) sums.add(type, sumOf(attributes[type]));
        }
        login({{"TbMinister", ministers}, {"TbRoleBuff", Value::table()}, {"TbIndicators", {{"ByMinister", sums}}}});
        // Two kinds of step use up item 1; with 1000 of them, 200 steps can't run out.
        itemMod().addItemNum(ITEMTYPE::TREASURE_ITEM, 1, 1000);
        roleMod().addIndicators({}, {.quiet = true});
    }

    // What a skill of the consorts adds to the minister's base
    int buffOf(int id, int type) const {
        const auto& [value, percent] = skills[type - 1];
        // Rounds the raised total up and then takes the base off. For minister 4, with base 248
        // and a skill of 10 and 20 percent, 258 * 1.2 = 309.6 becomes 310, a buff of 62.
        return id % 3 == 1 ? int(std::ceil((baseOf(id) + value) * (1 + percent / 100.0))) - baseOf(id) : 0;
    }
    static int baseOf(int id) { return 100 + 37 * id; }
    Value newAttributes(int id) {
        Value list = Value::table();
        // The list is noted before it is filled, which works because both names share one content.
        // A newer list for the same minister replaces the older.
        sent[id] = list;
        for (int type = 1; type <= 4; ++type)
            list.push(
                {{"Base", baseOf(id)}, {"Rank", any(0, 500)}, {"Treasure", any(0, 50)}, {"Buff", buffOf(id, type)}});
        return list;
    }
    static int sumOf(const Value& parts) {
        int sum = 0;
        for (Value part : parts.items()) sum += int(part.integer());
        return sum;
    }
    // Reads the client's store and not the test's own notes, so it also counts buffs that the
    // client worked out itself.
    static int worthOfAll() {
        int sum = 0;
        for (Value minister : dataMod().getRoleData("TbMinister").items())
            for (Value parts : minister["Attribute"].items()) sum += sumOf(parts);
        return sum;
    }

    void step() {
        MinisterGrowthMod& growth = ministerGrowthMod();
        const Value roster = ministerMod().getMinisterList();
        const int id = int(roster[any(1, roster.size())]["Id"].integer());
        const Value reply = {{"Stat", 0}};
        const int kind = any(1, 16);
        // One reply in four comes without attributes, and then the minister's worth has to stay as
        // it is.
        if (kind <= 8 && any(0, 3)) reply.set("Attribute", newAttributes(id));
        switch (kind) {
        case 1: growth.ministerLevelUp(id, 1); return void(answer(11003, reply));
        case 2:
            growth.ministerLargess({.ministerId = id, .itemId = 1, .showGain = true});
            return void(answer(11006, reply));
        case 3: growth.ministerTrainByAptitude({.ministerId = id, .itemId = 1}); return void(answer(11008, reply));
        case 4: growth.ministerConfer(id); return void(answer(11012, reply));
        case 5: growth.guardLevelUp(id, 1); return void(answer(11016, reply));
        case 6: growth.ministerBreakThrough(id); return void(answer(11023, reply));
        case 7:
        case 8:
            growth.ministerRankUp(id);
            // Keeping the reply stands for a screen that still shows it. The steps 9 to 11 drop
            // one at random, so an older reply may be let go after a newer one and must not
            // overwrite it.
            shows.push_back(reply);
            return void(answer(11004, reply));
        case 9:
        case 10:
        case 11:
            if (!shows.empty()) shows.erase(shows.begin() + any(0, int(shows.size()) - 1));
            return;
        case 12: {
            // Ids run without gaps, so the next one is the size of the roster plus one.
            const int joins = roster.size() + 1;
            ministerRecruitMod().ministerRecruit(joins);
            return void(answer(11005, {{"Stat", 0}, {"Id", joins}, {"Attribute", newAttributes(joins)}}));
        }
        case 13: {
            const Value changes = Value::table();
            // Both draws may name the same minister. The second then replaces the first in the
            // changes and in sent alike, so the two still agree.
            for (int changed : {id, any(1, roster.size())})
                changes.set(std::to_string(changed), {{"Attribute", newAttributes(changed)}});
            return ministerAttributeMod().updateMinisterListAttribute({.ministerList = changes});
        }
        default: {
            const int type = any(1, 4);
            skills[type - 1] = {any(0, 90), any(0, 60)};
            const auto& [value, percent] = skills[type - 1];
            // The reply brings the skill's new totals but no attributes, so the client has to work
            // out the buffs of the ministers concerned and move the power by the difference.
            netProtocol().action(12000, Value::table(), {});
            answer(12000, {{"Stat", 0}, {"RoleBuff", {{std::to_string(20 + type), Value::list({value, percent})}}}});
        }
        }
    }

    std::mt19937 chance{7};
    std::array<std::pair<int, int>, 4> skills{};    // {value, percent} by attribute
    std::vector<Value> shows;                       // replies whose attributes wait for a screen
    std::map<int, Value> sent;                      // each minister's newest attributes
};
}

TEST_F(MinisterPowerTest, TheNationalPowerIsAlwaysTheWorthOfAllMinisters) {
    for (int game = 0; game < 20; ++game) {
        // The login that follows has no buffs, so the skills of the last game must be forgotten
        // before begin makes up attributes.
        skills = {};
        begin();
        for (int at = 0; at < 200; ++at) {
            ASSERT_EQ(roleMod().getIndicators("Comprehensive"), worthOfAll()) << "game " << game << ", step " << at;
            step();
        }
        // Lets go of the replies still held, so that no attributes are waiting when the store is
        // compared with sent.
        shows.clear();
        ASSERT_EQ(roleMod().getIndicators("Comprehensive"), worthOfAll()) << "game " << game;
        // Rank alone is compared, since a later skill may have changed Buff without new attributes
        // being sent. Emptying sent matters for the next game, which starts without this one's
        // recruits.
        for (const auto& [id, attributes] : std::exchange(sent, {}))
            for (int type = 1; type <= 4; ++type)
                ASSERT_EQ(ministerMod().getMinisterInfo(id)["Attribute"][type]["Rank"], attributes[type]["Rank"])
                    << "game " << game << ", minister " << id;
    }
}
