#include <cstdlib>
#include <filesystem>
#include <gmock/gmock.h>

namespace {

/// In memory where the system has such a folder: half of the game's start is waiting for the disk.
std::filesystem::path FastFolder() {
    constexpr const char* InMemory = "/dev/shm";
    std::error_code error;
    const bool hasRoom = std::filesystem::space(InMemory, error).available > 1'000'000'000 && !error;
    return hasRoom && !std::getenv("TMPDIR") ? InMemory : std::filesystem::temp_directory_path();
}

}  // namespace

int main(int argc, char** argv) {
    // Several of these programs run side by side: each has a `testing::TempDir()` of its own.
    std::string folder = FastFolder() / "tradevanta-tests-XXXXXX";
    if (!mkdtemp(folder.data())) return EXIT_FAILURE;
    setenv("TEST_TMPDIR", (folder + "/").c_str(), 1);
    // The machine may be somebody's who plays, too, and in another language. No browser opens on his screen.
    setenv("XDG_DATA_HOME", folder.c_str(), 1);
    setenv("LC_ALL", "en_US.UTF-8", 1);
    unsetenv("DISPLAY");
    unsetenv("WAYLAND_DISPLAY");

    testing::InitGoogleMock(&argc, argv);
    const int result = RUN_ALL_TESTS();
    std::error_code ignored;
    std::filesystem::remove_all(folder, ignored);
    return result;
}
