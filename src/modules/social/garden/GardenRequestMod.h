// What the player does in the garden's tea contest.
#pragma once
#include "modules/Module.h"

class GardenRequestMod : public Module {
public:
    enum Request { restoreConsort = 15003 };

    void askGardenData(Callback<> done);    // not while the garden is locked
    void updateGardenData();                // in the background, and silent if it fails
    void getTableData(const Value& tableId, Reply done);

    // `seatCount`: how many the player saw at the table.
    void enterTeaFight(const Value& table, const Value& consortId, const Value& points, int seatCount, Reply done);
    void recoverFightConcubine(const Value& consortId, Reply done);

    // Results. Their awards are saved; a result gets its `AddScore`, and allies among the seats their `AllianceFlag`.
    void getFightRecord(const Value& tableId, Reply done, const Value& isAnnouncement = {});
    void oneKeyRecordView(Reply done);

    // The first two give the list of announcements.
    void getFightRecordList(const Value& tableId, Callback<Value> done);
    void getSelfFightRecordList(Callback<Value> done);
    void getGardenLeaderboardData(Reply done) { send(15007, {}, done); }
};

inline GardenRequestMod& gardenRequestMod() { return module<GardenRequestMod>(); }
