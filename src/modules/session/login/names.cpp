#include "modules/Module.h"
#include "modules/session/data/DataMod.h"
#include "modules/session/login/LoginMod.h"
#include "runtime/Switches.h"
#include "tools/text.h"

#include <array>

namespace {
Value ofLanguage(const Value& values) {
    const Value own = values[switches().LANGUAGE];
    return own ? own : values["en"];
}

Value limitOf(const Value& kind) {
    static constexpr std::array names{"MaxNicknameLengthDict", "AllianceNameLengthDict", "PrinceNameLengthDict",
        "CrossSiegelordTagPointTextLengthDict", "PetNameTextLengthDict2"};
    const std::int64_t number = kind.kind() == Value::Kind::text ? 0 : kind.integer();
    const bool isListed = number > 0 && number <= std::int64_t(names.size());
    return ofLanguage(dataMod().getEnvCfg(isListed ? names[std::size_t(number - 1)] : kind.text()));
}

// How many letters wide a character of the language is.
std::int64_t characterWidth() {
    const Value served = dataMod().getEnvCfg("CharacterWidthDict");
    return ofLanguage(
        served ? served : Value{{"zh-cn", 2}, {"en", 1}, {"th-la", 1}, {"zh-tw", 2}, {"ko-kr", 2}, {"ja-jp", 2}})
        .integer(1);
}

bool refuse(const char* table, const char* text) {
    Module::toast(table, text);
    return false;
}
}

bool LoginMod::judgeNameLength(const std::string& name, const Value& kind) const {
    if (name.empty()) return refuse("CHAT", "TIPS_2");
    if (name.find_first_not_of(' ') == std::string::npos) return refuse("CHAT", "TIPS_3");
    const TextLength length = getStringLen(name);
    const Value limit = limitOf(kind);
    if (!limit) return true;
    if (length.characters <= limit.integer() && length.width <= limit.integer() * characterWidth()) return true;
    return refuse("PRINCE", "NUM_UP_LIMIT");
}
