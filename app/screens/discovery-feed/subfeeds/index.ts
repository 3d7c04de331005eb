export { subfeedContextOf } from './chips';
export { type BandReplacement, chipsBandHeight, SubfeedChipsBand } from './chips-band';
export { type TabSubfeeds, useTabSubfeeds } from './use-tab-subfeeds';
export { useSubfeedChipsVisibility } from './visibility';
