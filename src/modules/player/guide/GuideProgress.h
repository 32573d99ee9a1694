// How far the player is in each tutorial. Every one begins at step 1.
#pragma once
#include "value/value.h"

#include <string>

class GuideProgress {
public:
    Value getCurNormalGuideId() const { return step(record["normal"]["id"]); }    // the main tutorial
    Value getCurNormalGuideVersion() const { return record["normal"]["guideVersion"]; }
    Value getCurDungeonGuideId() const { return step(record["dungeon"]["id"]); }
    Value getCurMansionGuideId() const { return step(record["mansion"]["id"]); }
    Value getCurLingSmokePavilionGuideId() const { return step(record["lingSmokePavilion"]["id"]); }
    Value getAnniversaryCelebrationId() const { return step(record["anniversaryCelebration"]["id"]); }
    Value getCurSeasonOpenCheckId() const { return step(record["seasonOpenCheckId"]); }
    // A step, or a feature's own text.
    Value getSceneGuideId(Key scene) const { return step(record["scene"][scene]); }
    Value getCurPlayerRegressId(Key key) const { return step(record["playerRegress"][key]); }
    Value getCurNaadamMySteryId(Key key) const { return step(record["naadamMyStery"][key]); }
    Value getCurSeasonClothesPalaceId(Key key) const { return step(record["seasonClothesPalace"][key]); }

    // None until it is finished.
    Value getEquipRoomGuide(int slot) const { return record["equipRoom"][slot]; }
    Value getCrossFightGuide(int slot) const { return record["crossFight"][slot]; }
    Value getLovePalaceFirstRecord() const { return record["lovePalaceFirst"]; }

    bool canShowReincarnationGuide() const;

    // The main tutorial that this edition and this role play.
    struct MainTutorial {
        std::string version;
        Value finalId;    // none if the edition names none
    };
    static MainTutorial getNormalIdMax();

protected:
    // Each tells whether the server has to hear of what it changed.
    bool complete();    // after a login
    bool skipMainTutorialIfPassed();

    Value record = Value::table();

private:
    static Value step(const Value& stored) { return stored ? stored : 1; }
    void addMissingSections();
    bool skipReincarnationIfPassed();
};
