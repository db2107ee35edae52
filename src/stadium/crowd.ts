/*
 * Animates the stands: jumping fans, cards and tifo, waves of colour, flags, camera flashes,
 * flares and smoke. A match starts with a reset; goals, hushes and lit flares then merely note a
 * side and a time, and the next drawn frame works out from the clock what they look like. Whatever
 * depends on the canvas size is rebuilt when that size or the scale changes, which each drawing
 * call checks first. Flashes, smoke, confetti and flare places share one seeded random stream, so
 * the same seed with the same calls in the same order gives the same crowd.
 */
import { halfwayX } from "../engine/constants.ts";
import type { Pair, TeamNumber } from "../engine/match_state.ts";
import type { MatchAtmosphere } from "../engine/occasion.ts";
import { clamp } from "../model/clamp.ts";
import { hashString } from "../model/hashes.ts";
import { type DrawingContext, loadImage, type OffscreenDrawing, releaseDrawing } from "../platform/canvas.ts";
import { prefersReducedMotion } from "../platform/device.ts";
import { drawCardStunt } from "./card_stunt.ts";
import { type ConfettiPaper, drawConfettiPapers, throwConfetti } from "./confetti.ts";
import { CrowdLife } from "./crowd_life.ts";
import { drawFanFlag, type FanFlag, makeFlagCloths } from "./flags.ts";
import { drawFlareGlow, type FlareSpot, placeFlares } from "./flares.ts";
import { makeGlow, stampGlow } from "./glow.ts";
import { effectiveGfxQuality } from "./graphics.ts";
import type { PitchFit } from "./pitch_fit.ts";
import { SmokeLayer } from "./smoke.ts";
import { speckle } from "./speckle.ts";
import { drawnArea, type StandSection, standSections, type ViewRect } from "./stand_plan.ts";
import { buildTifoMosaic, drawTifoSheet, type TifoMosaic } from "./tifo.ts";

/**
 * A camera flash at a fixed canvas point; its age against the clock gives its brightness.
 */
interface CrowdFlash {
  x: number;
  y: number;
  born: number;
}

/** Something that a side's fans do since a time of the clock. */
interface CrowdMood {
  team: TeamNumber;
  born: number;
}

/** Seconds that fans celebrate a goal; milliseconds that a camera flash lasts. */
const pulseSeconds = 4.5;
const flashLife = 140;
const smokeGrey = "#b9bdbb";
const white = "#ffffff";

/** The fans in the stands: everything in them that moves. Times are of the high-resolution clock. */
export class StandsCrowd {
  /**
   * Null until the first reset; until then nothing is drawn and no flare can be lit.
   */
  atm: MatchAtmosphere | null = null;
  colors: Pair<readonly string[]> = [[], []];
  secs: StandSection[] = [];
  flares: FlareSpot[] = [];
  /** until when each side's flares burn */
  burn: Pair<number> = [0, 0];
  /**
   * Oldest first; every drawn frame adds new ones and removes the burnt-out ones in place.
   */
  flashes: CrowdFlash[] = [];
  readonly smoke = new SmokeLayer();
  pulse: CrowdMood | null = null;
  quiet: CrowdMood | null = null;
  papers: ConfettiPaper[] = [];
  mosaic: TifoMosaic | null = null;
  crest: CanvasImageSource | null = null;
  pattern = 0;
  private rnd = speckle(1);
  /** the layout that sections, flares, flags and mosaic were made for */
  private width = 0;
  private height = 0;
  private s = 0;
  private flags: FanFlag[] = [];
  private cloths: Pair<(OffscreenDrawing | null)[]> | null = null;
  private readonly life = new CrowdLife();
  /** counts the matches: a crest that arrives late belongs to an earlier one */
  private match = 0;
  private flashGlow: OffscreenDrawing | null = null;
  /** who wants less motion is not dazzled either */
  private readonly dazzles = !prefersReducedMotion();

