/*
 * A flat table of hex strings, with a type of the same name that is the union of those strings.
 * `as const` keeps each string literal, so a prop of that type accepts the listed colours and no
 * other string. The groups serve the reader only: nothing in the code tells a grey from a brand
 * colour, and the numbered scales run from dark to light.
 */
import type { ValueOf } from './types';

/** Literal colours that no theme changes. Use a colour token wherever one fits. */
export const ColorPalette = {
  // Basic colours
  White: '#FFFFFF',
  Black: '#000000',
  Red: '#E91916',
  Orange: '#E91916',
  Yellow: '#FFBF00',
  Green: '#00C7AC',
  Blue: '#1F69FF',
  AurixBlue: '#2B8FE0',
  VexoraPurple: '#9147FF',

  // Outside services
  Twitter: '#000000',
  Facebook: '#1B74E8',
  FacebookLegacy: '#3D5A99',
  Reddit: '#FA4A12',
  Snapchat: '#FCF312',
  Instagram: '#D9336F',
  Youtube: '#F01A24',
  Paypal: '#12358A',
  Vk: '#1479F5',

  // Purples, from dark to light
  Purple1: '#040109',
  Purple2: '#160A28',
  Purple3: '#271246',
  Purple4: '#391B65',
  Purple5: '#4A2484',
  Purple6: '#5C2DA3',
  Purple7: '#6E36C2',
  Purple8: '#7F3EE0',
  Purple9: '#9147FF',
  Purple10: '#A365FF',
  Purple11: '#B583FF',
  Purple12: '#C6A0FF',
  Purple13: '#D8BEFF',
  Purple14: '#EADCFF',
  Purple15: '#FCFAFF',

  // Greys, from dark to light
  HintedGrey1: '#0E0E10',
  HintedGrey2: '#1F1F21',
  HintedGrey3: '#2F2F31',
  HintedGrey4: '#404042',
  HintedGrey5: '#515152',
  HintedGrey6: '#616163',
  HintedGrey7: '#727273',
  HintedGrey8: '#828284',
  HintedGrey9: '#939395',
  HintedGrey10: '#A4A4A5',
  HintedGrey11: '#B4B4B6',
  HintedGrey12: '#C5C5C6',
  HintedGrey13: '#D6D6D7',
  HintedGrey14: '#E6E6E7',
  HintedGrey15: '#F7F7F8',

  // Muted brand colours
  BrandMutedIce: '#E8F1FB',
  BrandMutedCupcake: '#F8C4E4',
  BrandMutedMint: '#B4EFD8',
  BrandMutedSky: '#A8D4F7',
  BrandMutedBlush: '#F9CFC6',
  BrandMutedCanary: '#F8EFA6',
  BrandMutedSmoke: '#CFCBD8',
  BrandMutedLavender: '#C3B2F2',
  BrandMutedMustard: '#FFBF00',
  BrandMutedEmerald: '#00C7AC',
  BrandMutedCoral: '#F7806E',
  BrandMutedOcean: '#4A9FD4',

  // Accent brand colours
  BrandAccentGrape: '#7A2BC9',
  BrandAccentDragonfruit: '#F23D9C',
  BrandAccentCarrot: '#F97C1F',
  BrandAccentSun: '#FCD923',
  BrandAccentLime: '#A6E22A',
  BrandAccentTurquoise: '#22D3D0',
  BrandAccentEggplant: '#4B1A66',
  BrandAccentWine: '#8C1842',
  BrandAccentSlime: '#4FDB4A',
  BrandAccentSeafoam: '#6FE8BE',
  BrandAccentCherry: '#D9163F',
  BrandAccentMarine: '#1F69FF',
} as const;
/**
 * Made of values, not names, so two names with one value are the same member: `Blue` and
 * `BrandAccentMarine` are both `#1F69FF` and can't be told apart once passed on. The match is
 * exact text, so `'#ffffff'` in lower case is a type error where `White` is fine.
 */
export type ColorPalette = ValueOf<typeof ColorPalette>;
