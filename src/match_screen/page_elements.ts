/** The parts of the match page. They stand in the page from the start. */
export interface MatchPage {
  /**
   * Taken as the parent of #sb, not by an id of its own. It turns inert while the tactics panel is
   * open.
   */
  root: HTMLElement;
  /**
   * In the pairs the index is the digit at the end of the id, so plates[0] is #plate0 and
   * scores[1] is #sc1.
   */
  plates: [HTMLElement, HTMLElement];
  names: [HTMLElement, HTMLElement];
  tactics: [HTMLElement, HTMLElement];
  scores: [HTMLCanvasElement, HTMLCanvasElement];
  clock: HTMLCanvasElement;
  half: HTMLElement;
  rail: HTMLElement;
  views: HTMLElement;
  keys: HTMLElement;
  playBtn: HTMLElement;
  tacticsBtn: HTMLElement;
  newBtn: HTMLElement;
  stage: HTMLElement;
  pitch: HTMLCanvasElement;
  spcap: HTMLElement;
  penboard: HTMLElement;
  subboard: HTMLElement;
  vStats: HTMLElement;
  vEvents: HTMLElement;
  vFeed: HTMLElement;
  vReport: HTMLElement;
  scene: HTMLElement;
  side: HTMLElement;
  band: HTMLElement;
  bandMin: HTMLCanvasElement;
  bandTxt: HTMLElement;
  bandFx: HTMLCanvasElement;
  /**
   * Found under the id "tactics", whereas the tactics pair above holds #tac0 and #tac1. An inert
   * element disables all it contains, so this panel has to stand outside root to be usable.
   */
  tacticsPanel: HTMLElement;
  rotate: HTMLElement;
}

export function findMatchPage(): MatchPage {
  const at = (id: string): HTMLElement => {
    const element = document.getElementById(id);
    // A missing element stops the opening of the screen here with its id in the message, so the
    // fields need no null checks later.
    if (!element) throw new Error(`The page has no #${id}`);
    return element;
  };
  // The cast checks nothing at run time: the ids given here must belong to canvas elements, since
  // callers draw on them.
  const canvas = (id: string) => at(id) as HTMLCanvasElement;
  return {
    root: at("sb").parentElement!,
    plates: [at("plate0"), at("plate1")],
    names: [at("name0"), at("name1")],
    tactics: [at("tac0"), at("tac1")],
    scores: [canvas("sc0"), canvas("sc1")],
    clock: canvas("clock"),
    half: at("half"),
    rail: at("rail"),
    views: at("views"),
    keys: at("keys"),
    playBtn: at("playBtn"),
    tacticsBtn: at("tacticsBtn"),
    newBtn: at("newBtn"),
    stage: at("stage"),
    pitch: canvas("pitch"),
    spcap: at("spcap"),
    penboard: at("penboard"),
    subboard: at("subboard"),
    vStats: at("vStats"),
    vEvents: at("vEvents"),
    vFeed: at("vFeed"),
    vReport: at("vReport"),
    scene: at("scene"),
    side: at("side"),
    band: at("band"),
    bandMin: canvas("bandMin"),
    bandTxt: at("bandTxt"),
    bandFx: canvas("bandFx"),
    tacticsPanel: at("tactics"),
    rotate: at("rotate"),
  };
}
