import * as v from 'valibot';
import { channelFLCIssued } from '#app/pubsub/topics';
import { closeModal, readPushData, showModal, usePubsubListener } from '#web/platform';
import { EnforcementModal } from './enforcement-modal';

const CONSEQUENCE = v.object({ consequence_type: v.string(), expires_at: v.nullish(v.string(), '') });

/** Opens `EnforcementModal` when the service pushes an enforcement on the channel. */
export function useEnforcementNotice(channelID: string, channelLogin: string): void {
  usePubsubListener({
    topic: channelFLCIssued(channelID).topic,
    onMessage(message) {
      const consequence = readPushData(message, 'channel-flc-update', CONSEQUENCE);
      // A lifted enforcement is pushed as one that has already ended.
      if (!consequence || Date.parse(consequence.expires_at) <= Date.now()) return;
      const variant = consequence.consequence_type === 'STREAMING' ? 'alert' : 'warning';
      showModal(EnforcementModal, { channelID, channelLogin, variant, onClose: closeModal });
    },
  });
}
