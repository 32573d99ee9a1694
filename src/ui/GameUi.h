// Boxes and effects of the game that belong to no single feature.
#pragma once
#include "engine/registry.h"
#include "ui/boxes.h"
#include "ui/widgets.h"

class GameUi {
public:
    // Awards that are already saved
    void showNewGettAwardEffect(AwardEffect effect) { awardEffects.push_back(std::move(effect)); }
    const std::vector<AwardEffect>& shownAwardEffects() const { return awardEffects; }
    void getOneKeyGetAchievementAward(const Value& awards);    // of all that were claimed at once
    GroupPtr createAwardGroup(const Value& awards);            // their icons
    std::shared_ptr<PopupBox> getAwardBox(const Value& awards);
    std::shared_ptr<PopupBox> awardPopupBox2(const Value& awards, const std::string& showStr = {});
    std::shared_ptr<PopupBox> createRedPopups(AwardPopup popup);
    std::shared_ptr<PopupBox> getAwardPack(const Value& awards, const std::string& packName);
    enum class Recharge { plain, monthCard, yearCard };
    std::shared_ptr<PopupBox> rechargeAwardBox(
        Recharge kind, const Value& awards, const Value& fund = {}, Callback<> closed = {});
    void ministerAwardPopup(const Value& ministerAddSkillPoint, std::int64_t useNum);

    // Boxes
    std::shared_ptr<PopupBox> createPopupBoxBg(BoxFrame frame = {});
    GroupPtr createPopupBtn(RopeButton button);
    enum PanelStyle { fullScreen = 1, tips = 21, highlight = 22 };
    DisplayPtr createNinePatchImgWithType(int style, float width, float height);
    // A rule record of the text tables or the name of one.
    std::shared_ptr<PopupBox> createRulesPopup(const Value& rules, const ReplaceTxt& replaceTxt = {});
    std::shared_ptr<PopupBox> showConfirmDialog(Confirmation asked);
    std::shared_ptr<PopupBox> createPopupSelectionBox(ItemUse use);
    std::shared_ptr<PopupBox> createItemsLackWindow(const Value& item);
    std::shared_ptr<PopupBox> gameGoldNotEnoughBox();
    std::shared_ptr<PopupBox> createActivityEndBox(const Value& reply);

    // What stands in them
    std::shared_ptr<CheckGroup> createTxtCheckGroup(CheckText check);
    std::shared_ptr<CountSlider> createMySlider(CountRange range);
    GroupPtr createButtonBox2(const std::vector<TextButton>& buttons);
    std::shared_ptr<PlayText> createPlayText(WrittenText text);
    std::shared_ptr<ProgressBar> createColorProgressBar(double ratio, float width = 300);
    GroupPtr createDialog(const std::string& text);    // a speech bubble

    // Shows
    void createGodShowUI(const Value& buffType, double showTime, Callback<> finished = {});
    void showPowerChange(std::int64_t oldTotal, std::int64_t newTotal, const Value& gains, const Value& show = {},
        const Value& reason = {}, const Value& rise = {});

    // The store's request for a review
    bool createCommentCondition() const;
    void createCommentBox(double delay = 0, bool isAsked = false);

private:
    std::vector<AwardEffect> awardEffects;
};

inline GameUi& gameUi() { return module<GameUi>(); }
