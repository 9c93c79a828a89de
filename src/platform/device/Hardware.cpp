/*
 * Collects facts about a Linux machine from /proc, `sysinfo` and the host name, and derives a
 * stable identifier from the machine's own. Both results are made at the first call and then kept
 * in function statics. `Get` returns a changeable reference, so later additions reach every holder
 * of it.
 */
#include "platform/device/Hardware.h"

#include <array>
#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <openssl/evp.h>
#include <sys/sysinfo.h>
#include <thread>
#include <unistd.h>

#include "engine/storage/Files.h"
#include "engine/text/Utf8.h"

namespace Platform {
namespace {

/// The value of a line like "model name : Some Processor".
std::string FindLine(const char* path, const std::string& name) {
    // A file that can't be opened yields no lines, and so an empty text.
    std::ifstream file(path);
    for (std::string line; std::getline(file, line);) {
        if (!line.starts_with(name)) continue;
        const std::size_t colon = line.find(':');
        if (colon != std::string::npos) return Utf8::Trim(std::string_view(line).substr(colon + 1));
    }
    return {};
}

std::string HostName() {
    // The last byte is held back and stays zero, so a name that was cut off still ends.
    std::array<char, 256> name{};
    return gethostname(name.data(), name.size() - 1) == 0 ? name.data() : "unknown";
}

Hardware Read() {
    Hardware hardware;
    hardware.deviceName = HostName();
    if (std::string type = FindLine("/proc/cpuinfo", "model name"); !type.empty())
        hardware.processorType = std::move(type);
    // The fraction is cut off: "2400.125" gives 2400, and a missing line gives 0.
    hardware.processorFrequency = std::atoi(FindLine("/proc/cpuinfo", "cpu MHz").c_str());
    hardware.processorCount = static_cast<int>(std::thread::hardware_concurrency());
    struct sysinfo memory{};
    // The system counts in units of `mem_unit` bytes: 4194304 units of 4096 bytes give 16384
    // megabytes.
    if (sysinfo(&memory) == 0)
        hardware.systemMemory = static_cast<int>(memory.totalram * memory.mem_unit / (1024 * 1024));
    return hardware;
}

std::string MakeIdentifier() {
    // The system's own identifier is not for showing around, so a digest bound to this game stands for it.
    const std::string machine = "com.Quillnest.Tradevanta:" + Files::Read("/etc/machine-id").value_or(HostName());
    std::array<unsigned char, EVP_MAX_MD_SIZE> digest{};
    EVP_Digest(machine.data(), machine.size(), digest.data(), nullptr, EVP_sha256(), nullptr);
    std::string text;
    // Half of the 32 bytes of the digest, which makes the promised 32 digits.
    for (std::size_t i = 0; i < 16; ++i) {
        std::array<char, 3> digits{};
        std::snprintf(digits.data(), digits.size(), "%02x", digest[i]);
        text += digits.data();
    }
    return text;
}

}  // namespace

Hardware& Hardware::Get() {
    static Hardware hardware = Read();
    return hardware;
}

const std::string& Hardware::DeviceIdentifier() {
    static const std::string identifier = MakeIdentifier();
    return identifier;
}

}  // namespace Platform
