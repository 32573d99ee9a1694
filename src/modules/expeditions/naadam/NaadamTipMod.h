// Which of the festival's boxes the player does not want to see again: in this session, or today.
#pragma once
#include "modules/expeditions/naadam/NaadamSubject.h"

// Keeps two kinds of memory. The flags in naadamFlags start false and are cleared together by
// init; the dates behind setLocalCfgPopupsData and checkShowNaadamBox lie in the stored marks,
// which init does not touch. Apart from the invitation to join, this class only remembers the
// flags: the callers decide what a set flag suppresses.
class NaadamTipMod : public NaadamSubject {
public:
    bool getAttackConfirmBoxFlag() const { return naadamFlags->attackConfirmTipsFlag; }
    bool getNaadamBoxLookStatusFlag() const { return naadamFlags->boxLookStatusFlag; }
    bool getAgainAttackNpcFlag() const { return naadamFlags->againAttackNpcFlag; }
    bool getAgainAttackBossFlag() const { return naadamFlags->againAttackBossFlag; }
    void setAttackConfirmBoxFlag(bool flag) { naadamFlags->attackConfirmTipsFlag = flag; }
    void setNaadamBoxLookStatusFlag(bool flag) { naadamFlags->boxLookStatusFlag = flag; }
    void setAgainAttackNpcFlag(bool flag) { naadamFlags->againAttackNpcFlag = flag; }
    void setAgainAttackBossFlag(bool flag) { naadamFlags->againAttackBossFlag = flag; }

    // Of the draws. The first two count as set while a tutorial runs.
    bool getLoopAwardPopups() const;
    bool getMysteryAwardThisPopups() const;
    bool getTenTurnPopupsFlag() const { return naadamFlags->tenTurnPopupsFlag; }
    bool getLotteryAutoBoxFlag() const { return naadamFlags->lotteryAutoBoxFlag; }
    bool getMysteryAutoBoxFlag() const { return naadamFlags->mysteryAutoBoxFlag; }
    bool getMysteryTenPopupsFlag() const { return naadamFlags->mysteryTenPopupsFlag; }
    // While a tutorial runs, getLoopAwardPopups gives true even after false was set here; the
    // stored flag shows again once the tutorial is over.
    void setLoopAwardPopups(bool flag) { naadamFlags->loopAwardFlag = flag; }
    void setMysteryAwardThisPopups(bool flag) { naadamFlags->mysteryAwardThisFlag = flag; }
    void setTenTurnPopupsFlag(bool flag) { naadamFlags->tenTurnPopupsFlag = flag; }
    void setLotteryAutoBoxFlag(bool flag) { naadamFlags->lotteryAutoBoxFlag = flag; }
    void setMysteryAutoBoxFlag(bool flag) { naadamFlags->mysteryAutoBoxFlag = flag; }
    void setMysteryTenPopupsFlag(bool flag) { naadamFlags->mysteryTenPopupsFlag = flag; }

    // True stores today's date under the popup's name, false overwrites it with an empty value.
    // Each name has its own mark: hiding "Default" leaves the other popups as they were, so the
    // check must use the same name.
    void setLocalCfgPopupsData(bool isHiddenToday, const char* popup = "Default") const;
    bool checkShowNaadamBox(const char* popup = "Default") const;

    // The invitation to join is due during the day's hours, until its flag is set.
    static std::pair<std::int64_t, std::int64_t> calTodayOpenTime();
    // Needs a qualified player and a time within both the activity and today's hours. With hours
    // from 10:00 to 22:00 the box is not due at 09:00, even in the middle of the activity.
    bool checkShowNaadamJoinBox() const;
    void setNaadamTipsBoxFlag(bool flag) { naadamFlags->naadamJoinBoxFlag = flag; }

private:
    void init() override { naadamFlags.clear(); }

    // The empty braces make each flag begin as false, so no box is suppressed at the start.
    struct Flags {
        bool attackConfirmTipsFlag{}, boxLookStatusFlag{}, againAttackNpcFlag{}, againAttackBossFlag{};
        bool loopAwardFlag{}, mysteryAwardThisFlag{}, tenTurnPopupsFlag{}, lotteryAutoBoxFlag{}, mysteryAutoBoxFlag{};
        bool mysteryTenPopupsFlag{}, naadamJoinBoxFlag{};
    };
    KeptForEvent<Flags> naadamFlags{*this};
};

inline NaadamTipMod& naadamTipMod() { return module<NaadamTipMod>(); }
