import { createListeners, links, noop, type Subscription } from '#app/platform';
import { bindHostModule, callHost, createModuleFinder } from './binding';

const MODULE = 'VexoraRNContentPreferences';

/** The website's page where viewers choose which labelled content they see. */
export const CONTENT_PREFERENCES_PATH = '/settings/content-preferences';

/** What the viewer decided about content, for the host's own screens. */
export const hostContentPreferences = bindHostModule({
  name: MODULE,
  methods: {
    acknowledgeContentClassification: 'nothing',
    notifyBlockedUsersChanged: 'nothing',
  },
  substitute: {
    acknowledgeContentClassification(_labelIds: readonly string[]) {},
    notifyBlockedUsersChanged() {},
  },
});

const blockListeners = createListeners<[]>();

/** Announces that the viewer has, or may have, blocked or unblocked somebody: to all surfaces, and to the host. */
export function reportBlocksChanged(): void {
  hostContentPreferences.notifyBlockedUsersChanged();
  blockListeners.notify();
}

export const subscribeReportedBlocks = (listener: () => void): Subscription => blockListeners.add(listener);

interface ContentPreferencesScreen {
  /** Opens the viewer's content preferences. Without it, the website's page opens. */
  openContentPreferences(): void;
}

const findScreen = createModuleFinder<ContentPreferencesScreen>(MODULE);

/** Opens the host's content preferences screen or, where the host has none, the given web page. */
export function openContentPreferencesOrWeb(url: string): void {
  if (!callHost(MODULE, findScreen(), 'openContentPreferences')) links().openURL(url).catch(noop);
}
