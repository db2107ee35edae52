import { airDrag, grassDrag } from "../engine/ball_flight.ts";
import {
  ballRadius,
  goalHalfWidth,
  goalHeight,
  gravity,
  postRadius,
  runOffBehindGoal,
  runOffBesideTouchline,
} from "../engine/constants.ts";
import { type GoalNetMesh, goalDepth, goalNetMesh, type NetPanel } from "./net_mesh.ts";

/** The ball as it comes to the goal: goal-local metres and metres a second. */
export interface NetBallStart {
  u: number;
  v: number;
  z: number;
  vu: number;
  vv: number;
  vz: number;
}

/** A blow that shakes the net. */
interface NetBlow {
  u: number;
  v: number;
  z: number;
  speed: number;
}

/** A blow and the second of the simulation at which it fell. */
interface NetHit extends NetBlow {
  t: number;
}

/** The ball against the board behind the goal. */
interface BoardHit {
  t: number;
  v: number;
  z: number;
  speed: number;
}

/** Seconds. */
export const netStep = 1 / 240;
/** Pull of a free node to its place, per second squared; loss of its speed, per second. */
const netRestPull = 9;
const netDamping = 2.2;
const netIterations = 6;
/** Shares corrected in a pass: of what a string is stretched too far, and of what a slack one is bent. */
const netStretchStiffness = 0.5;
const netStraighten = 0.035;
/** The ball weighs as much as this many nodes. */
const ballMassRatio = 24;
/** Shares of its speed that the ball loses in a step on the net: sliding along it, and running into it. */
const netSlideFriction = 0.035;
const netPushFriction = 0.2;
/** Share of the speed after a board: up to a metre high, above that; and what is kept along the board. */
const boardBounceLow = 0.12;
const boardBounceHigh = 0.08;
const boardKeep = 0.5;

/** Distance at which ball and post touch. */
const reach = ballRadius + postRadius;
/** Ball extent on which the net is felt, as offsets in a panel's plane. */
const off = 0.7 * ballRadius;
const samples = [0, 0, off, 0, -off, 0, 0, off, 0, -off];
const thicknessAtCentre = ballRadius;
const thicknessAtOffset = Math.sqrt(ballRadius * ballRadius - off * off);

/** The net of one goal as a cloth, and the ball in it. The same start gives the same run. */
export class GoalNetSim {
  readonly pos: Float64Array;
  readonly prev: Float64Array;
  /** simulated seconds since the start */
  t = 0;
  /** centre of the ball now and a step ago */
  readonly b = new Float64Array(3);
  readonly bq = new Float64Array(3);
  ball0: NetBallStart | null = null;
  hit0: NetBlow | null = null;
  /** the ball came in through the mouth of the goal */
  inside = false;
  /** the ball has touched the net */
  netted = false;
  hits: NetHit[] = [];
  boardHits: BoardHit[] = [];
  /** bits of the axes along which the net pushed the ball in this step, and which way */
  private touch = 0;
  private readonly touchSign = new Float64Array(3);
  /** by panel: a ball from outside has come up to it */
  private readonly outer: boolean[];

  constructor(readonly sh: GoalNetMesh = goalNetMesh) {
    this.pos = Float64Array.from(sh.rest);
    this.prev = Float64Array.from(sh.rest);
    this.outer = sh.panels.map(() => false);
  }

  start(ball: NetBallStart | null, hit: NetBlow | null): void {
    this.ball0 = ball && { ...ball };
    this.hit0 = hit && { ...hit };
    this.reset();
  }

  /** The ball is gone; the net swings on. */
  release(): void {
    this.ball0 = null;
  }

  reset(): void {
    this.pos.set(this.sh.rest);
    this.prev.set(this.sh.rest);
    this.t = 0;
    this.hits = [];
    this.boardHits = [];
    this.netted = false;
    this.outer.fill(false);
    const { ball0, hit0, b, bq } = this;
    if (ball0) {
      b[0] = ball0.u;
      b[1] = ball0.v;
      b[2] = Math.max(ballRadius, ball0.z);
      bq[0] = b[0]! - ball0.vu * netStep;
      bq[1] = b[1]! - ball0.vv * netStep;
      bq[2] = b[2]! - ball0.vz * netStep;
      this.inside = Math.abs(ball0.v) < goalHalfWidth && ball0.z < goalHeight;
    }
    if (hit0) this.shake(hit0.u, hit0.v, hit0.z, hit0.speed);
  }

  /** Where the ball is; z is the height of its lower edge. */
  ball(): { u: number; v: number; z: number } | null {
    return this.ball0 && { u: this.b[0]!, v: this.b[1]!, z: this.b[2]! - ballRadius };
  }

