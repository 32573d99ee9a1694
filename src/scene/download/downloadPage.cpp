// Art and sounds that the package left out: what is still to come, and the box that offers it once a day.
#include "configs/CfgManager.h"
#include "enum/LAZY_LOAD_DIR_STATUS.h"
#include "modules/session/lazyLoad/LazyLoadMod.h"
#include "scene/page/boxes.h"
#include "scene/placeMap/Entrance.h"
#include "scene/placeMap/Invitation.h"
#include "value/lists.h"

using namespace page;

namespace {
constexpr const char* downloadScene = "scene.download.downloadScene";

std::string text(const char* key, const Value& parts = {}) { return words("LAZY_LOAD", key, parts); }

std::string sizeOf(double kilobytes) { return LazyLoadMod::getFileSizeStr(kilobytes); }

// Asks for the state of the whole configured list at once. The list of folders gives way to a
// single line on it, and the entrance is hidden by it.
bool isAllHere() {
    return lazyLoadMod().getDirListStauts(lazyLoadMod().getAllCfgDirList()) == LAZY_LOAD_DIR_LIST_STATUS::COMPLETE;
}

// Away from a Wi-Fi the player is asked, once a login.
void whenAgreed(double size, const Callback<>& start) {
    // On Wi-Fi, or once the player has agreed, the download starts at once. Otherwise `start`
    // waits in the question's confirmation, so a refusal starts nothing and leaves the flag unset,
    // and the next attempt asks again.
    if (lazyLoadMod().getCurNetType() == "wifi" || lazyLoadMod().getDownloadTipsCheckFlag()) return start();
    question({.text = text("NO_WIFI", {{"{size}", sizeOf(size)}}), .confirm = [start] {
                  lazyLoadMod().setDownloadTipsCheckFlag(true);
                  start();
              }});
}

// Serves one folder as well as the whole list. The size is what remains when the button is built,
// and both the question and the check for space use that figure.
Action startButton(const char* label, const Value& folders) {
    const double size = lazyLoadMod().getDirListTotalRemainSize(folders);
    const auto start = [folders] {
        // The failures are cleared before the downloads begin, since `folderRow` calls a folder
        // interrupted as long as it stands in that list. This clears the whole list, not just the
        // folders started here.
        lazyLoadMod().cleanFaildDirPathList();
        for (const Value& folder : folders.items()) lazyLoadMod().downloadAllFileInDir(folder.text());
    };
    return {.label = text(label),
        .run = [size, start] { whenAgreed(size, start); },
        .refusal = lazyLoadMod().checkSpaceEnough(size) ? "" : text("NO_SPACE")};
}

Row folderRow(const Value& entry) {
    const std::string folder = entry["DIR"].text();
    const Value info = lazyLoadMod().getDirDownloadInfo(folder);
    const bool isRunning = info["status"] == LAZY_LOAD_DIR_STATUS::DOWNLOADING;
    // A folder that failed but is running again shows its count of files, not the interruption.
    const bool hasFailed = containsId(lazyLoadMod().getFaildDirPathList(), folder);
    Row row{.title = entry["NAME"].text(),
        .detail = hasFailed && !isRunning
                      ? text("INTERRUPTED")
                      : text("FILES", {{"{done}", info["completeNum"]}, {"{all}", info["totalNum"]}}),
        .isDone = info["status"] == LAZY_LOAD_DIR_STATUS::COMPLETE};
    // The size still to come, in kilobytes: with 5000 in all and 1200 done, 3800 is shown.
    if (!row.isDone) row.note = sizeOf(info["totalSize"].number() - info["completeSize"].number());
    // A running folder can be stopped, a waiting or interrupted one can be started alone, and a
    // complete one gets no button.
    if (isRunning) row.actions = {{text("STOP"), [folder] { lazyLoadMod().stopDownloadDir(folder); }, Action::plain}};
    else if (!row.isDone) row.actions = {startButton("DOWNLOAD", Value::list({folder}))};
    return row;
}

void showFolders(Sheet& sheet) {
    const Value folders = lazyLoadMod().getAllCfgDirList();
    if (isAllHere()) return sheet.whenEmpty(text("COMPLETE"));
    sheet.status(text("LEFT"), sizeOf(lazyLoadMod().getDirListTotalRemainSize(folders)));
    // Folders without a single file to count are passed over.
    for (const Value& group : cfgManager().contents("LAZY_LOAD")["DIR_NAME_LIST"].items())
        for (const Value& entry : group["LIST"].items())
            if (lazyLoadMod().getDirDownloadInfo(entry["DIR"].text())["totalNum"] != 0) sheet.row(folderRow(entry));
    // The button for everything is there only while the list as a whole is waiting.
    if (lazyLoadMod().getDirListStauts(folders) == LAZY_LOAD_DIR_LIST_STATUS::WAITING)
        sheet.button(startButton("ALL", folders));
}

Page downloadPage() {
    return {.title = text("TITLE"),
        .tabs = {{.show = showFolders}},
        .refreshOn = {"lazy_load_download_file_success", "lazy_load_dir_status_change", "lazy_load_dir_faild"},
        .opened = [] { lazyLoadMod().setShowBtnFirstRed(); }};
}

// Takes the whole page and replaces only what its first tab shows, so the box keeps the page's
// title, its events for redrawing and its step on opening.
void offer() {
    Page box = downloadPage();
    box.tabs[0].show = [](Sheet& sheet) {
        sheet.paragraph(text("OFFER"));
        showFolders(sheet);
    };
    openBox(std::move(box));
}

const PageName name(downloadScene, downloadPage);
const EntranceOf entrance({.way = Entrance::list,
    .label = {"LAZY_LOAD", "TITLE"},
    .glyph = "glyph_download",
    .scene = downloadScene,
    .isShown = [] { return !isAllHere(); },
    .hasRedDot = [] { return !lazyLoadMod().getBtnFirstRed(); },
    .events = {"lazy_load_first_enter"}});
// The day's mark is saved only if the box was really shown; otherwise the invitation stays due.
const InvitationOf invitation({.name = "downloads",
    .isDue = [] { return lazyLoadMod().checkShowLazyLoginBox(); },
    .setShown =
        [](bool wasShown) {
            if (wasShown) lazyLoadMod().saveTodayLoginBoxShowFlag();
        },
    .open = offer});
}
