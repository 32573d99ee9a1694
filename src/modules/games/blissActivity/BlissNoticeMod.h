// Who has won an award of the top level in the draw. Each win is announced once a login.
#pragma once
#include "modules/games/blissActivity/BlissActivityMod.h"
#include "modules/timed/EventSubject.h"
#include "modules/timed/KeptForEvent.h"

class BlissNoticeMod : public EventSubject<blissActivityMod> {
public:
    void reqNoticeData(Reply done = {});
    void addUpdataNotice(const Value& notices);    // raises "bliss_add_notice_data" for the new ones, in random order
    void addUpdataNoticeData(const Value& notice);
    Value getSaveNoticeData(const Value& time, const Value& roleId, const Value& nickName) const;
    Value getNotices() const { return login->notices; }    // in the order in which they were announced
    void resetNoticeTable() { login->notices = Value::table(); }
    Value getCurrentNoticeData() const { return login->shown; }
    void updateCurrentNoticeData(const Value& notice) { login->shown = tableOr(notice); }

private:
    void init() override { login.clear(); }

    struct Login {
        Value notices = Value::table(), shown = Value::table();
    };
    KeptForEvent<Login> login{*this};
};

inline BlissNoticeMod& blissNoticeMod() { return module<BlissNoticeMod>(); }
