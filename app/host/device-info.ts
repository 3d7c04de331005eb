import { bindHostModule } from './binding';

/** Bound anew at each call: the host may offer it late. */
export const bindHostDeviceInfo = () =>
  bindHostModule({
    name: 'VexoraDeviceInfo',
    methods: ['getTotalMemoryBytes'],
    substitute: { getTotalMemoryBytes: (): number => 0 },
  });
