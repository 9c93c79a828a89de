// What a run has read, for the build system, which starts it again when any of that changes.

import fs from 'node:fs';
import path from 'node:path';

export const watched = new Set();

// The folders are watched too: they change when a file comes or goes.
export function filesBelow(folder, ...extensions) {
    watched.add(folder);
    return fs.readdirSync(folder, { withFileTypes: true }).flatMap(item => {
        const file = path.join(folder, item.name);
        if (item.isDirectory()) return filesBelow(file, ...extensions);
        if (!extensions.includes(path.extname(file))) return [];
        watched.add(file);
        return [file];
    }).sort();
}

export function writeWatched(depfile, target) {
    const quoted = file => path.resolve(file).replaceAll(' ', '\\ ');
    fs.writeFileSync(depfile, `${quoted(target)}: ${[...watched].map(quoted).join(' ')}\n`);
}
