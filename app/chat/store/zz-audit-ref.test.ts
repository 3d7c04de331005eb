// @vitest-environment node
import { expect, it, vi } from 'vitest';
import { createScriptedServer, messageOf } from '../testing';
import { createChatStore, windowLines } from '.';

type L = any; type E = { key: string; line: L };
/**
 * Lines that count as messages for blocking, the delay, moderation and the unread count. `isRep`
 * leaves out `firstchatter`, so such a line neither marks a parent as answered nor gets marked
 * itself.
 */
const isMsg = (l: L) => ['chat', 'firstchatter', 'channelpointsreward'].includes(l.type);
const isRep = (l: L) => ['chat', 'channelpointsreward'].includes(l.type);
/**
 * A plain second model of the store's rules, to compare the store with. A line enters through
 * `onLine`, may wait in `queue` until `tick` releases it, and reaches `pending` through `push`;
 * `flush` then moves it to `lines` and trims them. Pausing, moderation, blocking and revealing
 * flush before they touch `lines`, so that pending lines are covered too. `seen` holds accepted
 * ids, and trimming gives them back through `forget`.
 */
class Ref {
  lines: E[] = []; pending: E[] = []; seen = new Set<string>(); seq = 0; paused = false; window: Set<string> | null = null;
  delay = 0; mod = false; display = 'DETAILED'; blocked = new Set<string>(); revealed = new Set<string>(); queue: { l: L; at: number; }[] = [];
  hidden = false; unread = 0; pu = 0; dup = new Map<string, number>(); lastClear = -Infinity; lastModClear = -Infinity; deleted = new Set<string>(); scroll = 0;
  now = () => Date.now();
  /**
   * Blanks the quote in an answer to a blocked user. Only `blocked` is asked, so revealing that
   * user doesn't bring the quote back.
   */
  redact(l: L) { return isRep(l) && l.reply && !l.reply.parentBlocked && l.reply.parentUserId && this.blocked.has(l.reply.parentUserId) ? { ...l, reply: { ...l.reply, parentBlocked: true, parentMessageBody: '' } } : l; }
  isBlocked(l: L) { return isMsg(l) && l.userId && this.blocked.has(l.userId) && !this.revealed.has(l.userId); }
  /**
   * Checks a delayed line again on release, because its author may have been blocked while it
   * waited. A line dropped here never enters `seen`.
   */
  gated(l: L) { const r = this.redact(l); if (this.isBlocked(r)) { if (this.mod) this.push({ ...r, hidden: true }); return; } this.push(r); }
  /**
   * Order matters: a blocked author's answer returns before it can mark its parent, while one that
   * is delayed, or dropped later as a duplicate, has already marked it.
   */
  onLine(line: L) {
    const parent = isRep(line) && line.reply?.parentMsgId; const r = this.redact(line);
    if (this.isBlocked(r)) { if (this.mod) this.push({ ...r, hidden: true }); return; }
    if (parent) this.replied(parent);
    // The viewer's own lines, and all lines for a moderator, skip the delay. With 900 waiting, the
    // oldest is lost to make room.
    if (this.delay && !this.mod && isMsg(r) && r.user !== 'me') { if (this.queue.length >= 900) this.queue.shift(); this.queue.push({ l: r, at: this.now() }); return; }
    this.push(r);
  }
  /**
   * Stops at the first line that isn't due: with a delay of 3000, one queued at 1000000 leaves at
   * 1003000. For a moderator the delay counts as 0, so the whole queue leaves at once.
   */
  tick() { for (;;) { const f = this.queue[0]; if (!f || f.at + (this.mod ? 0 : this.delay) > this.now()) return; this.queue.shift(); this.gated(f.l); } }
  replied(id: string) {
    const p = this.pending.find(({ line }) => isRep(line) && line.id === id && !line.deleted); if (p) { p.line = { ...p.line, hasReply: true }; return; }
    const i = this.lines.findIndex(({ line }) => isRep(line) && line.id === id && !line.deleted && !line.hasReply); if (i >= 0) this.lines = this.lines.map((e, j) => j === i ? { key: e.key, line: { ...e.line, hasReply: true } } : e);
  }
  /**
   * A line without an id can't be a duplicate and gets a numbered key. Unread messages gather in
   * `pu` until the flush that makes them visible.
   */
  push(line: L) { if (line.id && this.seen.has(line.id)) return; const key = line.id || `seq-${this.seq++}`; if (line.id) this.seen.add(line.id); this.pending.push({ key, line }); if (this.hidden && isMsg(line)) this.pu++; }
  forget(es: E[]) { for (const e of es) if (e.line.id) this.seen.delete(e.line.id); }
  newest(es: E[], n = 150) { const x = es.length - n; if (x <= 0) return es; this.forget(es.slice(0, x)); return es.slice(x); }
  /**
   * Drops the oldest lines outside the window until 150 of those are left. With 320 lines, 150 of
   * them in the window, the excess is 20. If no window line is left, the first 150 stand in for
   * it.
   */
  trimPaused(es: E[]) { let w = es.filter((e) => this.window?.has(e.key)); if (!w.length) w = es.slice(0, 150); const ws = new Set(w); let ex = es.length - w.length - 150; if (ex <= 0) return es; return es.filter((e) => { if (ws.has(e)) return true; if (ex > 0) { ex--; this.forget([e]); return false; } return true; }); }
  flush() { if (!this.pending.length) { this.unread += this.pu; this.pu = 0; return; } const all = [...this.lines, ...this.pending]; this.pending = []; this.lines = this.paused ? this.trimPaused(all) : this.newest(all); this.unread += this.pu; this.pu = 0; }
  /**
   * Flushing first puts pending lines into the new window. On resuming, the list shrinks to the
   * newest 150.
   */
  setPaused(p: boolean) { if (p === this.paused) return; this.flush(); if (p) { this.paused = true; this.window = this.lines.length ? new Set(this.lines.map((e) => e.key)) : null; } else { this.lines = this.newest(this.lines); this.paused = false; this.window = null; } }
  loadNewest() { this.flush(); const b = this.lines; this.lines = this.newest(b); this.scroll++; if (b !== this.lines || this.paused) { this.paused = false; this.window = null; } }
  /**
   * A repeat within 1000 ms is ignored and doesn't extend that time: of three at 0, 600 and 1100
   * ms, the second is dropped and the third passes.
   */
  isDup(s: string, k: string, t: string) { const now = this.now(); for (const [a, b] of this.dup) if (now - b > 1000) this.dup.delete(a); const key = `${s}:${k}:${t}`; if (this.dup.has(key)) return true; this.dup.set(key, now); return false; }
  moderate(kind: string, t: string, secs?: number) {
    this.flush();
    // For a viewer, a clear also empties `seen` and the delay queue, so old ids may come again. A
    // pause goes on without a window, which leaves `trimPaused` to its fallback.
    if (kind === 'clear') { if (!this.mod) { this.lines = []; this.window = null; this.seen.clear(); this.queue = []; } if (this.now() - this.lastModClear > 1000) { this.lastClear = this.now(); this.push({ type: 'chatcleared', id: '' }); } return; }
    if (this.isDup('irc', kind, t)) return;
    // A deletion names one message id; a ban or timeout names a login and matches all its
    // messages.
    const m = (l: L) => isMsg(l) && (kind === 'delete' ? l.id === t : l.user === t);
    this.queue = this.queue.filter(({ l }) => !m(l));
    // Collected before the lines change, because the brief display removes them and then needs
    // their number. Their ids stay in `seen`, so a removed message can't return as a repeat.
    const match = this.lines.filter((e) => m(e.line)); for (const e of match) this.deleted.add(e.line.id);
    const ch = (f: (l: L) => L) => { this.lines = this.lines.map((e) => m(e.line) ? { key: e.key, line: f(e.line) } : e); };
    if (!this.mod) ch((l) => ({ ...l, deleted: true }));
    else if (this.display === 'BRIEF') { if (match.length) { this.lines = this.lines.filter((e) => !m(e.line)); this.push({ type: 'deletedcount', id: '', deletedCount: match.length }); } }
    else ch((l) => ({ ...l, deleted: true, modActionType: kind, ...(secs !== undefined && { modDurationSeconds: String(secs) }) }));
  }
  /**
   * Only a newly blocked id reworks the list. Going from a and b to a alone returns early:
   * unblocking affects later lines and restores none.
   */
  setBlocked(s: Set<string>) { const old = this.blocked; this.blocked = s; if (![...s].some((x) => !old.has(x))) return; this.flush(); const out: E[] = []; for (const e of this.lines) { const r = this.redact(e.line); if (this.isBlocked(r)) { if (this.mod) out.push({ key: e.key, line: { ...r, hidden: true } }); } else out.push({ key: e.key, line: r }); } this.lines = out; }
  reveal(u: string) { this.flush(); this.revealed.add(u); this.lines = this.lines.map((e) => isMsg(e.line) && e.line.userId === u && e.line.hidden ? { key: e.key, line: { ...e.line, hidden: false } } : e); }
}
/**
 * Gives numbers from 0 up to, but not including, 1. The same seed repeats the same run, so a
 * logged failure can be replayed.
 */
