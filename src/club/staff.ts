/*
 * Keeps the six specialists of the manager's club and the candidates who could replace them, and
 * works out how good the staff of any other club is. The state lives on the career: staff,
 * staffPool, staffNext for ids, and staffClub, which says whose people they are. ensureStaff fills
 * all of it and has to run after a change of club; hiring and dismissing then replace the arrays,
 * and expireStaffContracts runs once the season has moved on. Other clubs store nothing: their
 * skills are drawn again from a seed made of club and season, so they come out the same however
 * often they are asked for.
 */
import { type Career, getSeasonSeed } from "../career/career.ts";
import { pushInbox } from "../career/inbox.ts";
import { addFinanceEntry, round3 } from "../career/money/accounts.ts";
import { levelMoneyBase } from "../competitions/club_money.ts";
import { dualFromFunction, dualWith } from "../i18n/dual_builders.ts";
import { joinList, midSentence } from "../i18n/labels.ts";
import { type DualTextMarker, dualText } from "../i18n/markers.ts";
import { makeTranslatedObject } from "../i18n/translate.ts";
import { clamp } from "../model/clamp.ts";
import { clubLevelOrDefault } from "../model/club_registry.ts";
import { pow } from "../model/exact_math.ts";
import { hashString } from "../model/hashes.ts";
import type { ClubId, Money } from "../model/ids.ts";
import { SeededRandom } from "../model/random.ts";
import { randomPersonName } from "./person_name.ts";
import type { StaffMember, StaffRole } from "./records.ts";

/* The people behind the team: one for each role, each with a skill from 1 to 20. */

export const staffRoleNames = makeTranslatedObject<StaffRole>(
  {
    hucum: "Hücum antrenörü",
    savunma: "Savunma antrenörü",
    kondisyon: "Kondisyoner",
    kaleci: "Kaleci antrenörü",
    altyapi: "Altyapı sorumlusu",
    fizyo: "Fizyoterapist",
  },
  {
    hucum: "Attacking coach",
    savunma: "Defensive coach",
    kondisyon: "Fitness coach",
    kaleci: "Goalkeeping coach",
    altyapi: "Head of youth development",
    fizyo: "Physiotherapist",
  },
);

/**
 * Words for the manager, without numbers; the factors themselves are in staff_effects.ts, and the
 * two have to agree.
 */
export const staffRoleEffects = makeTranslatedObject<StaffRole>(
  {
    hucum: "Hücumcular ve orta saha daha hızlı gelişir.",
    savunma: "Savunmacılar ve orta saha daha hızlı gelişir.",
    kondisyon: "30'unu geçenlerde fizik yavaş düşer; maçta sakatlanma azalır.",
    kaleci: "Kaleciler daha hızlı gelişir.",
    altyapi: "Altyapıdan gelen gençler daha yetenekli; 21 yaş altı daha hızlı gelişir.",
    fizyo: "Sakatlar daha çabuk döner.",
  },
  {
    hucum: "Attackers and midfielders develop faster.",
    savunma: "Defenders and midfielders develop faster.",
    kondisyon: "Over-30s lose their physique more slowly; fewer injuries in games.",
    kaleci: "Goalkeepers develop faster.",
    altyapi: "Youth intakes are more talented; under-21s develop faster.",
    fizyo: "Injured players return sooner.",
  },
);

/**
 * The order of the keys above is the order of the random draws for staff and pool, so moving a
 * role gives other people and skills for the same seed.
 */
export const staffRoles = Object.keys(staffRoleNames) as readonly StaffRole[];

export type StaffSkills = Readonly<Record<StaffRole, number>>;

/** What a role without anybody is worth. */
const skillOfNobody = 6;

/** The usual skill at a club. */
export const staffLevelForClub = (clubLevel: number): number => clamp(4 + (clubLevel - 8) * 1.55, 3, 18);

/**
 * The usual skill for the level costs 0.006 of the level's money base, and each point more costs
 * 13% more: three points above make 1.13^3, about 1.44 times as much. The floor keeps a small
 * club's wage from being rounded to nothing.
 */
