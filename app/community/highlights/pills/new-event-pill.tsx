import { useIntl } from 'react-intl';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { type AnimationEngine, defineMessages, type IconComponent } from '#app/components';
import { PillFace } from './pill-face';
import { Slide } from './slide';

const messages = defineMessages({
  count: {
    id: 'NewEventPill.count',
    defaultMessage: '{count, plural, one {+# new event} other {+# new events}}',
  },
});

interface NewEventPillProps {
  present: boolean;
  mode: AnimationEngine;
  count: number;
  /** The highlight's name, shown with its icon if only one highlight has arrived. */
  name?: string | null;
  Icon?: IconComponent | null;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** Announces the highlights that wait behind the stack's front card. */
export function NewEventPill({ count, name, Icon, style, ...slide }: NewEventPillProps) {
  const { formatMessage } = useIntl();
  return (
    <Slide {...slide} style={[styles.inert, style]}>
      {count === 1 && name ? (
        <PillFace Icon={Icon} text={name} />
      ) : (
        <PillFace text={formatMessage(messages.count, { count })} />
      )}
    </Slide>
  );
}

const styles = StyleSheet.create({ inert: { pointerEvents: 'none' } });
