/*
 * Sends events, user properties, ad revenue and purchases to the Firebase client. Event values
 * pass through ToFirebase and user properties become text. Ad revenue takes the way of an ordinary
 * event, while a purchase goes to the client directly.
 */
#include "lib/services/analytics/FirebaseAnalytics.h"

#include "platform/analytics/FirebaseClient.h"

namespace Velloria::Analytics {
namespace {

/// Firebase takes whole numbers, doubles and texts.
EventValue ToFirebase(const EventValue& value) {
    const EventValue::Kinds& kind = value.Get();
    if (const auto* number = std::get_if<std::int32_t>(&kind)) return std::int64_t{*number};
    // Unlike the DevToDev conversion, this lets no flag through as it is: a flag, a float or a
    // missing value ends up as text below.
    if (std::holds_alternative<std::int64_t>(kind) || std::holds_alternative<double>(kind)) return value;
    return value.ToText();
}

}  // namespace

void FirebaseAnalytics::LogEventImplementation(std::string_view eventName, const EventParameters& data) {
    EventParameters parameters;
    for (const auto& [name, value] : data)
        parameters.Set(name, ToFirebase(value));
    Platform::FirebaseClient::LogEvent(eventName, parameters);
}

void FirebaseAnalytics::SetUserProperty(std::string_view name, const EventValue& value) {
    // Text for every kind, numbers too, because Firebase user properties are strings.
    Platform::FirebaseClient::SetUserProperty(name, value.ToText());
}

void FirebaseAnalytics::LogAdRevenue(const AdRevenue& revenue) {
    LogEvent("ad_impression", {{"ad_platform", revenue.platform},
                               {"ad_source", revenue.networkName},
                               {"ad_unit_name", revenue.adUnitName},
                               {"ad_format", revenue.adType},
                               {"value", revenue.revenue},
                               {"currency", revenue.currency}});
}

void FirebaseAnalytics::LogPurchase(const PurchaseRevenue& purchase) {
    // This skips LogEvent and ToFirebase, so the values keep the types of the record. A field
    // changed to float would arrive here unconverted.
    Platform::FirebaseClient::LogEvent("purchase", {{"value", purchase.price},
                                                    {"currency", purchase.currencyCode},
                                                    {"transaction_id", purchase.orderId},
                                                    {"product_id", purchase.productId}});
}

}  // namespace Velloria::Analytics
