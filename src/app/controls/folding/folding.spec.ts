import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AccordionListComponent } from './accordion-list.component';
import { ExpandableHeaderComponent } from './expandable-header.component';

@Component({
  imports: [AccordionListComponent, ExpandableHeaderComponent],
  template: `
    <p id="dt" hidden>01/Feb/2026 To: 28/Feb/2026</p>
    <expandable-header headerHeight="115"><p>01/Feb/2026</p></expandable-header>
    <accordion-list expanded>Meter 4417</accordion-list>
    <accordion-list>Meter 9902</accordion-list>
  `,
  host: { class: 'ion-page' },
})
class BillPage {}

async function open() {
  // The page scrolls in the framework's content area.
  const area = document.createElement('div');
  const content = Object.assign(document.createElement('ion-content'), { getScrollElement: async () => area });
  document.body.append(content);
  const page = TestBed.createComponent(BillPage);
  content.append(page.nativeElement);
  await page.whenStable();
  return { page, area, element: page.nativeElement as HTMLElement };
}

it('bills fold open and shut, each on its own', async () => {
  const { page, element } = await open();
  const bars = [...element.querySelectorAll<HTMLElement>('accordion-list button')];
  const tap = async (bar: number) => {
    bars[bar]!.click();
    await page.whenStable();
    return bars.map((bar) => bar.ariaExpanded);
  };
  expect(bars.map((bar) => bar.ariaExpanded)).toEqual(['true', 'false']);
  expect(await tap(1)).toEqual(['true', 'true']);
  expect(await tap(0)).toEqual(['false', 'true']);
  expect(await tap(1)).toEqual(['false', 'false']);
});

it('a header loses a pixel with each pixel scrolled, and its summary shows when nothing is left', async () => {
  const { area, element } = await open();
  const fold = element.querySelector<HTMLElement>('expandable-header > div')!;
  const summary = element.querySelector<HTMLElement>('#dt')!;
  const scroll = async (to: number) => {
    area.scrollTop = to;
    area.dispatchEvent(new Event('scroll'));
    await new Promise((resolve) => requestAnimationFrame(resolve));
    return [fold.style.height, summary.hidden];
  };
  expect(await scroll(40)).toEqual(['75px', true]);
  expect(await scroll(200)).toEqual(['0px', false]);
  expect(await scroll(114)).toEqual(['1px', true]);
  Object.defineProperty(fold.parentElement, 'offsetTop', { value: 100 }); // what stands above it scrolls away first
  expect(await scroll(140)).toEqual(['75px', true]);
});
