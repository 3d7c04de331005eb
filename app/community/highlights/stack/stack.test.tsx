// @vitest-environment jsdom
import { act, fireEvent, screen } from '@testing-library/react';
import { createIntl } from 'react-intl';
import { Dimensions } from 'react-native';
import { beforeEach, expect, it, vi } from 'vitest';
import { CoreText, pinToLayoutDirection } from '#app/components';
import { noop } from '#app/platform';
import { createTestPlatform, renderWithProviders } from '#test/kit';
import { HighlightCard } from '../card';
import { creatorGoalKind } from '../creator-goal';
import {
  buildLocalizedHighlightRegistry,
  type HighlightKind,
  type HighlightRendererProps,
  highlightRegistrationLabels,
  setExpandSuppressed,
} from '../registry';
import { TheatreSessionHighlights } from '../session';
import {
  CommunityHighlightEventType,
  HighlightStackProvider,
  type HighlightStackStore,
  lasting,
  useHighlightStack,
} from '../store';
import { HighlightStack } from '.';
import { CompactHighlightHeader } from './compact-header';
import { dragOffset, indexAfterRelease } from './swipe-rules';

const onDurationEnd = vi.fn();
function Card({ highlight: { id }, ...props }: HighlightRendererProps) {
  if (id === 'broken') throw new Error('broken card');
  const header = <CoreText>{`card ${id}`}</CoreText>;
  return <HighlightCard bare {...props} header={header} duration={5} onDurationEnd={onDurationEnd} />;
}

let finishLoading = noop;
const LazyCard = Object.assign((card: HighlightRendererProps) => <Card {...card} />, {
  preload: () =>
    new Promise<void>((resolve) => {
      finishLoading = resolve;
    }),
});

let stack: HighlightStackStore;
function Service() {
  stack = useHighlightStack();
  return null;
}

const KINDS = (['raid', 'promotion', 'shoutout', 'poll'] as const).map(
  (type): HighlightKind => ({
    Service,
    registration: {
      type,
      label: highlightRegistrationLabels[type === 'poll' ? 'channelPoll' : type],
      renderer: type === 'poll' ? LazyCard : Card,
      ownsChrome: type === 'shoutout',
    },
  }),
);
const registry = buildLocalizedHighlightRegistry(
  [...KINDS, creatorGoalKind].map(({ registration }) => registration),
  createIntl({ locale: 'en' }),
);

const Session = ({
  channelId = '1',
  isCompact = false,
  isShown = true,
  hiddenForTray = false,
  keepsQuestions = false,
}) => (
  <HighlightStackProvider>
    <TheatreSessionHighlights
      kinds={KINDS}
      channelId={channelId}
      channelLogin="orla"
      currentUserID={undefined}
      isLive
      isPortrait
      bar={null}
    />
    {isShown && (
      <HighlightStack
        registry={registry}
        channelID={channelId}
        hiddenForTray={hiddenForTray}
        keepsQuestions={keepsQuestions}
        isCompact={isCompact}
      />
    )}
  </HighlightStackProvider>
);

function push(id: string, type: CommunityHighlightEventType = 'shoutout', lifetimeMs?: number) {
  const lifetime = lifetimeMs && { startedAt: Date.now(), expiresAt: Date.now() + lifetimeMs };
  act(() => stack.pushHighlight({ id, viewUUID: 'view', event: { type, payload: {} }, ...lifetime }));
}
const wait = (ms: number) => act(() => void vi.advanceTimersByTime(ms));
const front = () => screen.queryByText(/^card /)?.textContent;
const pill = () => screen.queryByTestId('community-highlight-new-event')?.textContent;

beforeEach(() => void vi.useFakeTimers());

it('HighlightStack holds the front for 1.5 s from the first arrival, and counts later ones', () => {
  renderWithProviders(<Session />);
  push('a');
  push('b');
  expect([front(), pill()]).toEqual(['card a', 'New Shoutout']);
  wait(1000);
  push('c');
  expect([front(), pill()]).toEqual(['card a', '+2 new events']);
  wait(500);
  expect([front(), pill()]).toEqual(['card c', undefined]);
});