  reset(
    atmosphere: MatchAtmosphere,
    home: readonly string[],
    away: readonly string[],
    seed: number,
    key: string,
    crestAddress?: string | null,
  ): void {
    this.atm = atmosphere;
    this.colors = [home, away];
    this.burn = [0, 0];
    this.flashes = [];
    this.smoke.forget();
    this.pulse = null;
    this.quiet = null;
    this.papers = [];
    this.crest = null;
    this.pattern = hashString(key || home.join()) % 3;
    // The seed becomes an unsigned whole number, and 0 is replaced by 1.
    this.rnd = speckle(seed >>> 0 || 1);
    // No usable scale matches 0, so the next call that needs the sections lays everything out
    // again. That also replaces the flag cloths, which still show the last match's colours.
    this.s = 0;
    this.dropMosaic();
    const match = ++this.match;
    if (!atmosphere.tifo || !crestAddress) return;
    loadImage(crestAddress).then((image) => {
      // Another reset may have come while the image was loading; the number taken before the load
      // tells whether this is still the same match.
      if (!image || match !== this.match) return;
      this.crest = image;
      // A mosaic may already have been made without the crest; dropping it has the next tifo frame
      // build one that shows it.
      this.dropMosaic();
    });
  }

  /**
   * With a flares value of 0.5 the scorer's flares burn for 5000 + 2000 ms from now. A second goal
   * replaces the running celebration and starts it afresh.
   */
  goal(team: TeamNumber, now: number): void {
    this.pulse = { team, born: now };
    if (this.atm) this.light(team, now + 5000 + 4000 * this.atm.flares);
  }

  hush(team: TeamNumber, now: number): void {
    this.quiet = { team, born: now };
    this.burn[team] = 0;
  }

  light(team: TeamNumber, until: number): void {
    // The later end wins, so a short burn never cuts a longer one short. A match without flares
    // ignores the call.
    if (this.atm && this.atm.flares > 0) this.burn[team] = Math.max(this.burn[team], until);
  }

  confetti(team: TeamNumber, width: number, height: number): void {
    // Draws on the shared random stream, so throwing confetti also changes the flashes and smoke
    // that follow.
    this.papers = throwConfetti(this.colors[team], width, height, this.rnd);
  }

  drawConfetti(context: DrawingContext, height: number, dt: number): void {
    drawConfettiPapers(context, this.papers, height, dt);
  }

  sections(fit: PitchFit, width: number, height: number): StandSection[] {
    // Tiny differences of scale count as the same layout. The very same array is then returned,
    // and prepare relies on that identity.
    const same = width === this.width && height === this.height && Math.abs(fit.s - this.s) < 0.0005;
    if (same) return this.secs;
    this.width = width;
    this.height = height;
    this.s = fit.s;
    this.secs = standSections(fit, width, height);
    this.dropMosaic();
    this.smoke.resize(drawnArea(fit, width, height));
    // Must come before the flags, which are placed from the flares.
    this.flares = placeFlares(fit, height, this.secs, this.rnd);
    this.placeFlags(fit);
    this.dropCloths();
    this.life.build(fit, width, height, this.secs);
    return this.secs;
  }

  /** Seats the crowd, and then gives it its flags and its cards, each at a call of its own. */
  prepare(fit: PitchFit, width: number, height: number): void {
    const seated = this.secs;
    // A different array means that this call has just laid out the stands, which is work enough
    // for one call. The next one makes the cloths, and a further one the mosaic if there is a
    // tifo.
    if (this.sections(fit, width, height) !== seated) return;
    if (!this.cloths) this.makeCloths();
    else if (this.atm?.tifo) this.makeMosaic(fit);
  }

  /** A random point in what a rectangle shows of the sections; null when it shows nothing of them. */
  spot(sections: readonly StandSection[], view: ViewRect): { x: number; y: number } | null {
    // Sections are weighted by their visible area, so that points spread evenly. With areas of 30
    // and 10 and a random 0.8, pick starts at 32; the first section leaves 2, the second takes it
    // below zero and is chosen.
    let total = 0;
    for (const section of sections) total += overlap(section, view);
    if (total <= 0) return null;
    let pick = this.rnd() * total;
    for (const section of sections) {
      const area = overlap(section, view);
      pick -= area;
      // The test of the area matters when pick is exactly 0: a section out of view would otherwise
      // be taken.
      if (area <= 0 || pick > 0) continue;
      const x = Math.max(section.x, view.x);
      const y = Math.max(section.y, view.y);
      const right = Math.min(section.x + section.w, view.x + view.w);
      const bottom = Math.min(section.y + section.h, view.y + view.h);
      return { x: x + this.rnd() * (right - x), y: y + this.rnd() * (bottom - y) };
    }
    // Rounding can leave a trace of pick after the last section; callers treat that like an empty
    // view.
    return null;
  }

