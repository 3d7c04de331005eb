import { answerWithEvent, playHostModule } from './registry';

/** Answers like a phone whose owner has turned ad tracking off. */
export function playAdIdentifiers(): void {
  playHostModule('VexoraRNAdIdentifiers', {
    requestAdIdentifiers: () =>
      answerWithEvent('adIdentifiers', { advertisingId: '', limitAdTracking: true }),
  });
}
