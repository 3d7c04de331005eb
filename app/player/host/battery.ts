import { bindHostModule } from '#app/host';

const battery = bindHostModule({
  name: 'VexoraBattery',
  methods: ['getPowerState'],
  substitute: { getPowerState: (): unknown => null },
});

export const getVexoraBattery = () => battery;
