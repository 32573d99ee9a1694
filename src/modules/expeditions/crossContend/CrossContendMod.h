// The academy contest: the records that the server keeps of it and of the player. Its requests are those of the
// Contend...Mod classes beside it, and its times are worked out in calendar.h.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/timed/EventModule.h"
#include "modules/timed/KeptForDay.h"
#include "modules/timed/phases.h"

namespace crossContend {
class Subject;

struct Records {
    Value role = Value::table(), fightRole = Value::table();
    Value ownAcademy = Value::table(), viewedAcademy = Value::table(), offlineAward = Value::table();
    Value academies = Value::table(), occupants = Value::table();    // of the part of the map that was asked for last
    Value passRows = Value::table(), studySteps = Value::table(), fightSteps = Value::table();
    Value personalRank = Value::table(), allianceRank = Value::table(), rankBuffs = Value::table();
    Value academyBuff, bookRed = false, posterFlag;
    std::int64_t wisdomToldAt = 0;    // what the player's academy has left; it sinks from then on

    void beginDay();
};
}

class CrossContendMod : public EventModule {
public:
    enum Ranking { personal = 1, alliance };
    static constexpr int activityType = 2008;

    Value eventId() const override { return activity["ActivityId"]; }
    Value getCrossContendActivity() const { return activity; }
    PlayTimes playTimes() const { return {activity, activity["OpenTime"]}; }
    void syncCrossContendData(const Value& block);    // replaces the record
    void updateCrossContendActivity(const Value& changes);

    void updateData(const Value& reply);    // the blocks that any reply may bring

    // What the hub asks. The contest exists before its start, too.
    bool checkActivityExist() const;
    bool checkActivityInApply() const;
    bool checkActivityInProgress() const;
    bool checkActivityInAward() const;

    Value getCrossContendtRoleDate() const { return records->role; }
    void updateCrossContendRoleDate(const Value& changes) { records->role.merge(changes); }
    void crossContendUpdateUiNums(bool isOpened);    // of every box of the contest
    bool hasOpenPopups() const { return records->role["uiPopupNum"].integer() > 0; }

    Value getFightRoleData() const { return records->fightRole; }
    void updateFightRoleData(const Value& changes) { records->fightRole.merge(changes); }
    void setCrossContendLastRecoverVitTime(const Value& remaining, const Value& time);    // none changes nothing

    Value getCrossContendAcademySelfDate() const { return records->ownAcademy; }    // empty while he studies nowhere
    void updateCrossContendAcademySelfDate(const Value& academy = {});
    std::int64_t wisdomToldAt() const { return records->wisdomToldAt; }
    Value getCrossContendAcademy() const { return records->viewedAcademy; }
    void updateCrossContendAcademy(const Value& changes) { records->viewedAcademy.merge(changes); }
    Value academies() const { return records->academies; }
    Value getCrossContendAcademyData(const Value& occupantId) const;
    Value getCrossContendOccupantDict(const Value& rid) const { return tableOr(records->occupants[rid.text()]); }

    // What a study that the server has ended brought, and why it ended
    Value getCrossContendOfflineAward() const { return records->offlineAward; }
    void updateCrossContendOfflineAward(const Value& award = {}) { records->offlineAward = tableOr(award); }

    Value getCrossContendRankListRankData(int ranking) const;
    void takeAllianceRank(const Value& standing);    // with the bonus of its rank
    Value getCrossContendRankBuff(const Value& rank) const;
    Value getCrossContendAcademyBuff() const { return records->academyBuff; }
    Value rankReds() const { return kept->rankReds; }    // by `Ranking`

private:
    friend class crossContend::Subject;
    struct Kept {
        Value rankReds = Value::table();
    };

    void init() override;
    void forgetEvent() override;
    void noteBlock(const Value& block);

    Value activity = Value::table(), lastId;
    KeptForDay<crossContend::Records> records{[this] { return activity["RefreshTimePerDay"][1]; }};
    KeptForRole<Kept> kept;
};

inline CrossContendMod& crossContendMod() { return module<CrossContendMod>(); }
