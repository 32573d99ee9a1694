// The hub of the timed recruitments. The recruiting itself is done by the ministers' and the consorts' modules.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"

class RecruitMod : public Module {
public:
    // `opened` runs before anything is stored, so that the cards it builds hear of their contents.
    void enterRecruit(Reply opened);
    // Cards {true, kind, ConfigData, EndTime}; none before the hub was entered
    Value getEmperorActivityData() const;
    Value getConcubineActivityData() const;
    bool judgeActivityOpen() const;

    // How often the player has recruited in an activity. A count that is not known is asked for.
    Value getCumulativeRecruiting(const Value& cfgId);
    Value getRecruitCount(const Value& cfgId) const { return kept->counts[cfgId]; }    // none while it is not known
    void enterOwlRecruit(const Value& cfgId, Reply done = {});
    void cleanCumulativeData() { kept->counts = Value::table(); }

    // The ranking that was asked for last
    void updateHistoryRecruit(const Value& cfgId, Reply done = {});
    Value getRecruitSelfRank() const { return kept->ranking["Rank"]; }
    Value getRecruitRanData() const { return kept->ranking["RankData"]; }
    Value getRecruitSelfScore() const { return kept->ranking["Score"]; }
    void updateRecruitOtherInfoData(const Value& cfgId, const Value& otherRid, const Value& otherServerId,
        const Value& ministerRankType, Reply done = {});

private:
    void takeActivities(const Value& reply);

    struct Kept {
        Value ofMinisters, ofConsorts, counts = Value::table(), ranking;
    };
    KeptForRole<Kept> kept;
};

inline RecruitMod& recruitMod() { return module<RecruitMod>(); }
