import {
  corvaleFtueCardSeenSetting,
  corvaleFtueChatHeightMarkSeenSetting,
  corvaleFtueRotateMarkSeenSetting,
  corvaleFtueSwitchToClassicMarkSeenSetting,
  writeNativeSetting,
} from '#app/settings';
import { resetCorvaleFtueMarkSession } from './mark-store';

/** Shows the first-run card and the coach marks again. For the developer tools. */
export function resetCorvaleFtue(): void {
  writeNativeSetting(corvaleFtueCardSeenSetting, false);
  writeNativeSetting(corvaleFtueChatHeightMarkSeenSetting, false);
  writeNativeSetting(corvaleFtueSwitchToClassicMarkSeenSetting, false);
  writeNativeSetting(corvaleFtueRotateMarkSeenSetting, false);
  resetCorvaleFtueMarkSession();
}
