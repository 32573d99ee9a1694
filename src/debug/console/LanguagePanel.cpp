/*
 * Shows a grid of language buttons that can be dragged about the screen, and makes the tapped one
 * the current pick. The constructor adds a button for each language that has both a folder and a
 * label here, then sizes the ground to fit. `select` colours the plates, stores the pick and
 * announces it by an event.
 */
#include "debug/console/LanguagePanel.h"

#include "debug/HotSwitchLang.h"
#include "debug/console/pieces.h"
#include "engine/display/Stage.h"
#include "engine/display/shapes.h"
#include "engine/files.h"
#include "event/EventManager.h"
#include "runtime/Switches.h"

namespace console {
namespace {
constexpr std::pair<std::string_view, const char*> labels[] = {{"zh-cn", "简"}, {"zh-tw", "繁"}, {"ja-jp", "日"},
    {"ko-kr", "韩"}, {"en", "英"}, {"th-la", "泰"}, {"id-id", "印"}, {"ru-ru", "俄"}, {"ms-my", "马"}, {"de-de", "德"},
    {"fr-fr", "法"}, {"vi-vn", "越"}, {"pt-pt", "葡"}, {"es-es", "西"}, {"it-it", "意"}, {"tr-tr", "土"}};
constexpr int columns = 3;
constexpr float cell = 48;

class LanguagePanel : public Group {
public:
    LanguagePanel() {
        // Added before the buttons so that it lies beneath them; its real height is set once they
        // are counted.
        const auto ground = add<Rect>(columns * cell, cell);
        for (const files::Entry& entry : files::list(Folder::resources, "i18n/delete"))
            for (const auto& [code, label] : labels)
                if (entry.isFolder && entry.name == code) addLanguage(entry.name, label);
        // The rows are rounded up and one more is kept for the title: 7 languages make (7 + 2) / 3
        // = 3 rows, with the title 4, so the box is 192 high.
        box = {columns * cell, float((plates.size() + columns - 1) / columns + 1) * cell};
        ground->setSize(box);
        ground->setAnchor(0, 0);
        add<Text>("语 言", TextStyle{.colour = {255, 255, 255}})->setXY(box.width / 2, box.height - cell / 2);
        onTouch([this](const TouchEvent& event) { return drag(event), true; });
        onTap([](const TapEvent&) { return true; });
        // Marks a pick made before this panel was built, and sends the event for it again. A code
        // without a button is passed over.
        if (const std::string picked = hotSwitchLang().getHotLanguage(); plates.contains(picked)) select(picked);
    }

private:
    void addLanguage(const std::string& code, const char* label) {
        // Read before the new plate enters the map, so the first button gets 0. Place 4 is the
        // second column of the second row, with its middle at 72, 72.
        const auto place = plates.size();
        const GroupPtr button = add<Group>();
        button->setXY((float(place % columns) + 0.5f) * cell, (float(place / columns) + 0.5f) * cell);
        plates[code] = button->add<Rect>(cell - 6, cell - 6, Colour(200, 200, 200));
        button->add<Text>(label, TextStyle{.size = 20, .colour = {0, 0, 0}});
        // Copies the code into the handler, because the reference ends with this call.
        button->onTap([=, this](const TapEvent&) { return select(code), true; });
    }

    void select(const std::string& code) {
        for (const auto& [own, plate] : plates)
            plate->fill = own == code ? Colour(255, 210, 90) : Colour(200, 200, 200);
        // Stored before the event goes out, so that a listener who asks for the language gets the
        // new one.
        hotSwitchLang().setHotLanguage(code);
        eventManager().dispatchEvent("__debug_switch_hot_lang", code);
    }

    void drag(const TouchEvent& event) {
        if (event.phase == TouchEvent::began) {
            stage().setFocus(this);
            before = {x, y};
        }
        if (!stage().hasFocus(*this)) return;
        // Worked out from the start of the touch and then clamped, so a finger that overshoots the
        // edge and returns finds the panel at the same spot under it.
        setXY(std::clamp(before.x + event.x - event.xStart, 0.f, SCREEN_W - box.width),
            std::clamp(before.y + event.y - event.yStart, 0.f, SCREEN_H - box.height));
        // A cancelled touch must give up the focus as well, or it would stay with the panel.
        if (event.phase == TouchEvent::ended || event.phase == TouchEvent::cancelled) stage().setFocus(nullptr);
    }

    std::map<std::string, std::shared_ptr<Rect>> plates;
    Size box;
    Point before;
};
}

GroupPtr newEntrance() { return stage().whole()->add<LanguagePanel>(); }
}
