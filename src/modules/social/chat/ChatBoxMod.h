// The boxes that cross-server events post into the chat, and who has opened them.
#pragma once
#include "modules/Module.h"
#include "modules/social/chat/ReceiptLists.h"

class ChatBoxMod : public Module {
public:
    // Opening. The awards are saved; to show them is up to the caller.
    void getCrossSiegeBox(const Value& activityId, const Value& chestId, Reply done);
    void getBreakThroughBox(const Value& guid, Reply done) { openBox(18013, guid, std::move(done)); }
    void getCrossNaadamBox(const Value& guid, Reply done) { openBox(18035, guid, std::move(done)); }
    void getSiegeLordShareBox(const Value& guid, Reply done);

    // Receipts are announced by the event of their kind of box, as {boxData}. `done` runs in any case.
    void getCrossSiegeBoxData(const Value& chestIds, Callback<> done);
    void getBreakThroughBoxData(const Value& guids, Callback<> done);
    void getCrossNaadamBoxData(const Value& guids, Callback<> done);
    Value getChestReceipts(const Value& chestId) const { return login.chests.of(chestId); }
    Value getBoxReceipts(const Value& guid) const { return login.boxes.of(guid); }

    // Pushes
    void expectReceipts(const Value& extras);    // of a message that was posted just now
    void takeBreakThroughReceipt(const Value& receipt);
    void takeNaadamReceipt(const Value& receipt);
    void hearReceipts() { hear("push1310", onChestReceipt); }

private:
    struct Query;
    struct Login {
        chat::ReceiptLists chests, boxes;
    };

    void init() override { login = {}; }
    void openBox(int action, const Value& guid, Reply done);
    void ask(const Query& query, chat::ReceiptLists& lists, const Value& guids, Callback<> done);
    void takeBoxReceipt(const char* event, const Value& guid, const Value& receipt);
    void takeChestReceipt(const Value& receipt);

    Login login;
    Listener onChestReceipt{[this](Value push) { takeChestReceipt(push["data"]); }};
};

inline ChatBoxMod& chatBoxMod() { return module<ChatBoxMod>(); }
