// The memory behind the tutorials. The server keeps it as one text, which every save sends whole.
#pragma once
#include "modules/Module.h"
#include "modules/player/guide/GuideProgress.h"
#include "modules/player/guide/GuideTargets.h"

#include <deque>

class GuideMod : public Module, public GuideProgress, public GuideTargets {
public:
    void load();

    // The main tutorial goes on whatever the server says: `done` runs in every case.
    void updateNewbieGuide(const Value& id = {}, Callback<> done = {}, const Value& trackingId = {});
    void setCurNormalGuideId(const Value& id, const Value& version);
    void repairNewbieGuide();

    // Of `saved` and `refused`, one runs.
    void uodateDungeonGuide(const Value& id, Callback<> saved = {}, Callback<> refused = {});
    void updateMansionGuide(const Value& id, Callback<> saved = {}, Callback<> refused = {});
    void updateLingSmokePavilionGuide(const Value& id, Callback<> saved = {}, Callback<> refused = {});
    void updateAnniversaryCelebrationGuide(const Value& id, Callback<> saved = {}, Callback<> refused = {});
    void updateSceneGuide(const Value& step, const Value& scene, Callback<> saved = {}, Callback<> refused = {});
    void updateEquipRoomGuide(int slot, Callback<> saved = {}, Callback<> refused = {});
    void updateCrossFightGuide(int slot, Callback<> saved = {}, Callback<> refused = {});
    void updateLovePalaceFirstRecord(Callback<> saved = {}, Callback<> refused = {});
    void updateSeasonOpenCheckId(const Value& id);
    // These keep the step of one key alone.
    void updatePlayerRegressGuide(const Value& step, Key key, Callback<> saved = {}, Callback<> refused = {});
    void updateNaadamMySteryGuide(const Value& step, Key key, Callback<> saved = {}, Callback<> refused = {});
    void updateSeasonClothesPalaceId(const Value& step, Key key, Callback<> saved = {}, Callback<> refused = {});

    void setSceneGuideId(const Value& step, const Value& scene);    // goes with the next save
    void saveGuideOpt() const;                                      // a copy on this device

    // For developers
    void updateCheatNewbieGuide();     // all tutorials are finished
    void updateOneKeyNewbieGuide();    // the opening story is

private:
    using Change = Callback<const Value&>;    // of a record, in place
    struct Save {
        Change change;
        Reply saved;
        Callback<> refused;
    };
    void init() override;
    void logout() override;
    void trigger(const Value& sceneChange);

    void save(Change change, Callback<> saved = {}, Callback<> refused = {});
    void enqueue(Save next);
    void sendOldest();
    Save takeOldest();
    void replaceRecord(const Value& whole);

    // One is under way and the others wait, or else each would send a record without the other's change.
    std::deque<Save> saves;
    Life session;
    bool isUnreadable = false;    // the server's text, which a mere login must not overwrite

    Listener onLogin{[this](Value) {
        if (complete() && !isUnreadable) updateNewbieGuide();
    }};
    Listener onScene{[this](const Value& change) { trigger(change); }};
    Listener onHit{[this](const Value& hit) { handleGuideObj(hit); }};
};

inline GuideMod& guideMod() { return module<GuideMod>(); }
