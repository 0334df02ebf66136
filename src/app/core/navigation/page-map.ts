import { InjectionToken, Type, ɵINPUT_SIGNAL_BRAND_WRITE_TYPE } from '@angular/core';

/** Every page by its name; `src/pages.d.ts` fills it. */
// eslint-disable-next-line @typescript-eslint/no-empty-object-type
export interface PageMap {}

export type PageName = Extract<keyof PageMap, string>;
type PageOf<N extends PageName> = PageMap[N] extends () => Promise<Type<infer P>> ? P : never;

type InputNames<P> = {
  [K in keyof P]: P[K] extends { [ɵINPUT_SIGNAL_BRAND_WRITE_TYPE]: unknown } ? K : never;
}[keyof P];
type InputValue<I> = I extends { [ɵINPUT_SIGNAL_BRAND_WRITE_TYPE]: infer W } ? W : never;
type Inputs<P> = { [K in InputNames<P> as undefined extends InputValue<P[K]> ? never : K]: InputValue<P[K]> } & {
  [K in InputNames<P> as undefined extends InputValue<P[K]> ? K : never]?: InputValue<P[K]>;
};

/** What a page is opened with. */
export type ParamsOf<N extends PageName> = Inputs<PageOf<N>>;

/** The parameters as an argument that may be left out when the page needs none. */
export type ParamsArgument<N extends PageName> =
  // eslint-disable-next-line @typescript-eslint/no-empty-object-type
  {} extends ParamsOf<N> ? [params?: ParamsOf<N>] : [params: ParamsOf<N>];

/** What a modal page closes with: the type that it gives to `ModalPage`. */
export type ResultOf<N extends PageName> = ModalResult<PageOf<N>>;
type ModalResult<P> = P extends { readonly modalResult?: infer R } ? R : undefined;

/** A page with its parameters, as data: for tables of menus. Opened by `Navigation.open`. */
export type Opening = { [N in PageName]: [page: N, ...params: ParamsArgument<N>] }[PageName];

export type PageLoader = () => Promise<Type<unknown>>;

/** The page map at run time. */
export const PAGES = new InjectionToken<Record<string, PageLoader>>('PAGES');