  /** Runs to a time of the simulation; an earlier one starts it anew. */
  advance(time: number): void {
    if (time < this.t - 1e-9) this.reset();
    while (this.t + netStep <= time + 1e-9) this.step();
  }

  /** How much the net still moves. */
  energy(): number {
    let sum = 0;
    for (let i = 0; i < this.pos.length; i++) {
      const speed = (this.pos[i]! - this.prev[i]!) / netStep;
      sum += speed * speed;
    }
    return sum;
  }

  /** Metres by which the farthest node is out of its place. */
  offRest(): number {
    const { pos, sh } = this;
    let farthest = 0;
    for (let i = 0; i < pos.length; i += 3) {
      const du = pos[i]! - sh.rest[i]!;
      const dv = pos[i + 1]! - sh.rest[i + 1]!;
      const dz = pos[i + 2]! - sh.rest[i + 2]!;
      farthest = Math.max(farthest, du * du + dv * dv + dz * dz);
    }
    return Math.sqrt(farthest);
  }

  /** Kicks the net around a point: away from the pitch, outward and down. */
  shake(u: number, v: number, z: number, speed: number): void {
    const kick = Math.min(1.6, 0.12 * speed) * netStep;
    const outward = v < 0 ? -1 : 1;
    const { pos, prev, sh } = this;
    for (let node = 0; node < sh.n; node++) {
      if (!sh.w[node]) continue;
      const i = 3 * node;
      const distance = Math.hypot(pos[i]! - u, pos[i + 1]! - v, pos[i + 2]! - z);
      if (distance >= 1.4) continue;
      const k = kick * (1 - distance / 1.4);
      prev[i]! -= k;
      prev[i + 1]! -= 0.6 * k * outward;
      prev[i + 2]! += 0.4 * k;
    }
    this.hits.push({ t: this.t, u, v, z, speed });
  }

  step(): void {
    this.moveNodes();
    const ball = this.ball0 !== null;
    const way = ball ? this.moveBall() : 0;
    this.touch = 0;
    for (let pass = 0; pass < netIterations; pass++) {
      this.pullStrings();
      if (ball) this.collide();
    }
    const { pos, sh } = this;
    for (let node = 0; node < sh.n; node++) {
      if (sh.w[node] && pos[3 * node + 2]! < 0.005) pos[3 * node + 2] = 0.005;
    }
    if (ball) {
      if (this.touch) this.rubOnNet();
      this.solids();
      if (!this.inside) this.limitSpeed(1.02 * way);
    }
    this.t += netStep;
  }

  private moveNodes(): void {
    const { pos, prev, sh } = this;
    const keep = 1 - netDamping * netStep;
    const pull = netRestPull * netStep * netStep;
    for (let node = 0; node < sh.n; node++) {
      if (!sh.w[node]) continue;
      for (let i = 3 * node; i < 3 * node + 3; i++) {
        const at = pos[i]!;
        const velocity = (at - prev[i]!) * keep;
        prev[i] = at;
        pos[i] = at + velocity + (sh.rest[i]! - at) * pull;
      }
    }
  }

  /** Returns the way it has come. */
  private moveBall(): number {
    const { b, bq } = this;
    const du = b[0]! - bq[0]!;
    const dv = b[1]! - bq[1]!;
    const dz = b[2]! - bq[2]!;
    const keep = 1 - airDrag * Math.sqrt(du * du + dv * dv + dz * dz);
    bq.set(b);
    b[0]! += du * keep;
    b[1]! += dv * keep;
    b[2]! += dz * keep - gravity * netStep * netStep;
    return this.ballWay();
  }

  private ballWay(): number {
    const { b, bq } = this;
    const du = b[0]! - bq[0]!;
    const dv = b[1]! - bq[1]!;
    const dz = b[2]! - bq[2]!;
    return Math.sqrt(du * du + dv * dv + dz * dz);
  }

  private pullStrings(): void {
    const { pos } = this;
    const { edges, len, len0, w } = this.sh;
    for (let e = 0; e < len.length; e++) {
      const a = edges[2 * e]!;
      const c = edges[2 * e + 1]!;
      const i = 3 * a;
      const j = 3 * c;
      const du = pos[j]! - pos[i]!;
      const dv = pos[j + 1]! - pos[i + 1]!;
      const dz = pos[j + 2]! - pos[i + 2]!;
      const square = du * du + dv * dv + dz * dz;
      if (square < 1e-12) continue;
      const length = Math.sqrt(square);
      const wa = w[a]!;
      const wc = w[c]!;
      const g =
        length > len[e]!
          ? ((length - len[e]!) / length / (wa + wc)) * netStretchStiffness
          : ((length - len0[e]!) / length / (wa + wc)) * netStraighten;
      const ga = g * wa;
      const gc = g * wc;
      pos[i]! += du * ga;
      pos[i + 1]! += dv * ga;
      pos[i + 2]! += dz * ga;
      pos[j]! -= du * gc;
      pos[j + 1]! -= dv * gc;
      pos[j + 2]! -= dz * gc;
    }
  }

