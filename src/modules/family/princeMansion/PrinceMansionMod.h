// The crown prince: the heir who also serves as a minister. His record is that of the login data until a reply brings
// another one.
#pragma once
#include "modules/Module.h"
#include "value/lists.h"

class PrinceMansionMod : public Module {
public:
    enum Request { renameCrownPrince = 15604 };

    // {CrownPrince, HavePrince, TopThreeMalePrinceList, TopThreeFemalePrinceList, rtnData}
    Value getPrinceMansionData() const { return login.mansion; }
    Value getPrinceMansionData(Key name) const { return login.mansion[name]; }
    void updatePrinceMansionData(const Value& mansion) { login.mansion = tableOr(mansion); }
    void updatePrinceMansionData(Key name, const Value& value) { login.mansion.set(name, value); }
    void updateCrownPrinceData(const Value& prince) { login.mansion.set("CrownPrince", prince); }
    void updateCrownPrinceData(Key field, const Value& value);

    std::int64_t getPrinceTotalAtt(const Value& attributes) const;
    std::int64_t getPrinceAdd() const { return getPrinceTotalAtt(crownPrince()["PrinceAttribute"]); }
    bool getPrinceMansionRed(const Value& havePrince = {});    // a given flag counts while no heir is crowned

    // Women as crown princes
    bool checkIsOpenFemalePrince() const;
    Value getCrownPrinceSexual() const;                              // none without a crown prince
    Value checkCostumeIdSexualType(const Value& costumeId) const;    // 0 woman, 1 man, false for neither

    // The box that shows which costumes were unlocked and upgraded: once after each login and each visit
    bool getShowPrinceCostumeUnlockAndUpgradeBox() const { return login.showCostumes; }
    void updateShowPrinceCostumeUnlockAndUpgradeBox() { login.showCostumes = false; }

    // A refusal is a toast, after which nobody is called back.
    void enterPrinceMansion(Callback<> done = {});
    void selectPrince(Reply done = {});    // who can be crowned
    void sucessPrince(const Value& princeId, Reply done = {});
    void princeRename(const std::string& name, Reply done = {});
    void princeTeach(Reply done = {});
    void getLearnAward(Reply done = {});
    void anotherPrince(const Value& princeId, Reply done = {});    // takes the place of the crown prince

private:
    // What begins anew with every login.
    struct Login {
        Value mansion = Value::table();
        bool havePrince = false, showCostumes = true;
    };

    void init() override;
    Value crownPrince() const { return login.mansion["CrownPrince"]; }
    void takeCrownPrince(const Value& reply);
    void tellMinister() const;

    Login login;
    Listener onNewMinister{[this](Value) { tellMinister(); }};
};

inline PrinceMansionMod& princeMansionMod() { return module<PrinceMansionMod>(); }
