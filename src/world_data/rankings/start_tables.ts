/*
 * Holds the figures that a new game's rankings start from and turns them into the Rankings record.
 * Three text tables, for countries, clubs and national teams, are split into rows once, when the
 * module loads, and kept as read-only lists. newRankings then builds a fresh record from those
 * lists on each call, copying the windows so that a running game can change its own without
 * touching the start values. That matters because the yearly update reads the same lists again for
 * its idea of a usual season.
 */
import type { ClubId, CountryId } from "../../model/ids.ts";
import type { Rankings } from "../records.ts";

/* The rankings before the season 2026-27. European points go season by season, the oldest first. */

/** Points of four seasons, then the rank a season ago. */
const associations = `
eng 23 17.375 29.464 28.68 1, ita 22.357 21 21.875 19 2, esp 16.571 16.062 23.892 22.093 3,
ger 17.125 19.357 18.421 21.785 4, fra 12.583 16.25 17.928 18.321 5, por 12.5 11 16.25 20.5 6,
bel 14.2 14.4 15.65 11.4 8, ned 13.5 10 15.25 9.979 7, tur 11.8 12 10.3 11.075 9,
gre 2.125 11.4 12.687 14.2 11, cze 6.75 13.5 10.55 11.025 10, pol 7.75 6.875 11.75 15.75 12,
nor 5.75 8 11.812 8.05 14, den 5.9 8.5 7.656 12.25 13, cyp 5.1 3.75 10.562 12.156 15,
sui 8.5 5.2 7.05 6.2 16, aut 4.9 4.8 9.65 4.1 17, hun 5.875 4.5 6.625 7.437 22,
cro 3.375 5.875 5.875 7.031 20, swe 6.25 1.875 11.375 5 19, sco 3.5 6.4 9.25 5 18,
rou 6.25 3.25 7.75 5.75 25, ukr 5.7 4.1 3.6 8.312 23, aze 4 5.875 2.875 5.812 27,
isr 6.25 8.75 2.875 2.875 21, svn 2.125 3.875 9.093 6.375 26, svk 6 5 4.625 2.625 29,
bul 4.5 4.375 3.625 5.187 30, srb 5.375 1.4 3.725 5.75 24, rus 4.333 4.333 4.333 4.333 28,
isl 3 3.833 4.562 3.625 32, irl 3.375 1.5 5.343 4.25 31, arm 2.375 2.25 4.375 4.187 33,
bih 2 2.25 4.531 3.312 38, lva 2.75 1.625 3.875 2 39, kos 2.875 3 2 3.781 36, fin 2.625 1.75 2.25 3.625 35,
kaz 1.125 3.125 3 3.625 37, lie 6.5 0.5 0.5 1 42, mda 3.75 2 2.125 1.5 34, fro 2.25 2.75 1.5 1.75 40,
alb 0.875 2.125 1.25 2.25 44, mkd 1.625 1.5 0.666 3.343 45, blr 0.625 1.75 1.875 2.125 50,
ltu 2.375 1.125 1.375 1.125 46, and 0.666 1.666 1 2 49, mlt 2.625 1.5 1 2 41, gib 0.875 0.166 1.5 3.333 48,
est 1.166 0.125 1.625 1.625 43, geo 1.125 1.25 1.25 1.125 53, nir 1.25 1.125 1.5 1.75 47,
lux 1.125 2.25 1.25 0.75 51, mne 1 1.333 2.5 1 52, wal 1.166 0.625 2 0.333 54,
smr 0.833 0.333 0.666 0.833 55`;

