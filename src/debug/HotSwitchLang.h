// A developer's pick of another language: what is built from then on uses its tables.
#pragma once
#include "engine/registry.h"

#include <string>

class HotSwitchLang {
public:
    std::string getHotLanguage() const { return picked; }    // empty without a pick
    void setHotLanguage(std::string language) { picked = std::move(language); }

private:
    std::string picked;
};

inline HotSwitchLang& hotSwitchLang() { return module<HotSwitchLang>(); }
