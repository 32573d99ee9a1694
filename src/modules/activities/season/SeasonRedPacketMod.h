// The red packets of a season's celebration. A timed one is open to all until its end; a box has so many shares.
#pragma once
#include "modules/activities/season/SeasonSubject.h"

#include <optional>

class SeasonRedPacketMod : public SeasonSubject {
public:
    enum class Kind { timed = 1, box };

    void sendSeasonSendFireworksCelebra(const Value& redId, Reply done = {});
    void getSeasonSendFireworksCelebra(const Value& guid, const Value& redId, Reply done = {});    // opens one

    // What can be sent
    Value getSeasonCelebrationRedCfg() const;
    Value getSeasonCelebrationSubRedCfg(const Value& redId) const;
    bool getSeasonLimitTimeRedFlag(const Value& redId) const;
    std::int64_t getSeasonCelebrationSendRedLeftNum(const Value& row) const;

    // What was sent. The list that the celebration brought is ordered spent, opened, waiting, and the newest first; the
    // current one is that list with the last packet that came since.
    Value getSeasonRedList() const;
    Value getSeasonNewCelebrateRedList() const;
    bool getSeasonCelebrateLimitNumRedFlag(const Value& boxGuid) const;    // it is in the current list

    // Of one packet: whether the player has opened it here or in the chat, or as the server's lists tell
    bool getSeasonRedAwardStatus(const Value& guid, Kind kind) const;
    bool isOpened(const Value& guid) const;
    void setSeasonRedAwardStatus(const Value& guid, Kind kind) const;
    bool getSeasonRedTimeOutStatus(const Value& endTime) const;
    std::optional<std::int64_t> getSeasonRedLimitNumRedLeftNum(const Value& box) const;    // shares, if it has any
    void updateSeasonLimitNumRedReceivedRedBoxDict(const Value& openers, const Value& boxGuid) const;
    Value getSeasonCelebrationRedData(const Value& openers) const;    // as the chat's chests list theirs

    // Packets of others, as a chat message and as push 2801
    void handleSeasonRedPushData(const Value& push) const;
    void handleSeasonRedPush2801Data(const Value& push) const;

private:
    void add(const Value& redId, const Value& guid, const Value& endTime) const;
};

inline SeasonRedPacketMod& seasonRedPacketMod() { return module<SeasonRedPacketMod>(); }
