#include "i18n/Phrases.h"

#include "configs/table.h"
#include "engine/files.h"
#include "i18n/LanguageCopies.h"

#include <algorithm>

namespace {
bool hasLetters(const std::string& text) {
    return std::ranges::any_of(text, [](unsigned char letter) { return std::isalpha(letter); });
}
}

Phrases::Phrases() {
    const std::string texts = "configs/contents/", own = languageCopies().folder + texts;
    for (const files::Entry& file : files::list(Folder::resources, own)) {
        const std::string name = file.name.substr(0, file.name.rfind('.'));
        if (files::exists(Folder::resources, texts + file.name)) learn(readTable(own + name), readTable(texts + name));
    }
}

void Phrases::learn(const Value& own, const Value& english) {
    for (const auto& [key, said] : own.fields()) {
        const Value meant = english[key];
        if (said.isTable() && meant.isTable()) learn(said, meant);
        if (said.kind() != Value::Kind::text || meant.kind() != Value::Kind::text || !hasLetters(meant.text()))
            continue;
        const Value before = known[meant.text()];
        known.set(meant.text(), before.isNone() || before == said ? said : Value(false));
    }
}

void Phrases::translate(const Value& table) const {
    if (known.size() == 0) return;
    for (const auto& [key, text] : table.fields())
        if (text.isTable()) translate(text);
        else if (text.kind() == Value::Kind::text)
            if (const Value own = known[text.text()]) table.set(key, own);
}
