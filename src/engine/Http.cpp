/*
 * Runs transfers on one curl multi handle, which `poll` drives once a frame. `request` and
 * `download` build a `Transfer` around an easy handle, and `start` puts it into `running`, which
 * keeps it alive. `poll` moves the bytes, tells the progress and takes ended transfers out before
 * their listeners hear the answer. Cancelling drops the transfer, whose destructor detaches it
 * from curl and deletes a partial download.
 */
#include "engine/Http.h"

#include "log/log.h"

#include <curl/curl.h>
#include <strings.h>

#include <algorithm>
#include <array>
#include <fstream>

bool IgnoreCase::operator()(const std::string& left, const std::string& right) const {
    return strcasecmp(left.c_str(), right.c_str()) < 0;
}

// Curl holds pointers to `reason`, `received` and, for a download, the object itself, so a
// transfer must stay at its address while it runs.
struct Http::Transfer {
    Transfer(void* ofMulti, const HttpRequest& what, Listener done);
    ~Transfer();

    template <class Setting> void set(CURLoption option, Setting value) { curl_easy_setopt(easy.get(), option, value); }
    void receiveInto(const std::filesystem::path& path, const HttpRequest& what);
    void tellProgress() const;
    HttpAnswer answer(CURLcode result);
    void removeFile();

    void* multi;
    std::unique_ptr<CURL, void (*)(CURL*)> easy{curl_easy_init(), curl_easy_cleanup};
    std::unique_ptr<curl_slist, void (*)(curl_slist*)> headers{nullptr, curl_slist_free_all};
    std::array<char, CURL_ERROR_SIZE> reason{};
    std::string received;
    std::filesystem::path path;    // of a download
    std::ofstream file;
    std::optional<std::int64_t> most;
    Progress progress;
    Listener listener;
};

namespace {
std::size_t keep(const char* bytes, std::size_t, std::size_t size, void* received) {
    // 16 << 20 is 16777216 bytes; a body of exactly that size still passes.
    constexpr std::size_t longest = 16 << 20;    // a large login has 2 MB
    auto& body = *static_cast<std::string*>(received);
    if (body.size() + size > longest) return 0;    // ends the transfer as a failure
    body.append(bytes, size);
    return size;
}

std::size_t store(const char* bytes, std::size_t, std::size_t size, void* download) {
    auto& transfer = *static_cast<Http::Transfer*>(download);
    // With `most` at 1000 and 900 bytes written, a block of 100 fits; one of 101 returns 0, which
    // makes curl end the transfer with an error.
    const bool fits = !transfer.most || std::int64_t(transfer.file.tellp()) + std::int64_t(size) <= *transfer.most;
    return fits && transfer.file.write(bytes, std::streamsize(size)) ? size : 0;
}
}

Http::Transfer::Transfer(void* ofMulti, const HttpRequest& what, Listener done)
    : multi(ofMulti), listener(std::move(done)) {
    for (const auto& [name, value] : what.headers) {
        const std::string line = value.empty() ? name + ";" : name + ": " + value;    // "name:" would leave it out
        // Appending returns the head of the same list, so ownership is released first: otherwise
        // `reset` would free the list that it has just received.
        headers.reset(curl_slist_append(headers.release(), line.c_str()));
    }
    set(CURLOPT_URL, what.url.c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_DEFAULT_PROTOCOL, "https");
    set(CURLOPT_HTTPHEADER, headers.get());
    // The size is set before the copy, since curl would otherwise measure the body as a C string
    // and stop at its first zero byte.
    if (what.body) {
        set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(what.body->size()));
        set(CURLOPT_COPYPOSTFIELDS, what.body->data());
    }
    set(CURLOPT_TIMEOUT, long(what.timeout));
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_QUICK_EXIT, 1L);    // a cancelled request does not wait for its name look-up
    set(CURLOPT_ERRORBUFFER, reason.data());
    set(CURLOPT_WRITEFUNCTION, keep);
    set(CURLOPT_WRITEDATA, &received);
}

Http::Transfer::~Transfer() {
    curl_multi_remove_handle(multi, easy.get());
    // `answer` closes the file, so one that is still open belongs to a download that never
    // finished.
    if (file.is_open()) removeFile();
}

