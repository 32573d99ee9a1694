// The way to a marriage: an application, its answer, and the ceremony in which both agree. The entries of the three
// lists are a `love::person`; `index` is a position in one of them.
#pragma once
#include "enum/loveCfg.h"
#include "modules/Module.h"
#include "modules/NewerChanges.h"

class LoveApplyMod : public Module {
public:
    using List = loveCfg::APPLY_MENU_TYPE::Type;

    void askFriendInfo(Callback<> done);     // the candidates
    void askCheckApplyRecord(Reply done);    // the applications, sent and received
    Value getList(List list) const;
    Value getFriendInfoList() const { return login.lists.candidates; }
    Value getSendApplyInfoList() const { return login.lists.sent; }
    Value getReceiveApplyInfoList() const { return login.lists.received; }
    static Value statusOf(List list, const Value& entry);
    static Value weddingTimeOf(List list, const Value& entry);
    Value getApplyStatus(int index) const { return statusAt(List::CAN_APPLY_INFO, index); }
    Value getSendApplyInfoStatus(int index) const { return statusAt(List::MY_APPLY, index); }
    Value getReceiveApplyInfoStatus(int index) const { return statusAt(List::AIA_APPLY, index); }
    void forgetApplications() {
        login.changes.make([this] { login.lists = {}; });
    }

    void askSendApply(int index, Reply done);
    void askRemoveApply(List list, int index, Reply done);
    void askRefuseApplyRecord(List list, int index, Reply done);
    void askAgreeApplyRecord(int index, Reply done);

    // For pushed records {ApplyId, ApplyStatus, WeddingStartTime}
    void updateFriendInfoData(int index, const Value& record) {
        updateReceiveApplyInfoList(List::CAN_APPLY_INFO, index, record);
    }
    void updateReceiveApplyInfoList(List list, int index, const Value& record);
    void updateFriendInfoList(const Value& record);    // one that no list has yet
    Value getPendingApplication() const { return login.lists.applyFriend; }
    void updateApplyStatus(List list, int index);    // its time has run out

    // The ceremony
    void askEnterCeremony(const Value& applyId, Callback<Value> entered, Callback<> failed = {});
    void askEnterCeremony(List list, int index, Callback<Value> entered, Callback<> failed = {});
    void askAgreeCeremony(const Value& applyId, Reply done);
    Value getCeremonyInfo() const { return login.ceremony; }
    struct Agreement {
        bool partner, player;
    };
    Agreement getAgreeStatus() const;
    void updateAgreeCeremonyData(const Value& record);
    void updateCeremonyData(const Value& coupleRecord);

private:
    struct Lists {
        Value candidates = Value::table(), sent = Value::table(), received = Value::table(), applyFriend;
    };
    struct Login {
        Lists lists;
        Value ceremony = Value::table();
        NewerChanges changes, agreements;
    };

    void init() override { login = {}; }
    Value statusAt(List list, int index) const { return statusOf(list, getList(list)[index]); }
    Value findAgain(List list, const Value& asked) const;
    void takeEverywhere(const Value& record);
    void answerApplication(int action, List list, int index, Reply done);

    Login login;
};

inline LoveApplyMod& loveApplyMod() { return module<LoveApplyMod>(); }
