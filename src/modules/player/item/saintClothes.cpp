#include "modules/player/item/saintClothes.h"

#include "modules/rewards/annals/AnnalsHonorMod.h"

namespace {
constexpr int firstId = 12, stages = 8, kinds = 2;
}

bool isSaintCloth(std::int64_t id) { return id >= firstId && id < firstId + kinds * stages; }

// Only that of the stage reached is shown, and of both kinds the first before there is one.
bool isSaintClothShown(std::int64_t id) {
    const std::int64_t at = id - firstId;
    const std::int64_t stage = annalsHonorMod().getSaintClothStage();
    if (stage == 0) return at % stages == 0;
    return stage == at % stages + 1 && annalsHonorMod().getSaintClothType() == at / stages + 1;
}
