#pragma once

#include <string>

namespace Korvane::Tessivar::DataBase {

class DatabaseService;

/// Throws, with the reason, unless the file is a save that a device of its version would restore. It is only read, and
/// nothing in it runs. What an older file lacks shows only when it is checked again after its upgrade.
void CheckSave(const std::string& path);
/// The same for a file from elsewhere, whose version must be one that this game knows.
void CheckForeignSave(const std::string& path);

/// Everything that the save holds, as one file. Throws when the file is missing, damaged, cannot be read or cannot take
/// in its log; it is open afterwards as it was before. Not within a transaction.
std::string ReadWholeSave(DatabaseService& database);

/// With its log. The file must be closed.
void RemoveSave(const std::string& path);
/// A save that is damaged is never lost: it stays beside the game's, with its log, under a name that was free, which is
/// returned. The file must be closed.
std::string MoveSaveAside(const std::string& path);
/// For whoever wants nothing of himself left.
void RemoveSavesAside(const std::string& path);

/// Puts another file in the place of the save. Until `Confirm`, the old one lies beside it, and the next
/// `DatabaseService::Init` puts it back: a replacement that fails or is killed at any point has changed nothing.
/// All throw when the disk refuses.
namespace SaveReplacement {

inline constexpr const char* DatabaseBackupSuffix = ".bak";

/// Both files are closed, have no log and lie in one folder.
void Begin(const std::string& path, const std::string& replacement);
void Confirm(const std::string& path);
/// For an old save that was damaged: it stays under a name that was free, which is returned.
std::string ConfirmAndKeep(const std::string& path);
/// Nothing unless a replacement was begun and not confirmed. The file must be closed.
void UndoUnconfirmed(const std::string& path);

}  // namespace SaveReplacement

}  // namespace Korvane::Tessivar::DataBase
