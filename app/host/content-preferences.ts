import { links, noop } from '#app/platform';
import { bindHostModule, callHost, findHostModule } from './binding';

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

/** Opens the host's content preferences screen or, where the host has none, the given web page. */
export function openContentPreferencesOrWeb(url: string): void {
  const reply = callHost(MODULE, findHostModule(MODULE), 'openContentPreferences');
  // A host that opened its screen may return nothing.
  if (!reply || reply.result === false) links().openURL(url).catch(noop);
}
