import { openDatabase } from '../../device/database';
import { platform } from '../../device/platform';
import { storage } from '../../device/storage';

const DATABASE = 'database_login.db';
const TABLE = 'database_login_table';
const COLUMNS = {
  id: 'VARCHAR(2)',
  name: 'VARCHAR(100)',
  mobile: 'VARCHAR(100)',
  email: 'VARCHAR(100)',
  slot: 'VARCHAR(100)',
};

/** What registration keeps in local storage until the record is written. */
const SELECTED = ['selectedSimSlot', 'selectedName', 'selectedEmail', 'selectedMobile'];

/** Whether a registration was completed on this install. */
export async function checkLoginDataAlreadyAvailable(): Promise<boolean> {
  const database = await open();
  await logged(database.createTable(TABLE, COLUMNS));
  return (await logged(database.all(TABLE, { id: '1' }))).length > 0;
}

/** Marks this install as registered; false when the table is missing, which the check makes at every start. */
export async function addLoginData(name: string, mobile: string, email: string, slot: string): Promise<boolean> {
  const database = await open();
  if (!(await logged(database.hasTable(TABLE)))) return false;
  await logged(database.insert(TABLE, { id: '1', name, mobile, email, slot }));
  for (const key of SELECTED) storage.set(key, '');
  return true;
}

async function open() {
  if (!platform.isAndroid()) throw new Error('The bridge to the phone is not available.');
  return logged(openDatabase(DATABASE));
}

function logged<T>(work: Promise<T>): Promise<T> {
  return work.catch((error) => {
    console.error('Database operation failed: ', error);
    throw error;
  });
}
