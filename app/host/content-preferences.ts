import { bindHostModule } from './binding';

/** What the viewer decided about content, for the host's own screens. */
export const hostContentPreferences = bindHostModule({
  name: 'VexoraRNContentPreferences',
  methods: ['acknowledgeContentClassification', 'notifyBlockedUsersChanged'],
  substitute: {
    acknowledgeContentClassification(_labelIds: readonly string[]) {},
    notifyBlockedUsersChanged() {},
  },
});
