/*
 * Waits for the first AppsFlyer conversion data of an install, turns it into user properties and
 * one event, and then asks for new remote values. A stored flag keeps later runs from subscribing
 * at all.
 */
#include "lib/services/config/ConversionDataListenerController.h"

namespace Velloria::Config {

ConversionDataListenerController::ConversionDataListenerController(std::shared_ptr<Analytics::IAnalytics> analytics,
                                                                   Analytics::IAppsFlyerConversionDataEvents& events,
                                                                   std::unique_ptr<Storage::IStorage<bool>> isReceived,
                                                                   std::shared_ptr<IRemoteConfigService> service)
    : _analytics(std::move(analytics)), _isReceived(std::move(isReceived)), _service(std::move(service)) {
    if (!_isReceived->Load())
        events.ConversionDataSuccess.Subscribe(this, &ConversionDataListenerController::OnConversionData);
}

void ConversionDataListenerController::OnConversionData(const Platform::EventParameters& data) {
    EndSubscriptions();
    // Set before anything is sent, so a failure further down cannot lead to a second report in a
    // later run.
    _isReceived->Save(true);

    struct Field {
        const char* name;
        const char* parameter;
        const char* property;
    };
    // The received name, the event parameter and the user property: media_source is sent as source
    // and kept as install_source. A null property means event only, as for campaign_id.
    constexpr Field Fields[] = {{"campaign_id", "campaign_id", nullptr},
                                {"campaign", "campaign", "install_campaign"},
                                {"media_source", "source", "install_source"}};
    Platform::EventParameters parameters;
    for (const Field& field : Fields) {
        const Platform::EventValue* value = data.Find(field.name);
        if (!value || value->IsMissing()) continue;
        parameters.Set(field.parameter, value->ToText());
        if (field.property) _analytics->SetUserProperty(field.property, value->ToText());
    }
    // With none of the three fields there is neither an event nor a fetch.
    if (parameters.IsEmpty()) return;
    _analytics->LogEvent("appsflyer_conversion_data", parameters);
    _service->ForceFetchNewValues();
}

}  // namespace Velloria::Config
