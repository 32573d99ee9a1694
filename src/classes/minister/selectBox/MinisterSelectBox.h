// Lets the player choose one of his ministers. A screen opens it, or a class of its own that decides otherwise:
//     auto picker = openView<MinisterSelectBox>();
//     picker->createBox({.title = "Who shall go?"});
#pragma once
#include "classes/minister/selectBox/SelectCard.h"
#include "ui/PickerBox.h"
#include "ui/widgets/NewTabPanel.h"
#include "ui/widgets/ScrollView.h"

#include <optional>

struct SelectBoxLook {
    std::string title = {};
    std::string titleImg = {};    // a text image in its place
    float titleScale = 1;
    std::optional<std::string> countTxt = {};    // else how many can be chosen
    float countTxtSize = 18;
    Value ministerList = {};              // shown in this order; else those of `getMinisterList`
    std::optional<int> sortValue = {};    // 1: in the list's order, -1: the other way round; else as the player left it
    bool hideSort = false;
    bool showEmpty = false;    // says so when there is nobody
    GroupPtr parent = {};      // else it stands above the screen
};

class MinisterSelectBox : public PickerBox {
public:
    MinisterSelectBox();

    void setUseStackPopup(bool flag) { useStackPopup = flag; }    // before `createBox`: the back key closes it
    void createBox(const SelectBoxLook& look);

    Value getSelectMinister() const { return selectMinisterInfo; }
    void setSelectIndex(int index);    // in the list's order, from 1
    void update();                     // after whatever changes locks or totals

    // What a picker of one's own may decide otherwise
    virtual Value getMinisterList() const;
    virtual bool checkMinisterLock(const Value& /*minister*/) const { return false; }
    virtual MinisterPartPtr createIconInfo(const Value& minister);    // below a card
    virtual MinisterPartPtr createIconLockGroup(const Value& minister);
    virtual void setLockIcon(SelectCard& card, const Value& minister, bool isLocked);
    virtual MinisterPartPtr createBaseImgGroup(const Value& minister);
    virtual MinisterPartPtr createDetailInfoGroup(const Value& minister);    // its place is its lower edge's middle

private:
    friend class SelectCard;
    struct Listed {
        Value minister;
        std::shared_ptr<SelectCard> card = {};    // made once it comes into sight
    };
    Value selection() const override { return selectMinisterInfo; }
    void select(const Value& minister);
    void addTitle(const SelectBoxLook& look);
    void addCards(const SelectBoxLook& look);
    void addCount(const SelectBoxLook& look);
    void addSortTabs();
    void layOut(int order);
    void showCard(std::size_t index);
    void placeSelection();
    Point placeOf(std::size_t index) const;

    bool useStackPopup = false, storesOrder = false;
    int shownOrder = 0;    // none yet
    std::shared_ptr<ScrollView> list;
    std::vector<Listed> tIconGroup;    // in the list's order
    GroupPtr selectionFrame;
    std::shared_ptr<TabPanel> sortTabs;
    MinisterPartPtr figure, detail;
    Value selectMinisterInfo;
};
