// Where the player chooses the jackpot of the mystery draw.
#pragma once
#include "classes/costume/selectBox/CostumeSelectBox.h"
#include "net/OneRequest.h"

class JackpotBox : public CostumeSelectBox {
public:
    JackpotBox();

private:
    std::vector<Pot> getCostumeList() const override;
    std::shared_ptr<CostumeBaseInfo> createCostumeBaseInfo() override;
    void choose(const Value& potId);

    OneRequest choosing{*group()};
};
