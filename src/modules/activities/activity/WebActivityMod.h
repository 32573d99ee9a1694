// The activities that are played on a web page, and the boxes that invite the player to them.
#pragma once
#include "modules/Module.h"

#include <set>

class WebActivityMod : public Module {
public:
    // An activity is named by its class and, where a class has several, by the icon of its entrance.
    Value getWebActivityData(const Value& activityClass, const Value& icon = {}) const;
    void setWebActivityData(const Value& list);    // none keeps the present one

    // With toasts it is the player who asks to go in; without, whether an invitation may come.
    bool checkShowWebJoinBox(bool withToasts, const Value& activityClass, const Value& icon = {}) const;
    void getH5VerificationToken(Reply done);    // gives it the token

    // The red mark of a class shows until it was seen that day. Forced: whether or not the player can take part.
    bool getWebActivityRed(const Value& activityClass, bool isForced = false, const Value& icon = {}) const;
    void setWebActivityRed(const Value& activityClass, bool isForced = false, const Value& icon = {});

    // Which invitations may still come in this login
    struct TipsBoxes {
        bool first = true, second = true, redPacket = true;
    };
    TipsBoxes& tipsBoxes() { return login.tipsBoxes; }

    // Whether this account was asked for its bind code since the client started
    bool getBindCodeBoxFlag() const;
    void setBindCodeBoxFlag();

private:
    void init() override;
    bool canTakePart(const Value& activityClass, const Value& icon) const;

    struct Login {
        Value activities;
        TipsBoxes tipsBoxes;
    } login;
    std::set<std::string> askedForBindCode;    // account ids
};

inline WebActivityMod& webActivityMod() { return module<WebActivityMod>(); }
