// Which copy of a table the current language reads. Some tables speak of a woman's role otherwise than of a man's.
#pragma once
#include "event/EventManager.h"

#include <optional>

class LanguageTables {
public:
    void load();

    // For "envset", "contents/TIPS" or "settings/TcMemorial". Empty: the base table counts.
    std::string pathOf(const std::string& name) const;
    Value settings(std::string_view name) const;    // none as well

private:
    std::optional<std::string> pathIn(const std::string& folder, const std::string& name) const;
    bool hasVariant(const std::string& name) const;
    void chooseVariants();

    Value replaceTableList() const;    // names the tables with a variant
    Value read(const std::string& path) const;

    std::string suffix;    // of the folder with hers
    Listener onSex{[this](Value) { chooseVariants(); }};
    const Value known = Value::table();    // by path
};

inline LanguageTables& languageTables() { return module<LanguageTables>(); }
