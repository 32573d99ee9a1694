#pragma once
#include "modules/social/chat/MessageStore.h"

namespace chat {
// The player's talks with friends of one kind, by their role ids, and how far he has read each.
class Talks : public Conversations {
public:
    struct Circle {
        Value (*records)();    // of the friends by role id, with `ReadTimeStamp`
        bool (*isFriend)(const Value& roleId);
        const char* privateId;    // the field of a record that names the talk for the server
        int readAction;
    };
    explicit Talks(Circle of) : circle(of) {}

    Value friendOf(const Value& privateId) const;
    Value newestTime(const Value& roleId) const;    // a date-time, or none

    std::int64_t readTime(const Value& roleId);
    int unreadCount(const Value& roleId);
    bool hasUnread();
    // Up to a time, or else to the friend's newest message. It never goes back, and the server is told.
    void markRead(const Value& roleId, const Value& seconds = {});

private:
    void seed();

    Circle circle;
    std::unordered_map<std::string, std::int64_t> readTimes;
};
}
