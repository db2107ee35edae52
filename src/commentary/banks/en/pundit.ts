/**
 * Supplies the English lines of the expert voice, on figures, players, the state of play and the
 * story behind the match. Slots change meaning from key to key: with n = 9 and m = 2, ON_TARGET
 * tells of 9 shots with 2 on target, SHOTS of 9 shots against 2, and STORY.topClose uses the same
 * pair for league places. A suffixed key holds claims that need a stricter condition, so moving
 * DEFENCE_TIGHT's lines into DEFENCE could praise a defence that has conceded. OPEN entries end in
 * a comma or colon because another line must follow them.
 */
export const pundit = {
  /** what a side is after, while this is not the last match */
  AIM_SOON: {
    title: ["{tm} are in the title race, and there's hardly time left to make up for a bad day."],
    promotion: ["{tm} want to go up, and the season's nearly over."],
    survival: ["{tm} are fighting to stay up, and the season's nearly over. Every point is gold."],
  },
  BUSY_GK: [
    "{who} has made {n} saves. He's been kept busy.",
    "{n} saves now. {who} would like a quieter day.",
    "{n} saves. {who}'s gloves are earning their money.",
    "{who} has saved {n} so far. He can't say he had nothing to do.",
  ],
  CARDS: [
    "{who} is on a yellow, so he has to think before every tackle.",
    "Yellow cards so far: {n}. The referee's <pen has been busy|notebook is filling up>.",
  ],
  /** of a man who has to defend */
  CARDS_DUEL: ["{who} has a card. If I were the other manager I'd run at him all day."],
  /** of a man who plays on a flank */
  CARDS_FLANK: ["{who} has a card. If I were the other manager I'd attack that side."],
  /** in the first hour */
  CARDS_EARLY: ["The referee won't let everything go, and both sides know it."],
  /** while the last one is still an early one */
  CARDS_FIRST: ["An early yellow makes you think twice before you put a foot in."],
  /** of a referee who has shown a few by then */
  CARDS_MANY: [
    "The referee isn't shy with his cards. Better to stay on your feet.",
    "I wouldn't push my luck with this referee.",
  ],
  /** of a side with several, and eleven men */
  CARDS_FULL: ["{tm} have to watch the cards. Lose a man and it gets very hard."],
  CORNERS: [
    "{n} corners for {tm} against {m}. Watch the set pieces.",
    "{tm} lead the corner count {n}-{m}. If they win the first ball, there's a goal in it.",
  ],
  CREATOR: [
    "{who} has set up {n} shots. <His team-mates owe him a coffee|Give him the ball and something happens>.",
    "{n} shots have come from {who}'s passes. <He keeps looking for that ball|He knows where to put it>.",
  ],
  CROSSES: [
    "{n} crosses from {tm}. It only takes one good one.",
    "That's {n} crosses. For {tm} the way in is <out wide|round the outside>.",
    "{tm} have crossed it {n} times. I'd have a man at the back post.",
  ],
  DEFENCE: [
    "{tm} have won the ball {n} more times than the other side. You can't fault the effort.",
    "When {tm} lose the ball, everybody works to win it back.",
    "{tm} are winning the tackles. That takes heart.",
  ],
  /** of a side that is well ahead in it */
  DEFENCE_CLEAR: ["Count the balls won, and {tm} are {n} ahead. That takes a lot of running."],
  /** of a side that is told to press */
  DEFENCE_PRESS: ["{tm} go after everything. They've won the ball {n} more times than the other side."],
  /** of a side that has conceded nothing */
  DEFENCE_TIGHT: [
    "{tm} are <compact|disciplined> at the back. {opp} are struggling to find space.",
    "{tm} keep defence and midfield close together. That's why they win it back quickly.",
  ],
  DRY: {
    poss: [
      "They have the ball but not the chances. {tm} need to be braver up front.",
      "{pct} per cent of the ball and no goal. {tm} are finding it hard to make a clear chance.",
      "{tm} <move it around|pass it> nicely, but there aren't enough runs into the box.",
      "Having the ball isn't enough. {tm} need that final pass.",
    ],
    shots: [
      "{n} shots and no goal. {tm} are still missing the finish.",
      "{tm} have had {n} shots without a goal. Keep that up and it'll come.",
    ],
    /** while nobody has scored */
    shotsAll: ["{n} shots from {tm}, {m} from {opp}, and none of them has gone in."],
    cross: [
      "{n} crosses, no goal. {opp} are dealing with them, so {tm} should try the middle too.",
      "{n} crosses from {tm} and nothing to show. Try one along the ground.",
    ],
    corner: [
      "{n} corners, no goal. {tm} could <take one short|try something different>.",
      "No goal from {n} corners for {tm}. One good delivery changes that.",
    ],
  },
  FIRST_GOAL: [
    "{who} is off the mark in the league this season.",
    "That's his first league goal of the season. It'll do {who} good.",
    "{who} has his first in the league this season. Every player needs that one.",
    "{who} hadn't scored in the league this season. He has now, and that's a weight off.",
  ],
  FOULED: [
    "{n} fouls on {who}. <He's taken a few knocks|He'll feel that tomorrow>.",
    "{who} has been fouled {n} times. He keeps getting up.",
  ],
  FOULER: [
    "{n} fouls from {who} and no card. <He's pushing his luck|The next one could be a yellow>.",
    "That's {n} fouls by {who}. Somebody on the bench should have a word.",
  ],
  HALF: [
    "I thought {tm} were the better side in that half.",
    "{tm} looked more dangerous. {opp} have to find an answer to that.",
  ],
  /** of a side that is not ahead */
  HALF_SCORE: ["Forget the score for a moment, {tm} were a step ahead."],
  /** of opponents who are not ahead */
  HALF_ANSWER: [
    "{tm} looked more dangerous. {opp} will want more from the second half.",
    "{opp} have a few things to sort out in the dressing room.",
  ],
  /** where neither side made more of it */
  HALF_EVEN: [
    "There was nothing between them. <One small mistake|One set piece> after the break would do it.",
    "It's finely balanced. Whoever takes the first risk could win it.",
  ],
  /** of a side that was far better, and is well ahead */
  HALF_FAR: [
    "{tm} could hardly have played a better half.",
    "{tm} got far more out of that half. {opp} have to do a lot better after the break.",
  ],
  /** while there is something to play for */
  HALF_OPENS: [
    "I'm looking forward to the second half. <Legs get tired and the gaps come|The bench can make a difference>.",
  ],
  /** chances even, but one side leads */
  HALF_TAKEN: ["The chances were about even, and it's {tm} who lead."],
  /** where the ball was shared as well */
  HALF_TAKEN_EVEN: ["There's nothing between them but the finishing. {opp} will know that."],
  OFFSIDES: [
    "{tm} have been caught offside {n} times. <The runs are too early|The pass has to come sooner>.",
    "{tm} have been offside {n} times. {opp} won't mind.",
  ],
  ON_TARGET: [
    "{m} on target from {n} shots by {tm}. <They can do better than that|The photographers behind the goal should watch out>.",
    "{n} attempts from {tm}, {m} on target. <You have to make the keeper work|You have to hit the target first>.",
  ],
  ON_TARGET_GOOD: [
    "{n} shots from {tm}, {m} on target. That's a good return.",
    "{m} of {tm}'s {n} shots have been on target. Most sides would take that.",
  ],
  /** of shots that the keeper has had to save */
  ON_TARGET_SAVED: ["{n} shots from {tm}, {m} on target. They've made the keeper work."],
  /** before a figure, before an opinion */
  OPEN: {
    fact: ["Looking at my notes,", "Worth noting:", "One thing I've noticed:", "Keep an eye on this:"],
    opinion: ["Look,", "The way I see it:", "Well,", "Put it this way:", "Tell you what,"],
  },
  PASSER: [
    "{m} out of {n} passes completed. {who} <looks after the ball|doesn't give much away>.",
    "{who} has found his man with {m} of {n} passes. They trust him with it.",
  ],
  /** of the man with the most passes of the match */
  PASSER_MOST: ["{who} has tried {n} passes and {m} have found a man. Everything goes through him."],
  PASS_ACC: [
    "Passing accuracy, {tm} {pct} per cent, {opp} {m}. <There's a gap there|{tm} are more comfortable on it>.",
    "{tm} are completing {pct} per cent of their passes, {opp} {m}. <That's a big difference|You can see it>.",
  ],
  /** of a side that has more of the ball as well */
  PASS_KEEP: [
    "{pct} per cent against {m} in the passing. {tm} keep it, {opp} <lose it quickly|soon give it back>.",
  ],
  POSS: [
    "{tm} pass it around and {opp} do more of the running. Chasing is the tiring part.",
    "{opp} have seen less of the ball, so every attack of theirs has to count.",
  ],
  /** of opponents who hardly have the ball */
  POSS_ALONE: [
    "When {opp} win it they <lose it again quickly|don't keep it for long>, and {tm} have it back.",
  ],
  /** of opponents who sit back and are not behind */
  POSS_PLAN: [
    "{tm} have had {pct} per cent of the ball. {opp} don't seem to mind.",
    "{opp} have given up the ball to close the space. That's a plan too.",
  ],
  /** of a side that is not behind */
  POSS_CONTROL: ["{pct} per cent possession. {tm} set the pace."],
  QUIET: [
    "{who} has <hardly had the ball|been out of the game>. {opp} haven't had to worry about him.",
    "{who} isn't getting any service. <He should drop back and get it|He needs someone closer to him>.",
  ],
  /** when there is hardly time to draw up plans */
  RED_LATE: [
    "It's a long walk to the dressing room, and everybody's watching.",
    "This late in the game you have to keep a cool head. He'll be sorry for that one.",
  ],
  RED_TALK: ["After that card both managers will be redrawing their plans."],
  /** against eleven */
  RED_TALK_SHORT: [
    "{tm} have to stay close together now. The next five minutes matter a lot.",
    "{opp} should use the wings. Make them run and the gaps will come.",
    "A side that loses a man <sometimes defends better|sometimes runs harder>. {tm} will hold on to that.",
    "When {tm} get the ball they should keep it and have a rest.",
  ],
  SEASON_GOALS: [
    "That's {n} in the league this season for {who}.",
    "League goal number {n} for {who}. They're adding up.",
    "{n} in the league for {who}. That won't hurt his confidence.",
    "{who} has {n} league goals now, and he'll remember every one.",
    "{who} takes his league tally to {n}.",
    "{n} league goals this season for {who}. He'll want a few more.",
  ],
  SECOND_HALF: [
    "I'm watching how {tm} start. That tells you what was said at half-time.",
    "You have to be awake in the first five minutes after the break.",
    "Let's see if the managers have changed anything.",
  ],
  SHOOTER: [
    "{n} shots from {who}. <He's always thinking of goal|He likes to shoot>.",
    "{who} has had {n} shots. <Nobody has to ask him twice|He isn't shy>.",
    "You don't score if you don't shoot. {who} has had {n} shots.",
  ],
  SHOTS: ["{tm} lead the shot count {n}-{m}. They're having more of a go."],
  /** of a side that is well ahead in them */
  SHOTS_CLEAR: [
    "{n} shots for {tm}, {m} for {opp}. <You can see who's having a go|Shots don't cost anything>.",
  ],
  SHOTS_CLOSE: ["{n} shots at one end, {m} at the other. There's hardly anything in it."],
  SHOTS_NONE: [
    "{opp} haven't had a shot. <{tm}'s defence are doing their job|{tm} won't let them near>.",
    "{n} shots for {tm}, none for {opp}. <{opp} can't hold the ball up front|{opp} have to find a way>.",
  ],
  STAR: [
    "Nobody on the pitch has been better than {who} so far.",
    "My vote for man of the match so far is {who}.",
    "{who} is <having a very good game|showing his class today>. Keep watching him.",
    "Young players should watch {who} today.",
    "{who} is having one of his good days.",
  ],
  /** who is often on the ball */
  STAR_SOUGHT: [
    "When his team-mates need a way out they look for {who}. Players know who's having a good day.",
  ],
  STATE: {
    /** goalless, with hardly a shot */
    careful: [
      "Neither side is risking much at the moment.",
      "Nobody wants to be the one who makes the first mistake.",
    ],
    level: [
      "At a score like this, every mistake counts double.",
      "Level matches often turn on a small mistake.",
      "<A set piece|One good pass> could tip this one.",
      "One goal would change a lot.",
    ],
    lead: [
      "{tm} are in front, so there's no need to hurry.",
      "{tm} have the lead. Now keep the ball, that's the easiest way to defend.",
      "Teams drop back when they lead, without noticing. {tm} have to watch that.",
      "The others have to come out, so {tm} will find space behind them.",
    ],
    leadNext: ["Will {tm} <sit on this|go for another>? We'll see."],
    trail: [
      "{tm} are behind, so they need more men forward.",
      "{tm} have to be patient. Hurry, and you lose the ball.",
      "{tm} need <men in the box|the second balls>.",
      "{tm} have to take risks, but they can't forget what's behind them.",
      "If {tm} get a goal, the whole mood changes.",
    ],
    late: [
      "This is when you find out how good your bench is.",
      "Keep it simple at this stage. Every ball you lose is another run back.",
      "Ask any manager, these are the longest minutes of a match.",
      "It's about concentration now. One look at the clock, and your man is gone.",
    ],
    /** nobody can turn it round any more */
    over: [
      "This one's settled. Now I'm watching who still runs back.",
      "From here on it's about getting everybody home in one piece.",
      "Minutes like these show you who hates conceding.",
    ],
    /** while the season is long */
    overSoon: ["There's nothing left to win here, but a few are playing for their place in the side."],
    early: [
      "It's too early to read much into this.",
      "I'm looking at who <wants the ball|takes charge in midfield>.",
      "Early on I watch the defenders' first passes. That's where the nerves show.",
      "It hasn't settled yet, and everybody's finding his feet.",
    ],
  },
  STORY: {
    derby: [
      "It doesn't matter who's stronger on paper in a derby.",
      "The first tackle in a derby <is always a strong one|tells you a lot>. It's a hard one for the referee.",
      "This match starts a week early, at the barber's.",
      "Win a derby and you enjoy it all season.",
    ],
    townDerby: ["Fans of both clubs work in the same offices. Somebody's buying the coffee for a month."],
    top: ["Two of the best sides in the league. I'm expecting a good match."],
    /** of two that can still change places */
    topClose: ["{tm} are {n} in the league, {opp} {m}. It's a big one for the top places."],
    /** of two that are both after the same prize */
    topRace: [
      "Both have their eyes on the top. Whoever wins this wins a lot.",
      "Title races are decided <in matches like this|by points like these>.",
    ],
    bottom: [
      "{tm} are {n} in the league, and they need every point.",
      "It's hard playing down there. {tm} need a solid start.",
      "Down there <it's points, not style|points come first>. {tm} know that.",
      "If you want to stay up, you have to win matches like this.",
    ],
    gap: [
      "{tm} are {n} points better off in the table. <That counts for nothing out there|Out there it starts at nil-nil>.",
      "The table says {tm} by {n} points. The table isn't playing today.",
      "{n} points between them. I've seen a gap like that forgotten by half-time.",
    ],
    /** of a gap that can still close */
    gapClose: [
      "There are {n} points between them. {opp} want to close that gap.",
      "A win today cuts into that gap of {n} points. That's what {opp} are here for.",
    ],
    /** in the last rounds, of a side that can still win the league */
    title: ["Somebody on the {tm} bench will have an ear on the other grounds. That's a title race for you."],
    promotion: ["{tm} can smell promotion. Now they have to keep their nerve."],
    survival: [
      "Nobody at {tm} will have slept well this week. They're playing for their place in this league.",
    ],
    /** of a side for which this match can settle it */
    winTitle: [
      "If {tm} win today, they're champions. It's that simple, and that hard.",
      "The champagne is on ice. One win, and the title belongs to {tm}.",
    ],
    winUp: ["If {tm} win today, they're promoted. You wait a whole season for a day like this."],
    winSafe: ["If {tm} win today, they're safe. Then everybody can sleep again."],
    loseDown: [
      "Defeat today sends {tm} down. You feel a day like this in your legs.",
      "{tm} can't lose today, or they're down. A point keeps the hope alive.",
    ],
    /** in the last round */
    loseDownLast: ["If {tm} lose today, they're down. It doesn't get harder than that."],
    won: [
      "{tm} already have what they wanted. Today they can enjoy themselves.",
      "The job's done for {tm}, and the party isn't over. Let's see what the legs say about that.",
    ],
    lost: ["{tm} are already down. Today it's about pride."],
    pointTitle: ["One point today, and {tm} are champions."],
    pointUp: ["One point today, and {tm} are promoted."],
    pointSafe: ["One point today, and {tm} are staying up."],
    mustWin: ["{tm} have to win today. Even a draw sends them down."],
    formGood: [
      "Recent results for {tm}: {form}. They're a confident side.",
      "{tm} come into this in good form: {form}.",
      "{form}: {tm} have got used to winning.",
    ],
    formBad: [
      "{tm} are having a hard time of it: {form}.",
      "Recent results for {tm}: {form}. One win would change a lot.",
      "{form}, and {tm} want to turn that round today.",
    ],
    cup: [
      "The league table means nothing in the cup.",
      "The cup loves a surprise, and nobody is safe in it.",
    ],
    /** of a tie in one match */
    cupOnce: ["The loser goes out. There's no next week in this one."],
    semi: [
      "Nobody remembers who lost the semi-final.",
      "This close to a final the legs get heavy. Whoever stays calm gets there.",
    ],
    euro: [
      "There's nothing like a European night.",
      "In this league phase <every point|every goal> moves the table.",
      "Results here count for the country's ranking too.",
    ],
    /** while it is still in reach */
    euroTarget: ["The top eight go straight into the last sixteen. That's the target."],
    /** where nobody has said so yet */
    firstOfTwo: [
      "This is the first leg. There's another one to come.",
      "It's a hundred and eighty minutes, this tie, and this is only the first game.",
    ],
    /** of any tie over two */
    legFirst: [
      "You can't win the tie tonight, but you can lose it.",
      "A good result tonight is half the job for the second leg.",
    ],
    legSecond: [
      "The first-leg score still stands. It's all about the aggregate.",
      "In a second leg you have to know when to take the risk.",
      "If it's level on aggregate, there's extra time and then penalties.",
    ],
    /** of the side that won it */
    firstLeg: [
      "{tm} won the first leg {sc}. {opp} have to go and find goals tonight.",
      "{opp} lost the first leg {sc}. They have to get through this {tm} defence tonight.",
    ],
    firstLegLevel: [
      "It finished {sc} in the first leg, so the tie is wide open.",
      "The first leg ended {sc}. It all comes down to tonight.",
    ],
    conti: [
      "Four teams in the group, and the top two go through.",
      "Away games in this cup mean <long trips|tired legs>. You have to win at home.",
      "Points dropped in a group are hard to get back.",
      "Goal difference matters in a group, so don't stop when you're ahead.",
    ],
    contiFirst: [
      "Not conceding in the first game is so important.",
      "The home side want a lead, the visitors want to keep it alive for the return.",
    ],
    contiSecond: [
      "One of these two leaves the cup tonight.",
      "Whatever happened in the first game, it gets settled here.",
      "You have to play with the aggregate in the back of your mind.",
    ],
    contiSingle: [
      "One match on neutral ground. <No home advantage|No home crowd>.",
      "The loser goes home tonight.",
      "There's no return match. It's all today.",
    ],
    final: [
      "There's no second chance in a final. <Ninety minutes|A hundred and twenty if you have to>, and you give it everything.",
      "The trophy was standing at the mouth of the tunnel. You walk past it and you don't touch it. It's bad luck.",
      "You don't play finals, you win them. Ten years on, nobody asks if you passed it nicely.",
    ],
  },
  SUBS: [
    "{who} is fresh. He should make that count straight away.",
    "I'm looking at where {who} has gone. That shows you the plan.",
    "{oth} can put his feet up. It's {who}'s turn to run now.",
    "Good time for {tm} to make that change.",
    "The first pass matters when you come on. {who} should keep it simple.",
    "{who} gives the other side somebody new to think about.",
  ],
  TACKLER: [
    "{who} has won the ball {n} times. He's worth a lot to this side.",
    "{who} has won it back {n} times. <Every side needs one like him|He makes it easier for everyone else>.",
    "{who} has taken it off them {n} times. Nobody sings about that. They should.",
    "{who} has won it {n} times. Nobody enjoys playing against him.",
    "{who} keeps turning up. He's won the ball {n} times.",
  ],
  /** who has not scored */
  TACKLER_UNSEEN: ["It won't make the highlights, but {who} has won the ball {n} times."],
  TACTIC: [
    "I watch the space between {tm}'s defence and midfield. That's where you see if a side is organised.",
    "When {tm} lose it, I watch <the first five seconds|who runs>. It tells you a lot.",
  ],
  /** with full-backs, and told to attack */
  TACTIC_BACKS: ["{tm}'s full-backs push on. The space behind them is a chance for {opp}."],
  /** only of two plans that do */
  TACTIC_DIFFER: ["{tm} and {opp} have come with different plans. Let's see which one works."],
  /** while there is long to go */
  TACTIC_EARLY: ["The midfield has a lot of running to do in a {f}. Can {tm} keep it up for ninety minutes?"],
  /** of a style that has a name */
  TACTIC_PLAN: ["The plan from {tm} is clear: {st}."],
  /** of a side that is told to press */
  TACTIC_PRESS: ["If {tm} want to press, they have to do it together, or {opp} play straight through."],
  /** of eleven men */
  TACTIC_SHAPE: ["{tm} are set up in a {f}. On paper, anyway."],
  XG: ["Most of the good chances have been {tm}'s.", "{tm} are finding it easier to make chances."],
  XG_FAIR: [
    "{tm} <made good chances|got into the good positions>, and they lead. That's a fair score.",
    "{tm} are ahead, and they deserve it.",
  ],
  /** of shots that mostly come from far out */
  XG_FAR: ["The better chances have been {tm}'s. {opp} are mostly trying from distance."],
  /** of the side that leads */
  XG_FAR_AHEAD: [
    "{tm} are shooting from <close in|good positions>, {opp} from <distance|hard angles>. That's the difference.",
  ],
  /** of a side without a goal */
  XG_DRY: ["With those chances {tm} should have scored by now."],
  /** of one that has scored */
  XG_MORE: ["With those chances {tm} should have more goals."],
  XG_UNDER: [
    "A better finish or two from {tm}, and this is a different score.",
    "{tm} get the chances and don't take them. You can regret that.",
  ],
};
