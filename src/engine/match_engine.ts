/*
 * Holds the state of one match and offers the calls that drive it. The constructor copies both
 * teams, seeds two random generators, fields both elevens and leaves a kick-off as the first
 * restart. After that the functions behind the methods take this object as their `MatchState` and
 * work on it in place. Tactic changes, substitution requests, talks and the assistant switch are
 * first noted in `orders` with the match time, then carried out.
 */
import { clamp } from "../model/clamp.ts";
import { type FormationSlot, formationSlots } from "../model/formations.ts";
import type { MatchPlayerDef, MatchTeam } from "../model/match_team.ts";
import { SeededRandom } from "../model/random.ts";
import { balancedSliders, type Tactics, tacticSliders } from "../model/tactics.ts";
import { pathLength } from "./ball_flight.ts";
import { finiteOr, halfLength, halfwayX, pitchCentreY } from "./constants.ts";
import { engineAttrs, startingStamina } from "./engine_attributes.ts";
import { newTeamMatchStats } from "./event_log.ts";
import type {
  Appearance,
  BallState,
  EnginePlayer,
  Knockout,
  ManagerSwitches,
  MatchEvent,
  MatchFrame,
  MatchOptions,
  MatchState,
  Pair,
  StatsSnapshot,
  SubRequest,
  TeamNumber,
} from "./match_state.ts";
import { type Order, storableTactics } from "./orders.ts";
import { endEstimate } from "./periods.ts";
import { refreshRoles } from "./player_roles.ts";
import { who } from "./queries.ts";
import { roleLibrary } from "./role_library.ts";
import { pendingFor, requestSub } from "./substitutions.ts";
import { setDefShape, setFam, setTactics, teamTalk } from "./tactic_changes.ts";
import { step } from "./tick.ts";

/**
 * One match between two sides. The same teams, seed, options and calls between steps give the same match. The
 * record's fields are described in `MatchState`.
 */
export class MatchEngine implements MatchState {
  /** All that was asked through the methods below. */
  readonly orders: Order[] = [];
  readonly teams: Pair<MatchTeam>;
  readonly players: EnginePlayer[] = [];
  readonly seed: number;
  readonly bench: Pair<MatchPlayerDef[]> = [[], []];
  readonly appeared: Appearance[] = [];
  readonly subsMade: Pair<number> = [0, 0];
  readonly subWindows: Pair<number[]> = [[], []];
  pendingSubs: SubRequest[] = [];
  readonly ai: ManagerSwitches = { tactics: [true, true], subs: [true, true] };
  readonly kickoffTactics: Pair<Tactics>;
  readonly ball = newBall();
  readonly events: MatchEvent[] = [];
  readonly stats: MatchState["stats"] = [newTeamMatchStats(), newTeamMatchStats()];
  readonly frames: MatchFrame[] = [];
  readonly statsAt: StatsSnapshot[] = [];
  readonly score: Pair<number> = [0, 0];
  t = 0;
  half = 1;
  readonly pens: Pair<number> = [0, 0];
  winner: TeamNumber | null = null;
  finished = false;
  readonly hurt = new Set<number>();
  readonly knockout: Knockout | null;
  readonly neutral: boolean;
  readonly crowd: number;

