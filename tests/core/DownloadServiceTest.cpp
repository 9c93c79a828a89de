/*
 * Runs the download service against a small HTTP server inside the test process, which can be told
 * to fail in several ways. The server answers on its own thread, while the test steps the game
 * until a task has ended or a flag has changed; a mutex guards what both sides touch. A run begins
 * with the catalogue, which names files, their sizes and bundles, and goes on with the pictures
 * that are not yet in the content folder. The tests judge it by the flags of the service, the
 * files on disk, the requests that arrived and the messages logged.
 */
#include <arpa/inet.h>
#include <atomic>
#include <chrono>
#include <filesystem>
#include <mutex>
#include <netinet/in.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

#include "core/DownloadService.h"
#include "engine/device/Device.h"
#include "engine/loop/FrameLoop.h"
#include "engine/storage/Preferences.h"
#include "tests/support/ServicesTest.h"

using namespace Korvane;
using namespace Korvane::Services;
using testing::Each;
using testing::HasSubstr;
using testing::Not;

namespace {

// Eight wide and four high: tests that ask for a width of 8 prove that the file was really read as
// a picture.
constexpr const char* Drawing =
    R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="4"><path d="M0 0h8v4H0z"/></svg>)";

/// A storage on this machine, which answers as a test tells it to.
class Storage {
public:
    // Error answers 503, CutsOff sends less than it announced, SaysNothing keeps the connection
    // open without a word, and Redirects sends the reader to another page.
    enum class Mood { Fine, Error, CutsOff, SaysNothing, Redirects };

    Storage() : _socket(socket(AF_INET, SOCK_STREAM, 0)) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof(address);
        // The port in the zeroed address is 0, so the system picks a free one, and getsockname can
        // tell which only after bind. The chain stops at the first call that fails.
        const bool isReady = bind(_socket, reinterpret_cast<sockaddr*>(&address), size) == 0 &&
                             listen(_socket, 16) == 0 &&
                             getsockname(_socket, reinterpret_cast<sockaddr*>(&address), &size) == 0;
        if (!isReady) throw std::runtime_error("no port on this machine");
        _port = ntohs(address.sin_port);
        // Started last, when the socket listens and the port is known. The thread is also the last
        // member declared, so the maps and the mutex it uses are ready before it.
        _thread = std::thread([this] { Serve(); });
    }
    ~Storage() {
        _isOver = true;
        // Wakes the thread out of accept, which then fails and ends its loop. The socket is closed
        // only after the join, so that the thread never works with a number that is already free.
        shutdown(_socket, SHUT_RDWR);
        _thread.join();
        close(_socket);
    }

    std::string Address() const { return "http://127.0.0.1:" + std::to_string(_port); }
    void Put(const std::string& path, const std::string& content) {
        const std::lock_guard lock(_mutex);
        _files[path] = content;
    }
    /// For the next `times` requests of this object.
    void Behave(const std::string& path, Mood mood, int times) {
        const std::lock_guard lock(_mutex);
        _moods[path] = {mood, times};
    }
    // Gives a copy made under the lock, because the server thread may add to the list at any
    // moment.
    std::vector<std::string> Requests() {
        const std::lock_guard lock(_mutex);
        return _requests;
    }

