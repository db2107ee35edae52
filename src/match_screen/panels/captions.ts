/*
 * Chooses, builds and shows the one caption over the pitch. In each frame updateCaption goes
 * through the possible sources by rank: the final kick, then a celebrated goal, a decision, and
 * last a set piece, with nothing shown during interludes, replays and dimmed narration. A builder
 * turns the chosen object into a Caption, and showCaption writes it to the page when its key
 * differs from screen.captionKey. A new caption stays without its "show" class until revealCaption
 * adds it, led by the flag captionWaits. Classes that place the caption have to be set after
 * showCaption, which clears them all.
 */
import { minuteLabel } from "../../engine/match_clock.ts";
import type { MatchEvent, TeamNumber } from "../../engine/match_state.ts";
import { otherTeam } from "../../engine/pitch.ts";
import { joinScore } from "../../i18n/numbers.ts";
import { makeTranslatedObject, translate } from "../../i18n/translate.ts";
import { translateWith } from "../../i18n/translate_with.ts";
import { iconImage } from "../../markup/icons.ts";
import { safeColour, shortNameMarkup, sideNameMarkup } from "../../markup/markup.ts";
import { clamp } from "../../model/clamp.ts";
import { windowHeight } from "../../platform/page.ts";
import { drawLedText } from "../../stadium/led/led.ts";
import { colours } from "../../styles/colours.ts";
import { cameraTransform } from "../drawing/camera.ts";
import { cardColour } from "../drawing/decision_drawing.ts";
import { distanceToGoal } from "../playback/frame_queries.ts";
import { currentSetPiece, dangerousFreeKick } from "../playback/playback.ts";
import type { CelebrationPlan, StoppageDecision } from "../playback/stoppage.ts";
import type { MatchRun, MatchScreen } from "../state.ts";

/** A note over the pitch that says what has happened. Title and sub text are markup. */
interface Caption {
  title: string;
  sub: string;
  colour: string;
  colour2?: string | undefined;
  /**
   * Its presence alone also gives the caption the class "dec".
   */
  icon?: CaptionIcon | undefined;
  /**
   * Read only for an icon without a picture file, which is the card.
   */
  iconColour?: string | undefined;
  /** of a goal: what the board shows now */
  score?: string;
}

type CaptionIcon = "card" | "spot" | "inj" | "flag" | "ball";

/**
 * The card is missing here because it is drawn as a coloured element, not loaded as a picture.
 */
const iconFiles: Readonly<Partial<Record<CaptionIcon, string>>> = {
  spot: "penalty",
  inj: "injury",
  flag: "offside",
  ball: "goal",
};

/** Fetches the pictures ahead of time: the first caption that needs one would come without it. */
export function fetchCaptionIcons(): void {
  // The element never joins the page; setting its markup is enough to make the browser load the
  // images.
  document.createElement("p").innerHTML = Object.values(iconFiles)
    .map((file) => iconImage(file))
    .join("");
}

/** The same key leaves the caption as it is; no caption hides it. True when there is a new one. */
export function showCaption(screen: MatchScreen, key: unknown, caption: Caption | null): boolean {
  // Compared by identity. Callers pass the kick, stoppage, decision or event object itself, so an
  // equal copy would count as a new caption and start again.
  if (key === screen.captionKey) return false;
  screen.captionKey = key;
  screen.captionWaits = caption !== null;
  const { spcap } = screen.page;
  // Drops "show" along with the placement left by the former caption. Without a new caption the
  // old text stays in the element, only without its classes.
  spcap.className = "";
  if (!caption) return false;
  const { title, sub, colour, colour2, icon, iconColour, score } = caption;
  spcap.style.setProperty("--c", colour);
  spcap.style.setProperty("--c2", colour2 ?? colour);
  const file = icon && iconFiles[icon];
  const sign = file
    ? iconImage(file, `art-ico dico ${icon}`)
    : icon
      ? `<i class="dico ${icon}" style="--k:${iconColour}"></i>`
      : "";
  // Inserted as markup, so names have to come through the markup helpers, never as raw engine
  // strings.
  spcap.innerHTML = `${sign}<span><b>${title}</b><small>${sub}</small></span>${score ? "<canvas></canvas>" : ""}`;
  if (score) {
    // The dot grows with the window: a height of 600 gives 6.3, while 300 would give 3.15 and is
    // raised to 3.4.
    const dot = clamp(windowHeight() * 0.0105, 3.4, 7);
    drawLedText(spcap.querySelector("canvas")!, score, dot, colours.led);
  }
  spcap.classList.toggle("dec", icon !== undefined);
  // Follows the score, not the icon, so the final shoot-out kick gets this class too.
  spcap.classList.toggle("goal", score !== undefined);
  return true;
}

/** Its animation starts only when the class has been away for a frame. */
export function revealCaption(screen: MatchScreen): void {
  if (!screen.captionWaits) return;
  screen.captionWaits = false;
  screen.page.spcap.classList.add("show");
}

