// The cross-server channel is open while an event runs that joins servers. Which one that is, and the event of the
// player's team.
#pragma once
#include "modules/Module.h"

class ChatCrossMod : public Module {
public:
    // From the login's blocks or those of a sync, with its action.
    void updateCrossActivityData(const Value& blocks, const Value& action = {});
    // The event that started last: {ActivityId, ActivityType, StartTime, AwardEndTime, ServerIdList, crossType} and the
    // rest of its block. It stays after its end until another one runs. None if there was none.
    Value getCrossActivityTbData();
    bool judgeHaveCrossActivity(const Value& entry = {});    // it runs; without one, that event
    Value getCrossChatIds() const { return login.ids; }      // of all that run among its servers, the latest first

    void setCrossChessData(const Value& block);
    Value getCrossChessActivityId() const { return login.chess["ActivityId"]; }
    bool haveJoinTeam() const;

private:
    struct Login {
        Value current, chess;
        Value ids = Value::table(), byType = Value::table();
    };

    void init() override;

    Login login;
};

inline ChatCrossMod& chatCrossMod() { return module<ChatCrossMod>(); }