private:
    void Serve() {
        // Clients are served one after the other, so a silent answer also holds up those behind
        // it. The close stands in the loop header and so runs after each way out of Answer.
        for (int client; (client = accept(_socket, nullptr, nullptr)) >= 0; close(client))
            Answer(client);
    }
    void Answer(int client) {
        std::string request;
        // Reads until the empty line that ends the headers. The whole request is searched each
        // time, since that mark may be split between two reads.
        for (char buffer[1024]; request.find("\r\n\r\n") == std::string::npos;) {
            const ssize_t count = read(client, buffer, sizeof(buffer));
            if (count <= 0) return;
            request.append(buffer, static_cast<std::size_t>(count));
        }
        // Skips the four characters of "GET " and takes all up to the next space. "GET /a.svg?x=1
        // HTTP/1.1" gives the url "/a.svg?x=1" and the path "/a.svg", under which files and moods
        // are kept.
        const std::string url = request.substr(4, request.find(' ', 4) - 4);
        const std::string path = url.substr(0, url.find('?'));
        std::string answer;
        Mood mood = Mood::Fine;
        {
            // The lock covers only the choice of the answer. It is released before the socket is
            // used again, so a test can go on asking for Requests while a client is kept waiting.
            const std::lock_guard lock(_mutex);
            _requests.push_back(url);
            // Counts down with each request: with 2 the first two get the mood and the third is
            // answered normally.
            if (auto found = _moods.find(path); found != _moods.end() && found->second.second-- > 0)
                mood = found->second.first;
            const auto file = _files.find(path);
            if (mood == Mood::Error || file == _files.end()) {
                answer = "HTTP/1.1 503 Busy\r\nContent-Length: 0\r\nConnection: close\r\n\r\n";
            } else {
                answer =
                    "HTTP/1.1 200 OK\r\nConnection: close\r\nContent-Length: " + std::to_string(file->second.size()) +
                    "\r\n\r\n" + file->second;
            }
        }
        // Behind the nine characters of "HTTP/1.1 " stand the six of "200 OK"; they give way to
        // the new status and its Location line.
        if (mood == Mood::Redirects) answer.replace(9, 6, "302 Found\r\nLocation: /login");
        // Content-Length still states the full size, so the client can tell that ten bytes are
        // missing.
        if (mood == Mood::CutsOff) answer.resize(answer.size() - 10);
        // Until the other side gives up.
        char rest;
        if (mood == Mood::SaysNothing) return static_cast<void>(read(client, &rest, 1) + 1);
        if (write(client, answer.data(), answer.size()) < 0) return;
    }

    int _socket;
    int _port = 0;
    std::atomic<bool> _isOver = false;
    std::mutex _mutex;
    std::map<std::string, std::string> _files;
    std::map<std::string, std::pair<Mood, int>> _moods;
    std::vector<std::string> _requests;
    std::thread _thread;
};

class DownloadServiceTest : public ServicesTest {
protected:
    DownloadServiceTest() {
        // Keeps a proxy set in the environment from taking the requests meant for this machine.
        setenv("no_proxy", "127.0.0.1", 1);
        const std::string size = std::to_string(std::string_view(Drawing).size());
        // The sizes are the true length of the drawing. The third file name leads out of the
        // content folder; its bundle lists it and the storage has it, so only the service itself
        // can refuse it.
        storage.Put("/tessivar/catalogue.json",
                    R"({"files": {"art/harbour.svg": )" + size + R"(, "lemon.svg": )" + size + R"(, "../evil.svg": )" +
                        size + R"(}, "bundles": {"first": ["harbour"], "second": ["lemon", "evil"]}})");
        for (const char* path : {"/tessivar/art/harbour.svg", "/tessivar/lemon.svg", "/tessivar/evil.svg"})
            storage.Put(path, Drawing);
    }

    // Registers the service and lets its Init run on unattended, so a test sees it from the first
    // moment. The registry shares ownership, which keeps the returned reference valid after this
    // method ends. Patience is the number of seconds a transfer may stall.
    DownloadService& Start(double patience = 1) {
        auto service = std::make_shared<DownloadService>(
            Platform::StorageAccount{.address = storage.Address(), .accessKeyId = "id5", .secretAccessKey = "secret7"},
            Platform::TransferLimits{.stalling = TimeSpan::FromSeconds(patience)});
        GameServices::Add<IDownloadService>(service);
        service->Init().Forget();
        return *service;
    }
    template <class T>
    T Await(const Task<T>& task) {
        StepUntil([&] { return task.IsCompleted(); }, 6000);
        return task.Result();
    }
    // Paths count from the content folder, so "../evil.svg" looks right beside it.
    static bool IsThere(const char* path) { return std::filesystem::exists(Device::DataFolder() + "/content/" + path); }

    Storage storage;
};

TEST_F(DownloadServiceTest, DownloadsWhatIsMissingAndKeepsIt) {
    DownloadService& service = Start();
    EXPECT_FALSE(Await(service.IsCached("first")));
    Await(service.LoadSprites({"first"}));
    EXPECT_TRUE(service.IsDownloaded);
    EXPECT_FALSE(service.IsDownloading);
    EXPECT_FALSE(service.IsFailed);
    // The percentage does not stay at 100: it is back at 0 once the run has ended.
    EXPECT_EQ(service.DownloadPercent(), 0);
    EXPECT_TRUE(Await(service.IsCached("harbour")));
    // Holds for the catalogue as well as for the pictures. 604800 seconds are seven days.
    EXPECT_THAT(storage.Requests(), Each(HasSubstr("X-Amz-Expires=604800&X-Amz-SignedHeaders=host&X-Amz-Signature=")));

    // The next run only asks what there is.
    const std::size_t before = storage.Requests().size();
    Restart();
    DownloadService& next = Start();
    Await(next.LoadSprites({"first"}));
    EXPECT_EQ(Await(next.LoadObject("harbour")).NaturalSize().width, 8);
    // The answers above come from disk, so the request for the catalogue may not have arrived yet.
    // Counting without this wait could come out one too low.
    StepUntil([&] { return storage.Requests().size() > before; }, 6000);
    EXPECT_EQ(storage.Requests().size(), before + 1);
    for (const std::string& message : Messages()) {
        for (const char* secret : {"id5", "secret7", "127.0.0.1", "Signature"})
            EXPECT_THAT(message, Not(HasSubstr(secret)));
    }
}

