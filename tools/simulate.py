#!/usr/bin/env python3
"""Plays a year of three players against the game's catalogues and tells whether they always have a next goal.

It fails when one of them has more than 60 days on which nothing new and worth wanting comes into reach. Run it after
changing a price. Numbers that stand in the C++ and not in a catalogue are typed here again, beside the name of their
twin: change both.

Assumptions
 1. Everybody plays the first hour in one go, tapping 3 times a second for a part of each 3 minutes, and does the first
    day's three tasks within 15 minutes. Afterwards he comes a few times a day (PLAYERS); the longest gap is the night,
    so the limit of 24 hours never bites. An action (buy, start, sell) takes 6 seconds of a visit.
 2. Adverts are watched at half of the chances; the boosters of businesses enter as a mean factor.
 3. Money goes to the best payback first; a player saves up to half a day for something clearly better. What takes
    over 60 days to pay back is no investment.
 4. 15 % of all income goes to possessions, half when the best investment takes over two weeks to pay back, all when
    none is left. After ten days a player buys one possession a day, the dearest next one of a catalogue that he can
    pay, and never sells one. What costs under 3 % of a day's money is no goal.
 5. Taxes are paid in time. Banks run near their best rates. Taxis and lorries wear out and are replaced.
 6. Dealer, construction, IT and sport need the player: their income is what his visits allow.
 7. Coins and shares are not traded for price swings, nothing is bought for real money.

Times are hours since the first start, incomes are per hour.
"""
import argparse
import json
import sys
from bisect import bisect_left
from collections import Counter, deque
from dataclasses import dataclass, field
from functools import partial
from math import ceil, inf
from pathlib import Path
from statistics import fmean
from typing import Callable, NamedTuple, Optional

DAY = 24
YEAR = 365 * DAY
MOST_DAYS_WITHOUT_GOAL = 60

# Rules of the game that no catalogue changes. Each has a twin in src/, named here, whose comment points back.

# BuiltInIncomes and BuiltInPrices in ClickerLevels.cpp, as far as anybody gets
TAP_INCOME = [2.50, 4.10, 6.72, 11.03, 18.08, 29.65, 48.63, 79.75, 130.79, 214.50, 344.29, 541.27, 834.04, 1260.51,
              1869.79, 2724.02, 3900.16, 5491.48, 7608.53, 10379.64, 13950.62]
TAP_LEVEL_PRICE = [1000, 3280, 5379.2, 8821.89, 32552.77, 71616, 157555, 346621, 762566, 1677645, 2516468, 3774702,
                   5662053, 8493080, 12739620, 19109430, 28664145, 42996218, 64494327, 96741490]
TAP_BOOSTER_FACTOR, TAP_BOOSTER_SECONDS = 6.49, 30  # ClickerHandler::BoosterFactor, BoosterSeconds
FREE_SLOTS = 7  # SettingsContainer::defaultSlotsNumber
RENT = .0158  # of a building's value: ProfitFactor in RealEstateBuildingInfo.h
DIVIDEND_HOURS = 3  # DividendIncomePeriodSeconds in IncomeTimers.cpp
REFUND_WITHOUT_ADVERT = .3  # BusinessSettingsView::RefundShare
# What is left of an income after its tax, for the airline after its maintenance too: DefaultBusiness::Terms::taxPercent
# of each kind, the two percents of TaxInvestment, AirlinesBusiness::MaintenanceShare
SIMPLE_TAX, REGULAR_TAX, AIRLINE_TAX, NO_TAX = .95, .91, .86, 1
# Above these, real estate and shares pay the regular tax: RealEstate::TaxTerms (the second is about the rent of that
# value) and StockManager::TaxTerms
REGULAR_TAX_ESTATE, REGULAR_TAX_RENT, REGULAR_TAX_SHARES = 1e7, 1.5e5, 3e7
# Up to which net worth a daily task pays which share of it: the middles of RewardBands in DailyChallengeController.cpp
TASK_SHARES = [(5e6, .10), (5e7, .06), (5e8, .03), (5e9, .0225), (5e10, .0155), (5e11, .012), (5e12, .008), (inf, .002)]
# LeastReward there, and BonusShare in DailyRecord.cpp of three of them
LEAST_TASK_REWARD, FIRST_TASK_BONUS = 2000, 4200

# How people play.

TAPS_A_SECOND = 3
SECONDS_AN_ACTION = 6
FIRST_HOUR_BEGINS = 17  # o'clock
FUN_SHARE = .15
PATIENCE = 12
LONGEST_PAYBACK = 60 * DAY
TRIFLE = .03  # of the last day's money
CHOOSY_AFTER = 10 * DAY
IMPROVEMENTS_SHARE = .78  # of a building's price, for all five


class Player(NamedTuple):
    name: str
    visits: tuple  # o'clock
    minutes: int  # of a visit
    tapping: int  # seconds of a visit
    first_hour_tapping: int  # seconds of each 3 minutes
    adverts: float  # share of the chances taken
    boost: float  # mean factor on the income of businesses
    task_rewards: float  # a day; half of them are doubled, and the bonus counts 2.1

    @property
    def is_frequent(self):
        return len(self.visits) >= 6


