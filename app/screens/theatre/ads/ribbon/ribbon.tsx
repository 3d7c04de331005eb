import { useIntl } from 'react-intl';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import Svg, { Circle, Path } from 'react-native-svg';
import type { ChannelSkin } from '#app/ads/sponsorships';
import { DsaChip } from '#app/ads/transparency';
import { CoreText, commonColors, defineMessages, RemoteImage, radii, spacing } from '#app/components';
import { RIBBON_HEIGHT } from './placement';
import type { RibbonView } from './store';

const messages = defineMessages({
  sponsor: { id: 'ChannelSkinsRibbon.sponsor', defaultMessage: 'Sponsored by {brand}' },
});

const LOGO_SIZE = 32;
const ART_WIDTH = 160;

const Waves = () => (
  <Svg
    width={ART_WIDTH}
    height="100%"
    viewBox="0 0 160 48"
    preserveAspectRatio="xMaxYMid slice"
    style={styles.art}
    aria-hidden
  >
    <Path d="M0 48C44 48 52 10 96 12s44-8 64-12v48z" fill={commonColors.white} opacity={0.08} />
    <Path d="M48 48c30 0 36-22 66-20s32-6 46-12v32z" fill={commonColors.white} opacity={0.1} />
    <Circle cx={62} cy={10} r={3} fill={commonColors.white} opacity={0.2} />
  </Svg>
);

export function Ribbon({
  skin,
  isStrip,
  onPress,
  onPressDSA,
}: RibbonView & { skin: ChannelSkin; isStrip: boolean }) {
  const { formatMessage } = useIntl();
  const insets = useSafeAreaInsets();
  return (
    <View
      style={[
        styles.ribbon,
        { backgroundColor: skin.backgroundColor ?? commonColors.black },
        isStrip && { paddingLeft: insets.left, paddingRight: insets.right },
      ]}
      testID="channel-skins-ribbon"
    >
      {/* Darkens the sponsor's colour, so that white text reads on it. */}
      <View style={styles.shade} />
      <Waves />
      <Pressable
        role="link"
        disabled={!skin.clickURL}
        onPress={onPress}
        style={styles.link}
        testID="channel-skins-link"
      >
        {!!skin.logoURL && <RemoteImage source={{ uri: skin.logoURL }} style={styles.logo} aria-hidden />}
        <View style={styles.texts}>
          <CoreText type="caption" color="overlay" numberOfLines={1}>
            {formatMessage(messages.sponsor, { brand: skin.tracking.brandName })}
          </CoreText>
          <CoreText bold color="overlay" numberOfLines={1}>
            {skin.headline}
          </CoreText>
        </View>
      </Pressable>
      {skin.disclosure && (
        <View style={styles.chip}>
          <DsaChip compact onPress={onPressDSA} testID="channel-skins-dsa-chip" />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  ribbon: { flexDirection: 'row', alignItems: 'center', minHeight: RIBBON_HEIGHT, overflow: 'hidden' },
  shade: { ...StyleSheet.absoluteFill, backgroundColor: commonColors.black, opacity: 0.4 },
  art: { position: 'absolute', top: 0, right: 0 },
  link: {
    flex: 1,
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s0100,
    paddingHorizontal: spacing.s0150,
  },
  logo: { width: LOGO_SIZE, height: LOGO_SIZE, borderRadius: radii.medium },
  texts: { flex: 1 },
  chip: { paddingEnd: spacing.s0150 },
});
