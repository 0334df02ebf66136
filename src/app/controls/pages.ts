/** Modals of no area: lists to choose from, which `Pick` opens, and the calendar. */
export const controlPages = {
  CommanSearchModelPage: () => import('./pick/comman-search-model.page').then((m) => m.CommanSearchModelPage),
  DatePickerPage: () => import('./date-picker/date-picker.page').then((m) => m.DatePickerPage),
  DropdownSchemePage: () => import('./pick/dropdown-scheme.page').then((m) => m.DropdownSchemePage),
  DropdownSearchModelPage: () => import('./pick/dropdown-search-model.page').then((m) => m.DropdownSearchModelPage),
} as const;
