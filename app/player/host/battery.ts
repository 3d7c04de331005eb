import { bindHostModule } from '#app/host';

const battery = bindHostModule({
  name: 'VexoraBattery',
  methods: { getPowerState: 'unknown' },
  substitute: { getPowerState: (): unknown => null },
});

export const getVexoraBattery = () => battery;
