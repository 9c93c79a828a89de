#include "engine/text/Culture.h"

#include <algorithm>
#include <map>
#include <memory>
#include <optional>
#include <unicode/decimfmt.h>
#include <unicode/dtfmtsym.h>
#include <unicode/locid.h>
#include <unicode/plurrule.h>
#include <unicode/ucurr.h>

namespace Engine {
namespace {

std::string ToUtf8(const icu::UnicodeString& text) {
    std::string result;
    text.toUTF8String(result);
    return result;
}

NumberAffixes ReadAffixes(icu::NumberFormat* format) {
    NumberAffixes result;
    const auto* decimal = dynamic_cast<const icu::DecimalFormat*>(format);
    if (!decimal) return result;
    icu::UnicodeString text;
    result.prefix = ToUtf8(decimal->getPositivePrefix(text));
    result.suffix = ToUtf8(decimal->getPositiveSuffix(text));
    result.negativePrefix = ToUtf8(decimal->getNegativePrefix(text));
    result.negativeSuffix = ToUtf8(decimal->getNegativeSuffix(text));
    return result;
}

NumberStyle InvariantStyle() {
    NumberStyle style;
    style.percent = {"", " %", "-", " %"};
    style.currency = {"¤", "", "(¤", ")"};
    return style;
}

NumberStyle ReadStyle(const icu::Locale& region) {
    icu::Locale locale = region;
    UErrorCode status = U_ZERO_ERROR;
    // The signs must fit the digits 0 to 9.
    locale.setKeywordValue("numbers", "latn", status);
    const icu::DecimalFormatSymbols symbols(locale, status);
    const std::unique_ptr<icu::NumberFormat> percent(icu::NumberFormat::createPercentInstance(locale, status));
    const std::unique_ptr<icu::NumberFormat> currency(icu::NumberFormat::createCurrencyInstance(locale, status));
    if (U_FAILURE(status)) return InvariantStyle();
    using Symbols = icu::DecimalFormatSymbols;
    NumberStyle style;
    style.decimalSeparator = ToUtf8(symbols.getSymbol(Symbols::kDecimalSeparatorSymbol));
    style.groupSeparator = ToUtf8(symbols.getSymbol(Symbols::kGroupingSeparatorSymbol));
    style.minusSign = ToUtf8(symbols.getSymbol(Symbols::kMinusSignSymbol));
    style.percent = ReadAffixes(percent.get());
    style.currency = ReadAffixes(currency.get());
    style.currencyDecimals = currency->getMaximumFractionDigits();
    return style;
}

struct MonthNames {
    std::vector<std::string> full;
    std::vector<std::string> brief;
};

std::vector<std::string> ReadMonths(const icu::DateFormatSymbols& symbols, icu::DateFormatSymbols::DtWidthType width) {
    std::int32_t count = 0;
    const icu::UnicodeString* names = symbols.getMonths(count, icu::DateFormatSymbols::FORMAT, width);
    std::vector<std::string> result;
    for (std::int32_t i = 0; i < count; ++i)
        result.push_back(ToUtf8(names[i]));
    return result;
}

MonthNames ReadMonthNames(const icu::Locale& locale) {
    UErrorCode status = U_ZERO_ERROR;
    const icu::DateFormatSymbols symbols(locale, status);
    if (U_FAILURE(status)) return {};
    return {ReadMonths(symbols, icu::DateFormatSymbols::WIDE),
            ReadMonths(symbols, icu::DateFormatSymbols::ABBREVIATED)};
}

std::string NameAt(const std::vector<std::string>& names, int month) {
    return month >= 1 && month <= static_cast<int>(names.size()) ? names[static_cast<std::size_t>(month - 1)] : "";
}

bool IsKnownLanguage(const std::string& language) {
    static const std::vector<std::string> known = [] {
        std::vector<std::string> languages;
        std::int32_t count = 0;
        const icu::Locale* locales = icu::Locale::getAvailableLocales(count);
        for (std::int32_t i = 0; i < count; ++i)
            languages.emplace_back(locales[i].getLanguage());
        return languages;
    }();
    return std::find(known.begin(), known.end(), language) != known.end();
}

/// Where the first character ends.
std::size_t EndOfFirst(std::string_view text) {
    std::size_t end = text.empty() ? 0 : 1;
    while (end < text.size() && (static_cast<unsigned char>(text[end]) & 0xC0) == 0x80)
        ++end;
    return end;
}

}  // namespace

/// Read from ICU when first asked for, as it knows some 700 regions.
struct Culture::Data {
    std::string name;
    icu::Locale locale;
    mutable std::optional<NumberStyle> numbers;
    mutable std::optional<MonthNames> months;
    mutable std::unique_ptr<icu::PluralRules> plurals;
};

namespace {

std::optional<Culture>& Chosen() {
    static std::optional<Culture> chosen;
    return chosen;
}

}  // namespace

const Culture::Data& Culture::Find(const std::string& id) {
    static std::map<std::string, std::unique_ptr<const Data>> known;
    std::unique_ptr<const Data>& data = known[id];
    if (!data) {
        const icu::Locale locale = id.empty() ? icu::Locale::getRoot() : icu::Locale(id.c_str());
        std::string name = id;
        std::replace(name.begin(), name.end(), '_', '-');
        data.reset(new Data{std::move(name), locale, std::nullopt, std::nullopt});
    }
    return *data;
}

Culture Culture::Invariant() {
    static const Data& invariant = Find("");
    return Culture(invariant);
}

Culture Culture::Current() {
    std::optional<Culture>& chosen = Chosen();
    if (!chosen) chosen = ByName(icu::Locale::getDefault().getName());
    return *chosen;
}

void Culture::SetCurrent(Culture culture) {
    Chosen() = culture;
}

Culture Culture::ByName(std::string_view name) {
    // Without the encoding of a desktop's "de_DE.UTF-8".
    const icu::Locale locale = icu::Locale::createCanonical(std::string(name.substr(0, name.find('.'))).c_str());
    if (locale.isBogus() || !IsKnownLanguage(locale.getLanguage())) return Invariant();
    // "en_US_POSIX" is what ICU makes of a device without a language.
    if (std::string_view(locale.getVariant()) == "POSIX") return Invariant();
    return Culture(Find(locale.getBaseName()));
}

std::vector<Culture> Culture::AllSpecific() {
    std::vector<Culture> result;
    std::int32_t count = 0;
    const icu::Locale* locales = icu::Locale::getAvailableLocales(count);
    for (std::int32_t i = 0; i < count; ++i) {
        if (*locales[i].getCountry() && !*locales[i].getVariant())
            result.push_back(Culture(Find(locales[i].getName())));
    }
    return result;
}

const std::string& Culture::Name() const {
    return _data->name;
}

const NumberStyle& Culture::Numbers() const {
    if (!_data->numbers) _data->numbers = _data->name.empty() ? InvariantStyle() : ReadStyle(_data->locale);
    return *_data->numbers;
}

std::string Culture::CurrencyCode() const {
    if (!*_data->locale.getCountry()) return "";
    char16_t code[4] = {};
    UErrorCode status = U_ZERO_ERROR;
    const std::int32_t length = ucurr_forLocale(_data->locale.getName(), code, 4, &status);
    return U_SUCCESS(status) ? ToUtf8(icu::UnicodeString(code, length)) : "";
}

std::string Culture::MonthName(int month) const {
    if (!_data->months) _data->months = ReadMonthNames(_data->name.empty() ? icu::Locale::getEnglish() : _data->locale);
    return NameAt(_data->months->full, month);
}

std::string Culture::ShortMonthName(int month) const {
    MonthName(month);
    return NameAt(_data->months->brief, month);
}

PluralForm Culture::PluralOf(double number) const {
    if (!_data->plurals) {
        UErrorCode status = U_ZERO_ERROR;
        const icu::Locale& locale = _data->name.empty() ? icu::Locale::getEnglish() : _data->locale;
        _data->plurals.reset(icu::PluralRules::forLocale(locale, status));
        if (!_data->plurals) return PluralForm::Other;
    }
    const icu::UnicodeString form = _data->plurals->select(number);
    if (form == u"one") return PluralForm::One;
    if (form == u"few") return PluralForm::Few;
    return form == u"many" ? PluralForm::Many : PluralForm::Other;
}

std::string Culture::ToUpper(std::string_view text) const {
    return ToUtf8(icu::UnicodeString::fromUTF8(text).toUpper(_data->locale));
}

std::string Culture::ToLower(std::string_view text) const {
    return ToUtf8(icu::UnicodeString::fromUTF8(text).toLower(_data->locale));
}

std::string Culture::UpperFirst(std::string_view text) const {
    const std::size_t end = EndOfFirst(text);
    return ToUpper(text.substr(0, end)).append(text.substr(end));
}

std::string Culture::LowerFirst(std::string_view text) const {
    const std::size_t end = EndOfFirst(text);
    return ToLower(text.substr(0, end)).append(text.substr(end));
}

std::string Culture::UpperWords(std::string_view text) const {
    icu::UnicodeString result = icu::UnicodeString::fromUTF8(text);
    return ToUtf8(result.toTitle(nullptr, _data->locale, U_TITLECASE_NO_LOWERCASE));
}

}  // namespace Engine
