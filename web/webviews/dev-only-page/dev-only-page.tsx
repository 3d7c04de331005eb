import { useLayoutEffect, useState } from 'react';
import { useSearchParams } from 'react-router';
import { Heading, LayoutBox, OverlayRegion, PortalPageFrame } from '#web/core-ui/layout';
import { pageStore } from '#web/platform';
import { Scene, SceneLinks } from './scene-frame';
import { type Specimens, Stack } from './specimen';

const files = import.meta.glob<Specimens>('./specimens/*.tsx', { eager: true, import: 'default' });
const specimens = Object.entries(files).flatMap(([path, file]) =>
  Object.entries(file).map(([name, Specimen]) => ({
    group: /([\w-]+)\.tsx$/.exec(path)?.[1],
    name,
    Specimen,
  })),
);

const OVERLAY_PICTURE = 'linear-gradient(160deg, #3b1454, #10294d 50%, #0b3b34)';

/**
 * Every component of the design system. The query takes `theme` (light, dark, overlay), `dir` (ltr, rtl) and `only`
 * (the name of a specimen or of its file). `scene` shows a folder of `scenes/` in their place.
 */
export function DevOnlyPage() {
  const [query] = useSearchParams();
  const [theme, dir, only] = [query.get('theme'), query.get('dir') ?? 'ltr', query.get('only')];
  const scene = query.get('scene');

  // Some icons read the document's direction when they render, so the specimens wait until it is set.
  const [appliedDir, setAppliedDir] = useState<string>();
  useLayoutEffect(() => {
    document.documentElement.dir = dir;
    setAppliedDir(dir);
    if (theme) pageStore.setState({ theme: theme === 'light' ? 'light' : 'dark' });
  }, [theme, dir]);
  if (appliedDir !== dir) return null;

  return (
    <PortalPageFrame
      as="main"
      tabIndex={0}
      style={theme === 'overlay' ? { backgroundImage: OVERLAY_PICTURE } : undefined}
    >
      <OverlayRegion overlay={theme === 'overlay'} display="flex" flexDirection="column" gap={5} padding={2}>
        {!only && <SceneLinks />}
        {scene && <Scene name={scene} />}
        {specimens
          .filter(({ group, name }) => !scene && (!only || only === name || only === group))
          .map(({ name, Specimen }) => (
            <LayoutBox key={name} as="section" data-specimen={name}>
              <Stack>
                <Heading>{name}</Heading>
                <Specimen />
              </Stack>
            </LayoutBox>
          ))}
      </OverlayRegion>
    </PortalPageFrame>
  );
}
