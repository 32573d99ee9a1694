/*
 * Looks for pictures, animations and table rows, and files each miss under the current subject.
 * `turnTo` has to come before the tests of an item, or its findings are put down to the item
 * before. In the fast way a file counts as present if it was patched, came with the client or lies
 * in the language's folder. `report` sorts the findings and turns them into text.
 */
#include "debug/console/AssetCheck.h"

#include "engine/display/Pictures.h"
#include "engine/display/Skeleton.h"
#include "engine/files.h"
#include "modules/session/data/DataMod.h"
#include "runtime/Switches.h"
#include "ui/widgets/Spine.h"
#include "updater/LoaderMod.h"
#include "value/lists.h"

namespace console {
namespace {
// The update's list of its pictures and animations has {fileName: {key}, hash: the name of the patched copy}.
bool isPatched(const std::string& key) {
    // The first entry with this key decides: if it has no hash, or its copy is not on the disk,
    // later entries are not tried.
    for (const Value& entry : loaderMod().getPatchFiles()["_HOTFIXASSETS"].items())
        if (entry["fileName"][1] == key)
            return entry["hash"] && files::exists(Folder::documents, "patcher/" + entry["hash"].text());
    return false;
}

bool isPresent(const std::string& path, const std::string& key) {
    const std::string& language = switches().LANGUAGE;
    const bool hasCopies = switches().ISOVERSEASVS || language != "zh-cn";
    return isPatched(key) || files::exists(Folder::resources, path) ||
           (hasCopies && files::exists(Folder::resources, "i18n/delete/" + language + "/" + path));
}

bool hasPicture(const std::string& path) {
    std::string key = path;
    // The patch list writes a picture's path with '#': "assets/pack/a.png" is sought as
    // "assets#pack#a.png". Skeleton files are sought there by their bare name.
    std::ranges::replace(key, '/', '#');
    return isPresent(path, key);
}

bool hasSkeletonFile(const std::string& name) { return isPresent("assets/spine/" + name, name); }
}

const char* labelOf(AssetKind kind) {
    // In the order of `AssetKind`, which begins at 1, so HEAD takes index 0 and HAREM_BUIDING
    // index 7. A new kind needs its label at the same place.
    constexpr const char* labels[] = {"头像", "头像框", "表情", "君王时装", "皮肤", "称号", "主城", "后宫建筑"};
    return labels[int(kind) - 1];
}

void AssetCheck::image(const std::string& path) {
    if (isFast ? hasPicture(path) : pictures().find(path) != nullptr) return;
    findings.push_back({subject, path, path.starts_with("assets/pack/") ? "缺少打包大图" : "缺少未打包图"});
}

void AssetCheck::skeleton(const std::string& jsonName, const std::string& atlasFile) {
    // The fast way needs all three files, and the sheet is named after the atlas, not the json.
    // The full way builds the animation and takes status 0 as a failure.
    const bool isThere = isFast ? hasSkeletonFile(jsonName + ".json") && hasSkeletonFile(atlasFile + ".atlas") &&
                                      hasPicture("assets/spine_img/" + atlasFile + ".png")
                                : spine().create({jsonName, atlasFile}).status != 0;
    if (!isThere)
        findings.push_back({subject, "json路径:" + jsonName + ",atlas路径:" + atlasFile, "Spine相关文件缺少"});
}

Value AssetCheck::row(const char* table, const char* idField) {
    // Searches by the subject's id, not by an argument. A miss is recorded here, so callers need
    // not report it again.
    const Value found = findRecord(dataMod().getTcData(table), {{idField, subject.itemId}});
    const std::string name = table;
    if (!found)
        findings.push_back(
            {subject, "configs/settings/" + name, name + "缺少对应的配置, " + idField + ":" + subject.itemId.text()});
    return found;
}

std::string AssetCheck::report() const {
    std::vector<Finding> sorted = findings;
    // Stable, so several findings about one item stay in the order in which they were made.
    std::ranges::stable_sort(
        sorted, {}, [](const Finding& one) { return std::pair(one.subject.kind, one.subject.itemId.number()); });
    std::string lines;
    for (const auto& [about, imgPath, errorInfo] : sorted)
        lines += std::string("道具:") + labelOf(about.kind) + "{" + about.itemType.text() + "," + about.itemId.text() +
                 "}\t路径:" + imgPath + "\t错误原因:" + errorInfo + "\n";
    return lines;
}
}
