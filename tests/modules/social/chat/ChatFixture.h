// A player (role 7) at noon with the chat's pushes heard, and what the chat has announced to the screens.
#pragma once
#include "ClientTest.h"
#include "enum/CHAT.h"
#include "modules/social/chat/ChatMod.h"
#include "tools/time.h"

#include <gmock/gmock.h>

// The constructor logs the player in, so a test body starts in a running session; a test that
// needs other data calls enter() again. Messages arrive by push(), as an event from the server, or
// by file(), straight into addMsg().
class ChatFixture : public ClientTest {
protected:
    static constexpr const char* inSeason = R"({"CrossSeasonActivity":{"CurSeason":3,"SeasonDataList":[
        {"SeasonId":3,"StageId":2,"GroupId":5,"StartTime":"2026-04-20 00:00:00","EndTime":"2026-05-10 00:00:00",
         "AwardEndTime":"2026-05-12 00:00:00"}]}})";
    static constexpr const char* inCrossEvent = R"({"CrossSoccerActivity":{"ActivityId":"cup","ServerList":[2,1],
        "StartTime":"2026-05-01 00:00:00","AwardEndTime":"2026-05-03 00:00:00"}})";

    ChatFixture() { enter(); }

    void enter(const char* roleData = "{}") {
        const Value blocks = Value::parse(roleData);
        // Laid over the given data, so the player stays role 7 whatever blocks a test passes in.
        blocks.make("TbRole").merge({{"RoleGuid", role}, {"NickName", "Me"}, {"RoleLv", 8}});
        login(blocks);
        chatMod().startPolling();
        eventManager().addEventListener("chat_get_newMsg", onNew);
        eventManager().addEventListener("chat_get_earlierMsg", onEarlier);
    }

    // Of role 9, so many seconds from noon.
    static Value line(const Value& id, const Value& channel, int seconds = -1, const char* json = "{}") {
        const Value message = {{"Id", id}, {"Channel", channel}, {"RoleGuid", "9"}, {"Text", "hello"},
            {"Time", secToDate(dateToSec("2026-05-01 12:00:00") + seconds)}};
        // Merged last, so that json can replace any field set above, such as the sender.
        message.merge(Value::parse(json));
        return message;
    }
    static void push(int number, const Value& data) {
        // For example, push(301, message) becomes the event push301 with the message under data.
        eventManager().dispatchEvent("push" + std::to_string(number), {{"data", data}});
    }
    static void file(const Value& message) { chatMod().addMsg(Value::list({message})); }

    static std::string ids(const Value& messages) {
        std::string all;
        for (const Value& message : messages.items()) all += (all.empty() ? "" : " ") + message["Id"].text();
        return all;
    }
    static Value heldIn(const Value& channel) { return chatMod().getChannelMsg(Value::list({channel})); }
    static std::string held(const Value& channel) { return ids(heldIn(channel)); }

    // Since the last time: "new(a b)earlier()".
    std::string announced() { return std::exchange(told, {}); }

private:
    // Filled by the two listeners and emptied by announced().
    std::string told;
    // Both listeners write to told, so they are declared after it and are destroyed before it.
    Listener onNew{[this](Value event) { told += "new(" + ids(event["MsgList"]) + ")"; }};
    Listener onEarlier{[this](Value event) { told += "earlier(" + ids(event["MsgList"]) + ")"; }};
};
