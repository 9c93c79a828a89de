#include "platform/content/FileDownload.h"

#include <curl/curl.h>
#include <filesystem>
#include <fstream>
#include <memory>
#include <stdexcept>

namespace Platform {
namespace {

struct Transfer {
    std::ofstream file;
    std::int64_t left;
    const std::atomic<bool>& isCancelled;
};

std::size_t OnBytes(const char* bytes, std::size_t, std::size_t count, void* context) {
    auto& transfer = *static_cast<Transfer*>(context);
    transfer.left -= static_cast<std::int64_t>(count);
    if (transfer.left < 0 || !transfer.file.write(bytes, static_cast<std::streamsize>(count))) return 0;
    return count;
}

int OnProgress(void* context, curl_off_t, curl_off_t, curl_off_t, curl_off_t) {
    return static_cast<Transfer*>(context)->isCancelled ? 1 : 0;
}

void Receive(const std::string& url, Transfer& transfer, const TransferLimits& limits) {
    static const CURLcode isReady = curl_global_init(CURL_GLOBAL_DEFAULT);
    const std::unique_ptr<CURL, void (*)(CURL*)> handle(isReady == CURLE_OK ? curl_easy_init() : nullptr,
                                                        [](CURL* curl) { curl_easy_cleanup(curl); });
    if (!handle) throw std::runtime_error("no network library");
    CURL* curl = handle.get();
    curl_easy_setopt(curl, CURLOPT_URL, url.c_str());
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_FAILONERROR, 1L);
    curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT_MS, static_cast<long>(limits.connecting.TotalMilliseconds()));
    curl_easy_setopt(curl, CURLOPT_LOW_SPEED_LIMIT, 1L);
    curl_easy_setopt(curl, CURLOPT_LOW_SPEED_TIME, static_cast<long>(limits.stalling.TotalSeconds()));
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, OnBytes);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, &transfer);
    curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, OnProgress);
    curl_easy_setopt(curl, CURLOPT_XFERINFODATA, &transfer);

    const CURLcode result = curl_easy_perform(curl);
    if (result == CURLE_OK) return;
    long status = 0;
    curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
    if (result == CURLE_HTTP_RETURNED_ERROR) throw std::runtime_error("the server answered " + std::to_string(status));
    throw std::runtime_error(curl_easy_strerror(result));
}

}  // namespace

void DownloadFile(const std::string& url, const std::string& file, const TransferLimits& limits,
                  const std::atomic<bool>& isCancelled) {
    const std::string unfinished = file + ".part";
    std::filesystem::create_directories(std::filesystem::path(file).parent_path());
    try {
        Transfer transfer{std::ofstream(unfinished, std::ios::binary | std::ios::trunc), limits.bytes, isCancelled};
        Receive(url, transfer, limits);
        transfer.file.close();
        if (!transfer.file) throw std::runtime_error("the file cannot be written");
        std::filesystem::rename(unfinished, file);
    } catch (...) {
        std::error_code ignored;
        std::filesystem::remove(unfinished, ignored);
        throw;
    }
}

}  // namespace Platform
