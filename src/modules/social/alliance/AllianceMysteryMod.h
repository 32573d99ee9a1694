// The mystery boss: an officer opens a level, members send their ministers one by one against its monsters and then
// against the boss, and when that falls each of them claims a box.
#pragma once
#include "engine/display/geometry.h"
#include "modules/KeptForRole.h"
#include "modules/Module.h"

#include <optional>

class AllianceMysteryMod : public Module {
public:
    static constexpr int boxWaits = 3;    // the `MysteryStatus` between `OPEN` and `OVER`

    void intoAllianceMystery(Reply done);
    void getMysteryData(const Value& level, Reply done);    // the record; it is fetched if only its summary is held
    void openAllianceMystery(const Value& level, const Value& way, Callback<> opened);
    // `gone` runs when somebody else has felled the target first. The minister has not fought then.
    void attackAllianceMystery(
        const Value& level, const Value& pointId, const Value& ministerId, Reply done, Callback<> gone = {});
    void recoverMinister(const Value& ministerId, Reply done);    // asks the player before the item is used
    void getMysteryAward(const Value& level, Point anchor, Reply done);
    void getMysteryDamageRank(const Value& level, Reply done) { send(13837, {{"MysteryLv", level}}, done); }

    Value getTbAllianceMystery() const { return kept->mysteries; }    // by level
    struct Progress {
        std::string text;
        double fraction;    // never 0, so that a bar can be scaled by it
    };
    std::optional<Progress> getMysteryProgressPercent(const Value& level) const;    // of the HP that are left
    bool canFightBoss(const Value& level, const Value& pointId) const;              // all other points have fallen
    std::int64_t getEndTime() const;            // of the period; now, if it is not known
    std::optional<bool> mysteryOpen() const;    // none while the end is not known

    void setMysteryFightMinister(const Value& ministerId);
    // The chosen one, else the next in the picker's order; false if none can fight.
    Value getCurMysteryFightMinister() const;
    bool canDispatch(const Value& ministerId) const;
    bool canRecover(const Value& ministerId) const;

private:
    struct Login {
        Value chosenMinister;
    };
    struct Kept {
        Value mysteries, spentMinisters = Value::table(), attacks = Value::table(), endTime;
    };

    void init() override { login = {}; }
    void keep(const Value& level, const Value& mystery);
    void announce(const Value& level) const;
    void lookForBoxes() const;
    void takeAttack(const Value& level, const Value& ministerId, const Value& reply);

    Login login;
    KeptForRole<Kept> kept;
};

inline AllianceMysteryMod& allianceMysteryMod() { return module<AllianceMysteryMod>(); }
