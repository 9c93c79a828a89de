#include <filesystem>

#include "engine/device/Device.h"
#include "engine/storage/Files.h"
#include "lib/logging/FileLogWriter.h"
#include "tests/support/FullDisk.h"
#include "tests/support/ServicesTest.h"

using namespace Engine;
using namespace Grindlefoss::Logging;
using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;
using testing::StartsWith;

class FileLogWriterTest : public ServicesTest {
public:
    FileLogWriter MakeWriter(FileLogWriterConfig config = {}) {
        return FileLogWriter(
            config, Device::DataFolder() + "/logs", [] { return std::string("online"); },
            [this](const std::string& error) { errors.push_back(error); });
    }
    static std::vector<std::string> Names(const FileLogWriter& writer) {
        std::vector<std::string> names;
        for (const LogFile& file : writer.GetExistingLogFiles())
            names.push_back(file.name);
        return names;
    }

    std::vector<std::string> errors;
};

TEST_F(FileLogWriterTest, WritesLinesWithTheirTimeAndWithoutMarkup) {
    Clock::SetTimeZone("Asia/Kolkata");
    FileLogWriter writer = MakeWriter();
    writer.Write("early", {}, 'I');
    writer.StartNewSession();
    Step(1.5);
    writer.Write("<b>Bold</b> <color=red>5</color> <color=#fff>6 < 7", "first\nsecond", 'E');
    EXPECT_EQ(ReadData("logs/2026-01-05#10-00-00#01.log"),
              "\n\r######### Session started at 01/05/2026 10:00:00 TimeZone: +06:00 #########\n\r\n"
              "\n\r######### Connection: online #########\n\r\n"
              "I:10:00:00.000: early\n"
              "E:10:00:01.500: Bold 5 <color=#fff>6 < 7\n\tfirst\n\tsecond\n");
}

TEST_F(FileLogWriterTest, AWeekOfLinesStaysWithinItsLimits) {
    const FileLogWriterConfig config{.maxFilesCount = 4, .maxFileSizeInKb = 8};
    const std::string line(200, 'x');
    for (int day = 0; day < 7; ++day) {
        FileLogWriter writer = MakeWriter(config);
        writer.StartNewSession();
        EXPECT_LE(Names(writer).size(), 4u);
        for (int i = 0; i < 24 * 10; ++i) {
            writer.Write(line, {}, 'L');
            Clock::Advance(TimeSpan::FromMinutes(6));
        }
        const std::vector<LogFile> files = writer.GetExistingLogFiles();
        EXPECT_EQ(files.size(), 4u);
        EXPECT_EQ(files.back().name, writer.CurrentLogFileName());
        for (const LogFile& file : files)
            EXPECT_LE(std::filesystem::file_size(file.path), 8u * 1024);
        const std::string last = Files::Read(files[2].path).value();
        EXPECT_THAT(last, EndsWith("-------------   to be continue   --------------->\n"));
        EXPECT_THAT(Files::Read(files[3].path).value(), HasSubstr("######### Last log file was overfilled. Index: "));
    }
    EXPECT_THAT(errors, testing::IsEmpty());
}

TEST_F(FileLogWriterTest, ListsItsFilesInOrderAndOldArchivesNever) {
    for (const char* name : {"2026-01-05#09-00-00#100.log", "2026-01-05#09-00-00#99.log", "2026-01-04#09-00-00#01.log",
                             "logs.zip", "notes.txt"})
        WriteData(std::string("logs/") + name, "x");
    const FileLogWriter writer = MakeWriter();
    EXPECT_THAT(Names(writer),
                ElementsAre("2026-01-04#09-00-00#01.log", "2026-01-05#09-00-00#99.log", "2026-01-05#09-00-00#100.log"));
    EXPECT_EQ(ReadData("logs/logs.zip"), "");
    EXPECT_EQ(ReadData("logs/notes.txt"), "x");
}

TEST_F(FileLogWriterTest, TriesAgainWhenTheDiskHasRefused) {
    WriteData("logs", "a file in the way of the folder");
    FileLogWriter writer = MakeWriter();
    writer.StartNewSession();
    writer.Write("in the way", {}, 'I');
    std::filesystem::remove(Device::DataFolder() + "/logs");
    Step(61);
    writer.Write("free", {}, 'I');
    {
        const FullDisk full(0);
        for (int minute = 0; minute < 30; ++minute) {
            writer.Write(std::string(100'000, 'x'), {}, 'I');
            Step(61);
        }
    }
    writer.Write("again", {}, 'I');
    EXPECT_THAT(Names(writer), testing::SizeIs(1));
    const std::string log = ReadData("logs/" + writer.CurrentLogFileName());
    EXPECT_THAT(log, HasSubstr("online"));
    EXPECT_THAT(log, HasSubstr("in the way\n"));
    EXPECT_THAT(log, EndsWith("again\n"));
    EXPECT_LT(log.size(), 1'100'000u);
    EXPECT_THAT(errors, ElementsAre(StartsWith("#logs no lines can be written to files: ")));
}

TEST_F(FileLogWriterTest, RefusesLimitsBelowOne) {
    FileLogWriter writer = MakeWriter();
    writer.StartNewSession(0);
    writer.DeleteUnusedLogFiles(0);
    EXPECT_THAT(errors, ElementsAre("#logs unexpected max log file size in kb: 0. Setting to default: 1024",
                                    "#logs unexpected max log files count: 0. Setting to default: 10"));
    EXPECT_EQ(Names(writer).size(), 1u);
}

// The second session switched the writer off; the second run wrote over the first one's file.
TEST_F(FileLogWriterTest, SessionsInARowAndRunsWithinOneSecondLoseNothing) {
    for (const std::string run : {"first", "second"}) {
        FileLogWriter writer = MakeWriter();
        for (const char* session : {" a", " b"}) {
            writer.StartNewSession();
            writer.Write(run + session, {}, 'I');
        }
    }
    std::vector<std::string> contents;
    for (const LogFile& file : MakeWriter().GetExistingLogFiles())
        contents.push_back(Files::Read(file.path).value());
    EXPECT_THAT(contents, ElementsAre(EndsWith("first a\n"), EndsWith("first b\n"), EndsWith("second a\n"),
                                      EndsWith("second b\n")));
    EXPECT_THAT(errors, testing::IsEmpty());
}

TEST_F(FileLogWriterTest, AddressesLoseWhatGivesAccess) {
    const std::pair<std::string, std::string> cases[] = {
        {"GET https://me:p@ss@host:8/a.png?key=it's#top failed", "GET https://host:8/a.png failed"},
        {"\"http://host#token\", ftp://me@host", "\"http://host\", ftp://host"},
        {"http://host/logo@2x.png http://host?to=me@home", "http://host/logo@2x.png http://host"},
        {"http://proxy/https://me:pass@host/a", "http://proxy/https://host/a"},
        {"#ads me@example.com? ://", "#ads me@example.com? ://"}};
    FileLogWriter writer = MakeWriter();
    writer.StartNewSession();
    for (const auto& [message, written] : cases) {
        writer.Write(message, {}, 'I');
        EXPECT_THAT(ReadData("logs/" + writer.CurrentLogFileName()), EndsWith(": " + written + "\n"));
    }
}
