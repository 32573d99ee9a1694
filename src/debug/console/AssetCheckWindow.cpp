/*
 * Lets the developer tick kinds of assets, runs a pass for each and shows where the report went.
 * `running` holds the checker from `check` to `finish`; while it is set, a second start is ignored
 * and the window's return button only shows a prompt. The palaces wait for the harem map, so a run
 * with the last box ticked ends later, when that request is over.
 */
#include "debug/console/AssetCheckWindow.h"

#include "configs/CfgManager.h"
#include "debug/console/pieces.h"
#include "engine/Browser.h"
#include "engine/files.h"
#include "modules/family/haremMapCache/HaremMapActionMod.h"
#include "ui/widgets/CheckGroup.h"
#include "ui/widgets/UiCommon.h"
#include "value/lists.h"

namespace console {
namespace {
constexpr const char* reportFile = "图片错误记录.txt";

std::string fullPath(Folder folder, const char* file) { return std::filesystem::absolute(files::pathOf(folder, file)); }

// By the desktop's own handler: no shell reads the name.
void show(Folder folder, const char* file) { browser().open("file://" + fullPath(folder, file)); }
}

AssetCheckWindow::AssetCheckWindow(bool fast) : isFast(fast) {
    uiCommon().createMaskLayer({.alpha = 0.8f, .parent = group()});
    group()->add<Panel>("box_paper", 1000.f, 560.f)->setXY(screenMiddle.x, screenMiddle.y);
    for (int at = 0; at < assetKindCount; at++) {
        // Boxes are kept in the order of the kinds, so index + 1 is the kind. Four go in a row:
        // index 5 lands in the second column of the second row, at 380, 240.
        boxes.push_back(group()->add<CheckGroup>(CheckText{.label = labelOf(AssetKind(at + 1)), .size = 22}));
        boxes.back()->setXY(160 + float(at % 4) * 220, 170 + float(at / 4) * 70);
    }
    title = addText(*group(), {130, 100}, "选择需要检测的内容");
    phase = addText(*group(), {130, 350}, "", 870);
    uiCommon().setNewFontColorId(*phase, Colour::lacking);
    progress = addText(*group(), {130, 430}, "");
    addButtons();
}

void AssetCheckWindow::addButtons() {
    constexpr float y = 530;
    addButton(*group(), {240, y}, "反选", [this] {
        for (const auto& box : boxes) box->changeSelect();
    });
    addButton(*group(), {460, y}, "执行", [this] {
        title->setText("正在执行图片/Spine的检测 请稍等");
        check();
    });
    addButton(*group(), {680, y}, "打开过滤配置", [] { show(Folder::resources, "configs/assetCheckSkips.json"); });
    addButton(*group(), {900, y}, "返回", [this] { running ? uiCommon().prompt("当前正在检验 请稍等") : close(); });
}

void AssetCheckWindow::check() {
    if (running) return;
    running.emplace(isFast);
    // The last box takes part here too: `passOf` answers its kind with the banquet halls, which
    // need no request. The palaces follow below as a second pass.
    for (int at = 0; at < assetKindCount; at++)
        if (boxes[at]->isSelected()) run(passOf(AssetKind(at + 1)));
    if (!boxes.back()->isSelected()) return finish();
    // The run ends when the request lets go of its answer, so also when the map is refused or never comes.
    const std::shared_ptr<void> waiting(nullptr, [end = whileOpen([this] { finish(); })](void*) { end(); });
    // The handler holds a copy of `waiting`, so the palace pass comes before the end of the run. A
    // shared pointer calls its deleter even when it holds null, which is what makes `finish` run
    // once the last copy is gone.
    haremMapActionMod().getMyHaremData(
        [waiting, go = whileOpen([this] { run(palacePass()); })](const Value&) { go(); });
}

void AssetCheckWindow::run(const AssetPass& pass) {
    phase->setText(std::string("正在检查   ") + pass.phase);
    const Value skipped = cfgManager()["assetCheckSkips"][pass.skipKey];
    for (int handled = 0; const Value& id : pass.ids.items()) {
        running->turnTo({pass.kind, pass.itemType, id});
        // Skipped ids are counted as well, so the progress still reaches the full number.
        if (!containsId(skipped, id)) pass.test(*running, id);
        progress->setText("当前进度:  " + std::to_string(++handled) + "/" + std::to_string(pass.ids.size()));
    }
}

void AssetCheckWindow::finish() {
    // Taken before the reset, which destroys the checker and its findings. The reset in turn
    // allows the next run.
    const std::string report = running->report();
    running.reset();
    progress->setText("");
    // An empty report is written too, but the file is opened only if it has findings and the
    // writing succeeded. On failure the message below replaces the path set just before.
    const bool isWritten = files::write(Folder::temporary, reportFile, report);
    title->setText(report.empty() ? "检查结束  不存在资源缺少  请再次选择需要检测的资源"
                                  : "资源图片缺少,请查看 [图片错误记录.txt]");
    phase->setText(report.empty() ? "" : "错误信息文件路径\n" + fullPath(Folder::temporary, reportFile));
    if (!isWritten) phase->setText("无法写入 " + fullPath(Folder::temporary, reportFile));
    else if (!report.empty()) show(Folder::temporary, reportFile);
}
}
