/*
 * Plays the sounds and music that the catalogue describes by kind and index. `play` finds the row,
 * checks that its file has arrived, gets a loaded handle and lets `start` choose channel, repeats
 * and volume. Longer tracks are noted in `musicList`, a history from which `newStop` returns to an
 * earlier one. `playedMusicChannel` remembers the volume of each channel, so that `resume` can
 * undo `pause`. `load` has to run before the first `play`, because it sets the function that loads
 * files.
 */
#include "modules/session/music/MusicMod.h"

#include "configs/CfgManager.h"
#include "engine/DeviceClock.h"
#include "engine/files.h"
#include "enum/LAZY_LOAD_FILE_STATUS.h"
#include "modules/Module.h"
#include "modules/session/archive/ArchiveMod.h"
#include "modules/session/lazyLoad/LazyLoadMod.h"
#include "tools/text.h"
#include "updater/LoaderMod.h"

#include <algorithm>

namespace {
constexpr int background = -1;    // the loop count of a track that plays alone

bool isSoundOn() { return archiveMod().getLocalData()["volume"] != 0; }

// What `play` gave; it may have been no channel.
int channelOf(const Value& played) {
    // `play` can also give true or nothing. Both become 0 here, which `stopChannel` and
    // `setVolume` take as nothing to do.
    const bool isNumber = played.kind() == Value::Kind::integer;
    return isNumber && played.integer() > 0 && played.integer() <= Sound::channelCount ? int(played.integer()) : 0;
}

// A row of the catalogue. Some kinds have a file for each of the game's figures, named by a pattern.
Value rowOf(const Value& kind, const Value& index) {
    const Value rows = cfgManager()["sounds"][kind];
    if (rows.kind() != Value::Kind::text) return rows[index];
    // For the index "12_3" the parts are: id "12_3", first "1", rest "2_3", left "12", right "3".
    // Without an underscore, left is the whole id and right is empty; the `min` keeps `substr`
    // within the text.
    const std::string id = index.text(), left = id.substr(0, id.find('_'));
    const Value parts = {{"{id}", id}, {"{first}", id.substr(0, 1)}, {"{rest}", id.empty() ? "" : id.substr(1)},
        {"{left}", left}, {"{right}", id.substr(std::min(left.size() + 1, id.size()))}};
    return {{"data", extraStringGsub(rows, parts)}};
}

// Asking for it also orders its download.
bool isStillToCome(const Value& row) {
    const Value file = lazyLoadMod().getLazyLaodFileInfo(row["data"].text(), true);
    return file && file["status"] != LAZY_LOAD_FILE_STATUS::COMPLETE;
}

// Counts the plays of a row that carries a limit, within 20 seconds of the first.
bool isOverLimit(const Value& row) {
    // With a limit of 3, the play that opens a span counts as 1 and the next two as 2 and 3; a
    // further one within the 20 seconds is over the limit. The counts are written into the
    // catalogue's row itself and so last from one play to the next.
    constexpr int span = 20;
    if (!row["lastPlayTime"]) return false;
    if (deviceSeconds() - row["lastPlayTime"].integer() > span) {
        row.merge({{"playCount", 1}, {"lastPlayTime", deviceSeconds()}});
        return false;
    }
    if (row["playCount"].integer() >= row["playLimit"].integer()) return true;
    row.add("playCount", 1);
    return false;
}
}

void MusicMod::load() {
    getMusicHandle = [this](const Value& kind, const Value& index, const Value& row) {
        // Each kind and index is loaded once and then shared. The reference lets the assignment
        // below fill the cache entry.
        Sound::Handle& known = loadedMusicHandle[kind.text() + index.text()];
        if (known) return known;
        const std::string data = row["data"].text(), newer = loaderMod().musicLoader(data);
        // A file fetched by the updater takes the place of the one shipped with the game, and lies
        // in the documents folder.
        const auto file =
            newer.empty() ? files::pathOf(Folder::resources, data) : files::pathOf(Folder::documents, newer);
        // Rows with a channel of their own are streamed, the others loaded whole.
        return known = row["channel"] ? sound().loadStream(file) : sound().loadSound(file);
    };
    eventManager().addEventListener("__login", onLogin);
}

