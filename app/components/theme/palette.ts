/**
 * The colours that everything is mixed from. Steps go from dark to light and are even to the eye; the same step of
 * two hues is equally bright. Ink carries a trace of orchid, so that greys and accent belong together.
 */
export const ink = {
  s1: '#09070c',
  s2: '#0e0c11',
  s3: '#151218',
  s4: '#1c191f',
  s5: '#242128',
  s6: '#2f2c33',
  s7: '#3e3c42',
  s8: '#57545b',
  s9: '#76737a',
  s10: '#949098',
  s11: '#aca9b1',
  s12: '#c6c2ca',
  s13: '#dcd9e1',
  s14: '#ebe8f0',
  s15: '#f5f2fa',
} as const;

export const orchid = {
  s1: '#340041',
  s2: '#510164',
  s3: '#700089',
  s4: '#8514a1',
  s5: '#9b33b8',
  s6: '#ab44c8',
  s7: '#c25be0',
  s8: '#d972f8',
  s9: '#e89bff',
  s10: '#f0c0fe',
  s11: '#f7deff',
} as const;

export const red = {
  s1: '#42000d',
  s2: '#640018',
  s4: '#a6012e',
  s5: '#c1133a',
  s6: '#d7314b',
  s8: '#fe707a',
  s9: '#ff9fa2',
  s10: '#fec3c3',
  s11: '#fedfdf',
} as const;

export const amber = {
  s1: '#2d1b00',
  s2: '#462d02',
  s4: '#774f02',
  s5: '#8d5e05',
  s8: '#da950b',
  s9: '#f5ae39',
  s10: '#ffca80',
  s11: '#fee3bf',
} as const;

export const green = {
  s1: '#002715',
  s2: '#013e24',
  s4: '#056940',
  s5: '#067d4d',
  s8: '#37c080',
  s9: '#58da98',
  s10: '#71f2ae',
  s11: '#c3fbd9',
} as const;

export const blue = {
  s1: '#00203e',
  s2: '#01345e',
  s4: '#005a9d',
  s5: '#036bb9',
  s8: '#52a9fe',
  s9: '#89c3fe',
  s10: '#b4d8ff',
  s11: '#d7eafe',
} as const;

/** Fixed colours that no theme changes. */
export const commonColors = {
  white: '#ffffff',
  black: '#000000',
  opacBlack7: 'rgba(0, 0, 0, 0.6)',
  opacBlack8: 'rgba(0, 0, 0, 0.72)',
  opacBlack10: 'rgba(0, 0, 0, 0.88)',
  opacWhite2: 'rgba(255, 255, 255, 0.1)',
  opacWhite5: 'rgba(255, 255, 255, 0.2)',
  opacWhite8: 'rgba(255, 255, 255, 0.28)',
  hintedGrey1: ink.s2,
  hintedGrey2: ink.s4,
  hintedGrey4: ink.s6,
  hintedGrey6: ink.s7,
  hintedGrey7: ink.s8,
  hintedGrey9: ink.s11,
  green7: green.s4,
  green8: green.s5,
  green10: green.s8,
  orange12: '#FFB31A',
} as const;

/** The brand purple: white text can stand on the first two. */
export const vexoraPurple = {
  purple7: orchid.s5,
  purple8: orchid.s6,
  purple9: orchid.s7,
  purple10: orchid.s8,
} as const;

export const brandAccents = {
  pylon: '#ff8a5c',
  grass: green.s8,
  widow: '#c1254f',
  tangy: '#ffb13d',
  cuddle: '#ff8fc4',
  vexoraPurple: orchid.s7,
} as const;

/** The background colours of avatars without an image. Each has enough contrast for white text. */
export const AVATAR_COLORS = [orchid.s5, blue.s5, green.s5, amber.s5] as const;
