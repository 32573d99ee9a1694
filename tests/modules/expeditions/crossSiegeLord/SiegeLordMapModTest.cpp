/*
 * Checks the map of a conquest: which tiles form one terrain, what borders on the player's land,
 * what a tile offers, when the city opens, and the marks and overviews drawn on top. A terrain may
 * cover several tiles; its data is kept under its anchor, the smallest tile, while screens are
 * told of its head, the middle. Most mistakes here would come from mixing up the two, so many
 * tests start from a tile that is neither. Owners arrive in replies for the view, and the
 * questions about borders, protection and orders are answered from those.
 */
#include "modules/expeditions/crossSiegeLord/SiegeLordMapMod.h"

#include "ConquestTest.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordCityMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordMarkMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordMemoMod.h"
#include "modules/expeditions/crossSiegeLord/SiegeLordTileMod.h"

using SiegeLordMapModTest = ConquestTest;
using namespace SIEGE_LORD::TERRAIN_CFG;
using siegeLord::Head;

// The fortress covers 4 to 6 across and 0 to 1 down, six tiles with the anchor 4, 0. Its head is
// the mean of the edges, 5 and 0.5, which need not be a tile.
TEST_F(SiegeLordMapModTest, ATerrainIsFoundFromAnyOfItsTilesAcrossBands) {
    const SiegeLordMapMod& map = siegeLordMapMod();
    for (const MapPoint at : {fortress, {5, 1}, {6, 1}}) {
        EXPECT_EQ(map.getSiegeLordSomeTerrainMinPos(at), fortress);
        EXPECT_EQ(map.getCrossSiegeLordTerrainAllPoint(at).size(), 6);
        EXPECT_EQ(map.getHeadRealPosXY(at), (Head{5, 0.5}));
    }
    EXPECT_EQ(column(map.getCrossSiegeLordTerrainAllPoint({148, 148}), "X"), "148");
    // The city covers 8 to 9 and 1 to 2, so its centre falls between four tiles.
    EXPECT_EQ(map.getSiegeLordCityCenterPoint(), (Head{8.5, 1.5}));
    // A negative place, an empty one and one far outside all count as no terrain and border on
    // nothing.
    for (const MapPoint outside : {MapPoint{-1, 0}, {0, 0}, {2000000000, 0}}) {
        EXPECT_EQ(map.kindOf(outside), SiegeLordMapMod::TileKind::none);
        EXPECT_FALSE(map.getSiegeLordConnectedToLandFlag(outside));
    }
}

// A resource field covers the terrain drawn at its place, so tile 2, 2 stands alone. A row without
// ImgId takes the picture of the row before it: 0, 5 shows 3.
TEST_F(SiegeLordMapModTest, ResourceFieldsHideWhatLiesBelowAndInheritAPicture) {
    SiegeLordMapMod& map = siegeLordMapMod();
    fetchTable("TbCrossSiegelordMap", R"([{"X":2,"Y":2,"DataRef":"2:2","ImgId":3},{"X":0,"Y":5},{"X":1,"Y":5}])");
    map.dealSiegeLordMap();
    EXPECT_EQ(map.getCrossSiegeLordTerrainAllPoint({2, 2}).size(), 1);
    EXPECT_EQ(column(map.getCrossSiegeLordTerrainAllPoint({0, 5}), "PicId"), "3");
    // The new row joins the field at 2, 2 from the table before, which keeps its picture 3. With
    // no row before it in its own table, it starts from picture 1.
    fetchTable("TbCrossSiegelordMap", R"([{"X":3,"Y":2,"DataRef":"2:2"}])");
    map.dealSiegeLordMap();
    EXPECT_EQ(column(map.getCrossSiegeLordTerrainAllPoint({2, 2}), "PicId"), "3 1");
    EXPECT_EQ(map.getSiegeLordAreCfg({3, 2})["TerrainId"], RESOURCES);
    // The head of a resource field is the tile it refers to, not the middle, which would be 2.5.
    EXPECT_EQ(map.getHeadRealPosXY({3, 2}), (Head{2, 2}));
}

