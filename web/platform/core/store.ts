import { type ComponentType, createElement } from 'react';
import { useStore } from 'zustand';
import { useShallow } from 'zustand/react/shallow';
import { createStore } from 'zustand/vanilla';
import { type PageUser, pageSession } from './session';
import { onPageCoreReset } from './singleton';

export type PageTheme = 'light' | 'dark';

export interface OpenModal {
  component: ComponentType<object>;
  props: object;
}

/** What surrounds a page's content. A portal page starts with none of it. */
export interface PageLayout {
  isRightColumnOpen: boolean;
  isSideNavOpen: boolean;
  isSquadModeEnabled: boolean;
  isTheaterModeEnabled: boolean;
}

export interface PageState {
  /** Null while nobody is signed in. */
  currentUser: PageUser | null;
  theme: PageTheme;
  /** A canonical language tag, such as "pt-BR". */
  locale: string;
  /** The locale in lower case, such as "pt-br". */
  languageCode: string;
  modal: OpenModal | null;
  layout: PageLayout;
}

declare global {
  interface Window {
    /** Sets the body's class to the theme. The document calls it before the first paint. */
    __chooseTheme?(): void;
  }
}

const chosenTheme = (): PageTheme => (document.body.classList.contains('dark-theme') ? 'dark' : 'light');

function initialState(): PageState {
  const { user, locale } = pageSession();
  return {
    currentUser: user,
    theme: chosenTheme(),
    locale,
    languageCode: locale.toLowerCase(),
    modal: null,
    layout: {
      isRightColumnOpen: false,
      isSideNavOpen: false,
      isSquadModeEnabled: false,
      isTheaterModeEnabled: false,
    },
  };
}

export const pageStore = createStore<PageState>(initialState);
onPageCoreReset(() => pageStore.setState(initialState(), true));

export const usePageStore = <T>(select: (state: PageState) => T): T => useStore(pageStore, select);

/** Follows the app's theme if that has come after the first paint. */
export function chooseThemeAnew(): void {
  window.__chooseTheme?.();
  pageStore.setState({ theme: chosenTheme() });
}

/** Wraps a component so that it receives the selected values as props. */
export const connectPageStore =
  <Selected extends object>(select: (state: PageState) => Selected) =>
  <Props extends Selected>(Component: ComponentType<Props>): ComponentType<Omit<Props, keyof Selected>> =>
    function Connected(props) {
      return createElement(Component, { ...props, ...usePageStore(useShallow(select)) } as Props);
    };

/** Opens a modal in place of the one that is open. */
export function showModal<Props extends object>(component: ComponentType<Props>, props: Props): void {
  pageStore.setState({ modal: { component: component as ComponentType<object>, props } });
}

export function closeModal(): void {
  pageStore.setState({ modal: null });
}

/** Goes to the sign-in page, which returns here. `origin` names what asked for the sign-in. */
export function promptSignIn(origin: string): void {
  const next = location.pathname + location.search + location.hash;
  // In the fragment, which is never sent: `next` may hold a fragment with private values itself.
  location.assign(
    `/wv/auth/login#${new URLSearchParams({ origin, next, theme: pageStore.getState().theme })}`,
  );
}
