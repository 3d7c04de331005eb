import { HOST_EVENTS } from '#app/host';
import { answerWithEvent, playHostModule } from './registry';

/** Answers like a phone whose owner has turned ad tracking off. */
export function playAdIdentifiers(): void {
  playHostModule('VexoraRNAdIdentifiers', {
    requestAdIdentifiers: () =>
      answerWithEvent(HOST_EVENTS.adIdentifiers, { advertisingId: '', limitAdTracking: true }),
  });
}
