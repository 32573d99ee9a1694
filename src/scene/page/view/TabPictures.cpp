#include "scene/page/view/TabPictures.h"

#include "engine/display/standIns.h"
#include "scene/activity/ActivityTab.h"
#include "scene/page/view/inEnglish.h"
#include "scene/page/view/pieces.h"

void page::TabPictures::addTo(ActivityTab& tab, const std::string& label) {
    constexpr float x = 40, y = 39, side = 54;
    const std::string picture = skinRule("tab_marks", inEnglish(label), taken)["picture"].text();
    taken.insert(picture);
    addIcon(*tab.content, {x, y}, side, Icon::picture(picture));
}
