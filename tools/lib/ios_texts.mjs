// What iOS says when it asks for camera and microphone, in the game's languages. Xcode ships only the files that its
// project names.

/** By the name that iOS has for the language: for the camera, for the microphone. */
export const usageTexts = {
  en: [
    "Takes the photo when you choose “Take Photo” instead of a file.",
    "Records the sound when you choose to take a video instead of a file.",
  ],
  tr: [
    "Dosya yerine kamerayı seçtiğinde fotoğrafı çeker.",
    "Dosya yerine video çekmeyi seçtiğinde sesi kaydeder.",
  ],
  "pt-BR": [
    "Tira a foto quando você escolhe a câmera em vez de um arquivo.",
    "Grava o som quando você escolhe gravar um vídeo em vez de um arquivo.",
  ],
  es: [
    "Hace la foto cuando eliges la cámara en lugar de un archivo.",
    "Graba el sonido cuando eliges grabar un vídeo en lugar de un archivo.",
  ],
  fr: [
    "Prend la photo quand tu choisis l’appareil photo au lieu d’un fichier.",
    "Enregistre le son quand tu choisis de filmer une vidéo au lieu d’un fichier.",
  ],
  de: [
    "Nimmt das Foto auf, wenn du statt einer Datei die Kamera wählst.",
    "Nimmt den Ton auf, wenn du statt einer Datei ein neues Video aufnimmst.",
  ],
  it: [
    "Scatta la foto quando scegli la fotocamera al posto di un file.",
    "Registra l’audio quando scegli di girare un video al posto di un file.",
  ],
  pl: [
    "Robi zdjęcie, gdy zamiast pliku wybierzesz aparat.",
    "Nagrywa dźwięk, gdy zamiast pliku wybierzesz nagranie filmu.",
  ],
  ja: [
    "ファイルの代わりに写真の撮影を選んだときに、写真を撮ります。",
    "ファイルの代わりにビデオの撮影を選んだときに、音声を録音します。",
  ],
  ko: [
    "파일 대신 사진 촬영을 선택하면 사진을 찍습니다.",
    "파일 대신 동영상 촬영을 선택하면 소리를 녹음합니다.",
  ],
};

/** The language's InfoPlist.strings. */
export function infoTexts(language) {
  const [camera, microphone] = usageTexts[language];
  return `NSCameraUsageDescription = "${camera}";\nNSMicrophoneUsageDescription = "${microphone}";\n`;
}

const name = "InfoPlist.strings";
/** Xcode's names for its entries: 24 hexadecimal digits, nobody else's. */
const entry = (number) => `4D31A1${String(number).padStart(2, "0")}2F00000000001111`;
const group = entry(0);
const resource = entry(1);

/** The Xcode project with these files in the app; one that names such a file already, or is built otherwise, as it was. */
export function addInfoTexts(project) {
  if (project.includes(name)) return project;
  const files = Object.keys(usageTexts).map((language, i) => ({ language, id: entry(i + 2) }));
  const additions = [
    [
      /(?=\/\* End PBXBuildFile section)/,
      `\t\t${resource} /* ${name} in Resources */ = {isa = PBXBuildFile; fileRef = ${group} /* ${name} */; };\n`,
    ],
    [
      /(?=\/\* End PBXFileReference section)/,
      files
        .map(
          ({ language, id }) =>
            `\t\t${id} /* ${language} */ = {isa = PBXFileReference; lastKnownFileType = text.plist.strings; name = "${language}"; path = "${language}.lproj/${name}"; sourceTree = "<group>"; };\n`,
        )
        .join(""),
    ],
    [
      /(?=\/\* End PBXVariantGroup section)/,
      `\t\t${group} /* ${name} */ = {
\t\t\tisa = PBXVariantGroup;
\t\t\tchildren = (
${files.map(({ language, id }) => `\t\t\t\t${id} /* ${language} */,\n`).join("")}\t\t\t);
\t\t\tname = ${name};
\t\t\tsourceTree = "<group>";
\t\t};
`,
    ],
    // beside Info.plist in the app's folder
    [/\t*\w{24} \/\* Info\.plist \*\/,\n/, `\t\t\t\t${group} /* ${name} */,\n`],
    [
      /\t*\w{24} \/\* Main\.storyboard in Resources \*\/,\n/,
      `\t\t\t\t${resource} /* ${name} in Resources */,\n`,
    ],
    [
      /(?<=knownRegions = \(\n\s*en,\n)/,
      files
        .slice(1)
        .map(({ language }) => `\t\t\t\t"${language}",\n`)
        .join(""),
    ],
  ];
  if (additions.some(([place]) => project.search(place) < 0)) return project;
  return additions.reduce((text, [place, lines]) => text.replace(place, (found) => lines + found), project);
}
