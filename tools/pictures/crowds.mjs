// Crowds: as many people as are asked for, each as unlike all those before him as could be found. A crowd is the
// "crowd" of an entry whose name holds a "*", which stands for the numbers from 0:
//
//   count        where config/ says how many they are, as "FILE.field"; or
//   sport        one for each player of this sport in config/SportClubValueContainer.json, the start line-up first,
//                with looks that are common in his country
//   women        true for a crowd of women
//   ages         [youngest, oldest]
//   wear, hats, glasses    what each has one of; null is none, and what stands twice comes twice as often
//
// Chance starts from the entry's name, so a person looks the same in every build, also when more join behind him.

import { createHash } from 'node:crypto';
import { GROUNDS } from './portraits.mjs';

const CANDIDATES = 24;

const words = text => text.split(' ');

const DARK_HAIR = words('black black black espresso');
const LOOKS = {
    fair: { skin: [1, 2], hair: words('espresso brown chestnut auburn ginger sandy blond'), eyes: words('blue grey green hazel brown') },
    olive: { skin: [2, 3, 4], hair: words('black espresso brown chestnut'), eyes: words('dark brown hazel green') },
    brown: { skin: [4, 5, 6], hair: DARK_HAIR, eyes: words('dark brown') },
    dark: {
        skin: [6, 7, 8], hair: DARK_HAIR, eyes: ['dark'], nose: words('wide broad round button'),
        men: words('bald buzz crop curls coils flattop locs rows afro'), women: words('afro braids rows puffs locs coils bun bob'),
    },
    east: {
        skin: [2, 3], hair: words('black black black espresso brown'), eyes: ['dark'], gaze: words('smooth smooth almond calm'),
        men: words('buzz crop part slick quiff swept tousled curtain bowl'), women: words('bob bangs straight sleek bun tail pixie lob'),
    },
};
const USUAL = {
    men: words('bald buzz crop part slick quiff swept tousled curtain curls surfer knot'),
    women: words('bob bangs straight sleek wavy lush bun chignon tail plaits pixie shoulder lob flick'),
    gaze: words('open soft almond calm kind bright'),
    nose: words('small button straight long bold round fine'),
};

const ANYWHERE = words('fair fair olive olive brown dark east');
const COUNTRIES = [
    ['at by ch cz dk fi lt lv no pl ru se si sk ua', 'fair'],
    ['ar es gr hr it pt rs tr uy', 'olive olive fair'],
    ['au be ca de gb nl', 'fair fair fair fair olive olive dark'],
    ['fr us', 'fair fair olive brown dark dark'],
    ['br co cu cw do pa pr ve', 'olive brown brown dark'],
    ['eg ma mx ws', 'olive brown'],
    ['ci cm gh ng sn', 'dark'],
    ['cn jp kr tw', 'east'],
];
const looksIn = country => {
    const found = COUNTRIES.find(([codes]) => words(codes).includes(country));
    return found ? words(found[1]) : ANYWHERE;
};

const CLOTHS = words('#34496B #3F7F86 #4F7F62 #76804E #D3A148 #BC7448 #B2665A #7E4257 #6E4C74 #8FB6CE #5E6B7C #F4EDDD');
const TRIMS = words('#FBF9F3 #E8C45C');
const LONG_HAIR = words('surfer knot locs rows afro');
const BEARDS = [...Array(8).fill(null), ...words('stubble stubble short short full strap goatee moustache')];

// How much a feature tells two people apart in a list, where a face is as small as a fingertip.
const TELLING = Object.entries({ style: 4, ground: 3, beard: 3, skin: 2, hair: 2, cloth: 2, glasses: 2, hat: 2, wear: 1, face: 1, mouth: 1 });

function picker(seed) {
    let state = createHash('sha1').update(seed).digest().readUInt32BE();
    return choices => {
        state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
        return choices[Math.floor(state / 2 ** 32 * choices.length)];
    };
}

// Decided once for each person: left to the search for the unlike, the rare would become the rule.
function extrasOf({ women, hats = [null], glasses = [null] }, pick) {
    return { beard: pick(women ? [null] : BEARDS) ?? undefined, glasses: pick(glasses) ?? undefined, hat: pick(hats) ?? undefined };
}

function invent({ women, ages: [youngest, oldest], wear }, look, pick) {
    const cloth = pick(CLOTHS);
    const trim = cloth === '#F4EDDD' ? pick(CLOTHS.slice(0, 3)) : pick(TRIMS);
    return {
        age: youngest + pick([...Array(oldest - youngest + 1).keys()]),
        skin: pick(look.skin), hair: pick(look.hair), eyes: pick(look.eyes), gaze: pick(look.gaze), nose: pick(look.nose),
        style: pick(women ? look.women : look.men),
        face: pick(women ? ['oval', 'round', 'heart', 'soft'] : ['oval', 'round', 'square', 'long', 'soft', 'full', 'lean']),
        brows: pick(women ? ['soft', 'arched', 'thin', 'kind'] : ['soft', 'straight', 'bushy', 'kind', 'firm']),
        mouth: pick(women ? ['smile', 'lips', 'glow', 'beam'] : ['smile', 'gentle', 'beam', 'wry', 'laugh']),
        lashes: women ? 1 : 0,
        wear: pick(wear), cloth, trim, hatColour: cloth, hatBand: trim,
        build: pick(women ? [37, 38, 39] : [41, 42, 43, 44]),
        tilt: pick([-3, -2, 0, 0, 2, 3]),
        ground: pick(Object.keys(GROUNDS)),
    };
}

// One country, or none, for each of the crowd.
function countriesOf({ count, sport }, readConfig) {
    if (!sport) {
        const [file, field] = count.split('.');
        const length = readConfig(file)[field];
        if (!Number.isInteger(length)) throw new Error(`there is no number "${count}" in config`);
        return Array.from({ length });
    }
    const { sportClubBusinessInfo, sportClubDatas } = readConfig('SportClubValueContainer');
    const data = sportClubDatas[sportClubBusinessInfo.findIndex(club => club.ClubType === sport)];
    if (!data) throw new Error(`there is no sport "${sport}"`);
    return [...data.StartPlayers, ...data.Players].map(player => player.CountryCode);
}

// The people as `drawPortrait` wants them.
export function peopleOf(name, crowd, readConfig) {
    if (!crowd.count === !crowd.sport) throw new Error('a crowd needs either "count" or "sport"');
    const pick = picker(name);
    const known = [];
    return countriesOf(crowd, readConfig).map(country => {
        const look = { ...USUAL, ...LOOKS[pick(looksIn(country))] };
        const extras = extrasOf(crowd, pick);
        let best = { gap: -1 };
        for (let i = 0; i < CANDIDATES; ++i) {
            const person = { ...invent(crowd, look, pick), ...extras };
            // A smooth face under long hair reads as a woman's.
            if (!crowd.women && LONG_HAIR.includes(person.style)) person.beard ??= 'short';
            const traits = TELLING.map(([feature]) => person[feature]);
            // To the one whom he resembles most.
            let gap = Infinity;
            for (let k = 0; k < known.length && gap > best.gap; ++k) {
                gap = Math.min(gap, known[k].reduce((sum, trait, t) => trait === traits[t] ? sum : sum + TELLING[t][1], 0));
            }
            if (gap > best.gap) best = { gap, person, traits };
        }
        known.push(best.traits);
        return best.person;
    });
}