/** Chooses what is said in this frame; true when that is new. */
export function updateCaption(screen: MatchScreen): boolean {
  const { match } = screen;
  const { finalKick } = match;
  // Outranks everything below until the post-match view is shown. Its score is that of the
  // shoot-out, not liveScore.
  if (finalKick && !match.postMatchShown) {
    return showOnce(screen, finalKick, () =>
      kickCaption(match, finalKick.kick, joinScore(...match.engine.pens)),
    );
  }
  const { activeStoppage: bridge, matchInterlude, activeReplay, narration } = match;
  // Hiding also replaces the key, so a caption cut off here is built anew if its stoppage still
  // runs afterwards.
  if (matchInterlude || activeReplay || narration.dim > 0.5) {
    return showCaption(screen, "", null);
  }
  if (bridge?.celebration && bridge.elapsed < bridge.hold) {
    // The celebration begins without words; this also clears whatever caption stood before the
    // goal.
    if (bridge.elapsed < 0.3) return showCaption(screen, "", null);
    const isNew = showOnce(screen, bridge, () => goalCaption(match, bridge.celebration!.goal));
    // Once is enough: the goal and the scorer's target come from the plan, not from the camera.
    if (isNew) placeGoalCaption(screen, bridge.celebration);
    return isNew;
  }
  const decision = bridge?.decision;
  // once the stop has been replayed, there is no time left to read it again
  if (
    decision &&
    decision.kind !== "goal" &&
    !bridge.replayDone &&
    bridge.elapsed < bridge.hold + bridge.move / 2
  ) {
    // Goals are left out above because the celebration tells them. With a hold of 3 and a move of
    // 2 the caption stays until 4, halfway through the move.
    const isNew = showOnce(screen, decision, () => decisionCaption(match, decision));
    // Repeated in every frame, new caption or not, since the camera may have moved.
    placeCaption(screen, decision);
    return isNew;
  }
  const event = currentSetPiece(match);
  // A set piece at time 0 or earlier stays untold; later kick-offs get their caption.
  if (!event || event.t <= 0) return showCaption(screen, "", null);
  const isNew = showOnce(screen, event, () => setPieceCaption(match, event));
  // the ball waits there
  if (isNew) screen.page.spcap.classList.toggle("low", (event.y ?? 34) < 30);
  return isNew;
}

/** Builds the texts only when they are not there yet. */
function showOnce(screen: MatchScreen, key: unknown, build: () => Caption | null): boolean {
  // Spares building the texts again in every frame. The null passed for a known key hides nothing,
  // because showCaption returns before looking at it.
  return showCaption(screen, key, key === screen.captionKey ? null : build());
}

/** Away from the goal that the ball lies in, and from where the scorer is running to. */
function placeGoalCaption({ page }: MatchScreen, { goalX, to, scorer }: CelebrationPlan): void {
  const { classList } = page.spcap;
  classList.add(goalX > 0 ? "left" : "right");
  // A scorer without a target counts as being on the middle line, 34, and leaves the caption where
  // it is by default.
  classList.toggle("low", (to[scorer]?.y ?? 34) < 34);
}

/** Near the bottom when what it is about lies at the top. */
function placeCaption(screen: MatchScreen, { refAt, pos, ghost }: StoppageDecision): void {
  const { page, pitchFit } = screen;
  const point = refAt ?? pos ?? ghost;
  // With no point to avoid, the caption keeps the place it has.
  if (!point || !pitchFit) return;
  const camera = cameraTransform(screen);
  const { height } = pitchFit;
  const y = pitchFit.py(point.y);
  // Turns the pitch position into the one seen through the camera. With height 600, fy 200 and z
  // 2, a y of 150 becomes (150 - 200) * 2 + 300 = 200; that is under 252, so the caption goes low.
  const shown = camera ? (y - camera.fy) * camera.z + height / 2 : y;
  page.spcap.classList.toggle("low", shown < 0.42 * height);
}

const side = ({ engine }: MatchRun, team: TeamNumber): string => sideNameMarkup(engine.teams[team]);

/**
 * Null for an unknown player, which joined then leaves out together with its separator.
 */
const short = ({ engine }: MatchRun, id: number | undefined): string | null => {
  const player = engine.who(id);
  return player ? shortNameMarkup(player) : null;
};

const kitOf = ({ engine, displayColours }: MatchRun, team: TeamNumber) => ({
  colour: displayColours[team],
  colour2: safeColour(engine.teams[team].color2),
});

const joined = (...parts: (string | null | undefined)[]): string => parts.filter(Boolean).join(" · ");

const scoreLine = (match: MatchRun): string =>
  `${side(match, 0)} ${joinScore(...match.liveScore)} ${side(match, 1)}`;

const cardLabel = (colour: "yellow" | "red"): string =>
  colour === "red" ? translate("Kırmızı kart", "Red card") : translate("Sarı kart", "Yellow card");

/**
 * The colours follow the decision's team in the cases that spread kit; breaks between periods take
 * the LED colour and no icon. A card's player comes before the decision's own id, as a penalty may
 * carry only the card.
 */
