/*
 * Supplies the two pictures of the callout as SVG pages, although the paths they are served under
 * end in `.gif` and `.png`.
 */
import { svgPage } from '../../images/svg-page';

/**
 * The lid is a group of its own, drawn last, so that it can hop while the box stands still. It
 * rests for the first 55% of each 1.8 second round and turns about the middle of the box's top
 * edge. Viewers who prefer reduced motion get a still picture.
 */
const BOX = `<style>
@keyframes hop { 0%, 55%, 100% { transform: none } 68% { transform: translateY(-9px) rotate(-6deg) } 82% { transform: translateY(-4px) rotate(4deg) } }
@media (prefers-reduced-motion: no-preference) { #lid { transform-origin: 72px 62px; animation: hop 1.8s ease-in-out infinite } }
</style>
<ellipse cx="72" cy="134" rx="48" ry="6" opacity=".25"/>
<path d="M28 62h88v62a9 9 0 0 1-9 9H37a9 9 0 0 1-9-9Z" fill="#1f9e9a"/><path d="M28 62h88v14H28Z" fill="#14706f"/>
<path d="M63 62h18v71H63Z" fill="#f5b93c"/><path d="M63 62h18v14H63Z" fill="#c98c14"/>
<g id="lid"><path d="M72 46C60 16 34 20 40 36c3 8 18 10 32 10c14 0 29-2 32-10c6-16-20-20-32 10Z" fill="none" stroke="#f5b93c" stroke-width="8" stroke-linejoin="round"/>
<rect x="20" y="45" width="104" height="24" rx="7" fill="#35c4bd"/><path d="M61 45h22v24H61Z" fill="#ffd46b"/></g>`;

/**
 * Two four-pointed stars share the centre at 160, 90, the middle of the 320 by 180 canvas.
 */
const STAR = `<path d="M160 6q10 74 84 84q-74 10-84 84q-10-74-84-84q74-10 84-84Z" fill="#ffd46b"/>
<path d="M160 52q4 34 38 38q-34 4-38 38q-4-34-38-38q34-4 38-38Z" fill="#fff8de"/>`;

/** The gift box and the star of the drop-earned callout. */
export const calloutArtPages = {
  '/dravenne-static-assets/drops/drop-box.gif': svgPage(144, 144, BOX),
  '/dravenne-static-assets/drops/star.png': svgPage(320, 180, STAR),
};
