// The mystery draw, which takes an item. It draws from a jackpot, a list of slots whose first element is an award. In
// its new form there are several jackpots, and the player chooses one.
#pragma once
#include "modules/expeditions/naadam/NaadamDraw.h"

class NaadamMysteryMod : public NaadamDraw {
public:
    static constexpr int ticket = 79;

    static bool getNewMySteryFlag();
    Milestones milestones() const override;
    bool checkTheMysteryRed() const;

    // Fetches the tables unless they are held; then `done` runs at once, without a reply.
    void getMysteryAwardCfg(Reply done);
    void getMysteryDrawAward(int count, Reply done, Reply failed = {});
    void getMysteryTotalAward(const Value& index, Reply done) { claim(17322, index, "TurnAwardIndexList", done); }
    Value getTableNumCfg() const { return login->milestones; }

    // Jackpots. Core awards have a fourth element 1.
    Value getTurnIdCfg() const { return login->ids; }
    Value getNewTableMenuCfg() const { return login->jackpots; }
    Value getOldTableMenuCfg() const;                          // a list of the only jackpot
    Value getSingleTableMenuCfg(const Value& turnId) const;    // a list of that one, or none
    Value getTableMenuCfg(const Value& turnId) const;
    Value getChosenSlots() const;
    Value getCoreAwardList(const Value& turnId) const;
    bool getCoreAwardSpecialFlag(const Value& turnId) const;
    int getSingleDrawIndex(const Value& drawnAwards) const;    // the slot of the first of them, else 1
    // The first costumes that a jackpot can give; for an unknown one the lists of all.
    Value getTurnCfgCostumeInfo(const Value& turnId = {}) const;

    // The reply to a change does not name the jackpot: the caller notes it.
    static Value getNaadamJackpotId() { return role()["TurnCfgId"]; }
    static void setNaadamJackpotId(const Value& turnId);
    static bool getNotChooseTurnFlag() { return getNewMySteryFlag() && getNaadamJackpotId().integer() == 0; }
    static Value getNaadamChangeJackpotIdGoldNum();
    void getChangeTurnCfg(const Value& turnId, Reply done);

private:
    void init() override { login.clear(); }
    Value menu() const override { return login->menu; }
    void initTableMenuCfg();
    void initTurnCfgCostumeInfoList();
    int placeOf(const Value& turnId) const;

    struct Login {
        Value menu, milestones;
        Value ids = Value::table(), jackpots = Value::table(), costumes = Value::table();    // in the same order
        bool firstInMystery = false;
    };
    KeptForEvent<Login> login{*this};
};

inline NaadamMysteryMod& naadamMysteryMod() { return module<NaadamMysteryMod>(); }
