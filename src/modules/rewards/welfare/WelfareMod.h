// Awards for binding accounts, cards and gift packs.
#pragma once
#include "modules/Module.h"
#include "modules/session/data/DataMod.h"
#include "value/lists.h"
#include "value/unbuilt.h"

class WelfareMod : public Module {
public:
    Value getIsGetIdBindingAward() const { return unbuilt(); }
    Value getIsGetPhoneBindingAward() const { return unbuilt(); }
    Value getIsGetMailBindingAward() const { return unbuilt(); }
    Value getIsGetSocialBindingAward() const { return unbuilt(); }
    Value getEvaluationAward() const { return unbuilt(); }
    void setLimitPurchseRed(const Value& /*flag*/) { unbuilt(); }
    void updateSpecialFirstRechargeCfg(const Value& /*cfg*/) { unbuilt(); }

    // The pet that comes with a card
    Value checkIsBuyCard() const { return unbuilt(); }    // 1 month card, 2 year card, 3 both
    Value getCatHideState() const { return unbuilt(); }
    Value getCurrentAnimal() const { return unbuilt(); }

    // Blessings
    Value getGodCfgWithBuffType(const Value& buffType) const {
        return findRecord(dataMod().getTcData("TcGod"), {{"LimitBuffType", buffType}});
    }
    void godShow(const Value& /*reply*/, const Value& /*action*/) { unbuilt(); }
    void addGodShowToList(const Value& /*buffType*/) { unbuilt(); }
};

inline WelfareMod& welfareMod() { return module<WelfareMod>(); }
