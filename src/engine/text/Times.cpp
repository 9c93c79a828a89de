/*
 * Writes times and spans by a pattern and reads times back from one fixed form. Each FormatTime
 * splits its value into Fields, Fill walks the pattern, and Field writes each run of equal
 * characters. ParseTime knows no patterns or cultures: it takes month, day and year with an
 * optional clock, the form that an empty pattern gives for a time.
 */
#include "engine/text/Times.h"

#include <charconv>
#include <cstdint>

namespace Engine {
namespace {

// Shared by times and spans: a time leaves `days` at 0, a span leaves `date` at its default. Both
// are filled by position, so the order of the members must match the lists in FormatInstant and in
// FormatTime for spans.
struct Fields {
    CalendarDate date;
    int days = 0;
    int hours = 0;
    int minutes = 0;
    int seconds = 0;
    int milliseconds = 0;
    bool isSpan = false;
};

std::string Padded(int value, std::size_t length) {
    std::string text = std::to_string(value);
    if (text.size() < length) text.insert(0, length - text.size(), '0');
    return text;
}

std::string Field(const Fields& fields, char letter, std::size_t count, Culture culture) {
    // A twelve-hour clock has no 0: hours 0 and 12 both show as 12, and 13 shows as 1.
    const int halfDay = fields.hours % 12 == 0 ? 12 : fields.hours % 12;
    switch (letter) {
        case 'y':
            // One or two letters keep the last two digits of the year: 2005 gives "5" for "y" and
            // "05" for "yy".
            return Padded(count <= 2 ? fields.date.year % 100 : fields.date.year, count);
        case 'M':
            if (count >= 4) return culture.MonthName(fields.date.month);
            if (count == 3) return culture.ShortMonthName(fields.date.month);
            return Padded(fields.date.month, count);
        case 'd':
            return Padded(fields.isSpan ? fields.days : fields.date.day, count);
        case 'H':
            return Padded(fields.hours, count);
        case 'h':
            return Padded(fields.isSpan ? fields.hours : halfDay, count);
        case 'm':
            return Padded(fields.minutes, count);
        case 's':
            return Padded(fields.seconds, count);
        case 'f':
            // Padding to three digits comes first, so that 7 milliseconds read "007" and "f" gives
            // their tenths, 0. Digits are cut, not rounded, and there are never more than three.
            return Padded(fields.milliseconds, 3).substr(0, count);
        case 't':
            return std::string(fields.hours < 12 ? "AM" : "PM").substr(0, count);
    }
    // Characters without a meaning come back as often as they stood, so ":" and "/" need no
    // quotes, and the bytes of other scripts pass through unchanged.
    return std::string(count, letter);
}

std::string Fill(const Fields& fields, std::string_view pattern, Culture culture) {
    std::string text;
    for (std::size_t i = 0; i < pattern.size();) {
        const char letter = pattern[i];
        if (letter == '\'') {
            // A quote that is never closed runs to the end of the pattern. `i` then lands one past
            // the end, which is why the loop compares with `<`.
            const std::size_t end = std::min(pattern.find('\'', i + 1), pattern.size());
            text.append(pattern.substr(i + 1, end - i - 1));
            i = end + 1;
        } else if (letter == '\\' && i + 1 < pattern.size()) {
            text += pattern[i + 1];
            i += 2;
        } else {
            // The length of the run is what selects the form: "HH:mm" gives H twice, one colon and
            // m twice.
            const std::size_t end = std::min(pattern.find_first_not_of(letter, i), pattern.size());
            text += Field(fields, letter, end - i, culture);
            i = end;
        }
    }
    return text;
}

template <class Zone>
std::string FormatInstant(Instant<Zone> time, std::string_view pattern, Culture culture) {
    const TimeSpan clock = time.TimeOfDay();
    const Fields fields{time.CalendarDay(), 0, clock.Hours(), clock.Minutes(), clock.Seconds(), clock.Milliseconds()};
    return Fill(fields, pattern.empty() ? "MM/dd/yyyy HH:mm:ss" : pattern, culture);
}

bool TakeNumber(std::string_view& text, int& value) {
    const auto [read, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // from_chars accepts a minus sign, which no part of a date may have. On failure the text isn't
    // shortened.
    if (error != std::errc() || value < 0) return false;
    text.remove_prefix(static_cast<std::size_t>(read - text.data()));
    return true;
}

bool Take(std::string_view& text, char sign) {
    if (!text.starts_with(sign)) return false;
    text.remove_prefix(1);
    return true;
}

}  // namespace

std::string FormatTime(LocalTime time, std::string_view pattern, Culture culture) {
    return FormatInstant(time, pattern, culture);
}

std::string FormatTime(UtcTime time, std::string_view pattern, Culture culture) {
    return FormatInstant(time, pattern, culture);
}

std::string FormatTime(TimeSpan span, std::string_view pattern, Culture culture) {
    // The smallest span has no positive counterpart.
    const TimeSpan size = span == TimeSpan::MinValue() ? TimeSpan::MaxValue() : span < TimeSpan::Zero() ? -span : span;
    const Fields fields{{}, size.Days(), size.Hours(), size.Minutes(), size.Seconds(), size.Milliseconds(), true};
    if (!pattern.empty()) return Fill(fields, pattern, culture);
    const std::string text = Fill(fields, fields.days == 0 ? "hh:mm:ss" : "d.hh:mm:ss", culture);
    // Only the default form carries a sign; a given pattern shows the size alone. One day and two
    // hours, counted backwards, read "-1.02:00:00".
    return span < TimeSpan::Zero() ? "-" + text : text;
}

std::optional<LocalTime> ParseTime(std::string_view text) {
    CalendarDate date;
    int hour = 0;
    int minute = 0;
    int second = 0;
    // Each step removes what it has read, so the order of the calls is the order in the text, and
    // the first failure stops the rest.
    const bool hasDate = TakeNumber(text, date.month) && Take(text, '/') && TakeNumber(text, date.day) &&
                         Take(text, '/') && TakeNumber(text, date.year);
    if (!hasDate) return std::nullopt;
    // A date alone is valid and means midnight. Once anything follows, it must be a complete clock
    // with seconds and nothing behind it.
    if (!text.empty()) {
        const bool hasClock = Take(text, ' ') && TakeNumber(text, hour) && Take(text, ':') &&
                              TakeNumber(text, minute) && Take(text, ':') && TakeNumber(text, second);
        if (!hasClock || !text.empty()) return std::nullopt;
    }
    // The month has to be checked before it is given to DaysInMonth in the next line.
    if (date.year < 1 || date.year > 9999 || date.month < 1 || date.month > 12) return std::nullopt;
    if (date.day < 1 || date.day > DaysInMonth(date.year, date.month)) return std::nullopt;
    if (hour > 23 || minute > 59 || second > 59) return std::nullopt;
    return LocalTime(date.year, date.month, date.day, hour, minute, second);
}

}  // namespace Engine
