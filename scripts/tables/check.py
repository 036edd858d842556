#!/usr/bin/env python3
"""Checks that the tables fit together.

    ./check.py          says what is wrong, or that nothing is
    ./check.py files    lists every picture, icon and model that the tables name, and who names it

fields.json says what each row may hold; the rules that look at several fields at once stand below.
"""
import json, math, re, sys
from collections import Counter, defaultdict
from fnmatch import fnmatch
from itertools import combinations, product
from pathlib import Path

CONTENT = Path(__file__).parents[2] / 'content'
TABLES = CONTENT / 'tables'
schema = json.loads((Path(__file__).parent / 'fields.json').read_text())
errors, used_texts, files = [], set(), defaultdict(set)

# Ids that the program itself asks for.
FIXED = {
    'CurrencyInfo': range(7), 'Settings': [0], 'FeaturesDisablingData': [0], 'StaffData': [0], 'InvestorData': [0],
    'PushNotificationsSettings': [0], 'WheelOfFortuneSettings': [0, 2], 'MarathonPoolData': [1], 'InfoData': range(8),
    'ShopSlot': [1, 7, 8, 11, 13, 22, 26, 31, 32, 49, 52, 59, 68, 75], 'ShopKits': [11, 12], 'ShopOfferData': [2, 3],
    'SmartActivatorData': [20], 'ChestData': [40], 'EquipmentInfo': [1, 3, 6, 24], 'StaffSkinsData': [1, 4],
    'Upgrades': [2], 'MoneyBoxData': [1], 'CityData': [1], 'Level': [1], 'SecondaryEventData': [1],
}
FIXED_COLOURS = [0, 40, 41, 80, 81, 82, 83, 84, 88]

# What an id means depends on the kind that stands beside it.
PRIZES = {0: 'ChestData', 3: 'EquipmentInfo', 13: 'ProgressEventManagerData'}
GOODS = {1: 'ChestData', 4: 'ChestData', 5: 'ShopKits', 6: 'ActionData', 7: 'MoneyBoxData', 9: 'StaffSkinsData'}
NEEDS = {1: 'Level', 2: 'ShopSlot', 3: 'CityData', 4: 'ActionQuestData', 5: 'ShopSlot', 7: 'Bench_Info', 8: 'Upgrades',
         9: 'CityData', 10: 'ShopSlot', 11: 'Bench_Info', 17: 'ProgressEventManagerData'}


def wrong(where, what):
    errors.append(f'{where}: {what}')


def load():
    tables = {}
    for path in sorted(TABLES.glob('*.json')):
        document = json.loads(path.read_text())
        rows = document.get('Items', [{'id': 0, **document}])
        tables[path.stem] = {row['id']: row for row in rows}
        for id, count in Counter(row['id'] for row in rows).items():
            count == 1 or wrong(path.stem, f'id {id} occurs {count} times')
    for name in set(schema['tables']) ^ set(tables):
        wrong(name, 'in fields.json or in content/tables, but not in both')
    return tables


T = load()
SCENES = [json.loads(path.read_text()) for path in (CONTENT / 'levels').glob('*.json')]
colours = [c['index'] for c in json.loads((CONTENT / 'look/colours.json').read_text())['items']]


def need(table, id, where, none=()):
    if id not in none and id not in T[table]:
        wrong(where, f'{table} has no {id}')


def check(value, kind, where):
    """One value against its type in fields.json."""
    if kind[0] == '[':
        if not isinstance(value, list):
            return wrong(where, 'should be a list')
        for i, v in enumerate(value):
            check(v, kind[1:-1], f'{where}[{i}]')
    elif kind in schema['records']:
        if not isinstance(value, dict):
            return wrong(where, f'should be a record: {kind}')
        for key, v in value.items():
            field = schema['records'][kind].get(key)
            check(v, field, f'{where}.{key}') if field else wrong(where, f'{kind} has no field {key}')
        if kind == 'Element':
            prize(value, where)
    elif kind.strip('?') in T:
        need(kind.strip('?'), value, where, [0, -1] if kind[-1] == '?' else [])
    elif kind == 'text':
        used_texts.add(value)
        need('Localizations', value, where, [0])
    elif kind == 'colour':
        value in colours or wrong(where, f'no colour {value}')
    elif kind == 'rgba':
        len(value) == 4 and all(0 <= v <= 1 for v in value) or wrong(where, 'should be four numbers up to 1')
    elif kind in ('picture', 'icon', 'model'):
        if value:
            files[value].add(where.split()[0])
        if value and not re.fullmatch({'picture': r'\w+/[\w-]+\.png', 'icon': r'[\w-]+', 'model': r'\w+/[\w-]+\.prefab'}[kind], value):
            wrong(where, f'{value} is no {kind}')
    elif kind == 'date':
        re.fullmatch(r'20\d\d-[01]\d-[0-3]\d [0-2]\d:[0-5]\d:[0-5]\d', value) or wrong(where, f'{value} is no date')
    elif re.fullmatch(r'\d+-\d+', kind):
        low, high = map(int, kind.split('-'))
        low <= value <= high or wrong(where, f'{value} is not in {kind}')
    elif type(value) not in {'int': [int], 'number': [int, float], 'bool': [bool], 'string': [str]}[kind]:
        wrong(where, f'{value!r} is no {kind}')


