#pragma once

#include <algorithm>
#include <cstddef>
#include <vector>

namespace Korvane::Tessivar::Game {

/// First in, last out. Iteration runs from the bottom to the top; the same element may stand in it more than once.
template <class T>
class FILOStack {
public:
    std::size_t Count() const { return _elements.size(); }

    void Push(T value) { _elements.push_back(std::move(value)); }
    /// Both need a stack that is not empty.
    T Pop() {
        T top = std::move(_elements.back());
        _elements.pop_back();
        return top;
    }
    const T& Peek() const { return _elements.back(); }

    /// The lowest one that equals the value, if there is any.
    template <class Value>
    void RemoveElement(const Value& value) {
        const auto found = std::find(_elements.begin(), _elements.end(), value);
        if (found != _elements.end()) _elements.erase(found);
    }
    template <class Condition>
    void RemoveWhere(Condition condition) {
        std::erase_if(_elements, condition);
    }

    auto begin() const { return _elements.begin(); }
    auto end() const { return _elements.end(); }

private:
    std::vector<T> _elements;
};

}  // namespace Korvane::Tessivar::Game
