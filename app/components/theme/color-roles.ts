import { chatEventLineColor } from './local-tokens';
import { amber, blue, commonColors, green, ink, orchid, red } from './palette';

const { white } = commonColors;
const shade = (alpha: number) => `rgba(14, 12, 17, ${alpha})`;
const tint = (alpha: number) => `rgba(255, 255, 255, ${alpha})`;

/**
 * Each colour role in the dark, light and overlay themes. Overlay defaults to dark. Overlay surfaces are
 * translucent, but keep white text legible on white video.
 */
export const roleColors = {
  // Surfaces, from the page up
  backgroundBody: [ink.s2, ink.s15, shade(0.72)],
  backgroundBase: [ink.s3, white, shade(0.8)],
  backgroundElevation1: [ink.s4, white, shade(0.76)],
  backgroundElevation2: [ink.s6, ink.s13, shade(0.92)],
  backgroundAlt: [ink.s5, ink.s14, shade(0.84)],
  backgroundAlt2: [ink.s6, ink.s13, shade(0.9)],
  backgroundFloat: [ink.s5, white, shade(0.94)],
  backgroundOverlay: [shade(0.68), shade(0.68)],
  backgroundBrand: [orchid.s2, orchid.s10],
  backgroundInfo: [blue.s2, blue.s10],
  backgroundSuccess: [green.s2, green.s11],
  backgroundWarn: [amber.s2, amber.s10],
  backgroundError: [red.s2, red.s10],
  backgroundLive: [red.s5, red.s5],

  // Selection
  backgroundInteractableActive: [tint(0.1), shade(0.08), shade(0.5)],
  backgroundInteractableSelected: [ink.s15, ink.s4],
  textInteractableSelected: [ink.s2, white],

  // Chat
  backgroundChat: [ink.s2, white, 'rgba(0, 0, 0, 0)'],
  borderFirstTimeChatter: [chatEventLineColor.firstTimeChatterDark, chatEventLineColor.firstTimeChatterLight],
  borderQuote: [ink.s8, ink.s11, tint(0.5)],
  textChatMentioned: [orchid.s1, white],
  backgroundChatMentioned: [orchid.s9, orchid.s4],
  textChatMentioning: [ink.s15, ink.s3],
  backgroundChatMentioning: [ink.s7, ink.s13],

  // Recaps
  backgroundRecapStackOuter: [ink.s5, ink.s13],
  backgroundRecapStackInner: [ink.s7, ink.s12],

  // Text
  textBase: [ink.s15, ink.s3, white],
  textAlt: [ink.s12, ink.s7, ink.s14],
  textAlt2: [ink.s11, ink.s8, ink.s13],
  textInverse: [ink.s2, white],
  textLink: [orchid.s9, orchid.s4, orchid.s10],
  textSuccess: [green.s9, green.s4, green.s10],
  textError: [red.s9, red.s4, red.s10],
  textAlert: [red.s9, red.s4, red.s10],
  textWarn: [amber.s9, amber.s4, amber.s10],
  textInfo: [blue.s9, blue.s4, blue.s10],
  textLive: [red.s9, red.s4, red.s10],
  textOverlay: [white, white],
  textOverlayAlt: [ink.s13, ink.s13],
  textAccessibleGreen: [green.s9, green.s4, green.s10],
  textAccessibleBlue: [blue.s9, blue.s4, blue.s10],

  // Fills of glyphs and marks
  fillBrand: [orchid.s9, orchid.s4],
  fillBrandHover: [orchid.s10, orchid.s3],
  fillAurix: [amber.s10, amber.s5],
  fillSuccess: [green.s8, green.s5, green.s10],
  fillWarn: [amber.s9, amber.s5, amber.s10],
  fillAlert: [red.s8, red.s5, red.s10],
  fillInfo: [blue.s8, blue.s5, blue.s10],
  fillLive: [red.s6, red.s5],

  // Borders
  borderBase: [tint(0.12), shade(0.12), tint(0.2)],
  borderRegion: [tint(0.2), shade(0.2), tint(0.3)],
  borderInput: [ink.s10, ink.s9, ink.s13],
  borderBrand: [orchid.s9, orchid.s4],
  borderErrorDecorative: [red.s8, red.s5],
  borderInfoDecorative: [blue.s8, blue.s5],
  borderSuccessDecorative: [green.s8, green.s5],
  borderWarnDecorative: [amber.s9, amber.s8],

  // Toggle
  borderToggle: [ink.s9, ink.s9, ink.s12],
  backgroundToggleHandle: [white, white, ink.s2],
  backgroundToggleHandleChecked: [orchid.s1, white],

  // Spinner
  borderSpinner: [tint(0.16), shade(0.12), tint(0.24)],
  borderSpinnerFill: [orchid.s9, orchid.s4, white],

  // Progress
  backgroundProgress: [tint(0.16), shade(0.12)],
  backgroundProgressStatus: [orchid.s9, orchid.s4, orchid.s10],
  backgroundProgressStatusCaution: [amber.s9, amber.s5, amber.s10],
  backgroundProgressStatusError: [red.s8, red.s5, red.s10],
  backgroundProgressStatusSuccess: [green.s8, green.s5, green.s10],

  // Buttons
  backgroundButtonIconPrimary: [ink.s6, ink.s13, shade(0.68)],
  backgroundButtonIconPrimaryPressed: [ink.s7, ink.s12, shade(0.88)],
  backgroundButtonSecondary: [ink.s7, ink.s13, shade(0.68)],
  backgroundButtonSuccess: [green.s8, green.s5],
  backgroundButtonSuccessPressed: [green.s9, green.s4],
  backgroundButtonDestructive: [red.s5, red.s5],
  backgroundButtonDestructivePressed: [red.s4, red.s4],
  backgroundButtonInfo: [blue.s9, blue.s4],
  backgroundButtonInfoPressed: [blue.s10, blue.s2],
  backgroundButtonWarn: [amber.s9, amber.s4],
  backgroundButtonWarnPressed: [amber.s10, amber.s2],
  backgroundButtonError: [red.s9, red.s5],
  backgroundButtonErrorPressed: [red.s10, red.s4],
  backgroundButtonDisabled: [ink.s5, ink.s14, shade(0.5)],
  textButtonOnSuccess: [green.s1, white],
  textButtonOnDestructive: [white, white],
  textButtonOnInfo: [blue.s1, white],
  textButtonOnWarn: [amber.s1, white],
  textButtonOnError: [red.s1, white],
  textButtonDisabled: [ink.s9, ink.s10, ink.s11],
  buttonPrimaryTextColor: [orchid.s1, white],

  // Segmented button
  backgroundSegmentedButton: [ink.s4, ink.s14, shade(0.68)],
  borderSegmentedButton: [ink.s7, ink.s12, tint(0.2)],
  backgroundSegmentedButtonOptionSelected: [ink.s15, ink.s4],
  textSegmentedButtonSelected: [ink.s2, white],

  // Pills
  backgroundPill: [ink.s7, ink.s8],
  backgroundPillNotification: [red.s5, red.s5],
  backgroundPillSubtle: [ink.s6, ink.s13],
  backgroundPillNew: [orchid.s3, orchid.s10],
  textPill: [white, ink.s2],

  // Snackbars
  backgroundSnackbarInfo: [ink.s14, ink.s4],
  backgroundSnackbarSuccess: [green.s11, green.s2],
  backgroundSnackbarWarn: [amber.s11, amber.s2],
  backgroundSnackbarError: [red.s11, red.s2],
  textSnackbarInfo: [ink.s2, ink.s15],
  textSnackbarSuccess: [green.s1, green.s11],
  textSnackbarWarn: [amber.s1, amber.s11],
  textSnackbarError: [red.s1, red.s11],

  // Tags
  backgroundTag: [ink.s6, ink.s13, shade(0.68)],
  textTag: [ink.s14, ink.s4, white],
  backgroundTagActive: [orchid.s9, orchid.s4],
  backgroundTagUnselected: [ink.s4, ink.s14, shade(0.68)],
  borderTag: [ink.s9, ink.s9, ink.s13],

  // Check box
  backgroundInputCheckboxChecked: [orchid.s9, orchid.s4],
  borderInputCheckbox: [ink.s10, ink.s9, ink.s13],

  // Tooltip
  backgroundTooltip: [ink.s14, ink.s4],
  textTooltip: [ink.s2, white],
} as const satisfies Record<string, readonly [dark: string, light: string, overlay?: string]>;