PLAYERS = [
    Player('casual', (8, 12.5, 18, 22), 3, 60, 60, adverts=.5, boost=1.1, task_rewards=2 * 1.5),
    Player('keen', (7, 9.5, 12, 14.5, 17, 19, 21, 23), 6, 120, 90, adverts=.5, boost=1.3, task_rewards=5.1 * 1.5),
    Player('idle', (8, 12.5, 18, 22), 3, 0, 60, adverts=0, boost=1, task_rewards=1),
]


class Step(NamedTuple):
    cost: float
    minutes: float
    income: float  # of the business after this step


@dataclass
class Kind:
    """A kind of business: its price, its first income and one ladder of steps."""
    name: str
    cost: float
    income: float
    steps: list
    tax: float = SIMPLE_TAX
    most: float = inf  # how many of them a player runs
    work: int = 0  # actions that it takes of each visit
    gives_up: dict = field(default_factory=dict)  # for a merger: kinds of business and the step they must have reached
    needs_estate: float = 0
    value: Optional[float] = None  # what it counts for in net worth, if that is not its cost

    def __post_init__(self):
        self.steps = [Step(*step) for step in self.steps]
        self.value = self.value or self.cost
        self.final_income = self.steps[-1].income


# Businesses whose numbers stand in the code, wholly or in part. Opening prices are those of BusinessConstants.


