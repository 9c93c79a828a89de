// Makes the game's pictures: one SVG for each drawing of ASSETS/art and each entry of ASSETS/pictures/*.json, and
// licences.txt for whoever gets them. Pictures whose sources are the same as in the last run are left alone.
//
//   node tools/pictures/make.mjs ASSETS OUTPUT ICONS
//
// Of a whole set of icons it makes those that the file ICONS names; named-icons.mjs writes it.
// Beside the folder OUTPUT it writes OUTPUT.json, the record of this run, and OUTPUT.d, which tells the build system
// what to watch.

import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import { fileURLToPath } from 'node:url';
import { cached } from './cache.mjs';
import { peopleOf } from './crowds.mjs';
import { formOf, iconSetsOf } from './forms.mjs';
import { licences, namesIn, setOf, versionOf } from './icons.mjs';
import { filesBelow, watched, writeWatched } from './watched.mjs';

const errors = [];

const read = file => fs.readFileSync(file, 'utf8');
const digest = (...things) => createHash('sha1').update(JSON.stringify(things)).digest('hex');

// Goes on after an error, so that one run names them all.
function attempt(place, work) {
    try {
        work();
    } catch (error) {
        errors.push(`${place}: ${error.message}`);
    }
}

// {drawings, frames}: files by their name.
function findArt(folder) {
    const art = { drawings: new Map(), frames: new Map() };
    for (const file of filesBelow(folder, '.svg')) {
        const { dir, name } = path.parse(file);
        const files = dir === path.join(folder, 'frames') ? art.frames : art.drawings;
        if (files.has(name)) errors.push(`${file}: the name is taken by ${files.get(name)}`);
        else files.set(name, file);
    }
    return art;
}

// {entry, file} by the picture's name.
function findPictures(assets, art, icons) {
    const named = new Map([...art.drawings].map(([name, file]) => [name, { entry: { art: name }, file }]));
    const wholeSets = new Map();
    const readConfig = name => {
        const file = path.join(assets, 'config', `${name}.json`);
        watched.add(file);
        return JSON.parse(read(file));
    };
    const add = (name, entry, file) => {
        if (/[/\\]/.test(name)) throw new Error('a name cannot hold a slash');
        if (entry.crowd) {
            peopleOf(name, entry.crowd, readConfig).forEach((portrait, i) => add(name.replace('*', i), { portrait }, file));
        } else if (name.includes('*')) {
            if (!name.startsWith('icon_')) throw new Error('the icons of a whole set must be named "icon_…"');
            for (const icon of namesIn(setOf(entry.icon))) {
                const one = { ...entry, icon: entry.icon.replace('*', icon) };
                wholeSets.set(name.replace('*', icon.replaceAll('-', '_')), { entry: one, file });
            }
        } else if (named.has(name)) throw new Error(`the name is taken by ${named.get(name).file}`);
        else named.set(name, { entry, file });
    };
    for (const file of filesBelow(path.join(assets, 'pictures'), '.json')) {
        attempt(file, () => {
            for (const [name, entry] of Object.entries(JSON.parse(read(file)))) {
                attempt(`${file}: "${name}"`, () => add(name, entry, file));
            }
        });
    }
    for (const [name, file] of Object.entries(icons)) {
        if (named.has(name)) continue;
        if (wholeSets.has(name)) named.set(name, wholeSets.get(name));
        else if (/[_*]$/.test(name)) errors.push(`${file}: "${name}": write the names of icons out, only those are made`);
        else errors.push(`${file}: there is no icon "${name}"`);
    }
    return named;
}

// Takes the record away: should this run be cut short, it would vouch for pictures that have changed since.
function takeRecord(file) {
    try {
        return JSON.parse(read(file));
    } catch {
        return {};
    } finally {
        fs.rmSync(file, { force: true });
    }
}

function main(assets, output, icons) {
    const program = digest(filesBelow(path.dirname(fileURLToPath(import.meta.url)), '.mjs').map(read));
    const art = findArt(path.join(assets, 'art'));
    const pictures = findPictures(assets, art, JSON.parse(read(icons)));

    fs.mkdirSync(output, { recursive: true });
    const present = new Set(fs.readdirSync(output));
    const before = takeRecord(`${output}.json`);
    const record = {};
    const iconSets = new Set();
    for (const [name, { entry, file }] of pictures) {
        attempt(`${file}: "${name}"`, () => {
            const form = formOf(entry);
            const texts = form.files(entry, art).map(read);
            const key = digest(program, entry, texts, iconSetsOf(entry).map(versionOf));
            const picture = `${name}.svg`;
            if (before[picture] !== key || !present.has(picture)) {
                const draw = () => form.draw(entry, texts);
                fs.writeFileSync(path.join(output, picture), form.isSlow ? cached(key, draw) : draw());
            }
            record[picture] = key;
            iconSetsOf(entry).forEach(set => iconSets.add(set));
        });
    }
    for (const file of present) {
        if (!(file in record)) fs.rmSync(path.join(output, file), { recursive: true });
    }
    fs.writeFileSync(path.join(output, 'licences.txt'), licences(iconSets));
    fs.writeFileSync(`${output}.json`, JSON.stringify(record));

    writeWatched(`${output}.d`, `${output}.stamp`);
    if (errors.length > 0) {
        console.error(errors.join('\n'));
        process.exitCode = 1;
    }
}

main(...process.argv.slice(2));
