import { useIntl } from 'react-intl';
import type { ActiveStrike } from '../gate';
import { type ChatModeTrayEntry, isConsequenceTrayKind } from '../select-tray';
import { strikeTitles } from '../strike-titles';
import { chatModeTrayCopy, type TrayCopyContext } from '../tray-copy';

interface HintOptions {
  /** Whether the field names the restriction, in place of the banner. A consequence always gets the banner. */
  inComposer: boolean;
  /** Whether the field is too narrow for the whole ban text. */
  shortBan: boolean;
}

/** Splits what restricts the viewer between the field's placeholder and the banner. */
export function useComposerHint(
  strike: ActiveStrike['type'] | undefined,
  { inComposer, shortBan }: HintOptions,
  tray: ChatModeTrayEntry | null,
  context: TrayCopyContext,
): { placeholder: string | null; banner: ChatModeTrayEntry | null } {
  const intl = useIntl();
  const composerTray = inComposer && tray && !isConsequenceTrayKind(tray.kind) ? tray : null;
  const banner = composerTray ? null : tray;
  if (strike) {
    const title = strikeTitles[strike === 'ban' && shortBan ? 'shortBan' : strike];
    return { placeholder: intl.formatMessage(title), banner };
  }
  return { placeholder: composerTray && chatModeTrayCopy(intl, composerTray.kind, context).title, banner };
}
