import { links, noop } from '#app/platform';
import { bindHostModule } from './binding';

/** The website's page where viewers choose which labelled content they see. */
export const CONTENT_PREFERENCES_PATH = '/settings/content-preferences';

/** What the viewer decided about content, for the host's own screens. */
export const hostContentPreferences = bindHostModule({
  name: 'VexoraRNContentPreferences',
  methods: ['acknowledgeContentClassification', 'notifyBlockedUsersChanged', 'openContentPreferences'],
  substitute: {
    acknowledgeContentClassification(_labelIds: readonly string[]) {},
    notifyBlockedUsersChanged() {},
    /**
     * Opens the host's content preferences. Only `false` means that nothing opened: a host's method may return nothing.
     */
    openContentPreferences: (): unknown => false,
  },
});

/** Opens the host's content preferences screen or, where the host has none, the given web page. */
export function openContentPreferencesOrWeb(url: string): void {
  if (hostContentPreferences.openContentPreferences() === false) links().openURL(url).catch(noop);
}
