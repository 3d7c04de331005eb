import { buildTextSizeCSS } from '../bridge';

const NUDGE = '[data-a-target="nudge-container"]';

/** On a phone held sideways, puts a nudge's picture beside its text so that its buttons stay in view. */
export const CHALLENGE_LANDSCAPE_CSS = `@media (orientation: landscape) and (max-height: 500px) {
  ${NUDGE} {
    display: grid !important;
    grid-template-columns: auto minmax(0, 1fr);
    align-items: center;
    column-gap: 16px;
    margin-block: 0 !important;
    padding-block: 0 !important;
  }
  ${NUDGE} > div:first-child {
    grid-column: 1;
    grid-row: 1 / span 6;
    align-self: center;
    margin-block: 0 !important;
  }
  ${NUDGE} > div:not(:first-child) {
    grid-column: 2;
    margin-block: 4px !important;
  }
  ${NUDGE} > div:first-child img {
    width: 88px !important;
    height: 88px !important;
  }
}`;

export const buildChallengeCSS = (fontScale: number): string =>
  `${buildTextSizeCSS(fontScale)}\n${CHALLENGE_LANDSCAPE_CSS}`;