it('HighlightStack keeps an expanded card, also through a rotation, and reveals what waits after it collapses', () => {
  const { rerender } = renderWithProviders(<Session />);
  push('a');
  push('b', 'shoutout');
  wait(1000);
  fireEvent.click(screen.getByLabelText('Expand'));
  push('c', 'promotion');
  expect([front(), pill()]).toEqual(['card a', 'New Shoutout']);
  wait(1500);
  expect([front(), pill()]).toEqual(['card a', undefined]);
  act(() => stack.removeHighlight('b'));

  push('d', 'shoutout');
  expect([front(), pill()]).toEqual(['card a', 'New Shoutout']);
  rerender(<Session isShown={false} />);
  rerender(<Session />);
  push('e', 'shoutout');
  fireEvent.click(screen.getByLabelText('Collapse'));
  wait(1000);
  expect([front(), pill()]).toEqual(['card a', 'New Shoutout']);
  wait(500);
  expect([front(), pill()]).toEqual(['card e', undefined]);

  fireEvent.click(screen.getByLabelText('Expand'));
  push('f', 'shoutout');
  act(() => stack.moveToHighlight('a', true));
  expect([front(), pill()]).toEqual(['card a', undefined]);
  push('r', 'raid');
  wait(1500);
  expect([front(), pill()]).toEqual(['card r', undefined]);
});

it('HighlightStack keeps the front until the next card’s code has loaded', async () => {
  renderWithProviders(<Session />);
  push('a');
  push('b', 'poll');
  wait(1500);
  expect([front(), pill()]).toEqual(['card a', undefined]);
  await act(async () => finishLoading());
  wait(1500);
  expect(front()).toBe('card b');
});

const lines = () =>
  screen.queryAllByTestId('community-highlight-compact-title').map(({ textContent }) => textContent);

it('HighlightStack keeps a raid in front, and gives a line to what else runs out', async () => {
  const { rerender } = renderWithProviders(<Session />);
  push('r', 'raid');
  push('a');
  push('b', 'poll');
  await act(async () => finishLoading());
  expect([front(), pill(), lines()]).toEqual(['card r', 'New Shoutout', ['Poll']]);
  wait(1500);
  expect([front(), pill()]).toEqual(['card r', undefined]);
  // Above the keyboard, only the raid is left, and the poll if there is room.
  rerender(<Session hiddenForTray />);
  expect(lines()).toEqual(['Raid']);
  rerender(<Session hiddenForTray keepsQuestions />);
  expect(lines()).toEqual(['Raid', 'Poll']);
  rerender(<Session />);
  const line = screen.getByLabelText('Expand Poll highlight');
  line.focus();
  fireEvent.click(line);
  expect([front(), lines()]).toEqual(['card b', ['Raid']]);
  // The next Tab goes on from the card, not from the removed line.
  expect(document.activeElement).toBe(screen.getByTestId('community-highlight'));
});

it('CreatorGoalHighlightRenderer announces a goal once the stack is in view, and only once', async () => {
  const { platform, events } = createTestPlatform();
  const { rerender } = renderWithProviders(<Session hiddenForTray />, { platform });
  const payload = { eventType: 'goal_achieved', contributionType: 'FOLLOWERS' };
  const event = { type: 'creator_goal', payload } as const;
  await act(async () => stack.pushHighlight({ id: 'goal', viewUUID: 'view', event, ...lasting(30) }));
  await act(async () => creatorGoalKind.registration.renderer.preload?.());
  wait(10_000);
  const shown = () => [
    screen.queryAllByTestId('highlight-creator-goal').length,
    screen.queryAllByTestId('highlight-creator-goal-confetti').length,
    events.length,
  ];
  rerender(<Session />);
  expect(shown()).toEqual([1, 1, 1]);
  // A rotation mounts the card again.
  rerender(<Session isShown={false} />);
  rerender(<Session />);
  expect(shown()).toEqual([1, 0, 1]);
});

