import { bindHostModule } from '#app/host';

export interface PowerState {
  thermalState?: 'nominal' | 'fair' | 'serious' | 'critical' | 'unknown';
  lowPowerMode?: boolean;
  batteryPercent?: number;
}

/** The device's battery and temperature, for the player's analytics. */
const battery = bindHostModule({
  name: 'VexoraBattery',
  methods: { getPowerState: 'unknown' },
  substitute: { getPowerState: (): PowerState | null => null },
});

export const getVexoraBattery = () => battery;
