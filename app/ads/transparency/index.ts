export { AD_PILL_COLOR, DsaChip } from './chip';
export {
  buildDsaClickProps,
  buildDsaClientInput,
  type DsaAdInput,
  type DsaClientInput,
  type DsaSponsorshipInput,
  narrowDsaPastActivity,
  resolveDsaAdGeoCode,
  toDsaSelectionSignals,
  toNativeDsaAdId,
  useDsaClientInput,
  useDsaNativePlatform,
} from './inputs';
export { buildSdaDsaClickProps, SdaDsaSheet } from './sda';
export { resolveDsaSlotName } from './slots';
export { buildTheatreDsaAdInput, TheatreAdDSASheet } from './theatre';
export { DsaWizard } from './wizard';
