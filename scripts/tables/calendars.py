#!/usr/bin/env python3
"""Writes the calendars of events, season events, season passes and sales.

    scripts/tables/calendars.py 2037      to the end of that year, the last whose seconds since 1970 fit an int

Rows are only ever added at the end: players' records name them by their ids.
"""
import json, sys
from datetime import datetime as Time, timedelta
from pathlib import Path

TABLES = Path(__file__).resolve().parents[2] / 'content/tables'
DAY = timedelta(days=1)
EVENTS = ((102, 135, 136), (103, 141, 105), (101, 129, 130))       # city and colours, a week each
TREES, PASSES, CAT = (2, 3, 4, 5), (2, 3, 4, 1), 1                  # the first two from winter to autumn


def season(time):
    return time.month % 12 // 3


def months(first, last):
    for month in range(first.year * 12 + first.month - 1, last * 12 + 12):
        yield Time(month // 12, month % 12 + 1, 1, 8), Time((month + 1) // 12, (month + 1) % 12 + 1, 1, 8)


def every(days, first, last):
    while first.year <= last:
        yield first
        first += days * DAY


def events(last):
    for i, start in enumerate(every(7, Time(2026, 12, 25, 8), last)):
        city, colour, cage = EVENTS[i % 3]
        yield dict(startTimeDate=start, endTimeDate=start + 7 * DAY - timedelta(minutes=10), cityNom=city,
                   backgroundColor=colour, backgroundCageColor=cage)


def season_events(last):
    for i, start in enumerate(every(14, Time(2026, 12, 23, 8), last)):
        yield dict(startTimeDate=start, endTimeDate=start + 13 * DAY, timeToClaimRewards=86340, eventType=1,
                   eventItemId=CAT if i % 2 else TREES[season(start)])


def passes(last):
    for start, end in months(Time(2026, 12, 1), last):
        yield dict(bpId=PASSES[season(start)], startDate=start, endDate=end, disabled=False)


def sales(last):
    for first, _ in months(Time(2027, 1, 1), last):
        start = first + ((1 - first.weekday()) % 7 + 14) * DAY     # the third Tuesday
        yield dict(startTimeDate=start, endTimeDate=start + 2 * DAY, shopEventId=2 if first.month % 3 else 1)


def write(name, rows):
    path = TABLES / f'{name}.json'
    lines = [json.dumps({'id': i, **row}, default=str) for i, row in enumerate(rows, 1)]
    known = path.read_text().split('\n')[1:-2]
    assert [line.rstrip(',') for line in known] == lines[:len(known)], f'{name}: rows that players know would change'
    path.write_text('{"Items": [\n' + ',\n'.join(lines) + '\n]}\n')


if __name__ == '__main__':
    last = int(sys.argv[1])
    write('EventScheduleData', events(last))
    write('SecondaryEventsScheduleData', season_events(last))
    write('BattlePassSchedule', passes(last))
    write('ShopEventSchedulerData', sales(last))
