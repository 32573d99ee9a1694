#pragma once
#include <string>

namespace page {
std::string inEnglish(const std::string& shown);    // a text of the tables, whatever the language; any other as it is
// Of all English texts that the language says like this, as one word often stands for several: "Ranking", "Leaderboard".
std::string wordsInEnglish(const std::string& shown);
}
