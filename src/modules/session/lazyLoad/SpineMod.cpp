#include "modules/session/lazyLoad/SpineMod.h"

#include "enum/LAZY_LOAD_FILE_STATUS.h"
#include "modules/session/lazyLoad/LazyLoadMod.h"
#include "ui/widgets/Spine.h"

#include <algorithm>
#include <sstream>

const std::vector<std::string>& SpineMod::getImgListWithAtlas(const std::string& atlas) {
    static const std::vector<std::string> none;
    if (auto known = images.find(atlas); known != images.end()) return known->second;
    const auto text = spine().spine1ReadFile("assets/spine/" + atlas + ".atlas");
    if (!text) return none;
    std::vector<std::string>& list = images[atlas];
    std::istringstream lines(*text);
    for (std::string line; std::getline(lines, line);) {
        std::erase(line, '\r');
        if (line.find(".png") != line.npos) list.push_back("assets/spine_img/" + line);
    }
    return list;
}

bool SpineMod::checkLazyImgFullWithAtlas(const std::string& atlas) {
    return std::ranges::all_of(getImgListWithAtlas(atlas), [](const std::string& image) {
        const Value file = lazyLoadMod().getLazyLaodFileInfo(image);
        return !file || file["status"] == LAZY_LOAD_FILE_STATUS::COMPLETE;
    });
}
