/**
 * Prints how the chat list holds its place while about 50 lines a second of random length keep
 * arriving. It goes through wheel scrolls, a slow wheel, viewport changes and a ban, and `show`
 * reduces the samples of each recording to its first 16 changes.
 */
export default async ({ page, service, record, wait }: any) => {
  const show = (title: string, list: any[]) => {
    const moves = list.filter((s: any, i: number) => i === 0 || s.first !== list[i - 1].first || Math.abs(s.at - list[i - 1].at) > 0.5 || s.paused !== list[i-1].paused || s.end !== list[i-1].end);
    console.log(title, '\n' + moves.slice(0, 16).map((s: any) => `${s.t} end=${s.end} h=${s.h} ${s.first}@${s.at?.toFixed(1)} last=${s.last} p=${s.paused}`).join('\n'));
  };
  const box = await page.getByTestId('chat-message-list').boundingBox();
  // Wheel input goes to whatever lies under the pointer, so the pointer has to rest on the list.
  await page.mouse.move(box.x + 100, box.y + 300);
  // lines of many heights
  const flood = setInterval(() => {
    for (let i = 0; i < 5; i++) service.control('chat-say', { channel: 'orla', login: ['mira','ben','ada'][i % 3], text: 'word '.repeat(1 + Math.floor(Math.random() * 40)) + Math.floor(Math.random()*1e6) });
  }, 100);
  await wait(6000);
  for (let round = 0; round < 3; round++) {
    const rec = record(2500);
    // The wheel turns 70, 120 and 170 ms into the recording, so the samples begin with the list
    // still undisturbed by it.
    await wait(70 + 50 * round);
    await page.mouse.wheel(0, -400);
    show(`wheel up ${round}`, await rec);
    const rec2 = record(1200);
    await wait(50);
    await page.mouse.wheel(0, 4000);
    show('wheel down', await rec2);
  }
  const small = record(1500);
  await wait(50);
  for (let i = 0; i < 12; i++) { await page.mouse.wheel(0, -1); await wait(16); }
  show('slow wheel of 1 px', await small);
  // Scrolls far down first, so that the viewport shrinks with the list at its end.
  await page.mouse.wheel(0, 4000); await wait(500);
  const live = record(1500);
  await wait(100);
  await page.setViewportSize({ width: 390, height: 544 });
  show('viewport smaller while live', await live);
  await page.mouse.wheel(0, -300); await wait(400);
  const held = record(1500);
  await wait(100);
  await page.setViewportSize({ width: 390, height: 844 });
  show('viewport larger while paused', await held);
  service.control('chat-ban', { channel: 'orla', login: 'mira', seconds: 60 });
  show('ban while paused', await record(800));
  clearInterval(flood);
};
