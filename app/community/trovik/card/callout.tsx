import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import Animated from 'react-native-reanimated';
import { CoreText, defineMessages } from '#app/components';
import { useReduceMotion } from '#app/platform';
import { TROVIK_CALLOUT_FADE_MS, type TrovikCalloutEntry, type TrovikCalloutPhase } from '../model';
import { useFadeStyle } from './fade';
import { INK } from './metrics';

const messages = defineMessages({
  cta: { id: 'TrovikCallout.cta', defaultMessage: 'Sub, gift or cheer to take a swing!' },
  rally: { id: 'TrovikCallout.rally', defaultMessage: 'Break it together and everyone wins!' },
  SWING: { id: 'TrovikCallout.swing', defaultMessage: '<name>{displayName}</name> took a swing' },
  WHACK: { id: 'TrovikCallout.whack', defaultMessage: '<name>{displayName}</name> gave it a whack!' },
  SLAM: { id: 'TrovikCallout.slam', defaultMessage: '<name>{displayName}</name> slammed it!' },
  SMASH: { id: 'TrovikCallout.smash', defaultMessage: '<name>{displayName}</name> SMASHED it!' },
});

/** Renders a message's `<name>` tag. */
export const boldName = (name: ReactNode) => (
  <CoreText key="name" bold>
    {name}
  </CoreText>
);

export function TrovikCallout({ entry, phase }: { entry: TrovikCalloutEntry; phase: TrovikCalloutPhase }) {
  const { formatMessage } = useIntl();
  const fade = useFadeStyle(phase === 'shown', TROVIK_CALLOUT_FADE_MS, useReduceMotion());
  return (
    <Animated.View style={fade}>
      <CoreText
        colorOverride={INK}
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.8}
        testID="highlight-trovik-callout"
      >
        {entry.kind === 'hit'
          ? formatMessage(messages[entry.tier], { displayName: entry.displayName, name: boldName })
          : formatMessage(messages[entry.copy])}
      </CoreText>
    </Animated.View>
  );
}
