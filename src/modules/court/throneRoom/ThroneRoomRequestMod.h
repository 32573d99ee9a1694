// What the player asks of the server in the throne room. The server decides every amount; the callbacks run only when
// it agreed.
#pragma once
#include "engine/Callback.h"
#include "modules/court/throneRoom/ThroneRoomMod.h"

class ThroneRoomRequestMod : public Module {
public:
    enum Request { hastenAll = 11206 };

    void setThroneRoomData(Reply done = {}, Reply failed = {});

    // A levy also tells what each of its rounds brought, in their order.
    using Levied = Callback<Value, Value>;    // the reply and the rounds
    void oneTimesCollect(TaxKind kind, Levied done = {});
    void allTimesCollect(TaxKind kind, Levied done = {});
    // Of every kind, each of which calls `levied`, and the training of the alliance's soldiers
    void newAllTimesCollect(Callback<Value> levied = {}, Reply trained = {});
    void speedUp(TaxKind kind, std::int64_t itemCount, Reply done = {});
    void allSpeedUp(Reply done = {});
    void taxtationQuery(TaxKind kind, Reply done = {});

    void storeLevelUp(const std::string& store, const Value& byItem, Reply done = {});
    void commentSeal(Reply done = {});
    void trainSoldiers(Reply done = {});
    void getAllianceHelp(Reply done = {});

    void oneKeyCollectShowGod(std::int64_t times);

private:
    void playGodShow(std::int64_t times);
};

inline ThroneRoomRequestMod& throneRoomRequestMod() { return module<ThroneRoomRequestMod>(); }