/** The same; a single number stands for four seasons alike. */
const clubs = `
ger.bayern-munich 27 28 27.25 39.25 1, eng.arsenal 17 22 36 44 7, esp.real-madrid 29 34 24.5 27 2,
fra.paris-saint-germain 19 23 33.5 37.5 3, ita.inter-milan 29 20 40.25 19.75 5,
eng.manchester-city 33 28 14.75 22.75 6, esp.barcelona 9 23 36.25 30 8, eng.liverpool 19 20 29.5 28.5 4,
ger.bayer-leverkusen 19 29 23.25 19.75 9, ger.borussia-dortmund 18 29 27.75 16 11,
esp.atletico-madrid 8 24 26.5 27.25 10, eng.aston-villa 0 17 30.25 35.75 17,
eng.tottenham-hotspur 18 0 32.25 26.75 19, ita.fiorentina 20 22 20 14.25 22, ita.roma 22 21 14.5 17.25 13,
eng.chelsea 21 0 30 23.25 12, por.porto 18 19 9.75 24 20, por.benfica 25 14 18.75 12.25 14,
bel.club-brugge 17 21 15.75 14.5 23, ita.atalanta 0 28 21 19 16, por.sporting-cp 14 12 14.5 27.5 15,
esp.real-betis 16 6 19.25 22.25 24, ned.psv 11 17 21.25 12 26, eng.manchester-united 19 7 32.5 0 21,
ita.juventus 14.45 24, ned.feyenoord 14.2 26, fra.lille 13.856 27, ita.napoli 25 17 0 12 34,
ita.milan 13.582 28, fra.lyon 13.334 29, nor.bod-glimt 13.101 30, por.braga 12.88 31, ned.az 12.67 33,
gre.olympiacos 12.467 34, ger.rb-leipzig 12.272 35, sco.rangers 12.083 36, esp.villarreal 11.9 37,
ned.ajax 11.723 38, fenerbahce 11.55 39, esp.real-sociedad 11.511 40, ger.freiburg 11.431 41,
ukr.shakhtar-donetsk 11.324 42, fra.monaco 11.194 43, den.copenhagen 11.045 44,
fra.olympique-de-marseille 10.88 45, galatasaray 10.7 46, hun.ferencvaros 10.679 47,
cze.viktoria-plzen 10.615 48, den.midtjylland 10.511 49, gre.paok 10.368 50,
bel.union-saint-gilloise 10.187 51, cro.dinamo-zagreb 9.97 52, srb.crvena-zvezda 9.72 53,
aut.red-bull-salzburg 9.439 54, cze.slavia-prague 9.132 55, sco.celtic 8.8 56, aze.qarabag 7.619 57,
bel.gent 7.168 58, cze.sparta-prague 6.839 59, svk.slovan-bratislava 6.572 60, fra.stade-rennais 6.345 61,
isr.maccabi-tel-aviv 6.146 62, bel.anderlecht 5.969 63, aut.rapid-wien 5.808 64, gre.panathinaikos 5.66 65,
bul.ludogorets 5.524 66, aut.sturm-graz 5.398 67, ger.stuttgart 5.28 68, pol.lech-poznan 5.169 69,
rou.fcsb 5.064 70, cyp.pafos 4.965 71, gre.aek-athens 4.871 72, eng.bournemouth 4.781 73,
eng.brighton-hove-albion 4.773 74, eng.crystal-palace 4.753 75, eng.sunderland 4.723 76, svn.celje 4.684 77,
pol.rakow-czestochowa 4.636 78, pol.jagiellonia-bia-ystok 4.579 79, srb.partizan 4.515 80,
cyp.omonoia 4.444 81, sui.lugano 4.367 82, aut.lask 4.283 83, cyp.aek-larnaca 4.194 84,
mda.sheriff-tiraspol 4.1 85, ita.como 4.002 86, basaksehir 3.9 87, esp.celta-vigo 3.886 88,
esp.getafe 3.849 89, irl.shamrock-rovers 3.791 90, cro.rijeka 3.714 91, ger.hoffenheim 3.619 92,
rou.cfr-cluj 3.508 93, ukr.dynamo-kyiv 3.383 94, fra.lens 3.246 95, besiktas 3.1 96, por.torreense 3.062 97,
fin.hjk-helsinki 3.018 98, fin.kups 2.971 99, isr.hapoel-be-er-sheva 2.923 100, kos.drita 2.874 101,
ned.nec 2.824 102, ned.twente 2.775 103, gib.lincoln-red-imps 2.725 104, bih.zrinjski-mostar 2.675 105,
bih.borac-banja-luka 2.626 106, kaz.astana 2.577 107, lva.rfs 2.528 108, bel.stvv 2.48 109,
nor.brann 2.432 110, ltu.zalgiris 2.384 111, isl.vikingur-reykjavik 2.337 112,
sco.heart-of-midlothian 2.291 113, kaz.kairat-almaty 2.245 114, trabzonspor 2.2 115,
mkd.shkendija 2.196 116, arm.noah 2.19 117, fro.ki 2.181 118, lva.riga 2.172 119,
rou.universitatea-craiova 2.161 120, svk.spartak-trnava 2.149 121, arm.pyunik 2.136 122,
cro.hajduk-split 2.122 123, est.flora 2.107 124, kos.ballkani 2.092 125, cze.hradec-kralove 2.076 126,
cze.jablonec 2.06 127, gre.ofi 2.043 128, aut.austria-wien 2.025 129, nir.linfield 2.007 130,
pol.gks-katowice 1.989 131, pol.gornik-zabrze 1.97 132, mda.petrocub-hincesti 1.951 133,
nir.larne 1.931 134, wal.the-new-saints 1.911 135, mlt.amrun-spartans 1.891 136, sui.vaduz 1.871 137,
den.agf 1.851 138, den.nordsj-lland 1.83 139, nor.lillestr-m 1.809 140, nor.troms 1.788 141,
nor.viking 1.767 142, kaz.tobol 1.745 143, and.inter-club-d-escaldes 1.724 144, est.levadia 1.702 145,
est.paide-linnameeskond 1.681 146, mda.milsami-orhei 1.659 147, cyp.apollon-limassol 1.638 148,
arm.ararat-armenia 1.616 149, bul.levski-sofia 1.594 150, fro.hb-torshavn 1.572 151,
sco.hibernian 1.551 152, sui.sion 1.529 153, sui.st-gallen 1.507 154, sui.thun 1.486 155,
alb.vllaznia 1.464 156, aze.neftci 1.443 157, blr.dinamo-minsk 1.421 158, bul.cska-sofia 1.4 159,
ltu.panevezys 1.378 160, lux.differdange 1.357 161, sco.motherwell 1.336 162, aze.sabah 1.315 163,
fro.vikingur 1.294 164, ltu.kauno-zalgiris 1.274 165, mne.sutjeska-niksic 1.253 166,
smr.la-fiorita 1.233 167, svk.dac-1904 1.213 168, swe.hammarby 1.192 169, swe.gais 1.172 170,
swe.goteborg 1.153 171, swe.mjallby 1.133 172, cro.varazdin 1.114 173, aze.zir 1.094 174,
blr.bate-borisov 1.075 175, geo.dila-gori 1.056 176, isr.beitar-jerusalem 1.038 177,
isr.hapoel-tel-aviv 1.019 178, mne.decic 1.001 179, srb.vojvodina 0.983 180, svk.zilina 0.965 181,
hun.debrecen 0.947 182, hun.eto 0.929 183, hun.paks 0.912 184, ukr.lnz-cherkasy 0.895 185,
ukr.polissya-zhytomyr 0.878 186, srb.zeleznicar-pancevo 0.861 187, rou.universitatea-cluj 0.845 188,
and.atletic-d-escaldes 0.828 189, and.santa-coloma 0.812 190, arm.alashkert 0.796 191,
bih.sarajevo 0.781 192, geo.dinamo-tbilisi 0.765 193, geo.iberia 0.75 194, gib.st-joseph-s 0.735 195,
svn.aluminij 0.72 196, svn.bravo 0.705 197, svn.koper 0.691 198, alb.egnatia 0.677 199,
bih.velez-mostar 0.663 200, geo.torpedo-kutaisi 0.649 201, isl.valur 0.636 202, lva.auda 0.622 203,
mda.zimbru-chisinau 0.609 204, bul.cska-1948 0.596 205, irl.derry-city 0.584 206, irl.shelbourne 0.571 207,
lva.liepaja 0.559 208, mlt.floriana 0.547 209, smr.virtus 0.535 210, fin.ilves 0.523 211,
wal.connah-s-quay-nomads 0.512 212, irl.bohemian 0.5 213, isl.stjarnan 0.489 214, isl.vestri 0.478 215,
gib.europa 0.468 216, fin.inter-turku 0.457 217, kos.dukagjini 0.447 218, kos.malisheva 0.437 219,
kaz.yelimay 0.427 220, alb.dinamo-city 0.417 221, lux.una-strassen 0.407 222, smr.tre-fiori 0.398 223,
fro.nsi-runavik 0.388 224, ltu.hegelmann 0.379 225, mkd.sileks 0.371 226, mne.mornar-bar 0.362 227,
nir.glentoran 0.353 228, wal.penybont 0.345 229, mlt.marsaxlokk 0.337 230, mlt.valletta 0.329 231,
est.nomme-kalju 0.321 232, alb.elbasani 0.313 233, mkd.vardar 0.305 234, wal.caernarfon-town 0.298 235,
nir.coleraine 0.291 236, blr.ml-vitebsk 0.284 237, lux.atert-bissen 0.277 238,
lux.mondorf-les-bains 0.27 239, mne.petrovac 0.263 240`;

