// Draws the moving pictures of the stand-in's streams. Runs in a page of its own; every scene is a loop:
// what moves goes round a whole number of times while `t` runs from 0 to 1.
const TAU = Math.PI * 2;

/** The same "random" numbers for every frame. */
function scatter(count, seed) {
  let state = seed;
  const next = () => {
    state = (state * 16807) % 2147483647;
    return state / 2147483647;
  };
  return Array.from({ length: count }, () => [next(), next(), next()]);
}

function fillSky(ctx, w, h, colors) {
  const sky = ctx.createLinearGradient(0, 0, 0, h);
  colors.forEach((color, index) => {
    sky.addColorStop(index / (colors.length - 1), color);
  });
  ctx.fillStyle = sky;
  ctx.fillRect(0, 0, w, h);
}

function glow(ctx, x, y, radius, color) {
  const light = ctx.createRadialGradient(x, y, 0, x, y, radius);
  light.addColorStop(0, color);
  light.addColorStop(1, 'transparent');
  ctx.fillStyle = light;
  ctx.fillRect(x - radius, y - radius, radius * 2, radius * 2);
}

function disc(ctx, x, y, radius, color) {
  ctx.fillStyle = color;
  ctx.beginPath();
  ctx.arc(x, y, radius, 0, TAU);
  ctx.fill();
}

function ridge(ctx, w, h, color, heightAt) {
  ctx.fillStyle = color;
  ctx.beginPath();
  ctx.moveTo(0, h);
  for (let x = 0; x < w + 6; x += 6) ctx.lineTo(x, heightAt(x / w) * h);
  ctx.lineTo(w, h);
  ctx.fill();
}

function dunes(ctx, w, h, t) {
  fillSky(ctx, w, h, ['#231a4d', '#6d3a7c', '#d96a6f', '#f9b46b', '#ffe0a3']);
  const sunY = h * (0.5 + 0.015 * Math.sin(TAU * t));
  const unit = Math.min(w, h);
  glow(ctx, w * 0.36, sunY, unit * 0.75, 'rgba(255, 226, 150, 0.7)');
  disc(ctx, w * 0.36, sunY, unit * 0.15, '#fff0c4');
  const layers = ['#b4577a', '#8b3f72', '#5f2c64', '#3a1e50', '#1e1338'];
  layers.forEach((color, index) => {
    const turns = index === 0 ? 0 : 1;
    ridge(ctx, w, h, color, (x) => {
      const way = TAU * (x * (0.9 + index * 0.25) + turns * t) + index * 1.9;
      return 0.58 + index * 0.085 + 0.045 * Math.sin(way) + 0.014 * Math.sin(way * 2 + index);
    });
  });
  for (const [x, y, phase] of scatter(14, 7)) {
    const shine = 0.5 + 0.5 * Math.sin(TAU * (t * 2 + phase));
    const flyY = h * (0.62 + y * 0.34 - 0.02 * Math.sin(TAU * (t + phase)));
    disc(
      ctx,
      w * x + unit * 0.02 * Math.cos(TAU * (t + phase)),
      flyY,
      unit * 0.005,
      `rgba(255, 224, 150, ${shine})`,
    );
  }
}

function tide(ctx, w, h, t) {
  fillSky(ctx, w, h, ['#04182e', '#06395a', '#0a6d83', '#3fb8a6']);
  const unit = Math.min(w, h);
  for (let ray = 0; ray < 5; ray++) {
    const x = w * (0.1 + ray * 0.22) + unit * 0.05 * Math.sin(TAU * (t + ray * 0.3));
    const light = ctx.createLinearGradient(0, 0, 0, h);
    light.addColorStop(0, 'rgba(190, 255, 240, 0.2)');
    light.addColorStop(1, 'transparent');
    ctx.fillStyle = light;
    ctx.beginPath();
    ctx.moveTo(x, 0);
    ctx.lineTo(x + unit * 0.12, 0);
    ctx.lineTo(x + unit * 0.42, h);
    ctx.lineTo(x + unit * 0.02, h);
    ctx.fill();
  }
  const fish = ['#ffb26b', '#ff8f70', '#ffd27a', '#ff9fb2', '#ffe3a8', '#ffc07a'];
  scatter(6, 90210).forEach(([start, y, size], index) => {
    const way = (start + t) % 1;
    const length = unit * (0.05 + size * 0.05);
    const [fx, fy] = [
      way * (w + length * 4) - length * 2,
      h * (0.16 + y * 0.5 + 0.02 * Math.sin(TAU * (2 * t + start))),
    ];
    ctx.fillStyle = fish[index];
    ctx.beginPath();
    ctx.ellipse(fx, fy, length, length * 0.48, 0, 0, TAU);
    ctx.fill();
    const wag = length * 0.28 * Math.sin(TAU * (8 * t + start));
    ctx.beginPath();
    ctx.moveTo(fx - length * 0.8, fy);
    ctx.lineTo(fx - length * 1.6, fy - length * 0.45 + wag);
    ctx.lineTo(fx - length * 1.6, fy + length * 0.45 + wag);
    ctx.fill();
    disc(ctx, fx + length * 0.55, fy - length * 0.1, length * 0.08, '#1d1b33');
  });
  for (const [x, start, size] of scatter(18, 5)) {
    const way = (start + t) % 1;
    ctx.strokeStyle = `rgba(220, 255, 250, ${0.55 * (1 - way)})`;
    ctx.lineWidth = unit * 0.003;
    ctx.beginPath();
    ctx.arc(
      w * x + unit * 0.015 * Math.sin(TAU * (2 * t + start)),
      h * (1 - way),
      unit * (0.006 + size * 0.014),
      0,
      TAU,
    );
    ctx.stroke();
  }
  ['#0b4f63', '#083c50', '#052a3b'].forEach((color, index) => {
    ridge(
      ctx,
      w,
      h,
      color,
      (x) => 0.8 + index * 0.06 + 0.035 * Math.sin(TAU * x * (1.4 + index * 0.5) + index * 2),
    );
  });
  for (const [x, tall, phase] of scatter(11, 33)) {
    const height = unit * (0.1 + tall * 0.16);
    const lean = unit * 0.035 * Math.sin(TAU * (t + phase));
    ctx.strokeStyle = phase > 0.5 ? '#1f8a70' : '#d9577a';
    ctx.lineCap = 'round';
    ctx.lineWidth = unit * 0.014;
    ctx.beginPath();
    ctx.moveTo(w * x, h);
    ctx.quadraticCurveTo(w * x - lean, h - height * 0.9, w * x + lean, h - height * 1.6);
    ctx.stroke();
  }
}

