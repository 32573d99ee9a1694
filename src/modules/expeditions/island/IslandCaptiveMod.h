// Ministers that other players have captured, their redemption with the help of allies, and the reports of it all.
#pragma once
#include "modules/expeditions/island/Subject.h"

class IslandCaptiveMod : public island::Subject {
public:
    // Which of the player's own ministers are captured
    static Value getFreeMinisterList();    // the ids of those who are not
    static void addRoleCaptureMinister(const Value& ministerId, const Value& captureGuid);
    static void deleteRoleCaptureMinister(const Value& ministerId);
    void getIsLanRedemData(Reply done);    // `done` gets the captured ones, first those who can come home

    enum class Ransom { gold = 1, silver };
    struct Captive {
        Value captureGuid, ministerId;
    };
    // `declined`: the server agreed to the request, but not to the redemption.
    void getIslandRedemptionWelcomeBack(
        const Captive& captive, Ransom ransom, Callback<> done, Callback<> declined = {});
    void getIslandAskHelp(const Value& captureGuid, Reply done);    // `done` gets the new `CaptureStatus`

    // Those for whom help was asked, from the role record's `LastTs` on: the player's own, then those of the others.
    void getIsLandRedempListData(const Value& cursor, Reply done);
    static void setIslandRedempAssistList(int index, int captureStatus);
    enum class TooLate { enoughHelpers = 1, alreadyFree };
    void getIslandHelpAssit(const Value& captureGuid, Reply done, Callback<TooLate> tooLate = {});

    // Reports. `done` gets the entries of the page.
    void getIsLanCaptiveData(const Value& page, Reply done);    // whom the player has captured; no page: the next
    void getIsLandDefensiveData(const Value& fromLogId, Reply done, bool reset = false);
    // 1 beaten and a minister lost, 2 beaten, 3 held out; 4 to 6 the same against a helper of the attacker.
    static int getIslandDefenRoleData(const Value& line);

    static void setIslandReportRedemptionRed();
    static bool getIslandReportRedemptionRedPint();
    static void cleanDataWhenCloseDialog();

private:
    static void setRoleDataRedeemListCaptureStatus(const Value& ministerId);
};

inline IslandCaptiveMod& islandCaptiveMod() { return module<IslandCaptiveMod>(); }
