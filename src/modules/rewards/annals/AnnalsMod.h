// The hall of saints and kings. A saint has won a kind of cross-server event, a king holds one of four titles at court.
#pragma once
#include "engine/display/geometry.h"
#include "modules/KeptForRole.h"
#include "modules/Module.h"

#include <optional>

class AnnalsMod : public Module {
public:
    void getKingSceneData(Reply done);
    enum Annal { saints = 1, kings };
    void enterKingScene(bool gotoFlag = false);    // the kings are shown with the flag, and where there is no saint

    // The player in the hall {IsAsk, CanWorship, WorshipCount, NeedItemList, MonarchShowRed}
    Value getTRoleData() const { return kept->role; }
    void updateTRoleData(const Value& changes);
    bool getSaintHonorRed() const { return kept->isHonourRed; }

    // Saints: entries {activity type, {SaintRid, SaintNickName, LatestSaint}}, of the events that crown one
    Value getCurrentSaintList() const { return kept->saints; }
    void updateCurrentSaintList(const Value& entries);
    Value getCrossSaintData(const Value& activityType) const;
    bool checkCrossSaintExist(const Value& activityType) const;
    bool checkAnySaintInKingScene() const;
    bool checkSelfSaintInKingScene() const;
    void worshipSaint(const Value& activityType, const Value& saintId, Reply done);
    void getSaintRankData(const Value& activityType, Reply done) {
        send(13512, {{"ActivityType", activityType}}, done);
    }
    static std::int64_t getCrossTitleId(const Value& activityType);
    static Value getCrossActivityConditionCfg(const Value& activityType = {});    // all rows, if none has the type

    // Kings {TitleId, HeadId, NickName}: a title that nobody holds has a record without a name
    Value getMonarchData() const { return kept->kings; }
    void updateMonarchData(const Value& records);
    Value getTitleKingData(const Value& titleId) const { return findRecord(kept->kings, {{"TitleId", titleId}}); }
    bool checkTitleKingExist(const Value& titleId) const { return bool(getTitleKingData(titleId)["NickName"]); }
    // The gold that it brings rises from beside `anchor`.
    void worshipKing(std::optional<Point> anchor, const Value& titleId, const Value& kingId, Reply done);
    void getKingRankData(const Value& titleId, Reply done) { send(13502, {{"TitleId", titleId}}, done); }

    // Awards for having been king
    void getKingAchievementData(Reply done) { send(13505, {}, done); }
    void getKingAchievementAward(const Value& stageId, Reply done);
    bool getKingAchievementRedStatus() const { return kept->role["MonarchShowRed"].integer() != 0; }
    static std::int64_t getKingAchievementGuardId(int index);

    // And for having been saint
    static bool getSageKingGloryStatus();    // whether they are switched on
    void getSageKingGloryData(Reply done) { send(13507, {}, done); }
    void getSageKingGloryAchievementAward(const Value& stageId, Reply done);
    static Value getDataTcSaintStageCfg();
    Value getSaintStageStatusData() const { return login.claimedStages; }
    std::int64_t getSaintCount() const { return login.saintCount; }
    void updateSaintStageStatusData(const Value& claimedStages);
    void updateSaintCount(const Value& count) { login.saintCount = count.integer(login.saintCount); }
    bool getSaintSageKingGlory() const;    // whether one can be claimed

private:
    struct Login {
        Value claimedStages = Value::table();
        std::int64_t saintCount = 0;
    };
    struct Kept {
        Value saints = Value::table(), kings = Value::table(), role = Value::table();
        bool isHonourRed = false;
    };

    void init() override { login = {}; }

    Login login;
    KeptForRole<Kept> kept;
};

inline AnnalsMod& annalsMod() { return module<AnnalsMod>(); }
