// The round buttons of the main scene: each way's entrances in its places, and lists for those that find none.
#pragma once
#include "engine/Callback.h"
#include "scene/placeMap/Entrance.h"
#include "ui/widgets/View.h"

#include <span>

class Button;

class EntranceButtons : public View {
public:
    EntranceButtons(Group& scene, std::span<const Entrance> entrances);    // which outlive it

private:
    struct Shown {
        const Entrance* entrance;
        bool isThere = false, hasNews = false;
        std::shared_ptr<Button> button = {};
        std::optional<std::size_t> seat = {};
    };
    using Several = std::vector<Shown*>;
    // A button that opens a list.
    struct Gate {
        std::shared_ptr<Button> button;
        std::vector<const Entrance*> behind = {};
    };

    void listen();
    static bool ask(Shown& shown);    // gives whether its answers have changed
    void askSome();
    void passSecond();
    void arrange();
    Several thereOf(Entrance::Way way);
    static void seat(Several& there, std::size_t places, Several& rest);
    void place(Shown& shown, Point at);
    void place(Gate& gate, const Several& behind, Point at);
    std::shared_ptr<Button> addGate(const char* label, Entrance::Way way, const char* glyph, Callback<> open);

    std::vector<Shown> all;
    Gate moreEvents, more, world;
    std::size_t bottomSeats = 0;    // as many as there were when the scene opened
    std::size_t nextAsked = 0, leftToAsk = 0;
};
