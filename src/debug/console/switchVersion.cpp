/*
 * Lets the user pick a language version and restarts the game in it. Touching a label only sets
 * chosen and moves the marker; OK hands the choice to apply(). That rewrites two switches in
 * macro.json, sets the same values in the running program and the SDK, and logs out with a
 * restart.
 */
#include "debug/console/switchVersion.h"

#include "debug/console/pieces.h"
#include "engine/display/shapes.h"
#include "engine/files.h"
#include "modules/Module.h"
#include "modules/session/login/LoginMod.h"
#include "runtime/Switches.h"
#include "sdkManager/SdkManager.h"
#include "ui/widgets/UiCommon.h"

namespace {
// The language alone does not tell versions apart: the first two entries are both "zh-cn" and
// differ in isOverseasvs.
struct Version {
    const char *label, *lang;
    bool isOverseasvs = true;
};
constexpr Version versions[] = {{"简体", "zh-cn", false}, {"海外简体", "zh-cn"}, {"海外繁体", "zh-tw"},
    {"韩文", "ko-kr"}, {"日文", "ja-jp"}, {"泰文", "th-la"}, {"英文", "en"}, {"越南", "vi-vn"}, {"印尼", "id-id"},
    {"俄文", "ru-ru"}, {"马来语", "ms-my"}, {"德语", "de-de"}, {"法语", "fr-fr"}, {"西班牙语", "es-es"},
    {"葡萄牙语", "pt-pt"}, {"印度", "hi-in"}, {"土耳其语", "tr-tr"}, {"意大利语", "it-it"}, {"波兰语", "pl-pl"},
    {"阿拉伯语", "ar-sa"}};

// Every other byte of the text stays. False if the text does not set this switch.
bool replaceSwitch(std::string& text, const char* name, const Value& value) {
    // Searches for the name with its quotes, so a longer name that contains it does not match.
    const std::size_t at = text.find(Value(name).json());
    if (at == text.npos) return false;
    // The value runs from behind the colon to the next comma, brace or blank: in "LANGUAGE": "en",
    // the quoted "en" is replaced and the comma stays. A value may therefore hold none of these
    // itself.
    const std::size_t from = text.find_first_not_of(": \t\r\n", at + Value(name).json().size());
    const std::size_t end = text.find_first_of(",} \t\r\n", from);
    if (end == text.npos) return false;
    text.replace(from, end - from, value.json());
    return true;
}

void apply(const Version& version) {
    constexpr const char* file = "macro.json";
    // An unreadable file gives an empty text, in which no switch is found, so it ends in the
    // toast.
    std::string text = files::read(Folder::resources, file).value_or("");
    // Both switches are changed in memory first; if either is missing, the file is not written.
    if (!replaceSwitch(text, "ISOVERSEASVS", version.isOverseasvs) || !replaceSwitch(text, "LANGUAGE", version.lang) ||
        !files::write(Folder::resources, file, text))
        return Module::toast("无法写入 macro.json");
    switches().ISOVERSEASVS = version.isOverseasvs;
    switches().LANGUAGE = version.lang;
    sdkManager().setLanguage(version.lang);    // or the restart would take the publisher's again
    loginMod().handleLogout({{"reStart", true}, {"completeReStart", true}});
}

class VersionPanel : public Group {
public:
    VersionPanel() {
        uiCommon().createMaskLayer({.parent = add<Group>(), .tapListener = [this] { removeSelf(); }});
        const GroupPtr box = add<Group>();
        box->setXY(HALF_W, HALF_H);
        console::swallowTouches(*box);
        box->add<Rect>(600.f, 500.f);
        box->add<Text>("--语言--", white)->y = -220;
        // Made before the labels, as addLabel() may already move it.
        marker = box->add<Text>("●", white);
        marker->isVisible = false;
        for (int row = 0; const Version& version : versions) addLabel(*box, version, row++);
        console::addButton(*box, {0, 215}, "OK", [this] { apply(*chosen); });
    }

private:
    void addLabel(Group& box, const Version& version, int row) {
        constexpr int rowsInColumn = 7;
        const auto label = box.add<Text>(version.label, white);
        label->anchorX = 0;
        // Columns of seven: row 8 is the second label of the second column, at x = -65, y = -108.
        label->setXY(-255 + float(row / rowsInColumn) * 190, -160 + float(row % rowsInColumn) * 52);
        const auto choose = [this, &version, at = Point{label->x - 22, label->y}] {
            chosen = &version;
            marker->setXY(at.x, at.y);
            marker->isVisible = true;
        };
        label->onTouch([choose](const TouchEvent&) { return choose(), true; });
        if (switches().LANGUAGE == version.lang) choose();
    }

    const TextStyle white{.size = 30, .colour = {255, 255, 255}};
    // Starts at the first entry and is never null, so OK can use it before any label is touched.
    const Version* chosen = versions;
    DisplayPtr marker;
};
}

GroupPtr switchVersion::start() {
    // With BUILDVER set there is no panel, but the caller still gets a group to insert.
    if (switches().BUILDVER) return std::make_shared<Group>();
    return std::make_shared<VersionPanel>();
}
