export { ChallengeSudoWebView, type ChallengeSudoWebViewProps } from './sudo-web-view';
export { clearChallengeCookies, type TokenSwitch, useTokenSwitch } from './token-switch';
