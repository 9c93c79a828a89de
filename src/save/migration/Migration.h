#pragma once

#include "engine/base/Names.h"

namespace Korvane::Tessivar::DataBase {

class Connection;

/// Brings a file of that version up to the current one, step by step and in one commit; every list that has no rows
/// then gets its first ones. A failure throws and leaves the transaction open: it ends, undone, with the connection.
void UpdateDatabase(Connection& connection, int version);

/// Runs the one step that starts at this version and returns the version reached. Where no step starts, nothing runs
/// and that is the current version.
int UpdateVersion(Connection& connection, int currentVersion);

}  // namespace Korvane::Tessivar::DataBase