void Http::Transfer::receiveInto(const std::filesystem::path& to, const HttpRequest& what) {
    path = to;
    most = what.most;
    // Opening empties an older file at once, and a failure later removes it. The settings below
    // replace the constructor's: no limit for the whole, but `timeout` seconds to connect and as
    // many for a stall.
    file.open(path, std::ios::binary);
    set(CURLOPT_WRITEFUNCTION, store);
    set(CURLOPT_WRITEDATA, this);
    set(CURLOPT_FAILONERROR, 1L);    // no error page in place of the file
    set(CURLOPT_TIMEOUT, 0L);
    set(CURLOPT_CONNECTTIMEOUT, long(what.timeout));
    set(CURLOPT_LOW_SPEED_LIMIT, 1L);
    set(CURLOPT_LOW_SPEED_TIME, long(what.timeout));
}

void Http::Transfer::tellProgress() const {
    curl_off_t expected = 0, arrived = 0;
    curl_easy_getinfo(easy.get(), CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &expected);
    curl_easy_getinfo(easy.get(), CURLINFO_SIZE_DOWNLOAD_T, &arrived);
    // Curl gives -1 for an unknown size, and then nothing is told. 50 of 200 bytes give 0.25.
    if (expected > 0) guarded("progress", [&] { progress(double(arrived) / double(expected)); });
}

HttpAnswer Http::Transfer::answer(CURLcode result) {
    HttpAnswer made{result != CURLE_OK, std::move(received), {}, result};
    if (made.isError) made.response = reason[0] ? reason.data() : curl_easy_strerror(result);
    long status = 0;
    curl_easy_getinfo(easy.get(), CURLINFO_RESPONSE_CODE, &status);
    made.status = int(status);
    curl_header* header = nullptr;
    // -1 stands for the last request of the transfer. Of a header that comes twice, the later
    // value stays.
    while ((header = curl_easy_nextheader(easy.get(), CURLH_HEADER, -1, header)))
        made.responseHeaders[header->name] = header->value;
    if (path.empty()) return made;
    file.close();
    // Closing writes out what was still buffered, so a full disk may show only now.
    if (!made.isError && !file) made = {true, "cannot write " + path.string(), {}, CURLE_WRITE_ERROR};
    if (made.isError) removeFile();
    return made;
}

void Http::Transfer::removeFile() {
    file.close();
    std::error_code ignored;
    std::filesystem::remove(path, ignored);
}

Http::Http()
    : multi(curl_multi_init(), [](void* old) { curl_multi_cleanup(old); }),
      onFrame(frames().each([this](double) { poll(); })) {}

// Members end in reverse order: the transfers must detach themselves before the multi handle is
// cleaned up.
Http::~Http() = default;

Http::Handle Http::request(const HttpRequest& what, Listener listener) {
    return start(std::make_shared<Transfer>(multi.get(), what, std::move(listener)));
}

Http::Handle Http::download(
    const HttpRequest& what, const std::filesystem::path& file, Progress progress, Listener listener) {
    auto transfer = std::make_shared<Transfer>(multi.get(), what, std::move(listener));
    transfer->receiveInto(file, what);
    transfer->progress = std::move(progress);
    return start(std::move(transfer));
}

Http::Handle Http::start(std::shared_ptr<Transfer> transfer) {
    curl_multi_add_handle(multi.get(), transfer->easy.get());
    running.push_back(transfer);
    return transfer;
}

void Http::cancel(const Handle& handle) { std::erase(running, handle.lock()); }

void Http::poll() {
    if (running.empty()) return;
    int open = 0;
    curl_multi_perform(multi.get(), &open);
    // Weak copies, because a progress listener may cancel or start requests and so change
    // `running`.
    for (const Handle& handle : std::vector<Handle>(running.begin(), running.end()))
        if (auto transfer = handle.lock()) transfer->tellProgress();
    while (const CURLMsg* ended = curl_multi_info_read(multi.get(), &open)) {
        const CURLcode result = ended->data.result;
        const auto found =
            std::ranges::find(running, ended->easy_handle, [](const auto& transfer) { return transfer->easy.get(); });
        // This reference keeps the transfer alive after the erase, until its listener has
        // returned.
        const std::shared_ptr<Transfer> transfer = *found;
        running.erase(found);
        guarded("answer", [&] { transfer->listener(transfer->answer(result)); });
    }
}
