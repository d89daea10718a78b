#include "tests/support/crowd.h"

namespace orbrush {

void Populate(const TestService& service, int accounts) {
    constexpr int MEMBERS = 20;
    service.Change(
        "CREATE TEMP TABLE people AS WITH RECURSIVE n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n "
        "WHERE i < " +
        std::to_string(accounts) + ") SELECT i, 'orbrush' AS GameId, 'user' || i AS UserId, 'c' || (i % " +
        std::to_string(accounts / MEMBERS) + R"sql() AS ClanId, '{"Name":"Somebody"}' AS Card FROM n;
        BEGIN;
        INSERT INTO accounts SELECT GameId, UserId, 'Somebody', 0 FROM people;
        INSERT INTO sessions SELECT GameId, 'hash' || i, UserId, '' FROM people;
        INSERT INTO logins SELECT GameId, 'google', i, UserId, i || '@example.org' FROM people;
        INSERT INTO identities SELECT GameId, 'google', i, 'old' || i FROM people;
        INSERT INTO boards SELECT GameId, 'LevelScore', i, i FROM people;
        INSERT INTO board_players SELECT GameId, i, UserId FROM people;
        INSERT INTO links (GameId, UserId, FriendId, IsReferral)
            SELECT GameId, UserId, 'user1', 0 FROM people;
        INSERT INTO records SELECT GameId, UserId, '{"MaxLevel":30}' FROM people;
        INSERT INTO devices SELECT GameId, UserId, 'a' || i, '{"Platform":"Linux"}' FROM people;
        INSERT INTO scores SELECT GameId, UserId, level.value, 30000, -1
            FROM people, json_each('[1,2,3,4,5]') AS level;
        INSERT INTO members SELECT GameId, UserId, ClanId, 'Member', 0, 30, Card, 0, 0, 0, '', 0 FROM people;
        INSERT INTO clans SELECT DISTINCT GameId, ClanId, 'Clan ' || ClanId, 'clan ' || ClanId, '', 1, 20,
            'Open', 'en', 0, unixepoch('2026-05-04 10:00:00'), 0, 0, 0, 0, unixepoch('2026-05-04 10:00:00')
            FROM people;
        INSERT INTO messages SELECT GameId, ClanId, 1000 * unixepoch('2026-05-04 08:00:00') + i, 'Text',
            UserId, '{"Message":"Hello"}' FROM people;
        INSERT INTO entries SELECT GameId, UserId, '2026-W19', i / 6, i * 7919 % 400, 30, '{}', Card
            FROM people WHERE i % 10 > 0;
        COMMIT)sql");
}

} // namespace orbrush
