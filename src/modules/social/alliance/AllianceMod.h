// The player's alliance and the player's own record in it, and what the tables say of both. The records are those of the
// login data until a reply replaces them.
#pragma once
#include "modules/Module.h"

class AllianceMod : public Module {
public:
    enum AuthLv { ordinary = 1, leader = 4 };

    Value getAlliance() const;    // none without an alliance
    bool checkInAlliance() const;
    // A change of `Exp`, `Lv`, `Money`, `FlagId` or `Name` is announced while the old record is still held.
    void setAlliance(const Value& record);
    void setAlliance(const Value& record, const std::string& name);    // that field alone, if the record has it

    Value getAllianceMember() const;
    void setAllianceMember(const Value& record);
    void setAllianceMember(Key name, const Value& value);    // only a field that the member has

    // Parts of a reply. What it does not bring stays as it is.
    void takeRecords(const Value& reply);         // `AllianceMember` and `Alliance`
    void takeContribution(const Value& reply);    // the totals `TotalDonate` and `CanUseDonate`

    // Rows of the tables: without an argument the one of this alliance, or of the player's post in it
    Value getTcAllianceFlag(const Value& flagId = {}) const;
    Value getAllianceAuthLv(const Value& level = {}) const;
    Value getAllianceLvCfg(const Value& level = {}) const;
    static int highestLevel();
    bool hasRight(Key right) const { return getAllianceAuthLv()[right] == 1; }
    bool getAllianceDismissAuthlv() const { return hasRight("Dismiss"); }
    bool getAllianceModifyMsgAuthlv() const { return hasRight("ModifyMsg"); }

    // What the badge of the mystery boss and the chat ask
    Value getTcAllianceMystery(const Value& level = {}) const;    // without a level the whole table
    Value getAllianceMysteryAuthLv() const;    // 1 when the player may open it, 2 also with money, else false
    Value getMysteryRed() const { return login.alliance["MysteryRed"]; }    // 0: one can be opened
    void setMysteryRed(const Value& value) { login.alliance.set("MysteryRed", value); }
    int getMysteryBoxRed() const { return login.hasMysteryBox; }    // 1 while a box waits; a new record puts it out
    void setMysteryBoxRed(bool isWaiting) { login.hasMysteryBox = isWaiting; }

private:
    struct Login {
        Value alliance, member;
        bool hasMysteryBox = false;
    };

    void init() override;
    void announceChange(const Value& record, const std::string& name) const;

    Login login;
};

inline AllianceMod& allianceMod() { return module<AllianceMod>(); }
