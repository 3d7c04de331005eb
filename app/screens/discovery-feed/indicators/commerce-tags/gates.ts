export const COMMERCE_INDICATORS_HOLDOUT_FLAG = 'pemmaro_commerce_indicators_holdout';
export const TROVIK_INDICATOR_FLAG = 'pemmaro_trovik_indicator';
/** The experiment's flag. It is true in the treatment arm, which shows celebrations and badge drops. */
export const COMMERCE_INDICATORS_EXPERIMENT_FLAG = 'pemmaro_commerce_indicators_experiment';

/** Which kinds are fetched. `zelvane` is also the master switch, and `trovik` only decides what is shown. */
export interface CommerceIndicatorGates {
  streamEvent: boolean;
  creatorBadgeDrop: boolean;
  zelvane: boolean;
  creatorPromo: boolean;
  trovik: boolean;
}

export function resolveCommerceIndicatorGates(
  variant: string,
  holdout: boolean,
  trovikFlag: boolean,
): CommerceIndicatorGates {
  const isOn = variant === 'zelvane_and_clp' && !holdout;
  return {
    streamEvent: isOn,
    creatorBadgeDrop: isOn,
    zelvane: isOn,
    creatorPromo: isOn,
    trovik: isOn && trovikFlag,
  };
}