  /** Ball and net push each other apart. */
  private collide(): void {
    const { panels } = this.sh;
    for (let p = 0; p < panels.length; p++) {
      const panel = panels[p]!;
      const d = panel.sign * (this.b[panel.n]! - panel.plane);
      if (this.inside) {
        if (d < -1.6) continue;
      } else {
        if (!this.outer[p] && !this.comesFromOutside(panel, d)) continue;
        this.outer[p] = true;
        if (d > 1.2 || d < -0.8) continue;
      }
      for (let s = 0; s < samples.length; s += 2) {
        this.collideAt(panel, samples[s]!, samples[s + 1]!, s === 0 ? thicknessAtCentre : thicknessAtOffset);
      }
    }
  }

  private comesFromOutside(panel: NetPanel, d: number): boolean {
    const { b } = this;
    const a = b[panel.a]!;
    const c = b[panel.b]!;
    const inGoal = b[0]! > 0 && b[0]! < goalDepth && Math.abs(b[1]!) < goalHalfWidth && b[2]! < goalHeight;
    return d >= 0 && d <= 1.2 && a >= panel.a0 && a <= panel.a1 && c >= panel.b0 && c <= panel.b1 && !inGoal;
  }

  private collideAt(panel: NetPanel, da: number, db: number, thickness: number): void {
    const { b, pos } = this;
    const { w } = this.sh;
    const { n, cols, rows, ids, sign } = panel;
    const a = b[panel.a]! + da;
    const c = b[panel.b]! + db;
    if (a < panel.a0 || a > panel.a1 || c < panel.b0 || c > panel.b1) return;

    const gridA = ((a - panel.a0) / (panel.a1 - panel.a0)) * (cols - 1);
    const gridB = ((c - panel.b0) / (panel.b1 - panel.b0)) * (rows - 1);
    const i = Math.min(cols - 2, Math.floor(gridA));
    const j = Math.min(rows - 2, Math.floor(gridB));
    const fa = gridA - i;
    const fb = gridB - j;
    const n00 = ids[j * cols + i]!;
    const n10 = ids[j * cols + i + 1]!;
    const n01 = ids[(j + 1) * cols + i]!;
    const n11 = ids[(j + 1) * cols + i + 1]!;
    const w00 = (1 - fa) * (1 - fb);
    const w10 = fa * (1 - fb);
    const w01 = (1 - fa) * fb;
    const w11 = fa * fb;

    const surface =
      w00 * pos[3 * n00 + n]! + w10 * pos[3 * n10 + n]! + w01 * pos[3 * n01 + n]! + w11 * pos[3 * n11 + n]!;
    const gap = this.inside
      ? sign * surface - (sign * b[n]! + thickness)
      : sign * b[n]! - thickness - sign * surface;
    if (gap >= 0) return;

    const m00 = w[n00]!;
    const m10 = w[n10]!;
    const m01 = w[n01]!;
    const m11 = w[n11]!;
    const give = 1 / ballMassRatio + w00 * w00 * m00 + w10 * w10 * m10 + w01 * w01 * m01 + w11 * w11 * m11;
    const direction = this.inside ? sign : -sign;
    const push = direction * (-gap / give);
    pos[3 * n00 + n]! += m00 * w00 * push;
    pos[3 * n10 + n]! += m10 * w10 * push;
    pos[3 * n01 + n]! += m01 * w01 * push;
    pos[3 * n11 + n]! += m11 * w11 * push;
    b[n]! -= push / ballMassRatio;
    this.touch |= 1 << n;
    this.touchSign[n] = -direction;
  }

  private rubOnNet(): void {
    this.netted = true;
    const { b, bq, touch, touchSign } = this;
    for (let axis = 0; axis < 3; axis++) {
      const way = b[axis]! - bq[axis]!;
      const against = touch & (1 << axis) && way * touchSign[axis]! < 0;
      bq[axis]! += way * (against ? netPushFriction : netSlideFriction);
    }
  }

