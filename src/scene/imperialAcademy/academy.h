// The academy, where ministers and their equipment are developed.
#pragma once
#include "scene/page/Page.h"

namespace academy {
inline std::string text(const char* key, const Value& values = {}) { return page::words("ACADEMY", key, values); }
inline std::string equipText(const char* key, const Value& values = {}) {
    return page::words("EQUIP_ROOM", key, values);
}
page::Icon iconOf(const Value& ministerId);    // of one whom the player has
std::string attributeName(const Value& type);
std::string rankName(const Value& rank);

// Tells of a new rank. The attributes that the reply holds back count once the player has read it.
void showPromotion(const Value& ministerId, const Value& reply);

page::Tab roster();                                  // of the player's ministers, sorted and filtered
page::Page ministerPage(const Value& ministerId);    // of one whom the player has
enum MinisterTab { career = 1, training, destiny, talents };
void open(const Value& ministerId, MinisterTab tab);    // that page
bool hasNews(const Value& ministerId);                  // something on that page waits for the player
page::Row gradeRow(const Value& ministerId);            // and the button that confers the next grade
void showTraining(page::Sheet& sheet, const Value& ministerId);
void showDestiny(page::Sheet& sheet, const Value& ministerId);
bool hasTalents(const Value& ministerId);    // or guards, or a breakthrough
bool hasTalentNews(const Value& ministerId);
void showTalents(page::Sheet& sheet, const Value& ministerId);
page::Tab backgrounds(const Value& ministerId);    // before which he is shown
void showNewcomers(page::Sheet& sheet);            // those who can be won for the court now
void showArmory(page::Sheet& sheet);
page::Tab handbook();    // of the kinds of equipment, with awards for each

// A row for each kind of book or fruit that the player has for this minister, and one for his strength, if he can gain any.
// In the talent showdown their use counts for the event.
enum class Place { academy, showdown };    // the `Scene` of their requests
std::vector<page::Row> bookRows(const Value& ministerId, Place place);
std::vector<page::Row> fruitRows(const Value& ministerId, Place place);
std::vector<page::Row> strengthRows(const Value& ministerId, Place place);
}
