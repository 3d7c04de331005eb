/**
 * Records the list during a touch scroll of 200 px under a steady flood of lines, then stops the
 * flood and sends a message.
 */
export default async ({ page, service, record, wait }: any) => {
  const flood = setInterval(() => { for (let i = 0; i < 2; i++) service.control('chat-say', { channel: 'orla', login: 'mira', text: 'word '.repeat(1 + Math.floor(Math.random() * 20)) + Math.floor(Math.random()*1e6) }); }, 60);
  await wait(3000);
  const touch = await page.context().newCDPSession(page);
  const rec = record(2500);
  // Not awaited, so the gesture runs while `rec` is sampling: 200 px at 1000 px/s take about 0.2 s
  // of its 2.5 s.
  touch.send('Input.synthesizeScrollGesture', { x: 200, y: 300, yDistance: 200, speed: 1000, gestureSourceType: 'touch' }).then((r: any) => console.log('done', r), (e: any) => console.log(e));
  const l = await rec;
  console.log(l.filter((s: any, i: number) => i === 0 || s.end !== l[i-1].end || s.paused !== l[i-1].paused).slice(0,40).map((s: any) => `${s.t} end=${s.end} p=${s.paused}`).join('\n'));
  clearInterval(flood);
  await page.getByPlaceholder('Say something').fill('hello Grinny');
  await page.getByPlaceholder('Say something').press('Enter');
  await wait(1500);
};
