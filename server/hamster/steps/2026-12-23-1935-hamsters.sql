CREATE TABLE hamsters (
    number INTEGER PRIMARY KEY,
    uuid TEXT NOT NULL UNIQUE,
    profile TEXT NOT NULL,
    color INTEGER NOT NULL,
    name TEXT NOT NULL,
    is_active INTEGER NOT NULL);
CREATE INDEX hamsters_of_child ON hamsters (profile, number);

CREATE TABLE hamster_homes (
    profile TEXT PRIMARY KEY,
    is_known INTEGER NOT NULL DEFAULT 0,    -- the child has given its hamster a name
    mazes INTEGER NOT NULL DEFAULT 0) WITHOUT ROWID;
