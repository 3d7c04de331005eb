import type { ShoutoutEvent } from '#app/pubsub';
import { resolveAvatarURL } from '../../kernel';

export interface ShoutoutHighlightPayload
  extends Omit<ShoutoutEvent, 'targetProfileImageURLTemplate' | 'targetPrimaryColorHex'> {
  targetProfileImageURL: string;
}

export const shoutoutEventToHighlightPayload = ({
  targetProfileImageURLTemplate,
  targetPrimaryColorHex: _color,
  ...shoutout
}: ShoutoutEvent): ShoutoutHighlightPayload => ({
  ...shoutout,
  targetProfileImageURL: resolveAvatarURL(targetProfileImageURLTemplate),
});
