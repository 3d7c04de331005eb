import { bindHostModule } from './binding';

/** Values that a debug build of the host overrides. */
export const hostDebugProps = bindHostModule({
  name: 'VexoraRNDebugProps',
  methods: { getSDAUpsellAutoDismissMs: 'number' },
  substitute: { getSDAUpsellAutoDismissMs: (): number => 0 },
});
