import { signal, WritableSignal } from '@angular/core';

export interface ChatMenuOption {
  /** The button's caption, and what typed text is matched against. */
  menu: string;
  /** The `type` of the entry that answers it. */
  type: string | number;
}

export interface ChatInputField<Value = WritableSignal<string>> {
  inputLabel: string;
  /** The row's value, despite its name. */
  inputType: Value;
  isReadonly?: boolean;
  iDatePicker?: boolean;
}

/** A bubble. Without `isLeft` it is the customer's, and shows only its text. */
export interface ChatMessageRecord<Value = WritableSignal<string>> {
  isLeft?: boolean;
  message: string;
  type?: string | number;
  Menus?: ChatMenuOption[];
  inputArray?: ChatInputField<Value>[];
  btnAction?: string;
  link?: string;
  /** Shows the sample account card. */
  details?: unknown;
  balance?: string | number;
}

/** An entry as it stands in the script's file. */
export type WrittenEntry = ChatMessageRecord<string | undefined>;

const withFirstOptions = (message: string): ChatMessageRecord => ({
  isLeft: true,
  type: '0',
  message,
  Menus: [
    { menu: 'Menu', type: '2' },
    { menu: 'Apply Online', type: '3' },
    { menu: 'Account Statement', type: '4' },
  ],
});

export const WELCOME = withFirstOptions(
  'Hi, I am Chatbot. I`m here to help you with any questions you have today.Click on the Menu button below to get started with your banking needs.',
);
export const FALLBACK = withFirstOptions(
  'No such content found that are you looking for please select menu from bellow option',
);

/** An input's value belongs to its entry, so every bubble of that entry shows the same one. */
export const scriptOf = (entries: WrittenEntry[]): ChatMessageRecord[] =>
  entries.map((entry) => ({
    ...entry,
    inputArray: Array.isArray(entry.inputArray)
      ? entry.inputArray.map((field) => ({ ...field, inputType: signal(field.inputType ?? '') }))
      : undefined,
  }));

export const answerTo = (script: ChatMessageRecord[], { type }: ChatMenuOption): ChatMessageRecord =>
  script.find((entry) => String(entry.type) === String(type)) ?? FALLBACK;

/** The script's first option with this caption, in any case. */
export const optionNamed = (script: ChatMessageRecord[], typed: string): ChatMenuOption | undefined =>
  script.flatMap(({ Menus }) => Menus || []).find(({ menu }) => menu.toLowerCase() === typed.toLowerCase());
