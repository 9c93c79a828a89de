#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <utility>

#include "lib/services/analytics/AnalyticsVocabulary.h"
#include "lib/services/analytics/IAnalytics.h"
#include "lib/services/config/RemoteConfigService.h"
#include "lib/services/storage/Storage.h"

namespace Velloria::Config {

/// One value of the configuration. Ask for it whenever you need it: it may change while the game runs.
template <class T>
class IConfigProvider {
public:
    virtual ~IConfigProvider() = default;
    virtual T GetConfig() = 0;
};

/// What a value is called in the report of its change: a plain value is its own name, a record tells its
/// `ExperimentName()`, and an empty pointer has none.
template <class T>
std::optional<std::string> ExperimentName(const T& value) {
    if constexpr (requires { value.ExperimentName(); }) {
        return value.ExperimentName();
    } else if constexpr (requires { value->ExperimentName(); }) {
        return value ? std::optional<std::string>(value->ExperimentName()) : std::nullopt;
    } else {
        return Analytics::EventValue(value).ToText();
    }
}

/// The remote value of a key, or the default when it has none that can be read. Reads again only after the service has
/// fetched. The last value is kept in a file, only to report a change of it, also one between two runs.
template <class T>
class RemoteConfigProvider : public IConfigProvider<T> {
public:
    RemoteConfigProvider(std::string configKey, std::unique_ptr<Storage::IStorage<T>> lastValue,
                         std::shared_ptr<IRemoteConfigService> service,
                         std::shared_ptr<Analytics::IAnalytics> analytics)
        : _configKey(std::move(configKey)),
          _lastValue(std::move(lastValue)),
          _service(std::move(service)),
          _analytics(std::move(analytics)) {}

    T GetConfig() override {
        const UtcTime fetchTime = _service->GetLastFetchTime();
        if (_config && fetchTime == _fetchTime) return *_config;

        const std::optional<std::string> oldName = ExperimentName(_lastValue->Load());
        if (const auto value = _service->template GetConfigValue<T>(_configKey)) {
            _lastValue->Save(value.Value());
        } else {
            _lastValue->Clear();
        }
        _config = _lastValue->Load();
        _fetchTime = fetchTime;
        if (const std::optional<std::string> name = ExperimentName(*_config); name != oldName) {
            _analytics->LogEvent(Analytics::AnalyticsEventNames::RemoteConfigChange,
                                 {{"parameter_name", _configKey}, {"parameter_value", name.value_or("default")}});
        }
        return *_config;
    }

private:
    std::string _configKey;
    std::unique_ptr<Storage::IStorage<T>> _lastValue;
    std::shared_ptr<IRemoteConfigService> _service;
    std::shared_ptr<Analytics::IAnalytics> _analytics;
    std::optional<T> _config;
    UtcTime _fetchTime;
};

template <class TIn, class TOut>
class ConfigProviderWithConverter : public IConfigProvider<TOut> {
public:
    using Converter = std::function<TOut(const TIn&)>;

    ConfigProviderWithConverter(std::unique_ptr<IConfigProvider<TIn>> provider, Converter converter)
        : _provider(std::move(provider)), _converter(std::move(converter)) {}

    TOut GetConfig() override { return _converter(_provider->GetConfig()); }

private:
    std::unique_ptr<IConfigProvider<TIn>> _provider;
    Converter _converter;
};

/// Makes providers of plain values (`Create("ads_delay", 30)`), of records, and of shared pointers to records, which
/// may be null and are cheap to hand out.
class RemoteConfigProviderFactory {
public:
    RemoteConfigProviderFactory(std::shared_ptr<IRemoteConfigService> service,
                                std::shared_ptr<Analytics::IAnalytics> analytics)
        : _service(std::move(service)), _analytics(std::move(analytics)) {}

    template <class T>
    std::unique_ptr<IConfigProvider<T>> Create(const std::string& configKey, T defaultConfig) const {
        return std::make_unique<RemoteConfigProvider<T>>(
            configKey,
            Storage::StorageFactory::Create("RemoteConfig/remote_config_" + configKey, std::move(defaultConfig)),
            _service, _analytics);
    }
    std::unique_ptr<IConfigProvider<std::string>> Create(const std::string& configKey,
                                                         const char* defaultConfig) const {
        return Create(configKey, std::string(defaultConfig));
    }
    /// The converter runs at every `GetConfig`.
    template <class TOut, class TIn>
    std::unique_ptr<IConfigProvider<TOut>> Create(const std::string& configKey, TIn defaultConfig,
                                                  std::function<TOut(const TIn&)> converter) const {
        return std::make_unique<ConfigProviderWithConverter<TIn, TOut>>(Create(configKey, std::move(defaultConfig)),
                                                                        std::move(converter));
    }

private:
    std::shared_ptr<IRemoteConfigService> _service;
    std::shared_ptr<Analytics::IAnalytics> _analytics;
};

}  // namespace Velloria::Config
