export { restrictedLineOf } from './restricted-line';
export { useLowTrustUsersPubsub } from './use-low-trust-users';
