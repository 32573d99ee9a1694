/*
 * Lists the ministers that the equipment module gives and hands the chosen record to the listener.
 * One marked IsSend stays in the list with a slightly grey button, and choosing him brings a
 * prompt instead of an answer.
 */
#include "scene/minister/WearerBox.h"

#include "configs/CfgManager.h"
#include "modules/ministers/equip/EquipRoomMod.h"
#include "ui/widgets/UiCommon.h"

namespace {
class Choice : public MinisterPart {
public:
    explicit Choice(std::shared_ptr<Button> choose) : button(std::move(choose)) {
        insert(button);
        button->y = -44;
    }
    void update(const Value& minister) override { button->setSlightGray(bool(minister["IsSend"])); }

private:
    const std::shared_ptr<Button> button;
};
}

WearerBox::WearerBox(Callback<const Value&> listener) : chosen(std::move(listener)) {
    setUseStackPopup(true);
    createBox({});
}

Value WearerBox::getMinisterList() const { return equipRoomMod().getMinsterListCopy(); }

bool WearerBox::checkMinisterLock(const Value& minister) const { return bool(minister["IsSend"]); }

MinisterPartPtr WearerBox::createDetailInfoGroup(const Value& minister) {
    auto choice = std::make_shared<Choice>(createBoxBtn({.label = cfgManager().contents("EQUIP_ROOM")["CHOOSE"].text(),
        .listener = [this](const Value& wearer) { choose(wearer); }}));
    choice->update(minister);
    return choice;
}

void WearerBox::choose(const Value& minister) {
    // The grey button is only a hint, so the refusal itself is made here. It leaves the box open
    // for another choice, while a good one is passed on first and then closes the box.
    if (checkMinisterLock(minister)) return uiCommon().prompt(academyText("IN_FIGHT").text());
    chosen(minister);
    box().removeGroup();
}