def dealer(player, cars):
    """A well chosen used car brings 45 % of its new price. Each step is the stock for dearer cars: from the cheapest
    that are traded to the average of each specialization."""
    traded = [car for car in cars if car.get('AvailableForPurchase', True)]
    mass_use, luxury, premium = (fmean(car['carPrice'] for car in traded if (car['carType'] + 1) // 2 == level)
                                 for level in (1, 2, 3))
    share = (6 if player.is_frequent else 3) * len(player.visits) / DAY * .45
    steps = [(1e5, 60, share * mass_use), (6e5, 60, share * luxury), (3e6, 60, share * premium)]
    return Kind('dealer', 7e4, share * 8e3, steps, NO_TAX, most=1, work=4)


def construction(player, projects):
    sites = 10 if player.is_frequent else 5
    # BuilderCost and the others in ConstructionResources.cpp
    unit_prices = {'BuildersCost': 2650, 'WoodCost': 324, 'MetalCost': 1171, 'ConcreteCost': 47}
    refill_fee = .07  # ConstructionBusiness::RefillFee
    steps, invested = [], 0
    for project in projects:
        resources = sum(project[name] * price for name, price in unit_prices.items())
        profit = project['SellPrice'] * SIMPLE_TAX - resources * (1 + refill_fee)
        income = sites * profit / max(project['ConstructionTime'], DAY / len(player.visits))
        steps.append(Step(sites * (resources - invested), DAY * 60, income))
        invested = resources
    return Kind('construction', 35400 + steps[0].cost, steps[0].income, steps[1:], NO_TAX, most=1, work=4)


def sport_club(values, most_contracts):
    """A football club. A step is a better squad and the championships that lift the rating to it: that opens better
    contracts and leagues. Players are sold again at their price. Each third hour the club is fourth in a league."""
    sport = values['sportClubDatas'][0]

    def income(rating):
        payments = sorted(contract['Payment'] for contract in sport['AdContracts'] if contract['MinLevel'] <= rating)
        fund = max(league['PrizeFund'] for league in sport['championshipDatas'] if league['MinRating'] <= rating)
        return sum(payments[-most_contracts:]) + fund / 16 / 3

    steps, invested = [], 0
    for rating, minutes in [(72, 600), (80, 1440), (88, 2880), (91, 2880), (97, 2880)]:
        best = sorted(sport['Players'], key=lambda player: (max(0, rating - player['Rating']), player['TransferPrice']))
        squad = sum(player['TransferPrice'] for player in best[:len(sport['StartPlayers'])])
        steps.append((squad - invested, minutes, income(rating)))
        invested = squad
    return Kind('sport', values['sportClubBusinessInfo'][0]['Capitalization'], income(60), steps, most=1, work=2)


def bank():
    """From the defaults and factors of BanksDataTable."""
    first_income = 298512.44 * 2.2
    steps, cost, income, minutes = [], 1.85e6, first_income, 30
    for _ in range(39):
        income *= 1.205
        steps.append((cost, minutes, income))
        cost, minutes = cost * 1.24, minutes + 15 if minutes + 15 <= 635 else 200
    return Kind('bank', 1e7, first_income, steps, REGULAR_TAX)


def airline(regions, licences, hubs, flights, aircraft):
    """A step for the flights at home of each region, then one for those abroad, with all that they need."""
    first_income = 2.6051e8  # AirlinesBusiness::BaseProfit
    licence = {entry['Region']: entry['Cost'] for entry in licences}
    aircraft_price = {entry['Type']: entry['Price'] for entry in aircraft}
    steps, income = [], first_income
    for kind in ('Domestic', 'International'):
        for region in regions:
            codes = region['hubCodes']
            own = [flight for flight in flights if flight['OriginCode'] in codes and flight['Type'] == kind]
            cost = sum(flight['MoneyCost'] + flight['AirplanesAmount'] * aircraft_price[flight['AirplanesType']]
                       for flight in own)
            if kind == 'Domestic':
                cost += licence[region['Name']] + sum(hub['Cost'] for hub in hubs if hub['Code'] in codes)
            elif region is regions[0]:
                cost += licence['region_international']
            income += sum(flight['Income'] for flight in own)
            steps.append((cost, sum(flight['LaunchTime'] for flight in own), income))
    return Kind('airline', 1.3e10, first_income, steps, AIRLINE_TAX)


def mergers(player, price):
    """In the order in which a player works for them; `price` is by the kind that each makes. Stages and profits are
    those of SuperBusinessValues::All."""
    launches_a_day, gain = (5.5, 1.9) if player.is_frequent else (4, 1.4)
    collections = launches_a_day / DAY * gain  # of a collection's budget
    return [
        Kind('hotels', price['HotelIndustry'], 6.56e5,
             [(3e6, 1080, 7.04e5), (1e7, 1440, 8.64e5), (1e6, 720, 8.8e5), (7e6, 60, 9.92e5)],
             REGULAR_TAX, gives_up={'shop M': 5}, needs_estate=6e6, value=4.1e7),
        Kind('clothing', price['ClothingBrand'], 4.2e5,
             [(8e5, 600, 4.6e5), (2.3e6, 960, 6e5), (1.5e7, 300, 1.4e6), (5e5, 1, 1.75e6 + collections * 5e7),
              (2e9, 3 * 1440, 1.75e6 + collections * 5e8), (6e10, 14 * 1440, collections * 7e9),
              (4e11, 45 * 1440, collections * 5e10)],
             REGULAR_TAX, work=3, gives_up={'shop L': 5, 'factory S': 14}, value=7.66e6),
        Kind('space', price['SpaceAgency'], 4.03e7,
             [(4.5e8, 1200, 6.3e7), (7e7, 720, 6.7e7), (5e8, 600, 9.2e7), (8.3e8, 2100, 1.35e8), (8e7, 360, 1.39e8),
              (3e7, 1, 1.68e8)],
             REGULAR_TAX, gives_up={'construction': 2, 'factory L': 9, 'transport': 1}, value=7.9e8),
        Kind('blockchain', price['BlockchainPlatform'], 2.4e7,
             [(2.75e8, 240, 2.8e7), (3.8e8, 960, 3.4e7), (1.35e8, 720, 3.6e7), (1.4e9, 60, 5.7e7)],
             REGULAR_TAX, gives_up={'IT': 2}, value=1.6e9),
        Kind('holding', price['HoldingCompany'], 2.236e9,
             [(1.5e6, 600, 2.236e9), (2e6, 120, 2.236e9), (1.2e11, 240, 7.396e9), (4e9, 20, 8.7e9)],
             REGULAR_TAX, gives_up={'bank': 39}, value=5.2e10),
    ]


# The game's catalogues.

class Company(NamedTuple):
    value: float
    dividend: float  # share of the value, an hour


class Slot(NamedTuple):
    price: float
    hours: float


def staged(name, entry, tax=SIMPLE_TAX):
    """A shop or factory from its entry."""
    steps, invested, income = [], entry['Capitalization'], entry['Profit']
    for minutes in entry['StageUpdateMinutes']:
        income *= entry['ProfitGrowFactor']
        steps.append((invested * entry['AffiliateFactor'], minutes, income))
        invested *= 1 + entry['AffiliateFactor']
    return Kind(name, entry['Capitalization'], entry['Profit'], steps, tax)


def fleet(name, values):
    """Each step fills the largest expansion; the sixth reaches the best category. Replacing cars takes its share."""
    def mean_car(index):
        category = values['Categories'][index]
        cars = [car for car in values['Cars'] if car['Category'] == index]
        price = sum(car['Price'] for car in cars)
        hours = sum(car['Resource'] for car in cars) / category['MileagePerHour']
        return price / len(cars), category['Profit'] - price / hours

    expansion, best = values['Expansions'][-1], len(values['Categories']) - 1
    steps, income = [], 0
    for i in range(25):
        price, profit = mean_car(min(i * best // 5, best))
        income += expansion['ExpandSize'] * profit
        steps.append((expansion['Price'] + expansion['ExpandSize'] * price, expansion['UpdateTime'], income))
    price, profit = mean_car(0)
    return Kind(name, values['Capitalization'] + values['Capacity'] * price, values['Capacity'] * profit, steps, most=1)


def oil_and_gas(values):
    """Each contract asks for more oil and gas; a step buys the wells that are missing."""
    def wells_price(well, contracts):
        missing = well['Target'] * well['TargetFactor'] ** (contracts - 1) - well['Production'] if contracts else 0
        return max(0, ceil(missing / well['WellProduction'])) * well['WellPrice']

    steps = [(sum(wells_price(well, done + 1) - wells_price(well, done) for well in (values['Oil'], values['Gas'])),
              values['UpdateTimeMinutes'] + values['AddingTimeMinutes'] * done,
              values['Profit'] * values['ProfitFactor'] ** (done + 1)) for done in range(len(values['Customers']))]
    return Kind('oil', values['Capitalization'], values['Profit'], steps, REGULAR_TAX)


def it_company(projects):
    """The starters do the first project. Each further one is a step, of whose price the team's pay leaves 30 %."""
    steps = [(project['Cost'] * .15, project['Duration'] / 2, project['Cost'] * .3 / (project['Duration'] / 60 + 3))
             for project in projects[1:]]
    return Kind('IT', 350e3, 5e3, steps, NO_TAX, most=1, work=2)


class Catalogues:
    def __init__(self, folder):
        self._folder = folder
        shops = self._read('ShopBusinessValuesContainer', 'shopBusinessesInfo')
        factories = self._read('FactoryBusinessValuesContainer', 'factoryBusinessesInfo')
        self.businesses = [staged('shop S', shops[0]), staged('shop M', shops[1]), staged('shop L', shops[2]),
                           staged('factory S', factories[0]), staged('factory L', factories[1], REGULAR_TAX)]
        self.businesses += [fleet('taxi', self._file('TaxiCarsValuesContainer')),
                            fleet('transport', self._file('TransportationCarsValuesContainer')),
                            oil_and_gas(self._file('OilGasValuesContainer')),
                            it_company(self._read('ITProjectsContainer', 'itProjects'))]
        self.projects = self._read('ConstructionBuildingsValuesContainer', 'projects')
        self.businesses.append(sport_club(self._file('SportClubValueContainer'),
                                          self._read('SettingsContainer', 'maximumAllowedActiveFootballContracts')))
        self.cars = self._read('CarValuesContainer')
        self.businesses.append(airline(
            self._read('RegionsDataContainer', 'regions'), self._read('AirlinesLicensesData', 'licenses'),
            self._read('PlayableHubsValuesContainer', 'hubs'), self._read('FlightsDataContainer', 'flights'),
            self._read('AirlineAirplanesData', 'airplanes')))
        self.merger_prices = {merger['businessType']: merger['InvestmentsCondition']['expectedInvestments']
                              for merger in self._read('SuperBusinessConditionsListContainer', 'mergedBusinesses')}
        self.slots = [Slot(slot['price'], slot['buyTimeInSeconds'] / 3600)
                      for slot in self._read('AdditionalSlotsContainer', 'additionalSlots')]
        self.buildings = self._prices('RealEstateBuildingsContainer', 'buildingPrice')
        companies = [Company(stock['LotsCount'] * stock['DeclaredPrice'],
                             stock['DividendPercent'] / 100 / DIVIDEND_HOURS)
                     for stock in self._read('StockValueContainer', 'stocks')]
        self.companies = sorted(companies, key=lambda company: -company.dividend)
        self.cards = [money for money in self._prices('BankCardsValueContainer', 'RequiredMoney') if money]
        self.fortunes = self._prices('ForbesListValuesContainer', 'financialCondition', 'persons')
        self.possessions = {
            'stamps': self._prices('StampsContainer', 'price'),
            'retro cars': self._prices('RetroCarsContainer', 'price', 'retroCars'),
            'aircraft': self._prices('AircraftValuesContainer', 'Price'),
            'old coins': self._prices('CoinsValuesContainer', 'price'),
            'cars': self._prices('CarValuesContainer', 'carPrice'),
            'paintings': self._prices('PaintingsContainer', 'price'),
            'unique items': self._prices('UniqueItemsContainer', 'price'),
            'jewellery': self._prices('JewelryContainer', 'price'),
            'yachts': self._prices('YachtValuesContainer', 'Price'),
            'islands': self._prices('IslandsContainer', 'Price'),
            'NFTs for ETH': self._nft_prices('NftContainer1'),
            'NFTs for TRB': self._nft_prices('NftContainer2'),
            'mansions': self._prices('ResidenceValueContainer', 'Cost', 'ResidencesInfo'),
            'improvements': self._prices('ResidenceValueContainer', 'Cost', 'ImprovementsInfo'),
            'staff': sorted(expansion['Cost'] for personnel in ('StaffExpansionInfo', 'SecurityExpansionInfo')
                            for expansion in self._read('ResidenceValueContainer', personnel)['ExpansionInfo']),
        }

    def _file(self, name):
        return json.loads((self._folder / f'{name}.json').read_text(encoding='utf-8'))

    def _read(self, name, key='Items'):
        return self._file(name)[key]

    def _prices(self, name, member, key='Items'):
        """Of what is for sale, the cheapest first."""
        return sorted(entry[member] for entry in self._read(name, key)
                      if entry.get('AvailableForPurchase', True) and entry.get('CanBeBought', True))

    def _nft_prices(self, name):
        coins = self._read('CryptocurrencyValueContainer', 'cryptocurrencies')
        rates = {coin['ShortTitle']: coin['DeclaredPrice'] for coin in coins}
        return sorted(nft['PriceInCryptocurrency'] * rates[nft['Currency']] for nft in self._read(name))


# One player's year.

class Business:
    def __init__(self, kind):
        self.kind, self.income, self.value = kind, kind.income, kind.value
        self.steps_done = 0
        self.ready_at = None  # while a step is being built

    def finish_step(self):
        step = self.kind.steps[self.steps_done]
        self.steps_done += 1
        self.income, self.value, self.ready_at = step.income, self.value + step.cost, None


class Choice(NamedTuple):
    payback: float
    cost: float
    take: Callable


class Snapshot(NamedTuple):
    income: float
    last_day: float
    worth: float
    earned: Counter  # by source, since the start


MARKS = {'10 min': 1 / 6, '1 h': 1, '1 day': DAY, '3 days': 3 * DAY, '1 week': 7 * DAY, '2 weeks': 14 * DAY,
         '1 month': YEAR / 12, '2 months': YEAR / 6, '3 months': YEAR / 4, '6 months': YEAR / 2, '12 months': YEAR}


class Game:
    def __init__(self, player, catalogues):
        self.player, self.catalogues = player, catalogues
        self.kinds = catalogues.businesses + [dealer(player, catalogues.cars), bank()]
        self.kinds.append(construction(player, catalogues.projects))
        self.mergers = mergers(player, catalogues.merger_prices)

        self.now = 0
        self.money = self.fun_money = 0  # for investments, for possessions
        self.fun_share = FUN_SHARE
        self.tap_level = 0
        self.businesses = []
        self.bought_slots, self.slot_ready_at = 0, None
        self.buildings = self.improved_buildings = self.rent = 0
        self.companies = self.shares_value = self.dividends = 0
        self.possessions, self.possessions_value = Counter(), 0
        self.possessions_by_day = Counter()
        self.last_task_day = 0
        self.people_passed = 0

        self.earned = Counter()  # by source
        self.totals = deque()  # times and all that was earned by then, of the last day
        self.last_day = 0  # what it brought
        self.first_time = {}  # of everything that happened
        self.goal_times = []
        self.snapshots = {}  # by mark

    def play(self):
        self.play_first_hour()
        for day in range(YEAR // DAY + 2):
            for hour in self.player.visits:
                time = day * DAY + hour - FIRST_HOUR_BEGINS
                if 1.5 < time <= YEAR + 6:
                    self.visit(time)
        return self

    def play_first_hour(self):
        first_tasks = {180: LEAST_TASK_REWARD, 360: LEAST_TASK_REWARD, 660: LEAST_TASK_REWARD, 900: FIRST_TASK_BONUS}
        for second in range(0, 3600, 10):
            self.pass_time(second / 3600)
            if second % 180 < self.player.first_hour_tapping:
                is_boosted = self.player.adverts and 180 <= second % 360 < 180 + TAP_BOOSTER_SECONDS
                self.tap(10 * (TAP_BOOSTER_FACTOR if is_boosted else 1))
            if second in first_tasks:
                self.earn(first_tasks[second], 'tasks')
                self.note('first task')
            self.invest(1)
            if second % 120 == 0:
                self.enjoy(1)
            self.look_around()

    def visit(self, time):
        self.pass_time(time)
        self.look_around()
        self.tap(self.boosted(self.player.tapping))
        self.do_tasks()
        actions = (self.player.minutes * 60 - self.player.tapping) // SECONDS_AN_ACTION - self.work()
        left = self.invest(max(4, actions - 2))
        self.enjoy(max(2, min(left, 3)))

    def note(self, what, is_goal=True):
        self.first_time.setdefault(what, self.now)
        if is_goal or self.now < 1:  # in the first hour everything is new
            self.goal_times.append(self.now)

    def look_around(self):
        total, worth = sum(self.earned.values()), self.worth()
        self.totals.append((self.now, total))
        while len(self.totals) > 1 and self.totals[1][0] <= self.now - DAY:
            self.totals.popleft()
        self.last_day = total - self.totals[0][1]
        for money in self.catalogues.cards:
            if worth >= money and f'card {money}' not in self.first_time:
                self.note(f'card {money}')
        passed = bisect_left(self.catalogues.fortunes, worth)
        if passed > self.people_passed:
            self.people_passed = passed
            self.note('rich list')
        for mark, time in MARKS.items():
            if self.now >= time - 1e-6 and mark not in self.snapshots:
                self.snapshots[mark] = Snapshot(self.income(), self.last_day, worth, self.earned.copy())

    # Income.

    def net(self, kind, income):
        return income * kind.tax * self.player.boost

    def income(self):
        """Without taps and tasks."""
        return sum(self.net(each.kind, each.income) for each in self.businesses) + self.rent + self.dividends

    def work(self):
        return sum(each.kind.work for each in self.businesses)

    def rent_tax(self):
        return REGULAR_TAX if self.rent > REGULAR_TAX_RENT else SIMPLE_TAX

    def dividend_tax(self):
        return REGULAR_TAX if self.shares_value > REGULAR_TAX_SHARES else SIMPLE_TAX

    def estate_value(self):
        return self.rent / RENT / self.rent_tax()

    def worth(self):
        return (self.money + self.fun_money + sum(each.value for each in self.businesses) + self.possessions_value +
                self.shares_value + self.estate_value())

    def earn(self, amount, source):
        self.fun_money += amount * self.fun_share
        self.money += amount * (1 - self.fun_share)
        self.earned[source] += amount

    def pass_time(self, until):
        hours = min(until - self.now, DAY)
        for business in self.businesses:
            kind, before_step = business.kind, 0
            if business.ready_at is not None and business.ready_at <= until:
                before_step = max(0, business.ready_at - self.now)
                self.earn(self.net(kind, business.income) * before_step, kind.name)
                business.finish_step()
            self.earn(self.net(kind, business.income) * (hours - before_step), kind.name)
        self.earn(self.rent * hours, 'rent')
        self.earn(self.dividends * hours, 'dividends')
        if self.slot_ready_at is not None and self.slot_ready_at <= until:
            self.bought_slots, self.slot_ready_at = self.bought_slots + 1, None
        self.now = until

    def tap(self, seconds):
        self.earn(TAPS_A_SECOND * TAP_INCOME[self.tap_level] * seconds, 'taps')

    def boosted(self, seconds):
        """What these seconds of tapping are worth with the booster."""
        return seconds + self.player.adverts * min(TAP_BOOSTER_SECONDS, seconds) * (TAP_BOOSTER_FACTOR - 1)

    def taps_an_hour(self):
        if self.now < 1:
            return TAPS_A_SECOND * 20 * self.boosted(self.player.first_hour_tapping)
        return TAPS_A_SECOND * self.boosted(self.player.tapping) * len(self.player.visits) / DAY

    def do_tasks(self):
        if self.now // DAY == self.last_task_day:
            return
        self.last_task_day = self.now // DAY
        worth = self.worth()
        share = next(share for limit, share in TASK_SHARES if worth < limit)
        self.earn(max(LEAST_TASK_REWARD, worth * share) * self.player.task_rewards, 'tasks')

    # Spending.

    def invest(self, actions):
        """Returns the actions that are left."""
        while actions > 0 and (choice := self.choose()):
            self.money -= choice.cost
            choice.take()
            actions -= 1
        return actions

    def choose(self):
        """The best that can be paid, unless something clearly better is worth saving for."""
        income = self.income() + TAP_INCOME[self.tap_level] * self.taps_an_hour()
        within_patience = self.money + income * (1 - FUN_SHARE) * min(PATIENCE, max(.05, self.now / 3))
        is_bored = self.now < 1 and self.goal_times and self.now - self.goal_times[-1] > .05
        saving_for = None
        for choice in self.choices():
            is_clearly_worse = (saving_for and choice.payback > saving_for.payback * 1.6 and
                                choice.cost > saving_for.cost * .2)
            if is_clearly_worse and not is_bored:
                continue
            if choice.cost <= self.money:
                return choice
            if choice.cost <= within_patience and not saving_for:
                saving_for = choice
        return None

    def enjoy(self, actions):
        investments = self.choices()
        self.fun_share = FUN_SHARE if investments and investments[0].payback < 14 * DAY else .5
        if not investments:
            self.fun_money, self.money = self.fun_money + self.money, 0
        is_choosy, today = self.now > CHOOSY_AFTER, self.now // DAY
        for _ in range(min(actions, (1 if is_choosy else 6) - self.possessions_by_day[today])):
            offers = [(price, name) for name, prices in self.catalogues.possessions.items()
                      for price in prices[self.possessions[name]:][:1] if price <= self.fun_money]
            if not offers:
                return
            price, name = max(offers) if is_choosy else min(offers)
            self.fun_money -= price
            self.possessions_value += price
            self.possessions[name] += 1
            self.possessions_by_day[today] += 1
            self.note(f'{name} {self.possessions[name]}', is_goal=price > TRIFLE * self.last_day)

    # What can be invested in.

    def choices(self):
        """The best payback first."""
        wanted = {}  # kinds of business that a merger will take, and their step
        for merger in self.next_mergers():
            for name, step in merger.gives_up.items():
                wanted[name] = max(step, wanted.get(name, 0))
        found = [*self.tap_choices(), *self.step_choices(wanted), *self.opening_choices(wanted),
                 *self.market_choices(), *self.slot_choices(), *self.merger_choices()]
        return sorted((each for each in found if each.payback <= LONGEST_PAYBACK), key=lambda each: each.payback)

    def tap_choices(self):
        level = self.tap_level
        if level < len(TAP_LEVEL_PRICE) and self.taps_an_hour():
            gain = (TAP_INCOME[level + 1] - TAP_INCOME[level]) * self.taps_an_hour()
            yield Choice(TAP_LEVEL_PRICE[level] / gain, TAP_LEVEL_PRICE[level], self.raise_tap_level)

    def step_choices(self, wanted):
        for business in self.businesses:
            kind = business.kind
            # Steps are judged over the next few, so that a small one before a big one is taken.
            ahead = kind.steps[business.steps_done:business.steps_done + 4]
            if business.ready_at is not None or not ahead:
                continue
            cost, payback = 0, 40 if wanted.get(kind.name, 0) > business.steps_done else inf
            for step in ahead:
                cost += step.cost
                if step.income > business.income:
                    payback = min(payback, cost / self.net(kind, step.income - business.income))
            yield Choice(payback, ahead[0].cost, partial(self.start_step, business))

    def opening_choices(self, wanted):
        """Without a free slot a new business replaces the worst one."""
        count = Counter(each.kind.name for each in self.businesses)
        worst, refund, lost = None, 0, 0
        if len(self.businesses) >= FREE_SLOTS + self.bought_slots:
            kept = {'clothing', 'holding'} | {name for name in wanted if count[name] == 1}
            spare = [each for each in self.businesses if each.ready_at is None and each.kind.name not in kept]
            if not spare:
                return
            worst = min(spare, key=lambda each: each.income * each.kind.tax + each.kind.final_income * .001)
            refund = worst.value * (1 if self.player.adverts else REFUND_WITHOUT_ADVERT)
            lost = self.net(worst.kind, worst.income)
        budget, free_work = self.worth() / 2, self.player.minutes * 4 - self.work()
        for kind in self.kinds:
            is_wanted = kind.name in wanted and not count[kind.name]
            if count[kind.name] >= kind.most or (kind.work and kind.work > free_work):
                continue
            if worst and kind.final_income <= worst.kind.final_income and not is_wanted:
                continue
            cost = kind.cost - refund
            payback = min(self.opening_payback(kind, cost, lost, budget), 45 if is_wanted else inf)
            yield Choice(payback, max(cost, 0), partial(self.open, kind, worst, max(-cost, 0)))

    def opening_payback(self, kind, cost, lost, budget):
        """The best of the new business as it opens and after each of its steps within the budget."""
        total = max(cost, 1)
        stages = [(total, kind.income)]
        for step in kind.steps:
            total += step.cost
            if total > budget:
                break
            stages.append((total, step.income))
        return min((spent / gain for spent, income in stages if (gain := self.net(kind, income) - lost) > 0),
                   default=inf)

    def market_choices(self):
        prices = self.catalogues.buildings
        payback = 1 / RENT / (REGULAR_TAX if self.estate_value() > REGULAR_TAX_ESTATE else SIMPLE_TAX)
        if self.buildings < len(prices):
            price = prices[self.buildings]
            yield Choice(payback, price, partial(self.buy_building, price))
        if self.improved_buildings < self.buildings:
            price = prices[self.improved_buildings] * IMPROVEMENTS_SHARE
            yield Choice(payback, price, partial(self.improve_building, price))
        if self.companies < len(self.catalogues.companies):
            company = self.catalogues.companies[self.companies]
            yield Choice(1 / company.dividend / self.dividend_tax(), company.value, partial(self.buy_company, company))

    def slot_choices(self):
        is_nearly_full = len(self.businesses) >= FREE_SLOTS + self.bought_slots - 1
        if is_nearly_full and self.slot_ready_at is None and self.bought_slots < len(self.catalogues.slots):
            slot, budget = self.catalogues.slots[self.bought_slots], self.worth() / 3
            gain = max((self.net(kind, kind.final_income) for kind in self.kinds if kind.cost < budget), default=1)
            yield Choice(max(DAY, slot.price / gain), slot.price, partial(self.buy_slot, slot))

    def next_mergers(self):
        """The three worked for; after all of them, holding companies again and again."""
        return [each for each in self.mergers if each.name not in self.first_time][:3] or self.mergers[-1:]

    def merger_choices(self):
        for merger in self.next_mergers():
            sources = [self.weakest(name, step) for name, step in merger.gives_up.items()]
            if None in sources or self.estate_value() < merger.needs_estate:
                continue
            lost = sum(self.net(each.kind, each.income) for each in sources)
            cost = merger.cost + sum(step.cost for step in merger.steps[:4])
            payback = cost / max(self.net(merger, merger.final_income) - lost, 1)
            if merger.name != 'holding':
                payback = min(payback, 60)  # wanted for its own sake
            yield Choice(payback, merger.cost, partial(self.merge, merger, sources))

    def weakest(self, name, step):
        """Of the businesses of a kind that have reached a step."""
        fit = [each for each in self.businesses
               if each.kind.name == name and each.steps_done >= min(step, len(each.kind.steps))]
        return min(fit, key=lambda each: each.income, default=None)

    # What a choice does once it is paid.

    def raise_tap_level(self):
        self.tap_level += 1
        self.note('tap level')

    def start_step(self, business):
        kind = business.kind
        business.ready_at = self.now + kind.steps[business.steps_done].minutes / 60
        is_last = business.steps_done + 1 == len(kind.steps)
        self.note(f'{kind.name} complete' if is_last else 'step', is_goal=is_last)

    def open(self, kind, replaced, change):
        if replaced:
            self.businesses.remove(replaced)
        self.money += change
        self.businesses.append(Business(kind))
        self.note(kind.name)

    def merge(self, merger, sources):
        self.businesses = [each for each in self.businesses if each not in sources] + [Business(merger)]
        self.note(merger.name)

    def buy_building(self, price):
        self.buildings += 1
        self.rent += price * RENT * self.rent_tax()
        self.note(f'buildings {self.buildings}')

    def improve_building(self, price):
        self.improved_buildings += 1
        self.rent += price * RENT * self.rent_tax()
        self.note('improved building', is_goal=False)

    def buy_company(self, company):
        self.companies += 1
        self.dividends += company.value * company.dividend * self.dividend_tax()
        self.shares_value += company.value
        self.note(f'companies {self.companies}')

    def buy_slot(self, slot):
        self.slot_ready_at = self.now + slot.hours
        self.note(f'slot {FREE_SLOTS + self.bought_slots + 1}')

    # Results.

    def days_without_goal(self):
        """Of the year's days after the first."""
        return YEAR // DAY - 1 - len({time // DAY for time in self.goal_times if DAY <= time < YEAR})

    def longest_wait(self, start, end):
        times = [start, *(time for time in self.goal_times if start <= time <= end), end]
        return max(later - earlier for earlier, later in zip(times, times[1:]))


# The report.

PERIODS = {'first hour': (0, 1), 'day 1': (1, DAY), 'week 1': (DAY, 7 * DAY), 'month 1': (7 * DAY, YEAR / 12),
           'months 2-3': (YEAR / 12, YEAR / 4), 'months 4-6': (YEAR / 4, YEAR / 2), 'months 7-12': (YEAR / 2, YEAR)}


def money_text(amount):
    for unit, size in (('Q', 1e15), ('T', 1e12), ('B', 1e9), ('M', 1e6), ('k', 1e3)):
        if amount >= size:
            return f'{amount / size:.3g}{unit}'
    return f'{amount:.0f}'


def span_text(hours):
    return f'{hours * 60:.0f} min' if hours < 1 else f'{hours:.0f} h'


def when_text(game, what):
    time = game.first_time.get(what)
    if time is None:
        return '-'
    return span_text(time) if time < DAY else f'day {time // DAY + 1:.0f}'


def print_table(title, games, rows, cell):
    print(f'\n{title}')
    print(' ' * 14, *(f'{game.player.name:>25}' for game in games))
    for row in rows:
        print(f'{row:14}', *(f'{cell(game, row):>25}' for game in games))


def print_summary(games, catalogues):
    lists = {**catalogues.possessions, 'buildings': catalogues.buildings, 'companies': catalogues.companies}

    def progress(game, mark):
        snapshot = game.snapshots[mark]
        return ' / '.join(map(money_text, (snapshot.income, snapshot.last_day, snapshot.worth)))

    def completion(game, name):
        size = len(lists[name])
        bought = sum(f'{name} {number + 1}' in game.first_time for number in range(size))
        return when_text(game, f'{name} {size}') if bought == size else f'{bought} of {size}'

    print_table('Income an hour / earned in the last day / net worth', games, MARKS, progress)
    print_table('Last of a catalogue bought, or how many', games, lists, completion)
    print_table('Longest wait for a goal', games, PERIODS,
                lambda game, period: span_text(game.longest_wait(*PERIODS[period])))
    print_table('Days without a goal', games, ['in a year'], lambda game, _: game.days_without_goal())


def print_details(games, catalogues):
    names = [kind.name for kind in games[0].kinds + games[0].mergers]
    print_table('Businesses: opened / complete', games, names,
                lambda game, name: f'{when_text(game, name)} / {when_text(game, name + " complete")}')
    print_table('Slots', games, [f'slot {FREE_SLOTS + i + 1}' for i in range(len(catalogues.slots))], when_text)
    for game in games:
        print(f'\nWhere the money of the {game.player.name} player came from')
        before = Counter()
        for mark, snapshot in game.snapshots.items():
            earned, before = snapshot.earned - before, snapshot.earned
            total = sum(earned.values())
            print(f'{mark:14}', ', '.join(f'{source} {amount / total:.0%}' for source, amount in earned.most_common(6)))


def main():
    parser = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    parser.add_argument('folder', nargs='?', type=Path, default=Path(__file__).resolve().parents[1] / 'assets/config',
                        help="of the catalogues; the game's own by default")
    parser.add_argument('--detail', action='store_true', help='also each business and where the money came from')
    arguments = parser.parse_args()

    catalogues = Catalogues(arguments.folder)
    games = [Game(player, catalogues).play() for player in PLAYERS]
    print_summary(games, catalogues)
    if arguments.detail:
        print_details(games, catalogues)
    if bored := [game.player.name for game in games if game.days_without_goal() > MOST_DAYS_WITHOUT_GOAL]:
        sys.exit(f'More than {MOST_DAYS_WITHOUT_GOAL} days without a goal: {", ".join(bored)}')


if __name__ == '__main__':
    main()
