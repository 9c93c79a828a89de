#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Engine {

/// What surrounds a number's digits, such as a currency sign.
struct NumberAffixes {
    std::string prefix;
    std::string suffix;
    std::string negativePrefix;
    std::string negativeSuffix;
};

/// How a culture writes numbers. Digits are always 0 to 9 and grouped by three.
struct NumberStyle {
    std::string decimalSeparator = ".";
    std::string groupSeparator = ",";
    std::string minusSign = "-";
    NumberAffixes percent;
    NumberAffixes currency;
    int currencyDecimals = 2;
};

/// Which form a word takes after a number. English knows `One` and `Other`, Russian all four, Japanese only `Other`.
enum class PluralForm { One, Few, Many, Other };

/// The habits of a language and region in writing numbers, dates and letters. Cheap to copy; its data lives as long as
/// the program. Main thread only.
class Culture {
public:
    /// Belongs to no region: a decimal point, English month names. For everything that is stored or sent.
    static Culture Invariant();
    /// The player's; at the start the device's own.
    static Culture Current();
    static void SetCurrent(Culture culture);
    /// A name like "de-DE" or "pt_BR". An empty one, or one of an unknown language, is the invariant culture.
    static Culture ByName(std::string_view name);
    /// Every known culture that is bound to a region, by name.
    static std::vector<Culture> AllSpecific();

    /// "de-DE"; empty for the invariant culture.
    const std::string& Name() const;
    const NumberStyle& Numbers() const;
    /// The ISO 4217 code of the region's currency, empty when it has none.
    std::string CurrencyCode() const;
    /// The full name of the months 1 to 12, as it stands within a date: "1 мая".
    std::string MonthName(int month) const;
    std::string ShortMonthName(int month) const;

    /// The invariant culture counts as English does.
    PluralForm PluralOf(double number) const;

    std::string ToUpper(std::string_view text) const;
    std::string ToLower(std::string_view text) const;
    /// Changes the first character only.
    std::string UpperFirst(std::string_view text) const;
    std::string LowerFirst(std::string_view text) const;
    /// Changes the first letter of every word only.
    std::string UpperWords(std::string_view text) const;

    bool operator==(const Culture&) const = default;

private:
    struct Data;
    explicit Culture(const Data& data) : _data(&data) {}
    static const Data& Find(const std::string& locale);

    const Data* _data;
};

}  // namespace Engine
