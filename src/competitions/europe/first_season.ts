/*
 * Holds the data a career starts from: the title holders, the excluded countries, the entries of
 * the three cups and a strength offset for each country. The entry lists are written as compact
 * text and parsed once, when the module loads, into flat records of round, path, club and right.
 * The title holders must agree with those lists: the first two stand in the league phase of ucl by
 * their league places, the third in that of uel with the right CON. Nothing checks the text, so a
 * slip in it goes straight into the season's entries.
 */
import type { ClubId, CountryId } from "../../model/ids.ts";
import type { EuropeanCupId, EuropeanEntry, EuropeanEntryLists } from "../records.ts";

/** When a career begins. */
export const europeanTitleHolders: Readonly<Record<EuropeanCupId, ClubId>> = {
  ucl: "fra.paris-saint-germain",
  uel: "eng.aston-villa",
  uecl: "eng.crystal-palace",
};

/** Their clubs take no part in European cups. */
export const excludedCountries: readonly CountryId[] = ["rus"];

/** A round and its path, then each club with its right: a place in its league, or a cup won. */
function entriesOf(rows: string): EuropeanEntry[] {
  // A new row starts wherever white space is followed by a word with a colon. The lookahead leaves
  // that word in the row, and a row may therefore run over several lines; a colon inside a club id
  // would cut it in two. The trim matters at the end of the text: trailing white space would leave
  // one empty word after the last pair, which would become an entry with an empty id and no right.
  return rows
    .trim()
    .split(/\s+(?=\S+:)/)
    .flatMap((row) => {
      // The colon goes away together with the space after it, and line breaks count as spaces.
      // From "po.ch: nor.viking 1st gre.aek-athens 1st" come the key po.ch and four words, clubs
      // and rights in turn.
      const [key, ...words] = row.split(/:?\s+/);
      // po.ch gives round po and path ch, while lp has no dot and gets an empty path. The cast is
      // a promise to the compiler only: a misspelt round or path is not noticed here.
      const [round, path = ""] = key!.split(".") as [EuropeanEntry["round"], EuropeanEntry["path"]];
      // Words at even positions are clubs and take the next word as their right; those at odd
      // positions return an empty list, which flatMap drops. So nor.viking at 0 gets 1st from 1. A
      // right left out would shift all later pairs of the row, and a club written twice becomes
      // two entries.
      return words.flatMap((id, i) => (i % 2 ? [] : { round, path, id, via: words[i + 1]! }));
    });
}