function rng(seed: number) { return () => { seed |= 0; seed = (seed + 0x6d2b79f5) | 0; let t = Math.imul(seed ^ (seed >>> 15), 1 | seed); t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t; return ((t ^ (t >>> 14)) >>> 0) / 4294967296; }; }
/**
 * Reduces both sides to comparable fields. Numbered keys become `seq`, since the two sides may
 * count differently, and `hasReply` is masked for deleted lines and in runs that set `skipReply`.
 */
const norm = (es: readonly E[]) => es.map(({ key, line: l }) => ({ key: key.startsWith('seq') ? 'seq' : key, type: l.type, id: l.id, user: l.user, deleted: !!l.deleted, hidden: !!l.hidden, hasReply: l.deleted || (globalThis as any).skipReply ? 'x' : !!l.hasReply, mod: l.modActionType, dur: l.modDurationSeconds, pb: !!l.reply?.parentBlocked, n: l.deletedCount }));
it('agrees with the reference', () => {
  for (let seed = 1; seed <= 150; seed++) {
    // The store's timers and the model's `now` share this fake clock, which starts at the same
    // time for each seed.
    vi.useFakeTimers({ now: 1_000_000 });
    const r = rng(seed); (globalThis as any).skipReply = seed % 3 === 0; const int = (n: number) => Math.floor(r() * n);
    const server = createScriptedServer(); const ref = new Ref(); ref.delay = seed % 3 === 0 ? 3000 : 0;
    const store = createChatStore('orla', { token: 't', login: 'me', socketFactory: server.factory, initialChatDelayMs: ref.delay });
    const s = () => store.getState(); s().reconnect(); server.welcome(); ref.push({ type: 'chatconnected', id: '' }); vi.advanceTimersByTime(200); ref.flush();
    // Seed 24, for example, has a delay of 3000 and a moderator with the brief display, who skips
    // that delay.
    if (seed % 4 === 0) { s().setIsModerator(true); ref.mod = true; if (seed % 8 === 0) { s().setDeletedMessageDisplay('BRIEF'); ref.display = 'BRIEF'; } }
    const users = ['a', 'b', 'c', 'd', 'me']; const log: string[] = [];
    // Picks an older id, which may have been trimmed by now: with `n` at 300, one from m99 to
    // m298.
    let n = 0; const pick = () => `m${Math.max(0, n - 2 - int(200))}`;
    for (let step = 0; step < 400; step++) {
      const op = int(100);
      // Sends 1 to 15 messages. About one in ten reuses a recent id to test duplicates, and one in
      // five is an answer.
      if (op < 60) { for (let k = int(15); k >= 0; k--) { const u = users[int(5)]!; const id = int(10) === 0 ? `m${Math.max(0, n - 2 - int(20))}` : `m${n++}`; const pu = users[int(4)]!; const rep = int(5) === 0 ? `;reply-parent-msg-id=${pick()};reply-parent-user-id=id-${pu};reply-parent-msg-body=x` : '';
          const raw = messageOf(u, id, 'hi', rep); log.push(`say ${u} ${id} ${rep}`); server.say(raw);
          // The model parses no frames, so it gets the same message as an object; its `userId`
          // must match the tag that `messageOf` writes.
          ref.onLine({ type: 'chat', id, user: u, userId: `id-${u}`, reply: rep ? { parentMsgId: /msg-id=(\w+)/.exec(rep)![1], parentUserId: `id-${pu}`, parentMessageBody: 'x' } : undefined }); } }
      else if (op < 66) { const u = users[int(4)]!; const secs = int(2) ? 600 : undefined; log.push(`ban ${u} ${secs}`); server.say(`@ban-duration=${secs ?? ''};vmx-sent-ts=1 CLEARCHAT #orla :${u}`); ref.moderate(secs ? 'timeout' : 'ban', u, secs); }
      else if (op < 72) { const id = pick(); log.push(`del ${id}`); server.say(`@target-msg-id=${id} CLEARMSG #orla :x`); ref.moderate('delete', id); }
      else if (op < 73) { log.push('clear'); server.say('CLEARCHAT #orla'); ref.moderate('clear', ''); }
      else if (op < 78) { const p = !!int(2); log.push(`pause ${p}`); s().setPaused(p); ref.setPaused(p); }
      else if (op < 80) { log.push('newest'); s().loadNewest(); ref.loadNewest(); }
      else if (op < 82) { const set = new Set(users.slice(0, 4).filter(() => int(4) === 0).map((u) => `id-${u}`)); log.push(`block ${[...set]}`); s().setBlockedUserIds(set); ref.setBlocked(set); }
      else if (op < 83) { const u = `id-${users[int(4)]}`; log.push(`reveal ${u}`); s().revealBlockedUser(u); ref.reveal(u); }
      else if (op < 85) { const h = !!int(2); log.push(`hide ${h}`); s().setChatHidden(h); ref.flush(); ref.hidden = h; if (!h) ref.unread = 0; }
      else { const ms = 200 + int(1500); log.push(`wait ${ms}`); for (let t = 0; t < ms; t += 10) { vi.advanceTimersByTime(10); ref.tick(); } vi.advanceTimersByTime(200); ref.tick(); s().setChatHidden(s().chatHidden && true); ref.flush(); if (!ref.hidden) ref.unread = 0; }
      // Compares only after a wait, which ends with a flush of the model and time for the store's
      // own. Between waits, the two may hold pending lines differently.
      if (op >= 85) {
        try {
          expect(norm(s().lines)).toEqual(norm(ref.lines)); expect(s().paused).toBe(ref.paused); expect(s().unreadCount).toBe(ref.unread); expect(s().scrollNonce).toBe(ref.scroll);
          expect([...(s().pausedWindow ?? [])].length).toBe([...(ref.window ?? [])].length);
        } catch (e) { console.log('seed', seed, 'step', step, log.slice(-40).join('\n')); throw e; }
      }
    }
    s().disconnect(); vi.useRealTimers();
  }
}, 120000);
