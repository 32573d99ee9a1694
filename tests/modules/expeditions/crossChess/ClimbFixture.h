// A player within the climb at noon of its first day, on floor 1, where two guards (NPC 1) open the stairs.
#pragma once
#include "DailyEventFixture.h"
#include "modules/expeditions/crossChess/ChessEntryMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/updateTask/UpdateTaskMod.h"

class ClimbFixture : public DailyEventFixture {
protected:
    // The given fields are merged over a fresh event block, so they win over its defaults. The
    // tables are put in after the login.
    void loginWith(const char* fields = "{}") {
        const Value climb = block();
        climb.merge(Value::parse(fields));
        login({{"CrossChessActivity", climb}, {"TbResources", {{"Golds", 100}, {"Silvers", 0}}}});
        setTable("ConfigEnvSet", R"({"CrossChessDailyTime":["10:00:00","22:00:00"]})");
        setTable("TcCrossChessFloorCfg", R"([{"Floor":1},{"Floor":2,"NpcType":5,"NpcNum":2}])");
        setTable("TcCrossChessNpcCfg", R"([{"Id":1,"NpcType":5,"Name":"Guard"},{"Id":2,"NpcType":6},
            {"Id":11,"KillScore":80,"MarkAwardList":[[[3,1,1],[3,2,1]],[[3,3,1]]]}])");
    }

    // Logs in and enters the scene. The request must be out before 16550 is answered, and
    // ownFields come last so that they override the reply's floor and empty mark.
    void begin(const char* ownFields = "{}") {
        loginWith();
        chessEntryMod().getCrossChessSceneData({});
        agree(16550, R"({"ChessRoleInfo":{"ChessFloor":1,"MarkAffairId":""}})");
        crossChessMod().updateChessRoleInfo(Value::parse(ownFields));
    }

    // Puts an affair before the player the way a server reply would, taking the outer type from
    // the content so that both agree.
    static void find(const char* content) {
        const Value found = Value::parse(content);
        crossChessMod().applyChessReply(
            {{"AffairInfo", {{"AffairType", found["AffairType"]}, {"AffairContent", found}}}});
    }

    // Asks for a sync and answers it with this event block; an empty table means that the event is
    // gone.
    void sync(const Value& climb) {
        updateTaskMod().compulsorySyncGameData(15306);
        answer(15306, {{"Stat", 0}, {"ActionId", 15306}, {"CrossChessActivity", climb}});
    }

    static Value own() { return crossChessMod().getChessRoleInfoData(); }
    static std::int64_t silver() { return roleMod().getResource("Silvers"); }

    Value got;    // by the callback `keep`
    // Captures the fixture itself, so each reply overwrites the one before it in got.
    const Reply keep = [this](const Value& reply) { got = reply; };
};