TEST_F(DownloadServiceTest, TriesAgainUntilItHasEverything) {
    for (const Storage::Mood mood : {Storage::Mood::Error, Storage::Mood::CutsOff, Storage::Mood::SaysNothing}) {
        // Two attempts go wrong, hence two expected messages, and the third brings the file.
        storage.Behave("/tessivar/art/harbour.svg", mood, 2);
        ExpectLog("Download of first failed");
        ExpectLog("Download of first failed");
        DownloadService& service = Start();
        const Task<> run = service.LoadSprites({"first", "second"});
        // A failed attempt does not end the run: IsFailed and IsDownloading are both true until
        // the next one succeeds. At this point neither the picture nor its partial file may lie on
        // disk.
        StepUntil([&] { return service.IsFailed; }, 6000);
        EXPECT_TRUE(service.IsDownloading);
        EXPECT_FALSE(IsThere("art/harbour.svg"));
        EXPECT_FALSE(IsThere("art/harbour.svg.part"));
        Await(run);
        EXPECT_TRUE(service.IsDownloaded);
        EXPECT_FALSE(service.IsFailed);
        EXPECT_TRUE(IsThere("art/harbour.svg"));
        EXPECT_TRUE(IsThere("lemon.svg"));
        EXPECT_FALSE(IsThere("../evil.svg"));
        Restart();
        // The next mood must begin with an empty folder, otherwise the pictures would be found
        // there and nothing would be requested.
        std::filesystem::remove_all(Device::DataFolder() + "/content");
    }
}

TEST_F(DownloadServiceTest, ARunThatCannotBeginIsOver) {
    // Without any list the run cannot know what to fetch, so it ends instead of trying again as it
    // does for a picture. The second call asks for the catalogue anew and succeeds.
    storage.Behave("/tessivar/catalogue.json", Storage::Mood::Error, 1);
    ExpectLog("The list of downloadable pictures");
    ExpectLog("The download of pictures ended");
    DownloadService& service = Start();
    Await(service.LoadSprites({"first"}));
    EXPECT_TRUE(service.IsFailed);
    EXPECT_FALSE(service.IsDownloading);
    EXPECT_FALSE(service.IsDownloaded);
    Await(service.LoadSprites({"first"}));
    EXPECT_TRUE(service.IsDownloaded);
}

// Closing took as long as the server kept silent, and so did a picture that lay on the disk.
TEST_F(DownloadServiceTest, ASilentServerHoldsUpNeitherPicturesOnDiskNorTheEndOfTheGame) {
    Await(Start().LoadSprites({"first"}));
    Restart();
    const std::size_t before = storage.Requests().size();
    storage.Behave("/tessivar/catalogue.json", Storage::Mood::SaysNothing, 1);
    // Forty seconds of patience against the ten allowed below: an ending that waited for the
    // transfer to give up would fail the test.
    DownloadService& service = Start(40);
    // Asked without a single step in between, so the answer must be ready at once from the disk.
    EXPECT_TRUE(service.LoadObject("harbour").IsCompleted());
    EXPECT_TRUE(service.IsCached("first").IsCompleted());
    // Waits until the server has the request, so that the game ends while a transfer is really
    // pending.
    while (storage.Requests().size() == before)
        std::this_thread::yield();

    // Set just before the end, this value shows that the preferences are still written during the
    // shutdown.
    Preferences::SetInt("last_words", 1);
    const auto start = std::chrono::steady_clock::now();
    FrameLoop::Shutdown();
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(10));
    EXPECT_THAT(ReadData("preferences.json"), HasSubstr("last_words"));
}

