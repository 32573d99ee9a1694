// What the conquest gives for ranks, for time in the royal city, and on its pass.
#pragma once
#include "modules/expeditions/crossSiegeLord/Subject.h"
#include "modules/timed/passCard.h"

class SiegeLordAwardMod : public siegeLord::Subject {
public:
    enum RankType { personal = 1, alliance, royal };
    void getSiegeLordRankListData(const Value& request, Reply done = {});    // {RankType, StartIndex, GetNum}
    void getRankListAward(int rankType, Reply done = {});
    void requestJoinList(Reply done) { send(20257, {}, std::move(done)); }

    // For the rank-award popup. The final award judges the scores of the list that was fetched last.
    enum class Page { personal = 1, alliance, final };
    Value getRankAwardData(Page kind) const;
    bool isFinalAwardRed() const;
    void getCrossSiegeLordFinaltAward(Reply done = {});

    // The day's stages in the royal city, each named by its `Time`
    void getSiegeLordRankStageListData(Reply done = {});
    void getLordStageAward(const Value& time, Reply done = {});
    int canGetAchievenIndex(const Value& royalTime, const Value& score) const;    // how many are earned
    static Value canGetAchieveCityIndex(const Value& royalTime);                  // the next `Time`
    void updateRoyalAward();

    // The pass. Asking for it takes the special track from a player who is not on the roster.
    static PassUnlocks passUnlocks();
    static Value passRows();
    Value getActiveFuncData(const Value& rows = {}) const;
    bool getSiegeLordSpecialType() const;    // the special track is open
    static Value getPassCardAward();         // all that it gives
    bool isPassRed() const;
    // The awards are saved, and stand together in the reply's `AwardList` for the screen to show.
    void requestActiveAward(const Value& stageId, Reply done = {}) {
        claimPass(20252, {{"StageId", stageId}}, std::move(done));
    }
    void onekeyRequestActiveAward(Reply done = {}) { claimPass(20253, {}, std::move(done)); }

private:
    static Value boughtTrack();
    void claimPass(int action, Value fields, Reply done);
};

inline SiegeLordAwardMod& siegeLordAwardMod() { return module<SiegeLordAwardMod>(); }
