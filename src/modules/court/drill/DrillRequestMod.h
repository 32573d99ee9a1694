// What the player asks of the server in the drill ground.
#pragma once
#include "modules/Module.h"

class DrillRequestMod : public Module {
public:
    enum Request { changeOpponent = 11703, changeLineUp = 11704, refillMorale = 11716 };

    void askDrillData(Reply done, Reply failed = {});    // `failed` gets the reason, which is a toast without it

    // Fights
    void drillConfirmFight(Reply done, const Value& useTrialEdict);
    void updateFightMinister(Callback<> done = {});    // another opponent
    void updateEnemySelectMinisterList(Callback<> done);
    void buyFightBuff(int position, Reply done);
    void drillFight(int enemyPosition, Reply done = {});
    void onekeyDrillFight(const Value& buyBuffs, Reply done);    // all that remain
    void buyMorale(Reply done = {});
    Value drillData;    // the next opponent, if a screen knows him before the server tells

    // Chosen opponents
    void useDrillToken(Callback<> done);
    void arrestPlayer(const Value& ministerId, const Value& roleId, Reply done, const Value& battleType);
    void arrestNpc(const Value& ministerId, const Value& npcId, Reply done);
    void orderArrestPlayer(const Value& roleId, Reply done);    // others are to hunt him

    // News
    void getDefencesNews(Reply done);
    void getArrestList(Reply done);
    void getRevengersInfos(Reply done);
    void getArrestPlayers(Reply done);    // `done` gets the list
    void getDrillNotice(const Value& limit, const Value& noticeId, Reply done);
    void getDrillPushNotice(Reply done);    // `done` gets the list

    // Places where ministers are safe
    void getSaveMinsiterData(Reply done);
    void buyDrillSeclusion(const Value& seclusionId, Reply done);
    void setMinisterInSeclusion(const Value& seclusionId, const Value& ministerId, Reply done);
    void callSafeMinisterBack(const Value& seclusionId, Reply done);
};

inline DrillRequestMod& drillRequestMod() { return module<DrillRequestMod>(); }
