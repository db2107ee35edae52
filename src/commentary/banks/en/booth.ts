/**
 * Supplies English lines for the talk around the action: questions to the partner, crowd noise,
 * score calls, forecasts and closing words. Braces mark slots to fill and <a|b> marks
 * alternatives, so every combination must read well: "<louder|singing> now, and {h}'s are
 * <quiet|just watching>" gives 2 x 2 = 4 sentences. A line must be true wherever its key applies.
 * TIME.lead says "lead by one", so a two-goal lead belongs under TIME.big, and FT_POINT keeps talk
 * of a point away from draws that earn none. PREDICT_HIT and PREDICT_MISS address the forecaster,
 * and their _Y lists are his replies.
 */
export const booth = {
  AGAINST_RUN: [
    "All the pressure from {opp}, and the goal goes to {tm}!",
    "That's against the run of play. {opp} can't quite believe it.",
  ],
  /** of a side's first goal */
  AGAINST_RUN_ONCE: ["{tm} have the goal they were after."],
  ASK: [
    "What do you reckon?",
    "What's caught your eye?",
    "What have you made of it?",
    "Let's hear from you.",
    "What's your view?",
    "Over to you.",
    "What are you seeing out there?",
    "Your thoughts?",
  ],
  ASK_ON: {
    poss: ["{tm} have had more of the ball. What do you make of that?", "What about the possession?"],
    shots: ["{tm} are having more of the shots. Is a goal coming?", "How do the shots look?"],
    target: ["How accurate has the shooting been?"],
    xg: ["What have you made of the chances?", "What about the quality of the chances?"],
    pass: ["Is there a difference in the passing?", "Who looks more comfortable on the ball?"],
    cross: ["What do you make of {tm}'s play down the wings?"],
    corner: [
      "The corners are adding up. What do you make of them?",
      "Will anything come from these corners?",
    ],
    star: ["Who's been the best player out there?", "Who have you liked today?"],
    player: ["Which player shall we talk about?", "Who have you been watching?"],
    gk: ["What about the goalkeepers?", "The keepers have had some work. How are they doing?"],
    cards: ["What about the fouls and the cards?"],
    tactic: ["What do you see tactically?"],
    state: [
      "What do you make of this stage of the match?",
      "How's it going, would you say?",
      "How do you see this one?",
    ],
  },
  /** before he speaks of how they mean to play */
  ASK_PLANS: ["What are you looking for in the way they play?"],
  ATMOS: {
    home: [
      "{h}'s fans are <on their feet|in good voice|singing>. <you can hear it on the pitch|it sounds great>.",
      "The end behind the goal is <bouncing|waving its flags|singing>, and {h}'s fans are <enjoying it|lively>.",
      "The drums are <going|getting faster>, and {h}'s fans <clap along|call their team on>.",
      "{h}'s fans are <behind their team|right behind them|cheering them on>.",
      "The place is <alive|rocking|loud>, with {h}'s fans pushing their team on.",
    ],
    away: [
      "{a}'s fans are <making themselves heard|in good voice|not keeping quiet>.",
      "There's <chanting|singing> from the {a} end.",
      "Down on the pitch you can hear {a}'s fans.",
    ],
    homeTrail: [
      "There's <some muttering|impatience|a restless feel> in the {h} stands.",
      "{h}'s fans want <more than this|a goal|an answer>, and <there are a few boos|it's gone quieter>.",
      "The {h} fans are <shouting for a goal|trying to lift their team>.",
    ],
    homeLead: [
      "There are <songs|smiles|scarves in the air> in the {h} stands.",
      "{h}'s fans are <singing|clapping every pass|enjoying this>, with their side in front.",
    ],
    /** of more than one goal */
    homeSafe: ["{h}'s fans are <relaxed|happy>, the score's how they like it."],
    awayLead: [
      "It's {a}'s fans who are <louder|singing> now, and {h}'s are <quiet|just watching>.",
      "{a}'s fans are <enjoying themselves|having a party>, and the {h} stands <look worried|have gone quiet>.",
    ],
    derby: [
      "The noise at this derby <never stops|is something else>, <you can hardly hear the whistle|and my ears are ringing>.",
      "The two ends are <shouting at each other|answering each other's songs>.",
      "The fans are <living|playing> this one as much as the players.",
    ],
    neutral: [
      "The stands are split in two, <one colour each side|one side loud, the other louder>.",
      "<Half the ground in one colour, half in the other|It has a big-match feel> today.",
    ],
    late: [
      "<Nobody's sitting down|Everybody's up>, <with one eye on the clock|and the nerves are showing>.",
      "The whole ground is <on its feet|holding its breath>.",
    ],
  },
  /** the last word on what was at stake */
  END: {
    champion: [
      "{tm} are champions! Nobody's going to bed early tonight!",
      "It's done! {tm} have won the league!",
    ],
    up: ["{tm} are going up! Get the open-top bus ready!", "They've done it! {tm} are promoted!"],
    safe: [
      "{tm} are staying up! That sound you hear is relief.",
      "The fear is over. {tm} will be in this league next season too.",
    ],
    down: [
      "{tm} are relegated. Some of them can't get up off the grass.",
      "This is where it ends for {tm}. They're down.",
    ],
    waits: ["Now {tm} have to wait for news from the other grounds."],
    ahead: ["That puts {tm} {pts} ahead of {opp}."],
    /** of a side that has not won */
    stillAhead: ["{tm} are still {pts} ahead of {opp}."],
    level: ["{tm} and {opp} are level on points now."],
    lastDay: [
      "That was the last whistle of the league season.",
      "That's the curtain on the league season. Thank you for watching it with us.",
    ],
    firstWin: [
      "{tm} start the league season with three points.",
      "Three points on day one. {tm} are up and running.",
    ],
    firstDraw: ["Both start the league season with a point."],
    legAhead: [
      "{tm} take the lead into the second leg.",
      "The first leg goes to {tm}. The second will have the last word.",
    ],
    legLevel: [
      "It all comes down to the second leg.",
      "No winner in the first leg. The second will decide it.",
    ],
    toFinal: ["{tm} are in the final!", "{tm} are going to the final! One more match, and it's for the cup!"],
  },
  FT: {
    draw0: ["No goals, and no winner", "Neither keeper was beaten", "It finishes goalless"],
    draw: [
      "Nobody could win it",
      "They can't be separated",
      "Both sides go home with a draw",
      "They scored, they conceded, and they met in the middle",
    ],
    drawLate: ["{tm} never gave up, and they got their equaliser late", "That late goal means a lot to {tm}"],
    /** of a side that was two down, or more */
    drawBack: ["{n} goals down, and {tm} got them all back"],
    thriller: [
      "Plenty of goals, and a match to remember",
      "Worth every penny of the ticket",
      "What a match that was",
    ],
    win: [
      "{tm} have won it",
      "The win goes to {tm}",
      "{tm} got the result they wanted",
      "{tm} get to choose the music after this one",
    ],
    big: ["{tm} showed no mercy", "A comfortable win for {tm}"],
    /** of a big win that the chances bear out */
    farBetter: ["{tm} were far better, and the score shows it"],
    comeback: ["{tm} came from behind to win it", "{tm} went behind and turned it round"],
    /** of a side that was two down, or still behind after the break */
    farBack: ["What a comeback from {tm}"],
    late: [
      "{tm} won it in the last few minutes",
      "{tm} waited, and the winner came late",
      "{tm} had the last word",
    ],
    derby: ["The derby belongs to {tm}", "{tm}'s fans will be first into work tomorrow"],
    townDerby: ["{tm} win the derby, and the city is theirs tonight"],
  },
  /** where a draw is worth something */
  FT_POINT: {
    drawLate: ["{tm} rescued a point near the end"],
    drawBack: ["{tm} were {n} goals down, and they still get a point"],
  },
  GK_AGAIN: [
    "That's one more for {gk}.",
    "{tm} keep <trying|shooting>, and {gk} keeps saving.",
    "That's save number {n}!",
  ],
  /** of one who has not been beaten */
  GK_AGAIN_CLEAN: ["{tm} still haven't beaten {gk}."],
  HT: {
    big: ["It's been a dream of a half for {tm}", "{tm} go in with a big lead"],
    level0: ["No goals in the first half", "Nobody has picked the lock yet", "It's goalless at the break"],
    level: ["They go in level", "No winner so far", "All square, and it's down to the second half"],
    lead: [
      "{tm} lead at the break",
      "It's {tm} who go in ahead",
      "{tm} <lead|have the advantage>, but there's another half to come",
      "{tm} will be the happier side at the break",
    ],
  },
  MAN_UP: [
    "There's the extra man! {opp} couldn't cover.",
    "{tm} made the extra man count.",
    "{opp} are a man short, the gap came, and {tm} found it.",
  ],
  MISS_AGAIN: ["He needs a bit more <care|composure> there.", "That's {n} he's put wide or over today."],
  /** of one who has not scored */
  MISS_AGAIN_DRY: ["<That's {n} misses|That's {n} wide or over>, and {who} is still waiting for his goal."],
  PREDICT: [
    "If anybody scores next, it's {tm}.",
    "{opp} are hanging on. Much more of this and there's a goal for {tm}.",
    "{tm} are <really pushing|coming again and again>. They could score any minute.",
    "{opp} are giving them too many shots. I can see a goal coming.",
    "I'm expecting a goal from {tm}.",
    "There's a goal for {tm} on its way. You can write that down.",
  ],
  PREDICT_HIT: [
    "You called it, and there it is!",
    "You told us {tm}, and here's the goal!",
    "Have you seen the tape of this already?",
    "While you're at it, what's the weather doing tomorrow?",
    "The goal is {tm}'s, the prediction was yours!",
  ],
  PREDICT_HIT_Y: [
    "It was coming. {tm} had been pushing hard.",
    "One forecast right. Just don't go looking for the ten I got wrong.",
    "{tm} looked the likelier side, and <now they've scored|there's the goal>.",
    "You could feel that one coming. It's no surprise.",
  ],
  PREDICT_MISS: [
    "You said {tm}, and {opp} have scored!",
    "You said there'd be a goal, and there is. At the other end!",
    "We were waiting for {tm}, and it's {opp} who score.",
  ],
  PREDICT_MISS_Y: [
    "That's football. It makes a fool of me once a week.",
    "{tm} did the pushing, but {opp} <punished them|took their moment>.",
    "{tm} had the pressure, {opp} have the goal. It happens.",
  ],
  PRESSURE: [
    "That goal was coming!",
    "{tm} pushed and pushed, and they've got it.",
    "{tm} had been knocking for minutes, and it's finally come.",
    "{tm} get their reward for all that pressure.",
  ],
  PUNISH: [
    "Miss them, and you pay for it!",
    "{opp} missed a moment ago, and now {tm} have scored.",
    "{opp} will be thinking of the one they missed.",
    "{opp} had their chance. The goal's at the other end.",
  ],
  /** to a figure, to an opinion, to a forecast */
  REACT: {
    fact: [
      "Good point.",
      "That's an important detail.",
      "Worth remembering, that.",
      "Fair enough.",
      "You've done your homework.",
      "Can't argue with that.",
    ],
    opinion: ["You're right.", "I agree.", "That's true.", "Yes, I think so too.", "Fair point."],
    forecast: ["Well, we'll see.", "I'm not so sure. Let's wait.", "I've written that down, you know."],
  },
  SUPERSUB: [
    "{who}'s {n}-minute cameo already has a goal in it!",
    "The manager sent him on, and {who} has scored!",
    "{who} came off the bench and scored!",
    "From the bench to the scoresheet! On came {who}, in went the ball.",
  ],
  TACTIC_PAID: [
    "{tm} changed something, and here's the goal.",
    "New orders from the bench, then a goal.",
    "The {tm} bench couldn't have asked for more.",
  ],
  TIME: {
    goalless: [
      "{min} minutes gone. No goals between {h} and {a}.",
      "{min} minutes played, and it's <nil-nil|still nil-nil>.",
      "If you've just joined us, {h} against {a}, {min} minutes in, <no goals|it's nil-nil>.",
      "{h} 0, {a} 0. <{min} minutes played|We've had {min} minutes>.",
      "{min} minutes, and we're still waiting for a goal.",
    ],
    level: [
      "{min} minutes played: {h} {sh}, {a} {sa}.",
      "{min} minutes on the clock, and it's {h} {sh}-{sa} {a}.",
    ],
    lead: [
      "{min} minutes gone. {tm} lead {sc}.",
      "{h} {sh}, {a} {sa}, {min} minutes played. {opp} <need|want> the equaliser.",
      "{min} minutes in, and {tm} lead by one.",
      "{tm} lead {sc} after {min} minutes, with {opp} <looking for a goal|needing a goal>.",
    ],
    big: [
      "{min} minutes gone. {tm} lead {sc}. It's a <hard|long> match for {opp}.",
      "{h} {sh}, {a} {sa} after {min} minutes. {tm} are <comfortable|a few steps ahead>.",
    ],
    late: [
      "{left} minutes left: {h} {sh}, {a} {sa}.",
      "{min} minutes played, {h} {sh}-{sa} {a}. <We're getting near the end|There'll be added time too>.",
      "{left} minutes to go, and it's {h} {sh}-{sa} {a}. <We're into the final stretch|It's nearly over>.",
      "{h} {sh}, {a} {sa}, with {left} minutes of the ninety left.",
    ],
    half: [
      "Half an hour played: {h} {sh}, {a} {sa}.",
      "Thirty minutes gone, and <it's|the score is> {h} {sh}-{sa} {a}.",
    ],
    hour: [
      "An hour gone: {h} {sh}, {a} {sa}.",
      "Sixty minutes played, and <it's|the score is> {h} {sh}-{sa} {a}.",
    ],
    /** in a second leg, over both */
    tieLead: [
      "{min} minutes gone, and {tm} lead {sc} on aggregate.",
      "{h} {sh}-{sa} {a} tonight, {sc} to {tm} over the two legs.",
      "{min} minutes played, and {opp} need {n} to level the tie.",
      "It's {sc} to {tm} on aggregate, with {min} minutes on the clock.",
    ],
    tieLevel: [
      "{min} minutes gone, and it's {sc} on aggregate.",
      "{h} {sh}, {a} {sa} tonight, and the tie is level.",
      "{min} minutes played, and nothing between them over the two legs.",
    ],
  },
  /** while it can still be needed */
  TIME_CUSHION: ["{tm} lead {sc} after {min} minutes. That's a good cushion."],
  /** of a score that has stood for a while */
  TIME_STILL: {
    level: ["{h} {sh}-{sa} {a}, {min} minutes gone. <Still level|It could go either way>."],
    lead: ["{tm} still have their one-goal lead after {min} minutes."],
  },
};
