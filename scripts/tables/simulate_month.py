#!/usr/bin/env python3
"""Plays a month with everything that gives something.

    ./simulate_month.py                     three players, January 2027
    ./simulate_month.py newcomer -v         one player, day by day
    ./simulate_month.py --from 2027-03-01   another month
    ./simulate_month.py --again             players who know every feature already

Half of each session goes to the main event until it is done. Gems buy relics, a ticket saves a video, boosts are used
soon. Not played: the dish of the day, helpers, investors, uniforms, and relics for videos and the gifts that pass by.
"""
import sys
from collections import Counter
from datetime import datetime, timedelta
from functools import cache
import simulate as S
from simulate_event import Event
from simulate_quests import Game

# Minutes of a session, the hours at which sessions begin, and videos watched a day.
PLAYERS = {'newcomer': dict(minutes=10, hours=(8.5, 13, 20), videos=3),
           'busy': dict(minutes=30, hours=(8.5, 12.5, 17, 21), videos=10),
           'patient': dict(minutes=10, hours=(8.5, 13, 20), videos=0)}
# When the lesson of each feature comes: 3.9 is the third restaurant at 90 %.
LESSONS = {'relics': 2.7, 'clothes': 3, 'shop': 3, 'three days': 3.15, 'calendar': 3.9, 'seasonal': 4, 'season': 4.5,
           'wheel': 4.75, 'event': 5}
EVENTS = {101: 'night market', 102: 'cake days', 103: 'pier'}
CAKES, PIER, DAYS = 102, 103, 31
BOOST, SKIP, STEP = 1200, 14400, 300       # seconds of double income, of income at once, between two looks at boosts
CURRENCIES = {1: 'gems', 3: 'threads', 5: 'tickets'}
TIP_CHANCE, AWAY_INCOME, TIP_SIZE, AWAY_TIME, GUEST_SPEED = 0, 3, 4, 5, 7         # types of relics
KINDS = {1: 'gems', 5: 'tokens', 9: 'tickets', 10: 'boosts', 11: 'boosts', 12: 'skips', 13: 'cards'}
SHOWN = ('gems', 'tickets', 'threads', 'chests', 'clothes', 'boosts', 'skips')
read = cache(S.read)


def on(calendar, now, start='startTimeDate', end='endTimeDate'):
    return next((row for row in read(calendar).values() if row[start] <= str(now) < row[end]), None)


