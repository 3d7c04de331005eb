import { bindHostModule } from './binding';

/** The host's theatre skeleton, shown until the script layer has rendered the theatre. */
export const hostTheatreSkeleton = bindHostModule({
  name: 'VexoraRNTheatreSkeleton',
  methods: { hideSection: 'nothing' },
  substitute: { hideSection(_section: 'metadata') {} },
});
