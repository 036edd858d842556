#!/usr/bin/env python3
"""Shows what gems are worth: ./simulate_gems.py

For each restaurant: the gems it gives without videos, how much of it they save, and what each thing for sale saves, in
percent. A price is fair when a gem saves about as much there as in the boost window. Takes a minute.
"""
import simulate as S

TABLES, SEEDS, MOMENTS = S.Tables(), range(1, 7), (.15, .4, .7)
AWARDS, QUESTS, POOLS = S.read('LevelProgressAwardsData'), S.read('QuestData'), S.read('QuestPoolData')
SLOTS, GEM = S.read('ShopSlot'), 1
SKIPS = {f"{row['rewardCount'] // 3600} h": (row['price'], row['rewardCount']) for row in map(SLOTS.get, (18, 19, 20))}
AWAY = TABLES.settings['DefaultAFKTime'] * TABLES.settings['afkShareOfTotal']


def given(level):
    row, dishes = TABLES.levels[level], sum(b // 10 == level for b in TABLES.benches)
    found = TABLES.settings['AdditionalHardBenchUpgrades'] * len(row['hardLvlUps'])
    if level >= TABLES.settings['benchInstallHardPopupLevel']:
        found += TABLES.settings['benchInstallHardPopupCount']
    prizes = [AWARDS[i] for i in row['levelProgressAwards']] \
        + [QUESTS[q]['reward'] for p in row['questPools'] for q in POOLS[p]['quests']]
    chest = TABLES.chests.get(row['prizeChestId'])
    end = row['prizeHardCount'] if not chest else row['prizeChestCount'] * sum(
        (c['min'] + c['max']) / 2 for c in chest['rewards']['currencyRewards'] if c['type'] == GEM)
    return dishes * found + end + sum(p['count'] for p in prizes if p['rewardType'] == GEM)


def minutes(level, seed, at=0, seconds=0, before=0):
    game = S.Restaurant(TABLES, level, 'busy', seed)

    def upgrade():
        dear = [u for u in game.upgrades if u['price'] > game.money]
        if dear:
            game.buy(dear[0])

    def skip(length):
        game.money += length * game.rate()

    if before:
        game.after(at, skip, before)
    if seconds:
        game.after(at, upgrade) if seconds == 'upgrade' else game.after(at, skip, seconds)
    return game.run().now / 60


def saved(level, plain, seconds, before=0):
    """Percent of the restaurant; what is there anyway counts as before."""
    runs = [(minutes(level, s, m * plain * 60, 0, before), minutes(level, s, m * plain * 60, seconds, before))
            for s in SEEDS for m in MOMENTS]
    return 100 * sum(without - with_it for without, with_it in runs) / len(runs) / plain


if __name__ == '__main__':
    things = {'boost window, 4 h': (30, 14400, 0), 'time away x3': (TABLES.settings['x3AfkPrice'], 2 * AWAY, AWAY),
              'upgrade': (TABLES.settings['fixHardPrice'], 'upgrade', 0), **{k: (*v, 0) for k, v in SKIPS.items()}}
    print('| restaurant | gems given | worth, % |', ' | '.join(f'{k} for {v[0]:g}' for k, v in things.items()), '|\n|'
          + '---|' * (len(things) + 3))
    for level in (i for i in TABLES.levels if i < 100):
        plain = sum(minutes(level, s) for s in SEEDS) / len(SEEDS)
        worth = [saved(level, plain, *v[1:]) for v in things.values()]
        gems = given(level)
        print(f'| {level} | {gems:g} | {gems * worth[0] / 30:.0f} |', ' | '.join(f'{w:.0f}' for w in worth), '|', flush=True)
