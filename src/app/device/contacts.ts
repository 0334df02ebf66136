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
    const { CapacitorContacts, ContactProperty } = await import('@capgo/capacitor-contacts');
    // With a property Android's own picker hands over one number, and we need no permission for the address book.
    const [picked] = (await CapacitorContacts.pickContact({ property: ContactProperty.PhoneNumber })).contacts;
    return picked && { name: picked.displayName ?? '', phones: picked.phoneNumbers?.map(({ value }) => value) ?? [] };
  },
};

/** Customers of the stand-in bank, and somebody who is none. */
const PLAYED: Contact[] = [
  { name: 'Bhavna Iyer', phones: ['+91 98000 00110'] },
  { name: 'Farida Shaikh', phones: ['9800000103'] },
  { name: 'Ishaan Patil', phones: ['+919800000104', '020 2445 0104'] },
  { name: 'Plumber Ganesh', phones: ['98111 00077'] },
  { name: 'Zoya Khan', phones: ['98000-00108'] },
];