// Land counts as connected if one of its tiles shares a side with a tile the player owns. Owner 1
// is the player's side in these replies.
TEST_F(SiegeLordMapModTest, LandIsConnectedAlongASideOfAWholeTerrainButNotAtACorner) {
    const auto touching = [this](const char* states) {
        siegeLordTileMod().getMoveSiegeLordAreData(road);
        const Value sent = answer(20202, {{"Stat", 0}, {"PointStat", Value::parse(states)}});
        EXPECT_EQ(sent["Center"], "[3,0]");
        EXPECT_FALSE(sent["FieldId"]);
        std::string keys;
        for (const MapPoint at : {road, {6, 1}, royalRoad, city})
            if (siegeLordMapMod().getSiegeLordConnectedToLandFlag(at)) keys += at.key() + " ";
        return keys;
    };
    // The fortress reaches from 4 to 6, so the road at 3, 0 and the royal road at 7, 0 both touch
    // it, though only its anchor is named in the reply.
    EXPECT_EQ(touching(R"([{"X":4,"Y":0,"Owner":1}])"), "3_0 7_0 ");
    // Tile 3, 2 meets the fortress only at the corner of 4, 1, and that is not enough.
    EXPECT_EQ(touching(R"([{"X":3,"Y":2,"Owner":1},{"X":3,"Y":0,"Owner":2}])"), "");
    // The owner comes as text and must count like the number. The city at 8, 1 meets 7, 0 only at
    // a corner.
    EXPECT_EQ(touching(R"([{"X":7,"Y":0,"Owner":"1"}])"), "6_1 ");
}

// An owner is told of at the head, 5 and 0.5, even though the reply names the anchor. The last two
// names in the list must stay silent: counts are for open land, and a tile without an owner has no
// plot.
TEST_F(SiegeLordMapModTest, TheViewTellsOfOwnersAtTheHeadsAndOfCountsOnOpenLand) {
    const char *plot = "update_cross_siege_lord_are_plot_5_0.5", *time = "update_cross_siege_lord_free_time_5_0.5",
               *arrow = "update_cross_siege_lord_tag_plot_5_0.5", *tag = "update_cross_siege_lord_tag_3_0",
               *left = "update_cross_siege_lord_head_2_0", *came = "update_cross_siege_lord_head_3_0";
    Heard heard{plot, time, arrow, tag, left, came, "update_cross_siege_lord_tag_5_0.5",
        "update_cross_siege_lord_are_plot_3_0"};
    siegeLordMemoMod().setLocalSiegeLordShowHideAllianceData("choose_arrow_index", true, Value::list({6, 1}));
    setAttackTeam(team(1, road));
    setOwn(R"({"HeadX":2,"HeadY":0})");
    siegeLordTileMod().getMoveSiegeLordAreData(road);
    // The entry that is no table must be passed over without stopping the rest.
    agree(20202, R"({"PointStat":[{"X":4,"Y":0,"Owner":2},{"X":3,"Y":0,"Owner":0,"Me":1},"junk"]})");
    EXPECT_EQ(heard.take(), (Texts{time, plot, arrow, tag, tag, left, came}));
}

// Protection lasts ten minutes: taken at 21:20:01, the city is free again at 21:30:01, one second
// from now.
TEST_F(SiegeLordMapModTest, ProtectionIsAskedAtTheHeadEvenIfThatLiesBetweenTiles) {
    take(R"({"PointStat":[{"X":8,"Y":1,"LastOccupyTime":1,"LastOccupyTimeStr":"2026-05-02 21:20:01"},
        {"X":4,"Y":0,"LastOccupyTime":0,"LastOccupyTimeStr":"2026-05-02 21:29:00"}]})");
    const SiegeLordTileMod& tiles = siegeLordTileMod();
    EXPECT_EQ(tiles.getCrossSiegeLordFreeTime({8.5, 1.5}), dataMod().getNowTime() + 1);
    // Tile 9, 1 belongs to the city but is not its head, so it gives no time. Callers have to
    // convert first.
    EXPECT_FALSE(tiles.getCrossSiegeLordFreeTime({9, 1}));
    // LastOccupyTime 0 means never taken, whatever the text beside it says.
    EXPECT_FALSE(tiles.getCrossSiegeLordFreeTime({5, 0.5}));
    setNow("2026-05-02 21:30:01");
    EXPECT_FALSE(tiles.getCrossSiegeLordFreeTime({8.5, 1.5}));
}

