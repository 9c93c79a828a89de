#pragma once

#include <string>
#include <vector>

#include "tests/support/EngineTest.h"

/// An empty data folder, from which the game's assets and preferences are read and to which the stand-ins of the
/// outside services write. It ends with everything that lives for one run.
class DataFolder {
public:
    DataFolder();
    ~DataFolder();
    const std::string& Path() const { return _path; }

private:
    std::string _path;
};

/// An engine with a data folder of its own, in which the stand-ins of the outside services answer.
class ServicesTest : public EngineTest {
public:
    /// Runs enough frames for every answer that is on its way.
    void Settle();
    /// The game ends and starts again on the same data.
    void Restart();

    /// What a service was asked, without the time: `{"call":"event","name":"app_start"}`.
    std::vector<std::string> Calls(const std::string& service) const;
    /// Those that contain the text.
    std::vector<std::string> Calls(const std::string& service, const std::string& part) const;

    std::string ReadData(const std::string& path) const;
    void WriteData(const std::string& path, const std::string& content) const;

private:
    DataFolder _folder;
};