/** Of a career's first season. */
export const europeanEntryLists: Readonly<EuropeanEntryLists> = {
  ucl: entriesOf(`
    lp: fra.paris-saint-germain 1st eng.aston-villa 4th eng.arsenal 1st eng.manchester-city 2nd
      eng.manchester-united 3rd eng.liverpool 5th ita.inter-milan 1st ita.napoli 2nd ita.roma 3rd
      ita.como 4th esp.barcelona 1st esp.real-madrid 2nd esp.villarreal 3rd esp.atletico-madrid 4th
      esp.real-betis 5th ger.bayern-munich 1st ger.borussia-dortmund 2nd ger.rb-leipzig 3rd
      ger.stuttgart 4th fra.lens 2nd fra.lille 3rd ned.psv 1st ned.feyenoord 2nd por.porto 1st
      por.sporting-cp 2nd bel.club-brugge 1st cze.slavia-prague 1st galatasaray 1st
      ukr.shakhtar-donetsk 1st
    po.ch: nor.viking 1st gre.aek-athens 1st aut.lask 1st sco.celtic 1st
    q3.lp: fra.lyon 4th ned.nec 3rd bel.union-saint-gilloise 2nd cze.sparta-prague 2nd nor.bod-glimt 2nd
      gre.olympiacos 2nd
    q2.ch: pol.lech-poznan 1st den.agf 1st sui.thun 1st isr.hapoel-be-er-sheva 1st cyp.omonoia 1st
      swe.mjallby 1st cro.dinamo-zagreb 1st srb.crvena-zvezda 1st svk.slovan-bratislava 1st svn.celje 1st
    q2.lp: fenerbahce 2nd aut.sturm-graz 2nd sco.heart-of-midlothian 2nd pol.gornik-zabrze 2nd
    q1.ch: hun.eto 1st rou.universitatea-craiova 1st bul.levski-sofia 1st aze.sabah 1st
      irl.shamrock-rovers 1st mda.petrocub-hincesti 1st isl.vikingur-reykjavik 1st
      bih.borac-banja-luka 1st arm.ararat-armenia 1st lva.riga 1st kos.drita 1st fin.kups 1st
      kaz.kairat-almaty 1st fro.ki 1st mlt.floriana 1st nir.larne 1st ltu.kauno-zalgiris 1st est.flora 1st
      alb.egnatia 1st mne.sutjeska-niksic 1st lux.atert-bissen 1st wal.the-new-saints 1st geo.iberia 1st
      mkd.vardar 1st blr.ml-vitebsk 1st and.inter-club-d-escaldes 1st gib.lincoln-red-imps 1st
      smr.tre-fiori 1st
  `),
  uel: entriesOf(`
    lp: eng.crystal-palace CON eng.bournemouth 6th eng.sunderland 7th ita.milan 5th ita.juventus 6th
      esp.real-sociedad CW esp.celta-vigo 6th ger.hoffenheim 5th ger.bayer-leverkusen 6th
      fra.olympique-de-marseille 5th fra.stade-rennais 6th ned.az CW por.torreense CW
    po.mp: bel.stvv 3rd cze.viktoria-plzen 3rd trabzonspor CW nor.lillestr-m CW gre.ofi CW
    q3.mp: aut.red-bull-salzburg 3rd sco.rangers 3rd pol.jagiellonia-bia-ystok 3rd
    q2.mp: ned.twente 4th por.benfica 3rd bel.anderlecht 4th cze.hradec-kralove 4th besiktas 4th
      nor.troms 3rd gre.paok 3rd den.midtjylland CW sui.st-gallen CW isr.maccabi-tel-aviv CW cyp.pafos CW
      swe.hammarby 2nd
    q1.mp: cro.hajduk-split 2nd srb.vojvodina 2nd ukr.dynamo-kyiv CW hun.ferencvaros CW
      rou.universitatea-cluj 2nd svk.zilina CW svn.aluminij CW bul.cska-sofia CW aze.qarabag 2nd
      irl.derry-city 2nd mda.sheriff-tiraspol CW isl.vestri CW
  `),
  uecl: entriesOf(`
    po.mp: eng.brighton-hove-albion 8th ita.atalanta 7th esp.getafe 7th ger.freiburg 7th fra.monaco 7th
    q2.mp: ned.ajax PW por.braga 4th bel.gent PW cze.jablonec 5th basaksehir 5th nor.brann 4th
      gre.panathinaikos 4th aut.austria-wien 4th aut.rapid-wien PW sco.motherwell 4th sco.hibernian 5th
      pol.rakow-czestochowa 4th pol.gks-katowice 5th den.nordsj-lland 3rd den.copenhagen PW sui.lugano 3rd
      sui.sion 4th isr.beitar-jerusalem 2nd isr.hapoel-tel-aviv 4th cyp.aek-larnaca 2nd
      cyp.apollon-limassol 3rd swe.gais 3rd swe.goteborg 4th cro.varazdin 3rd cro.rijeka 4th
      srb.partizan 3rd srb.zeleznicar-pancevo 4th ukr.lnz-cherkasy 2nd ukr.polissya-zhytomyr 3rd
      hun.paks 3rd hun.debrecen 4th rou.cfr-cluj 3rd rou.fcsb PW svk.dac-1904 2nd svk.spartak-trnava 3rd
      svn.koper 2nd svn.bravo 3rd bul.cska-1948 2nd bul.ludogorets PW aze.neftci 4th irl.shelbourne 3rd
      mda.zimbru-chisinau 3rd isl.valur 2nd bih.zrinjski-mostar CW arm.noah CW lva.auda CW
      kos.dukagjini CW fin.hjk-helsinki CW kaz.tobol CW fro.hb-torshavn 2nd mlt.valletta CW
      nir.coleraine CW ltu.panevezys CW sui.vaduz CW
    q1.mp: aze.zir 5th irl.bohemian 4th mda.milsami-orhei 4th isl.stjarnan 3rd bih.sarajevo 3rd
      bih.velez-mostar 4th arm.pyunik 3rd arm.alashkert 4th lva.rfs 2nd lva.liepaja 3rd kos.malisheva 2nd
      kos.ballkani 3rd fin.inter-turku 2nd fin.ilves 3rd kaz.astana 2nd kaz.yelimay 4th
      fro.nsi-runavik 3rd fro.vikingur 4th mlt.marsaxlokk 2nd mlt.amrun-spartans 3rd nir.glentoran 3rd
      nir.linfield PW ltu.hegelmann 2nd ltu.zalgiris 3rd est.levadia 2nd est.nomme-kalju 3rd
      est.paide-linnameeskond 4th alb.dinamo-city CW alb.elbasani 2nd alb.vllaznia 3rd mne.mornar-bar CW
      mne.petrovac 3rd mne.decic 4th lux.differdange CW lux.mondorf-les-bains 3rd lux.una-strassen 4th
      wal.caernarfon-town CW wal.connah-s-quay-nomads 2nd wal.penybont PW geo.dila-gori CW
      geo.torpedo-kutaisi 3rd geo.dinamo-tbilisi 4th mkd.sileks CW mkd.shkendija 2nd blr.bate-borisov CW
      blr.dinamo-minsk 2nd and.atletic-d-escaldes CW and.santa-coloma 4th gib.st-joseph-s 2nd
      gib.europa 3rd smr.la-fiorita CW smr.virtus PW
  `),
};

