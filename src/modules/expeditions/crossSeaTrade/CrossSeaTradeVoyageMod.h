// The hands of the trade sea. A hand is one voyage of rounds, each in another city; goods and prices are in market.h,
// the figures of its end in settlement.h.
#pragma once
#include "modules/expeditions/crossSeaTrade/CrossSeaTradeMod.h"
#include "modules/timed/EventSubject.h"

class CrossSeaTradeVoyageMod : public EventSubject<crossSeaTradeMod> {
public:
    bool getCrossSeaTradeLastRoundFlag() const;
    // In the last round only once all goods are sold. It is false, too, for a hold that never held any.
    bool getCrossSeaTradeCanSettlementFlag() const;

    // The event of this round
    Value getTcCrossTradeSeaEventCfg(const Value& eventType = {}, const Value& eventId = {}) const;
    Value getCrossTradeShowDealEventFlag() const;      // its record, while it waits for the player's choice
    Value getCrossSeaTradeNeedShowMapEvent() const;    // its type, if it is shown on the map
    void setCrossSeaLocalEventType(bool isShown) const;
    bool getSeaTradePiratesNotGoodsFlag() const;

    // Intelligence
    bool getCrossSeaTradeMoraleBtnShowFlag() const;    // morale is for sale here
    bool getCrossSeaTradeIntelligenceFlag() const;
    bool getCrossSeaTradeShowIntelligenceBoxFlag() const;
    void setCrossSeaLocalIntelligence(bool mayOpen) const;

    Value getTcCrossTradeSeaBlessCfg() const;
    Value getCrossSeaTradeCityDialog() const;    // what the merchant may say
    Value getCrossSeaTradeArrowEffect() const;
    enum class Heading { none, upRight, downRight, upLeft, downLeft };
    std::pair<Heading, Value> getCrossSeaTradeShipToward(int route) const;

    void enterCrossSeaTradeMainDialog(Reply done);
    void enterSecondView(Reply done);            // begins a free hand, or goes on with the one under way
    void getCrossSeaTradeUseItem(Reply done);    // begins a further one for a trade item
    void getCrossSeaTradeEnterDealCity(const Value& cityId, Reply done);
    void getCrossSeaTradeBuyGoods(const Value& goodsId, std::int64_t count, std::int64_t unitPrice, Reply done);
    void getCrossSeaTradeSellGoods(const Value& goodsId, std::int64_t count, std::int64_t unitPrice, Reply done);
    void getCrossSeaTradeDealEvent(const Value& eventType, const Value& eventId, int choiceType, Reply done);
    void getCrossSeaTradeBlessing(const Value& blessId, Reply done);
    void getCrossSeaTradeBuyCapacity(std::int64_t count, Reply done);
    void getCrossSeaTradeBuyMorale(std::int64_t count, Reply done);
    void getCrossSeaTradeMarkEnd(Reply done);    // this round is to be the last
    // The reply that ends the hand brings the sell log, and sets `endTradeFlag` of the role store.
    void getCrossSeaTradeContinueRound(const Value& nextCityId, Reply done);

private:
    void deal(int action, const Value& goodsId, std::int64_t count, std::int64_t unitPrice, Reply done);
};

inline CrossSeaTradeVoyageMod& crossSeaTradeVoyageMod() { return module<CrossSeaTradeVoyageMod>(); }
