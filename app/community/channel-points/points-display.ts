import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { getPointsBalance, getPointsImageURL, getPointsName } from './model';
import { useChannelPoints } from './use-channel-points';

const messages = defineMessages({
  defaultName: { id: 'PointsDisplay.defaultName', defaultMessage: 'Channel Points' },
});

/** The viewer's balance in a channel, null until it is known, with the name and the image of the points. */
export function usePointsDisplay(channelLogin: string | undefined) {
  const { formatMessage } = useIntl();
  const { data, error } = useChannelPoints(channelLogin);
  return {
    balance: getPointsBalance(data),
    pointsName: getPointsName(data, formatMessage(messages.defaultName)),
    pointsImageURL: getPointsImageURL(data),
    hasAnswered: Boolean(data || error),
  };
}
