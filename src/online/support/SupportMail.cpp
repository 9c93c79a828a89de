#include "online/support/SupportMail.h"

#include <algorithm>

#include "core/RemoteConfigService.h"
#include "engine/device/Device.h"
#include "engine/text/Format.h"
#include "online/EventLog.h"
#include "online/ReachabilityName.h"
#include "online/support/EmailAddress.h"
#include "platform/content/StorageClient.h"
#include "platform/device/Hardware.h"
#include "platform/device/SystemApps.h"

namespace Korvane::Services {

using Platform::EscapeForUrl;

namespace {

constexpr std::size_t MaxLogLength = 10240;
constexpr const char* Separator = "-------------------------";
constexpr const char* BodyPlaceholder =
    "Please Enter your message here:\n\n\n\n\n"
    "----------------------PLEASE DO NOT MODIFY THIS INFORMATION----------------------";

/// The first characters, counted in 16-bit units, without cutting one in two.
std::string_view Cut(std::string_view text, std::size_t length) {
    std::size_t units = 0;
    for (std::size_t i = 0; i < text.size(); ++i) {
        const auto byte = static_cast<unsigned char>(text[i]);
        if ((byte & 0xC0) == 0x80) continue;
        units += byte >= 0xF0 ? 2 : 1;
        if (units > length) return text.substr(0, i);
    }
    return text;
}

}  // namespace

std::string SupportMailInfoUtils::GetSupportKey() {
    std::string key = Platform::Hardware::DeviceIdentifier();
    for (const std::size_t place : {20, 16, 12, 8}) {
        if (key.size() > place) key.insert(place, "-");
    }
    return key;
}

std::string SupportMailInfoUtils::GetAppInfo() {
    return FormatInvariant(
        "APP INFO\n[version] {0}\n[product name] {1}\n[systemLanguage] {2}\n[internetReachability] {3}\n[support key] "
        "{4}",
        Device::Version(), Device::ProductName(), Device::SystemLanguageName(), ToText(Device::Reachability()),
        GetSupportKey());
}

std::string SupportMailInfoUtils::GetSystemInfo() {
    const Platform::Hardware& hardware = Platform::Hardware::Get();
    std::string text = "Device Info:";
    const auto add = [&](std::string_view name, const FormatArgument& value) {
        text += FormatInvariant("\n[{0}] {1}", name, value);
    };
    add("device model", Device::Model());
    add("operating system", Device::OperatingSystem());
    add("type", hardware.deviceType);
    add("system memory size", hardware.systemMemory);
    add("graphic device name", FormatInvariant("{0} (version {1})", hardware.graphicsName, hardware.graphicsVersion));
    add("graphic memory size", hardware.graphicsMemory);
    add("graphic max texSize", hardware.largestTexture);
    add("graphic shader level", hardware.graphicsShaderLevel);
    add("processor count", hardware.processorCount);
    add("processor type", hardware.processorType);
    add("platform", Device::Platform());
    add("screen size", FormatInvariant("{0} x {1}", Device::ScreenWidth(), Device::ScreenHeight()));
    add("screen pixel density dpi", hardware.screenDensity);
    return text;
}

std::string SupportMailInfoUtils::GetSessionGameInfo() {
    const std::string events = EventLog::ToJson();
    const std::string_view shown = Cut(events, MaxLogLength);
    return "LOG\n" + std::string(shown) + (shown.size() < events.size() ? "\n...[truncated]" : "");
}

bool MailSender::SendMail(const std::vector<std::string>& supportEmails, std::string_view emailHeader,
                          std::string_view emailBody) {
    std::string recipients;
    for (const std::string& email : supportEmails) {
        if (!IsEmailAddress(email)) continue;
        const std::size_t at = email.find('@');
        recipients += (recipients.empty() ? "" : ",") + EscapeForUrl(email.substr(0, at)) + "@" +
                      EscapeForUrl(email.substr(at + 1));
    }
    return Platform::SystemApps::Open("mailto:" + recipients + "?subject=" + EscapeForUrl(emailHeader) +
                                      "&body=" + EscapeForUrl(emailBody));
}

bool SupportMailSender::Send(std::string_view subject) {
    const std::string separator = std::string("\n") + Separator + "\n";
    return MailSender::SendMail(Recipients(), subject,
                                std::string(BodyPlaceholder) + "\n" + SupportMailInfoUtils::GetAppInfo() + separator +
                                    SupportMailInfoUtils::GetSystemInfo() + separator +
                                    SupportMailInfoUtils::GetSessionGameInfo());
}

std::vector<std::string> SupportMailSender::Recipients() {
    const auto* remote = GameServices::Get<RemoteConfigService>();
    return remote ? remote->SupportEmailRecipients : RemoteConfigService::ParseSupportEmails({});
}

}  // namespace Korvane::Services
