/*
 * Renders the modal that tells a viewer about a restricted channel. The signed-in user from the
 * page store is compared with the given channel, and the result picks both the default subtitle
 * and whether the violation link appears. The variant only changes the looks: icon, colour and
 * button style. Opening the modal and following the link are both tracked.
 */
import { useEffect } from 'react';
import { endpoints } from '#app/platform';
import { Button, UtilityButton } from '#web/core-ui/buttons';
import {
  ExternalLinkIcon,
  SourceIconNotificationError,
  SourceIconNotificationWarning,
} from '#web/core-ui/icons';
import { LayoutBox, TextElement } from '#web/core-ui/layout';
import { Modal, ModalBody, ModalCloser } from '#web/core-ui/modals';
import { formatMessage, pageTracking, usePageStore } from '#web/platform';

const OWNER = { _: 'EnforcementModal' };

interface EnforcementModalProps {
  /**
   * Either the login or the id is enough to identify the channel; with neither, the modal renders
   * nothing.
   */
  channelLogin?: string;
  channelID?: string;
  /**
   * A given title or subtitle replaces the default text. Only null or undefined falls back, so an
   * empty string shows as empty.
   */
  title?: string;
  subtitle?: string;
  /** How strong the notice looks; "alert" unless it is "warning". */
  variant?: 'warning' | 'alert';
  onClose(): void;
}

/**
 * The owner's text wins even if a login is known. For others, a missing or empty login gives the
 * sentence without a name.
 */
function defaultSubtitle(isOwnChannel: boolean, channelLogin: string | undefined): string {
  if (isOwnChannel)
    return formatMessage('Your channel is restricted for breaking the community guidelines.', OWNER);
  return channelLogin
    ? formatMessage('The channel of {channelLogin} is restricted for now.', { channelLogin }, OWNER)
    : formatMessage('This channel is restricted for now.', OWNER);
}

/** A notice about an enforcement on a channel. Its owner also gets a link to the violation. */
export function EnforcementModal({
  channelLogin,
  channelID,
  title,
  subtitle,
  variant,
  onClose,
}: EnforcementModalProps) {
  const viewer = usePageStore((state) => state.currentUser);
  // The empty dependency list tracks one impression per mount, not one per render. Both hooks must
  // stay above the early return, because React needs the same hooks in the same order on each
  // render.
  useEffect(() => pageTracking.track('enforcement_modal_impression'), []);
  if (!channelID && !channelLogin) return null;

  // Each comparison first requires the channel's own value. Without that, a signed-out viewer and
  // a missing `channelLogin` would compare undefined with undefined, and the viewer would count as
  // the owner.
  const isOwnChannel = Boolean(
    (channelLogin && viewer?.login === channelLogin) || (channelID && viewer?.id === channelID),
  );
  // An omitted variant gives false here and so takes the error icon and the destructive button.
  const isWarning = variant === 'warning';
  const Icon = isWarning ? SourceIconNotificationWarning : SourceIconNotificationError;
  return (
    <Modal size="md" aria-label={formatMessage('Enforcement notice', OWNER)}>
      <ModalBody padding={{ x: 3, top: 3 }}>
        <LayoutBox display="flex" justifyContent="center" margin={{ bottom: 1.5 }}>
          <Icon size={100} fillColor={isWarning ? 'warn' : 'alert'} aria-hidden />
        </LayoutBox>
        <TextElement as="h2" bold fontSize="font-size-2" textAlign="center" margin={{ bottom: 1.5 }}>
          {title ?? formatMessage('Channel restricted', OWNER)}
        </TextElement>
        <TextElement fontSize="font-size-4" textAlign="center">
          {subtitle ?? defaultSubtitle(isOwnChannel, channelLogin)}
        </TextElement>
      </ModalBody>
      <LayoutBox
        display="flex"
        flexDirection="column"
        flexShrink={0}
        gap={1.5}
        padding={{ x: 3, top: 1.5, bottom: 3 }}
      >
        {isOwnChannel && (
          <UtilityButton
            variant={isWarning ? 'warning' : 'destructive'}
            size="large"
            fullWidth
            icon={ExternalLinkIcon}
            linkTo={endpoints().appeals}
            targetBlank
            onClick={() => pageTracking.track('enforcement_modal_interaction', { action: 'view_violation' })}
          >
            {formatMessage('View violation', OWNER)}
          </UtilityButton>
        )}
        <Button variant="secondary" size="large" fullWidth onClick={() => onClose()}>
          {formatMessage('Close', OWNER)}
        </Button>
      </LayoutBox>
      <ModalCloser onClose={onClose} displayInset />
    </Modal>
  );
}
