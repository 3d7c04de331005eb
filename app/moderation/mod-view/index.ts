export { useModViewEligibility, useOpenModView } from './open-mod-view';