  /** The ball against everything that does not give way. */
  private solids(): void {
    const { b, bq } = this;
    const caught = this.netted && this.inside;
    if (caught) {
      const out = b[0]! - bq[0]!;
      if (out < 0) bq[0]! += out * 0.045;
      if (b[0]! < 0.14) {
        b[0] = 0.14;
        bq[0] = Math.min(bq[0]!, 0.14);
      }
    }
    if (b[2]! < ballRadius) this.touchGround(caught);
    this.touchBoards();
    if (b[2]! <= goalHeight + reach) {
      if (b[2]! < goalHeight) {
        this.touchPost(-goalHalfWidth);
        this.touchPost(goalHalfWidth);
      }
      this.touchBar();
    }
  }

  private touchGround(caught: boolean): void {
    const { b, bq } = this;
    const fall = (b[2]! - bq[2]!) / netStep;
    b[2] = ballRadius;
    bq[2] = fall < -1.2 ? ballRadius + 0.45 * fall * netStep : ballRadius;
    const du = b[0]! - bq[0]!;
    const dv = b[1]! - bq[1]!;
    const speed = Math.sqrt(du * du + dv * dv) / netStep;
    if (speed <= 0) return;
    const loss = grassDrag(speed) * netStep * (caught && du < 0 ? 4 : 1);
    const keep = Math.max(0, speed - loss) / speed;
    bq[0] = b[0]! - du * keep;
    bq[1] = b[1]! - dv * keep;
  }

  private touchBoards(): void {
    const { b, bq } = this;
    const behind = runOffBehindGoal - ballRadius;
    if (b[0]! > behind) {
      const du = b[0]! - bq[0]!;
      const dv = b[1]! - bq[1]!;
      const dz = b[2]! - bq[2]!;
      b[0] = behind;
      if (du > 0) {
        bq[0] = behind + du * (b[2]! < 1 ? boardBounceLow : boardBounceHigh);
        bq[1] = b[1]! - dv * boardKeep;
        bq[2] = b[2]! - dz * boardKeep;
        const speed = du / netStep;
        if (speed > 1.5) this.boardHits.push({ t: this.t, v: b[1]!, z: b[2]!, speed });
      } else {
        bq[0] = behind - du;
      }
    }
    const beside = 34 + runOffBesideTouchline - ballRadius;
    if (Math.abs(b[1]!) > beside) {
      const outward = Math.sign(b[1]!);
      const du = b[0]! - bq[0]!;
      const dv = b[1]! - bq[1]!;
      b[1] = outward * beside;
      if (dv * outward > 0) {
        bq[1] = b[1] + dv * boardBounceLow;
        bq[0] = b[0]! - du * boardKeep;
      } else {
        bq[1] = b[1] - dv;
      }
    }
  }

  private touchPost(v: number): void {
    const du = this.b[0]!;
    const dv = this.b[1]! - v;
    const distance = Math.hypot(du, dv);
    if (distance >= reach || distance < 1e-9) return;
    this.bounce(du / distance, dv / distance, 0, reach - distance, 0, v, this.b[2]!);
  }

  private touchBar(): void {
    const { b } = this;
    if (Math.abs(b[1]!) >= goalHalfWidth) return;
    const du = b[0]!;
    const dz = b[2]! - goalHeight;
    const distance = Math.hypot(du, dz);
    if (distance >= reach || distance < 1e-9) return;
    this.bounce(du / distance, 0, dz / distance, reach - distance, 0, b[1]!, goalHeight);
  }

  /** Off a frame member along a normal; the net feels it at the point that was hit. */
  private bounce(
    nu: number,
    nv: number,
    nz: number,
    depth: number,
    hitU: number,
    hitV: number,
    hitZ: number,
  ): void {
    const { b, bq } = this;
    let du = b[0]! - bq[0]!;
    let dv = b[1]! - bq[1]!;
    let dz = b[2]! - bq[2]!;
    b[0]! += nu * depth;
    b[1]! += nv * depth;
    b[2]! += nz * depth;
    const into = du * nu + dv * nv + dz * nz;
    if (into < 0) {
      du -= 1.65 * into * nu;
      dv -= 1.65 * into * nv;
      dz -= 1.65 * into * nz;
      const speed = -into / netStep;
      const last = this.hits.at(-1);
      if (speed > 1 && (!last || this.t - last.t > 0.08)) this.shake(hitU, hitV, hitZ, speed);
    }
    bq[0] = b[0]! - du;
    bq[1] = b[1]! - dv;
    bq[2] = b[2]! - dz;
  }

  /** The net never throws a ball from outside back faster than it came. */
  private limitSpeed(longest: number): void {
    const way = this.ballWay();
    if (way <= longest || way <= 0) return;
    const { b, bq } = this;
    const keep = longest / way;
    for (let axis = 0; axis < 3; axis++) bq[axis] = b[axis]! - (b[axis]! - bq[axis]!) * keep;
  }
}
