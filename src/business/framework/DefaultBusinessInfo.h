#pragma once

#include <functional>

#include "business/framework/BusinessRow.h"
#include "business/framework/IBusinessInfo.h"
#include "save/SavedRow.h"

namespace Korvane::Tessivar::Game {

/// The record of a business, as far as it is the same in all kinds. A kind writes no record of its own: it has a
/// `BusinessRow`, and `BusinessOf` makes the record from that.
class DefaultBusinessInfo : public IBusinessInfo {
public:
    int Id() const override { return Common().Id; }
    void SetId(int id) override { Common().Id = id; }
    std::string Name() const override;
    void SetBusinessName(const std::string& name) override;
    UtcTime OpenTime() const override { return Common().OpenTime; }
    void SetOpenTime(UtcTime time) override { Common().OpenTime = time; }
    BusinessType Type() const override { return _type; }
    UtcTime BoosterStartTime() const override { return Common().BoosterStartTime; }
    std::string DefaultNameKey() const override;

    std::optional<int> AddToDB(DataBase::DatabaseService& service) override;
    bool UpdateDBInfo(DataBase::DatabaseService& service) override;

    /// Only white space: the player gave no name.
    static bool VerifyEmptyName(const std::string& name);

protected:
    explicit DefaultBusinessInfo(BusinessType type) : _type(type) {}

private:
    friend class DefaultBusiness;

    virtual const BusinessRow& Common() const = 0;
    virtual BusinessRow& Common() = 0;
    virtual bool Insert() = 0;
    virtual bool Change(const std::function<bool()>& change) = 0;
    virtual bool Delete() = 0;

    BusinessType _type;
    /// Writes what else a new business has, once it has its id.
    std::function<bool()> _afterInsert;
};

template <class Row>
class BusinessRecord : public DefaultBusinessInfo {
public:
    BusinessRecord(BusinessType type, Row row) : DefaultBusinessInfo(type), _row(std::move(row)) {}

    /// A row may have a `DefaultNameKey` of its own: a club is named after its sport.
    std::string DefaultNameKey() const override {
        if constexpr (requires { _row->DefaultNameKey(); }) return _row->DefaultNameKey();
        return DefaultBusinessInfo::DefaultNameKey();
    }

private:
    const BusinessRow& Common() const override { return *_row; }
    BusinessRow& Common() override { return _row.Unsaved(); }
    bool Insert() override { return _row.Insert(); }
    bool Change(const std::function<bool()>& change) override {
        return _row.Change([&](Row&) { return change(); });
    }
    bool Delete() override { return _row.Delete(); }

    DataBase::SavedRow<Row> _row;
};

}  // namespace Korvane::Tessivar::Game