function city(ctx, w, h, t) {
  fillSky(ctx, w, h, ['#0b0c2a', '#1d1b52', '#4a2f7d', '#a2509a', '#f08d9c']);
  const unit = Math.min(w, h);
  for (const [x, y, phase] of scatter(45, 3)) {
    const shine = 0.35 + 0.35 * Math.sin(TAU * (t + phase));
    disc(ctx, w * x, h * y * 0.5, unit * 0.0025, `rgba(255, 255, 255, ${shine})`);
  }
  glow(ctx, w * 0.24, h * 0.24, unit * 0.36, 'rgba(255, 236, 214, 0.32)');
  disc(ctx, w * 0.24, h * 0.24, unit * 0.085, '#ffeeda');
  const rows = [
    { color: '#3b2a6b', lit: '#c58ad0', from: 0.42, wide: 0.085, seed: 11 },
    { color: '#1c1745', lit: '#ffd58a', from: 0.54, wide: 0.12, seed: 17 },
  ];
  for (const { color, lit, from, wide, seed } of rows) {
    const width = unit * wide;
    scatter(Math.ceil(w / width) + 1, seed).forEach(([tall, , phase], index) => {
      const top = h * (from + tall * 0.2);
      const left = index * width;
      ctx.fillStyle = color;
      ctx.fillRect(left, top, width - unit * 0.006, h);
      const pane = width / 6;
      scatter(24, seed * 31 + index).forEach(([on, change], at) => {
        const isLit = on > 0.45 && !(change > 0.85 && (t + phase) % 1 > 0.5);
        if (!isLit) return;
        ctx.fillStyle = lit;
        ctx.fillRect(
          left + pane * (0.9 + (at % 4) * 1.15),
          top + pane * (1 + Math.floor(at / 4) * 1.7),
          pane * 0.55,
          pane * 0.85,
        );
      });
    });
  }
  ctx.fillStyle = '#0c0a22';
  ctx.fillRect(0, h * 0.86, w, h * 0.14);
  for (const [start, lane, long] of scatter(12, 29)) {
    const isComing = lane > 0.5;
    const way = (start + t) % 1;
    const length = unit * (0.1 + long * 0.12);
    const x = (isComing ? way : 1 - way) * (w + length * 2) - length;
    const y = h * (isComing ? 0.955 : 0.905);
    const light = ctx.createLinearGradient(x - length, 0, x + length, 0);
    const colors = ['transparent', isComing ? '#ffe9b8' : '#ff5470'];
    light.addColorStop(0, colors[isComing ? 0 : 1]);
    light.addColorStop(1, colors[isComing ? 1 : 0]);
    ctx.fillStyle = light;
    ctx.fillRect(x - length, y, length * 2, unit * 0.009);
  }
}