class Place(Game):
    """A restaurant that tells the month what it gives."""
    def __init__(self, month, level, again):
        self.month, self.rewarded, self.last = month, 0, None
        super().__init__(month.tables, level)
        if again:
            self.free_upgrade = self.free_boost = self.free_skip = False
        self.bar = [read('LevelProgressAwardsData')[a] for a in self.row['levelProgressAwards']]
        self.goals = [q for q in read('ActionQuestData').values() if q['id'] // 100 == level]

    def part(self):
        return sum(b.level for b in self.benches) / sum(b.max for b in self.benches)

    def open_gift(self, gift):
        weights = [e['weight'] for e in gift['elements']]
        self.month.give(self.random.choices(gift['elements'], weights)[0]['reward'], 'gift')

    def buy(self, thing):
        month, row, places = self.month, self.row, getattr(thing, 'open', 0)
        super().buy(thing)
        if not isinstance(thing, S.Bench):
            month.feed('upgradeTokenCount')
            return month.add_points('pointsForUpgrade')
        if thing.level == 1:
            month.new('dish')
            if row['id'] >= self.settings['benchInstallHardPopupLevel']:
                month.get('gems', self.settings['benchInstallHardPopupCount'], 'new dish')
        for chest in row['giveawayChestsIds'][places:thing.open]:
            month.open_chest(chest, 'new dish', coins=0)   # the restaurant has paid them
        if thing.level in row['hardLvlUps']:
            month.get('gems', self.settings['AdditionalHardBenchUpgrades'], 'dish level')
        if thing.level in row['tokenLvlUps']:
            month.feed(2)
        if any(r['level'] == thing.level for r in row['extraRewards']):
            month.add_points('pointsForBenchUpgrade')
        pool = read('BenchRewardPoolStorage').get(thing.row['rewardPool'], {'rewards': []})
        for reward in map(read('BenchRewardStorage').get, pool['rewards']):
            if reward['level'] == thing.level:
                month.give(reward['reward'], 'dish level')
        while self.bar and self.part() * 100 >= self.bar[0]['rewardPercent']:
            month.give(self.bar.pop(0), 'restaurant bar')
        levels = {b.row['id']: b.level for b in self.benches}
        while self.goals and levels.get(self.goals[0]['benchId'], min(levels.values())) >= self.goals[0]['lvl']:
            month.give(self.goals.pop(0)['shopKitElementDefault'], 'event')

    def play(self, seconds):
        """Returns the seconds that are left once it is complete."""
        end = self.now + seconds
        self.run(end)
        done = sorted((d for line in self.lines for d in line.done), key=lambda d: d[0])
        for _, quest in done[self.rewarded:]:
            if quest['reward']['count']:
                self.month.give(quest['reward'], 'event' if self.row['id'] > 100 else 'quests', coins=0)
                self.month.feed('questTokenCount' if self.row['id'] < 100 else 0)
        self.rewarded = len(done)
        return end - self.now if self.part() == 1 else 0

    def finish(self):
        source = 'event' if self.row['id'] > 100 else 'restaurant passed'
        self.month.get('gems', self.row['prizeHardCount'], source)
        for _ in range(self.row['prizeChestCount']):
            self.month.open_chest(self.row['prizeChestId'], source)


class Pier(Event):
    def __init__(self, month):
        super().__init__(month.tables, PIER, 'busy')
        self.month, self.last, self.boost_end = month, None, 0
        self.money = self.stations[0].price

    def part(self):
        return self.stage / len(self.stages)

    def rate(self):
        return sum(s.revenue(self.value(s.row['localManagerId'], 1)) * s.speed / s.row['baseTTW']
                   for s in self.stations if s.level and s.automated)

    def play(self, seconds):
        end = self.now + int(seconds)
        while self.now < end and self.part() < 1:
            self.now += 1
            self.player = {**self.player, 'videos': self.now < self.boost_end}    # only for double income
            self.cycle(), self.shop()
        return end - self.now

    def finish(self):
        pass                                               # stages pay when the event is over


class Month:
    def __init__(self, tables, player, start, again=False):
        self.tables, self.player, self.start, self.again = tables, PLAYERS[player], start, again
        self.random, self.infos, self.grades = S.random.Random(3), read('EquipmentInfo'), read('EquipmentGradeInfo')
        self.drops = [i for i, row in self.infos.items() if not row['cantDropFromChest']]
        self.got, self.purse, self.today, self.days = Counter(), Counter(), Counter(), []
        self.owned, self.relics, self.in_chest = [], dict.fromkeys(read('RelicInfo'), 0), False
        self.level, self.round, self.passed, self.basket_days, self.calendar_day = 1, int(again), [], 0, 0
        self.event = self.event_row = self.figure = self.season_full = None
        self.events, self.figures, self.figure_level, self.fed = [], [], 0, 0
        self.season = read('BattlePass')[on('BattlePassSchedule', start + timedelta(1), 'startDate', 'endDate')['bpId']]
        self.season_level, self.points, self.points_today, self.claimed = 1, 0, 0, 0
        self.place = Place(self, 1, again)

    def knows(self, feature):
        part = self.place.part() if self.place is not self.event else 0
        return self.round > 0 or self.level + part >= LESSONS[feature]

    # -- what is given
    def get(self, what, count, source):
        if count:
            self.got[what, source] += count
            self.purse[what] += count
            self.today[what] += count
            self.today['presents'] += not self.in_chest

    def new(self, what):
        self.today['new ' + what] += 1

    def boost(self, seconds):
        self.place.boost_end = max(self.place.boost_end, self.place.now) + seconds

    def give(self, reward, source, coins=1):
        """An element of a kit. Coins are left out where the restaurant has paid them."""
        kind, count = reward['rewardType'], int(reward['count'])
        if kind == 0:
            for _ in range(count):
                self.open_chest(reward['rewardId'], source)
        elif kind == 3:
            self.wear(reward['rewardId'], reward['rewardGrade'], source)
        elif kind in (6, 7, 8):                            # coins, double income, more income; at once
            self.today['presents'] += 1
            self.place.money += count * self.place.rate() * coins if kind == 6 else 0
            self.boost(count * max(1, reward['rewardId'] - 1) if kind > 6 else 0)
        else:
            self.get(KINDS[kind], count, source)

    def give_all(self, rewards, source):
        for r in rewards.get('currencyRewards', []):
            self.get(CURRENCIES[r['type']], r['count'], source)
        for r in rewards.get('boosterRewards', []):
            self.get('skips' if r['type'] == 3 else 'boosts', r['count'], source)
        for r in rewards.get('chestRewards', []):
            for _ in range(r['count']):
                self.open_chest(r['id'], source)
        for r in rewards.get('equipmentRewards', []):
            self.wear(r['equipmentId'], r['grade'], source)

    def open_chest(self, id, source, coins=1):
        self.get('chests', 1, source)
        self.in_chest = True
        for item in self.tables.chests[id]['rewards']['equipmentRewards']:
            for _ in range(int(item['count'])):
                if self.random.randint(0, 100) <= item['chance']:
                    self.wear(self.random.choice(self.drops), item['grade'], source)
        for c in self.tables.chests[id]['rewards']['currencyRewards']:
            count = self.random.randint(c['min'], c['max'])
            if c['type'] == 0:
                self.place.money += count * self.place.rate() * coins
            elif c['type'] == 1:
                self.get('gems', count, source)
        self.in_chest = False

    def wear(self, id, grade, source):
        self.owned.append((id, grade))
        self.get('clothes', 1, source)

    def watches(self):
        """A video, or a ticket instead."""
        for purse, key in ((self.today, 'videos'), (self.purse, 'tickets')):
            if purse[key]:
                purse[key] -= 1
                return True
        return False

    # -- season and seasonal event
    def add_points(self, points):
        if isinstance(points, str):                        # from play: only so many a day, and none in events
            left = self.season['dailyBpLimit'] - self.points_today
            points = min(self.season[points], left) if self.place is not self.event else 0
            self.points_today += points
        self.points += points
        levels = self.season['levels']
        while self.season_level < len(levels) and self.points >= levels[self.season_level - 1]['expCountToNextLevel']:
            self.points -= levels[self.season_level - 1]['expCountToNextLevel']
            self.season_level += 1
            self.season_full = len(self.days) + 1
        while self.knows('season') and self.claimed < self.season_level:
            self.give_all(levels[self.claimed]['freeRewards'], 'season')
            self.claimed += 1
            self.new('season level')

    def feed(self, tokens):
        if not self.figure or not self.knows('seasonal') or self.place is self.event and isinstance(self.event, Pier):
            return
        steps = self.figure['progressData']
        self.fed += self.figure[tokens] if isinstance(tokens, str) else tokens
        while self.figure_level < len(steps) and self.fed >= steps[self.figure_level]['tokensToNextLevel']:
            self.fed -= steps[self.figure_level]['tokensToNextLevel']
            self.figure_level += 1
            self.new('seasonal level')
            for reward in read('ShopKits')[steps[self.figure_level - 1]['rewardId']]['elements']:
                self.give(reward, 'seasonal')
            for gift in self.figure['giftData']:
                if gift['requiredLevel'] == self.figure_level and (
                        gift['slotType'] == 3 or gift['slotType'] == 2 and self.watches()):
                    self.give_all(gift['rewards'], 'seasonal')

    # -- what each day brings
    def begin_day(self):
        if self.knows('shop'):
            self.get('gems', read('ShopSlot')[59]['rewardCount'], 'shop')
            for video in range(1 + min(3, self.today['videos'] // 2)):
                self.open_chest(1, 'shop')
                self.today['videos'] -= video > 0          # the first is free
        if self.knows('calendar'):
            day = self.calendar_day if self.calendar_day < 28 else 21 + self.calendar_day % 7    # the last week again
            row = next(r for r in read('MarathonData').values() if r['dayNom'] == day and r['activatorId'] in (0, 200))
            for _ in range(2 if not row['dontUseX2'] and self.watches() else 1):
                for reward in not self.again and row['alternativeOneTimeRewards'] or row['rewards']:
                    self.give(reward, 'calendar')
            self.calendar_day += 1
        if self.knows('wheel'):
            closed = 202 if self.level < 6 else 203
            wheel = [r for r in read('WheelOfFortuneSettings')[0]['rewards'] if r['activatorId'] != closed]
            for video in range(1 + min(2, self.today['videos'])):
                r = self.random.choices(wheel, [r['probability'] for r in wheel])[0]
                kind = {1: 1, 2: 0, 3: 6, 5: 9}[r['rewardType']]
                self.give(dict(rewardType=kind, count=r['rewardCount'], rewardId=r['rewardId']), 'wheel')
                self.today['videos'] -= video > 0
        for _ in range(min(self.season['bpLimitAd'], self.today['videos']) if self.knows('season') else 0):
            self.add_points(self.season['bpCountAd'])

    def take_basket(self, session):
        """The presents of the first three days: one after the other, as their pauses allow."""
        if not self.round and self.knows('three days') and self.basket_days < 3:
            for row in read('ThreeDaysRewardData').values():
                if session <= (row['firstCooldown'] > 0) + (row['secondCooldown'] > 0):
                    self.give(row['reward'], 'basket')
            self.basket_days += session == len(self.player['hours']) - 1

    def look_at_calendars(self):
        row = on('EventScheduleData', self.now)
        if row != self.event_row:
            self.end_event()
            self.event_row, self.event = row, None
        if row and not self.event and self.knows('event'):
            self.new('event')
            self.event = Pier(self) if row['cityNom'] == PIER else Place(self, row['cityNom'], True)
            self.event_before, self.event_done = Counter(self.got), ''
        row = on('SecondaryEventsScheduleData', self.now)
        if (figure := row and read('SecondaryEventData')[row['eventItemId']]) != self.figure:
            self.figures += [self.figure_level] if self.figure else []
            self.figure, self.figure_level, self.fed = figure, 0, 0

    def end_event(self):
        if self.event:
            if isinstance(self.event, Pier):
                for stage in self.event.config['stages'][:self.event.stage]:
                    self.give_all(stage['rewards'], 'event')
            got = {what: self.got[what, 'event'] - self.event_before[what, 'event'] for what in ('gems', 'chests')}
            self.events.append(f"{EVENTS[self.event_row['cityNom']]} {self.event.part():.0%}{self.event_done} "
                               f"({got['gems']} gems, {got['chests']} chests)")

    # -- playing
    def clothes(self):
        if self.place is self.event:                       # the cakes have clothes of their own, the pier has none
            return {CAKES: self.tables.outfits[4], PIER: 0}.get(self.event_row['cityNom'], self.worn())
        return self.worn() if self.knows('clothes') else 0

    def worn(self):
        return S.worn(self.owned, self.infos, self.grades)

    def relic(self, kind, otherwise=1):
        row = next(row for row in read('RelicInfo').values() if row['type'] == kind)
        level = self.relics[row['id']]
        return row['baseValue'] + row['addValue'] * (level - 1) if level else otherwise

    def use_relics(self, place):
        pays_tokens = place is self.event and self.event_row['cityNom'] == CAKES
        place.tips = 0 if pays_tokens else self.relic(TIP_CHANCE, 0)
        place.tip_size, place.guest_speed = self.relic(TIP_SIZE), self.relic(GUEST_SPEED)

    def visit(self, place, seconds):
        """Returns the seconds that are left when an event is done."""
        self.place, place.boost_end, settings = place, 0, self.tables.settings
        longest = settings['DefaultAFKTime'] + self.relic(AWAY_TIME, 0)
        away = min((self.now - place.last).total_seconds(), longest) if place.last else 0
        place.money += away * settings['afkShareOfTotal'] * self.relic(AWAY_INCOME) * place.rate()
        while seconds > 0:
            self.place.outfit = 1 + self.clothes() / 100
            self.use_relics(self.place)
            if self.purse['skips'] and self.place.part() > .1:
                self.purse['skips'] -= 1
                self.place.money += SKIP * self.place.rate()
            if self.purse['boosts'] and self.place.boost_end <= self.place.now:
                self.purse['boosts'] -= 1
                self.boost(BOOST)
            step = min(seconds, STEP)
            seconds += self.place.play(step) - step
            if self.place.part() == 1:
                self.place.finish()
                if self.place is self.event:
                    self.event_done = f' on day {len(self.days) + 1}'
                    return seconds
                self.open_next()
        self.place.last = self.now
        return 0

    def open_next(self):
        self.passed.append(f'{len(self.days) + 1}')
        self.level = self.level % max(i for i in read('Level') if i < 100) + 1   # behind the last one a new round begins
        self.round += self.level == 1
        self.new('restaurant')
        self.place = Place(self, self.level, self.round > 0)
        if self.level == S.CLOTHES and not self.round:
            self.owned += [(3, 2), (6, 2), (3, 1)]         # the first lesson's chest

    def buy_relics(self):
        """The cheapest first, be it a new one or a better one."""
        def price(id):
            row, level = read('RelicInfo')[id], self.relics[id]
            return row['upgradePrice'] + row['risingUpgradePrice'] * level if level else row['unlockPrice']

        while self.knows('relics'):
            offers = [(price(i), i) for i, row in read('RelicInfo').items() if self.relics[i] < row['maxLvl']]
            if not offers or min(offers)[0] > self.purse['gems']:
                break
            cost, id = min(offers)
            self.purse['gems'] -= cost
            self.relics[id] += 1
            if self.relics[id] == 1:
                self.new('relic')

    def run(self):
        for day in range(DAYS):
            self.points_today, self.today = 0, Counter(videos=self.player['videos'])
            for session, hour in enumerate(self.player['hours']):
                self.now, restaurant = self.start + timedelta(day, hours=hour), self.place
                self.look_at_calendars()
                if session == 0:
                    self.begin_day()
                self.take_basket(session)
                seconds = self.player['minutes'] * 60
                if self.event and self.event.part() < 1:
                    seconds = seconds / 2 + self.visit(self.event, seconds / 2)
                self.visit(restaurant, seconds)
                S.merge(self.owned, self.infos)
                self.buy_relics()
            self.days.append((self.today, self.level, self.season_level, self.figure_level))
        self.end_event()
        return self


def report(name, month, verbose):
    presents = sorted(today['presents'] for today, *_ in month.days)
    dull = [str(i + 1) for i, (today, *_) in enumerate(month.days) if not any(key.startswith('new') for key in today)]
    print(f"\n## {name}\n- Restaurants: {len(month.passed)} passed, the first twelve on day {', '.join(month.passed[:12])}")
    print(f"- Season: level {month.season_level} of {len(month.season['levels'])}, reached on day {month.season_full}")
    print(f"- Seasonal events: level {', '.join(map(str, month.figures + [month.figure_level]))}")
    print(f"- Main events: {'; '.join(month.events)}")
    relics = month.relics.values()
    print(f'- Relics: {sum(map(bool, relics))}, with {sum(relics)} levels; clothes: +{month.worn()} %')
    print(f'- Presents a day: {presents[0]} to {presents[-1]}, mostly {presents[DAYS // 2]}; '
          f"days with nothing new: {', '.join(dull) or 'none'}")
    print('\n| from | ' + ' | '.join(SHOWN) + ' |\n|' + '---|' * (len(SHOWN) + 1))
    for source in sorted({source for _, source in month.got}):
        print(f'| {source} | ' + ' | '.join(f'{month.got[what, source]:g}' for what in SHOWN) + ' |')
    total = Counter()
    for (what, _), count in month.got.items():
        total[what] += count
    print('| all | ' + ' | '.join(f'{total[what]:g}' for what in SHOWN) + ' |')
    if verbose:
        print('\n| day | restaurant | season | seasonal | presents | gems | new |\n|' + '---|' * 7)
        for i, (today, *levels) in enumerate(month.days):
            print(f"| {i + 1} | {' | '.join(map(str, levels))} | {today['presents']} | {today['gems']:g} | "
                  + ', '.join(f'{n} {key[4:]}' for key, n in today.items() if key.startswith('new')) + ' |')


if __name__ == '__main__':
    words, tables = sys.argv[1:], S.Tables()
    start = datetime.fromisoformat(words[words.index('--from') + 1] if '--from' in words else '2027-01-01')
    for name in [w for w in words if w in PLAYERS] or PLAYERS:
        report(name, Month(tables, name, start, '--again' in words).run(), '-v' in words)
