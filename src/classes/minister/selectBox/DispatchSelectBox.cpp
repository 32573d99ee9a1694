/*
 * Fills the picker with a detail panel that shows a minister's power, level and totals and offers
 * to send him out or to restore him. The panel holds no rules of its own: it asks the box's
 * callbacks which button fits, and its buttons hand the id back to the box. Recovery ends in the
 * picker's update().
 */
#include "classes/minister/selectBox/DispatchSelectBox.h"

#include "configs/CfgManager.h"
#include "engine/display/Image.h"
#include "i18n/I18nUiManager.h"
#include "modules/ministers/minister/MinisterAttributeMod.h"
#include "tools/numbers.h"
#include "ui/widgets/UiCommon.h"
#include "ui/widgets/fontUtils.h"

namespace {
constexpr float panelWidth = 416, panelHeight = 157, inwards = 20, half = panelWidth / 2, buttonX = 106;

class DispatchPanel : public MinisterPart {
public:
    // The origin is the middle of the lower edge, so places inside the panel have negative
    // heights. The parts must all exist before update() at the end, which writes to them without
    // checking.
    DispatchPanel(DispatchSelectBox& picker, const Value& minister) : box(picker), shown(minister) {
        constexpr float powerY = 28 - panelHeight, linesY = 68 - panelHeight, beforeButton = 8;
        // From the left inset to 8 before the button: 208 + 106 - 100 - 20 - 8 = 186.
        constexpr float room = half + buttonX - 100 - inwards - beforeButton;
        nameAddY = -47;
        add<Panel>("row_lacquer", panelWidth, panelHeight)->y = -panelHeight / 2;
        auto label = add<Text>(
            academyText("FIGHT_POWER").text(), TextStyle{.colour = Colour::heading, .face = TextStyle::title});
        // The label is fitted first, because the number is placed by the width that results.
        fontAdaptation(*label, {half - inwards, 0});
        label->setAnchor(0, 0.5f);
        label->setXY(inwards - half, powerY);
        power = uiCommon().numberUsingPackImage(minister["FightPower"], 28);
        power->setAnchor(0, 0.5f);
        power->setXY(label->x + label->width() + 12, powerY);
        insert(power);
        totals = add<MinisterLines>(minister, totalsOf, TextStyle{.size = 18, .align = TextStyle::left}, room);
        totals->setXY(inwards - half, linesY);
        insert(special = box.createSpecialInfo(minister));
        addButtons();
        update(minister);
    }

    void update(const Value& minister) override {
        shown = minister;
        power->setText(minister["FightPower"].text());
        totals->update(minister);
        special->update(minister);
        // Both buttons share one place, so at most one may show: readiness wins, then a possible
        // recovery, and otherwise neither.
        const bool isReady = box.canDispatch(minister["Id"]);
        dispatch->isVisible = isReady;
        recover->isVisible = !isReady && box.canRecover(minister["Id"]);
    }

private:
    static std::vector<std::string> totalsOf(const Value& minister) {
        const Value id = ministerIdOf(minister);
        const auto line = [](Key name, const std::string& value) { return academyText(name).text() + "：" + value; };
        return {line("INFO_LV", minister["Lv"].text()),
            line("INFO_TOTAL_APTITUDE",
                uiCommon().numberWithSeparator(ministerAttributeMod().getMinisterAptitudeTotalAdd(id))),
            line("INFO_ATTRIBUTE_TIP",
                uiCommon().numberWithSeparator(ministerAttributeMod().getMinisterAttributeTotalAdd(id)))};
    }

    void addButtons() {
        // The listeners read `shown` when pressed, so they act on the minister of the latest
        // update() and not on the one the panel was built with.
        dispatch = box.createBoxBtn({.label = cfgManager().contents("DRILL")["BTN_LABEL"]["DISPATCH"].text(),
            .listener = [this](const Value&) { box.dispatchMinister(shown["Id"]); },
            .closFlag = true});
        recover = box.createBoxBtn({.label = academyText("RECOVER").text(),
            .listener = [this](const Value&) { box.recover(shown["Id"]); },
            .width = float(i18nUiManager()["HUNT"]["RECOVER_TXT_WIDTH"].number())});
        for (const auto& button : {dispatch, recover}) {
            button->setXY(buttonX, 20 - panelHeight / 2);
            insert(button);
        }
    }

    // A reference: the picker must outlive its panel.
    DispatchSelectBox& box;
    Value shown;
    std::shared_ptr<Text> power;
    std::shared_ptr<MinisterLines> totals;
    MinisterPartPtr special;
    std::shared_ptr<Button> dispatch, recover;
};
}

MinisterPartPtr DispatchSelectBox::createIconInfo(const Value& minister) {
    const auto write = [](const Value& shown) -> std::vector<std::string> {
        return {academyText("INFO_LV").text() + ":" + shown["Lv"].text(),
            academyText("FIGHT_POWER").text() + ":" + numericConversion(shown["FightPower"].integer())};
    };
    return std::make_shared<MinisterLines>(minister, write, TextStyle{.size = 14}, SelectCard::pictureWidth);
}

MinisterPartPtr DispatchSelectBox::createDetailInfoGroup(const Value& minister) {
    return std::make_shared<DispatchPanel>(*this, minister);
}

void DispatchSelectBox::recover(const Value& ministerId) {
    // Recovery may finish after the picker has closed, so the refresh goes through whileOpen().
    recoverMinister(ministerId, whileOpen([this] { update(); }));
}
