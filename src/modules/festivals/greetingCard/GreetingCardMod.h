// Greeting cards, which friends and allies send each other during a festival. Each carries a gift.
#pragma once
#include "modules/Module.h"

class GreetingCardMod : public Module {
public:
    enum CardField { cardId = 2, isReceived = 10, order = 11, awards = 12 };    // a card is a list

    void updateCardData(const Value& cards);                 // of a sync
    Value getCardData() const;                               // those that wait, in their order
    Value getGreetingCardCfg(const Value& id = {}) const;    // all rows, if none has the id

    // Which cards of the list on the screen are claimed. They stay on it, while they go from those that wait.
    void getCardStatus(const Value& shownCards);
    void updateCardStatus(int position);
    bool isCanOneKey() const;    // one is left
    void setOneKeyFlag(bool flag) { login.oneKeyFlag = flag; }
    bool getOneKeyFlag() const { return login.oneKeyFlag; }

    void getFriendAllianceList(Reply done);
    enum class Relation { ofFriend, ofAlly };
    void useGreetingCard(const Value& itemId, const Value& receiverRid, const std::string& message, Relation relation,
        Reply done, Reply failed = {});
    void getCardAward(const Value& id, int position, Reply done);
    void oneKeygetCardAward(Reply done);

private:
    void init() override { login = {}; }

    struct Login {
        Value cards = Value::table();
        std::vector<bool> isClaimed;
        bool oneKeyFlag = false;
    };
    Login login;
};

inline GreetingCardMod& greetingCardMod() { return module<GreetingCardMod>(); }
