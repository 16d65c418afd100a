CREATE TABLE left_behind (
    since INTEGER NOT NULL,         -- the edition from which the parents went on
    until INTEGER NOT NULL,         -- the last one before they did
    PRIMARY KEY (since, until)) WITHOUT ROWID;
