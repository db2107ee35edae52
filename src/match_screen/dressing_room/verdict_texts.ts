import { joinScore } from "../../i18n/numbers.ts";
import { translate } from "../../i18n/translate.ts";
import { turkishSuffix } from "../../i18n/turkish_suffix.ts";

/*
 * What the assistant writes about a match. Every line must hold for cup ties too: a match can be drawn or lost and
 * the tie still won.
 */

export const shootoutLines = {
  heroKeeper: (name: string, saves: number, own: number, other: number): string => {
    const score = joinScore(own, other);
    return translate(
      `Penaltıları bize ${name} kazandırdı, ${saves} kurtarış yaptı: ${score}.`,
      `${name} won us the shoot-out with ${saves} saves: ${score}.`,
      (language) =>
        ({
          pt: `${name} nos deu os pênaltis com ${saves} defesas: ${score}.`,
          es: `${name} nos dio la tanda con ${saves} paradas: ${score}.`,
          fr: `${name} nous offre les tirs au but avec ${saves} arrêts\u00a0: ${score}.`,
          de: `${name} hat uns das Elfmeterschießen mit ${saves} Paraden gewonnen: ${score}.`,
          it: `${name} ci ha regalato i rigori con ${saves} parate: ${score}.`,
          pl: `${name} wygrał nam karne (obronione: ${saves}): ${score}.`,
          ja: `${name}がPKを${saves}本止めて勝利：${score}。`,
          ko: `${name}이(가) 승부차기에서 ${saves}개를 막아 이겼다: ${score}.`,
        })[language],
    );
  },

  oneSave: (name: string, own: number, other: number): string => {
    const score = joinScore(own, other);
    return translate(
      `Penaltılarda ${turkishSuffix(name, "gen")} kurtarışı bize yetti: ${score}.`,
      `A save by ${name} won us the shoot-out: ${score}.`,
      (language) =>
        ({
          pt: `Uma defesa de ${name} nos deu os pênaltis: ${score}.`,
          es: `Una parada de ${name} nos dio la tanda: ${score}.`,
          fr: `Un arrêt de ${name} nous offre les tirs au but\u00a0: ${score}.`,
          de: `Eine Parade von ${name} hat das Elfmeterschießen entschieden: ${score}.`,
          it: `Una parata di ${name} ci ha dato i rigori: ${score}.`,
          pl: `${name} obronił jeden karny i to wystarczyło: ${score}.`,
          ja: `${name}のセーブがPK戦を決めた：${score}。`,
          ko: `${name}의 선방 하나가 승부차기를 갈랐다: ${score}.`,
        })[language],
    );
  },

  keptNerve: (own: number, other: number): string => {
    const score = joinScore(own, other);
    return translate(
      `Penaltılarda soğukkanlı kaldık: ${score}.`,
      `We kept our nerve in the shoot-out: ${score}.`,
      (language) =>
        ({
          pt: `Tivemos sangue-frio nos pênaltis: ${score}.`,
          es: `Mantuvimos la calma en la tanda: ${score}.`,
          fr: `On a gardé nos nerfs aux tirs au but\u00a0: ${score}.`,
          de: `Im Elfmeterschießen haben wir die Nerven behalten: ${score}.`,
          it: `Ai rigori siamo rimasti freddi: ${score}.`,
          pl: `W karnych utrzymaliśmy nerwy na wodzy: ${score}.`,
          ja: `PK戦で冷静さを保った：${score}。`,
          ko: `승부차기에서 침착함을 지켰다: ${score}.`,
        })[language],
    );
  },

  lottery: (own: number, other: number): string => {
    const score = joinScore(own, other);
    return translate(
      `Penaltılar piyango, bu kez bize çıkmadı: ${score}.`,
      `Penalties are a lottery, and this time it went against us: ${score}.`,
      (language) =>
        ({
          pt: `Pênalti é loteria, e desta vez não deu para nós: ${score}.`,
          es: `Los penaltis son una lotería y esta vez no nos tocó: ${score}.`,
          fr: `Les tirs au but sont une loterie, perdue cette fois\u00a0: ${score}.`,
          de: `Elfmeterschießen ist Lotterie, diesmal gegen uns: ${score}.`,
          it: `I rigori sono una lotteria, stavolta è andata male: ${score}.`,
          pl: `Karne to loteria, tym razem nie dla nas: ${score}.`,
          ja: `PK戦は運。今回はツキがなかった：${score}。`,
          ko: `승부차기는 복권, 이번엔 우리 편이 아니었다: ${score}.`,
        })[language],
    );
  },
};

