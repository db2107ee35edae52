import "./squad_adapter.css";
import type { Career } from "../../career/career.ts";
import { getNextMatchStatuses } from "../../career/cups/bans.ts";
import { nextGame } from "../../career/next_game.ts";
import { ensureFamiliarity } from "../../career/squad/familiarity.ts";
import {
  getCaptainId,
  pickAutoLineup,
  pickRotatedLineup,
  readLineupFromMatch,
  setCupLineup,
  setLineup,
} from "../../career/squad/line_up.ts";
import { getU19Ids } from "../../career/squad/match_teams.ts";
import type { StoredLineup } from "../../career/squad/records.ts";
import { getOwnSquad } from "../../career/whereabouts.ts";
import type { MatchState, TeamNumber } from "../../engine/match_state.ts";
import { defaultSetPieceTakers } from "../../engine/set_piece_takers.ts";
import { setFam } from "../../engine/tactic_changes.ts";
import { translate } from "../../i18n/translate.ts";
import { rateMainRole } from "../../model/ability.ts";
import type { MatchTeam } from "../../model/match_team.ts";
import type { PositionCode } from "../../model/positions.ts";
import type { Duty, ReservePlayer, SquadAdapter } from "../../tactics_board/options.ts";
import { familiarityFactor, familiarityLevel, tacticSignature } from "../../world_data/people/familiarity.ts";
import { renderPlayerCard } from "../squad/player_card.ts";

/** Lets the tactics board read and change the manager's own squad. `changed` is called after every change. */
export function buildSquadAdapter(
  career: Career,
  engine: MatchState,
  side: TeamNumber,
  changed: () => void,
): SquadAdapter {
  const team = engine.teams[side];
  const { captain, takers = {} } = career;
  // what the board shows goes into the career first: the change builds on it
  const change = (work: () => void) => {
    syncCareerTactics(career, engine, side);
    work();
    changed();
  };
  const store = (lineup: StoredLineup) => {
    if (hasCupLineup(career)) setCupLineup(career, lineup);
    else setLineup(career, lineup);
  };
  return {
    fam: (tactics) => familiarityLevel(ensureFamiliarity(career), tacticSignature(tactics)),
    refam: () => {
      const familiarity = ensureFamiliarity(career);
      const signature = tacticSignature(team.tactics);
      setFam(engine, side, (id) => familiarityFactor(familiarity, signature, id));
    },
    reserves: listReserves(career, team),
    set: (xi, bench) => change(() => store({ xi, bench })),
    // the assistant picks it anew for every match as it is
    best: () => change(() => (career.lineup || hasCupLineup(career)) && store(pickAutoLineup(career))),
    profile: (id) =>
      renderPlayerCard(career, id, { back: { action: "pclose", label: translate("Tahta", "Tactics") } }),
    ...(isCupTieNext(career) && {
      cup: {
        own: hasCupLineup(career),
        setOwn: (on) =>
          change(() => setCupLineup(career, on ? readLineupFromMatch(engine, side) : undefined)),
        rotate: () => change(() => setCupLineup(career, pickRotatedLineup(career))),
      },
    }),
    auto: career.lineup === undefined,
    setAuto: (on) => change(() => setLineup(career, on ? undefined : readLineupFromMatch(engine, side))),
    chosen: { ...takers, ...(captain !== undefined && { captain }) },
    shown: dutiesInForce(career, team),
    setRole: (duty, id) =>
      change(() => {
        if (duty === "captain") career.captain = id;
        else career.takers = { ...career.takers, [duty]: id };
      }),
    setp: {
      v: career.setp ?? {},
      set: (routine) =>
        change(() => {
          career.setp = routine;
        }),
    },
  };
}

/** Takes over what was decided on the board or during the match. A line-up that the assistant picks stays his. */
export function syncCareerTactics(career: Career, engine: MatchState, side: TeamNumber): void {
  career.tactics = { ...engine.teams[side].tactics };
  if (hasCupLineup(career)) setCupLineup(career, readLineupFromMatch(engine, side));
  else if (career.lineup) setLineup(career, readLineupFromMatch(engine, side));
}

/** Of the country's cup: a game in Europe may come before a tie that is already drawn. */
export const isCupTieNext = (career: Career): boolean => nextGame(career)?.kind === "kupa";

/** For the tie that is next. */
const hasCupLineup = (career: Career): boolean => career.cupLineup !== undefined && isCupTieNext(career);

const reserveOrder: readonly PositionCode[] = [
  "GK",
  "DC",
  "DL",
  "DR",
  "DM",
  "MC",
  "ML",
  "MR",
  "AMC",
  "AML",
  "AMR",
  "ST",
];

/** Everybody of the first team who is not in the match squad. */
function listReserves(career: Career, { players }: MatchTeam): ReservePlayer[] {
  const statuses = getNextMatchStatuses(career);
  const youth = getU19Ids(career);
  const place = (role: PositionCode) => reserveOrder.indexOf(role);
  return getOwnSquad(career)
    .filter(({ id }) => !youth.has(id) && players.every((player) => player.id !== id))
    .sort((a, b) => place(a.roles[0]!) - place(b.roles[0]!) || rateMainRole(b) - rateMainRole(a))
    .map(({ id, name, short, nat, no, roles }) => {
      const { cond = 1, inj, ban, leave } = statuses[id] ?? {};
      return {
        id,
        name,
        number: no,
        role: roles[0]!,
        cond,
        ...(short && { short }),
        ...(nat && { nat }),
        ...(inj ? { inj: inj.weeks } : ban && { ban, ...(leave && { leave }) }),
      };
    });
}

/** A chosen taker who does not start leaves his duty to the best of the eleven. */
function dutiesInForce(career: Career, team: MatchTeam): SquadAdapter["shown"] {
  const shown: Partial<Record<Duty, number>> = { ...defaultSetPieceTakers(team) };
  const captain = getCaptainId(career);
  if (captain !== undefined) shown.captain = captain;
  for (const duty of ["pen", "fk", "ck"] as const) {
    const taker = career.takers?.[duty];
    if (team.players.slice(0, 11).some(({ id }) => id === taker)) shown[duty] = taker!;
  }
  return shown;
}
