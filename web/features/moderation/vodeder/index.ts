export { CustomLevelIndicator } from './custom-level-indicator';
export { InfoTooltipButton } from './info-tooltip-button';
export { VodeDerLevelMeter } from './level-meter';
export { RangeWithNotches } from './range-with-notches';
