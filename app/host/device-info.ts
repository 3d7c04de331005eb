import { bindHostModule } from './binding';

/** Binds the host's information about the device. Its memory is 0 without the module. */
export const bindHostDeviceInfo = () =>
  bindHostModule({
    name: 'VexoraDeviceInfo',
    methods: ['getTotalMemoryBytes'],
    substitute: { getTotalMemoryBytes: (): number => 0 },
  });
