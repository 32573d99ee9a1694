/*
 * Swaps a drawn text for a live field and back. A press on the well calls `edit`, which clears the
 * drawn text and shows the field; the event `ended` leads to `showResting`, which hides the field
 * and draws its text, or the hint if there is none. What was typed is kept in the field alone,
 * also while it is hidden.
 */
#include "scene/page/view/TypingLine.h"

#include "engine/display/Image.h"
#include "scene/page/view/pieces.h"
#include "tools/text.h"
#include "ui/widgets/animations.h"

#include <numeric>

namespace page {
namespace {
constexpr float wellHeight = 52, wellEdge = 16;
}

TypingLine::TypingLine(float width, std::string placeholder, int mostLetters, Callback<> submitted)
    : room(width - 2 * wellEdge), hint(std::move(placeholder)) {
    onPress(
        *add<Panel>("well", width, wellHeight), [](bool) {}, [this] { edit(); });
    resting = add<Group>();
    field = add<TextField>(room, wellHeight);
    field->onInput = [this, mostLetters, submitted = std::move(submitted)](TextField::Event event) {
        if (event == TextField::ended) showResting();
        if (event == TextField::submitted) submitted();
        if (event != TextField::editing) return;
        const std::vector<std::string> letters = ustring(field->text());
        // Counted and cut by the pieces of `ustring`, not by bytes. The `max` keeps the end of the
        // range from falling before its begin if the limit is negative.
        if (std::ssize(letters) > mostLetters)
            field->setText(std::accumulate(letters.begin(), letters.begin() + std::max(0, mostLetters), std::string()));
    };
    showResting();
}

std::string TypingLine::text() const {
    const std::string& typed = field->text();
    const std::size_t begin = typed.find_first_not_of(' ');
    // For "  ab " the first letter is at 2 and the last at 3, so 3 + 1 - 2 = 2 are taken.
    return begin == std::string::npos ? "" : typed.substr(begin, typed.find_last_not_of(' ') + 1 - begin);
}

void TypingLine::setText(const std::string& text) {
    field->setText(text);
    // While the field is open the resting text must stay cleared, and `ended` will draw it anew.
    if (!field->isVisible) showResting();
}

void TypingLine::edit() {
    resting->clear();
    field->isVisible = true;
    field->edit();
}

void TypingLine::endEditing() {
    if (field->isVisible) keyboard().close();
}

void TypingLine::showResting() {
    const bool isEmpty = field->text().empty();
    field->isVisible = false;
    resting->clear();
    addFitted(*resting, {-room / 2, 0}, room, isEmpty ? hint : field->text(),
        {.colour = isEmpty ? Colour::faint : Colour::input});
}
}