  /**
   * The order of the calls is the order of the layers: fans at the bottom, then cards and tifo,
   * colour and darkness over the stands, flags, flashes and flares, with smoke on top. Several
   * steps leave their own alpha and fill behind, which the closing restore undoes for the caller.
   */
  draw(
    context: DrawingContext,
    fit: PitchFit,
    width: number,
    height: number,
    now: number,
    dt: number,
    tifoAlpha = 0,
    tifoRaise = 1,
    view: ViewRect = { x: 0, y: 0, w: width, h: height },
  ): void {
    const { atm } = this;
    if (!atm) return;
    const sections = this.sections(fit, width, height);
    // Ended before anything is drawn, because the strength of a celebration would turn negative
    // past its time.
    if (this.pulse && now - this.pulse.born > pulseSeconds * 1000) this.pulse = null;
    context.save();
    this.drawLife(context, fit, view, atm, now, tifoAlpha);
    if (tifoAlpha > 0.01 && atm.tifo) {
      drawCardStunt(context, sections, this.colors[0], fit.s, tifoAlpha * tifoRaise);
      if (tifoRaise > 0) this.drawTifo(context, fit, now, tifoAlpha, tifoRaise);
    }
    this.drawPulse(context, sections, atm, now);
    this.drawQuiet(context, sections, now);
    this.drawFlags(context, fit, atm, now, tifoAlpha);
    this.drawFlashes(context, fit, sections, view, atm, now, dt, tifoAlpha);
    this.drawFlares(context, fit, now, dt);
    this.smoke.draw(context, fit, view, now);
    context.restore();
  }

  /** The flares alone, as light over a darkened picture. */
  glow(
    context: DrawingContext,
    fit: PitchFit,
    width: number,
    height: number,
    now: number,
    strength: number,
  ): void {
    if (!this.atm || strength <= 0.01) return;
    // Called for its effect: the flares have to match this canvas even if no frame was drawn at
    // this size yet.
    this.sections(fit, width, height);
    context.save();
    // Adds the light to what is already there, so overlapping glows grow brighter.
    context.globalCompositeOperation = "lighter";
    for (const flare of this.flares) {
      drawFlareGlow(context, flare, now, fit.s, this.flareOn(flare, now) * strength * 0.85);
    }
    context.restore();
  }

  /** 0 to 1. */
  private flareOn({ team }: FlareSpot, now: number): number {
    // Flares fade over their last 1.5 seconds. With a flares value of 0.5 the full strength is
    // 0.55 + 0.225 = 0.775, and with 0.75 seconds left it is half of that.
    const left = (this.burn[team] - now) / 1000;
    return this.atm && left > 0 ? Math.min(1, left / 1.5) * (0.55 + 0.45 * this.atm.flares) : 0;
  }

  /** Between the flares, without drawing random numbers: the flares' places must not depend on the flags. */
  private placeFlags(fit: PitchFit): void {
    this.flags = this.flares.map(({ x, y, team }, i) => {
      // Flags stand on the side of their flare that faces away from the halfway line. The
      // remainders vary the distance without chance: flare 0 gets 0.8 metres outward and 3.5 down,
      // flare 1 gets 1.5 and 5.9.
      const outward = x < fit.px(halfwayX) ? -1 : 1;
      return {
        x: x + outward * (0.8 + ((i * 5) % 4) * 0.7) * fit.s,
        y: y + (3.5 + ((i * 3) % 4) * 0.8) * fit.s,
        team,
        phase: i * 2.4,
        cloth: i,
      };
    });
  }

  /**
   * Call it only when there are no cloths: a second set would replace the first without releasing
   * its drawings.
   */
  private makeCloths(): Pair<(OffscreenDrawing | null)[]> {
    this.cloths = [makeFlagCloths(this.colors[0]), makeFlagCloths(this.colors[1])];
    return this.cloths;
  }

  private dropCloths(): void {
    for (const cloth of this.cloths?.flat() ?? []) releaseDrawing(cloth);
    this.cloths = null;
  }

  /**
   * Releases the drawing as well as forgetting it; the next call that wants a tifo builds a new
   * one.
   */
  private dropMosaic(): void {
    releaseDrawing(this.mosaic?.cards);
    this.mosaic = null;
  }

