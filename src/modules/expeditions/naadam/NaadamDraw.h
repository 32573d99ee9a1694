// What the lottery and the mystery draw have alike: awards for the number of draws.
#pragma once
#include "modules/expeditions/naadam/NaadamSubject.h"

class NaadamDraw : public NaadamSubject {
public:
    enum Status { ahead, claimable, claimed };
    struct Milestones {
        Value rows;    // {Id, Achieve, AwardList, AwardSpecialShowList}
        Value count, claimedKeys;
        const char* key;    // the field of a row by which it is claimed
    };
    virtual Milestones milestones() const = 0;

    std::vector<Status> getTotalAwardStatus() const;
    int getAwardPopupsIndex() const;    // the row that is shown first
    struct Process {
        double proScale;
        Status getFlag;
        std::int64_t nextTarget;    // the last one when all are reached, and -1 without any
        bool operator==(const Process&) const = default;
    };
    Process getTotalProcess(const Value& count = {}) const;    // else by the player's own

    Value getAllAwardNum() const;    // the menu in the order of its ids
    // A list for each milestone, the special awards in front. They have a fourth element 1.
    Value getAllAwardAwardList() const;
    Value getEffectTurnAward(std::optional<int> limit = {}) const;

protected:
    virtual Value menu() const = 0;
    void claim(int action, const Value& index, const char* claimedField, Reply done);
    // Until the server has told the tables in this session, its own flag stands for the milestones.
    bool hasAward(bool knowsTables, int serverFlag) const;
};
