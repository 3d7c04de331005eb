import { useState } from 'react';
import type { CandidateClip, CurationClip, RecapClip } from '../data';
import type { FilmstripView } from '../filmstrip';

/** The active view and its focused clip. When the focused clip leaves the list, the one in its place takes over. */
export function useFocus(candidateClips: readonly CandidateClip[], recapClips: readonly RecapClip[]) {
  const [activeView, setView] = useState<FilmstripView>('available');
  const [focus, setFocus] = useState<{ slug: string | null; index: number }>({ slug: null, index: 0 });
  if (activeView === 'recap' && recapClips.length === 0) setView('available');

  const clips: readonly CurationClip[] = activeView === 'recap' ? recapClips : candidateClips;
  const focusedClip = clips.find(({ slug }) => slug === focus.slug) ?? clips[focus.index] ?? clips.at(-1);
  const focusedSlug = focusedClip?.slug ?? null;

  return {
    activeView,
    clips,
    focusedSlug,
    focusClip: (slug: string) => setFocus({ slug, index: clips.findIndex((clip) => clip.slug === slug) }),
    /** Returns the focus to the first clip. */
    clearFocus: () => setFocus({ slug: null, index: 0 }),
    changeView(view: FilmstripView): void {
      const next: readonly CurationClip[] = view === 'recap' ? recapClips : candidateClips;
      setView(view);
      setFocus({
        slug: focusedSlug,
        index: Math.max(
          0,
          next.findIndex(({ slug }) => slug === focusedSlug),
        ),
      });
    },
  };
}
