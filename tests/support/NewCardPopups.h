#pragma once

/// A test that gives the player money does not want the popup of a new bank card over its screen, so `GameTest` keeps
/// those away. While one of these lives, the game presents them as it does to a player.
class NewCardPopups {
public:
    NewCardPopups() { _areWanted = true; }
    ~NewCardPopups() { _areWanted = false; }

    static bool AreWanted() { return _areWanted; }

private:
    static inline bool _areWanted = false;
};
