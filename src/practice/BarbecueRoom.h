// A room in which the player cooks beside guests whom the practice server plays.
#pragma once
#include "modules/social/barbecue/Game.h"

// Unhurried and on a single stove, by the same rules as the player.
class BarbecueGuest {
public:
    BarbecueGuest(std::string roleId, std::uint32_t seed) : id(std::move(roleId)) { random.seed = seed; }

    void act(barbecue::Game& game);    // once it is time for the next move
    const std::string id;

private:
    barbecue::Move nextMove(const barbecue::Game& game) const;

    barbecue::Ms next = 0;
    RandomNum random;
};

class BarbecueRoom {
public:
    BarbecueRoom(std::string roomId, const std::string& player, const std::vector<std::string>& guestIds);

    void advance();    // to the present moment
    enum Status { waiting = 1, running, over };
    Status status() const;
    bool start();                              // false: not all are ready
    Value state(const Value& prizes) const;    // as a reply carries it, with what there is to win
    Value roleState() const { return game.kitchen().cooks.at(self).record(); }
    int points() const { return game.kitchen().cooks.at(self).points; }

    const std::string id, self;
    Value palaceId, sportId;
    bool isReady = false;
    barbecue::Game game;

private:
    bool isGuestReady(int place) const;

    std::vector<BarbecueGuest> guests;
    const double opened;    // uptimes
    double started = 0;
};
