import type { Service } from '../../../../service';
import { ask } from './remote';

/** The service that run.ts has started for this phone. */
export const startService = async (): Promise<Pick<Service, 'origin' | 'control' | 'close'>> => ({
  origin: '',
  control: (name, input = {}) => ask('control', name, input),
  close: async () => {},
});
