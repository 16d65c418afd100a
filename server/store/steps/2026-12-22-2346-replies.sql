CREATE TABLE replies (
    key TEXT PRIMARY KEY,
    reply BLOB NOT NULL,
    answered INTEGER NOT NULL);
