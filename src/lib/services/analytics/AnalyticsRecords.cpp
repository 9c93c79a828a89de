/*
 * Gives analytics records their field names and text form, and reads the tutorial's progress out
 * of one integer. Positive numbers are steps, while the values of `TutorialState` from 0 down mark
 * skip, start and end.
 */
#include "lib/services/analytics/AnalyticsRecords.h"

#include <stdexcept>

#include "engine/text/Format.h"

namespace Velloria::Analytics {

void AdRevenue::Describe(JsonUtility::JsonFields& fields) {
    fields("Revenue", revenue);
    fields("Platform", platform);
    fields("Currency", currency);
    fields("AdUnitName", adUnitName);
    fields("AdType", adType);
    fields("NetworkName", networkName);
    fields("DemandSource", demandSource);
    fields("Placement", placement);
    fields("RevenuePrecision", revenuePrecision);
    fields("NetworkPlacement", networkPlacement);
    fields("Country", country);
}

std::string PurchaseRevenue::ToString() const {
    return Format("{0} ({1}): {2} {3}", productId, orderId, price, currencyCode);
}

void PurchaseRevenue::Describe(JsonUtility::JsonFields& fields) {
    fields("ProductId", productId);
    fields("Price", price);
    fields("CurrencyCode", currencyCode);
}

TutorialProgress TutorialProgress::TutorialStepProgress(int step) {
    // 0 and -1 would otherwise be read as skipped and started.
    if (step < 1) throw std::invalid_argument("Step cannot be negative, and must start from 1");
    return TutorialProgress(step);
}

// Every number has a state: 7 is progressing, -5 counts as finished, and just -1 and 0 reach the
// cast.
TutorialState TutorialProgress::State() const {
    if (_step >= 1) return TutorialState::Progressing;
    if (_step <= -2) return TutorialState::Finished;
    return static_cast<TutorialState>(_step);
}

void ExperimentInfo::Describe(JsonUtility::JsonFields& fields) {
    fields("ExperimentId", experimentId);
    fields("VariantId", variantId);
}

}  // namespace Velloria::Analytics
