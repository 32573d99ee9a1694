// The welfare hub: the record that its awards, cards and blessings share, and the request that opens it. Each of its
// subjects is a module of this folder.
#pragma once
#include "modules/Module.h"
#include "modules/rewards/welfare/WelfareTables.h"

class WelfareMod : public Module, public WelfareTables {
public:
    void enterWelfareDialog(Reply done);

    // The record is the login record's own.
    Value getWelfareData() const { return login.record; }
    Value getWelfareData(Key name) const { return login.record[name]; }
    void updateWelfareData(Key name, const Value& value);
    void updateWelfareData(Key name, const Value& value, Key subKey, const Value& index = {});
    bool wasUpdated(Key name) const { return bool(login.updated[name]); }    // by these two, since the login

    Value checkWelfareTodayFirstLogin() const { return login.todayFirstLogin; }
    void changeTodayFirstLogin();

    // The head frames that come with a card, from the entry that brought them until they were shown
    void receiveFrames(const Value& reply);
    Value getFrameData() const { return login.frames; }
    void resetFrame() { login.frames = {}; }

    // What the screens keep here until the next login
    bool getShowFlag() const { return login.showFlag; }
    void setShowFlag(bool flag) { login.showFlag = flag; }
    bool getIsShowFrame() const { return login.isShowFrame; }
    void setIsShowFrame(bool flag) { login.isShowFrame = flag; }
    Value getExtBuried(Key name) const { return login.extBuried[name]; }
    void setExtBuried(Key name, const Value& value) { login.extBuried.set(name, value); }

private:
    struct Login {
        Value record, updated = Value::table();
        Value todayFirstLogin, frames, extBuried = Value::table();
        bool showFlag = false, isShowFrame = false;
    };

    void init() override;

    Login login;
};

inline WelfareMod& welfareMod() { return module<WelfareMod>(); }
