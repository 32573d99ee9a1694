// What players give and get at an ascension: worship of the saint, and welfare, which leaves red boxes for the others.
#pragma once
#include "modules/Module.h"

class AnnalsBoxMod : public Module {
public:
    // Welfare. Its id is the position of its row.
    void provideSaintWelfare(const Value& activityId, const Value& welfareId, Reply done);
    static Value getAscendWelfareCfg(const Value& welfareId = {});    // without an id all rows
    static Value getAscendWelfareCfgByRedId(const Value& redBoxId);
    static Value getRedBoxCfg(const Value& redBoxId);
    static Value getRedBoxCfgByWelfareId(const Value& welfareId);
    static std::int64_t getAscendWelfareRemainCount(const Value& welfareId);
    static std::int64_t getAscendWelfareConsume(const Value& welfareId);

    // Worship. Its kind is the position of its row; the awards are to be shown by the caller.
    void worshipAscendSaint(const Value& activityId, const Value& kind, Reply done);
    static std::int64_t getAscendWorshipRemainCount();
    static Value getWorshipItemInfo(const Value& kind);    // {type, id, count}
    static std::int64_t getWorshipItemCount(const Value& kind);
    static bool checkWorshipItemCount(const Value& kind);

    // Red boxes {BoxGuid, BoxCfgId, CreateAt}, each of which a number of players may open
    void getAscendRed(const Value& boxId, const Value& activityId, Reply done);
    struct Box {
        Value record, receivers;
    };
    static Box getAscendRedDataByGuid(const Value& activityId, const Value& boxId);
    static std::int64_t getRedRemainCount(const Value& activityId, const Value& boxId);
    static bool checkRoleReceivedAscendRed(const Value& boxId);
    enum class Status { empty, open, received };
    static Status getAscendRedReceivedStatus(const Value& activityId, const Value& boxId);
    static void sortAscendBoxList(const Value& activityId);    // those that the player may open come last
    static void handleAscendRedPushData(const Value& activityId, const Value& push);    // any push of the chat

    void setWelwareBoxHidingFlag(bool isHidden) { login.hideWelfareBox = isHidden; }
    bool getWelwareBoxHidingFlag() const { return login.hideWelfareBox; }

private:
    struct Login {
        bool hideWelfareBox = false;
    } login;

    void init() override { login = {}; }
};

inline AnnalsBoxMod& annalsBoxMod() { return module<AnnalsBoxMod>(); }