Value MusicMod::play(const Value& kind, const Value& asked, const PlayOptions& options) {
    Value index = asked, row = rowOf(kind, index);
    // While a scene's music is still being downloaded, the scene track 2 plays in its place. If
    // that is missing too, nothing plays.
    if (row && kind == "scene" && isStillToCome(row)) {
        index = 2;
        row = rowOf(kind, index);
    }
    if (!row || isStillToCome(row)) return {};
    // Silences the rest before the new track starts; afterwards it would stop that one as well.
    if (row["loopCount"] == background) stopAll();
    const Sound::Handle handle = getMusicHandle(kind, index, row);
    if (kind == "button") click = handle;
    if (options.rewind) sound().rewind(handle);
    if (row["channel"] && (kind == "scene" || row["loopCount"] == background)) musicList.push_back({kind, index});
    const int channel = start(row, handle, options);
    if (isOverLimit(row)) return true;
    return channel ? Value(channel) : Value();
}

// A negative loop count repeats without end. Other counts hold only for rows with a channel; the
// rest are bounded by the caller's duration instead, and `onComplete` too is passed on for rows
// without a channel only.
int MusicMod::start(const Value& row, const Sound::Handle& handle, const PlayOptions& options) {
    Sound::Play how{.channel = int(row["channel"].integer())};
    const int loops = int(row["loopCount"].integer());
    if (loops < 0) how.repeats = Sound::endless;
    else if (how.channel) how.repeats = loops;
    else how.duration = options.duration;
    if (!how.channel) how.onComplete = options.onComplete;
    const int channel = sound().play(handle, how);
    if (!channel) return 0;
    // With sound off the track still runs, only at volume 0. The volume it should have is noted
    // all the same, for `resume`.
    sound().setVolume(isSoundOn() ? row["volume"].number(1) : 0, channel);
    if (row["volume"]) playedMusicChannel[channel] = row["volume"].number();
    else playedMusicChannel.erase(channel);
    return channel;
}

void MusicMod::stopChannel(const Value& channel) {
    if (const int number = channelOf(channel)) sound().stop(number);
}

void MusicMod::setVolume(double volume, const Value& channel) {
    const int number = channelOf(channel);
    if (number && isSoundOn()) sound().setVolume(volume, number);
}

// Only turns the volume down; the tracks run on. `playedMusicChannel` is left alone because
// `resume` reads it.
void MusicMod::pause() {
    for (int channel = 1; channel <= Sound::channelCount; ++channel) sound().setVolume(0, channel);
}

void MusicMod::resume() {
    if (!isSoundOn()) return;
    for (const auto& [channel, volume] : playedMusicChannel) sound().setVolume(volume, channel);
}

void MusicMod::playFromNowOn(const Value& kind, const Value& index) {
    // The same track alone in the history goes on without a break instead of starting anew.
    if (musicList.size() == 1 && musicList.front().kind == kind && musicList.front().index == index) return;
    allMusicRemove();
    play(kind, index);
}

// But for the click of the button that has changed the music.
void MusicMod::stopAll() {
    // `click` doesn't keep the sound alive, so it is locked for the length of the loop. If it is
    // gone, every channel is stopped.
    const Sound::Handle heard = click.lock();
    for (int channel = 1; channel <= Sound::channelCount; ++channel)
        if (!heard || sound().playing(channel) != heard) sound().stop(channel);
}

// Cuts the history so that it ends with the track to go back to.
bool MusicMod::goBack(int steps) {
    // The channels stop even if the history is empty and there is nothing to go back to. With
    // three tracks, one step leaves two; five steps leave one, since the first track always stays.
    stopAll();
    if (musicList.empty()) return false;
    musicList.resize(std::size_t(std::max(int(musicList.size()) - steps, 1)));
    return true;
}

void MusicMod::newStop(int steps) {
    if (!goBack(steps)) return;
    // A copy, because `play` appends to `musicList` while its arguments are taken from here.
    const std::vector<Track> kept = musicList;
    play(kept.back().kind, kept.back().index);
    musicList = kept;    // playing noted it again
}

void MusicMod::newStopNoPlay(int steps) { goBack(steps); }

void MusicMod::stop() { Module::toast("不能再使用此方法停音乐"); }

void MusicMod::dispose(const Sound::Handle& handle) {
    // Forgets each cache entry with this handle, so the next `play` loads the file again.
    std::erase_if(loadedMusicHandle, [&](const auto& known) { return known.second == handle; });
}
