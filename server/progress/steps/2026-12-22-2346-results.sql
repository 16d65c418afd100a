CREATE TABLE results (
    profile TEXT NOT NULL,
    lesson TEXT NOT NULL,
    activity INTEGER NOT NULL,
    stars INTEGER NOT NULL,
    PRIMARY KEY (profile, lesson, activity)) WITHOUT ROWID;

CREATE TABLE prizes (
    profile TEXT NOT NULL,
    lesson TEXT NOT NULL,
    transaction_uuid TEXT NOT NULL,
    completes_unit INTEGER NOT NULL,
    completes_level INTEGER NOT NULL,
    PRIMARY KEY (profile, lesson)) WITHOUT ROWID;

CREATE TABLE free_play (
    profile TEXT NOT NULL,
    activity INTEGER NOT NULL,
    stars INTEGER NOT NULL,
    PRIMARY KEY (profile, activity)) WITHOUT ROWID;

CREATE TABLE plays (
    number INTEGER PRIMARY KEY,
    uuid TEXT NOT NULL UNIQUE,
    profile TEXT NOT NULL,
    lesson TEXT NOT NULL,
    activity INTEGER NOT NULL,
    is_free INTEGER NOT NULL,
    started INTEGER NOT NULL,
    launch_over INTEGER NOT NULL DEFAULT 0,
    reply BLOB);                    -- what its end was answered with
CREATE INDEX plays_of_child ON plays (profile, number);