function staffWage(skill: number, clubLevel: number): Money {
  const factor = pow(1.13, skill - staffLevelForClub(clubLevel));
  return Math.max(0.001, round3(levelMoneyBase(clubLevel) * 0.006 * factor));
}

const toSkill = (value: number): number => Math.round(clamp(value, 1, 20));

/** The same all season. */
function generateStaffSkills(club: ClubId, season: number): StaffSkills {
  // The career's seed is left out on purpose of the result: two careers see the same skills for a
  // club in the same season. The shift by 0 makes the mixed bits an unsigned number.
  const random = new SeededRandom((hashString(`personel:${club}`) ^ Math.imul(season, 0x9e3779b1)) >>> 0);
  // A club of level 12 has 4 + 4 * 1.55 = 10.2 as its usual skill; a draw of +1 makes 12.4, stored
  // as 12.
  const usual = staffLevelForClub(clubLevelOrDefault(club));
  return Object.fromEntries(
    staffRoles.map((role) => [role, toSkill(usual + 2.2 * random.gauss())]),
  ) as StaffSkills;
}

const staffSkillsOf = (staff: readonly StaffMember[]): StaffSkills =>
  Object.fromEntries(
    staffRoles.map((role) => [role, staff.find((member) => member.role === role)?.skill ?? skillOfNobody]),
  ) as StaffSkills;

/** Of any club. */
export function getStaffQuality(
  { staff, staffClub, season }: Pick<Career, "staff" | "staffClub" | "season">,
  club: ClubId,
): StaffSkills {
  // After a move, staffClub still names the old club until ensureStaff has run, so the old people
  // do not count for the new one.
  return staff && staffClub === club ? staffSkillsOf(staff) : generateStaffSkills(club, season);
}

/** The first people whom a manager finds at his club are as good as they were without him. */
export function ensureStaff(career: Career): void {
  const { club, season, staff, staffClub } = career;
  // Makes repeated calls harmless: people already hired for this club are kept, whatever the
  // season.
  if (staff && staffClub === club) return;
  // Here the career's season seed takes part, so names and ages can differ between careers
  // although the skills do not.
  const random = new SeededRandom((getSeasonSeed(career) ^ hashString(`personel:${club}`)) >>> 0);
  const skills = generateStaffSkills(club, season);
  // The array is on the career before it fills, so randomPersonName, which is handed the career,
  // can see who has been named already.
  career.staff = [];
  for (const role of staffRoles) {
    // newStaffMember varies the skill around its mean, so the exact one is put back, and the wage
    // with it, since it was worked out from the varied skill.
    career.staff.push({
      ...newStaffMember(career, role, skills[role], random),
      skill: skills[role],
      wage: staffWage(skills[role], clubLevelOrDefault(club)),
    });
  }
  career.staffClub = club;
  openStaffPool(career, random);
}

/**
 * Uses up an id and several random draws, in a fixed order: name, skill, age, contract. Another
 * order would change everybody made after it from the same seed. Ages run from 34 to 62, and
 * contracts end one to three seasons ahead.
 */
function newStaffMember(career: Career, role: StaffRole, mean: number, random: SeededRandom): StaffMember {
  const { season, club, staffNext: id = 1 } = career;
  career.staffNext = id + 1;
  const person = randomPersonName(career, random);
  const skill = toSkill(mean + 1.8 * random.gauss());
  const born = season - (34 + Math.floor(random.next() * 29));
  const until = season + 1 + Math.floor(random.next() * 3);
  return {
    id,
    ...person,
    born,
    role,
    skill,
    wage: staffWage(skill, clubLevelOrDefault(club)),
    until,
    joined: season,
  };
}

/** Two for each role: one whom everybody can have, and a better one. */
function openStaffPool(career: Career, random: SeededRandom): void {
  const usual = staffLevelForClub(clubLevelOrDefault(career.club));
  // Candidates who were not hired are dropped whenever the pool is opened again.
  career.staffPool = [];
  for (const role of staffRoles)
    for (const mean of [usual - 1, usual + 3.5])
      career.staffPool.push(newStaffMember(career, role, mean, random));
}

