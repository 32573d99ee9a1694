// Red packets: a player posts one into a channel, and the others there grab their shares of it.
#pragma once
#include "modules/Module.h"
#include "modules/social/chat/ReceiptLists.h"

#include <optional>

class RedPacketMod : public Module {
public:
    // Each packet item is for one channel, which its row names by a number.
    struct Kind {
        int redChannel, itemType;
    };
    static std::optional<Kind> getChannelType(const Value& channel);
    static Value channelOf(const Value& redId);    // of an ordinary packet; none without a row
    struct Owned {
        Value items;
        std::int64_t count;
    };
    static Owned getTypeRedPacket(const Value& redChannel, const Value& itemType = {});

    struct Post {
        std::string content;
        Value channel = {}, redId = {}, redType = {};
        Value MessageId = {};    // of an unlimited packet
        Callback<> listener = {};
    };
    void sendRedPacketMsg(const Post& post);
    // What all posts share: the text is checked, and after the listener the message is filed and goes to `posted`.
    // Without fields the channel is closed to the player, and nothing is sent.
    void post(int action, const Post& post, const Value& fields, Reply posted = {});

    // Grabs {RedGuid, RedId, channel}. The reply has `IsFirstGet` if there is something new to show.
    void getRedPacket(const Value& packet, Reply done);
    static bool judgeRedPacketVersion();
    struct Share {
        int position;
        Value amount;
    };
    static std::optional<Share> judgeGetRed(const Value& receipts);    // the player's own

    // Receipts. Those that are asked for are announced as "update_red_packet_receive_txt"; `done` runs in any case.
    chat::ReceiptLists& receiptsOf(const Value& channel);
    void getRedPacketReceiveData(const Value& ownGuids, const Value& crossGuids, Callback<> done);
    void expectReceipts(const Value& guid, const Value& channel);    // of a packet that was posted just now
    void hearReceipts() { hear("push303", onReceipt); }

private:
    struct Login {
        chat::ReceiptLists ownServer, cross, wholeArea;
    };

    void init() override { login = {}; }
    void takeReceipt(const Value& receipt);

    Login login;
    Listener onReceipt{[this](Value push) { takeReceipt(push["data"]); }};
};

inline RedPacketMod& redPacketMod() { return module<RedPacketMod>(); }
