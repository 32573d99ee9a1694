/*
 * Turns a fight among the festival's affairs into what a list needs to show it. Scores, gains and
 * awards come from the NPC's configuration, health from the affair itself. Pictures are kept as
 * functions, so a display object is made when a list asks for one. An affair that is no fight
 * gives an empty optional, which the caller has to test for.
 */
#include "scene/naadam/markDialogInfo.h"

#include "engine/display/Image.h"
#include "modules/expeditions/naadam/NaadamAffairMod.h"
#include "ui/RoleUi.h"

namespace {
// The first two are compared with the affair's NPC id and choose the branch in `addLooks`. The
// others are picture ids, 43 serving as small head and as minister.
constexpr int otherPlayer = 21, warrior = 22, warriorHead = 2, warriorFigure = 43;

DisplayPtr head(const Value& headId, const Value& smallHeadId) {
    const GroupPtr shown = roleUi().roleHead({.smallHeadId = smallHeadId, .headId = headId, .notHead = true});
    shown->setScale(1.2f);
    return shown;
}

DisplayPtr halfFigure(const Value& ministerId, const Value& costumeId, float scale, float y) {
    const auto window = std::make_shared<Container>(170.f, 108.f);
    const GroupPtr figure = roleUi().createFeltOrHalfImg(FigureSize::half, FigureRole::minister, ministerId, costumeId);
    figure->setScale(scale);
    figure->y = y;
    window->insert(figure);
    // Lists place this picture by its upper left corner, so the anchor must stay at 0, 0.
    window->setAnchor(0, 0);
    return window;
}

// An anchor of 0.5 centres the image on its place, 0 puts its upper left corner there.
DisplayPtr npcHead(const std::string& kind, const Value& npcId, float anchor) {
    const auto image =
        std::make_shared<Image>("assets/unpack/naadam/npc_head/cross_naadam_npc_" + kind + "_" + npcId.text() + ".png");
    image->setAnchor(anchor, anchor);
    return image;
}

void addLooks(MarkDialogInfo& info, const Value& content) {
    if (info.npcId == otherPlayer) {
        info.targetName = content["EnemyNickName"].text();
        info.enemyMinisterId = content["EnemyMinisterId"];
        info.costumeId = NaadamAffairMod::getMinisterNaadamCfg(content["SnapshotData"])["costumeId"];
        info.createIcon = [content] { return head(content["EnemyHeadId"], content["EnemySmallHeadId"]); };
        // The ids are captured by value, because `info` is handed on to the caller and a reference
        // to it would dangle.
        info.createListIcon = [id = info.enemyMinisterId, worn = info.costumeId] {
            return halfFigure(id, worn, 0.65f, 80);
        };
    } else if (info.npcId == warrior) {
        info.targetName = naadamMod().getWarriorNpcCfg(warrior)["NpcName"].text();
        info.createIcon = [] { return head(warriorHead, warriorFigure); };
        info.createListIcon = [] { return halfFigure(warriorFigure, {}, 0.55f, 70); };
    } else {
        info.createIcon = [id = info.npcId] { return npcHead("small_head", id, 0.5f); };
        info.createListIcon = [id = info.npcId] { return npcHead("mask_head", id, 0); };
    }
}
}

std::optional<MarkDialogInfo> affairInfoToMarkDialogInfo(const Value& affair) {
    const Value type = affair["AffairType"], content = affair["AffairContent"];
    if (type != NaadamAffairMod::npcFight && type != NaadamAffairMod::ministerFight) return {};
    const Value npc = naadamMod().getNpcCfg(content["NpcId"].within(0, 9999), NaadamMod::NpcKind::warrior, true);
    MarkDialogInfo info;
    info.affairId = affair["AffairId"];
    info.npcId = content["NpcId"];
    info.targetName = npc["NpcName"].text();
    info.hp = content["NpcHp"].integer();
    info.maxHp = content["NpcMaxHp"].integer();
    info.scoreNum = npc["MaxScore"];
    info.hadaNum = npc["HadaValue"];
    info.allianceNum = npc["AllianceScore"];
    info.prestigeNum = npc["PrestigeValue"];
    info.killAwardList = formatAwardList(npc["DefeatAwardList"]);
    info.assistAwardList = formatAwardList(npc["AssistAwardList"]);
    // Has to follow the fields above: it reads `npcId`, and for another player or the warrior it
    // replaces the name taken from the configuration.
    addLooks(info, content);
    return info;
}
