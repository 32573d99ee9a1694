// The base of the codex of figures that a player can wear in an event. What a figure costs, whether the player has it and
// how it is put on is for the event to say: it derives from this and calls `init`.
#pragma once
#include "classes/imageGuide/CodexList.h"
#include "classes/imageGuide/CodexTexts.h"
#include "ui/widgets/View.h"

#include <set>

class CodexDialog : public View {
protected:
    CodexDialog();
    void init(CodexOpening opening);

    // After a change the event raises "update_image_guide_character".
    virtual bool getImageGuideUnlocked(const Value& /*figureId*/) const { return false; }
    virtual void selectCharacter(const Value& /*itemId*/) {}
    virtual Value getImageGuideAmount(const Value& /*figureId*/) const { return {}; }    // an offer {Amount}
    virtual void unlockImageGuide(const Value& /*offer*/) {}

    // Two ways to a shop, and a tip, for what the player lacks
    virtual void initGoToShopList() {}
    virtual void gotoShop(const Value& /*entry*/) {}
    virtual void initGoToShopList1() {}
    virtual void gotoShop1(const Value& /*entry*/) {}
    virtual void initTipsList() {}
    virtual std::string getImageGuideTips() const { return {}; }
    const Value gotoShopList = Value::table(), gotoShopList1 = Value::table();    // by item id
    std::set<std::string> haveTipsList;                                           // item ids

    CodexOpening opening;    // the event keeps what is worn up to date
    Value selectFigureId, selectItemId;
    std::shared_ptr<CodexList> listScrollView;

private:
    void createBg();
    void closed() override { opening.closeListener(); }
    void selectImageCard(const Value& figureId);
    void selectColor();
    void addVariant(const Value& itemId, float y);
    void showVariant(const Value& itemId, float y);
    void updateCharacter();
    void addWearing();
    void addOffers();

    std::shared_ptr<CodexTexts> texts;
    GroupPtr characterGroup, colorGroup;
    DisplayPtr ring;
};
