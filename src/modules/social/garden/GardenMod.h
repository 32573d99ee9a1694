// The tea contest of the imperial garden: numbered tables, at each of which one contest follows another.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"
#include "modules/timed/KeptForDay.h"

class GardenMod : public Module {
public:
    void openGarden(const Value& data);      // until this has run in a login, updates are ignored
    void updateGarden(const Value& data);    // the lists that it has replace those that are held
    Life sinceUpdate;                        // of what an update makes outdated

    // When it is open
    static bool checkCanEnterGarden();    // tells why not
    static bool checkGardenAlreadyOpen();
    bool checkAcitvityOpen() const;
    Value getActivityStartTime() const { return login.times["StartTime"]; }
    Value getActivityEndTime() const { return login.times["EndTime"]; }

    // The player's consorts. One who has competed may be recovered once, to be sent again.
    bool checkConcubineInCompete(const Value& id) const { return isIn("CompeteConcubineList", id); }
    bool checkConcubineCanDispatch(const Value& id) const;
    bool checkConcubineCanRecover(const Value& id) const;
    static Value getTitledConcubines();            // those whose title lets them take part
    bool checkHaveNotDispatchConcubine() const;    // true if one can still be sent
    bool checkHasCanUseConcubine() const;

    // Tables {Id: of its contest, TableNum, EndTime, IsFinished}. Looking one up brings it up to date: it shows the
    // player's own contest until the result was seen, and gets `ConcubineSeat`, its seats by their numbers.
    Value getGardenTableList() const { return tableOr(login.tables); }
    int getTotalTableNum() const { return getGardenTableList().size(); }
    Value getTableInfoWithTableNum(const Value& number);
    Value getTableInfoWithTableId(const Value& id);
    void updateTableInfoWithTableId(const Value& id, const Value& fields);
    static int getPlayerNumInTable(const Value& table) { return table["ConcubineSeat"].size(); }
    int getTablePlayerNumWithIndex(const Value& number) {
        return getPlayerNumInTable(getTableInfoWithTableNum(number));
    }
    bool checkSelfInTable(const Value& number);
    bool checkCanGetFightAward();
    Value getTableWinnerAwardList(const Value& number);

    // Seats
    Value getConcubineSeatInRoleImperialGardenAll(const Value& tableId) const;
    struct OwnContest {
        Value seats, tableId;    // none if the player has none at that table
    };
    OwnContest getConcubineSeatInRoleImperialGardenSelf(const Value& tableNum) const;
    static Value fightInfoConvertToSeatInfo(const Value& entry);

    // Scoring
    static constexpr int getSeatNum() { return 5; }
    static constexpr double getTitlePercent() { return 0.1; }
    static double getAlliancePercent();
    static Value getGardenRankScoreCfg(const Value& rank);
    static std::int64_t getGardenScore();
    static void addGardenScore(const Value& amount);

private:
    struct Login {
        Value times;
        Value tables;
        KeptForDay<Value> consorts;    // what the player's do
    };
    struct Kept {
        Value lists = Value::table();    // seats and champions' awards: of the player's contests, and of all
    };

    void init() override { login = {}; }
    bool isIn(const char* list, const Value& id) const;
    void prepare(const Value& table) const;
    Value ownSeats(const Value& table) const;
    bool hasUnreadSeat(const Value& table) const;

    Login login;
    KeptForRole<Kept> kept;
};

inline GardenMod& gardenMod() { return module<GardenMod>(); }
