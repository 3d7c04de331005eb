import type { ControlCall, ThingToTry } from '../../service/part';
import { setDevice } from '../device';
import { button, element } from '../element';
import { createCrashLink } from './crash-link';
import type { People } from './people';
import type { Phone } from './phone';
import { byTopic } from './topics';

const POLL_MS = 500;
/** Not every theatre joins chat (a gate may cover it), so the steps run after this long at the latest. */
const CONNECT_TIMEOUT_MS = 15_000;
/** What the app stores of the viewer's filters in Browse. They would hide what a later thing is about. */
const BROWSE_FILTERS = 'values/browse';

interface Group {
  title: string;
  thingsToTry: ThingToTry[];
}

async function control(...[name, input = {}]: ControlCall): Promise<unknown> {
  const response = await fetch(`/control/${name}`, { method: 'POST', body: JSON.stringify(input) });
  const result = await response.json();
  if (!response.ok) throw new Error(`${name}: ${result.error}`);
  return result;
}

/** Counts a channel's viewers by its chat. An offline channel has none, so there it counts who waits for a stream. */
async function createViewerCounter(channel: string): Promise<() => Promise<number>> {
  const channels: { login: string; viewers: number | null }[] = await (
    await fetch('/service/channels')
  ).json();
  const isLive = channels.some(({ login, viewers }) => login === channel && viewers !== null);
  if (isLive) return async () => Number(await control('chat-readers', { channel }));
  return async () =>
    Object.entries((await control('push-listeners')) as Record<string, number>)
      .filter(([topic]) => topic.startsWith('video-playback'))
      .reduce((sum, [, listeners]) => sum + listeners, 0);
}

/** Waits until the phone has joined the channel and subscribes to no more topics: it would miss earlier events. */
async function whenConnected(channel: string): Promise<void> {
  const countViewers = await createViewerCounter(channel);
  const deadline = Date.now() + CONNECT_TIMEOUT_MS;
  // Other tabs may be watching too, and the last run's socket may still be closing.
  let fewest = Number.POSITIVE_INFINITY;
  let lastTopics = '';
  while (Date.now() < deadline) {
    const viewers = await countViewers();
    fewest = Math.min(fewest, viewers);
    const hasJoined = viewers > fewest;
    const topics = hasJoined ? JSON.stringify(await control('push-listeners')) : '';
    if (hasJoined && topics === lastTopics) return;
    lastTopics = topics;
    await new Promise((resolve) => setTimeout(resolve, hasJoined ? POLL_MS : POLL_MS / 10));
  }
}

/** The list that the service's domains declare, folded by topic. */
export async function thingsToTry(phone: Phone, people: People): Promise<HTMLElement[]> {
  const status = element('p', { className: 'desk-hint', role: 'status' });
  const crashLink = createCrashLink();
  let runs = 0;

  async function run({
    as = 'me',
    channel,
    path,
    flags = {},
    forget = [],
    before = [],
    steps = [],
    hint = '',
  }: ThingToTry): Promise<void> {
    const own = ++runs;
    const isLatest = () => own === runs;
    /** Ends at once when another thing is tried. */
    async function runAll(...calls: ControlCall[]): Promise<void> {
      for (const call of calls) if (isLatest()) await control(...call);
    }

    status.textContent = 'Starting …';
    phone.close();
    // The last thing leaves nothing behind in the service.
    await runAll(['start-over'], ['try-flags', flags], ...before);
    if (!isLatest()) return;
    for (const name of Object.keys(localStorage)) {
      if ([...forget, BROWSE_FILTERS].some((start) => name.startsWith(start))) localStorage.removeItem(name);
    }
    people.choose(as);
    setDevice({ isAway: false });
    phone.open(path ?? (channel ? `/?${new URLSearchParams({ channel })}` : '/'));
    if (channel && steps.length > 0) await whenConnected(channel);
    await runAll(...steps);
    if (isLatest()) status.textContent = hint;
  }

  function entry(thing: ThingToTry): HTMLElement {
    const start = button(() => {
      crashLink.hidden = true;
      start.after(status, crashLink);
      run(thing).catch((error: Error) => {
        status.textContent = `That failed. ${error.message}`;
      });
    }, thing.title);
    return element('li', {}, start);
  }

  const row = ({ title, thingsToTry }: Group) =>
    element(
      'div',
      { className: 'desk-things' },
      element('h3', {}, title),
      element('ul', {}, ...thingsToTry.map(entry)),
    );

  const response = await fetch('/service/things-to-try');
  return byTopic<Group>(await response.json()).map(([topic, groups]) => {
    const count = groups.flatMap((group) => group.thingsToTry).length;
    return element(
      'details',
      // Of the sections that share a name, the browser keeps one open at a time.
      { className: 'desk-topic', name: 'topic' },
      element('summary', {}, topic, element('span', {}, String(count))),
      ...groups.map(row),
    );
  });
}