// A tap on any tile of the city sends the anchor 8, 1. While the city is over, the owner in the
// reply is not noted; when it is vacant, the owner makes it held.
TEST_F(SiegeLordMapModTest, OpeningTheCitySendsItsAnchorAndNotesItsOwnerUnlessItIsClosed) {
    take(R"({"PointStat":[{"X":8,"Y":1,"Owner":1}]})");
    for (const auto status : {SiegeLordCityMod::over, SiegeLordCityMod::vacant}) {
        siegeLordCityMod().updateSiegeLordCityOpenStatus(status);
        siegeLordTileMod().getSiegeLordAreData({9, 2});
        EXPECT_TRUE(asks(
            agree(20215,
                R"({"PointInfo":{"X":8,"Y":1,"Owner":3,"Enemy":2,"DefTeamCount":4,"LastOccupyRoleInfo":{"CountryId":6}}})"),
            R"({"Point":"[8,1]","SeatId":1})"));
        EXPECT_EQ(bool(crossSiegeLordMod().getCfgData()["Royal"]["CountryId"]), status == SiegeLordCityMod::vacant);
    }
    EXPECT_EQ(siegeLordCityMod().getSiegeLordCityOpenStatus(), SiegeLordCityMod::held);
    // Only the owner is taken into the stored tile, replacing 1 with 3. The number of defenders
    // goes to the event.
    EXPECT_TRUE(same(siegeLordTileMod().getCrossSiegeLordPointData(city), R"({"X":8,"Y":1,"Owner":3})"));
    EXPECT_EQ(event()["DefTeamCount"], 4);
    EXPECT_EQ(siegeLordCityMod().getCrossSiegeLordCityOccupyTime(), 0) << "no time of its taking";

    siegeLordCityMod().getSiegeLordEnterCity();
    agree(20226, R"({"RoyalOccupyTime":100,"PointInfo":{"X":8,"Y":1,"LastOccupyTimeStr":"2026-05-02 21:29:00"}})");
    // The time held grows by the current stay: 100 seconds from before and 60 since 21:29:00.
    EXPECT_EQ(siegeLordCityMod().getCrossSiegeLordCityOccupyTime(), 160);
}

// Both the hour and the prestige are needed. The city is open from 21:00:00 up to and including
// 22:00:00, and one second later it is over, whatever the prestige.
TEST_F(SiegeLordMapModTest, TheCityOpensByItsHoursAndThePrestigeOfTheField) {
    using City = SiegeLordCityMod;
    setTable("ConfigEnvSet", R"({"CrossSiegelordRoyalOpenPrestige":100})");
    const struct {
        const char* now;
        int prestige, status, tip;
    } cases[] = {{"2026-05-02 20:59:59", 100, City::notYetOpen, 6}, {"2026-05-02 21:00:00", 100, City::vacant, 0},
        {"2026-05-02 22:00:00", 100, City::vacant, 0}, {"2026-05-02 22:00:00", 99, City::lacksPrestige, 6},
        {"2026-05-02 22:00:01", 99, City::over, 18}};
    for (const auto& one : cases) {
        setNow(one.now);
        event().set("TotalPrestige", one.prestige);
        siegeLordCityMod().initSiegeLordCityOpenStatus();
        EXPECT_EQ(siegeLordCityMod().getSiegeLordCityOpenStatus(), one.status) << one.now;
        // The royal road shares the city's tips, as it leads there, while an ordinary road has
        // none.
        EXPECT_EQ(siegeLordCityMod().crossSiegeLordCityPeriodTips(royalRoad), one.tip ? tip(one.tip) : "");
        EXPECT_EQ(siegeLordCityMod().crossSiegeLordCityPeriodTips(road), "");
    }
}

