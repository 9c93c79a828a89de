#pragma once

#include <memory>
#include <optional>
#include <string>
#include <utility>

#include "engine/device/Device.h"
#include "engine/storage/Files.h"
#include "lib/services/json/Json.h"

namespace Velloria::Storage {

/// One value that outlives the app. Main thread only.
template <class T>
class IStorage {
public:
    virtual ~IStorage() = default;
    virtual T Load() = 0;
    virtual void Save(const T& data) = 0;
    /// From now on `Load` gives the default value.
    virtual void Clear() = 0;
};

/// The value as JSON in a file of its own below the data folder; ".json" is added to the path unless it is there. The
/// default value stands for a file that is missing, empty or damaged. A failed write leaves the old file and is logged.
template <class T>
class FileStorage : public IStorage<T> {
public:
    FileStorage(const std::string& localFilePath, T defaultValue)
        : _filePath(Device::DataFolder() + "/" + localFilePath + (localFilePath.ends_with(".json") ? "" : ".json")),
          _defaultValue(std::move(defaultValue)) {}

    T Load() override {
        const std::optional<std::string> text = Files::Read(_filePath);
        if (!text) return _defaultValue;
        const auto data = JsonUtility::Json::Deserialize<T>(*text);
        return data ? data.Value() : _defaultValue;
    }
    void Save(const T& data) override { Files::Write(_filePath, JsonUtility::Json::Serialize(data)); }
    /// Leaves an empty file.
    void Clear() override { Files::Write(_filePath, {}); }

private:
    std::string _filePath;
    T _defaultValue;
};

/// Keeps the value in memory: the storage behind is read once, and again after `Clear`.
template <class T>
class CacheStorage : public IStorage<T> {
public:
    explicit CacheStorage(std::unique_ptr<IStorage<T>> storage) : _storage(std::move(storage)) {}

    T Load() override {
        if (!_data) _data = _storage->Load();
        return *_data;
    }
    void Save(const T& data) override {
        _data = data;
        _storage->Save(data);
    }
    void Clear() override {
        _data.reset();
        _storage->Clear();
    }

private:
    std::unique_ptr<IStorage<T>> _storage;
    std::optional<T> _data;
};

class StorageFactory {
public:
    /// A cached file. Two storages of the same path do not see each other's cache.
    template <class T>
    static std::unique_ptr<IStorage<T>> Create(const std::string& path, T defaultValue) {
        return std::make_unique<CacheStorage<T>>(std::make_unique<FileStorage<T>>(path, std::move(defaultValue)));
    }
};

}  // namespace Velloria::Storage
