CREATE TABLE missed_words (
    profile TEXT NOT NULL,
    word TEXT NOT NULL,             -- its picture's address
    lesson INTEGER NOT NULL,        -- in which it was missed last
    PRIMARY KEY (profile, word)) WITHOUT ROWID;

CREATE TABLE at_play (
    account TEXT NOT NULL PRIMARY KEY,
    profile TEXT NOT NULL) WITHOUT ROWID;  -- who was on the path last