/** On the chances of both sides; `xg` holds their expected goals, ours first. */
export const chancesLines = {
  wonDeserved: (xg: string): string =>
    translate(
      `Galibiyeti hak ettik: daha iyi pozisyonlar bizdeydi (gol beklentisi ${xg}).`,
      `We deserved to win: the better chances were ours (${xg} xG).`,
      (language) =>
        ({
          pt: `Merecemos vencer: as melhores chances foram nossas (${xg} xG).`,
          es: `Merecimos ganar: las mejores ocasiones fueron nuestras (${xg} xG).`,
          fr: `Victoire méritée\u00a0: les meilleures occasions étaient pour nous (${xg} xG).`,
          de: `Verdient gewonnen: Wir hatten die besseren Chancen (${xg} xG).`,
          it: `Vittoria meritata: le occasioni migliori erano nostre (${xg} xG).`,
          pl: `Zasłużona wygrana: mieliśmy lepsze okazje (${xg} xG).`,
          ja: `勝利は妥当。決定機はこちらが上だった（${xg} xG）。`,
          ko: `이길 만했다. 더 좋은 기회는 우리 것이었다 (${xg} xG).`,
        })[language],
    ),

  wonEven: (xg: string): string =>
    translate(
      `Dengeli maçta farkı biz yarattık (gol beklentisi ${xg}).`,
      `An even game, and we made the difference (${xg} xG).`,
      (language) =>
        ({
          pt: `Jogo equilibrado, e nós fizemos a diferença (${xg} xG).`,
          es: `Partido igualado, y marcamos la diferencia (${xg} xG).`,
          fr: `Match équilibré, et on a fait la différence (${xg} xG).`,
          de: `Ein ausgeglichenes Spiel, wir machten den Unterschied (${xg} xG).`,
          it: `Partita equilibrata, la differenza l'abbiamo fatta noi (${xg} xG).`,
          pl: `Wyrównany mecz, różnicę zrobiliśmy my (${xg} xG).`,
          ja: `互角の試合で差をつけた（${xg} xG）。`,
          ko: `팽팽한 경기에서 우리가 차이를 만들었다 (${xg} xG).`,
        })[language],
    ),

  wonLucky: (xg: string): string =>
    translate(
      `Kazandık ama şanslıydık: rakip daha çok pozisyon buldu (gol beklentisi ${xg}).`,
      `We won, but we were lucky: they created more (${xg} xG).`,
      (language) =>
        ({
          pt: `Vencemos, mas com sorte: eles criaram mais (${xg} xG).`,
          es: `Ganamos, pero con suerte: ellos crearon más (${xg} xG).`,
          fr: `On a gagné, mais avec de la chance\u00a0: ils ont créé plus (${xg} xG).`,
          de: `Gewonnen, aber mit Glück: Sie hatten mehr Chancen (${xg} xG).`,
          it: `Abbiamo vinto, ma con fortuna: loro hanno creato di più (${xg} xG).`,
          pl: `Wygraliśmy, ale szczęśliwie: oni stworzyli więcej (${xg} xG).`,
          ja: `勝ったが運もあった。相手の方が好機は多かった（${xg} xG）。`,
          ko: `이겼지만 운이 좋았다. 상대가 더 많이 만들었다 (${xg} xG).`,
        })[language],
    ),

  lostFinishing: (xg: string): string =>
    translate(
      `Daha iyi pozisyonlar bizdeydi, bitiricilikte kaybettik (gol beklentisi ${xg}).`,
      `We had the better chances and lost it on the finishing (${xg} xG).`,
      (language) =>
        ({
          pt: `Tivemos as melhores chances e perdemos na finalização (${xg} xG).`,
          es: `Tuvimos las mejores ocasiones y perdimos en la definición (${xg} xG).`,
          fr: `Les meilleures occasions pour nous, perdu à la finition (${xg} xG).`,
          de: `Wir hatten die besseren Chancen und scheiterten am Abschluss (${xg} xG).`,
          it: `Le occasioni migliori erano nostre, è mancata la mira (${xg} xG).`,
          pl: `Mieliśmy lepsze okazje, zawiodło wykończenie (${xg} xG).`,
          ja: `決定機は上だったが、決め切れず敗れた（${xg} xG）。`,
          ko: `기회는 우리가 더 좋았지만 마무리에서 졌다 (${xg} xG).`,
        })[language],
    ),

  lostEven: (xg: string): string =>
    translate(
      `Dengeli maçı ayrıntılarda kaybettik (gol beklentisi ${xg}).`,
      `An even game, lost on the details (${xg} xG).`,
      (language) =>
        ({
          pt: `Jogo equilibrado, perdido nos detalhes (${xg} xG).`,
          es: `Partido igualado, perdido en los detalles (${xg} xG).`,
          fr: `Match équilibré, perdu sur des détails (${xg} xG).`,
          de: `Ein ausgeglichenes Spiel, an Kleinigkeiten verloren (${xg} xG).`,
          it: `Partita equilibrata, persa nei dettagli (${xg} xG).`,
          pl: `Wyrównany mecz, przegrany w szczegółach (${xg} xG).`,
          ja: `互角の試合を細部で落とした（${xg} xG）。`,
          ko: `팽팽한 경기였고 작은 차이로 졌다 (${xg} xG).`,
        })[language],
    ),

  lostWorse: (xg: string): string =>
    translate(
      `Rakip daha iyiydi: daha çok ve daha net pozisyon buldu (gol beklentisi ${xg}).`,
      `They were better: more chances, and clearer ones (${xg} xG).`,
      (language) =>
        ({
          pt: `Eles foram melhores: mais chances, e mais claras (${xg} xG).`,
          es: `Fueron mejores: más ocasiones, y más claras (${xg} xG).`,
          fr: `Ils étaient meilleurs\u00a0: plus d'occasions, et plus nettes (${xg} xG).`,
          de: `Sie waren besser: mehr Chancen, und klarere (${xg} xG).`,
          it: `Sono stati migliori: più occasioni, e più nitide (${xg} xG).`,
          pl: `Byli lepsi: więcej okazji, i to czystszych (${xg} xG).`,
          ja: `相手が上だった。好機の数も質も（${xg} xG）。`,
          ko: `상대가 더 나았다. 기회가 더 많고 더 좋았다 (${xg} xG).`,
        })[language],
    ),

  drawnEven: (xg: string): string =>
    translate(
      `Dengeli bir maçtı (gol beklentisi ${xg}).`,
      `It was an even game (${xg} xG).`,
      (language) =>
        ({
          pt: `Foi um jogo equilibrado (${xg} xG).`,
          es: `Fue un partido igualado (${xg} xG).`,
          fr: `C'était un match équilibré (${xg} xG).`,
          de: `Es war ein ausgeglichenes Spiel (${xg} xG).`,
          it: `È stata una partita equilibrata (${xg} xG).`,
          pl: `To był wyrównany mecz (${xg} xG).`,
          ja: `互角の試合だった（${xg} xG）。`,
          ko: `팽팽한 경기였다 (${xg} xG).`,
        })[language],
    ),

  drawnBetter: (xg: string): string =>
    translate(
      `Beraberlikten fazlasını hak ettik: daha çok pozisyon bizimdi (gol beklentisi ${xg}).`,
      `We deserved more than a draw: more of the chances were ours (${xg} xG).`,
      (language) =>
        ({
          pt: `Merecíamos mais que o empate: criamos mais chances (${xg} xG).`,
          es: `Merecimos más que el empate: creamos más ocasiones (${xg} xG).`,
          fr: `On méritait mieux qu'un nul\u00a0: plus d'occasions pour nous (${xg} xG).`,
          de: `Wir hatten mehr als ein Remis verdient: mehr Chancen für uns (${xg} xG).`,
          it: `Meritavamo più di un pari: più occasioni per noi (${xg} xG).`,
          pl: `Zasłużyliśmy na więcej niż remis: mieliśmy więcej okazji (${xg} xG).`,
          ja: `引き分け以上に値した。好機はこちらが多かった（${xg} xG）。`,
          ko: `무승부는 아쉽다. 기회는 우리가 더 많았다 (${xg} xG).`,
        })[language],
    ),

  /** in a league: a cup tie gives no points */
  drawnPoint: (xg: string): string =>
    translate(
      `Bu puana razıyız: rakip daha tehlikeliydi (gol beklentisi ${xg}).`,
      `We'll take the point: they were more dangerous (${xg} xG).`,
      (language) =>
        ({
          pt: `O ponto está bom: eles foram mais perigosos (${xg} xG).`,
          es: `Firmamos el punto: ellos fueron más peligrosos (${xg} xG).`,
          fr: `On prend le point\u00a0: ils étaient plus dangereux (${xg} xG).`,
          de: `Den Punkt nehmen wir mit: Sie waren gefährlicher (${xg} xG).`,
          it: `Ci teniamo il punto: loro sono stati più pericolosi (${xg} xG).`,
          pl: `Bierzemy ten punkt: oni byli groźniejsi (${xg} xG).`,
          ja: `勝ち点1で十分。相手の方が危険だった（${xg} xG）。`,
          ko: `승점 1이면 됐다. 상대가 더 위협적이었다 (${xg} xG).`,
        })[language],
    ),

  drawnFlattered: (xg: string): string =>
    translate(
      `Beraberlik bizim için iyi skordu: rakip daha tehlikeliydi (gol beklentisi ${xg}).`,
      `The draw flattered us: they were more dangerous (${xg} xG).`,
      (language) =>
        ({
          pt: `O empate foi bom para nós: eles foram mais perigosos (${xg} xG).`,
          es: `El empate nos favoreció: ellos fueron más peligrosos (${xg} xG).`,
          fr: `Le nul nous flatte\u00a0: ils étaient plus dangereux (${xg} xG).`,
          de: `Das Remis schmeichelt uns: Sie waren gefährlicher (${xg} xG).`,
          it: `Il pari ci premia: loro sono stati più pericolosi (${xg} xG).`,
          pl: `Remis nam schlebia: oni byli groźniejsi (${xg} xG).`,
          ja: `引き分けは上出来。相手の方が危険だった（${xg} xG）。`,
          ko: `무승부면 잘한 것이다. 상대가 더 위협적이었다 (${xg} xG).`,
        })[language],
    ),
};

