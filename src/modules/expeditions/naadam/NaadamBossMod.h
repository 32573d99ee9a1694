// The bosses that the prestige of all servers summons, one after another.
#pragma once
#include "modules/expeditions/naadam/NaadamSubject.h"

class NaadamBossMod : public NaadamSubject {
public:
    // Records. An update merges field by field.
    Value getBossInfo() const { return login->boss; }
    Value getBossRankInfo() const { return login->ranking; }
    Value getPrestigeInfo() const { return login->prestige; }
    Value getBossCleanTime() const { return kept->cleanTimes; }
    void updateBigBossInfo(const Value& summary);    // of boss and secret place together
    void updateBossInfo(const Value& changes);
    void updateBossRankInfo(const Value& changes);
    void updatePrestigeInfo(const Value& changes);
    void updateBossCleanTime(const Value& seconds) { kept->cleanTimes = seconds; }
    void replaceBoss(const Value& summary);    // nothing stays of the last one and its secret place
    void replacePrestige(const Value& prestige);

    // Stages
    enum CleanTime { bossTally = 1, secretPreparation, secretTally, secretResult };
    std::string after(const Value& moment, CleanTime stretch) const;
    std::optional<StageWindow> getBossCurrentWindow() const;
    NaadamMod::Stage getBossCurrentStage() const;
    std::string getBossCurrentRemain() const;

    static Value getBossCfg(const Value& bossId);
    std::int64_t getProgressCurCrossPrestige() const;
    Value getNextBossInfo() const;
    static Value getNeedVitOnAttackBoss(std::int64_t attacks, const Value& consumeType);
    bool checkShowAttackingBossPopup() const;    // the attacks of the first price are used up

    Value getNeededPrestige() const;    // to meet the boss, and to enter the secret place
    // Whether the player has that much.
    bool checkBossPrestigeLimit() const { return getNeededPrestige().number() <= role()["PrestigeValue"].number(); }
    void enterBossScene(Reply entered = {});
    void getBossSceneData(Reply done);
    void fightBoss(Reply done);
    void receiveEndingAward();    // of bosses and secret places alike

    void getNaadamBossBoardData(Reply done);
    void setBossRankAwardData(const Value& reply);
    Value getBossRankAwardData() const { return kept->rankAward; }
    Value getBossAwardStatus() const { return kept->awardStatus; }
    void clearBossAwardStatus() { kept->awardStatus = false; }

    bool getNaadamBossGuideFlag() const { return login->isGuiding; }
    void setNaadamBossGuideFlag(bool isGuiding);
    // True while the player has yet to look at the present fight.
    bool getEnterBossScene() const { return login->isUnseen; }
    void setEnterBossScene(bool isUnseen) { login->isUnseen = isUnseen; }

private:
    void init() override { login.clear(); }

    struct Login {
        Value boss, ranking, prestige;
        bool isGuiding = false, isUnseen = true;
    };
    struct Kept {
        Value cleanTimes, awardStatus, rankAward = Value::table();
    };
    KeptForEvent<Login> login{*this};
    KeptForEvent<Kept> kept{*this};
};

inline NaadamBossMod& naadamBossMod() { return module<NaadamBossMod>(); }