/** Good people work for greater clubs or for famous managers. */
export function isStaffOutOfReach(
  { club, rep }: Pick<Career, "club" | "rep">,
  { skill }: StaffMember,
): boolean {
  // Both conditions must hold. Where the usual skill is 10.2, people up to 14 come to anybody; one
  // of 16 asks for a reputation of 40 + 5 * 6 = 70.
  return skill > staffLevelForClub(clubLevelOrDefault(club)) + 4 && rep < 40 + 5 * (skill - 10);
}

/**
 * The seasons left and half a season more: a contract until 2028 costs 2.5 wages in 2026. The
 * lower bound of half a wage also covers one that has run out.
 */
export const staffSeverance = ({ wage, until }: StaffMember, season: number): Money =>
  round3(wage * Math.max(0.5, until - season + 0.5));

/** Whoever had the role has to go. Gives the reason when the candidate does not come. */
export function hireStaff(career: Career, id: number): DualTextMarker | undefined {
  const candidate = career.staffPool?.find((member) => member.id === id);
  if (!candidate) return dualText("Aday artık yok.", "That candidate is no longer available.");
  const { name, role } = candidate;
  if (isStaffOutOfReach(career, candidate)) {
    return dualWith(
      "{name} daha büyük bir kulüp ya da daha ünlü bir hoca bekliyor.",
      "{name} is waiting for a bigger club or a more famous manager.",
      { name },
    );
  }
  // Comes after both refusals, so a candidate who says no costs nobody his job and the club no
  // severance.
  dismissStaff(career, role);
  career.staff = [...(career.staff ?? []), { ...candidate, joined: career.season }];
  // Compares objects, which works because the staff got a copy and the pool still holds the
  // candidate himself.
  career.staffPool = career.staffPool!.filter((member) => member !== candidate);
  return undefined;
}

/** Gives the severance. */
export function dismissStaff(career: Career, role: StaffRole): Money {
  const { staff = [], round, season } = career;
  const member = staff.find((other) => other.role === role);
  // A vacant role costs nothing, which lets hireStaff call this without looking first.
  if (!member) return 0;
  const severance = staffSeverance(member, season);
  if (severance > 0) {
    const text = dualWith("Tazminat · {name}", "Severance · {name}", { name: member.name });
    addFinanceEntry(career, round, text, -severance, "maas");
  }
  career.staff = staff.filter((other) => other !== member);
  return severance;
}

/** With the new season: some whose contracts have ended stay, and there are others to choose from. */
export function expireStaffContracts(career: Career, random: SeededRandom): void {
  const { staff, staffClub, club, season } = career;
  // People of a former club are left alone; ensureStaff replaces them.
  if (!staff || staffClub !== club) return;
  const usual = staffLevelForClub(clubLevelOrDefault(club));
  const gone: StaffMember[] = [];
  career.staff = staff.flatMap((member) => {
    // The season is already the new one: in 2027 a contract until 2026 has ended, and one until
    // 2027 has not.
    if (member.until >= season) return member;
    // Six in ten of those with at least the usual skill stay, for the same wage. The draw is made
    // just for them, so weaker people do not use up random numbers.
    if (member.skill >= usual && random.next() < 0.6) return { ...member, until: season + 1 };
    gone.push(member);
    return [];
  });
  // Before the early return, because there are new candidates even in a summer when nobody leaves.
  openStaffPool(career, random);
  if (!gone.length) return;
  const list = dualFromFunction(() =>
    joinList(gone.map(({ name, role }) => `${name} (${midSentence(staffRoleNames[role])})`)),
  );
  pushInbox(career, 0, "kulup", dualText("Sözleşmesi biten antrenörler", "Coaches out of contract"), [
    dualWith(
      "Sözleşmesi biten {list} kulüpten ayrıldı.",
      "{list} left the club at the end of {n:his contract|their contracts}.",
      { list, n: gone.length },
    ),
    dualText(
      "Boş görevlerin adayları: Soyunma odası → Antrenör ekibi.",
      "Candidates for the vacant roles: Dressing room → Coaching staff.",
    ),
  ]);
}
