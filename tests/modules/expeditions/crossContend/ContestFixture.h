// The academy contest at noon of its first day. An academy of type 1 gives 10 wisdom for 5 patience every ten minutes.
#pragma once
#include "DailyEventFixture.h"
#include "modules/expeditions/crossContend/ContendMapMod.h"
#include "modules/expeditions/crossContend/ContendMinisterMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/updateTask/UpdateTaskMod.h"
#include "tools/lists.h"

// Gives the contest tests a logged-in player, small tables and short ways to the shared data. A
// test calls loginWith, or beginStudy which includes it, before anything else, since both lay down
// the data that take and the getters work on.
class ContestFixture : public DailyEventFixture {
protected:
    void loginWith(const char* fields = "{}", const char* ministers = "[]") {
        const Value contest = block();
        contest.merge(Value::parse(R"({"RefreshTimePerDay":["05:00:00"],"RefreshConfig":{}})"));
        // The given fields are merged last, so a test can override the defaults above, such as the
        // refresh at 05:00.
        contest.merge(Value::parse(fields));
        login({{"CrossContendActivity", contest}, {"TbResources", {{"Golds", 100}, {"Silvers", 0}}},
            {"TbRole", {{"RoleGuid", role}, {"RoleLv", 15}}}, {"TbMinister", Value::parse(ministers)}});
        setTable("TcCrossContendAcademy",
            R"([{"AcademyType":1,"WisdomOutput":10,"SettlementInterval":600,"ItemPatienceCost":5}])");
        setTable("TcCrossContendRelive",
            R"([{"Deaths":1,"ReliveCD":60,"CostGold":100},{"Deaths":2,"ReliveCD":600,"CostGold":200}])");
        // Each key spells out its own X and Y. The three points of type 1 carry the ids 5, 6 and 7
        // that the tests view as academies.
        setTable("TcContendMap", R"({"x2y3":{"X":2,"Y":3,"Type":1,"Id":5},"x5y5":{"X":5,"Y":5,"Type":1,"Id":6},
            "x6y0":{"X":6,"Y":0,"Type":1,"Id":7},"x1y1":{"X":1,"Y":1,"Type":4,"Id":1}})");
    }

    // Minister 1 has studied in academy 5 for a quarter of an hour, and his patience lasts until 13:25.
    void beginStudy() {
        // Logging in again lets a loop call this for every turn and start from the same state.
        loginWith();
        take(R"({"AcademySelf":{"AcademyType":1,"AcademyId":5,"Wisdom":100},
            "RoleData":{"OccupantTime":"2026-05-01 11:45:00","Patience":50,"Wisdom":1000,"MinisterList":[1]},
            "AllMinisterData":[{"MinisterCfgId":1,"State":1,"HP":9,"MaxHP":9},{"MinisterCfgId":2,"State":1,"MaxHP":5}]})");
    }

    // Stores a reply directly, without a request, so none of the handling tied to a request takes
    // place.
    static void take(const char* reply) { crossContendMod().updateData(Value::parse(reply)); }
    void sync(const Value& contest) {
        // The request has to be sent first, for answer needs one to reply to.
        updateTaskMod().compulsorySyncGameData(15306);
        answer(15306, {{"Stat", 0}, {"ActionId", 15306}, {"CrossContendActivity", contest}});
    }

    // The getters hand out the live data: a set on the returned Value changes what the modules
    // see.
    static Value own() { return crossContendMod().getCrossContendtRoleDate(); }
    static Value fighter() { return crossContendMod().getFightRoleData(); }
    static Value ownAcademy() { return crossContendMod().getCrossContendAcademySelfDate(); }
    static Value minister(int id) {
        return findById(contendMinisterMod().getCrossContendMinisterDate(), "MinisterCfgId", id);
    }
    static std::int64_t silver() { return roleMod().getResource("Silvers"); }
    static std::int64_t gold() { return roleMod().getResource("Golds"); }

    int calls = 0;
    // Counts the callbacks that arrive. GoogleTest builds a new fixture for each test, but a loop
    // inside a test has to reset calls itself.
    const Callback<> count = [this] { calls++; };
};