/** Confederation, points, places gained at the last update, Elo rating. */
const nations = `
ESP UEFA 2011.57 0 2287, ARG CONMEBOL 1972.8 0 2175, FRA UEFA 1958.86 0 2104, ENG UEFA 1925.59 0 2146,
POR UEFA 1807.69 2 2055, BRA CONMEBOL 1806.51 -1 2001, MAR CAF 1805.34 -1 1896, BEL UEFA 1779.17 0 1956,
NED UEFA 1778.61 0 1974, MEX CONCACAF 1738.48 0 1868, COL CONMEBOL 1735.8 0 1990, SUI UEFA 1725.39 2 1975,
GER UEFA 1719.07 -1 1949, USA CONCACAF 1708.74 -1 1826, CRO UEFA 1704.79 0 1921, JPN AFC 1696.84 0 1903,
SEN CAF 1691.52 0 1873, ITA UEFA 1687.58 0 1866, URU CONMEBOL 1673.14 0 1874, NOR UEFA 1667.07 1 1938,
ECU CONMEBOL 1659.48 -1 1932, IRN AFC 1634.55 0 1803, DEN UEFA 1620.38 0 1859, AUT UEFA 1597.34 0 1836,
EGY CAF 1584.05 0 1752, AUS AFC 1581.22 0 1796, CAN CONCACAF 1575.31 3 1739, ALG CAF 1571.33 1 1769,
KOR AFC 1568.82 2 1771, PAR CONMEBOL 1565.82 -2 1822, TUR UEFA 1563.54 -4 1768, CIV CAF 1557.19 0 1758,
SWE UEFA 1552.1 0 1787, RUS UEFA 1540.06 0 1751, UKR UEFA 1536.3 2 1768, NGA CAF 1531.67 -1 1741,
POL UEFA 1526.52 -1 1759, PAN CONCACAF 1518.93 0 1721, HUN UEFA 1506.08 0 1712, WAL UEFA 1501.76 0 1715,
GRE UEFA 1498.71 5 1804, SCO UEFA 1493.41 -1 1766, SRB UEFA 1486.48 0 1737, COD CAF 1485.78 -2 1699,
CMR CAF 1478.64 -1 1672, SVK UEFA 1476.73 -1 1694, CZE UEFA 1470.68 0 1735, MLI CAF 1466.51 3 1661,
VEN CONMEBOL 1463.14 -1 1713, CHI CONMEBOL 1457.5 -1 1689, PER CONMEBOL 1453.61 1 1665,
RSA CAF 1451.46 -2 1634, SVN UEFA 1448.28 2 1668, TUN CAF 1446.62 -1 1626, IRL UEFA 1443.77 -1 1711,
CRC CONCACAF 1440.88 1 1627, KSA AFC 1438.04 -1 1598, UZB AFC 1432.41 2 1698, QAT AFC 1425.62 -1 1529,
BIH UEFA 1423.33 -1 1652, IRQ AFC 1420.8 0 1617, ROU UEFA 1418.74 0 1673, BFA CAF 1408.06 0 1587,
CPV CAF 1398.83 0 1608, NIR UEFA 1391.84 0 1641, ALB UEFA 1386.64 0 1638, HON CONCACAF 1383.35 0 1567,
GHA CAF 1379.55 0 1611, MKD UEFA 1375.45 1 1596, UAE AFC 1370.6 -1 1551, JOR AFC 1366.91 0 1648,
JAM CONCACAF 1361.42 2 1546, ISL UEFA 1357.41 -1 1603, GEO UEFA 1352.91 -1 1637, FIN UEFA 1341.74 1 1566,
KOS UEFA 1336.96 -1 1655, BOL CONMEBOL 1331.07 1 1631, ISR UEFA 1325.18 -1 1604,
CUW CONCACAF 1319.95 0 1499, OMA AFC 1317.28 0 1547, GUI CAF 1312.51 0 1522, MNE UEFA 1299.36 0 1521,
ANG CAF 1296.18 1 1531, HAI CONCACAF 1294.27 -1 1513, SYR AFC 1291.25 2 1528, GAB CAF 1288.59 -1 1496,
UGA CAF 1281.28 1 1494, NZL OFC 1277.02 -2 1559, BEN CAF 1271.36 1 1488, BUL UEFA 1268.52 -1 1478,
PLE AFC 1262.48 0 1481, ZAM CAF 1254.48 1 1476, THA AFC 1249.98 -1 1414, GUA CONCACAF 1246.77 0 1506,
CHN AFC 1243.11 0 1419, MOZ CAF 1241.73 1 1437, BHR AFC 1239.62 -1 1456, EQG CAF 1234.82 0 1440,
BLR UEFA 1226.01 0 1463, SLV CONCACAF 1222.34 0 1389, LUX UEFA 1218.84 0 1452, TRI CONCACAF 1215.52 0 1436,
MAD CAF 1211.15 1 1413, SUR CONCACAF 1206.81 -1 1477, COM CAF 1206.33 1 1427, VIE AFC 1201.18 -1 1406,
ARM UEFA 1197.02 3 1447, GAM CAF 1193.8 -1 1461, TJK AFC 1188.88 -1 1385, KGZ AFC 1180.69 1 1393,
MTN CAF 1179.51 -2 1397, NIG CAF 1175.87 0 1409, KAZ UEFA 1171.8 2 1441, LBN AFC 1168.13 2 1366,
DOM CONCACAF 1165.52 -2 1369, LBY CAF 1163.24 4 1422, KEN CAF 1160.95 -3 1404, EST UEFA 1157.15 -1 1399,
TAN CAF 1155.7 -1 1398, CYP UEFA 1152.53 -1 1392, SDN CAF 1149.39 0 1424, IDN AFC 1146.24 1 1377,
FRO UEFA 1142.89 -1 1388, NCA CONCACAF 1141.73 1 1357, PRK AFC 1139.41 1 1391, MAS AFC 1135.7 -2 1307,
AZE UEFA 1130.24 0 1354, RWA CAF 1128.02 0 1346, TOG CAF 1123.61 1 1389, LVA UEFA 1116.5 -1 1326,
NAM CAF 1112.72 1 1371, GNB CAF 1107.47 -1 1358, KUW AFC 1104.65 0 1329, ZIM CAF 1101.7 0 1351,
GUY CONCACAF 1097.41 1 1292, SLE CAF 1095.07 9 1343, MWI CAF 1090.78 -2 1328, PHI AFC 1086.44 1 1192,
CGO CAF 1084.8 2 1304, LTU UEFA 1083.85 0 1311, SOL OFC 1081.96 1 1176, BDI CAF 1078.26 -4 1325,
FIJ OFC 1074.57 1 1194, MDA UEFA 1072.05 -1 1287, IND AFC 1071.51 -8 1186, TKM AFC 1066.26 2 1234,
BOT CAF 1061.76 0 1283, NCL OFC 1058.84 -2 1243, CTA CAF 1056.29 0 1291, LBR CAF 1049.05 4 1286,
ETH CAF 1046.65 -1 1278, SKN CONCACAF 1044.56 0 1167, YEM AFC 1041.21 -2 1253, PUR CONCACAF 1039.14 1 1211,
TAH OFC 1037.78 -2 1191, SGP AFC 1033.81 0 1154, LES CAF 1030.2 1 1254, HKG AFC 1026.92 -1 1177,
ATG CONCACAF 1024.02 0 1112, CUB CONCACAF 1017.94 1 1262, VAN OFC 1013.32 -1 1158, MLT UEFA 1011.84 0 1206,
MYA AFC 1007.72 0 1083, LCA CONCACAF 1003.35 0 1124, VIN CONCACAF 999.08 0 1151, AFG AFC 998.02 0 1114,
SWZ CAF 994.38 0 1182, PNG OFC 991.11 0 1161, GRN CONCACAF 988.79 0 1163, SSD CAF 983.3 2 1156,
BER CONCACAF 976.34 0 1179, MRI CAF 971.3 -2 1134, MDV AFC 965.47 0 937, MSR CONCACAF 961.86 0 1054,
TPE AFC 958.89 2 1008, AND UEFA 954.5 -1 1057, CAM AFC 949.27 -1 997, BRB CONCACAF 941.37 0 1058,
NEP AFC 937.32 0 966, BLZ CONCACAF 932.92 1 1066, BAN AFC 930.34 -1 1013, ARU CONCACAF 927.51 0 1021,
CHA CAF 918.15 0 1096, DMA CONCACAF 913.5 0 989, SRI AFC 909.1 0 903, ERI CAF 903.45 0 1118,
LAO AFC 897.93 1 851, COK OFC 895.96 -1 801, SAM OFC 888.58 0 686, STP CAF 885.68 0 991,
ASA OFC 871.61 0 370, MNG AFC 868.23 1 789, DJI CAF 866.19 -1 958, CAY CONCACAF 860.83 1 909,
BHU AFC 858.05 1 748, SOM CAF 855.98 1 951, TGA OFC 853.41 -3 489, MAC AFC 847.57 0 693,
TCA CONCACAF 842.71 0 741, BRU AFC 839.42 1 657, VIR CONCACAF 836.62 -1 752, BAH CONCACAF 828.67 1 786,
PAK AFC 826.4 1 861, GIB UEFA 824.49 -2 1002, TLS AFC 811.79 0 746, GUM AFC 808.31 0 754,
VGB CONCACAF 801.3 0 627, SEY CAF 798.02 0 793, LIE UEFA 792.68 0 938, AIA CONCACAF 775.98 0 612,
SMR UEFA 715.93 0 820`;