it('CreatorGoalHighlightRenderer tells the count while a crowd contributes, and fades in only once', async () => {
  renderWithProviders(<Session />);
  await act(async () => creatorGoalKind.registration.renderer.preload?.());
  async function contribute(currentContributions: number) {
    const payload = { eventType: 'goal_updated', contributionType: 'NEW_SUBS', targetContributions: 50 };
    const event = { type: 'creator_goal', payload: { ...payload, currentContributions } } as const;
    const viewUUID = `view-${currentContributions}`;
    await act(async () => stack.pushHighlight({ id: 'goal', viewUUID, event, ...lasting(30) }));
    wait(50);
    const line = screen.getAllByText(/new subs/).at(-1);
    let isFading = false;
    for (let view = line?.parentElement; view; view = view.parentElement)
      isFading ||= view.style.opacity !== '' && Number(view.style.opacity) < 1;
    return [line?.textContent?.split(' · ')[0], isFading];
  }
  expect(await contribute(11)).toEqual([pinToLayoutDirection('11 / 50 new subs'), true]);
  wait(1000);
  expect(await contribute(12)).toEqual([pinToLayoutDirection('12 / 50 new subs'), false]);
});

it('HighlightStack replaces the front at once after a removal or for a kind without a pill', () => {
  renderWithProviders(<Session />);
  push('a');
  push('b', 'promotion');
  expect(front()).toBe('card b');
  push('c');
  act(() => stack.removeHighlight('b'));
  push('d', 'shared_chat');
  expect([front(), pill()]).toEqual(['card c', undefined]);
});

it('HighlightStack ends a published bar once, reaps by expiry, and empties for a new channel', () => {
  onDurationEnd.mockClear();
  const { rerender } = renderWithProviders(<Session />);
  push('a');
  push('b', 'promotion', 8000);
  wait(5000);
  push('b', 'promotion');
  wait(3000);
  expect([front(), onDurationEnd.mock.calls.length]).toEqual(['card b', 1]);
  wait(32);
  expect(front()).toBe('card a');
  rerender(<Session channelId="2" />);
  expect(screen.queryByTestId('community-highlight')).toBeNull();
});

it.each(['promotion', 'shoutout'] as const)('HighlightStack can dismiss a card that throws: %s', (type) => {
  vi.spyOn(console, 'error').mockImplementation(noop);
  renderWithProviders(<Session />);
  push('a');
  push('broken', type);
  wait(1500);
  fireEvent.click(screen.getByLabelText('Dismiss'));
  expect(front()).toBe('card a');
});

it('HighlightStack expands a card, also if a late phone delivers two taps at once', () => {
  renderWithProviders(<Session />);
  push('a');
  const button = screen.getByLabelText('Expand');
  act(() => {
    fireEvent.click(button);
    fireEvent.click(button);
  });
  expect(screen.queryByLabelText('Collapse')).not.toBeNull();
});

it('HighlightStack expands from the compact header, and can collapse again while expanding is suppressed', () => {
  renderWithProviders(<Session isCompact />);
  push('quiet');
  act(() => setExpandSuppressed('quiet', true));
  fireEvent.click(screen.getByLabelText('Expand Shoutout highlight'));
  expect(front()).toBe('card quiet');
  fireEvent.click(screen.getByLabelText('Collapse'));
  expect(front()).toBeUndefined();
});

it.each([
  [0, 90, 0, 30, 0],
  [0, -90, 0, -90, 1],
  [1, 30, 0, 30, 1],
  [1, 30, 0.8, 30, 0],
  [1, 30, -0.8, 30, 1],
  [2, -90, -2, -30, 2],
])('dragOffset at %i of 3, by %i px at %f px/ms: %i, then index %i', (index, by, speed, offset, next) => {
  const position = { index, length: 3 };
  expect([dragOffset(by, position), indexAfterRelease(by, speed, position)]).toEqual([offset, next]);
});

it('CompactHighlightHeader: beside larger text, a raid shows its target instead of the word “Raid”', () => {
  vi.spyOn(Dimensions, 'get').mockReturnValue({ width: 800, height: 360, scale: 3, fontScale: 1.3 });
  renderWithProviders(
    <CompactHighlightHeader eventType={CommunityHighlightEventType.Raid} text="Pax" onExpand={noop} />,
  );
  expect(screen.getByTestId('community-highlight-compact-text').textContent).toBe('Pax');
  expect(lines()).toEqual([]);
});
