/*
 * Counts which tags render again when one more channel gets its status. All 200 tags are mounted
 * once and read the store through context, while a stub client answers its queries. The first load
 * covers 199 channels and the second all 200, so the list of renders left at the end belongs to
 * the late one's arrival.
 */
import './dom';
import type { ApolloClient } from '@apollo/client';
import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { noop } from '#app/platform';
import { resolveCommerceIndicatorGates } from '../app/screens/discovery-feed/indicators/commerce-tags/gates';
import {
  CommerceIndicatorStoreContext,
  useCommerceIndicator,
} from '../app/screens/discovery-feed/indicators/commerce-tags/hooks';
import { createCommerceIndicatorStore } from '../app/screens/discovery-feed/indicators/commerce-tags/store';
import { report } from './harness';

const ids = Array.from({ length: 200 }, (_, index) => String(index));
const [lateId = '', ...otherIds] = ids;

/** Gives every channel a Zelvane. */
const client = {
  query: async ({ variables }: { variables: { channelIDs?: string[] } }) => ({
    data: {
      allActiveZelvaneStatuses: variables.channelIDs?.map((id) => ({
        channel: { id },
        level: 1,
        zelvaneType: 'REGULAR',
      })),
    },
  }),
} as unknown as ApolloClient;

const store = createCommerceIndicatorStore({
  client,
  gates: resolveCommerceIndicatorGates('zelvane_and_clp', false, true),
  reportError: noop,
  readExperimentTreatment: () => true,
});

let rendered: string[] = [];
function Tag({ id }: { id: string }) {
  rendered.push(id);
  // The kind is rendered as bare text, so a tag with a status adds one text node to the container
  // and a tag without one adds none.
  return useCommerceIndicator(id)?.kind;
}

const container = document.createElement('div');
const root = createRoot(container);
flushSync(() =>
  root.render(
    <CommerceIndicatorStoreContext.Provider value={store}>
      {ids.map((id) => (
        <Tag key={id} id={id} />
      ))}
    </CommerceIndicatorStoreContext.Provider>,
  ),
);

async function load(channelIds: string[]): Promise<void> {
  // Starting from an empty list drops the renders of mounting and of the previous load.
  rendered = [];
  store.getState().ensureChannels(channelIds);
  // The number of text nodes tells when the statuses have reached the DOM; the timeout lets the
  // store and React work in between.
  while (container.childNodes.length < channelIds.length) await new Promise((resolve) => setTimeout(resolve));
}

await load(otherIds);
await load(ids);
const own = rendered.filter((id) => id === lateId).length;
report('renders when one channel’s tag arrives', `${own} of its own, ${rendered.length - own} of 199 others`);
root.unmount();