  readonly lastAdapt: Pair<number> = [-1e9, -1e9];
  nextAi = 60;
  half2Start = halfLength;
  /**
   * Infinity keeps `t` below a start that has not been set yet.
   */
  half3Start = Infinity;
  half4Start = Infinity;
  extraTimeKickoff: TeamNumber = 0;
  shootout: MatchState["shootout"] = null;
  readonly rng: SeededRandom;
  readonly injuryRng: SeededRandom;
  restart: MatchState["restart"] = null;
  setup: MatchState["setup"] = null;
  decideAt = 0;
  skipFrame = false;
  subStep = 0;
  readonly talk: MatchState["talk"] = [
    { morale: 0, aggression: 0 },
    { morale: 0, aggression: 0 },
  ];
  readonly talkMorale: MatchState["talkMorale"] = [new Map(), new Map()];
  carry: MatchState["carry"] = null;
  lastPossession: TeamNumber = 0;
  readonly stoppage: MatchState["stoppage"];
  nextFrame = 0;
  readonly record: boolean;
  readonly frameEvery: number;
  readonly kickoffTeam: TeamNumber;
  readonly pathCache = new Float64Array(pathLength);
  pendingPass: MatchState["pendingPass"] = null;
  lastSetPiece: MatchState["lastSetPiece"] = { kind: "", t: -99, team: 0 };
  lastReception: MatchState["lastReception"] = null;
  lastShotAt = -99;
  diveTo: MatchState["diveTo"] = null;
  kickedAt = -Infinity;
  kicker: EnginePlayer | null = null;
  lastRestart: MatchState["lastRestart"] = null;
  /**
   * Ten seconds before kick-off, so `t - possessionChangedAt` starts at 10, and player movement,
   * which looks for changes under 5 seconds old, does not take the opening for a turnover.
   */
  possessionChangedAt = -10;
  possessionWonX = halfwayX;
  carries = 0;
  readonly active: Pair<EnginePlayer[]> = [[], []];

  constructor(home: MatchTeam, away: MatchTeam, seed: number, options: MatchOptions = {}) {
    const { record = false, frameEvery = 0.2, knockout, neutral = false, crowd } = options;
    this.teams = [copyTeam(home), copyTeam(away)];
    this.seed = seed;
    this.rng = new SeededRandom(seed);
    // Gives injuries a seed of their own, derived from the match seed: 1 becomes 0x51ed1d. XOR
    // yields a signed 32-bit number, and `>>> 0` turns a negative one into its unsigned
    // counterpart.
    this.injuryRng = new SeededRandom((seed ^ 0x51ed1c) >>> 0);
    this.record = record;
    this.frameEvery = frameEvery;
    // Fills the gaps so that readers find both fields: `{}` becomes no first leg and no final.
    // Null or undefined gives null, and the match needs no winner.
    this.knockout = knockout ? { first: knockout.first ?? null, final: knockout.final ?? false } : null;
    this.neutral = neutral;
    // Must be set before `fieldTeam`, which works out attributes from the match, crowd included. A
    // value of 3 is cut to 1.5.
    this.crowd = clamp(finiteOr(crowd, 1), 0.5, 1.5);
    // Home goes first because a player's index is the length of `players` when he is added: home
    // gets 0 to 10, away 11 to 21.
    fieldTeam(this, 0);
    fieldTeam(this, 1);
    this.kickoffTactics = [{ ...this.teams[0].tactics }, { ...this.teams[1].tactics }];
    const { rng } = this;
    // Whole minutes, in seconds: 60 to 180 for the first half, 180 to 360 for the second, 0 for
    // extra time at this stage. Draws of 0.5 and 0.5 give 120 and 300. Changing the order of the
    // draws would change the match a seed gives.
    this.stoppage = [60 + Math.floor(rng.next() * 3) * 60, 180 + Math.floor(rng.next() * 4) * 60, 0, 0];
    this.kickoffTeam = rng.chance(0.5) ? 0 : 1;
    this.restart = { kind: "kickoff", team: this.kickoffTeam, x: halfwayX, y: pitchCentreY, dead: 0 };
  }

  /** Advances the match by a tenth of a second; does nothing once it is finished. */
  step(): void {
    step(this);
  }

  /**
   * Steps until a tick sets `finished`, and returns the engine so that calls can be chained. A
   * finished match comes back unchanged.
   */
  run(): this {
    while (!this.finished) step(this);
    return this;
  }

  setTactics(team: TeamNumber, change: Partial<Tactics>, label?: string): void {
    this.orders.push({ t: this.t, team, tactics: storableTactics(change), label });
    setTactics(this, team, change, label);
  }