/** The share stands ready in the manner of the language. */
export const hadTheBall = (share: string): string =>
  translate(
    `Topla oynamada üstündük: ${share}.`,
    `We had ${share} of the ball.`,
    (language) =>
      ({
        pt: `Tivemos ${share} da posse.`,
        es: `Tuvimos el ${share} de la posesión.`,
        fr: `On a eu ${share} de possession.`,
        de: `Wir hatten ${share} Ballbesitz.`,
        it: `Abbiamo avuto il ${share} di possesso.`,
        pl: `Mieliśmy ${share} posiadania piłki.`,
        ja: `ボール支配率は${share}だった。`,
        ko: `점유율은 ${share}였다.`,
      })[language],
  );

export const gaveThemTheBall = (share: string): string =>
  translate(
    `Topu rakibe bıraktık (${share}), geride bekleyip fırsat kolladık.`,
    `We let them have the ball (${share} for us), sat deep and waited for our chance.`,
    (language) =>
      ({
        pt: `Demos a bola a eles (${share} nossa), recuamos e esperamos a chance.`,
        es: `Les dejamos el balón (${share} nuestro), atrás y a la espera.`,
        fr: `On leur a laissé le ballon (${share} pour nous), bas et patients.`,
        de: `Wir ließen ihnen den Ball (${share} für uns), standen tief und lauerten.`,
        it: `Abbiamo lasciato loro la palla (${share} nostra), bassi e in attesa.`,
        pl: `Oddaliśmy im piłkę (${share} nasze), cofnięci czekaliśmy na okazję.`,
        ja: `ボールを持たせ（こちらは${share}）、引いて好機を待った。`,
        ko: `공을 내주고(우리 ${share}) 내려서서 기회를 노렸다.`,
      })[language],
  );

