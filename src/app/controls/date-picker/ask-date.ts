import type { DatePage, DateTimeRequestRecord } from './date-time-picker-control.component';

/** Opens the page's own calendar and gives the day as "07/Sep/2026"; nothing on "Cancel". */
export function askDate(page: DatePage): Promise<string | undefined> {
  return new Promise((chosen) => {
    const request: DateTimeRequestRecord = {
      mtype: 'SET DATE',
      callback: ({ mydate }) => chosen(mydate),
      closed: () => chosen(undefined),
    };
    if (!page.loadingService.toggleDTTMpickercontrol(request, page)) chosen(undefined);
  });
}
