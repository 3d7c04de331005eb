/*
 * Checks the callout queue through its React provider, and the card base class through the
 * analytics records it leaves. The queue tests start from the same three entries, run operations
 * inside `act`, and mostly compare entries as `key:type` strings, so that one assertion covers
 * order, key and type. The last test mounts two cards and matches the click record to the
 * impression of the card that was clicked.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { use } from 'react';
import { expect, it } from 'vitest';
import { setUpPage } from '../../platform/testing';
import {
  CalloutClickType,
  CalloutTrackingType,
  ChatPrivateCallout,
  ChatPrivateCalloutActions,
  type ChatPrivateCalloutProps,
  type PrivateCalloutEntry,
  type PrivateCalloutEventType,
  PrivateCalloutQueueContext,
  PrivateCalloutQueueProvider,
  type PrivateCalloutQueueValue,
} from '.';

const { records } = setUpPage();

const entry = (key: string, type: PrivateCalloutEventType = 'drop'): PrivateCalloutEntry => ({
  key,
  event: { type },
});
const nameOf = ({ key, event }: PrivateCalloutEntry) => `${key}:${event.type}`;

/** Renders a queue that holds a:drop, b:modiversary and c:drop. */
function renderQueue() {
  // Keeps the value of each `Reader` render, so that a test can also check the passes before the
  // final one.
  const rendered: PrivateCalloutQueueValue[] = [];
  function Reader() {
    rendered.push(use(PrivateCalloutQueueContext));
    return null;
  }
  const at = (login: string) => (
    <PrivateCalloutQueueProvider channelLogin={login}>
      <Reader />
    </PrivateCalloutQueueProvider>
  );
  const { rerender } = render(at('orla'));
  // Looks up the latest value on each call, because a value taken before an update still holds the
  // old `callouts`.
  const queue = () => rendered.at(-1) as PrivateCalloutQueueValue;
  act(() => {
    for (const queued of [entry('a'), entry('b', 'modiversary'), entry('c')]) queue().pushCallout(queued);
  });
  return { queue, rendered, show: (login: string) => rerender(at(login)) };
}

// The priority push of d, a drop, removes the drops a and c and goes ahead of b, which leaves
// `d:drop b:modiversary`.
it.each<[string, (queue: PrivateCalloutQueueValue) => void, string]>([
  ['a unique push of a queued type', (q) => q.pushCallout(entry('d'), true), 'a:drop b:modiversary c:drop'],
  ['a priority push', (q) => q.pushPriorityCallout(entry('d')), 'd:drop b:modiversary'],
  ['an upsert of a queued key', (q) => q.upsertCallout(entry('b')), 'a:drop b:drop c:drop'],
  ['an upsert of a new key', (q) => q.upsertCallout(entry('d')), 'a:drop b:modiversary c:drop d:drop'],
  ['a pop', (q) => q.popCallout(), 'b:modiversary c:drop'],
  ['a cleared type', (q) => q.clearCalloutType('drop'), 'b:modiversary'],
])('PrivateCalloutQueueProvider applies %s', (_name, operate, expected) => {
  const { queue } = renderQueue();
  act(() => operate(queue()));
  expect(queue().callouts.map(nameOf).join(' ')).toBe(expected);
});

// Key a is both queued and pinned, so both copies change. Key z is only pinned, so the queue must
// not gain a fourth entry.
it.each([
  ['a', 'a:pk-promo b:modiversary c:drop'],
  ['z', 'a:drop b:modiversary c:drop'],
])('upsertCallout replaces the pinned entry %s without queueing it again', (key, expected) => {
  const { queue } = renderQueue();
  act(() => {
    queue().pinCallout(entry(key));
    queue().upsertCallout(entry(key, 'pk-promo'));
  });
  expect(queue().pinnedCallout).toEqual(entry(key, 'pk-promo'));
  expect(queue().callouts.map(nameOf).join(' ')).toBe(expected);
});

it("PrivateCalloutQueueProvider never renders one channel's entries under another", () => {
  const { queue, rendered, show } = renderQueue();
  act(() => queue().pinCallout(entry('a')));
  show('orla');
  expect(queue().callouts).toHaveLength(3);
  // Emptied so that the next assertion sees only the channel change. It expects exactly one
  // render, so even one pass with stale entries would fail.
  rendered.length = 0;
  show('marlow');
  expect(rendered).toMatchObject([{ callouts: [], pinnedCallout: null }]);
});

it("ChatPrivateCallout sends each card's events under an id of its own", async () => {
  class Card extends ChatPrivateCallout<ChatPrivateCalloutProps> {
    protected readonly trackingType = CalloutTrackingType.DropInJoin;
    protected readonly eventID = 'event';
    override render() {
      const onClick = () => this.trackCTAClick(CalloutClickType.Follow);
      return <ChatPrivateCalloutActions primaryButton={{ children: this.props.channelLogin, onClick }} />;
    }
  }
  render(['orla', 'pax'].map((login) => <Card key={login} channelID="1" channelLogin={login} />));
  fireEvent.click(screen.getByRole('button', { name: 'pax' }));
  await waitFor(() => expect(records('analytics', 'private_callout_chat_click')).toHaveLength(1));

  // Siblings mount in order, so the first impression is orla's and the second is pax's, the card
  // that was clicked.
  const [first, second] = records('analytics', 'private_callout_chat_impression') as {
    private_callout_sid: string;
  }[];
  expect(first).toMatchObject({ channel_login: 'orla', callout_type: 'drop-in-join', has_cta: true });
  expect(first?.private_callout_sid).not.toBe(second?.private_callout_sid);
  expect(records('analytics', 'private_callout_chat_click')).toMatchObject([
    {
      private_callout_sid: second?.private_callout_sid,
      click_type: 'click_follow',
      ui_context: 'private_callout',
    },
  ]);
});
