/** Injuries, blunders, freak goals, tactical changes, extra time and the shoot-out. */
export const incidents = {
  injury: [
    "{who} is down, and the medical staff are coming on.",
    "Bad news for {tm}: {who} is signalling to the bench.",
    "Play has stopped, and {who} is in pain. The {tm} bench want the stretcher.",
    "It doesn't look as if {who} can go on. Here comes the stretcher.",
  ],
  injuryPlaysOn: [
    "{who} is down, and the medical staff are coming on.",
    "{who} has taken a knock. He's up, but it hurts.",
    "Play has stopped while {who} gets treatment. He wants to carry on.",
    "{who} is limping, but {tm} are keeping him on.",
  ],
  punditInjury: [
    "I just hope it's nothing serious. That comes first.",
    "That changes the plan for {tm}. The manager has to think again.",
    "{who} looked straight at the bench, and a player always knows.",
  ],
  punditInjuryPlaysOn: [
    "I just hope it's nothing serious. That comes first.",
    "{tm} will be keeping an eye on him. His first run will tell them.",
    "That was a nasty knock. Let's see if he can run it off.",
  ],
  keeperGift: ["{gk} gives the ball away", "{gk} plays it straight to {tm}"],
  /** from the fourth on */
  manyGoals: ["That's goal number {n} for {who}!", "{who} again! He has {n} today!"],
  /** a free kick that the wall has stopped */
  wall: [
    "{who} shoots, and the wall does its job!",
    "{who} hits the wall!",
    "{who}'s free kick <comes back off|hits> the wall.",
  ],
  /** right after another one */
  anotherCorner: ["It's another corner for {tm}.", "{tm} stay up there. Another corner."],
  /** a ball meant for somebody else, which nobody touched */
  strayGoal: [
    "{who} puts it in front of goal, nobody touches it, and it goes all the way in, GOAL!",
    "{who} was looking for a team-mate, and he's found the net, GOAL!",
  ],
  punditStrayGoal: [
    "That ball was meant for somebody in the middle. The keeper waited for a touch, and it never came.",
    "Put it in there, and sometimes nobody has to touch it.",
  ],
  attack: [
    "{tm} will push forward now. The message from the bench is clear: attack!",
    "{tm} are told to move up the pitch. They want a goal.",
    "{tm} will take more risks now, with the full-backs going up as well.",
    "The {tm} manager is waving his team forward.",
  ],
  allIn: [
    "Only one order from the {tm} bench now: everybody forward!",
    "Only the centre-halves will stay back for {tm}. Every ball goes forward now!",
    "{tm} will throw everything forward now. Let's see what it brings.",
  ],
  defend: [
    "{tm} will drop back. They want to protect this.",
    "The {tm} bench want the space in front of the box closed.",
    "Nobody at {tm} is in a hurry any more.",
    "{tm} have made up their minds: they'll defend the one-goal lead.",
  ],
  role: [
    "A new job for {who} at {tm}: {role}.",
    "{who} gets his instructions from the touchline. New role for {tm}: {role}.",
    "{tm} change one thing: {who}, {role} from now on.",
  ],
  roles: ["{tm} have handed out new jobs.", "One or two at {tm} have a new role."],
  sameShape: [
    "{tm} will keep the same shape when they lose the ball.",
    "{tm} are back to one shape, with the ball and without it.",
  ],
  backFive: [
    "{tm} will fall into a back five without the ball: {f}.",
    "{tm} add one more man to the back line. It's {f} when they lose it.",
  ],
  shape: ["{tm} go {f} without the ball.", "When the other side have it, {tm} will now sit in a {f}."],
  "mentality+": [
    "{tm} <go more attacking|push their game up the pitch>, <those are the orders|the manager's signal is clear>.",
  ],
  "mentality-": ["{tm} <get more careful|take a step back>. <Defence first|Safety first>."],
  "pressing+": [
    "{tm} <press harder|press higher>. <No peace for the other side|They want the ball back quickly>.",
  ],
  "pressing-": ["{tm} <will press less|won't press as much> and <save their legs|get their breath back>."],
  "line+": [
    "The {tm} back line <steps up|moves higher>. <There may be space behind|They may try the offside trap>.",
  ],
  "line-": [
    "The {tm} back line <drops off|sits deeper>. <It's hard to go over the top now|There's no space behind any more>.",
  ],
  "width+": ["{tm} <stretch the pitch|spread it wide>, <full-backs on the touchline|using both wings>."],
  "width-": ["{tm} <tuck in|squeeze into the middle>. <They'll go through the centre|It's packed in there>."],
  "tempo+": ["{tm} <raise the tempo|speed it up>. <Quicker passes|Everything a bit faster>."],
  "tempo-": ["{tm} <slow it down|take the pace out of it>. <No rush|They'll keep the ball>."],
  "directness+": [
    "{tm} <will go more direct|will go longer>, <looking for a man up front|getting it forward quickly>.",
  ],
  "directness-": [
    "{tm} <will go back to short passes|want it on the floor again>, <no more long balls|building from the back>.",
  ],
  extraTime: [
    "Normal time is up: {sc}. We go to extra time. Players on the grass, physios at work.",
    "Ninety minutes couldn't separate them: {sc}. Two periods of fifteen minutes to come.",
  ],
  extraTimeFirst: [
    "Extra time is under way, and {tm} have the ball.",
    "Thirty more minutes. {tm} get it going.",
    "There's the whistle, and {tm} kick off extra time.",
  ],
  extraTimeSecond: [
    "The second half of extra time, and {tm} have the ball.",
    "The last fifteen minutes! {tm} kick off.",
  ],
  shootout: [
    "A hundred and twenty minutes weren't enough. It's penalties, and {tm} go first.",
    "Penalties will decide it. Arms round shoulders on the halfway line, and {tm} take the first kick.",
    "It all comes down to twelve yards. {tm} will start.",
  ],
  kickGoal: [
    "{who} steps up, and scores! {gk} couldn't get there.",
    "No hesitation from {who}. Goal!",
    "Goal! {who} was so calm.",
    "{who} shoots, {gk} has no chance. Goal!",
    "Goal! Very well taken by {who}.",
    "{who} makes no mistake. Goal!",
    "{who} finds the corner. Goal!",
  ],
  kickSaved: [
    "{gk} saves it! {who} has his head in his hands.",
    "Saved! {gk} went the right way, and {who} can't believe it.",
    "{who} shoots, {gk} keeps it out! He clenches his fist.",
    "What a save by {gk}! That's a long walk back for {who}.",
  ],
  kickPost: [
    "The woodwork! {who} can't believe it.",
    "{who} hits it, and the frame says no!",
    "It's hit the frame! {who} sinks to his knees.",
  ],
  kickMissed: [
    "{who} puts it off target! The keeper had nothing to do.",
    "Off target! {who} just stands there.",
    "{who} misses! That's a hard moment for his side.",
  ],
  fullTime: ["The referee blows the final whistle!", "And that's it!", "There's the final whistle!"],
  /** before the next kick of the shoot-out */
  mustScore: [
    "{tm} have to score now. Miss, and it's all over.",
    "If this doesn't go in, that's it for {tm}.",
  ],
  toWin: ["Score this, and {tm} have won it!", "{tm} can win it with this kick!"],
  cupWon: [
    "{tm} have won the cup! The captain will lift it in a minute!",
    "The cup goes to {tm}! There are grown men crying down there!",
    "Remember tonight, because the cup belongs to {tm}!",
  ],
};