// The orders depend on who holds the tile, on the enemies standing there and on the terrain. A
// road with enemies offers only the attack on players, a building the attack on itself as well.
TEST_F(SiegeLordMapModTest, WhatATileOffersDependsOnOwnerTerrainAndEnemies) {
    using enum SiegeLordTileMod::Order;
    setAttackTeam(team(1, fortress));
    // The team is already fighting at 4, 0. This turns the last case from an attack into its
    // resumption.
    own()["AtkTeams"][1].set("AtkingNPC", "4:0:1");
    const struct {
        int terrain, enemies, owner;
        MapPoint at;
        std::vector<SiegeLordTileMod::Order> orders;
    } cases[] = {{NORMAL_RODE, 2, 2, road, {attackPlayers}}, {NORMAL_RODE, 0, 0, road, {attack}},
        {BUFF_BUILDING, 2, 2, road, {attackPlayers, attack}}, {BUFF_BUILDING, 0, 1, fortress, {garrison}},
        {CITY, 0, 1, city, {enterCity}}, {WIDE_FIELD, 0, 1, camp, {}}, {BUFF_BUILDING, 0, 2, fortress, {resumeAttack}}};
    for (const auto& one : cases)
        EXPECT_EQ(siegeLordTileMod().getSiegeLordAreInfo("m", one.terrain, one.enemies, one.owner, one.at), one.orders);
}

// A mark is stored only if the reply brings it back: c is added, d is not.
TEST_F(SiegeLordMapModTest, MarksAreSentAsTheyAreAndRemovedOneAtATime) {
    setOwn(R"({"PointTags":[{"X":5,"Y":1,"Name":"a"},{"X":3,"Y":0,"Name":"b"}]})");
    siegeLordMarkMod().getSiegeLordMarkData({5, 1}, "c");
    EXPECT_TRUE(asks(agree(20217, R"({"PointTag":{"X":5,"Y":1,"Name":"c"}})"), R"({"Point":"[5,1]","Name":"c"})"));
    siegeLordMarkMod().getSiegeLordMarkData({5, 1}, "d");
    agree(20217);
    // A mark is removed by place and name together, so a at the same tile stays.
    siegeLordMarkMod().getSiegeLordDeleteMarkData({5, 1}, "c");
    agree(20218);
    EXPECT_EQ(column(own()["PointTags"], "Name"), "a b");
    EXPECT_EQ(column(siegeLordMarkMod().getSiegeLordAreaMark(2), "X"), "5");
}

// Four ends are tried: a refusal, a bare answer, an agreement and a truce that lets no request
// out. The flag blocks the map while a request runs, so leaving it set would lock the player out.
TEST_F(SiegeLordMapModTest, TheSmallMapLeavesTheViewAloneAndFreesItsFlagHoweverItEnds) {
    const std::function<void()> ends[] = {[this] { refuse(20219); }, [this] { answer(20219); },
        [this] {
            agree(20219, R"({"PointStat":[{"X":3,"Y":0}],"BuildingPoints":[{"X":4,"Y":0,"Owner":2}]})");
            // Moving the clock past the battle prepares the next round, where the tip comes at
            // once; the order of the list therefore matters.
            setNow("2026-05-02 23:00:00");
        },
        [this] { EXPECT_EQ(lastToast(), tip(12)); }};
    for (const auto& end : ends) {
        own().set("showMapFlag", true);
        siegeLordMarkMod().getSiegeLordAlliesPointStatData(2);
        end();
        EXPECT_FALSE(own()["showMapFlag"]);
    }
    // The points of the overview must not slip into the view's own store, which holds only what
    // was loaded around the player.
    EXPECT_FALSE(siegeLordTileMod().getCrossSiegeLordPointData(road));
    EXPECT_EQ(siegeLordMarkMod().getCrossSiegeLordPointOwner({{"X", "4"}, {"Y", 0}})["Owner"], 2);
}

// The two building tiles share the DataRef 4:0 and are shown once, by the first of them.
// Strongholds without a DataRef count each on their own.
TEST_F(SiegeLordMapModTest, AnAreaShowsEachOfItsTerrainsOnce) {
    take(
        R"({"Royal":{"X":8,"Y":1,"AreaId":2,"DataRef":"8:1"},"Strongholds":[{"X":2,"Y":0,"AreaId":1},{"X":9,"Y":9,"AreaId":1}],
        "BuildingPoints":[{"X":4,"Y":0,"AreaId":2,"DataRef":"4:0"},{"X":5,"Y":0,"AreaId":2,"DataRef":"4:0"}]})");
    EXPECT_EQ(column(siegeLordMapMod().getCrossSiegeLordAreaShowPoint(2).second, "X"), "8 4");
    // Without an area all of them are listed: the city first, then buildings, then strongholds.
    EXPECT_EQ(column(siegeLordMapMod().getCrossSiegeLordAreaShowPoint().second, "X"), "8 4 2 9");
}
