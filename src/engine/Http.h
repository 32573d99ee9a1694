// Requests over HTTP that run beside the frames. Listeners run in a frame, never inside the call that asked.
#pragma once
#include "engine/Callback.h"
#include "engine/Frames.h"
#include "engine/registry.h"

#include <filesystem>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

struct IgnoreCase {
    bool operator()(const std::string& left, const std::string& right) const;
};
using HttpHeaders = std::map<std::string, std::string, IgnoreCase>;

struct HttpRequest {
    std::string url;    // without a scheme: https
    HttpHeaders headers = {};
    std::optional<std::string> body = {};     // makes it a POST
    int timeout = 30;                         // seconds; for a download those in which nothing arrives
    std::optional<std::int64_t> most = {};    // bytes of a download: what is larger is an error
};

struct HttpAnswer {
    bool isError;            // nothing whole came back. A server's own error page is an answer like any other
    std::string response;    // the body, empty for a download, or what went wrong
    HttpHeaders responseHeaders;
    int errorNumber = 0;    // of the kind of error, for the player
    int status = 0;         // 200 for a good answer
};

class Http {
public:
    struct Transfer;
    using Handle = std::weak_ptr<Transfer>;    // letting go of it does not end the request
    using Listener = Callback<HttpAnswer>;     // runs once, unless the request is cancelled
    using Progress = Callback<double>;         // share received, 0 to 1, while the size is known

    Http();
    ~Http();

    Handle request(const HttpRequest& what, Listener listener);
    Handle download(const HttpRequest& what, const std::filesystem::path& file, Progress progress, Listener listener);
    void cancel(const Handle& handle);
    bool isIdle() const { return running.empty(); }

private:
    Handle start(std::shared_ptr<Transfer> transfer);
    void poll();

    std::unique_ptr<void, void (*)(void*)> multi;
    std::vector<std::shared_ptr<Transfer>> running;
    FrameListener onFrame;
};

inline Http& http() { return module<Http>(); }
