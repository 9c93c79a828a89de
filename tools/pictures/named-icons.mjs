// Finds the icons that the game names, so that only those are made: every word that begins with "icon_" in the code,
// the layouts, the theme, the catalogues and the texts. It runs after each change of one of them, and so does no more.
//
//   node tools/pictures/named-icons.mjs OUTPUT FOLDER...
//
// OUTPUT tells for each name a file that holds it. It is left alone when it would be the same, which spares the
// making of the pictures. OUTPUT.d tells the build system what to watch.

import fs from 'node:fs';
import path from 'node:path';
import { filesBelow, writeWatched } from './watched.mjs';

// What a "{" or a "+" follows is only the beginning of a name. "icon_0" is the phone's own, for notifications.
const NAME = /\b(icon_(?!\d)\w*)(\{|"\s*\+)?/g;

function main(output, ...folders) {
    const names = {};
    for (const file of folders.flatMap(folder => filesBelow(folder, '.cpp', '.h', '.xml', '.json'))) {
        // The tables say what can be made, not what is wanted.
        if (path.basename(path.dirname(file)) === 'pictures' && file.endsWith('.json')) continue;
        for (const [, name, goesOn] of fs.readFileSync(file, 'utf8').matchAll(NAME)) names[goesOn ? `${name}*` : name] ??= file;
    }
    const text = JSON.stringify(names, Object.keys(names).sort(), 1);
    if (!fs.existsSync(output) || fs.readFileSync(output, 'utf8') !== text) fs.writeFileSync(output, text);
    writeWatched(`${output}.d`, output);
}

main(...process.argv.slice(2));
