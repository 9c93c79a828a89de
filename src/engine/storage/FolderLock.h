#pragma once

#include <string>

namespace Engine {

/// Claims a folder for this process, until the object or the process ends, however it ends.
class FolderLock {
public:
    /// Creates the folder when it is missing.
    explicit FolderLock(const std::string& folder);
    ~FolderLock();
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;

    /// Somebody else has the folder. False also where no lock can be had, so that such a device still plays.
    bool IsRefused() const { return _isRefused; }

private:
    int _folder = -1;
    bool _isRefused = false;
};

}  // namespace Engine
