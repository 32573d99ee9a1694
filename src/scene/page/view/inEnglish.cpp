#include "scene/page/view/inEnglish.h"

#include "configs/CfgManager.h"
#include "configs/table.h"
#include "engine/files.h"
#include "i18n/LanguageTables.h"
#include "scene/page/words.h"

#include <map>

namespace page {
namespace {
// Of the tables that the language has translated.
class EnglishTexts {
public:
    EnglishTexts() {
        for (const files::Entry& file : files::list(Folder::resources, "configs/contents")) {
            const std::string name = file.name.substr(0, file.name.find('.')), path = "contents/" + name;
            if (!languageTables().pathOf(path).empty()) add(cfgManager().contents(name), readTable("configs/" + path));
        }
    }

    std::map<std::string, std::string> known;

private:
    void add(const Value& shown, const Value& english) {
        for (auto [key, text] : english.fields())
            if (text.isTable()) add(shown[key], text);
            else known.try_emplace(filled(shown[key]), filled(text));
    }
};
}

std::string inEnglish(const std::string& shown) {
    const auto& known = module<EnglishTexts>().known;
    const auto found = known.find(shown);
    return found == known.end() ? shown : found->second;
}
}
