// Which posters of the present recharge event are worth showing: those of prizes that the player lacks, once a login.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"

class TopUpPosterMod : public Module {
public:
    Value getTotalRecharge() const { return kept->event; }    // {AwardList: by tier, ActivityTime, TakeState}

    struct Poster {
        bool isDue;
        Value ids;
    };
    bool checkShowRechargeJoinBox() const;     // clothes
    Poster checkShowDoubletenthBox() const;    // heads, also those that the player has
    Poster checkShowHeadFramePopups() const;
    Poster checkShowExpressionPopups() const;
    Poster checkShowPalaceCostumePopups() const;    // also those of tiers that were taken
    Value getTopUpSkinTable() const;                // the ids of the costumes in tiers that are not reached yet
    Value dealTopUpSkin() const;                    // their rows, the finest first

    // A screen notes what it has shown; then the check answers false.
    void setRechargeTipsBoxFlag(bool shown) { setGetShowBoxFlag("show", shown); }
    void setShowDoubletenthBoxFlag(bool shown) { setGetShowBoxFlag("doubletenthFlag", shown); }
    // Unlike the others, true once it was shown.
    bool getShowDoubletenthBoxFlag() const { return wasShown("doubletenthFlag"); }
    void setHeadFrameShowPopups(bool shown) { setGetShowBoxFlag("showHeadFrame", shown); }
    bool checkShowFramePopups() const { return !wasShown("showHeadFrame"); }
    void setExpressionShowPopups(bool shown) { setGetShowBoxFlag("showExpression", shown); }
    bool checkExpressionPopups() const { return !wasShown("showExpression"); }
    bool getShowPalaceCostume() const { return !wasShown("showPalaceCostume"); }
    void setKingShowPopups(bool shown) { setGetShowBoxFlag("showKing", shown); }
    bool getKingShowPopups() const { return !wasShown("showKing"); }
    void setSkinShowPopups(bool shown) { setGetShowBoxFlag("showskin", shown); }
    bool checkShowSkinPopups() const { return !wasShown("showskin"); }
    void setHeadShowPopups(bool shown) { setGetShowBoxFlag("showhead", shown); }
    bool checkShowHeadPopups() const { return !wasShown("showhead"); }
    void setExclusiveShowPopups(bool shown) { setGetShowBoxFlag("skinExclusive", shown); }
    bool checkExclusiveShowSkinPopups() const { return !wasShown("skinExclusive"); }
    void setJointTipsBoxFlag(bool shown) { setGetShowBoxFlag("jointTips", shown); }
    bool checkShowCostumePostersJoinBox() const;    // never during a tutorial
    void setGetShowBoxFlag(Key poster, bool shown) { login.shownPosters.set(poster, shown); }
    bool wasShown(Key poster) const { return bool(login.shownPosters[poster]); }
    Value addGetIsHaveShow(const Value& id = {});    // adds the id, if any, to the set of things shown

private:
    struct Kept {
        Value event = Value::table();
    };
    struct Login {
        Value shownPosters = Value::table(), shownIds = Value::record({});
    };

    void init() override;
    Value allAwards() const;

    KeptForRole<Kept> kept;
    Login login;
};

inline TopUpPosterMod& topUpPosterMod() { return module<TopUpPosterMod>(); }
