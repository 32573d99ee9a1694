// A player in a conquest that is fought from 20:00 to 22:00, from 1 to 4 May. It is 2 May, in the hour of the royal city.
//
//        x 2     3     4  5  6     7     8
//     y 0  camp  road  [fortress]  royal road      the fortress covers three columns and two lines
//     y 1              [        ]        [city, 8 and 9, lines 1 and 2]
#pragma once
#include "PayTest.h"
#include "enum/ITEMTYPE.h"
#include "enum/SIEGE_LORD.h"
#include "modules/expeditions/crossSiegeLord/CrossSiegeLordMod.h"
#include "modules/expeditions/crossSiegeLord/MapPoint.h"
#include "modules/expeditions/crossSiegeLord/tables.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/serverTbData/ServerTbDataMod.h"

class ConquestTest : public PayTest {
protected:
    using Texts = std::vector<std::string>;
    using MapPoint = siegeLord::MapPoint;
    static constexpr int eventItem = ITEMTYPE::SIEGE_LORD_ITEM;
    // The two buildings are named by their anchor, the tile with the smallest x and y: the
    // fortress reaches from 4,0 to 6,1 and the city from 8,1 to 9,2.
    static constexpr MapPoint camp{2, 0}, road{3, 0}, fortress{4, 0}, royalRoad{7, 0}, city{8, 1};

    // Every test starts logged in; one that needs more data calls loginToEvent again with its
    // blocks.
    ConquestTest() { loginToEvent(); }

