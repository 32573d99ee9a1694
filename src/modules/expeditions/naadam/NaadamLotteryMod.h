// The lottery, which is paid with hada. Each draw moves the player on along a ring of grids.
#pragma once
#include "modules/expeditions/naadam/NaadamDraw.h"

class NaadamLotteryMod : public NaadamDraw {
public:
    enum StepPart { drawCount = 1, grid, number, hadaLeft, lap = 6 };
    static constexpr int lapMarker = 31;    // in place of a grid

    Milestones milestones() const override;
    static Value priceOf(int draws);            // in hada, if it is known
    bool hasEnoughHada(int draws = 1) const;    // that the player is reminded to draw
    bool checkLotteryRedPoint() const;

    // Fetches the tables unless they are held; then `done` runs at once, without a reply.
    void getLotteryAwardCfg(Reply done);
    // None while they are being fetched.
    Value getDrawMenuCfg(Reply fetched = {}) { return heldOrFetch(kept->menu, std::move(fetched)); }
    Value getDrawNumCfg(Reply fetched = {}) { return heldOrFetch(kept->milestones, std::move(fetched)); }

    void getLotteryAward(int count, Reply done, Reply failed = {});
    void getLotteryTotalAward(const Value& index, Reply done) { claim(17319, index, "DrawAwardIndexList", done); }

    // The steps of the last draw, or the given ones, each with its lap and with a marker wherever a lap ends.
    void updateLotteryResultList(const Value& steps) { login->steps = tableOr(steps); }
    Value getLotteryResultList(const Value& steps = {}) const;
    Value getTenLotteryNum(const Value& steps = {}) const;
    static Value getLightAwardList(const Value& steps, int ofLap);

private:
    void init() override { login.clear(); }
    Value menu() const override { return kept->menu; }
    Value heldOrFetch(Value table, Reply fetched);

    struct Login {
        Value steps, beforeDraw;
        bool firstInLottery = false;
    };
    struct Kept {
        Value menu, milestones;
    };
    KeptForEvent<Login> login{*this};
    KeptForEvent<Kept> kept{*this};
};

inline NaadamLotteryMod& naadamLotteryMod() { return module<NaadamLotteryMod>(); }
