// The rankings of a `DailyEvent`, of players and of alliances, and their awards.
#pragma once
#include "modules/timed/DailySubject.h"

// The rows of a personal ranking as {name, score, server, role; SmallHeadId}, in whichever form the server sent them.
Value personRankRows(const Value& rows);

class EventRanks : public DailySubject {
public:
    static constexpr int personal = 1;    // every other rank type is that of the alliances

    // For the rank-award popup: the personal page, that of the alliances and, if the event has one, the final award.
    Value getRankBoardDetails();
    Value getRankBtnRed() const;
    Value allianceRows() const { return role()[setup.alliance.rows]; }
    Value allianceRank() const { return role()[setup.alliance.rank]; }

    virtual void getRankList(int rankType, Reply done = {});    // into the role record
    void getRankListAward(int rankType, Reply done = {});
    void getFinalAward(Reply done = {});

protected:
    // What the records call the things of the alliances' ranking.
    struct AllianceFields {
        const char *rank = "AlliesRank", *rows = "AlliesRankList", *claimed = "IsGetAlliesAward",
                   *red = "AlliesRankRed", *ranges = "AlliesRangeList", *leaderAwards = "AlliesLeaderAwardList",
                   *memberAwards = "AlliesMemberAwardList";
    };
    struct Setup {
        const char* redChanged;                           // the event that tells of it
        int listAction, awardAction, finalAwardAction;    // 0: there is no final award
        const char* score;                                // the field of the role record that the final award goes by
        AllianceFields alliance;
    };
    EventRanks(DailyEvent& ofEvent, Setup how) : DailySubject(ofEvent), setup(how) {}

    virtual double scoreOf(const Value& row) const { return row[2].number(); }    // in the measure of `score`

private:
    Value rankPage(Value ranking, const Value& claim) const;
    Value finalPage();
    void noteClaim(const char* claimed, const char* red) const;

    const Setup setup;
};