/**
 * Splits a table into rows and rows into fields. Rows end at a comma followed by white space, so
 * several can share a line or each begin a new one, while fields are parted by exactly one space.
 * A row may therefore not run over a line break, and an id may not contain a space. The last row
 * takes no comma: trim removes the white space after it, so the comma would stay in the last field
 * and Number would make NaN of it.
 */
const fieldsOf = (table: string): string[][] =>
  table
    .trim()
    .split(/,\s+/)
    .map((row) => row.split(" "));

/**
 * One row of the country or club table once its text has been read. Both tables share this shape,
 * and Id only tells the type checker which kind of id the row carries, so that country rows cannot
 * be mixed up with club rows.
 */
interface StartRow<Id> {
  id: Id;
  /**
   * Four values, the oldest first, whichever way the row was written. The slot for the running
   * season is not in here; newRankings adds it, and so the mean of this list is a mean of finished
   * seasons only.
   */
  seasons: number[];
  /**
   * The place held one season earlier, as written in the row. It says nothing about the row's own
   * position: eng.arsenal stands second in its table and has a 7 here.
   */
  previousRank: number;
}

/**
 * Reads rows of two lengths, a long one with a value for each season and a short one with a single
 * value for all of them. In both, the first field is the id and the last is the earlier rank. The
 * row "eng 23 17.375 29.464 28.68 1" becomes the seasons 23, 17.375, 29.464 and 28.68 with rank 1,
 * and "galatasaray 10.7 46" becomes four times 10.7 with rank 46.
 */
