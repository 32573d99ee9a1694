// Puts the current language's own tables, pictures, animations and sounds in the place of those of the base game. What an
// update has brought goes before both.
#pragma once
#include "engine/display/Pictures.h"

class LanguageManager {
public:
    void load();
    ~LanguageManager();

    void setEdition();    // the switch `i18n`, for the language as it is now

private:
    void redirectPictures();
    std::optional<FoundFile> fileOf(const PictureName& name) const;
    SheetFiles sheetOf(const std::string& name) const;

    decltype(Pictures::fileOf) baseFileOf;
    decltype(Pictures::sheetOf) baseSheetOf;
};

inline LanguageManager& languageManager() { return module<LanguageManager>(); }
