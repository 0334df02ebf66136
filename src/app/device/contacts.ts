import { choose } from './chooser';
import { platform } from './platform';

export interface Contact {
  name: string;
  /** As the customer wrote them down: with blanks, hyphens or the country's code. */
  phones: string[];
}

/** The customer's own address book. */
export const contacts = {
  /** Lets the customer choose a contact; nothing when the choice is called off. */
  async pick(): Promise<Contact | undefined> {
    if (!platform.isPhone()) return choose('Contacts', PLAYED, ({ name, phones }) => [name, phones.join(', ')]);
    const { Contacts } = await import('@capacitor-community/contacts');
    const picked = await Promise.race([
      Contacts.pickContact({ projection: { name: true, phones: true } }),
      backWithoutAnswer(),
    ]);
    return (
      picked && {
        name: picked.contact.name?.display ?? '',
        phones: picked.contact.phones?.flatMap(({ number }) => number ?? []) ?? [],
      }
    );
  },
};

/** The plug-in says nothing when the customer leaves the address book: we notice that the application is back in front. */
function backWithoutAnswer(): Promise<undefined> {
  return new Promise((resolve) => {
    const look = () => {
      if (document.hidden) return;
      document.removeEventListener('visibilitychange', look);
      setTimeout(() => resolve(undefined), 1000); // an answer may still be on its way
    };
    document.addEventListener('visibilitychange', look);
  });
}

/** Customers of the stand-in bank, and somebody who is none. */
const PLAYED: Contact[] = [
  { name: 'Bhavna Iyer', phones: ['+91 98000 00110'] },
  { name: 'Farida Shaikh', phones: ['9800000103'] },
  { name: 'Ishaan Patil', phones: ['+919800000104', '020 2445 0104'] },
  { name: 'Plumber Ganesh', phones: ['98111 00077'] },
  { name: 'Zoya Khan', phones: ['98000-00108'] },
];
