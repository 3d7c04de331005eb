import { bindHostModule } from './binding';

/** Binds the host's device information. Without the host's module, the memory reads 0. */
export const bindHostDeviceInfo = () =>
  bindHostModule({
    name: 'VexoraDeviceInfo',
    methods: { getTotalMemoryBytes: 'number' },
    substitute: { getTotalMemoryBytes: (): number => 0 },
  });
