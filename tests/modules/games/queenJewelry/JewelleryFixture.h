// Both merging games, the server's own and the one across servers, with their tables and an account that can play.
#pragma once
#include "PayTest.h"
#include "modules/games/crossQueenJewelry/CrossQueenJewelryMod.h"
#include "modules/games/queenJewelry/QueenJewelryMod.h"

// The constructor logs in and then gives the same rows to the tables of both games, so one test
// can run on either. It doesn't open a board: a test calls enter first, which sends the game's
// opening request and answers it with scene.
class JewelleryFixture : public PayTest {
protected:
    // A place is named by column, then row, so 11 and 21 lie side by side in the top row. A slide
    // to the left merges the two and brings the score from 10 to 14; a slide up moves nothing.
    static constexpr const char* roleRecord =
        R"({"CurScore": 10, "ActiveValue": 5, "RandomSeed": 3, "ConcubineCfgId": 4,
        "GridData": {"11": 1, "21": 1}, "VitData": {"Remaining": 9}, "MergeRecordList": {"3": [5, 0]}})";
    static constexpr const char* crossBlock =
        R"({"ActivityId": "x1", "ActivityTime": ["2026-05-01 00:00:00", "2026-05-04 00:00:00"],
        "EndTime": "2026-05-03 00:00:00", "TimeRange": ["10:00:00", "22:00:00"], "FinalRank": 3, "ThemeId": 1,
        "FinalRange": [[1, 3], [4, 10]], "HasFinalAward": 0})";

    JewelleryFixture() {
        logIn();
        // Prop 4 is the one whose flag forbids a cheat to make it, which shows on prop 3, whose
        // own flag is set.
        const Value props = Value::table();
        for (int id = 1; id <= 10; id++)
            props.push({{"PropId", id}, {"Name", "P" + std::to_string(id)}, {"MergeScore", 2 * id}, {"ActiveValue", 1},
                {"IsCanCheatUpgrade", int(id != 4)}});
        for (const auto& tables : {jewellery::ofOwnServer.tables, jewellery::acrossServers.tables}) {
            setTable(tables.props, props.json().c_str());
            // With prop 1 alone in the one band, the seed matters for a new tile's place and not
            // for its kind.
            setTable(tables.bands, R"([{"BuildId": 1, "Score": 100, "PropRandomList": {"1": 1}}])");
            setTable(tables.thresholds, R"([{"Score": 50}])");
            setTable(tables.mergeAwards,
                R"([{"Num": 2}, {"Num": 5}, {}, {}, {}, {}, {}, {}, {"Num": 1}, {"Num": 2}, {"Num": 3}])");
            setTable(
                tables.stages, R"([{"StageId": 1, "ActivityScore": 5, "SpecialAwardList": [[3, 210, 1], [4, 2, 1]]},
                {"StageId": 2, "ActivityScore": 50, "SpecialAwardList": [[32, 10, 1], [301, 0, 5], [4, 2, 2]]}])");
        }
    }

    void logIn() {
        login({{"CrossQueenActivity", Value::parse(crossBlock)}, {"TbRole", {{"RoleLv", 15}}},
            {"TbTitle", Value::table()}, {"TbResources", {{"Silvers", 0}, {"Golds", 100}}},
            {"TbConcubine", Value::parse(R"([{"CfgId": 4, "IntimateLv": 2, "Intimate": 9}])")}});
    }
    // Parsed anew at each call, so what a game does to its record can't leak into the next scene.
    static Value scene() { return {{"Stat", 0}, {"RoleRecord", Value::parse(roleRecord)}}; }
    void enter(Jewellery& game = own()) {
        game.play.enter();
        answer(game.edition.firstAction, scene());
    }
    static QueenJewelryMod& own() { return queenJewelryMod(); }
    // The block is handed over just while the game has no props. Otherwise a later call would
    // bring event x1 back after a test has synced x2.
    static CrossQueenJewelryMod& cross() {
        if (crossQueenJewelryMod().props().size() == 0) crossQueenJewelryMod().syncQueenData(Value::parse(crossBlock));
        return crossQueenJewelryMod();
    }
    static Value vitality(const Jewellery& game = own()) { return game.getRoleRecord()["VitData"]["Remaining"]; }
    // The moves travel as JSON text inside the request, so they have to be parsed before they can
    // be counted.
    static int movesIn(const Value& sent) { return Value::parse(sent["MoveInfoList"].text()).size(); }
};