function coefficientRows<Id extends string>(table: string): StartRow<Id>[] {
  return fieldsOf(table).map(([id, ...fields]) => {
    const points = fields.map(Number);
    // Taking the rank off the end also shortens points, so this has to come before the length is
    // looked at; otherwise the rank would pass for a season and the short form would never be
    // recognised.
    const previousRank = points.pop()!;
    // The length only tells one value from several. A row must carry one or four: with two or
    // three the window would come out too short, and the running season, which the yearly update
    // expects at index 4, would no longer be the last entry.
    return { id: id as Id, seasons: points.length > 1 ? points : Array(4).fill(points[0]), previousRank };
  });
}

/**
 * Read while the module loads, so the table and fieldsOf, both constants, must be defined above
 * this line. The season update takes each country's usual points from the mean of these seasons.
 */
export const associationCoefficients: readonly StartRow<CountryId>[] = coefficientRows(associations);
/**
 * The order of the rows lives on as the key order of the clubs in a new record. Entrants are drawn
 * by walking those keys with one random number each, so moving a row changes what a given seed
 * produces.
 */
export const clubCoefficients: readonly StartRow<ClubId>[] = coefficientRows(clubs);

/**
 * One row of the table of national teams with its numbers parsed. Only part of it reaches a game's
 * record: newRankings keeps pts and elo, uses code as the key and turns chg into an earlier rank,
 * while conf stays behind in this list.
 */
