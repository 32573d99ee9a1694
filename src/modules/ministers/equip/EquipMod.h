// The equipment that the player's ministers wear or may wear, as the server last sent it. A piece is known by its
// `EquipmentUid`; its kind, quality, stage and level decide what it is worth.
#pragma once
#include "modules/Module.h"
#include "modules/ministers/equip/EquipProperties.h"
#include "modules/ministers/equip/EquipTables.h"
#include "modules/session/data/DataMod.h"

class EquipMod : public Module, public EquipTables, public EquipProperties {
public:
    // The store. Without changes it is emptied.
    Value getEquipData() const { return login.store; }
    void setEquipData(const Value& changes, bool reset = false);
    // What screens and the tutorial note until the next login
    Value getLocalData() const { return login.local; }
    void setLocalData(Key name, const Value& value) { login.local.set(name, value); }

    Value getConstantValue(Key name) const;
    bool checkEquipSystemWork() const;

    // What is left today. The first look after a login tells what the login brought, even on a new day.
    enum DailyCount { replacements = 1, exchanges };
    Value checkLastClickTime(int kind);
    void takeDailyCounts(const Value& reply);

    // Pieces
    Value getRoleEquipInfoWithUid(const Value& uid) const;
    // Changes the piece, or adds it if its kind is among the fields.
    void updateRoleEquipInfoWithUid(const Value& uid, const Value& fields, bool addAnyway = false);
    std::int64_t getMaxEquipLv() const;
    int getEquipmentNum() const { return getPieces().size(); }
    Value getPieces() const { return login.store["RoleEquipmentList"]; }
    Value getUnwornPieces() const;
    Value newPiece(const Value& equipmentId) const;            // its kind, quality, stage and level
    Value getSameCondationEquip(const Value& fields) const;    // unworn ones that agree in all these fields

private:
    // What begins anew with every login.
    struct Login {
        Value store = Value::table(), local = Value::table();
    };

    void init() override;
    void refillOnNewDay();

    Login login;
};

inline EquipMod& equipMod() { return module<EquipMod>(); }
