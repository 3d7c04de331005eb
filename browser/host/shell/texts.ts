import type { IntlShape, MessageDescriptor } from 'react-intl';

let localisation: Promise<IntlShape>;

/** Gives the host's screens the phone's language. */
export function setLocalisation(loading: Promise<IntlShape>): void {
  localisation = loading;
}

/** The texts and formats of the phone's language. */
export const getLocalisation = (): Promise<IntlShape> => localisation;

/** A text in the phone's language, which appears once that has loaded. */
export function localised(message: MessageDescriptor, values?: Record<string, number>): Text {
  const text = document.createTextNode('');
  void localisation.then(({ formatMessage }) => {
    text.data = formatMessage(message, values);
  });
  return text;
}

/** Names an element for screen readers in the phone's language. */
export function label<Labelled extends HTMLElement>(element: Labelled, message: MessageDescriptor): Labelled {
  void localisation.then(({ formatMessage }) => {
    element.ariaLabel = formatMessage(message);
  });
  return element;
}

/** What several screens say. A text that the app has too shares its id, and with it the translations. */
export const messages = {
  back: { id: 'Sheet.back', defaultMessage: 'Back' },
  browse: { id: 'HostTabs.browse', defaultMessage: 'Browse' },
  close: { id: '9Ujsru', defaultMessage: 'Close' },
};
