// The boxes of the island that its modules open. Each runs `closed` once, however it goes.
#pragma once
#include "engine/Callback.h"
#include "engine/registry.h"
#include "value/value.h"

class IslandUi {
public:
    void createLeaderBoard(const Value& board);    // {key, rankList}

    // A question and an award box. The key names the text, whose placeholders are the fields of `values`.
    void createBoxPopups(const char* key, const Value& values, Callback<> confirm, Callback<> closed);
    void createRedPopups(const char* key, const Value& values, Callback<> closed = {});    // with an `awardList`
    void getChargeGiftAwardPopups(const Value& gift, Callback<> closed);    // {CashGiftLv, BuffList, AwardList}

    void showIslandFightDialog(const Value& fight, Callback<> closed);    // as `getFightData` makes it
    void threeAttackPopups(const Value& helpers, Callback<> closed);      // {NickName, Damage} each
    void captureMinisterEffect(const Value& ministerId, Callback<> closed);
};

inline IslandUi& islandUi() { return module<IslandUi>(); }
