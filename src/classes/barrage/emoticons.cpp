/*
 * Cuts a message at its marks and gives back text and pictures in their old order, the number of a
 * mark choosing its picture.
 */
#include "classes/barrage/emoticons.h"

#include "modules/social/chat/ChatTexts.h"
#include "tools/text.h"
#include "ui/widgets/Sprite.h"

namespace {
// None if there is no art for it.
DisplayPtr emoticon(std::int64_t number) {
    const SpritePtr face = sprite().create({.sprName = "expression" + std::to_string(number), .autoRemove = false});
    // Without art for this number the picture of 1 is used; if that has none either the result is
    // null, which also ends the recursion.
    if (face->children().empty()) {
        face->removeSelf();
        return number == 1 ? nullptr : emoticon(1);
    }
    face->setScale(0.35f);
    face->play();
    const auto holder = std::make_shared<Group>();
    holder->anchorChildren = true;
    holder->insert(face);
    return holder;
}
}

std::vector<InlinePiece> withEmoticons(const std::string& words, Colour colour, bool isWide) {
    const auto [text, numbers] = ChatTexts::convertMsgExp(ustring(words), isWide);
    const std::vector<std::string> parts = split(text, "#");    // words and marks in turn
    std::vector<InlinePiece> pieces;
    for (std::size_t i = 0; i < parts.size(); i++) {
        // Odd parts are marks, so parts[3] belongs to numbers[1]. A mark without a picture is
        // written out as text.
        if (i % 2 == 0) pieces.push_back({parts[i], colour});
        else if (const DisplayPtr image = emoticon(Value(numbers[i / 2]).integer(1)))
            pieces.push_back({.image = image});
        else pieces.push_back({"#" + numbers[i / 2], colour});
    }
    std::erase_if(pieces, [](const InlinePiece& piece) { return piece.text.empty() && !piece.image; });
    return pieces;
}