    static Value eventBlock() {
        return Value::parse(
            R"({"ActivityId":31,"FieldId":8,"TemplateId":1,"IsOnRoster":1,"SignUpTime":"2026-04-29 00:00:00",
            "StartTime":"2026-05-01 00:00:00","EndTime":"2026-05-04 21:00:00","AwardEndTime":"2026-05-06 00:00:00",
            "OpenTime":["20:00:00","22:00:00"],"PersonRangeList":[[1,100]],"AlliesRangeList":[[1,3]],"RoyalRangeList":[[1,5]]})");
    }

    void loginToEvent(const char* otherBlocks = "{}") {
        const Value blocks = Value::parse(otherBlocks);
        // make and merge work on the caller's blocks, so otherBlocks may bring further fields for
        // the same tables.
        blocks.make("TbResources").set("Golds", 100);
        blocks.make("CrossSiegelordActivity").merge(eventBlock());
        // Half past nine in the evening lies within OpenTime, on the second day of the event.
        login(blocks, "2026-05-02 21:30:00");
        layMap();
    }

    void layMap() {
        using namespace SIEGE_LORD::TERRAIN_CFG;
        setTable("TcCrossSiegelordTerrain", R"([{"TerrainId":1,"TerrainSize":[2,2],"FreeTime":600},
            {"TerrainId":2,"TerrainSize":[3,2],"FreeTime":600,"NpcTeamId":4,"FirstOccupyScore":50,"Prestige":10},
            {"TerrainId":4,"TerrainSize":[2,1]},{"TerrainId":5,"TerrainSize":[1,1]},{"TerrainId":6},{"TerrainId":7}])");
        // Writes one entry per tile. Tiles of a building wider than one column share a DataRef to
        // the anchor, so all six of the fortress say 4:0. The width alone decides this, so a
        // building one column wide would get none.
        const auto lay = [](MapPoint anchor, int terrain, int width = 1, int height = 1) {
            for (int x = anchor.x; x < anchor.x + width; x++)
                for (int y = anchor.y; y < anchor.y + height; y++) {
                    const Value tile = {{"X", x}, {"Y", y}, {"TerrainId", terrain}, {"AreaId", x < 4 ? 1 : 2}};
                    if (width > 1) tile.set("DataRef", std::to_string(anchor.x) + ":" + std::to_string(anchor.y));
                    // The tiles are spread over tables of six columns each. The fortress is
                    // therefore split: columns 4 and 5 are in TcCrossSiegelordMap1, column 6 is in
                    // TcCrossSiegelordMap2, and x 148 falls into number 25.
                    dataMod()
                        .getTcData()
                        .make("TcCrossSiegelordMap" + std::to_string(x / 6 + 1))
                        .set("x" + std::to_string(x) + "y" + std::to_string(y), tile);
                }
        };
        // Besides the camp there are two wide fields outside the drawing, one of them far off at
        // 148,148.
        for (const MapPoint field : {camp, {3, 2}, {148, 148}}) lay(field, WIDE_FIELD);
        lay(road, NORMAL_RODE);
        lay(fortress, BUFF_BUILDING, 3, 2);
        lay(royalRoad, SENIOR_RODE);
        lay(city, CITY, 2, 2);
        // The camp's Owner is the SeatId of the same reply, which makes it the player's, while the
        // royal city has Owner 0.
        crossSiegeLordMod().takeReply(
            Value::parse(R"({"SeatId":1,"Royal":{"X":8,"Y":1,"Owner":0},"Strongholds":[{"X":2,"Y":0,"Owner":1}]})"));
    }

    // Its ministers have the ids from `firstId` on, and 1000 health at the most.
    static Value team(
        int teamId, MapPoint at, std::initializer_list<int> health = {1000, 1000, 1000, 1000, 1000}, int firstId = 1) {
        const Value members = Value::record({});
        for (const int left : health)
            members.set(members.size() + 1, Value::list({firstId + members.size(), 1, 100, 1000, left}));
        // Members are keyed from 1 and their ids run on from firstId: health {1000, 0} with
        // firstId 6 gives minister 6 under key 1 with 1000 left and minister 7 under key 2 with 0.
        return {{"TeamId", teamId}, {"X", at.x}, {"Y", at.y}, {"Ministers", members}};
    }
    // Replaces the whole list, so afterwards this is the one attacking team.
    static void setAttackTeam(const Value& attackers) { own().set("AtkTeams", Value::list({attackers})); }

    static Value tablesReply(const char* name, const char* rows) {
        return {{"Stat", 0}, {"CfgInfo", {{name, {{"Ver", "1"}, {"CfgData", Value::parse(rows)}}}}}};
    }
    void fetchTable(const char* name, const char* rows) {
        // The request has to be out before the answer, which is matched to it by the same number.
        serverTbDataMod().updateServerTbData(20258);
        answer(20258, tablesReply(name, rows));
    }

    Value refuse(int action) { return answer(action, {{"Stat", 1}, {"Info", "No"}}); }
    // Calling back on an empty vector is undefined, hence the check.
    std::string lastToast() const { return toasts().empty() ? "" : toasts().back(); }
    // The fallback differs from the empty text of lastToast, so a tip missing from the table
    // cannot pass as equal to no toast.
    static std::string tip(int number) { return siegeLord::text("TIPS", number).text("no such text"); }

    // The request's fields besides the two ids, which it must have.
    static testing::AssertionResult asks(const Value& sent, const char* fields) {
        if (sent["ActivityId"] != 31 || sent["FieldId"] != 8) return testing::AssertionFailure() << sent.json();
        // Setting an empty value removes the field. This alters the caller's request too, so the
        // ids cannot be read from it afterwards.
        for (const char* name : {"ActionId", "ActivityId", "FieldId"}) sent.set(name, {});
        return same(sent, fields);
    }

    static Value event() { return crossSiegeLordMod().getActivityData(); }
    static Value own() { return crossSiegeLordMod().getRoleData(); }
    static void setEvent(const char* fields) { crossSiegeLordMod().setActivityData(Value::parse(fields)); }
    static void setOwn(const char* fields) { crossSiegeLordMod().setRoleData(Value::parse(fields)); }
    static void take(const char* reply) { crossSiegeLordMod().takeReply(Value::parse(reply)); }
    static bool isRed(const char* key) { return crossSiegeLordMod().getSiegeRedPointStatus(key); }

    // Items are booked under 8, the FieldId of the event and not its ActivityId 31. held reads
    // under the same number unless told otherwise, although the field it fills is called
    // ActivityId.
    static void give(int itemId, int count) { itemMod().takeLeft(Value::list({eventItem, itemId, count}), 8); }
    static std::int64_t held(int itemId, int under = 8) {
        return itemMod().getCrossItemActivityNum({{"ActivityId", under}, {"ItemType", eventItem}, {"ItemId", itemId}});
    }
    static std::int64_t gold() { return roleMod().getResource("Golds"); }

    // One field of each entry: "3 1 2".
    static std::string column(const Value& entries, Key field) {
        std::string line;
        // An entry without the field shows as a dash, so its place in the line is kept.
        for (const Value& entry : entries.items()) line += (line.empty() ? "" : " ") + entry[field].text("-");
        return line;
    }

    int calls = 0;
    // Holds a pointer to the fixture, so it may be called only while the test object lives. One
    // counter serves every request it is given to.
    const Reply counted = [this](const Value&) { calls++; };
};
