// Which of the paid emoticons the player owns, and the vouchers that buy them.
#pragma once
#include "modules/Module.h"

class EmoticonMod : public Module {
public:
    // Looked up once a login; an award changes both.
    bool getEmoticonsStatus(const Value& itemId);
    void setEmoticonsStatus(const Value& itemId, bool isOwned) { login.owned.set(itemId.text(), isOwned); }
    bool getEmoticonsTypeStatus(const Value& type);    // one of that type is owned
    void setEmoticonsTypeStatus(const Value& type, bool isOwned) { login.ownedTypes.set(type.text(), isOwned); }

    Value getHeldVoucher(const Value& itemId) const;    // the item id of the voucher for it, if the player has one
    bool getEmoticonsRed();                             // one that he lacks can be redeemed
    void useRedeemVoucher(const Value& voucherId, const Value& itemId, Reply done);

private:
    struct Login {
        Value owned = Value::table(), ownedTypes = Value::table();
    };

    void init() override;
    void takeAward(const Value& award);

    Login login;
    Listener onAward{[this](Value award) { takeAward(award); }};
};

inline EmoticonMod& emoticonMod() { return module<EmoticonMod>(); }