TEST_F(DownloadServiceTest, OnlyAListReplacesTheList) {
    Await(Start().LoadSprites({"first"}));
    const std::string good = ReadData("content/catalogue.json");
    // A page instead of JSON, nothing at all, JSON without files, and a well-formed list that
    // arrives with a redirect. The last shows that the status counts as well as the content.
    const std::pair<const char*, Storage::Mood> answers[] = {{"<html>Welcome to our hotel</html>", Storage::Mood::Fine},
                                                             {"", Storage::Mood::Fine},
                                                             {R"({"files": null})", Storage::Mood::Fine},
                                                             {R"({"files": {}})", Storage::Mood::Redirects}};
    for (const auto& [answer, mood] : answers) {
        SCOPED_TRACE(answer);
        Restart();
        storage.Put("/tessivar/catalogue.json", answer);
        storage.Behave("/tessivar/catalogue.json", mood, 1);
        ExpectLog("The list of downloadable pictures");
        EXPECT_FALSE(Await(Start().IsCached("lemon")));
        // The list from the first run must remain byte for byte, whatever the storage answered.
        EXPECT_EQ(ReadData("content/catalogue.json"), good);
    }
}

TEST_F(DownloadServiceTest, WhatHasTheRightSizeButIsNoPictureIsFetchedAgain) {
    // As long as the real drawing, so a comparison of sizes cannot tell them apart and the content
    // has to be examined.
    const std::string rubbish(std::string_view(Drawing).size(), 'x');
    storage.Put("/tessivar/art/harbour.svg", rubbish);
    ExpectLog("Download of first failed: the file holds no picture");
    DownloadService& service = Start();
    const Task<> run = service.LoadSprites({"first"});
    StepUntil([&] { return service.IsFailed; }, 6000);
    EXPECT_FALSE(IsThere("art/harbour.svg"));
    // Repaired while the run is still trying, so its next attempt can finish it.
    storage.Put("/tessivar/art/harbour.svg", Drawing);
    Await(run);

    // Now the file on disk is spoilt after the download. Loading has to notice this and fetch it
    // again, or the width would not be 8.
    WriteData("content/art/harbour.svg", rubbish);
    EXPECT_EQ(Await(service.LoadObject("harbour")).NaturalSize().width, 8);
}

TEST_F(DownloadServiceTest, ManyWhoWantOnePictureShareTheDownload) {
    DownloadService& service = Start();
    const Task<Picture> one = service.LoadObject("lemon");
    // Asked before the game has made a step, so the first download cannot have finished.
    const Task<Picture> two = service.LoadObject("lemon");
    EXPECT_FALSE(Await(one).IsEmpty());
    EXPECT_FALSE(Await(two).IsEmpty());
    // One request for the catalogue and one for the picture that both share.
    EXPECT_EQ(storage.Requests().size(), 2u);
}

TEST_F(DownloadServiceTest, WithoutAnAddressThereIsNothingToDownload) {
    // With no storage to ask, all counts as present: the run ends as downloaded and any name as
    // cached.
    DownloadService service{Platform::StorageAccount{}};
    service.Init().Forget();
    Await(service.LoadSprites({"first"}));
    EXPECT_TRUE(service.IsDownloaded);
    EXPECT_TRUE(Await(service.IsCached("anything")));
    EXPECT_TRUE(storage.Requests().empty());
}

TEST_F(DownloadServiceTest, SignsOnlyAddressesOfTheStorage) {
    const DownloadService& service = Start();
    // The path is already encoded and must stay so; encoding it again would turn %20 into %2520.
    EXPECT_THAT(service.GeneratePresignedUrl(storage.Address() + "/tessivar/a%20b/c.png"),
                HasSubstr("/tessivar/a%20b/c.png?X-Amz-Algorithm"));
    // Another host, a path without a host and a bucket without an object come back unchanged, with
    // no signature added.
    for (const std::string& other : {std::string("https://elsewhere.example/tessivar/a.png"), std::string("art/a.png"),
                                     std::string(), storage.Address() + "/tessivar/"})
        EXPECT_EQ(service.GeneratePresignedUrl(other), other);
    // The bucket is recognised without regard to case and taken off. In the second address no
    // bucket stands in front, and just the two slashes go.
    EXPECT_EQ(DownloadService::ExtractObjectKeyFromPathStyleUrl("/Tessivar/bundles/hub_a.bundle", "tessivar"),
              "bundles/hub_a.bundle");
    EXPECT_EQ(DownloadService::ExtractObjectKeyFromPathStyleUrl("//bundles/hub_a.bundle", "tessivar"),
              "bundles/hub_a.bundle");
}

}  // namespace