def prize(e, where, kinds=PRIZES):
    if e['rewardType'] in kinds:
        need(kinds[e['rewardType']], e['rewardId'], where)
    if kinds is PRIZES and e['rewardType'] == 3 and 'rewardGrade' in e:
        need('EquipmentGradeInfo', e['rewardGrade'], where)
    if kinds is PRIZES and e['rewardType'] == 8 and e['rewardId'] not in (2, 4, 5):
        wrong(where, 'income can be raised 2, 4 or 5 times only')


def rows(name):
    return [(row, f"{name} {row['id']}") for row in T[name].values()]


def check_restaurants():
    motions = re.findall(r'play (\w+) when=Cooking\b', (CONTENT / 'animations/people.motion').read_text())
    for r, at in rows('Bench_Info'):
        need('Level', r['id'] // 10, at)
        for one, many in (('lvlsPriceOverride', 'coefficientsPriceOverride'), ('lvlsRevenueOverride', 'coefficientsRevenueOverride')):
            if len(r.get(one, [])) != len(r.get(many, [])) or r.get(one, []) != sorted(r.get(one, [])):
                wrong(at, f'{one} and {many} do not match')
    for scene in SCENES:
        need('Level', scene['id'], scene['name'])
        for bench in {b['id'] for b in scene['benches']} ^ {b for b in T['Bench_Info'] if b // 10 == scene['id']}:
            wrong(scene['name'], f'bench {bench} stands in Bench_Info or in the level, but not in both')
        for bench in scene['benches']:
            bench.get('cooks', 'cook') in motions or wrong(scene['name'], f"bench {bench['id']}: no way to cook is called {bench['cooks']}")
    listed = {upgrade for level in T['Level'].values() for upgrade in level['upgrades']}
    for r, at in rows('Upgrades'):
        r['id'] in listed or wrong(at, 'no restaurant lists it')
        if r['upgradeType'] in (3, 4):
            need('Bench_Info', r['index'], at)
    drive_ins = {scene['id'] for scene in SCENES if 'lane' in scene}   # only cars order there
    for r, at in rows('Level'):
        benches = [b for b in T['Bench_Info'] if b // 10 == r['id']]
        upgrades = [T['Upgrades'][u] for u in r['upgrades'] if u in T['Upgrades']]
        for key in ('x2LvlUps', 'hardLvlUps', 'tokenLvlUps', 'addTableLvls'):
            if r[key] != sorted(set(r[key])) or any(not 1 < level <= r['maxLevel'] for level in r[key]):
                wrong(at, f'{key}: wrong levels')
        for q in (T['QuestData'][q] for pool in r['questPools'] for q in T['QuestPoolData'][pool]['quests']):
            if q['type'] in (1, 2, 4, 5) and q['index'] >= len(benches) or q['type'] == 4 and q['value'] > r['maxLevel'] \
                    or q['type'] == (3 if r['id'] in drive_ins else 11) \
                    or q['type'] == 7 and q['value'] > sum(u['value'] for u in upgrades if u['upgradeType'] in (1, 2)) \
                    or q['type'] == 10 and q['value'] > len(upgrades):
                wrong(at, f"quest {q['id']} cannot be done")
    for r, at in rows('EquipmentInfo'):
        if len(r['equipmentBonuses']) != 4 or len(r['icons']) != len(r['visualUpgradeGrades']) + 1:
            wrong(at, 'wants four bonuses, and one icon for each look')


def check_gates():
    for scene in SCENES:
        for gate in scene['guests']['starts'] + scene['guests']['ends']:
            need('SmartActivatorData', gate.get('activator', 0), scene['name'], [0])
            if not set(gate.get('tables', [])) <= {table['index'] for table in scene['tables']}:
                wrong(scene['name'], f'the gate at {gate["at"]} is for tables that are not there')


def check_staff():
    """With all that can be hired, everybody waits at a place of his own."""
    for scene in SCENES:
        level, places = T['Level'][scene['id']], []
        upgrades = [T['Upgrades'][u] for u in level['upgrades'] if u in T['Upgrades']]
        for kind, (job, count) in enumerate({'cook': 'cookerCount', 'waiter': 'waiterCount'}.items(), 1):
            plan = scene['staff'][job]
            staff = level[count] + plan.get('player', False) + sum(u['value'] for u in upgrades if u['upgradeType'] == kind)
            if staff > len(plan['points']):
                wrong(scene['name'], f'{staff:g} of staff.{job}, but {len(plan["points"])} points')
            places += plan['points']
        for one, other in combinations(places, 2):
            if math.dist(one[:2], other[:2]) < .9:
                wrong(scene['name'], f'staff at {one} and {other} stand in one another')
        for place, thing in product(places, scene.get('seasonal', [])):
            if math.dist(place[:2], thing['at'][:2]) < .7:
                wrong(scene['name'], f'staff at {place} stand in the {thing["model"]}')


def check_corners():
    """What the season puts into a corner stands behind nobody's order, which hangs over his head."""
    for scene in SCENES:
        seats = [chair['at'] for table in scene['tables'] for chair in table['chairs'] if 'at' in chair]
        for seat, thing in product(seats, scene.get('seasonal', [])):
            if abs(seat[0] - thing['at'][0]) < .7 and 0 < seat[1] - thing['at'][1] < 2.2:
                wrong(scene['name'], f'the order of the guest at {seat} hides the {thing["model"]}')


def check_goods():
    stores = {}
    for r, at in rows('ShopSlot'):
        prize(r, at, GOODS)
        for store in filter(None, (r['storeId'], r['saleStoreId'], r['fakeStoreId'])):
            if stores.setdefault(store, r['id']) != r['id']:
                wrong(at, f'{store} belongs to {stores[store]}')
        if r['layoutType'] != 6 and (r['slotType'] == 0) != bool(r['storeId']):
            wrong(at, 'cash needs a store id, everything else none')
        if r['purchaseLimit'] and r['lifetime'] and r['restartTime']:
            wrong(at, 'limit, lifetime and restart together let it flicker')
    for r, at in rows('NeedData'):
        if r['type'] in NEEDS:
            need(NEEDS[r['type']], r['value1'], at)
    for name in ('LevelProgressAwardsData', 'InvestorData'):
        for r, at in rows(name):
            prize(r, at)
    for r, at in rows('WheelOfFortuneSettings'):
        if [s['id'] for s in r['rewards']] != list(range(1, len(r['rewards']) + 1)):
            wrong(at, 'sectors count up from 1')
        for s in r['rewards']:
            prize(s, at, {2: 'ChestData'})
    for r, at in rows('MarathonPoolData'):
        days = {T['MarathonData'][d]['dayNom'] for d in r['days']}
        if days != set(range(7 * r['id'] - 7, 7 * r['id'])):
            wrong(at, 'a week has seven days, and the first day is 0')


def check_calendars():
    for name, start, end in (('EventScheduleData', 'startTimeDate', 'endTimeDate'), ('BattlePassSchedule', 'startDate', 'endDate'),
                             ('SecondaryEventsScheduleData', 'startTimeDate', 'endTimeDate'),
                             ('ShopEventSchedulerData', 'startTimeDate', 'endTimeDate')):
        last = ''
        for r, at in rows(name):
            if not last <= r[start] < r[end]:
                wrong(at, 'starts before the one above has ended')
            last = r[end]


def check_texts():
    marks = lambda text: sorted(re.findall(r'\{\d\}', text))
    listed = {int(i): text for i, text in re.findall(r'^\| (\d+) \| (.*?) \|', (TABLES / 'texts.md').read_text(), re.M)}
    for r, at in rows('Localizations'):
        texts = r['localizations']
        if len(texts) != 16 or [bool(t) for t in texts] != [i not in (8, 13, 14, 15) for i in range(16)]:
            wrong(at, 'wants 16 columns, all but 8, 13, 14 and 15 filled')
        if any(marks(t) != marks(texts[0]) for t in texts if t):
            wrong(at, 'a language has other placeholders')
        if r['id'] not in used_texts and r['id'] not in listed:
            wrong(at, f'no table uses "{texts[0]}", and texts.md lists no such caption')
    for id, text in listed.items():
        if id not in T['Localizations'] or T['Localizations'][id]['localizations'][0] != text:
            wrong('texts.md', f'{id} is not "{text}"')


for name in T.keys() & schema['tables'].keys():
    for id, row in T[name].items():
        for key, value in row.items():
            field = 'int' if key == 'id' else schema['tables'][name].get(key)
            check(value, field, f'{name} {id}.{key}') if field else wrong(f'{name} {id}', f'{key} is not in fields.json')
for name, ids in FIXED.items():
    for id in ids:
        need(name, id, 'the program')
for colour in FIXED_COLOURS:
    check(colour, 'colour', 'the program')
for group in (check_restaurants, check_gates, check_staff, check_corners, check_goods, check_calendars, check_texts):
    try:
        group()
    except KeyError as missing:  # most follow from what is said already
        errors or wrong(group.__name__, f'{missing} is missing')
described = re.findall(r'`([^`]+)`', (TABLES / 'assets.md').read_text())
for file in files:
    if not any(fnmatch(file, name) or fnmatch(Path(file).stem, name) for name in described):
        wrong('assets.md', f'does not tell what {file} shows')

if 'files' in sys.argv:
    for file in sorted(files):
        print(f"{file}  ({', '.join(sorted(files[file]))})")
print('\n'.join(errors) or f'{sum(map(len, T.values()))} rows in {len(T)} tables fit together')
sys.exit(bool(errors))
