// Boxes and effects of the game that belong to no single feature. Boxes stand on the screen as soon as they are made.
#pragma once
#include "engine/registry.h"
#include "ui/boxes.h"
#include "ui/widgets/CountSlider.h"
#include "ui/widgets/PlayText.h"
#include "ui/widgets/ProgressBar.h"

class GameUi {
public:
    using BoxPtr = std::shared_ptr<PopupBox>;

    // Awards that are already saved
    void showNewGettAwardEffect(const AwardEffect& effect);
    const std::vector<AwardEffect>& shownAwardEffects() const { return awardEffects; }    // the newest last
    GroupPtr createAwardGroup(const Value& awards);                                       // their icons
    BoxPtr getAwardBox(const Value& awards);
    BoxPtr getOneKeyGetAchievementAward(const Value& awards) { return getAwardBox(awards); }    // claimed all at once
    BoxPtr awardPopupBox2(const Value& awards, const std::string& showStr);
    BoxPtr createRedPopups(const AwardPopup& popup);
    BoxPtr getAwardPack(const Value& awards, const std::string& packName);
    enum class Recharge { plain, monthCard, yearCard };
    BoxPtr rechargeAwardBox(Recharge kind, const Value& awards, Callback<> closed = {});
    BoxPtr ministerAwardPopup(const Value& gains, std::int64_t useNum);    // {CfgId, SkillPoint or Growth} each

    // Boxes
    BoxPtr createPopupBoxBg(const BoxFrame& frame = {});
    GroupPtr createPopupBtn(const RopeButton& button) { return ropeButton(button); }
    enum PanelStyle { fullScreen = 1, paper = 2, lacquer = 3, tips = 21, highlight = 22 };
    DisplayPtr createNinePatchImgWithType(int style, float width, float height);
    BoxPtr createRulesPopup(const Value& rules, const ReplaceTxt& replaceTxt = {});    // a rule record, or its name
    BoxPtr showConfirmDialog(const Confirmation& asked);
    BoxPtr createPopupSelectionBox(const ItemUse& use);
    BoxPtr createItemsLackWindow(const Value& item);
    BoxPtr gameGoldNotEnoughBox();
    BoxPtr createActivityEndBox(const Value& reply);

    // What stands in them
    std::shared_ptr<CheckGroup> createTxtCheckGroup(const CheckText& check) {
        return std::make_shared<CheckGroup>(check);
    }
    std::shared_ptr<CountSlider> createMySlider(const CountRange& range) {
        return std::make_shared<CountSlider>(range);
    }
    std::shared_ptr<PlayText> createPlayText(const WrittenText& text) { return std::make_shared<PlayText>(text); }
    std::shared_ptr<ProgressBar> createColorProgressBar(double ratio, float width = 300) {
        return std::make_shared<ProgressBar>(width, ratio);
    }
    GroupPtr createButtonBox2(const std::vector<TextButton>& buttons);
    GroupPtr createDialog(const std::string& text);    // a speech bubble, whose tail ends at its place

    // Shows
    void createGodShowUI(const Value& buffType, double showTime, Callback<> finished = {});
    // The national power has risen. The display arguments are the caller's own.
    void showPowerChange(std::int64_t oldTotal, std::int64_t newTotal, const Value& gains = {}, const Value& show = {},
        const Value& reason = {}, const Value& rise = {});

    // The store's request for a review
    bool createCommentCondition() const;
    void createCommentBox(double delay = 0);

private:
    std::vector<AwardEffect> awardEffects;
};

inline GameUi& gameUi() { return module<GameUi>(); }
