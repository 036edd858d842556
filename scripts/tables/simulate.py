#!/usr/bin/env python3
"""Plays the restaurants from their tables and shows how the money flows.

    ./simulate.py            every restaurant, three kinds of player
    ./simulate.py 3          one restaurant
    ./simulate.py 3 busy -v  one player, with everything that was bought
    ./simulate.py --plain    without clothes, tips and the presents of the tutorial
The pier event works differently: simulate_event.py.
"""
import heapq, itertools, json, math, random, sys
from collections import Counter
from pathlib import Path

TABLES = Path(__file__).parents[2] / 'content/tables'
SCENES = TABLES.parent / 'levels'

# The 3D scenes must hold to these numbers. Lengths in tiles.
PLACES = 4            # cooking places of a bench
OPEN_TABLES = 2       # tables open at the start; each table has two chairs
SPEED = 2.8           # tiles a second, staff and guests
SPAWN_PAUSE = .9
DOOR = (0, 8)
PASS = (0, -3.55)     # the counter between kitchen and guests
DETOUR = 2            # round a bench, between kitchen and counter
BELT = 6              # seconds until a dish on the belt comes to its guest
HANDS = .8            # seconds to stop, turn, and take something or put it down

ORDER, COOK, WAIT, DELIVER, TO_PASS = range(5)            # what staff can do
ROLES = {'player': {COOK, TO_PASS}, 'cook': {COOK, TO_PASS}, 'waiter': {ORDER, WAIT, DELIVER}}

# How often somebody looks, how much they then buy, and whether they watch videos.
PLAYERS = {'busy': dict(look=1, buys=1, videos=False), 'lazy': dict(look=60, buys=8, videos=False),
           'videos': dict(look=1, buys=1, videos=True)}
VIDEO = 30            # seconds lost while a video runs
PLAIN = '--plain' in sys.argv
TIPS, CLOTHES = (99, 99) if PLAIN else (2, 3)  # the restaurants where their lessons are


def read(name):
    return {row['id']: row for row in json.loads((TABLES / (name + '.json')).read_text())['Items']}


class Tables:
    def __init__(self):
        self.levels, self.benches, self.upgrades = read('Level'), read('Bench_Info'), read('Upgrades')
        self.settings, self.gifts = read('Settings')[0], read('ThreeChestData')
        self.tips = next(r['baseValue'] for r in read('RelicInfo').values() if r['type'] == 0)
        self.investor, self.helper = read('InvestorData')[0], read('StaffData')[0]
        self.scenes = {row['id']: row for row in map(json.loads, map(Path.read_text, SCENES.glob('*.json')))}
        self.chests, self.outfits = read('ChestData'), clothes(self.levels, self.benches)


def worn(owned, infos, grades):
    """Income in percent: the best piece of each place is worn, and all others there make it stronger."""
    total = 0
    for place in range(1, 5):
        *rest, best = sorted(grade for i, grade in owned if infos[i]['slotIndex'] == place) or [0]
        if best:
            row, level, xp = grades[best], 1, sum(grades[g]['xpForUpgrade'] for g in rest)
            while level < row['maxLvl'] and xp > row['xpForUpgrade'] + level * row['xpForUpgradeStep']:
                xp -= row['xpForUpgrade'] + level * row['xpForUpgradeStep']
                level += 1
            total += row['baseRevenueUpgrade'] + row['additionalRevenueUpgrade'] * (level - 1)
    return total


def merge(owned, infos):
    """Three equal pieces become a better one; above grade 3 any two for the same place do."""
    for grade in range(1, 11):
        same = grade < 4 or grade == 10
        kind = lambda piece: piece[0] if same else infos[piece[0]]['slotIndex']
        for _, alike in itertools.groupby(sorted((p for p in owned if p[1] == grade), key=kind), kind):
            alike, count = list(alike), 3 if same else 2
            while len(alike) >= count:
                merged = [alike.pop() for _ in range(count)]
                for piece in merged:
                    owned.remove(piece)
                owned.append((merged[0][0], grade + 1))


