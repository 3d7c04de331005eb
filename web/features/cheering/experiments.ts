import type { ValueOf } from '#web/core-ui/theme';
import { pageExperiments } from '#web/platform';

export const CheeringExperiment = {
  CandleShop: 'candle_shop',
  CandleShopM2: 'candle_shop_m2',
  MpuPortals: 'mpu_portals',
} as const;
export type CheeringExperiment = ValueOf<typeof CheeringExperiment>;

export const CheeringExperimentGroup = {
  Control: 'control',
  Treatment: 'treatment',
  Treatment1: 'treatment_1',
  Treatment2: 'treatment_2',
  TreatmentWithPopular: 'treatment_with_popular',
} as const;
export type CheeringExperimentGroup = ValueOf<typeof CheeringExperimentGroup>;

export const isProjectPixieOneEnabled = (): boolean => pageExperiments.getBoolean('project_pixie_one', false);