export function decisionCaption(match: MatchRun, decision: StoppageDecision): Caption | null {
  const { kind, team, card, id, hurt } = decision;
  const kit = kitOf(match, team);
  const player = short(match, card?.id ?? id);
  const cardIcon = card && ({ icon: "card", iconColour: cardColour(card) } as const);
  switch (kind) {
    case "penalty": {
      const title = translate("Penaltı", "Penalty");
      if (!card) return { title, sub: side(match, team), ...kit, icon: "spot" };
      const label = card.second
        ? translate("İkinci sarı, kırmızı", "Second yellow, red")
        : cardLabel(card.colour);
      return { title, sub: joined(label, player), ...kit, ...cardIcon };
    }
    case "red":
    case "yellow": {
      // Both kinds of card decision must carry their card; it is read without a check.
      const sentOff = card!.second ? translate("oyundan atıldı", "sent off") : null;
      const title = card!.second ? translate("İkinci sarı", "Second yellow") : cardLabel(card!.colour);
      return { title, sub: joined(player, side(match, team), sentOff), ...kit, ...cardIcon };
    }
    case "injury":
      return {
        title: translate("Sakatlık", "Injury"),
        sub: joined(player, hurt?.carried ? translate("sedye geliyor", "stretcher on") : side(match, team)),
        ...kit,
        icon: "inj",
      };
    case "offside":
      return {
        title: translate("Ofsayt", "Offside"),
        sub: joined(player, side(match, team)),
        ...kit,
        icon: "flag",
      };
    case "halftime":
      return { title: translate("Devre arası", "Half-time"), sub: scoreLine(match), colour: colours.led };
    case "extratime":
      return {
        title: translate("Uzatmalar", "Extra time"),
        sub: joined(scoreLine(match), translate("2×15 dakika", "2×15 minutes")),
        colour: colours.led,
      };
    case "ethalftime":
      return {
        title: translate("Uzatma · devre", "Extra time · break"),
        sub: scoreLine(match),
        colour: colours.led,
      };
    case "shootout":
      return {
        title: translate("Seri penaltılar", "Penalty shoot-out"),
        sub: firstKick(side(match, team)),
        ...kit,
        icon: "spot",
      };
    // Needs decision.kick. No score is passed, so a kick during the shoot-out shows no LED board,
    // unlike the final one.
    case "pen":
      return kickCaption(match, decision.kick!);
    // The celebration has its own caption through goalCaption.
    case "goal":
      return null;
  }
}

function kickCaption(match: MatchRun, kick: MatchEvent, score?: string): Caption {
  const { team, player, other, ok, detail } = kick;
  const saved = !ok && detail === "save";
  const keeping = otherTeam(team);
  const title = ok
    ? translate("Gol", "Goal")
    : saved
      ? translate("Kurtardı", "Saved")
      : detail === "post"
        ? translate("Direk", "Post")
        : translate("Kaçtı", "Missed");
  // A save belongs to the keeper: for a kick by team 0 the name is that of other, and side and
  // colours are those of team 1. Any other result names the taker.
  const [who, of] = saved ? ([other, keeping] as const) : ([player, team] as const);
  return {
    title,
    sub: joined(short(match, who), side(match, of)),
    ...kitOf(match, of),
    icon: "spot",
    ...(score && { score }),
  };
}

/**
 * An own goal names the player in goal.other but keeps the colours of goal.team, the side it
 * counts for. The score is read when the caption is built, so liveScore must already include this
 * goal.
 */
export function goalCaption(match: MatchRun, goal: MatchEvent): Caption {
  const { engine } = match;
  const own = goal.detail === "own";
  const scorer = short(match, own ? goal.other : goal.player) ?? side(match, goal.team);
  return {
    title: translate("Gol!", "Goal!"),
    sub: joined(own ? translate("Kendi kalesine", "Own goal") : null, scorer, minuteLabel(engine, goal.t)),
    ...kitOf(match, goal.team),
    icon: "ball",
    score: joinScore(...match.liveScore),
  };
}

/**
 * Keyed by event type. Any type that reaches setPieceCaption needs an entry, since the title is
 * read without a check.
 */
const setPieceNames: Readonly<Record<string, string>> = makeTranslatedObject(
  {
    corner: "Korner",
    goalkick: "Aut",
    throwin: "Taç",
    freekick: "Frikik",
    penalty: "Penaltı",
    kickoff: "Santra",
  },
  {
    corner: "Corner",
    goalkick: "Goal kick",
    throwin: "Throw-in",
    freekick: "Free kick",
    penalty: "Penalty",
    kickoff: "Kick-off",
  },
);

export function setPieceCaption(match: MatchRun, event: MatchEvent): Caption {
  // Infinity fails the comparison below, so other set pieces never tell a distance.
  const metres = event.type === "freekick" ? distanceToGoal(match.engine, event) : Infinity;
  return {
    title: setPieceNames[event.type]!,
    sub: joined(
      side(match, event.team),
      metres < dangerousFreeKick ? metresToGoal(Math.round(metres)) : null,
    ),
    ...kitOf(match, event.team),
  };
}

const metresToGoal = (metres: number): string =>
  translateWith("kaleye {metres} m", "{metres} m from goal", { metres });

const firstKick = (name: string): string => translateWith("İlk atış {name}", "First kick {name}", { name });
