import assert from 'node:assert/strict';
import { spawnSync } from 'node:child_process';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import test from 'node:test';
import { SKINS } from '../../tools/pictures/portraits.mjs';

const CAR = '<svg viewBox="0 0 3 1"><path fill="#F8312F" d="M0 0h3v1z"/></svg>';
const FRAME = '<svg viewBox="0 0 9 9"><g data-slot="1 1 7 7"/></svg>';

// Assets of two drawings and a frame, with an output folder and a cache of their own.
function project(context) {
    const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'pictures-'));
    context.after(() => fs.rmSync(folder, { recursive: true }));
    const at = file => path.join(folder, file);
    const write = (file, content) => {
        fs.mkdirSync(path.dirname(at(file)), { recursive: true });
        fs.writeFileSync(at(file), typeof content === 'string' ? content : JSON.stringify(content));
    };
    write('art/cars/coupe.svg', CAR);
    write('art/cars/van.svg', CAR);
    write('art/frames/oak.svg', FRAME);
    const run = (tool, ...args) => spawnSync(process.execPath, [`tools/pictures/${tool}.mjs`, ...args],
        { encoding: 'utf8', env: { ...process.env, XDG_CACHE_HOME: at('cache') } });
    const make = () => {
        assert.equal(run('named-icons', at('icons.txt'), ...['src', 'config', 'pictures'].map(at).filter(fs.existsSync)).status, 0);
        return run('make', folder, at('out'), at('icons.txt'));
    };
    return { at, write, make, read: file => fs.readFileSync(at(file), 'utf8') };
}

test('only what changed is made again, and what is gone goes', context => {
    const { at, write, make, read } = project(context);
    const blue = { art: 'coupe', paint: '#0000ff' }, owl = { frame: 'oak', icon: 'fluent-emoji-flat:owl' };
    write('pictures/things.json', { blue, owl, old: { art: 'van' } });
    assert.equal(make().status, 0);
    assert.match(read('out/blue.svg'), /#0000ff/);
    assert.match(read('out/licences.txt'), /Fluent Emoji/);

    write('out/van.svg', 'left alone');
    write('art/cars/coupe.svg', CAR.replace('h3', 'h2'));
    write('art/frames/oak.svg', FRAME.replace('9 9', '8 8'));
    write('pictures/things.json', { blue, owl });
    assert.equal(make().status, 0);
    assert.equal(read('out/van.svg'), 'left alone');
    assert.match(read('out/blue.svg'), /h2/);
    assert.match(read('out/owl.svg'), /viewBox="0 0 8 8"/);
    assert.ok(!fs.existsSync(at('out/old.svg')));
});

test('each fault is named with its file and entry', context => {
    const { write, make } = project(context);
    const faults = {
        lost: [{ art: 'tram' }, 'there is no drawing "tram"'],
        bare: [{ frame: 'ash', icon: 'lucide:dot' }, 'there is no frame "ash"'],
        blank: [{ frame: 'oak', icon: 'lucide:no-such' }, 'there is no icon "lucide:no-such"'],
        misspelt: [{ art: 'van', pain: '#000000' }, '"pain" does not go with "art"'],
        pale: [{ art: 'van', paint: 'blue' }, 'the paint "blue"'],
        van: [{ art: 'coupe' }, 'the name is taken'],
    };
    write('pictures/things.json', Object.fromEntries(Object.entries(faults).map(([name, [entry]]) => [name, entry])));
    const { status, stderr } = make();
    assert.equal(status, 1);
    for (const [name, [, message]] of Object.entries(faults)) assert.ok(stderr.includes(`things.json: "${name}": ${message}`), stderr);
});

test('a crowd has nobody twice, suits its countries and keeps its faces when it grows', context => {
    const { write, make, read } = project(context);
    const squad = size => write('config/SportClubValueContainer.json', {
        sportClubBusinessInfo: [{ ClubType: 'Hockey' }],
        sportClubDatas: [{ StartPlayers: [{ CountryCode: 'gh' }], Players: Array(size).fill({ CountryCode: 'fi' }) }],
    });
    const faces = () => Array.from({ length: 100 }, (_, i) => read(`out/skater_${i}.svg`));
    write('pictures/people.json', { 'skater_*': { crowd: { sport: 'Hockey', ages: [20, 30], wear: ['hockey'] } } });
    squad(99);
    assert.equal(make().status, 0);
    const before = faces();
    assert.equal(new Set(before).size, 100);
    assert.deepEqual(before.map(face => face.includes(SKINS[1][0]) || face.includes(SKINS[2][0])), before.map((_, i) => i > 0));
    assert.match(read('out.d'), /SportClubValueContainer/);

    squad(100);
    assert.equal(make().status, 0);
    assert.deepEqual(faces(), before);
    assert.ok(!before.includes(read('out/skater_100.svg')));
});

test('of a whole set the icons are made that something names', context => {
    const { at, write, make, read } = project(context);
    const made = () => {
        assert.equal(make().stderr, '');
        return fs.readdirSync(at('out')).filter(file => file.startsWith('icon_')).sort();
    };
    write('pictures/icons.json', { 'icon_*': { icon: 'lucide:*' } });
    write('src/View.cpp', 'Show(isUp ? "icon_arrow_up" : "icon_x");');
    write('src/layouts/row.xml', '<icon name="{mark|icon_star}"/>');
    assert.deepEqual(made(), ['icon_arrow_up.svg', 'icon_star.svg', 'icon_x.svg']);
    for (const place of ['src', 'src/View.cpp']) assert.ok(read('icons.txt.d').split(/\s/).includes(at(place)), place);

    fs.utimesSync(at('icons.txt'), 0, 0);
    write('src/View.cpp', 'Show(isDown ? "icon_x" : "icon_arrow_up");');
    made();
    assert.equal(fs.statSync(at('icons.txt')).mtimeMs, 0, 'the same names do not start the making again');

    write('config/Tasks.json', { icon: 'icon_anchor' });
    fs.rmSync(at('src/View.cpp'));
    assert.deepEqual(made(), ['icon_anchor.svg', 'icon_star.svg']);
});

test('the name of an icon that is misspelt or put together fails', context => {
    const { write, make } = project(context);
    const faults = {
        'a.cpp': ['"icon_arow_up"', 'there is no icon "icon_arow_up"'],
        'b.h': ['"icon_" + Logo()', '"icon_*": write the names'],
        'c.cpp': ['"icon_battery"\n    + level', '"icon_battery*": write the names'],
        'd.cpp': ['std::string("icon_dice_").append(side)', '"icon_dice_": write the names'],
        'e.xml': ['<icon name="icon_arrow_up{side}"/>', '"icon_arrow_up*": write the names'],
    };
    write('pictures/icons.json', { 'icon_*': { icon: 'lucide:*' } });
    for (const [file, [text]] of Object.entries(faults)) write(`src/${file}`, text);
    const { status, stderr } = make();
    assert.equal(status, 1);
    for (const [file, [, message]] of Object.entries(faults)) assert.ok(stderr.includes(`${file}: ${message}`), stderr);
});
