import { HOST_EVENTS, HOST_NAVIGATION_MODULE, type HostNavigationModule } from '#app/host';
import { element } from '../../element';
import { answerWithEvent, playHostModule } from '../registry';
import { playShare } from './share';

const SHOWN_MS = 5000;

/**
 * The calls that open a screen of the phone's host which the shell doesn't have. `openStories`, `openRecapStory` and
 * `openRecapsCuration` stay out: without them the app shows its own screens. Without `openStagemate` it opens the website.
 */
const UNPLAYED_CALLS = [
  'openModView',
  'openProfileCreatorManagement',
  'openProfileNimbo',
  'openProfileStreamManager',
  'openRecapsComposer',
  'openStoriesComposer',
  'openWhisper',
] as const satisfies (keyof HostNavigationModule)[];

/** Answers each of those calls with a notice that names it and its values. A new notice replaces the last. */
export function playNotices(container: HTMLElement): void {
  const notice = element('div', { className: 'shell-notice', role: 'status' });
  container.append(notice);
  let timer: ReturnType<typeof setTimeout> | undefined;

  function show(call: string, values: unknown[]): void {
    const text = `${call}(${values.map((value) => JSON.stringify(value ?? null)).join(', ')})`;
    notice.replaceChildren('Only a phone has this screen: ', element('code', {}, text));
    clearTimeout(timer);
    timer = setTimeout(() => notice.replaceChildren(), SHOWN_MS);
  }

  for (const call of UNPLAYED_CALLS) {
    playHostModule(HOST_NAVIGATION_MODULE, { [call]: (...values: unknown[]) => show(call, values) });
  }
  playHostModule('VexoraRNContentPreferences', {
    openContentPreferences: () => show('openContentPreferences', []),
    // The feed and the theatre are surfaces with a block list of their own each.
    notifyBlockedUsersChanged: () => answerWithEvent(HOST_EVENTS.blockedUsersChanged),
  });
  playShare(show);
}
