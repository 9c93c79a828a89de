/*
 * Downloads one address into a file with libcurl and blocks the calling thread meanwhile. The
 * bytes go to a ".part" file beside the target, which takes the target's name only after the
 * transfer, the closing and the caller's check have all succeeded. Until then an earlier file of
 * that name stays as it was. Failures and cancellation reach the caller as exceptions, after the
 * unfinished file has been removed.
 */
#include "platform/content/FileDownload.h"

#include <curl/curl.h>
#include <filesystem>
#include <fstream>
#include <memory>
#include <stdexcept>

namespace Platform {
namespace {

// The longest wait between two looks at `isCancelled`.
constexpr int CancelCheckMilliseconds = 50;

struct Transfer {
    std::ofstream file;
    // Bytes that may still arrive. With a limit of 100, pieces of 60 and 50 leave 40 and then -10,
    // so the second is not written.
    std::int64_t left;
};

std::size_t OnBytes(const char* bytes, std::size_t, std::size_t count, void* context) {
    auto& transfer = *static_cast<Transfer*>(context);
    transfer.left -= static_cast<std::int64_t>(count);
    // Returning another number than `count` makes libcurl end the transfer with a write error.
    if (transfer.left < 0 || !transfer.file.write(bytes, static_cast<std::streamsize>(count))) return 0;
    return count;
}

/// Runs a transfer in short turns, between which it can be cancelled.
CURLcode Perform(CURL* curl, const std::function<bool()>& isCancelled) {
    const std::unique_ptr<CURLM, void (*)(CURLM*)> transfers(curl_multi_init(),
                                                             [](CURLM* multi) { curl_multi_cleanup(multi); });
    if (!transfers || curl_multi_add_handle(transfers.get(), curl) != CURLM_OK) return CURLE_FAILED_INIT;
    int running = 0;
    while (!isCancelled() && curl_multi_perform(transfers.get(), &running) == CURLM_OK && running > 0)
        curl_multi_poll(transfers.get(), nullptr, 0, CancelCheckMilliseconds, nullptr);
    int more = 0;
    // There is a message only when the transfer has ended by itself; none means that it was
    // cancelled or could not go on. The result is copied before the handle is removed, because the
    // message does not outlast that.
    const CURLMsg* end = curl_multi_info_read(transfers.get(), &more);
    const CURLcode result = end ? end->data.result : CURLE_ABORTED_BY_CALLBACK;
    // Or it would wait for a silent name server.
    if (!end) curl_easy_setopt(curl, CURLOPT_QUICK_EXIT, 1L);
    curl_multi_remove_handle(transfers.get(), curl);
    return result;
}

void Receive(const FileRequest& request, Transfer& transfer) {
    const TransferLimits& limits = request.limits;
    // A static, so that threads which download at the same time initialise the library just once.
    static const CURLcode isReady = curl_global_init(CURL_GLOBAL_DEFAULT);
    const std::unique_ptr<CURL, void (*)(CURL*)> handle(isReady == CURLE_OK ? curl_easy_init() : nullptr,
                                                        [](CURL* curl) { curl_easy_cleanup(curl); });
    if (!handle) throw std::runtime_error("no network library");
    CURL* curl = handle.get();
    curl_easy_setopt(curl, CURLOPT_URL, request.url.c_str());
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
    // Keeps libcurl from using signals for its timeouts, which would not suit a program with
    // several threads.
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_FAILONERROR, 1L);
    curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT_MS, static_cast<long>(limits.connecting.TotalMilliseconds()));
    // Together with the next option this ends a transfer that stays below one byte a second for
    // the `stalling` time. A slow one that keeps moving has no limit on its total time.
    curl_easy_setopt(curl, CURLOPT_LOW_SPEED_LIMIT, 1L);
    curl_easy_setopt(curl, CURLOPT_LOW_SPEED_TIME, static_cast<long>(limits.stalling.TotalSeconds()));
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, OnBytes);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, &transfer);

    const CURLcode result = Perform(curl, request.isCancelled);
    long status = 0;
    curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
    // Looked at before `result`, so that a 404 is reported by its number. Redirects are not
    // followed and end here as well. A status of 0 means that no answer came, and libcurl's own
    // error tells why.
    if (status != 0 && status != 200) throw std::runtime_error("the server answered " + std::to_string(status));
    if (result != CURLE_OK) throw std::runtime_error(curl_easy_strerror(result));
}

}  // namespace

void DownloadFile(const FileRequest& request) {
    const std::string unfinished = request.file + ".part";
    std::filesystem::create_directories(std::filesystem::path(request.file).parent_path());
    try {
        Transfer transfer{std::ofstream(unfinished, std::ios::binary | std::ios::trunc), request.limits.bytes};
        Receive(request, transfer);
        // Closing writes out what is still buffered, so a full disk may show only now. The check
        // also opens the file by its path and needs it complete.
        transfer.file.close();
        if (!transfer.file) throw std::runtime_error("the file cannot be written");
        request.check(unfinished);
        std::filesystem::rename(unfinished, request.file);
    } catch (...) {
        // A failed removal must not replace the error that is being passed on.
        std::error_code ignored;
        std::filesystem::remove(unfinished, ignored);
        throw;
    }
}

}  // namespace Platform
