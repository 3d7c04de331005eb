import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  CoreText,
  DoubleTapShield,
  defineMessages,
  LoadFailure,
  Placeholder,
  spacing,
} from '#app/components';
import { AboutSection, type AboutSectionProps } from './about-section';
import { type ViewerCardBadge, ViewerCardBadgeGallery } from './badge-gallery';
import {
  MessagePreviewBox,
  type MessagePreviewBoxProps,
  MessageQuickActions,
  type MessageQuickActionsProps,
} from './message-preview';
import { ModLogsSection, type ModLogsSectionProps } from './mod-logs-section';
import { type ViewerCardActionsProps, ViewerCardActionsView } from './moderator-actions';
import { OverviewSection, type OverviewSectionProps } from './overview-section';
import { SharedChatSource, type SharedChatSourceTag } from './shared-chat-source';
import { SuspiciousUserBanner, type SuspiciousUserBannerProps } from './suspicious-user-banner';

const LOADING_HEIGHTS = [72, 48, 97];

const messages = defineMessages({
  notFound: { id: 'ViewerCard.notFound', defaultMessage: 'There is nobody by that name.' },
  failed: { id: 'ViewerCard.failed', defaultMessage: "This card didn't load" },
});

const styles = StyleSheet.create({
  card: { gap: spacing.s0200, paddingTop: spacing.s0200 },
  centred: { alignItems: 'center', gap: spacing.s0200, paddingVertical: spacing.s0300 },
  message: { gap: spacing.s0100 },
});

type Part<Props> = Omit<Props, 'testID'>;

export interface ViewerCardProps {
  suspicion: Part<SuspiciousUserBannerProps> | null;
  badges: readonly ViewerCardBadge[];
  /** The user's history with the channel; null while it is unknown. */
  overview: Part<OverviewSectionProps> | null;
  /** The message from which the card was opened; null without one. */
  message:
    | (Part<MessagePreviewBoxProps> &
        Part<MessageQuickActionsProps> & { source: SharedChatSourceTag | null | undefined })
    | null;
  /** The viewer's actions on the user; null when there is no user to act on. */
  actions: Part<ViewerCardActionsProps> | null;
  /** The summary of the mod logs; null for a viewer who may not read them. */
  modLogs: ModLogsSectionProps | null;
  about: Part<AboutSectionProps>;
  isLoading: boolean;
  hasFailed: boolean;
  onRetry(): void;
  testID: string;
}

/** Everything on the card but its header. */
export function ViewerCard(props: ViewerCardProps) {
  const { suspicion, badges, overview, message, actions, about, isLoading, hasFailed, testID } = props;
  const { formatMessage } = useIntl();
  return (
    <View style={styles.card}>
      {suspicion && <SuspiciousUserBanner {...suspicion} testID={testID} />}
      <ViewerCardBadgeGallery badges={badges} />
      {overview && <OverviewSection {...overview} testID={testID} />}
      {isLoading && <Placeholder height={38} />}
      {message && (
        <View style={styles.message}>
          {message.source && <SharedChatSource tag={message.source} testID={testID} />}
          <MessagePreviewBox {...message} testID={testID} />
          <MessageQuickActions {...message} testID={testID} />
        </View>
      )}
      {actions && <ViewerCardActionsView {...actions} testID={testID} />}
      {props.modLogs && <ModLogsSection {...props.modLogs} />}
      {/* Skeletons about as high as the content, so that the card doesn't jump. */}
      {isLoading &&
        LOADING_HEIGHTS.map((height) => <Placeholder key={height} height={height} borderRadius="large" />)}
      {!actions &&
        !isLoading &&
        (hasFailed ? (
          <LoadFailure
            text={formatMessage(messages.failed)}
            onRetry={props.onRetry}
            testID={`${testID}-failed`}
          />
        ) : (
          <View style={styles.centred}>
            <CoreText color="alt">{formatMessage(messages.notFound)}</CoreText>
          </View>
        ))}
      <AboutSection {...about} testID={testID} />
      {/* The warning arrives after the card, and moves all that lies below it. */}
      <DoubleTapShield content={Boolean(suspicion)} />
    </View>
  );
}
