#pragma once

/// Makes the game's own catalogues the current settings. They are read once for each process: reading takes longer than
/// most tests.
void UseGameCatalogues();
