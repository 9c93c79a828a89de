#include <cstdlib>
#include <filesystem>
#include <gmock/gmock.h>

int main(int argc, char** argv) {
    // Several of these programs run side by side: each has a `testing::TempDir()` of its own.
    std::string folder = std::filesystem::temp_directory_path() / "tradevanta-tests-XXXXXX";
    if (!mkdtemp(folder.data())) return EXIT_FAILURE;
    setenv("TEST_TMPDIR", (folder + "/").c_str(), 1);

    testing::InitGoogleMock(&argc, argv);
    const int result = RUN_ALL_TESTS();
    std::error_code ignored;
    std::filesystem::remove_all(folder, ignored);
    return result;
}
