/*
 * Counts the searches that the allow-list's user field sends, first for a typed query and then
 * over a hundred renders with that query still in place. The Apollo link takes the network's
 * place: it counts each operation and never answers, so no result comes back to cause renders of
 * its own.
 */
import './web-page';
import { ApolloClient, ApolloLink, InMemoryCache, Observable } from '@apollo/client';
import { ApolloProvider } from '@apollo/client/react';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { CoStreamingAllowlistUserSearch } from '#web/features/moderation/broadcast';
import { report } from './harness';

const RENDERS = 100;

let searches = 0;
const link = new ApolloLink(() => {
  searches += 1;
  return new Observable(() => {});
});
// Without deduplication every repeated search reaches the link.
const client = new ApolloClient({ link, cache: new InMemoryCache(), queryDeduplication: false });

const container = document.body.appendChild(document.createElement('div'));
const root = createRoot(container);
/**
 * Every call passes new callback functions, so an effect that depends on them would run again.
 * `flushSync` commits each render before the next one starts.
 */
const render = () =>
  flushSync(() =>
    root.render(
      <ApolloProvider client={client}>
        <CoStreamingAllowlistUserSearch
          autoFocus={false}
          onOptionClick={() => {}}
          onSearchComplete={() => {}}
        />
      </ApolloProvider>,
    ),
  );
const settle = () => new Promise((resolve) => setTimeout(resolve));

render();
const input = container.querySelector('input');
// React ignores a value that is set through the element's own property.
Reflect.set(window.HTMLInputElement.prototype, 'value', 'or', input);
// The event has to bubble, because React listens at the root's container.
flushSync(() => input?.dispatchEvent(new window.Event('input', { bubbles: true })));
await settle();
report('allow-list field: typing a query', `${searches} searches sent`);

// Leaves the typed query's searches out of the second count.
searches = 0;
for (let count = 0; count < RENDERS; count++) render();
await settle();
report(`allow-list field: ${RENDERS} renders with new callbacks`, `${searches} searches sent`);
root.unmount();
