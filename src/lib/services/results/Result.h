#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <variant>

#include "engine/base/Names.h"
#include "engine/text/Format.h"

namespace Velloria::Results {

/// A value, or the error that stands in its place. `Result<TError>` carries no value, only success or an error.
///
/// Made by `Success` and `Failure`; a default one is a failure with a default error. Reading the side that is not there
/// throws `std::logic_error`: ask first.
template <class TValue, class TError = void>
class Result {
public:
    Result() = default;
    static Result Success(TValue value) { return Result(std::in_place_index<1>, std::move(value)); }
    static Result Failure(TError error) { return Result(std::in_place_index<0>, std::move(error)); }

    bool IsSuccess() const { return _content.index() == 1; }
    explicit operator bool() const { return IsSuccess(); }

    const TValue& Value() const {
        if (!IsSuccess()) throw std::logic_error("Cannot access value of failed result");
        return std::get<1>(_content);
    }
    const TError& Error() const {
        if (IsSuccess()) throw std::logic_error("Cannot access error of successful result");
        return std::get<0>(_content);
    }

    /// The text of whichever is there; "Success" or "Failure" for what has none.
    std::string ToString() const { return IsSuccess() ? ToText(Value(), "Success") : ToText(Error(), "Failure"); }

private:
    template <std::size_t Index, class T>
    Result(std::in_place_index_t<Index> index, T content) : _content(index, std::move(content)) {}

    template <class T>
    static std::string ToText(const T& content, std::string_view otherwise) {
        if constexpr (requires { content.ToString(); }) {
            return content.ToString();
        } else if constexpr (std::is_constructible_v<FormatArgument, const T&>) {
            return FormatArgument(content).ToText({}, Culture::Current());
        } else {
            return std::string(otherwise);
        }
    }

    std::variant<TError, TValue> _content;
};

template <class TError>
class Result<TError, void> {
public:
    Result() = default;
    static Result Success() { return Result(Result<bool, TError>::Success(true)); }
    static Result Failure(TError error) { return Result(Result<bool, TError>::Failure(std::move(error))); }

    bool IsSuccess() const { return _inner.IsSuccess(); }
    explicit operator bool() const { return IsSuccess(); }
    const TError& Error() const { return _inner.Error(); }
    /// "True", or the error's text.
    std::string ToString() const { return _inner.ToString(); }

private:
    explicit Result(Result<bool, TError> inner) : _inner(std::move(inner)) {}

    Result<bool, TError> _inner;
};

}  // namespace Velloria::Results
