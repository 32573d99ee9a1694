// Lets the player pick one of several pots, each shown by a costume. A picker derives from it and supplies the pots and
// the panel below the figure:
//     openView<JackpotBox>(title)->createBox();
#pragma once
#include "classes/costume/selectBox/PotIcon.h"
#include "ui/PickerBox.h"

#include <vector>

// Tells of the selected pot. Its place is its middle.
class CostumeBaseInfo : public Group {
public:
    virtual void updateBaseInfo(const Value& /*potId*/, const Value& /*costumeInfo*/) {}

    const GroupPtr infoGroup = add<Group>();    // hidden for the pot that is the player's jackpot already
};

class CostumeSelectBox : public PickerBox {
public:
    struct Pot {
        Value id, costumeInfo;    // without a costume a stand-in is shown
    };

    void createBox(float scrollHeight = 519);    // the first pot is selected
    void updateBox();                            // after locks or data have changed
    Value selected() const { return selectId; }

protected:
    explicit CostumeSelectBox(const std::string& title = {}, Callback<> btnCloseFunc = {});

    virtual std::vector<Pot> getCostumeList() const = 0;
    virtual std::shared_ptr<CostumeBaseInfo> createCostumeBaseInfo() = 0;
    virtual bool checkCostumeLock(const Value& /*potId*/) const { return true; }
    virtual void setIconLock(PotIcon&, bool /*isLocked*/) {}
    virtual void update(const Value& /*potId*/) {}    // whatever else the picker shows of it, in `updateBox`

    // For `setIconLock`
    static GroupPtr createIconLockGroup();
    static void setLockIcon(DisplayObject& shown, bool isLocked);

private:
    Value selection() const override { return selectId; }
    void createCostumeIcon(Group& list, const Pot& pot);
    void updateIconList();
    void select(const Value& potId, const Value& costumeInfo);
    void setImg(const Value& costumeInfo);

    std::vector<std::shared_ptr<PotIcon>> tCostumeGroup;
    GroupPtr costumeImgGroup, selectionFrame;
    std::shared_ptr<CostumeBaseInfo> baseInfoGroup;
    Value selectId, selectedCostume;
};
