import { Pipe, PipeTransform } from '@angular/core';

/** The beginning of a long text. The dots follow in every case: `{{ name | truncate: 18 }}` */
@Pipe({ name: 'truncate' })
export class TruncatePipe implements PipeTransform {
  transform(text: string | null | undefined, limit = 25, completeWords = false, ellipsis = '...'): string {
    if (!text) return '';
    const end = completeWords ? Math.max(0, text.slice(0, limit).lastIndexOf(' ')) : limit;
    return text.slice(0, end) + ellipsis;
  }
}
