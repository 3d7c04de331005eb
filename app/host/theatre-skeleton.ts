import { bindHostModule } from './binding';

/** What the host draws in place of a theatre until that has rendered. */
export const hostTheatreSkeleton = bindHostModule({
  name: 'VexoraRNTheatreSkeleton',
  methods: { hideSection: 'nothing' },
  substitute: { hideSection(_section: 'metadata') {} },
});
