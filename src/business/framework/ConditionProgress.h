#pragma once

#include <algorithm>
#include <string>

namespace Korvane::Tessivar::Game {

/// How close a business is to a requirement of a merger.
class ConditionProgress {
public:
    ConditionProgress(double totalProgress, double condition, bool isMoneyCondition)
        : _totalProgress(std::min(totalProgress, 1.0)), _condition(condition), _isMoneyCondition(isMoneyCondition) {}

    /// At most 1: met.
    double TotalProgress() const { return _totalProgress; }
    /// The required value.
    double Condition() const { return _condition; }
    bool IsMoneyCondition() const { return _isMoneyCondition; }
    /// What is reached and what is required: "$ 4.2 million / $ 10 million" or "2/5".
    std::string GetProgressText() const;

private:
    double _totalProgress;
    double _condition;
    bool _isMoneyCondition;
};

/// The vehicles that a merger requires. More than required do not count.
class CarsConditionProgress {
public:
    CarsConditionProgress(int cityCarsNum, int cityCondition, int interCityCarsNum, int interCityCondition)
        : _cityCarsNum(std::min(cityCarsNum, cityCondition)),
          _cityCondition(cityCondition),
          _interCityCarsNum(std::min(interCityCarsNum, interCityCondition)),
          _interCityCondition(interCityCondition) {}

    int CityCarsNum() const { return _cityCarsNum; }
    int CityCondition() const { return _cityCondition; }
    int InterCityCarsNum() const { return _interCityCarsNum; }
    int InterCityCondition() const { return _interCityCondition; }

    double CityProgress() const { return GetProgress(_cityCarsNum, _cityCondition); }
    double InterCityProgress() const { return GetProgress(_interCityCarsNum, _interCityCondition); }
    double TotalProgress() const {
        return GetProgress(_cityCarsNum + _interCityCarsNum, _cityCondition + _interCityCondition);
    }
    /// 1 when nothing is required.
    static double GetProgress(int carsNum, int condition) {
        return condition < 1 ? 1 : static_cast<double>(carsNum) / condition;
    }

private:
    int _cityCarsNum;
    int _cityCondition;
    int _interCityCarsNum;
    int _interCityCondition;
};

}  // namespace Korvane::Tessivar::Game