export interface NationRow {
  /** three capitals */
  code: string;
  conf: string;
  /**
   * Decides, with some luck, who qualifies for a tournament, and sorts the teams into pots for the
   * group draw.
   */
  pts: number;
  /** places gained at the last update */
  chg: number;
  /**
   * The strength that match scores and shoot-outs are worked out from. It does not follow the
   * order of pts, so a team can stand lower in the list and still be the favourite.
   */
  elo: number;
}

/** The best first. */
export const nationalTeamRankings: readonly NationRow[] = fieldsOf(nations).map(
  ([code, conf, pts, chg, elo]) => ({
    code: code!,
    conf: conf!,
    pts: Number(pts),
    chg: Number(chg),
    elo: Number(elo),
  }),
);

/** The running season has no points yet. */
export function newRankings(season: number): Rankings {
  // Adds the running season as a fifth value of 0, so tur starts with 11.8, 12, 10.3, 11.075 and
  // 0. The spread makes a new array for each record. Without it, the yearly shift and push would
  // eat into the start lists, and two games begun in the same process would share their windows.
  const windows = <Id extends string>(rows: readonly StartRow<Id>[]): Record<Id, number[]> =>
    byId(rows, ({ seasons }) => [...seasons, 0]);
  // The earlier ranks become the Prev maps as they stand. Later on, advanceCoefficients replaces
  // both maps whole with ranks worked out from the windows, so these values last for the first
  // season only.
  const ranks = <Id extends string>(rows: readonly StartRow<Id>[]): Record<Id, number> =>
    byId(rows, ({ previousRank }) => previousRank);
  // A team's present rank is its place in the list, so the row order carries meaning. The earlier
  // rank adds the places gained: POR in fifth place with 2 gained comes from 7, and BRA in sixth
  // with -1 comes from 5. Math.max keeps the result at 1 or more if a fall is written for a team
  // at the very top. The windows property at the end is a number, not the local function of that
  // name.
  return {
    season,
    assoc: windows(associationCoefficients),
    clubs: windows(clubCoefficients),
    assocPrev: ranks(associationCoefficients),
    clubsPrev: ranks(clubCoefficients),
    nations: Object.fromEntries(
      nationalTeamRankings.map(({ code, pts, elo, chg }, i) => [
        code,
        { pts, elo, prev: Math.max(1, i + 1 + chg) },
      ]),
    ),
    windows: 0,
  };
}

/**
 * Turns rows into a record with the id as key and whatever pick returns as value, which lets the
 * windows and the earlier ranks come from the same list. The keys keep the order of the rows. An
 * id that appears twice would be kept once, with the value of its last row.
 */
function byId<Id extends string, T>(
  rows: readonly StartRow<Id>[],
  pick: (row: StartRow<Id>) => T,
): Record<Id, T> {
  // Object.fromEntries knows its keys only as strings, so the cast brings the id type back;
  // nothing is checked at run time.
  return Object.fromEntries(rows.map((row) => [row.id, pick(row)])) as Record<Id, T>;
}
