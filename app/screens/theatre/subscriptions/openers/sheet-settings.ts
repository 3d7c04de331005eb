import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';
import type { SupportMode } from '#app/theatre-session';

export const SUPPORT_SHEET_PORTRAIT_DETENT = 70;
export const SUPPORT_SHEET_LANDSCAPE_DETENT = 90;

const messages = defineMessages({
  gift: { id: 'AuqBTx', defaultMessage: 'Gift a Sub' },
  subscribe: { id: 'Ituf5n', defaultMessage: 'Subscribe' },
});

export const supportModeLabel = (intl: IntlShape, mode: SupportMode): string =>
  intl.formatMessage(mode === 'gift' ? messages.gift : messages.subscribe);

export const supportSheetDetent = (isPortrait: boolean): number =>
  isPortrait ? SUPPORT_SHEET_PORTRAIT_DETENT : SUPPORT_SHEET_LANDSCAPE_DETENT;
