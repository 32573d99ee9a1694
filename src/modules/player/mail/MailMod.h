// The player's mailbox as the server last listed it.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"

class MailMod : public Module {
public:
    void askMailData(Reply done);
    void readMail(const Value& mailId, Callback<> done);
    void receiveEnclosure(const Value& mailId, Callback<> done);
    // `done` gets the awards, and the ids of the mails that brought news and of those that brought awards. To show the
    // awards is up to the caller.
    void receiveAllEnclosure(Callback<Value, Value, Value> done);

    Value getMailList() const { return kept->mails; }    // none until it was asked for
    void updateMailInfo(const Value& mailId, Key field, const Value& value);

private:
    struct Kept {
        Value mails;
    };
    KeptForRole<Kept> kept;
};

inline MailMod& mailMod() { return module<MailMod>(); }
