/** What the bank explains, by the topic's number: sections of heading and text. */
type Section = [heading: string, text: string];

/**
 * Shared by topics 17, 21, 24 and 38 and by the general help, so a change here shows in all of
 * them. Topic 24 repeats the three wrong tries in its own words; both texts have to change
 * together.
 */
const pins: Section = [
  'Keep it to yourself',
  'Nobody at the bank will ever ask for your PIN or an OTP, neither by phone nor by message. After three wrong tries a PIN is locked.',
];
/**
 * Added to topics 9, 14, 18 and 25, whose own sections tell the reader to confirm with an OTP or
 * lead up to it. The text gives no exact number of minutes, so it stays true if the validity
 * changes; the exact figure goes out with the reply that sends the OTP.
 */
const otp: Section = [
  'The OTP',
  'We send a six-digit OTP by SMS to your registered mobile number. It is valid for a few minutes and for one request only. When it has run out, tap Resend.',
];
/**
 * Closes topics 10, 11 and 50, where money is paid. It is worded for bills and transfers alike and
 * should stay so.
 */
const receipts: Section = [
  'When an answer is missing',
  'If the connection breaks while you pay, look at your last transactions before you pay again.',
];
/**
 * Opens topics 10 and 11, which have the same two sections and so read the same.
 */
const payBills: Section = [
  'Paying a bill',
  'Choose the category and the company, type the number that stands on your bill, and check name and amount before you pay.',
];
/**
 * The only section of topics 31 and 69, so it has to make sense without another text beside it.
 */
const billHistory: Section = [
  'Earlier payments',
  'Choose two dates to see what you have paid. A payment that is still in process is settled within three working days: the company confirms it or the money returns to your account.',
];
/**
 * Used by topic 36 alone and by topic 4 ahead of the section on amounts. It therefore says nothing
 * about amounts itself.
 */
const qrCode: Section = [
  'Your QR code',
  'Customers scan the code with any UPI application and the money arrives in the account that you have chosen.',
];
/**
 * Only topic 42 uses this section; the mini statement under 43 has a text of its own.
 */
const statement: Section = [
  'Statements',
  'Choose an account and two dates. You can read the statement here, save it as a PDF or have it sent to your registered e-mail address.',
];
/**
 * The common part of the transfer topics 50, 51, 53, 54, 55, 57 and 58. Topic 52 goes without it,
 * because transfers between own accounts are described there as free of charge, while this text
 * speaks of limits and charges. What is special to one way of paying belongs in that topic's own
 * section, not here.
 */
const transfers: Section = [
  'Sending money',
  'Choose the account to pay from and the payee, type the amount and confirm with your transaction PIN and the OTP. The limits and charges are shown before you confirm.',
];
/**
 * Shared by topics 5, 13, 23 and 35. In 13 it stands alone, in 23 it comes first, and in 5 and 35
 * it follows a section on how to ask for the money.
 */
const collections: Section = [
  'Your collections',
  'Here you see what your customers have paid to you, day by day, and what has been settled to your account.',
];

/**
 * The keys are the numbers that arrive as Term_Cond_Type, so renumbering a topic would show its
 * text under another one. Sections go out in the order in which they stand here. The gaps in the
 * numbering are harmless: a number without an entry, such as 16 or 20, gets the general help.
 * Named sections are shared, not copied, so wording meant for one topic alone has to be written in
 * that topic's own list.
 */