  /** True when the substitution is queued for the next dead ball. */
  requestSub(team: TeamNumber, outId: number, inId: number): boolean {
    // Noted before the answer is known, so a refused request stands in `orders` too.
    this.orders.push({ t: this.t, team, sub: { out: outId, in: inId } });
    return requestSub(this, team, outId, inId);
  }

  pendingFor(team: TeamNumber): SubRequest[] {
    return pendingFor(this, team);
  }

  teamTalk(
    team: TeamNumber,
    morale: number,
    aggression = 0,
    perPlayer: Readonly<Record<number, number>> = {},
  ): void {
    this.orders.push({ t: this.t, team, talk: { morale, aggression, players: perPlayer } });
    teamTalk(this, team, morale, aggression, perPlayer);
  }

  letAssistantSubstitute(team: TeamNumber, allowed: boolean): void {
    this.orders.push({ t: this.t, team, assistant: allowed });
    this.ai.subs[team] = allowed;
  }

  setFam(team: TeamNumber, familiarityOf: (id: number) => number): void {
    setFam(this, team, familiarityOf);
  }

  who(id: number | undefined): MatchPlayerDef | undefined {
    return who(this, id);
  }

  endEstimate(): number {
    return endEstimate(this);
  }
}

function newBall(): BallState {
  return {
    x: halfwayX,
    y: pitchCentreY,
    z: 0,
    vx: 0,
    vy: 0,
    vz: 0,
    sx: 0,
    sy: 0,
    owner: null,
    last: null,
    kind: "free",
    passer: null,
    target: null,
    offsideTarget: null,
    offsideSet: null,
    inHands: false,
    shot: null,
    landing: null,
  };
}

/** The engine changes its own copy of the tactics; the players stay the caller's. */
function copyTeam(team: MatchTeam): MatchTeam {
  if (!(team.players.length >= 11)) {
    throw new RangeError(`${team.name} has ${team.players.length} players, a match needs eleven`);
  }
  const tactics = { ...team.tactics };
  // A slider without a finite value gets its balanced one, so that NaN cannot spread through the
  // sums of play.
  for (const slider of tacticSliders) tactics[slider] = finiteOr(tactics[slider], balancedSliders[slider]);
  return { ...team, tactics };
}

/** Puts the eleven into the slots of their formation: by position, else in the order of the list. */
function fieldTeam(m: MatchState, team: TeamNumber): void {
  const { players, tactics } = m.teams[team];
  // `splice` below removes players, so it must work on a copy of the caller's list.
  const left = [...players];
  for (const slot of formationSlots(tactics.formation)) {
    // `findIndex` gives -1 when nobody left plays the position; `Math.max` turns that into 0, the
    // first player still in the list.
    const place = Math.max(
      0,
      left.findIndex(({ role }) => role === slot.role),
    );
    const [def] = left.splice(place, 1);
    // `idx` is read before the push on the next line, so it equals the `index` that `newPlayer`
    // gives him.
    m.appeared.push({ def: def!, team, role: slot.role, on: 0, off: undefined, idx: m.players.length });
    m.players.push(newPlayer(m, def!, team, slot));
  }
  m.bench[team] = left;
  m.active[team] = m.players.filter((player) => player.team === team);
  setDefShape(m, team);
  refreshRoles(m, team);
}

/**
 * `keeper` follows the slot, not the man's own position: an outfield player put in goal counts as
 * keeper. `defenceSlot` and `duties` are only starting values; `fieldTeam` calls `setDefShape` and
 * `refreshRoles` once the eleven are in place.
 */
function newPlayer(m: MatchState, def: MatchPlayerDef, team: TeamNumber, slot: FormationSlot): EnginePlayer {
  return {
    def,
    attrs: engineAttrs(m, def, team),
    team,
    index: m.players.length,
    keeper: slot.role === "GK",
    slot,
    defenceSlot: null,
    duties: roleLibrary.cm,
    x: 0,
    y: 0,
    vx: 0,
    vy: 0,
    stamina: startingStamina(def),
    stunnedUntil: 0,
    run: null,
    support: null,
    yellow: 0,
    off: false,
  };
}