def clothes(levels, benches, tries=200):
    """Income in percent from what is worn when a restaurant opens. Each restaurant takes a day, so it brings a free
    chest."""
    infos, grades, chests = read('EquipmentInfo'), read('EquipmentGradeInfo'), read('ChestData')
    awards, quests, pools = read('LevelProgressAwardsData'), read('QuestData'), read('QuestPoolData')
    drops = [i for i, row in infos.items() if not row['cantDropFromChest']]
    draw, total = random.Random(1), dict.fromkeys(levels, 0)

    for _ in range(tries):
        owned = []
        for level in sorted(i for i in levels if i < 100):
            if level == CLOTHES:
                owned += [(3, 2), (6, 2), (3, 1)]          # the first lesson's chest
            if level >= CLOTHES:
                total[level] += worn(owned, infos, grades) / tries
            row = levels[level]
            rewards = [awards[i] for i in row['levelProgressAwards']] \
                + [quests[q]['reward'] for p in row['questPools'] for q in pools[p]['quests']]
            dishes = sum(b // 10 == level for b in benches)
            for chest in [1] + row['giveawayChestsIds'] * dishes + [row['prizeChestId']] * row['prizeChestCount'] \
                    + [r['rewardId'] for r in rewards if r['rewardType'] == 0 for _ in range(int(r['count']))]:
                for item in chests[chest]['rewards']['equipmentRewards']:
                    owned += [(draw.choice(drops), item['grade']) for _ in range(int(item['count']))
                              if draw.randint(0, 100) <= item['chance']]
            merge(owned, infos)
    return {level: round(percent) for level, percent in total.items()}


def step(value, factor):
    new = math.floor(value * factor)
    return value + 1 if abs(new - value) < .1 else new


def factor_at(level, limits, factors, default):
    return next((f for limit, f in zip(limits, factors) if limit >= level), default)


class Bench:
    def __init__(self, row, level_row, place, staff):
        self.row, self.place = row, place
        self.task = WAIT if staff == 'waiter' else COOK    # which it takes to work there
        self.level = self.open = self.busy = 0
        self.weight, self.speed, self.power = 2048, 1, 1
        self.max, self.more = level_row['maxLevel'], level_row['addTableLvls']
        price, revenue = row['baseUpgradePrice'], row['baseRevenue']
        self.prices, self.revenues = [row['installPrice'], price], [0, revenue]
        for level in range(2, self.max + 1):
            price = step(price, factor_at(level, row['lvlsPriceOverride'], row['coefficientsPriceOverride'], 1.2))
            star = 2 if level in level_row['x2LvlUps'] else 1
            revenue = step(revenue, star * factor_at(level, row['lvlsRevenueOverride'],
                                                     row['coefficientsRevenueOverride'], 1.08))
            self.prices.append(price)
            self.revenues.append(revenue)

    @property
    def price(self):
        return self.prices[self.level] if self.level < self.max else math.inf

    def raise_level(self, levels=1):
        for _ in range(min(levels, self.max - self.level)):
            self.level += 1
            self.open = min(PLACES, self.open + (self.level == 1 or self.level in self.more))


class Worker:
    def __init__(self, kind, until=math.inf):
        self.kind, self.can, self.at, self.until = kind, ROLES[kind], PASS, until


class Restaurant:
    def __init__(self, tables, level, player, seed=1):
        self.random, self.now, self.queue, self.count = random.Random(seed), 0, [], itertools.count()
        self.row, self.settings, self.player = tables.levels[level], tables.settings, PLAYERS[player]
        staff = {b['id']: b.get('staff') for b in tables.scenes[level]['benches']}
        self.benches = [Bench(b, self.row, i, staff[b['id']]) for i, b in enumerate(
            sorted((b for b in tables.benches.values() if b['id'] // 10 == level), key=lambda b: b['installPrice']))]
        self.upgrades = sorted((dict(tables.upgrades[i]) for i in self.row['upgrades']), key=lambda u: u['price'])
        # presents of the tutorial: upgrade 2 and five minutes of double income, later four hours of income
        self.free_upgrade = self.free_boost = level == 1 and not PLAIN
        self.free_skip = level == 2 and not PLAIN
        self.has_belt = tables.scenes[level].get('belt')
        self.outfit = 1 + tables.outfits[level if level < 100 else 4] / 100
        self.tables, self.tips = tables, tables.tips if level >= TIPS else 0
        self.tip_size = self.guest_speed = 1               # factors of relics
        self.tip_factor = self.row['tipsKoefOverride'] or self.settings['tipsKoef']
        self.money = 0
        self.walk = self.power = self.cooking = 1          # factors bought as upgrades
        self.guests, self.orders, self.passed, self.new_bench = [], [], [], None
        self.chairs, self.seats = [], 0
        for i in range(OPEN_TABLES):
            self.add_table(i)
        self.idle = [Worker('player')] + [Worker('cook') for _ in range(self.row['cookerCount'])] \
            + [Worker('waiter') for _ in range(self.row['waiterCount'])]
        self.log, self.first_served, self.dishes = [], None, 0
        self.boost_end = self.next_bench_video = self.bench_videos = self.videos = self.lost = 0
        self.next_investor, self.next_helper = tables.investor['startCoolDown'], tables.helper['startCoolDownTime']
        self.next_banner = self.settings['adBannerCooldown']
        self.since, self.waits = 0, []                     # times with nothing to buy
        self.staff = Counter(w.kind for w in self.idle)
        self.paid, self.slept = Counter(), Counter()       # seconds by kind of staff
        self.after(0, self.spawn)
        self.after(1, self.look)

    # -- time and distance
    def after(self, seconds, action, *args):
        heapq.heappush(self.queue, (self.now + seconds, next(self.count), action, args))

    def go(self, worker, to, then, *args, stay=0):
        way = math.dist(worker.at, to) * 1.1 + (DETOUR if (worker.at[1] < -5) != (to[1] < -5) else 0)
        worker.at = to
        self.after(way / SPEED / self.walk + HANDS + stay, then, *args)

    def run(self, limit=40 * 3600):
        while self.now < limit and any(b.level < b.max for b in self.benches):
            seconds = self.queue[0][0] - self.now
            for worker in self.idle:
                self.slept[worker.kind] += seconds if worker.until == math.inf else 0
            for kind, count in self.staff.items():
                self.paid[kind] += seconds * count
            self.now, _, action, args = heapq.heappop(self.queue)
            action(*args)
        return self

    def asleep(self, *kinds):
        """The share of their time for which they had nothing to do."""
        return f'{sum(self.slept[k] for k in kinds) / sum(self.paid[k] for k in kinds):.0%}'

    # -- guests
    def add_table(self, index):
        spot = (1.62 if index % 2 else -1.62, -1.1 + 2.15 * (index // 2))
        self.chairs += [spot, spot]
        self.seats += 2

    def spawn(self):
        if self.seats:
            self.seats -= 1
            chair = self.chairs.pop(0)
            self.after(math.dist(DOOR, chair) / SPEED / self.guest_speed, self.sit, chair)
        self.after(SPAWN_PAUSE, self.spawn)

    def sit(self, chair):
        self.guests.append(chair)
        self.assign()

    # -- staff: guests first, then dishes on the counter, then cooking
    def assign(self):
        for worker in list(self.idle):
            if ORDER in worker.can and self.guests:
                self.idle.remove(worker)
                chair = self.guests.pop(0)
                self.go(worker, chair, self.take_order, worker, chair, stay=1)
            elif DELIVER in worker.can and self.passed:
                self.idle.remove(worker)
                dish = self.passed.pop(0)
                self.go(worker, PASS, self.go, worker, dish[0]['chair'], self.serve, worker, dish)
            else:
                self.cook(worker)

    def free(self, worker):
        if self.now > worker.until:                        # a visitor goes home
            return
        self.idle.insert(0, worker) if worker.kind == 'player' else self.idle.append(worker)
        self.assign()

    def take_order(self, worker, chair):
        opened = [b for b in self.benches if b.level]
        if not opened:
            bench = self.benches[0]
            self.money = max(self.money, bench.price)      # a present, so that it can be installed
        else:
            bench = self.random.choices(opened, [b.weight for b in opened])[0]
            bench.weight = max(1, bench.weight // 2)
        if self.new_bench:
            bench, self.new_bench = self.new_bench, None
        dishes = self.random.randint(1, max(1, bench.open))
        self.orders.append(dict(bench=bench, chair=chair, cook=dishes, serve=dishes))
        self.free(worker)

    def time(self, bench):
        return bench.row['baseTTW'] / bench.speed / (self.cooking if bench.task == COOK else 1)

    def cook(self, worker):
        for order in self.orders:
            bench = order['bench']
            if bench.busy < bench.open and bench.task in worker.can:
                order['cook'] -= 1
                if not order['cook']:
                    self.orders.remove(order)
                bench.busy += 1
                self.idle.remove(worker)
                self.go(worker, (0, -5.6 - 2.9 * bench.place), self.cooked, worker, order,
                        stay=.2 if bench.row['isAutoBench'] else self.time(bench))
                return

    def cooked(self, worker, order):
        bench = order['bench']
        self.after(self.time(bench) if bench.row['isAutoBench'] else 0, self.free_place, bench)
        price = math.floor(bench.revenues[bench.level] * self.power * bench.power) * self.outfit
        dish = order, math.floor(price * (2 if self.now < self.boost_end else 1))
        to_pass = TO_PASS in worker.can
        self.go(worker, PASS if to_pass else order['chair'], self.put if to_pass else self.serve, worker, dish)

    def free_place(self, bench):
        bench.busy -= 1
        self.assign()

    def put(self, worker, dish):
        if self.has_belt:
            self.after(BELT, self.serve, None, dish)
        else:
            self.passed.append(dish)
        self.free(worker)

    def serve(self, worker, dish):
        order, price = dish
        self.money += price
        if self.tips and self.random.randint(0, 100) <= self.tips:
            self.tip()
        self.dishes += 1
        self.first_served = self.first_served or self.now
        order['serve'] -= 1
        if not order['serve']:
            self.chairs.append(order['chair'])
            self.seats += 1
            order['bench'].weight *= 2
        if worker:
            self.after(.2, self.free, worker)

    def tip(self):
        self.money += 30 + math.floor(self.tip_size * self.tip_factor * self.rate(False))

    # -- the player
    def look(self):
        for _ in range(self.player['buys']):
            offers = [(b.price, b) for b in self.benches if b.level < b.max] + [(u['price'], u) for u in self.upgrades]
            if min((price for price, _ in offers), default=math.inf) > self.money:
                self.since = self.since or self.now
                break
            if self.since:
                self.waits.append((self.now - self.since, self.now))
                self.since = 0
            # new things are worth waiting for a little: they count as half their price
            price, thing = min(offers, key=lambda o: o[0] * (1 if isinstance(o[1], Bench) and o[1].level else .5))
            if price > self.money:
                break
            self.money -= price
            self.buy(thing)
        if self.player['videos']:
            self.watch()
        self.after(self.player['look'], self.look)

    def rate(self, faster=True):
        """The income a second that the game shows and pays for skipped time; tips ignore faster cooking."""
        boost = 2 if self.now < self.boost_end else 1
        return boost * self.outfit * self.power * sum(
            b.revenues[b.level] * b.power / (self.time(b) if faster else b.row['baseTTW']) for b in self.benches)

    def open_gift(self, gift):
        """One of the three presents that come with a new dish; its videos are left out."""
        gift = self.random.choices(gift['elements'], [e['weight'] for e in gift['elements']])[0]['reward']
        if gift['rewardType'] == 6:
            self.money += gift['count'] * self.rate()

    def buy(self, thing):
        if isinstance(thing, Bench):
            places = thing.open
            thing.raise_level()
            for chest in self.row['giveawayChestsIds'][places:thing.open]:
                self.money += next((c['min'] + c['max'] for c in self.tables.chests[chest]['rewards']['currencyRewards']
                                    if c['type'] == 0), 0) / 2 * self.rate()
            if thing.level == 1:
                self.new_bench = thing
                if thing.row['threeChestId']:
                    self.open_gift(self.tables.gifts[thing.row['threeChestId']])
            if self.free_skip and sum(b.level for b in self.benches) > 3:
                self.free_skip = False
                self.money += 14400 * self.rate()
            if self.free_upgrade and thing.level == 3:
                self.free_upgrade = False
                next(u for u in self.upgrades if u['id'] == 2)['price'] = 0
            if self.free_boost and thing.place == 0 and thing.level == 20:
                self.free_boost, self.boost_end = False, self.now + 300
            self.log.append((self.now + self.lost, thing.row['id'], thing.level))
        else:
            self.upgrades.remove(thing)
            kind, value = thing['upgradeType'], thing['value']
            bench = next((b for b in self.benches if b.row['id'] == thing['index']), None)
            if kind == 0:
                self.add_table(thing['index'])
            elif kind in (1, 2):
                hired = [Worker('cook' if kind == 1 else 'waiter') for _ in range(int(value))]
                self.staff.update(w.kind for w in hired)
                self.idle += hired
            else:
                owner, name = {3: (bench, 'speed'), 4: (bench, 'power'), 5: (self, 'walk'), 6: (self, 'walk'),
                               7: (self, 'cooking'), 9: (self, 'power')}[kind]
                setattr(owner, name, getattr(owner, name) * value)
            self.log.append((self.now + self.lost, 'upgrade', thing['id']))
        self.assign()

    def watch(self):
        opened = [b for b in self.benches if 0 < b.row['adOpenLevel'] <= b.level < b.max]
        if self.now > 180 and self.now >= self.boost_end:                       # double income
            self.boost_end = self.now + 300
        elif opened and self.now >= self.next_bench_video \
                and self.bench_videos < self.settings['benchAdMaxCount'] * len(self.benches):
            self.next_bench_video = self.now + self.settings['benchAdCooldown']
            self.bench_videos += 1
            max(opened, key=lambda b: b.price).raise_level(self.settings['benchAdCountOfUpgradeLevels'])
        elif self.now >= self.next_investor and self.rate() >= self.tables.investor['minRevenue']:
            self.next_investor = self.now + self.tables.investor['adWatchedCoolDown']
            self.money += self.tables.investor['rewardTime'] * self.rate()
        elif self.now >= self.next_helper:
            self.next_helper = self.now + self.tables.helper['activeTime'] + self.tables.helper['coolDownTime']
            self.idle.append(Worker('player', self.now + self.tables.helper['activeTime']))
        elif self.now >= self.next_banner:
            self.next_banner = self.now + self.settings['adBannerCooldown']
            self.money += self.settings['adBannerSoftTime'] * self.rate()
        else:
            return
        self.videos += 1
        self.lost += VIDEO


def report(tables, level, player, verbose=False):
    r = Restaurant(tables, level, player).run()
    minutes = lambda seconds: f'{seconds / 60:.1f}'
    longest = lambda start, end: max((w for w, at in r.waits if start <= at < end), default=0)
    if verbose:
        for time, thing, l in r.log:
            print(f'{time:7.0f} s  {thing} {l}')
    marks = [' / '.join(minutes(min(t for t, i, l in r.log if i == b.row['id'] and l >= goal))
                        for b in r.benches) for goal in (1, r.row['x2LvlUps'][0], r.row['maxLevel'] // 2)]
    print(f"| {level} | {player} | {minutes(r.now + r.lost)} | {' | '.join(marks)} | {r.first_served:.0f} "
          f"| {longest(0, 120):.0f} | {longest(120, r.now / 2):.0f} | {longest(r.now / 2, r.now + 1):.0f} "
          f"| {r.asleep('player', 'cook')} | {r.asleep('waiter')} | {r.money:.3g} | {r.dishes / r.now:.2f} | {r.videos} "
          f"| {len(r.upgrades)} |", flush=True)


if __name__ == '__main__':
    words = [w for w in sys.argv[1:] if not w.startswith('-')]
    tables = Tables()
    print('| level | player | minutes | installed | first star | half way | first dish, s | longest wait, s: 2 min '
          '| first half | second half | cooks asleep | waiters | money left | dishes/s | videos | not bought |\n|'
          + '---|' * 16)
    for level in [int(w) for w in words if w.isdigit()] or [i for i, row in tables.levels.items() if row['waiterCount']]:
        for player in [w for w in words if not w.isdigit()] or PLAYERS:
            report(tables, level, player, '-v' in sys.argv)