export const keeperStoodOut = (name: string, saves: number): string =>
  translate(
    `Kalecimiz ${name} öne çıktı: ${saves} kurtarış.`,
    `Our keeper ${name} stood out with ${saves} saves.`,
    (language) =>
      ({
        pt: `Nosso goleiro ${name} se destacou: ${saves} defesas.`,
        es: `Nuestro portero ${name} destacó: ${saves} paradas.`,
        fr: `Notre gardien ${name} s'est illustré\u00a0: ${saves} arrêts.`,
        de: `Unser Torwart ${name} ragte heraus: ${saves} Paraden.`,
        it: `Il nostro portiere ${name} si è distinto: ${saves} parate.`,
        pl: `Wyróżnił się nasz bramkarz ${name}, liczba interwencji: ${saves}.`,
        ja: `GKの${name}が光った。セーブ${saves}本。`,
        ko: `골키퍼 ${name}이(가) 돋보였다. 선방 ${saves}개.`,
      })[language],
  );

/** From two on. */
export const severalSentOff = (men: number): string =>
  translate(
    `${men} kırmızı kart gördük; eksik oynamak bizi çok yıprattı.`,
    `${men} men sent off: playing short took a heavy toll.`,
    (language) =>
      ({
        pt: `${men} expulsos: jogar com menos custou caro.`,
        es: `${men} expulsados: jugar con menos nos pesó mucho.`,
        fr: `${men} expulsés\u00a0: jouer en infériorité a coûté cher.`,
        de: `${men} Platzverweise: In Unterzahl hat es viel Kraft gekostet.`,
        it: `${men} espulsi: in inferiorità è stata durissima.`,
        pl: `Czerwone kartki: ${men}. Gra w osłabieniu kosztowała nas wiele.`,
        ja: `退場者${men}人。少ない人数での戦いは重かった。`,
        ko: `퇴장 ${men}명. 적은 인원으로 뛰는 대가가 컸다.`,
      })[language],
  );

export const oneSentOff = (): string =>
  translate(
    "Kırmızı karttan sonra on kişi kalmak işimizi zorlaştırdı.",
    "Going down to ten after the red card made it hard.",
  );

/** A late goal of ours, by how far ahead it left us at the end. */
export function ourLateGoal(lead: number): string {
  if (lead > 0) return translate("Geç gelen golümüz maçı kazandırdı.", "Our late goal won it.");
  if (lead < 0) return translate("Geç gelen golümüz yetmedi.", "Our late goal wasn't enough.");
  return translate("Geç gelen golümüz beraberliği getirdi.", "Our late goal earned the draw.");
}

export function theirLateGoal(lead: number): string {
  return lead > 0
    ? translate("Sonlarda yediğimiz gol bizi gerdi.", "The late goal we conceded made it a nervy finish.")
    : translate("Sonlarda yediğimiz gol can yaktı.", "The late goal we conceded hurt.");
}
