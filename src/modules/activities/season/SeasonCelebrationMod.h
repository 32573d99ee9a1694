// The fireworks and the parade in honour of a season's king, and the chat that flies across them.
#pragma once
#include "modules/activities/season/SeasonSubject.h"

#include <optional>

class SeasonCelebrationMod : public SeasonSubject {
public:
    // Who may enter
    std::int64_t getCrossSeasonCelebrationLimit() const;    // the level
    // The level, if the player has not reached it
    std::optional<std::int64_t> getCrossSeasonCelebrateEnterQualification() const;
    bool getNotCrossSeasonCelebrateEnterQualificationTips() const;    // he lacks it, and was told so

    void getSeasonFireworksCelebrationData(Reply done = {});
    Value getSeasonCelebrateId() const { return activity()["CurrentCelebration"]["CelebrateId"]; }
    Value getSeasonCelebrateEndTime() const { return activity()["CurrentCelebration"]["EndTime"]; }
    bool getSeasonCelebrateEndFlag(bool ofEnteredSeason = false) const;    // else as the login and the sync tell it

    // The king and his parade
    Value getSeasonCelebrateKingGuid() const { return activity()["NationKingData"]["KingGuid"]; }
    bool getSeasonCelebrateHolerIsSelf() const;
    Value getSeasonParadeList(Key name) const;
    bool getSeasonShowParadeFlag() const;
    std::int64_t getSeasonParadeLastTime() const;

    // An award for coming, and one for watching
    Value getCrossSeasonCelebrateAward() const;
    void getSeasonFireworksCelebrateAward(Reply done = {});
    void getSeasonParadeAward(Reply done = {});
    void setSeasonCelebrateRed() const;
    bool getSeasonCelebrateItemEnoughFlag(const Value& costs) const;    // for the first of them

    // Chat messages wait until they can fly; the king's apart. The oldest is next, or none. Only the
    // newest hundred of each wait.
    void setSeasonCelebrateChatPushSwitch(bool isOn);
    void saveSeasonCelebrateChatPushData(const Value& message) { enqueue(login.ofGuests, message); }
    void saveSeasonCelebrateHolderChatPushData(const Value& message) { enqueue(login.ofKing, message); }
    Value getNextSeasonCelebrateChatData() { return login.ofGuests.remove(1); }
    Value getNextSeasonCelebrateHolderChatData() { return login.ofKing.remove(1); }

private:
    struct Login {
        Value ofGuests = Value::table(), ofKing = Value::table();
    };

    void init() override { login = {}; }
    static void enqueue(const Value& queue, const Value& message);
    void claim(int action, const Value& celebrateId, const char* status, Reply done);

    Login login;
};

inline SeasonCelebrationMod& seasonCelebrationMod() { return module<SeasonCelebrationMod>(); }
