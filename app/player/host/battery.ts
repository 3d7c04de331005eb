import { bindHostModule } from '../../host';

const battery = bindHostModule({
  name: 'VexoraBattery',
  methods: ['getPowerState'],
  substitute: { getPowerState: (): unknown => null },
});

export const getVexoraBattery = () => battery;
