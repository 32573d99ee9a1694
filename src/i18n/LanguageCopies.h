// What one language has of its own: a folder that mirrors the resources.
#pragma once
#include <string>

class LanguageCopies {
public:
    explicit LanguageCopies(const std::string& language) : folder("i18n/delete/" + language + "/") {}
    virtual ~LanguageCopies() = default;

    const std::string folder;
    virtual std::string tableFolder() const { return folder; }    // another one while a developer has picked it

    // Where the copy lies below the resources; empty: the language has none.
    virtual std::string asset(const std::string& path) = 0;
    virtual std::string table(const std::string& path) = 0;    // without an extension
    virtual std::string frame(const std::string& pack, const std::string& name) = 0;
    // Whether it has that sheet whole: the picture and the table of its frames.
    virtual bool hasSheet(const std::string& /*name*/) { return false; }
};

LanguageCopies& languageCopies();    // of the current language

// "en", "pt-pt". The code comes from the publisher's layer and names folders, so anything else is refused.
bool isLanguageCode(const std::string& text);
