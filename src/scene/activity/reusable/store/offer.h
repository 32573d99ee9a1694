// The words and prices of the store house, and the box that asks how many to buy.
#pragma once
#include "engine/Callback.h"
#include "value/value.h"

struct Edition;

namespace reusable {
// The places in the texts STORE_HOUSE.
enum class StoreText {
    title = 1,
    shopTab,
    bagTab,
    price,
    soldOut,
    left,
    notOnSale,
    addsScore,
    tooLittleGold = 10,
    tooLittleSilver,
    foundInEvent,
    eventOver,
    holdingLimit,
    holdsTooMany
};
std::string storeText(StoreText text);

// Of one piece. An item with both prices is sold for gold.
struct Price {
    explicit Price(const Value& item);

    bool isGold;
    std::int64_t amount;

    bool isSilver() const { return !isGold && amount > 0; }
    const char* picture() const { return isGold ? "mark_gold" : "mark_silver"; }
};

void askBuyCount(const Edition& edition, const Value& item, Callback<std::int64_t> onConfirm);
}
