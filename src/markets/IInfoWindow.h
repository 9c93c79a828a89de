#pragma once

namespace Korvane::Tessivar::Game {

/// The window that a row of a market opens: the details of one coin or stock.
template <class T>
class IInfoWindow {
public:
    virtual ~IInfoWindow() = default;
    virtual void Open(T& item) = 0;
};

}  // namespace Korvane::Tessivar::Game
