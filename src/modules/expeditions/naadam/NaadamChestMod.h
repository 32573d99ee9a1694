// The chest that may appear in the secret place. Players open it while its shares last.
#pragma once
#include "modules/expeditions/naadam/NaadamSubject.h"

class NaadamChestMod : public NaadamSubject {
public:
    Value getSecretRed() const { return login->chest; }
    void updateSecretRed(const Value& changes);
    void replaceChest(const Value& chest) { login->chest = chest; }
    static Value getSecretRedCfg(const Value& redBoxId);
    bool checkSecretRedExist() const;
    bool checkSecretRedReceived() const;    // true while shares are left
    void openSecretChest(Reply done);

    // What the pushes told of it waits until the screen shows it, the oldest first.
    void saveSecretChestPushData(const Value& message) { login->messages.push(message); }
    Value getNextSecretChestPushData() { return login->messages.remove(1); }
    void cleanSecretChestPushData() { login->messages.clear(); }

private:
    void init() override { login.clear(); }

    struct Login {
        Value chest, messages = Value::table();
    };
    KeptForEvent<Login> login{*this};
};

inline NaadamChestMod& naadamChestMod() { return module<NaadamChestMod>(); }