function arcade(ctx, w, h, t) {
  fillSky(ctx, w, h, ['#120a32', '#2b1160', '#7b1f8a', '#ff5f9e']);
  const unit = Math.min(w, h);
  const horizon = h * 0.6;
  const radius = unit * 0.27;
  ctx.save();
  ctx.beginPath();
  ctx.arc(w / 2, horizon - radius * 0.42, radius, 0, TAU);
  ctx.clip();
  fillSky(ctx, w, horizon, ['#ffe76a', '#ffe76a', '#ffb45e', '#ff4f9a']);
  ctx.fillStyle = '#6b1c83';
  for (let band = 0; band < 7; band++) {
    const at = (band + t * 2) % 7;
    ctx.fillRect(0, horizon - radius + at * radius * 0.16, w, radius * 0.012 * (at + 1));
  }
  ctx.restore();
  ctx.fillStyle = '#170b3b';
  ctx.fillRect(0, horizon, w, h - horizon);
  ridge(
    ctx,
    w,
    horizon,
    '#2a1259',
    (x) => 1 - 0.16 * Math.abs(Math.sin(TAU * x * 1.5 + 0.4)) * Math.min(1, Math.abs(x - 0.5) * 4),
  );
  ctx.fillStyle = '#170b3b';
  ctx.fillRect(0, horizon, w, h - horizon);
  ctx.strokeStyle = '#4ce0ff';
  ctx.lineWidth = unit * 0.003;
  ctx.globalAlpha = 0.75;
  ctx.beginPath();
  for (let line = -14; line <= 14; line++) {
    ctx.moveTo(w / 2 + line * unit * 0.06, horizon);
    ctx.lineTo(w / 2 + line * unit * 0.42, h);
  }
  for (let line = 0; line < 12; line++) {
    const near = ((line + t * 8) % 12) / 12;
    const y = horizon + (h - horizon) * near ** 2.6;
    ctx.moveTo(0, y);
    ctx.lineTo(w, y);
  }
  ctx.stroke();
  ctx.globalAlpha = 1;
  // A ball that bounces along, four jumps a loop.
  const jump = Math.abs(Math.sin(Math.PI * 4 * t));
  const ballX = w * (0.5 + 0.24 * Math.sin(TAU * t));
  const ballY = h * 0.88 - jump * h * 0.22;
  glow(ctx, ballX, ballY, unit * 0.12, 'rgba(120, 255, 220, 0.5)');
  disc(ctx, ballX, ballY, unit * 0.04, '#9dffe0');
}

function ad(ctx, w, h, t) {
  fillSky(ctx, w, h, ['#ffcf5c', '#ff9d5c']);
  const unit = Math.min(w, h);
  for (let ring = 0; ring < 4; ring++) {
    const way = (ring / 4 + t) % 1;
    ctx.strokeStyle = `rgba(255, 255, 255, ${0.5 * (1 - way)})`;
    ctx.lineWidth = unit * 0.02;
    ctx.beginPath();
    ctx.arc(w / 2, h / 2, unit * (0.22 + way * 0.6), 0, TAU);
    ctx.stroke();
  }
  disc(ctx, w / 2, h / 2, unit * 0.24, '#3a1e50');
  ctx.fillStyle = '#fff';
  ctx.textAlign = 'center';
  ctx.textBaseline = 'middle';
  ctx.font = `700 ${unit * 0.17}px sans-serif`;
  ctx.fillText('Ad', w / 2, h / 2 + unit * 0.01);
}

/** One turn of the hand a loop, a tick mark a second: a stall is seen at once. */
function clock(ctx, w, h, t, seconds) {
  const unit = Math.min(w, h);
  const radius = unit * 0.075;
  const [x, y] = w > h ? [w * 0.9, h * 0.42] : [w * 0.84, h * 0.3];
  disc(ctx, x, y, radius * 1.25, 'rgba(12, 10, 30, 0.55)');
  for (let second = 0; second < seconds; second++) {
    const angle = (second / seconds) * TAU - TAU / 4;
    const isPast = second / seconds <= t;
    const dot = [x + radius * Math.cos(angle), y + radius * Math.sin(angle)];
    disc(ctx, ...dot, radius * 0.08, isPast ? '#fff' : 'rgba(255, 255, 255, 0.3)');
  }
  const angle = t * TAU - TAU / 4;
  ctx.strokeStyle = '#fff';
  ctx.lineCap = 'round';
  ctx.lineWidth = radius * 0.11;
  ctx.beginPath();
  ctx.moveTo(x, y);
  ctx.lineTo(x + radius * 0.72 * Math.cos(angle), y + radius * 0.72 * Math.sin(angle));
  ctx.stroke();
  disc(ctx, x, y, radius * 0.12, '#fff');
}

const SCENES = { dunes, tide, city, arcade, ad };

/** One frame as the address of a JPEG picture. */
globalThis.drawFrame = (scene, width, height, t, seconds) => {
  const canvas =
    document.querySelector('canvas') ?? document.body.appendChild(document.createElement('canvas'));
  if (canvas.width !== width || canvas.height !== height) Object.assign(canvas, { width, height });
  const ctx = canvas.getContext('2d');
  SCENES[scene](ctx, width, height, t);
  clock(ctx, width, height, t, seconds);
  return canvas.toDataURL('image/jpeg', 0.95);
};
