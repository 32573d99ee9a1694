// Players ask each other for pieces of the jigsaw, and give them.
#pragma once
#include "modules/games/jigsawPuzzle/JigsawPuzzleMod.h"
#include "modules/timed/EventSubject.h"
#include "modules/timed/KeptForEvent.h"

#include <set>

class JigsawGiftMod : public EventSubject<jigsawPuzzleMod> {
public:
    enum SeekType { ofAlliance = 1, ofFriend, ofPlayer };

    // Asking for the piece that is chosen
    static std::int64_t getSurplusTotalAskedCount();
    static bool isCanAskFor();    // not in the last half hour, which the player is told
    enum AskState { mayAsk = 1, hasAsked, noAsksLeft };
    static AskState getIsAskForFragment();
    Value getSeekHelpEntranceDate() const { return login->helpers; }
    std::pair<std::string, Value> getSeekHelpAllianceInfo() const;    // its name and id, "" without one
    Value getSeekHelpFriendlyNationData() const { return tableOr(login->helpers["FriendInfoDict"]); }
    void reqEntranceSeekHelp(Callback<> done = {});
    void reqSeekHelp(int seekType, const Value& senderRid, const Value& allianceId, Callback<> done = {});

    // What others gave waits in `FragmentSendRecord` until it is collected.
    static void writeHelpGetAwardData(const Value& message);
    void reqHelpGetFragment(const Value& changeId, Callback<> done = {});

    // Giving
    static std::int64_t getGiveResidueNum();
    enum GiveState { mayGive = 1, holdsNone, noGiftsLeft };
    static GiveState getGiveBackState(const Value& puzzleId, const Value& fragmentId);
    Value getGiveEntranceDate() const { return login->asks; }
    void setGiveDataClassify();
    Value getGiveEntranceTypeData(int tab = 1) const;    // 1 of friends, 2 of the alliance, 3 of other players
    void forgetAsks();                                   // the three lists and their dots
    void reqEntranceGive(Reply done = {});
    void reqGive(const Value& changeId, Callback<> done = {});

    // A dot for each `SeekType` that has an ask which the player has not seen
    void setGiveDataRedType(const Value& asks);
    void setGiveGradeRed(int seekType, bool isRed);
    bool getGiveGradeRed(int seekType) const { return login->redTypes.contains(seekType); }
    // Works the whole tab's dot out anew.
    void isColseGiveRed() const { jigsawPuzzleMod().reds().give = !login->redTypes.empty(); }
    void cutGiveLabel(int seekType);
    void saveVisitChangeId(const Value& seekType, const Value& changeId);
    bool getIsLookChangeId(const Value& seekType, const Value& changeId) const;

private:
    void init() override { login.clear(); }

    struct Login {
        Value helpers = Value::table(), asks = Value::table(), asksByType = Value::table();
        std::set<int> redTypes;
        std::set<std::string> seen;
    };
    KeptForEvent<Login> login{*this};
};

inline JigsawGiftMod& jigsawGiftMod() { return module<JigsawGiftMod>(); }