const topics: Record<number, Section[]> = {
  1: [
    ['Terms of use', 'This application is for customers of the bank. Use it only on your own phone and keep the phone locked.'],
    ['What you confirm', 'A request that was confirmed with your PIN and an OTP counts as signed by you.'],
    ['If your phone is lost', 'Call your branch at once. We close the access and open it again on your new phone.'],
  ],
  2: [
    ['Terms for UPI payments', 'A UPI payment is final as soon as it has been made. Check the name of the receiver before you confirm.'],
    ['Complaints', 'Report a payment that went wrong within 30 days, here in the application or at your branch.'],
  ],
  3: [
    ['Terms for collecting by QR code', 'You may collect payments for your own goods and services only. Collections are credited to the account that you have chosen.'],
  ],
  4: [qrCode, ['Fixed and changing amounts', 'Type an amount to ask for exactly that much, or leave it open and let the customer type it.']],
  5: [['Payment links', 'Send your customer a link and get paid by card, net banking or UPI.'], collections],
  9: [['Moving your collections', 'Swipe the amount to the right, check the charge and the account, and confirm with the OTP. A part of what you have collected today follows after the night.'], otp],
  10: [payBills, receipts],
  11: [payBills, receipts],
  12: [['Language', 'Choose a language and save. Most pages change at once. The dashboard, and names and messages from the bank, stay in English.']],
  13: [collections],
  14: [['Closing your account', 'First move what you have collected to your bank account. Then confirm with the OTP. This ends the application for you; your accounts at the bank stay.'], otp],
  15: [['Contact', 'Call or write to us, or visit your branch. Your branch is open Monday to Saturday from 10 to 16, except on the second and fourth Saturday.']],
  17: [['A new PIN', 'Type your account number and birth date as the bank knows them, confirm with the OTP, and choose a new PIN.'], pins],
  18: [['Registration', 'Use the mobile number that is registered with the bank, in the phone that holds its SIM card.'], otp],
  19: [['Your bank account', 'Add the account to which your money shall go. Search for your branch to fill in the IFSC, and add a picture of a cheque or passbook.']],
  21: [['Changing your PIN', 'Type your present PIN, then the new one twice. Choose six digits that nobody can guess.'], pins],
  22: [['Your profile', 'Here you see what the bank knows about you. To change your address or mobile number, please visit your branch.']],
  23: [collections, ['Finding an entry', 'Tap a slice of the ring for one channel. The links above the list choose the gateway, the amounts and the dates.']],
  24: [['Unlocking', 'After three wrong PINs your login is locked. Type your account number and birth date, confirm with the OTP, and log in again.'], pins],
  25: [['Activation', 'Type your registered mobile number. Company users also need the key that the branch has given to them. Then choose your login PIN.'], otp],
  26: [['Your channels', 'For each way to collect you see what came in, the charges (MDR), and what is payable to you. Tap one for its latest entries.']],
  27: [['Your details', 'Fill in the pages one after the other. They are kept once you submit them, so have your papers at hand.']],
  31: [billHistory],
  32: [['Your complaint', 'Type the number that you were given with your complaint to see how far we are.']],
  35: [['Asking for money by UPI', 'Type or pick the UPI address of the payer, then the amount and your bill number. The payer approves the request in a UPI app; "Status" shows when it is paid.'], collections],
  36: [qrCode],
  38: [['Your two PINs', 'The login PIN opens the application, the transaction PIN confirms every payment. Each has six digits; choose different ones.'], pins],
  40: [['Your accounts', 'Tap an account to see its details, its last transactions or a statement.']],
  41: [['Account details', 'Give account number and IFSC to those who want to pay into your account.']],
  42: [statement],
  43: [['Mini statement', 'The last transactions of this account, the newest first.']],
  50: [transfers, receipts],
  51: [['RTGS', 'For large amounts. The money arrives at the other bank within half an hour.'], transfers],
  52: [['Own accounts', 'Moves money between your own accounts at once and without charges.']],
  53: [['Within the bank', 'Pays to another customer of this bank, at once.'], transfers],
  54: [['NEFT', 'Pays to any bank in India. The money arrives with the next half-hourly settlement.'], transfers],
  55: [['IMPS', 'Pays to any bank in India at once, on holidays too.'], transfers],
  56: [['Ways to send money', 'Own accounts and this bank: at once. IMPS: at once, to any bank. NEFT: within the hour. RTGS: for large amounts.']],
  57: [['Quick payment', 'Pays by IMPS without saving the payee first. The limit is lower than for saved payees.'], transfers],
  58: [['Paying by mobile number', 'Type the mobile number and MMID of the receiver. Both are known to them from their bank.'], transfers],
  69: [billHistory],
}; // prettier-ignore

const general: Section[] = [['Help', 'For questions call or visit your branch. We are glad to help.'], pins];

/**
 * Number lets the text '05' and the number 5 find the same topic. A missing topic becomes NaN and
 * an empty one 0; neither is a key, so both get the general help, and the result is never empty.
 * The lists returned are the shared ones themselves, so a caller must build new objects from them,
 * as the handler for the terms does, and not change them.
 */
export const helpOn = (topic: unknown): Section[] => topics[Number(topic)] ?? general;
