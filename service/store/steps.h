#pragma once

#include <vector>

namespace orbrush::service {

/// To join: the service, with a new table.
/// How the database came to be what it is. A file keeps the number of its last step and goes on from there,
/// so none that was ever released may change: a new column, table or index is a new step at the end.
///
/// Times are seconds since 1970. Secrets and sessions are kept as what SHA-256 or a keyed hash makes of them.
inline const std::vector<std::vector<const char*>> STEPS = {
    // The first files have no number, and all of this.
    {
        "CREATE TABLE IF NOT EXISTS accounts (GameId TEXT, UserId TEXT PRIMARY KEY, Name TEXT, Seen INTEGER)",
        "CREATE TABLE IF NOT EXISTS logins (GameId TEXT, Provider TEXT, Subject TEXT, UserId TEXT, Email "
        "TEXT, PRIMARY KEY (GameId, Provider, Subject), UNIQUE (UserId, Provider))",
        "CREATE INDEX IF NOT EXISTS logins_by_email ON logins (GameId, Email)",
        // Replaces: the session that ends when this one is first used.
        "CREATE TABLE IF NOT EXISTS sessions (GameId TEXT, Hash TEXT PRIMARY KEY, UserId TEXT, Replaces "
        "TEXT)",
        "CREATE INDEX IF NOT EXISTS sessions_by_account ON sessions (UserId)",
        "CREATE TABLE IF NOT EXISTS proofs (Session TEXT, Email TEXT, Until INTEGER, PRIMARY KEY (Session, "
        "Email))",
        "CREATE TABLE IF NOT EXISTS codes (Session TEXT, Email TEXT, Hash TEXT, Tries INTEGER, Until "
        "INTEGER, PRIMARY KEY (Session, Email))",
        "CREATE TABLE IF NOT EXISTS rests (Email TEXT PRIMARY KEY, Wrong INTEGER, Days INTEGER, Until "
        "INTEGER)",
        "CREATE TABLE IF NOT EXISTS scores (GameId TEXT, UserId TEXT, LevelId INTEGER, ScoreValue INTEGER, "
        "GoldPinRushLevel INTEGER, PRIMARY KEY (GameId, UserId, LevelId)) WITHOUT ROWID",
        "CREATE TABLE IF NOT EXISTS records (GameId TEXT, UserId TEXT, UserData TEXT, PRIMARY KEY (GameId, "
        "UserId))",
        "CREATE TABLE IF NOT EXISTS boards (GameId TEXT, Leaderboard TEXT, Subject TEXT, Name TEXT, Score "
        "INTEGER, PRIMARY KEY (GameId, Leaderboard, Subject))",
        // Whose account a name on a board belongs to: he may have signed in there with another address.
        "CREATE TABLE IF NOT EXISTS board_players (GameId TEXT, Subject TEXT, UserId TEXT, PRIMARY KEY "
        "(GameId, Subject))",
        "CREATE TABLE IF NOT EXISTS devices (GameId TEXT, UserId TEXT, AdvId TEXT, Device TEXT, PRIMARY KEY "
        "(GameId, UserId, AdvId))",
        "CREATE TABLE IF NOT EXISTS links (GameId TEXT, UserId TEXT, FriendId TEXT, UserName TEXT, UserDp "
        "TEXT, FriendName TEXT, FriendDp TEXT, IsReferral INTEGER, PaidTo TEXT, PRIMARY KEY (GameId, "
        "UserId, FriendId))",
        "CREATE INDEX IF NOT EXISTS links_by_friend ON links (GameId, FriendId)",
        "CREATE TABLE IF NOT EXISTS identities (GameId TEXT, Provider TEXT, Subject TEXT, IdentityId TEXT, "
        "PRIMARY KEY (GameId, Provider, Subject))",
    },
    {
        // What only one device of a player may pay out, and the session that has it.
        "CREATE TABLE claims (GameId TEXT, UserId TEXT, Name TEXT, Session TEXT, PRIMARY KEY (GameId, "
        "UserId, "
        "Name)) WITHOUT ROWID",
        "INSERT INTO claims SELECT GameId, FriendId, 'gift for bringing ' || UserId, PaidTo FROM links WHERE "
        "PaidTo <> "
        "''",
        "ALTER TABLE links DROP COLUMN PaidTo",
        "DROP TABLE rests",
        "CREATE INDEX boards_by_score ON boards (GameId, Leaderboard, Score DESC)",
        "CREATE INDEX board_players_by_account ON board_players (GameId, UserId)",
    },
    {
        // Folded: the name in small letters, by which it is found. CaughtUp: until when its invented members
        // have lived.
        "CREATE TABLE clans (GameId TEXT, ClanId TEXT, Name TEXT, Folded TEXT, Description TEXT, IconId "
        "INTEGER, MinLevel INTEGER, Type TEXT, Language TEXT, Made INTEGER, CaughtUp INTEGER, Week INTEGER, "
        "WeeklyHelps INTEGER, TotalHelps INTEGER, PRIMARY KEY (GameId, ClanId)) WITHOUT ROWID",
        "CREATE INDEX clans_by_life ON clans (GameId, CaughtUp)",
        // Who has left keeps his row, with no clan. Asked: when he last wanted help.
        "CREATE TABLE members (GameId TEXT, PlayerId TEXT, ClanId TEXT, Role TEXT, Joined INTEGER, MaxLevel "
        "INTEGER, Card TEXT, Week INTEGER, WeeklyHelps INTEGER, TotalHelps INTEGER, LastClan TEXT, Asked "
        "INTEGER, PRIMARY KEY (GameId, PlayerId)) WITHOUT ROWID",
        "CREATE INDEX members_by_clan ON members (GameId, ClanId)",
        // The date in milliseconds is different for each message of a clan.
        "CREATE TABLE messages (GameId TEXT, ClanId TEXT, Date INTEGER, Type TEXT, PlayerId TEXT, Data TEXT, "
        "PRIMARY KEY (GameId, ClanId, Date)) WITHOUT ROWID",
        // Request: the date of the message that asked for it.
        "CREATE TABLE donations (GameId TEXT, ClanId TEXT, Request INTEGER, Donor TEXT, Date INTEGER, "
        "PRIMARY KEY (GameId, ClanId, Request, Donor)) WITHOUT ROWID",
    },
    {
        // A player's share in a tournament. Levels: {"12": 3}, of which Stars is the sum; Card: who he is.
        "CREATE TABLE entries (GameId TEXT, UserId TEXT, Tourney TEXT, League INTEGER, Stars INTEGER, Skill "
        "INTEGER, Levels TEXT, Card TEXT, PRIMARY KEY (GameId, UserId, Tourney)) WITHOUT ROWID",
        "CREATE INDEX entries_by_league ON entries (GameId, Tourney, League)",
        "CREATE INDEX entries_by_stars ON entries (GameId, Tourney, Stars)",
    },
    {
        // Who looks for a name reads this alone.
        "DROP INDEX clans_by_life",
        "CREATE INDEX clans_by_life ON clans (GameId, CaughtUp, Folded)",
        // All keys begin with the game, which is the same in each row. SQLite would read every player's,
        // unless it is told how many rows share the first columns of an index where many play.
        "ANALYZE sqlite_schema", // makes the table for it
        "INSERT INTO sqlite_stat1 VALUES ('clans', 'clans', '5000 5000 1'), "
        "('clans', 'clans_by_life', '5000 5000 1 1'), ('members', 'members', '100000 100000 1'), "
        "('members', 'members_by_clan', '100000 100000 20'), ('entries', 'entries', '500000 500000 5 1'), "
        "('entries', 'entries_by_league', '500000 500000 90000 6'), "
        "('entries', 'entries_by_stars', '500000 500000 90000 200')",
        "ANALYZE sqlite_schema", // reads it
        // How many players have so many stars, or each look at a board would count all who are ahead.
        "CREATE TABLE standings (GameId TEXT, Tourney TEXT, Stars INTEGER, Players INTEGER, PRIMARY KEY "
        "(GameId, Tourney, Stars)) WITHOUT ROWID",
        "INSERT INTO standings SELECT GameId, Tourney, Stars, count(*) FROM entries GROUP BY 1, 2, 3",
        "CREATE TRIGGER entry_begins AFTER INSERT ON entries BEGIN "
        "INSERT INTO standings VALUES (new.GameId, new.Tourney, new.Stars, 1) "
        "ON CONFLICT DO UPDATE SET Players = Players + 1; END",
        "CREATE TRIGGER entry_ends AFTER DELETE ON entries BEGIN UPDATE standings SET Players = Players - 1 "
        "WHERE GameId = old.GameId AND Tourney = old.Tourney AND Stars = old.Stars; END",
        "CREATE TRIGGER entry_gains AFTER UPDATE OF Stars ON entries WHEN old.Stars <> new.Stars BEGIN "
        "UPDATE standings SET Players = Players - 1 "
        "WHERE GameId = old.GameId AND Tourney = old.Tourney AND Stars = old.Stars; "
        "INSERT INTO standings VALUES (new.GameId, new.Tourney, new.Stars, 1) "
        "ON CONFLICT DO UPDATE SET Players = Players + 1; END",
    },
    {
        // Until then a look at a clan needn't find out what its invented members have done; 0 when it must.
        "ALTER TABLE clans ADD COLUMN QuietUntil INTEGER DEFAULT 0",
        "CREATE TRIGGER message_wakes AFTER INSERT ON messages BEGIN "
        "UPDATE clans SET QuietUntil = 0 WHERE GameId = new.GameId AND ClanId = new.ClanId; END",
        // Who counts members reads this alone.
        "DROP INDEX members_by_clan",
        "CREATE INDEX members_by_clan ON members (GameId, ClanId, Role)",
        "INSERT INTO sqlite_stat1 VALUES ('members', 'members_by_clan', '100000 100000 20 10')",
        "ANALYZE sqlite_schema",
    },
    {
        // The sessions that don't know yet what another device of the player has reached.
        "CREATE TABLE news (Session TEXT PRIMARY KEY) WITHOUT ROWID",
    },
    {
        // Names were parts of addresses. From now on an account has the name that the player has in the game,
        // and others read no other.
        "UPDATE accounts SET Name = coalesce((SELECT json_extract(UserData, '$.Name') FROM records WHERE "
        "records.GameId = accounts.GameId AND records.UserId = accounts.UserId), 'Guest')",
        "ALTER TABLE boards DROP COLUMN Name",
        "ALTER TABLE links DROP COLUMN UserName",
        "ALTER TABLE links DROP COLUMN FriendName",
    },
    {
        // Who looks for a clan is offered those in which real members were today.
        "ALTER TABLE clans ADD COLUMN Visited INTEGER DEFAULT 0",
        "UPDATE clans SET Visited = CaughtUp",
        "CREATE INDEX clans_by_visit ON clans (GameId, Visited, MinLevel)",
        "INSERT INTO sqlite_stat1 VALUES ('clans', 'clans_by_visit', '5000 5000 1 1')",
        "ANALYZE sqlite_schema",
    },
    {
        // Who types a whole name finds that clan without reading all others.
        "CREATE INDEX clans_by_name ON clans (GameId, Folded, CaughtUp)",
        "INSERT INTO sqlite_stat1 VALUES ('clans', 'clans_by_name', '5000 5000 1 1')",
        "ANALYZE sqlite_schema",
    },
};

} // namespace orbrush::service
