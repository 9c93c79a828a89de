#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/base/Names.h"
#include "save/SavedTime.h"

namespace Korvane::Tessivar::DataBase {

/// A value for a `?` of a statement. Numbers, enumerations, truth values (1 or 0), texts and `nullptr` become one by
/// themselves; a time says the form of its column, as in `LocalTicks(time)`. A text is not copied: it must live until
/// the call returns.
class SqlValue {
public:
    enum class Kind { Null, Integer, Real, Text };

    SqlValue(std::nullptr_t) {}
    template <class T>
        requires std::is_integral_v<T> || std::is_enum_v<T>
    SqlValue(T value) : _kind(Kind::Integer), _integer(static_cast<std::int64_t>(value)) {}
    SqlValue(double value) : _kind(Kind::Real), _real(value) {}
    SqlValue(std::string_view text) : _kind(Kind::Text), _text(text) {}
    SqlValue(const std::string& text) : SqlValue(std::string_view(text)) {}
    SqlValue(const char* text) : SqlValue(std::string_view(text)) {}

    Kind GetKind() const { return _kind; }
    std::int64_t Integer() const { return _integer; }
    double Real() const { return _real; }
    std::string_view Text() const { return _text; }

private:
    Kind _kind = Kind::Null;
    std::int64_t _integer = 0;
    double _real = 0;
    std::string_view _text;
};

/// The number with that many decimals, halves away from zero. Amounts are saved this way, so that the sums of a year
/// carry no dust.
double RoundedTo(int decimals, double value);

/// An amount of money, with two decimals.
inline SqlValue Money(double value) {
    return RoundedTo(2, value);
}
/// A percentage, a market price or a quantity of coins, with four decimals.
inline SqlValue Fraction(double value) {
    return RoundedTo(4, value);
}

}  // namespace Korvane::Tessivar::DataBase
