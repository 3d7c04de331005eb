import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { getPointsBalance, getPointsImageURL, getPointsName } from './model';
import { useChannelPoints } from './use-channel-points';

export const pointsMessages = defineMessages({
  // A name, also inside sentences, where a channel has none of its own: "Your Channel Points".
  defaultName: { id: 'ChannelPoints.defaultName', defaultMessage: 'Channel Points' },
});

/** The viewer's balance in a channel, null until it is known, with the name and the image of the points. */
export function usePointsDisplay(channelLogin: string | undefined) {
  const { formatMessage } = useIntl();
  const { data, error } = useChannelPoints(channelLogin);
  return {
    balance: getPointsBalance(data),
    pointsName: getPointsName(data, formatMessage(pointsMessages.defaultName)),
    pointsImageURL: getPointsImageURL(data),
    hasAnswered: Boolean(data || error),
  };
}