  /** How high fans jump: the singing ends always a little, everybody of a side after its goal. */
  private drawLife(
    context: DrawingContext,
    fit: PitchFit,
    view: ViewRect,
    atm: MatchAtmosphere,
    now: number,
    tifoAlpha: number,
  ): void {
    const { pulse, quiet } = this;
    // At low quality the fans stay seated, except while a goal is celebrated.
    if (!pulse && effectiveGfxQuality() === "low") return;
    // Falls evenly from 1 to 0; 1.8 seconds after the goal it is 0.6.
    const joy = pulse ? 1 - (now - pulse.born) / 1000 / pulseSeconds : 0;
    this.life.draw(context, fit.s, view, now / 1000, (section) => {
      const team = section?.team ?? -1;
      // Fans under the tifo keep still, those in mixed stands too; the away side may go on
      // jumping.
      const holdsCards = tifoAlpha > 0.01 && team !== 1;
      if (holdsCards || (quiet && takesPart(team, quiet.team))) return 0;
      // Metres. At a heat of 0.5 an end jumps 0.3 and the other stands 0.11; a goal adds up to 0.8
      // for its side.
      const singing = section?.end ? 0.1 + 0.4 * atm.heat : 0.05 + 0.12 * atm.heat;
      return pulse && takesPart(team, pulse.team) ? singing + 0.8 * joy : singing;
    });
  }

  private drawTifo(context: DrawingContext, fit: PitchFit, now: number, alpha: number, raise: number): void {
    this.makeMosaic(fit);
    if (this.mosaic) drawTifoSheet(context, this.mosaic, fit.s, now, alpha, raise);
  }

  private makeMosaic(fit: PitchFit): void {
    if (this.mosaic) return;
    const design = { kit: this.colors[0], pattern: this.pattern };
    this.mosaic = buildTifoMosaic(fit, { ...design, crest: this.crest });
    // If no mosaic comes of the crest, it is given up for this match and the plain design is
    // tried, so later frames don't repeat the failed attempt.
    if (!this.mosaic && this.crest) {
      this.crest = null;
      this.mosaic = buildTifoMosaic(fit, { ...design, crest: null });
    }
  }

  /** A wave of colour runs through the stands of the side that scored. */
  private drawPulse(
    context: DrawingContext,
    sections: readonly StandSection[],
    atm: MatchAtmosphere,
    now: number,
  ): void {
    const { pulse } = this;
    if (!pulse) return;
    const t = (now - pulse.born) / 1000;
    // Fades to nothing over the celebration, and a cold crowd starts at half the strength of one
    // with a heat of 1.
    const strength = (1 - t / pulseSeconds) * (0.5 + 0.5 * atm.heat);
    context.fillStyle = this.colors[pulse.team][0] ?? white;
    for (const { x, y, w, h, team } of sections) {
      if (!takesPart(team, pulse.team)) continue;
      // Nine strips along the longer side, each 0.9 radians ahead of the one before, which makes
      // the brightness travel. Mixed stands show it at 0.45 of the strength.
      for (let n = 0; n < 9; n++) {
        const wave = 0.08 + 0.16 * Math.abs(Math.sin(9 * t + 0.9 * n));
        context.globalAlpha = clamp(wave * strength * (team < 0 ? 0.45 : 1), 0, 1);
        if (w > h) context.fillRect(x + (n * w) / 9, y, w / 9, h);
        else context.fillRect(x, y + (n * h) / 9, w, h / 9);
      }
    }
  }

  private drawQuiet(context: DrawingContext, sections: readonly StandSection[], now: number): void {
    const { quiet } = this;
    if (!quiet) return;
    // The stand darkens over 2.5 seconds: one second after the hush the alpha is 0.152, and from
    // 2.5 seconds on it stays at 0.38.
    context.globalAlpha = 0.38 * clamp((now - quiet.born) / 2500, 0, 1);
    context.fillStyle = "#030504";
    for (const { x, y, w, h, team } of sections) {
      if (takesPart(team, quiet.team)) context.fillRect(x, y, w, h);
    }
  }

  /** A few always wave in a hot ground; all of them at the walkout and after a goal. */
  private drawFlags(
    context: DrawingContext,
    fit: PitchFit,
    atm: MatchAtmosphere,
    now: number,
    tifoAlpha: number,
  ): void {
    if (atm.heat < 0.3) return;
    context.globalAlpha = 1;
    const cloths = this.cloths ?? this.makeCloths();
    const seconds = now / 1000;
    for (const flag of this.flags) {
      // A hushed side lowers its flags, and home fans have their hands full while the tifo is
      // shown.
      if (this.quiet?.team === flag.team || (tifoAlpha > 0.01 && flag.team === 0)) continue;
      const scored = this.pulse?.team === flag.team;
      // Each flag has its own slow cycle. At a heat of 0.5 it starts to rise when the sine passes
      // 0.1 and is fully up from 0.6; more heat keeps it up for longer.
      const spell = Math.sin(seconds * 0.13 + flag.phase * 1.7) + 1.6 * atm.heat - 0.9;
      const up = scored || (tifoAlpha > 0 && flag.team === 1) ? 1 : clamp(2 * spell, 0, 1);
      drawFanFlag(context, flag, cloths[flag.team], fit.s, seconds, up);
    }
  }

