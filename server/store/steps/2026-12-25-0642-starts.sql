CREATE TABLE starts (
    number INTEGER PRIMARY KEY,
    uuid TEXT NOT NULL UNIQUE,      -- random; 'unmarked' for all that was before the first
    since INTEGER NOT NULL,         -- the edition that the data had reached
    until INTEGER NOT NULL);        -- the last one that belongs to this start

CREATE TABLE children_then (        -- as they were at a start, where they had changed since the one before
    profile TEXT NOT NULL,
    since INTEGER NOT NULL,
    is_active INTEGER NOT NULL,
    details BLOB NOT NULL,
    tickets INTEGER NOT NULL,
    lesson TEXT NOT NULL,
    landing INTEGER NOT NULL,
    PRIMARY KEY (profile, since)) WITHOUT ROWID;

ALTER TABLE left_behind RENAME TO left_before;
CREATE TABLE left_behind (
    since INTEGER NOT NULL,         -- the edition from which the parents went on
    until INTEGER NOT NULL,         -- the last one before they did
    start TEXT NOT NULL DEFAULT '', -- of which start; empty where nobody noted it
    PRIMARY KEY (since, until, start)) WITHOUT ROWID;
INSERT INTO left_behind (since, until) SELECT since, until FROM left_before;
DROP TABLE left_before;
