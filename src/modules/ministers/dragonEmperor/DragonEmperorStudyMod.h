// The study seats: ordinary ministers study there for growth and skill points, each seat and each minister a few times a
// day. The times are counted anew after midnight.
#pragma once
#include "engine/Callback.h"
#include "modules/Module.h"

class DragonEmperorStudyMod : public Module {
public:
    Value getDragonEmperorStudySeats() const;
    // The first that has this id or this minister
    Value getDragonEmperorStudySeats(const Value& seatId, const Value& ministerId = {}) const;
    // Who studied there last, by seat
    Value getDragonEmperorLastStudySeatDict() const;
    // True if the minister is among them; otherwise who it was on the seat, none if nobody
    Value getDragonEmperorLastStudySeatDict(const Value& seatId, const Value& ministerId = {}) const;
    void updateDragonEmperorStudySeats(const Value& seats);    // those that are known

    void resetSeatStudyTimes();
    void resetTbMinisterStudyTimes();

    bool checkCurrentCanTakeStudyAward() const;    // somebody has finished
    std::int64_t lengthOfStudy() const;            // in seconds
    std::int64_t endOfStudy(const Value& startTime) const;
    bool canStudy(const Value& minister) const;    // he is no dragon emperor, is free, and has a lesson left today
    bool hasTimesLeft(const Value& seat) const;
    // Whom to send where, {seat: minister}: back to the last seat if it can be, then the most able first
    Value getOneKeyToDragonEmperorStudyMinisterDict() const;

    // Gives the ministers their points and saves the other awards. The list to be shown has one entry for each thing.
    Value updateMinisterGrowthAndSkillPointAWard(const Value& awards);
    // The same for a reply with several seats: each entry gets its `tAwardList`.
    void takeSeatAwards(const Value& entries, const Value& points);

    // Requests. A refusal is a toast, after which nobody is called back.
    void enterDragonEmperorStudyDialog(Reply done = {});
    void toDragonEmperorStudy(const Value& ministerIdDict, Reply done = {});
    void getDragonEmperorStudyAward(const Value& seatId, const Value& ministerId, Reply done = {});
    void onKeyGetDragonEmperorStudyAward(Reply done = {});    // of all who have finished
};

inline DragonEmperorStudyMod& dragonEmperorStudyMod() { return module<DragonEmperorStudyMod>(); }
