// What the operator tells the players: before the login, in the game, and how to reach him.
#pragma once
#include "engine/Callback.h"
#include "engine/Life.h"
#include "engine/registry.h"
#include "value/value.h"

class NoticeMod {
public:
    // Without a notice nobody is called.
    void getGameNotice(Callback<Value> shown = {});    // raises "get_game_out_notice", too
    void getGameInNotice(Callback<Value> shown);       // of the selected server, once a login
    void getContactNotice(Callback<Value> shown);

private:
    Life life;
};

inline NoticeMod& noticeMod() { return module<NoticeMod>(); }
