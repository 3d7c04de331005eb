import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';
import {
  BottomSheet,
  Button,
  brandAccents,
  CoreText,
  defineMessages,
  radii,
  SIDE_IN_LANDSCAPE,
  useDeferUntilClosed,
  useSvgId,
} from '#app/components';
import { type PlatformFlags, useLateBoundFlag } from '#app/platform';
import { useObstructCards } from '../../card-kit';
import { RecapsShelfCard } from '../card';
import type { RecapItem } from '../data';
import { useRecapsPostStreamPromo } from './use-promo';

const RECAPS_POST_STREAM_PROMO_FLAG = 'pemmaro-recaps-post-stream-promo';

const messages = defineMessages({
  title: { id: 'RecapsPromo.title', defaultMessage: 'Your recap is ready' },
  body: {
    id: 'RecapsPromo.body',
    defaultMessage: 'We gathered clips from your last stream. Choose the ones that your followers see.',
  },
  edit: { id: 'RecapsPromo.edit', defaultMessage: 'Edit recap' },
  later: { id: 'RecapsPromo.later', defaultMessage: 'Not now' },
});

const readIsOn = (flags: PlatformFlags) => flags.getString(RECAPS_POST_STREAM_PROMO_FLAG, 'off') === 'on';

function PromoGradient() {
  const id = useSvgId('recapPromoGradient');
  return (
    <View aria-hidden style={StyleSheet.absoluteFill}>
      <Svg width="100%" height="100%" viewBox="0 0 1 100" preserveAspectRatio="none">
        <Defs>
          <LinearGradient id={id} x1="0" y1="0" x2="0" y2="1">
            <Stop offset={0} stopColor={brandAccents.pylon} />
            <Stop offset={1} stopColor={brandAccents.widow} />
          </LinearGradient>
        </Defs>
        <Rect width={1} height={100} fill={`url(#${id})`} />
      </Svg>
    </View>
  );
}

interface PromoProps {
  recap: RecapItem;
  now: number;
  onEdit(): void;
}

function RecapsPostStreamPromo({
  visible,
  recap,
  now,
  onDismiss,
  onEdit,
}: PromoProps & { visible: boolean; onDismiss(engaged: boolean): void }) {
  const { formatMessage } = useIntl();
  const { deferUntilClosed, onClosed } = useDeferUntilClosed({
    show: visible,
    onClose: () => onDismiss(true),
  });
  useObstructCards(visible);
  const close = () => onDismiss(false);
  const edit = () => deferUntilClosed(onEdit);
  return (
    <BottomSheet
      {...SIDE_IN_LANDSCAPE}
      visible={visible}
      title={formatMessage(messages.title)}
      onClose={close}
      onClosed={onClosed}
      testID="recaps-promo"
    >
      <View style={styles.body}>
        <View style={styles.art}>
          <PromoGradient />
          <RecapsShelfCard item={recap} nowMs={now} onPress={edit} testID="recaps-promo-recap" />
        </View>
        <CoreText color="alt" textAlign="center">
          {formatMessage(messages.body)}
        </CoreText>
        <Button size="large" fullWidth onPress={edit}>
          {formatMessage(messages.edit)}
        </Button>
        <Button size="large" variant="secondary" fullWidth onPress={close}>
          {formatMessage(messages.later)}
        </Button>
      </View>
    </BottomSheet>
  );
}

/** Invites a creator to edit the recap of their last stream. */
export function RecapsPostStreamPromoGate({
  canOpen,
  onVisibleChange,
  ...props
}: PromoProps & { canOpen: boolean; onVisibleChange(visible: boolean): void }) {
  const isOn = useLateBoundFlag(readIsOn, false);
  const { visible, dismiss } = useRecapsPostStreamPromo({
    recapId: props.recap.recapId,
    canShow: canOpen && isOn,
  });
  useEffect(() => {
    onVisibleChange(visible);
    return () => onVisibleChange(false);
  }, [visible, onVisibleChange]);
  return isOn || visible ? <RecapsPostStreamPromo {...props} visible={visible} onDismiss={dismiss} /> : null;
}

const styles = StyleSheet.create({
  body: { gap: 12, paddingBottom: 16 },
  art: { alignItems: 'center', paddingVertical: 16, borderRadius: radii.large, overflow: 'hidden' },
});
