import { bindHostModule } from './binding';

/** The device's memory; 0 if unknown. */
export const bindHostDeviceInfo = () =>
  bindHostModule({
    name: 'VexoraDeviceInfo',
    methods: { getTotalMemoryBytes: 'number' },
    substitute: { getTotalMemoryBytes: (): number => 0 },
  });
