// Downloads the art and sounds that the package leaves out: single files when they are asked for, and whole folders of
// them. Files and folders are known by records {status, ...} that go on to change while a screen holds them.
#pragma once
#include "engine/Http.h"
#include "engine/Life.h"
#include "enum/LAZY_DOWNLOAD_RESULT.h"
#include "enum/LAZY_LOAD_DIR_LIST_STATUS.h"
#include "event/EventManager.h"
#include "value/value.h"

#include <map>
#include <string>
#include <vector>

class LazyLoadMod {
public:
    void load();
    void init();     // when the client starts, after the update
    void clean();    // before it starts anew

    // {status, progress} of a file; none for one that is part of the package, or while the server's list is on its way.
    Value getLazyLaodFileInfo(const std::string& path, bool isWanted = false);

    // {totalNum, completeNum, totalSize, completeSize, status}. Sizes are in kilobytes.
    Value getDirDownloadInfo(const std::string& folder);
    void downloadAllFileInDir(const std::string& folder);
    void stopDownloadDir(const std::string& folder, bool isQuiet = false);    // after the file that is under way
    void stopAllDirAndAddInFaildList();
    Value getFaildDirPathList() const { return faildFolders; }
    void cleanFaildDirPathList();

    // Of several folders
    Value getAllCfgDirList() const;    // all that the player can choose from
    double getDirListTotalRemainSize(const Value& folders);
    LAZY_LOAD_DIR_LIST_STATUS::Type getDirListStauts(const Value& folders);

    Value getCurNetType() const;
    bool checkSpaceEnough(double size) const;
    static std::string getFileSizeStr(const Value& size);

    bool checkShowLazyLoginBox();    // once a day, while something is missing
    void saveTodayLoginBoxShowFlag();
    Value getDownloadTipsCheckFlag() const { return downloadTipsCheckFlag; }    // until the next login
    void setDownloadTipsCheckFlag(const Value& flag) { downloadTipsCheckFlag = flag; }
    Value getBtnFirstRed() const;    // the button was seen
    void setShowBtnFirstRed();

private:
    using Done = Callback<LAZY_DOWNLOAD_RESULT::Type>;

    void readLists();
    void fetchServerList();
    void takeServerList(const HttpAnswer& answer);
    void checkLocal();
    void saveLocalList();
    void saveFolderList();
    bool isHere(const std::string& path) const;

    static constexpr int MAX_DOWNLOAD_NUM = 5;    // repetitions
    Value infoOf(const std::string& path);
    void download(const std::string& path, const Done& done = {});
    void fetch(const std::string& path);
    void checkFetched(const std::string& path, bool isError);
    void end(const std::string& path, LAZY_DOWNLOAD_RESULT::Type result);
    static void removeParts();
    void keep(Http::Handle request);

    Value filesOf(const std::string& folder);
    void count(const std::string& folder, const Value& info);
    void recountFolders();
    void goOn(const std::string& folder, LAZY_DOWNLOAD_RESULT::Type result);
    void noteFailure(const std::string& folder);

    Value serverFiles;                                   // path -> {size, info}, once the server's list is here
    Value localList, folderList;                         // the records that are kept on the device
    Value fileInfos = Value::table();                    // by path
    Value folderInfos = Value::table();                  // by name
    Value faildFolders = Value::table();                 // names
    std::map<std::string, std::vector<Done>> waiting;    // for files under way
    std::vector<Http::Handle> requests;
    bool isFetching = false;
    int fetchErrors = 0;
    Value downloadTipsCheckFlag;
    Listener onLogin{[this](Value) { downloadTipsCheckFlag = {}; }};
    Life life;
};

inline LazyLoadMod& lazyLoadMod() { return module<LazyLoadMod>(); }
