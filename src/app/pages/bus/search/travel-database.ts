import { inject, Injectable } from '@angular/core';
import type { TravelCityRow } from '#contract';
import { readDate } from '../../../core/format/dates';
import { GlobalObjService } from '../../../core/session/global-obj.service';
import { textOf } from '../../../core/format/texts';
import { Database, openDatabase } from '../../../device/database';
import { dialogs } from '../../../device/dialogs';

const CITY_COLUMNS = {
  id: 'VARCHAR(2)',
  latitude: 'VARCHAR(10)',
  locationType: 'VARCHAR(10)',
  longitude: 'VARCHAR(10)',
  name: 'VARCHAR(10)',
  state: 'VARCHAR(10)',
  stateId: 'VARCHAR(10)',
};
const DATE_COLUMNS = { id: 'VARCHAR(2)', lastDate: 'VARCHAR(15)' };
const RECENT_COLUMNS = {
  rowid: 'INTEGER PRIMARY KEY',
  sourceId: 'VARCHAR(5)',
  destinationId: 'VARCHAR(5)',
  sourceName: 'VARCHAR(10)',
  destinationName: 'VARCHAR(10)',
  stateName: 'VARCHAR(10)',
  destinationState: 'VARCHAR(10)',
  myDate: 'DATETIME',
};

export type TravelRefillDateRow = Record<keyof typeof DATE_COLUMNS, string>;
export type RecentSearchRow = Record<Exclude<keyof typeof RECENT_COLUMNS, 'rowid'>, string>;

/** Tells the customer what the phone's database has said. */
export function alertFailure(before: string, failure: unknown): void {
  dialogs.alert(before + JSON.stringify(failure instanceof Error ? { message: failure.message } : failure));
}

/** What the bus search keeps on the phone: the cities from which buses leave, and the routes searched. */
@Injectable({ providedIn: 'root' })
export class TravelDatabase {
  private readonly names = inject(GlobalObjService);

  /** Whether the database opens. If not, the customer has been told. */
  async createDB(): Promise<boolean> {
    try {
      await openDatabase(this.names.database_name);
      return true;
    } catch (failure) {
      alertFailure('error createDB', failure);
      return false;
    }
  }

  /** Whether cities are stored, and whether they are due to be fetched again. */
  async storedCities(): Promise<'none' | 'due' | 'current'> {
    const database = await this.with(this.names.date_table_name, DATE_COLUMNS);
    const [row] = await database.all(this.names.date_table_name, { id: '1' });
    if (!row) return 'none';
    return this.names.isCurrentDateGreaterThanLastDate(row['lastDate']) ? 'due' : 'current';
  }

  /** The date is written last: a download that has failed must not count as made. */
  async storeCities(cities: TravelCityRow[], downloadStarted: Date): Promise<void> {
    const database = await this.with(this.names.city_table_name, CITY_COLUMNS);
    const rows = cities.map((city) => ({
      id: textOf(city.id) || '0',
      latitude: textOf(city.latitude),
      locationType: textOf(city.locationType),
      longitude: textOf(city.longitude),
      name: textOf(city.name) || 'city',
      state: textOf(city.state) || 'state',
      stateId: textOf(city.stateId),
    }));
    await database.replace(this.names.city_table_name, rows);
    const refill: TravelRefillDateRow = { id: '1', lastDate: downloadStarted.toISOString() };
    await database.replace(this.names.date_table_name, [refill]);
  }

  async citiesContaining(text: string): Promise<TravelCityRow[]> {
    const database = await openDatabase(this.names.database_name);
    return (await database.containing(this.names.city_table_name, 'name', text)) as Record<
      keyof TravelCityRow,
      string
    >[];
  }

  /** Newest first. */
  async recentRoutes(): Promise<RecentSearchRow[]> {
    const database = await this.with(this.names.recent_search_table_name, RECENT_COLUMNS);
    const rows = (await database.all(this.names.recent_search_table_name)) as RecentSearchRow[];
    const time = (row: RecentSearchRow) => readDate(row.myDate)?.getTime() ?? 0;
    return rows.sort((one, other) => time(other) - time(one));
  }

  /** A route that is there already moves to the top. */
  async recordRoute(route: Omit<RecentSearchRow, 'myDate'>): Promise<void> {
    const table = this.names.recent_search_table_name;
    const database = await this.with(table, RECENT_COLUMNS);
    const ends = { sourceId: route.sourceId, destinationId: route.destinationId };
    const myDate = new Date().toISOString();
    if ((await database.all(table, ends)).length) await database.update(table, ends, { myDate });
    else await database.insert(table, { ...route, myDate });
  }

  async clearRoutes(): Promise<void> {
    await (await openDatabase(this.names.database_name)).clear(this.names.recent_search_table_name);
  }

  private async with(table: string, columns: Record<string, string>): Promise<Database> {
    const database = await openDatabase(this.names.database_name);
    await database.createTable(table, columns);
    return database;
  }
}
