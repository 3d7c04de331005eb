import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { defineMessages, useTheme } from '#app/components';
import { type LottieDocument, LottieView } from '#app/components/lottie';
import { useAsyncOnce } from '#app/platform';
import type { ZelvanePayload } from '../../kernel';
import { loadCoinAnimation } from '../art';
import { ZELVANE_BANNER_HEIGHT_PX } from '../pieces';
import { celebrationMessages } from '../texts';
import { Beats, HEADLINE_MS, Headline, Statement } from './beats';

const messages = defineMessages({
  discount: { id: 'ZelvaneTreasure.discount', defaultMessage: '{discount}% OFF Gift Subs!' },
  until: { id: 'ZelvaneTreasure.until', defaultMessage: 'Until this train ends' },
});

export function ZelvaneTreasurePanel({ payload }: { payload: ZelvanePayload }) {
  const { formatMessage } = useIntl();
  const { appearance } = useTheme();
  const coins = useAsyncOnce<LottieDocument | null>(() => loadCoinAnimation(appearance), null, appearance);
  const discount = payload.expanded?.treasure?.discountPercentage ?? 0;
  const offer = (
    <View style={styles.stage}>
      {coins && (
        <LottieView source={coins} resizeMode="cover" style={styles.coins} testID="highlight-zelvane-coins" />
      )}
      <Statement
        text={formatMessage(messages.discount, { discount })}
        caption={formatMessage(messages.until)}
      />
    </View>
  );
  return (
    <Beats
      testID="highlight-zelvane-treasure"
      beats={[
        [
          HEADLINE_MS,
          <Headline key="news" payload={payload} text={formatMessage(celebrationMessages.treasure)} />,
        ],
        [10_000, offer],
      ]}
    />
  );
}

const styles = StyleSheet.create({
  stage: { justifyContent: 'center' },
  coins: { position: 'absolute', start: 0, end: 0, height: ZELVANE_BANNER_HEIGHT_PX },
});
