// What the raid's card and the events bar's sheet share.
export { useRaidCreatorActions } from './creator';
export { raidMessages } from './messages';
export { hasLeftRaid, raidsLeft, useRaidParticipation } from './participation';
