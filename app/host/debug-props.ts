import { bindHostModule } from './binding';

/** Values that a debug build of the host overrides. */
export const hostDebugProps = bindHostModule({
  name: 'VexoraRNDebugProps',
  methods: { getSDAUpsellAutoDismissMs: 'number' },
  substitute: {
    /** How long an ad's offer stays; 0 for the usual time. */
    getSDAUpsellAutoDismissMs: (): number => 0,
  },
});
