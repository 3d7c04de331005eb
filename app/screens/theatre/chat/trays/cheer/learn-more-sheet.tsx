/*
 * Renders a bottom sheet that explains cheering in titled cards, where a card can end in a row of
 * images. The copy and the image paths sit in constant tables built at module load; the component
 * maps over them, formats each message for the current locale and puts the static asset host in
 * front of each path while rendering. It holds no state: whoever hosts the sheet decides whether
 * it is visible, and the close button and the sheet itself report through the same onClose.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  BottomSheet,
  CoreImage,
  CoreText,
  createThemeStyles,
  defineMessages,
  type HostedSheetProps,
  radii,
  SIDE_IN_LANDSCAPE,
  spacing,
  useTheme,
} from '#app/components';
import { endpoints } from '#app/platform';

const messages = defineMessages({
  title: { id: 'ZibsLearnMore.title', defaultMessage: 'About cheering' },
  cheerHeading: { id: 'ZibsLearnMore.cheerHeading', defaultMessage: 'Cheer with Zibs' },
  cheer: {
    id: 'ZibsLearnMore.cheer',
    defaultMessage:
      'A cheer is a chat message that supports the streamer with Zibs. Pick a cheermote, or type its name and an amount, such as Cheer100. Larger amounts get livelier art.',
  },
  partnerHeading: { id: 'ZibsLearnMore.partnerHeading', defaultMessage: "A channel's own cheermotes" },
  partner: {
    id: 'ZibsLearnMore.partner',
    defaultMessage:
      'Partners can add a cheermote of their own. You find it in their channel, beside the others.',
  },
  badgeHeading: { id: 'ZibsLearnMore.badgeHeading', defaultMessage: 'Earn badges' },
  badge: {
    id: 'ZibsLearnMore.badge',
    defaultMessage:
      "Every Zib you cheer in a channel counts towards a chat badge there, and towards the channel's leaderboard.",
  },
});

/**
 * One prefix gives both the asset path and the test id: spark becomes
 * /actions/spark/dark/static/100/2.png and zibs-learn-more-cheermote-spark. The path names the
 * dark, static art in either theme, so these images do not follow the viewer's appearance.
 */
const CHEERMOTES = ['cheer', 'hooray', 'spark', 'sprout'].map((prefix) => ({
  path: `/actions/${prefix}/dark/static/100/2.png`,
  testID: `zibs-learn-more-cheermote-${prefix}`,
}));

/**
 * The number is part of the asset's file name, so 3 asks for partner-cheermote-3.png. The render
 * uses the path as the React key, so paths within one row must differ.
 */
const PARTNERS = [1, 2, 3, 4].map((number) => ({
  path: `/dravenne-static-assets/partner-cheermote-${number}.png`,
  testID: `zibs-learn-more-partner-partner-cheermote-${number}.png`,
}));

/**
 * Cards appear in this order. The badge entry has no images, and the render then leaves the whole
 * image row out. The heading's message id is the React key, so a heading can be used for one
 * section only.
 */
const SECTIONS = [
  { heading: messages.cheerHeading, text: messages.cheer, images: CHEERMOTES },
  { heading: messages.partnerHeading, text: messages.partner, images: PARTNERS },
  { heading: messages.badgeHeading, text: messages.badge },
];

const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    body: { gap: spacing.s0150, paddingBottom: spacing.s0100 },
    card: {
      gap: spacing.s0100,
      padding: spacing.s0200,
      borderWidth: 1,
      borderColor: colors.borderBase,
      borderRadius: radii.large,
    },
    images: { flexDirection: 'row', justifyContent: 'space-around' },
    image: { width: 56, height: 56 },
  }),
);

export function ZibsLearnMoreSheet({ visible, onClose }: HostedSheetProps) {
  const { formatMessage } = useIntl();
  const styles = stylesOf(useTheme());
  return (
    <BottomSheet
      {...SIDE_IN_LANDSCAPE}
      visible={visible}
      onClose={onClose}
      initialDetent={65}
      scrollable
      title={formatMessage(messages.title)}
      titleAlignment="center"
      headerActionsEnd={<BottomSheet.HeaderCloseAction onPress={onClose} testID="zibs-learn-more-close" />}
      testID="zibs-learn-more"
    >
      <View style={styles.body}>
        {SECTIONS.map(({ heading, text, images }) => (
          <View key={heading.id} style={styles.card}>
            <CoreText bold accessibilityRole="header">
              {formatMessage(heading)}
            </CoreText>
            <CoreText color="alt-2">{formatMessage(text)}</CoreText>
            {images && (
              <View style={styles.images}>
                {images.map(({ path, testID }) => (
                  <CoreImage
                    key={path}
                    src={endpoints().staticAssets + path}
                    alt=""
                    resizeMode="contain"
                    style={styles.image}
                    testID={testID}
                  />
                ))}
              </View>
            )}
          </View>
        ))}
      </View>
    </BottomSheet>
  );
}