  private drawFlashes(
    context: DrawingContext,
    fit: PitchFit,
    sections: readonly StandSection[],
    view: ViewRect,
    atm: MatchAtmosphere,
    now: number,
    dt: number,
    tifoAlpha: number,
  ): void {
    if (!this.dazzles) return;
    const { pulse, quiet } = this;
    const awake = quiet ? sections.filter(({ team }) => !takesPart(team, quiet.team)) : sections;
    const rate = 9 * atm.flashes + (pulse ? 55 * atm.flashes : 0) + 25 * tifoAlpha;
    const expected = rate * dt;
    // The fraction becomes a chance, so the rate holds at any frame rate. With a flashes value of
    // 0.4 after a goal it is 3.6 + 22 = 25.6 a second; a frame of 0.016 seconds expects 0.41,
    // which means one flash in about 41 of 100 frames.
    const count = Math.floor(expected) + (this.rnd() < expected % 1 ? 1 : 0);
    for (let i = 0; i < count; i++) {
      let among = awake;
      // Most flashes come from the celebrating side; the rest, or all if none of its stands is
      // awake, come from anywhere not hushed.
      if (pulse && this.rnd() < 0.85) {
        const cheering = awake.filter(({ team }) => takesPart(team, pulse.team));
        if (cheering.length > 0) among = cheering;
      }
      const spot = this.spot(among, view);
      if (spot) this.flashes.push({ ...spot, born: now });
    }

    this.flashGlow ??= makeGlow(
      [0, "rgba(255,255,255,0.95)"],
      [0.35, "rgba(214,228,255,0.35)"],
      [1, "rgba(214,228,255,0)"],
    );
    // Never under 2.88 pixels, so that flashes remain visible on a small pitch; from a scale of
    // 3.75 on it grows with the pitch.
    const radius = 2.4 * Math.max(1.2, 0.32 * fit.s);
    let left = 0;
    for (const flash of this.flashes) {
      // From 1 down to 0 in 140 ms; at 70 ms a flash has half its strength.
      const k = 1 - (now - flash.born) / flashLife;
      if (k <= 0) continue;
      this.flashes[left++] = flash;
      stampGlow(context, this.flashGlow, flash.x, flash.y, radius, k);
    }
    this.flashes.length = left;
  }

  private drawFlares(context: DrawingContext, fit: PitchFit, now: number, dt: number): void {
    for (const flare of this.flares) {
      const on = this.flareOn(flare, now);
      if (on <= 0) continue;
      drawFlareGlow(context, flare, now, fit.s, on);
      // About 3.2 puffs a second from each burning flare: a frame of 0.016 seconds has a chance of
      // 5 per cent.
      if (this.rnd() >= 3.2 * dt) continue;
      // Smoke drifts towards the halfway line, at a speed that scales with the pitch.
      const toward = flare.x < fit.px(halfwayX) ? 1 : -1;
      this.smoke.puffs.push({
        x: flare.x,
        y: flare.y,
        vx: toward * (0.6 + 0.8 * this.rnd()) * fit.s,
        vy: (this.rnd() - 0.5) * 0.5 * fit.s,
        born: now,
        life: (4.5 + 3.5 * this.rnd()) * 1000,
        color: this.rnd() < 0.45 ? (this.colors[flare.team][0] ?? white) : smokeGrey,
      });
    }
  }
}

/** Whose stands join in: a side's own, and the mixed ones when it is the home side. */
const takesPart = (section: number, team: TeamNumber): boolean =>
  section === team || (section < 0 && team === 0);

/**
 * Both sides must be positive before they are multiplied: rectangles apart by 2 and by 3 would
 * otherwise overlap by 6.
 */
function overlap(a: ViewRect, b: ViewRect): number {
  const w = Math.min(a.x + a.w, b.x + b.w) - Math.max(a.x, b.x);
  const h = Math.min(a.y + a.h, b.y + b.h) - Math.max(a.y, b.y);
  return w > 0 && h > 0 ? w * h : 0;
}
