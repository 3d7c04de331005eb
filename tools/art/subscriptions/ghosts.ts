import { animation, both, ellipse, fill, group, keys, path, shapeLayer, star, stroke } from './lottie';

const SHEET = path(
  [0, -78, [-36, 0], [36, 0]],
  [60, -14, [0, -36], [0, 24]],
  [66, 62, [-4, -20], [-8, 18]],
  [33, 60, [10, 14], [-8, 20]],
  [0, 62, [8, 20], [-8, 20]],
  [-33, 60, [8, 20], [-10, 14]],
  [-66, 62, [8, 18], [4, -20]],
  [-60, -14, [0, 24], [0, -36]],
);

const INK = '#24094e';

/** A ghost rises from the bottom edge, looks both ways, winks and vanishes in sparkles. */
export const ghost = (name: string, outline: string) =>
  animation({
    name,
    size: [320, 250],
    frames: 130,
    layers: [
      shapeLayer(
        'Ghost',
        [
          fill('#ffffff', SHEET),
          stroke(outline, 6, SHEET),
          group(
            [
              fill(INK, ellipse([-21, 0], [16, 24])),
              fill(INK, ellipse([0, 0], [16, 24]), {
                at: [21, 0],
                scale: keys([72, both(100)], [78, [120, 18]], [86, [120, 18]], [92, both(100)]),
              }),
              ...[-37, 37].map((x) => fill('#ffb3dc', ellipse([x, 20], [17, 10]))),
              fill(INK, ellipse([0, 26], [13, 15])),
            ],
            { at: keys([24, [0, -20]], [36, [-12, -20]], [54, [12, -20]], [68, [0, -20]]) },
          ),
        ],
        {
          at: keys([0, [160, 340]], [22, [160, 128]], [50, [160, 144]], [94, [160, 132]], [114, [160, 90]]),
          rotation: keys([0, 0], [34, -8], [56, 8], [74, 0]),
          scale: keys([94, both(100)], [100, both(110)], [114, both(10)]),
          opacity: keys([104, 100], [114, 0]),
        },
      ),
      shapeLayer(
        'Sparkles',
        [0, 1, 2, 3, 4, 5].map((index) =>
          group([fill(outline, star(4, 14, 5), { at: [0, -66] })], { rotation: index * 60 }),
        ),
        {
          at: [160, 96],
          scale: keys([104, both(20)], [126, both(110)]),
          opacity: keys([104, 0], [110, 100], [119, 100], [128, 0]),
        },
      ),
    ],
  });
