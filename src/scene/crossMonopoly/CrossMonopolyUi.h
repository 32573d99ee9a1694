// The boxes of the board event that do not belong to a stop of the token, and the small pieces of its board.
#pragma once
#include "engine/display/Group.h"
#include "engine/registry.h"
#include "value/value.h"

class SkyLantern : public Group {
public:
    SkyLantern();
    void playShine();
};

class CrossMonopolyUi {
public:
    // What a tap on a cell tells about it
    void createMonopolyGridView(const std::string& key, const Value& extraParams);
    void createBattleGridView(const Value& npcId);
    void createBuffGridView();
    void createFlowerArtPopupDialog(const Value& buildCfg);    // what the building of this level produces

    void selectMinimumRewardPopups();
    void poolAwardSelectView(const Value& affair);
    void createAllianceHelpBoxWindowView();
    void vitReceiveView(const Value& gifts);

    void createMonopolyRedPopups(const char* key, const Value& extra);    // the key names its title
    void getAwardInSecondDialogBox(const Value& awardList);               // nothing once the board is closed
    void createCrossMonopolyRankListBox(int rankType);                    // of the lists that came last

    DisplayPtr createMaterialItem(const Value& materialType);
    DisplayPtr createItemNumGroup(const Value& count);
    std::shared_ptr<SkyLantern> createGiftKongMingDengSprite() { return std::make_shared<SkyLantern>(); }
};

inline CrossMonopolyUi& crossMonopolyUi() { return module<CrossMonopolyUi>(); }
