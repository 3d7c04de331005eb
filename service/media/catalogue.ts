import { hashOf } from '../world/random';

/** What the stand-in's streams show. The loops lie in `files/`, made by `make/`. */
export const CHANNEL_SCENES = ['dunes', 'tide', 'city', 'arcade'] as const;
export const SCENES = [...CHANNEL_SCENES, 'ad'] as const;

export type Scene = (typeof SCENES)[number];
export type SourceGroup = 'landscape' | 'portrait';

export interface Rendition {
  name: string;
  width: number;
  height: number;
  /** x264's constant rate factor. */
  quality: number;
}

export const LOOP_SECONDS = 8;
export const FRAGMENT_SECONDS = 2;

/** The renditions by orientation, best first. */
export const RENDITIONS: Record<SourceGroup, readonly Rendition[]> = {
  landscape: [
    { name: '720p', width: 1280, height: 720, quality: 35 },
    { name: '360p', width: 640, height: 360, quality: 34 },
    { name: '160p', width: 284, height: 160, quality: 33 },
  ],
  portrait: [
    { name: '720p', width: 720, height: 1280, quality: 35 },
    { name: '360p', width: 360, height: 640, quality: 34 },
  ],
};

export const loopName = (scene: Scene, group: SourceGroup, rendition: string): string =>
  `${scene}-${group}-${rendition}`;

/** The scene that a channel or video shows. The same name always gives the same scene. */
export const sceneOf = (name: string): Scene =>
  CHANNEL_SCENES[hashOf(name.toLowerCase()) % CHANNEL_SCENES.length] ?? 'dunes';
