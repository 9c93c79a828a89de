/*
 * Fixes the event and parameter names for two common interactions; the screen is sent as
 * "screen_name" for a view but as "source" for a button.
 */
#pragma once

#include "lib/services/analytics/AnalyticsVocabulary.h"
#include "lib/services/analytics/IAnalytics.h"

namespace Velloria::Analytics {

inline void LogScreenView(IAnalytics& analytics, std::string_view screenName) {
    analytics.LogEvent(AnalyticsEventNames::ScreenView, {{"screen_name", screenName}});
}

inline void LogButtonInteraction(IAnalytics& analytics, std::string_view screenName, std::string_view buttonName) {
    analytics.LogEvent(AnalyticsEventNames::ButtonInteraction, {{"source", screenName}, {"button_name", buttonName}});
}

}  // namespace Velloria::Analytics
