#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/base/Names.h"
#include "engine/base/Subscriber.h"

namespace Korvane::Tessivar::Game {

class BalanceCounter;
class IBusiness;
class IBusinessInfo;

/// The businesses that the player owns. It tells of them through the economy's events.
class OwnedBusinesses : public Subscriber {
public:
    using List = std::vector<std::shared_ptr<IBusiness>>;

    explicit OwnedBusinesses(BalanceCounter& economy) : _economy(economy) {}

    /// The loaded ones oldest first; those opened since stand before them.
    const List& All() const { return _all; }
    /// Those that earn nothing until their overdue tax is paid.
    const List& Stopped() const { return _stopped; }
    bool IsStopped(const IBusiness& business) const;

    double Capitalization() const;
    double IncomePerHour() const;
    double AllTimeIncome() const;

    bool Add(const std::shared_ptr<IBusiness>& business, IBusinessInfo& info);
    bool Close(std::shared_ptr<IBusiness> business);
    /// Only takes it off the list.
    void Remove(std::shared_ptr<IBusiness> business);
    /// Ends the present objects, and leaves their rows alone.
    void Replace(List businesses);

    void Stop(const std::shared_ptr<IBusiness>& business);
    void Resume(const IBusiness& business);
    /// Stops those whose tax is overdue.
    void StopUnpaid();

    /// While many businesses change, as in an income step, what follows from it is told once, at the end.
    void ChangeMany(const std::function<void()>& change);

private:
    void Follow(IBusiness& business);
    void AnnounceChange();

    BalanceCounter& _economy;
    List _all;
    List _stopped;
    bool _isChangingMany = false;
    bool _hasChanged = false;
};

}  // namespace Korvane::Tessivar::Game
