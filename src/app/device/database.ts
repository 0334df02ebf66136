import { platform } from './platform';

type Row = Record<string, string>;

/** Tables that stay on the phone. `where` picks the rows that hold all its values; an empty one picks all. */
export interface Database {
  /** Does nothing when the table is there. The columns are given with their SQL types. */
  createTable(table: string, columns: Record<string, string>): Promise<void>;
  hasTable(table: string): Promise<boolean>;
  insert(table: string, row: Row): Promise<void>;
  all(table: string, where?: Row): Promise<Row[]>;
  /** The rows in whose column this text stands, in whatever case. No character of the text has a special meaning. */
  containing(table: string, column: string, text: string): Promise<Row[]>;
  update(table: string, where: Row, values: Row): Promise<void>;
  /** Puts these rows in place of all others, or changes nothing. All have the same columns. */
  replace(table: string, rows: Row[]): Promise<void>;
  remove(table: string, where: Row): Promise<void>;
  clear(table: string): Promise<void>;
}

const open = new Map<string, Promise<Database>>();

export function openDatabase(name: string): Promise<Database> {
  let database = open.get(name);
  if (!database) {
    database = platform.isPhone() ? openOnPhone(name) : openInBrowser(name);
    open.set(name, database);
    database.catch(() => open.delete(name)); // the next call tries again
  }
  return database;
}

// Values are always bound. Names cannot be, so only plain ones pass.
function plain(name: string, pattern = /^[A-Za-z_]\w*$/): string {
  if (!pattern.test(name)) throw new Error(`Not a name for a table or column: ${name}`);
  return name;
}
const typed = ([column, type]: [string, string]) => `${plain(column)} ${plain(type, /^[A-Z ]+(\(\d+\))?$/)}`;

async function openOnPhone(name: string): Promise<Database> {
  const { CapacitorSQLite, SQLiteConnection } = await import('@capacitor-community/sqlite');
  const connections = new SQLiteConnection(CapacitorSQLite);
  await connections.checkConnectionsConsistency(); // closes what a page before this one left open
  const sql = await connections.createConnection(name, false, 'no-encryption', 1, false);
  await sql.open();

  const condition = (where: Row) => {
    const tests = Object.keys(where).map((column) => `${plain(column)} = ?`);
    return tests.length ? ` WHERE ${tests.join(' AND ')}` : '';
  };
  const insertInto = (table: string, columns: string[]) =>
    `INSERT INTO ${plain(table)} (${columns.map((column) => plain(column)).join(', ')}) ` +
    `VALUES (${columns.map(() => '?').join(', ')})`;
  const remove = async (table: string, where: Row) => {
    await sql.run(`DELETE FROM ${plain(table)}${condition(where)}`, Object.values(where));
  };
  return {
    async createTable(table, columns) {
      await sql.execute(
        `CREATE TABLE IF NOT EXISTS ${plain(table)} (${Object.entries(columns).map(typed).join(', ')})`,
      );
    },
    async hasTable(table) {
      const found = await sql.query(`SELECT name FROM sqlite_master WHERE type = 'table' AND name = ?`, [table]);
      return !!found.values?.length;
    },
    async insert(table, row) {
      await sql.run(insertInto(table, Object.keys(row)), Object.values(row));
    },
    async all(table, where = {}) {
      const found = await sql.query(`SELECT * FROM ${plain(table)}${condition(where)}`, Object.values(where));
      return (found.values ?? []) as Row[];
    },
    async containing(table, column, text) {
      const pattern = `%${text.replace(/[!%_]/g, '!$&')}%`;
      const found = await sql.query(`SELECT * FROM ${plain(table)} WHERE ${plain(column)} LIKE ? ESCAPE '!'`, [
        pattern,
      ]);
      return (found.values ?? []) as Row[];
    },
    async update(table, where, values) {
      const changes = Object.keys(values).map((column) => `${plain(column)} = ?`);
      const bound = [...Object.values(values), ...Object.values(where)];
      await sql.run(`UPDATE ${plain(table)} SET ${changes.join(', ')}${condition(where)}`, bound);
    },
    async replace(table, rows) {
      const inserts = rows.map((row) => ({
        statement: insertInto(table, Object.keys(row)),
        values: Object.values(row),
      }));
      await sql.executeSet([{ statement: `DELETE FROM ${plain(table)}`, values: [] }, ...inserts], true);
    },
    remove,
    clear: (table) => remove(table, {}),
  };
}

/** The same without SQL: each table is one entry of the browser's own store. */
async function openInBrowser(name: string): Promise<Database> {
  const store = await import('idb-keyval');
  const key = (table: string) => `${platform.phoneName()}/${name}/${plain(table)}`;
  const holds = (row: Row, where: Row) => Object.entries(where).every(([column, value]) => row[column] === value);

  const rows = async (table: string) => {
    const found = await store.get<Row[]>(key(table));
    if (!found) throw new Error(`no such table: ${table}`);
    return found;
  };
  /** A search is asked at every key, and the store can only give a table whole. */
  const searched = new Map<string, Row[]>();
  const change = async (table: string, changed: (rows: Row[]) => Row[]) => {
    await rows(table);
    await store.update<Row[]>(key(table), (rows = []) => changed(rows));
    searched.delete(table);
  };
  const remove = (table: string, where: Row) => change(table, (rows) => rows.filter((row) => !holds(row, where)));
  return {
    async createTable(table, columns) {
      Object.entries(columns).forEach(typed);
      await store.update<Row[]>(key(table), (rows = []) => rows);
    },
    async hasTable(table) {
      return (await store.get(key(table))) !== undefined;
    },
    insert: (table, row) => change(table, (rows) => [...rows, row]),
    async all(table, where = {}) {
      return (await rows(table)).filter((row) => holds(row, where));
    },
    async containing(table, column, text) {
      const wanted = text.toLowerCase();
      const all = searched.get(table) ?? (await rows(table));
      searched.set(table, all);
      return all.filter((row) => row[column]?.toLowerCase().includes(wanted));
    },
    update: (table, where, values) =>
      change(table, (rows) => rows.map((row) => (holds(row, where) ? { ...row, ...values } : row))),
    replace: (table, rows) => change(table, () => rows),
    remove,
    clear: (table) => remove(table, {}),
  };
}