/** Added to the strength of a country's clubs in European ties that are simulated; 0 for any other. */
export const europeanCountryOffset = new Map<CountryId, number>([
  ["alb", 0.02],
  ["and", 1.16],
  ["arm", 0.76],
  ["aut", -1.11],
  ["aze", 0.13],
  ["bel", 0.27],
  ["bih", -0.03],
  ["blr", -0.93],
  ["bul", -0.39],
  ["cro", -0.78],
  ["cyp", -0.19],
  ["cze", 0.21],
  ["den", -0.4],
  ["eng", 0.97],
  ["esp", 0.16],
  ["est", -0.47],
  ["fin", -0.16],
  ["fra", -0.62],
  ["fro", 0.48],
  ["geo", -0.25],
  ["ger", 0.34],
  ["gib", 0.63],
  ["gre", -0.5],
  ["hun", -0.25],
  ["irl", 0.18],
  ["isl", 0.77],
  ["isr", -0.26],
  ["ita", 0.33],
  ["kaz", -0.51],
  ["kos", 0.56],
  ["ltu", -0.27],
  ["lux", 0.39],
  ["lva", -0.16],
  ["mda", 0.35],
  ["mkd", -0.19],
  ["mlt", 0.76],
  ["mne", 0.11],
  ["ned", -0.53],
  ["nir", 0.03],
  ["nor", -0.12],
  ["pol", 0.32],
  ["por", -0.13],
  ["rou", -0.23],
  ["sco", -0.94],
  ["smr", 0.71],
  ["srb", -1.31],
  ["sui", 0.41],
  ["svk", 0.18],
  ["svn", 1.14],
  ["swe", 0.2],
  ["tur", -0.63],
  ["ukr", -0.38],
  ["wal", -0.09],
]);
