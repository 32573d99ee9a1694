// What banquet points buy: goods, and gifts for the consorts who are met only at banquets.
#pragma once
#include "modules/KeptForRole.h"
#include "modules/Module.h"

class DinnerShopMod : public Module {
public:
    void enterExtrange(Reply done);
    void updateItem(const Value& forGold, Reply done);    // other goods; `done` runs only if there are any
    // Goods are named by their place in the list.
    void exchangeItem(const Value& itemIndex, Reply done, const Value& extra = {});
    void sendConcubineItem(const Value& itemIndex, Reply done, const Value& extra = {});

    Value getItemList() const { return kept->goods; }    // each {type, id, ...}
    Value getItemList(const Value& itemType, const Value& itemId) const;
    static Value getExchangeItemCfg(const Value& itemType, const Value& itemId);
    static Value getDinnerGoldRefresh();    // the price of the next one; none once there is no more

    // The consorts {CfgId, Favorability}. One is new from her first favour until the list of those is cleaned.
    void showDinnerConcubineInfo(Reply done);
    void updateConcubineInfoList(const Value& consorts);
    Value getConcubineInfoList() const { return kept->consorts; }
    Value getConcubineInfoList(const Value& cfgId) const { return findRecord(kept->consorts, {{"CfgId", cfgId}}); }
    Value getDinnerConcubineFavorability(const Value& cfgId) const {
        return getConcubineInfoList(cfgId)["Favorability"];
    }
    bool checkNewConcubine(const Value& cfgId) const { return containsId(kept->newConsorts, cfgId); }
    void cleanNewConcubineList() { kept->newConsorts.clear(); }
    static Value getDinnerConcubineList();    // their rows
    static Value getNotMarryDinnerConcubineList();

private:
    struct Kept {
        Value goods = Value::table(), consorts = Value::table(), newConsorts = Value::table();
    };

    void takeGoods(const Value& goods);
    void takePurchase(const Value& reply);

    KeptForRole<Kept> kept;
};

inline DinnerShopMod& dinnerShopMod() { return module<DinnerShopMod>(); }
