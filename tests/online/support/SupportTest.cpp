#include <filesystem>
#include <map>
#include <zip.h>

#include "core/RemoteConfigService.h"
#include "engine/device/Device.h"
#include "engine/storage/Files.h"
#include "online/EventLog.h"
#include "online/logs/LogService.h"
#include "online/support/EmailAddress.h"
#include "online/support/ReportForm.h"
#include "online/support/SupportMail.h"
#include "platform/device/SystemApps.h"
#include "platform/support/ReportClient.h"
#include "tests/support/ServicesTest.h"

using namespace Engine;
using namespace Korvane::Services;
using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;
using testing::Not;

namespace {

std::map<std::string, std::string> Unpack(const std::string& path) {
    std::map<std::string, std::string> files;
    int error = 0;
    zip_t* archive = zip_open(path.c_str(), ZIP_RDONLY | ZIP_CHECKCONS, &error);
    if (!archive) return files;
    for (zip_int64_t i = 0; i < zip_get_num_entries(archive, 0); ++i) {
        zip_stat_t stat;
        zip_stat_index(archive, static_cast<zip_uint64_t>(i), 0, &stat);
        std::string content(stat.size, '\0');
        zip_file_t* file = zip_fopen_index(archive, static_cast<zip_uint64_t>(i), 0);
        zip_fread(file, content.data(), stat.size);
        zip_fclose(file);
        files[stat.name] = content;
    }
    zip_close(archive);
    return files;
}

}  // namespace

class SupportTest : public ServicesTest {
public:
    SupportTest() {
        WriteData("remote_config.json",
                  R"({"player_report_full_log_enabled":true,"support_emails":"help@example.com"})");
        GameServices::Add(std::make_shared<RemoteConfigService>())->Init().Forget();
        Settle();
        Logs().Init().Forget();
    }

    static LogService& Logs() { return *GameServices::Add(std::make_shared<LogService>()); }
    std::vector<std::string> Reports() const {
        std::vector<std::string> folders;
        std::error_code ignored;
        for (const auto& entry : std::filesystem::directory_iterator(Device::DataFolder() + "/reports", ignored))
            folders.push_back(entry.path().string());
        return folders;
    }
    void Send(ReportForm& form) {
        form.SendReport().Forget();
        EXPECT_FALSE(form.CanSend());
        StepUntil([&] { return form.GetState() != ReportForm::State::Sending; });
    }
};

TEST_F(SupportTest, AReportArrivesWithEventsAndLogs) {
    Log::Info("loading https://files.example.com/a.png?signature=secret done");
    EventLog::Add("business_opened", {{"type", 3}, {"name", "Café"}});
    ReportForm form;
    form.SetEmailForReplies("player@example.com");
    EXPECT_FALSE(form.CanSend());
    form.SetDescription("My taxi is gone");
    Send(form);
    EXPECT_EQ(form.GetState(), ReportForm::State::Sent);
    EXPECT_EQ(form.Description(), "");

    ASSERT_EQ(Reports().size(), 1u);
    const std::string folder = Reports()[0];
    EXPECT_THAT(Files::Read(folder + "/report.json").value(), HasSubstr("My taxi is gone"));
    EXPECT_EQ(
        Files::Read(folder + "/Logs.json").value(),
        R"([{"Message":"business_opened","Parameters":[{"Key":"type","Value":3},{"Key":"name","Value":"Café"}]}])");
    const auto files = Unpack(folder + "/logs_2026-01-05#10-00-00.zip");
    ASSERT_EQ(files.size(), 4u);
    EXPECT_THAT(files.at("device.log"), HasSubstr("Operating System: "));
    EXPECT_THAT(files.at("prefs_player.log"), HasSubstr("PLAYER PREFS"));
    EXPECT_THAT(files.at("2026-01-05#10-00-00#01.log.log"),
                testing::AllOf(HasSubstr("loading https://files.example.com/a.png done"), Not(HasSubstr("secret"))));
    // Logging goes on in the next file.
    EXPECT_THAT(ReadData("logs/2026-01-05#10-00-00#02.log"), HasSubstr("Report sent"));
}

TEST_F(SupportTest, AFailureKeepsWhatThePlayerWrote) {
    ReportForm form;
    form.SetEmailForReplies("player@example.com");
    form.SetDescription("My taxi is gone");
    form.SetAttachLogs(false);
    for (const auto behaviour : {Platform::Behaviour::Fail, Platform::Behaviour::StaySilent}) {
        Platform::ReportClient::SetBehaviour(behaviour);
        ExpectLog("Failed to send report");
        form.SendReport().Forget();
        EXPECT_FALSE(form.CanSend());
        for (int i = 0; i < 120; ++i)
            Step(1);
        EXPECT_EQ(form.GetState(), ReportForm::State::Failed);
        EXPECT_EQ(form.Description(), "My taxi is gone");
        EXPECT_TRUE(form.CanSend());
    }
}

TEST_F(SupportTest, LogsThatCannotBePackedHoldNothingBack) {
    std::filesystem::remove_all(Device::DataFolder() + "/logs");
    ExpectLog("The report goes without the log files");
    ReportForm form;
    form.SetEmailForReplies("player@example.com");
    form.SetDescription("My taxi is gone");
    Send(form);
    EXPECT_EQ(form.GetState(), ReportForm::State::Sent);
    EXPECT_EQ(Reports().size(), 1u);
}

TEST_F(SupportTest, AClosedFormStillSends) {
    {
        ReportForm form;
        form.SetEmailForReplies("player@example.com");
        form.SetDescription("My taxi is gone");
        form.SendReport().Forget();
    }
    StepUntil([&] { return !Reports().empty(); });
}

TEST_F(SupportTest, TheMailCarriesTheFactsInASoundAddress) {
    std::string address;
    Platform::SystemApps::SetOpener([&](const std::string& opened) {
        address = opened;
        return true;
    });
    for (int i = 0; i < 400; ++i)
        EventLog::Add("clicker_new_stage_reached", {{"stage", i}});
    EXPECT_TRUE(SupportMailSender::Send("Contact Us"));
    EXPECT_THAT(address, testing::StartsWith("mailto:help@example.com?subject=Contact%20Us&body=Please%20Enter"));
    EXPECT_THAT(address, HasSubstr("%5Bsupport%20key%5D%20" + SupportMailInfoUtils::GetSupportKey()));
    EXPECT_EQ(SupportMailInfoUtils::GetSupportKey().size(), 36u);
    EXPECT_THAT(SupportMailInfoUtils::GetSessionGameInfo(), EndsWith("\n...[truncated]"));
    EXPECT_EQ(SupportMailInfoUtils::GetSessionGameInfo().size(), 4u + 10240 + 15);

    MailSender::SendMail({"a@b.c", "no address", "x?bcc=all@b.c"}, "a&cc=b", "ü");
    EXPECT_EQ(address, "mailto:a@b.c,x%3Fbcc%3Dall@b.c?subject=a%26cc%3Db&body=%C3%BC");
}

TEST_F(SupportTest, KnowsMailAddresses) {
    for (const char* address : {"a@b.c", "first.last+tag@mail.example.com", "x@münchen.de", "O'Neil@example.com"})
        EXPECT_TRUE(IsEmailAddress(address)) << address;
    for (const char* address : {"", " ", "a@b", "a b@c.de", "a@b c.de", "a@@b.de", "@b.de", "a@", ".a@b.de",
                                "a..b@c.de", "a@-b.de", "a@b..de", "a@b.de.", "a@b.de?cc=x@y.z"})
        EXPECT_FALSE(IsEmailAddress(address)) << address;
}
