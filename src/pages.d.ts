import type { pages } from './app/pages/pages';

type Pages = typeof pages;

// The type of the page map reaches core/ here, the map itself through a provider: nothing in core/ imports a page.
declare module './app/core/navigation/page-map' {
  // eslint-disable-next-line @typescript-eslint/no-empty-object-type -- takes over the members of the map
  interface PageMap extends Pages {}
}
