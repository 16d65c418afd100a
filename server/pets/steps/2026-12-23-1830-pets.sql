CREATE TABLE pets (
    number INTEGER PRIMARY KEY,
    uuid TEXT NOT NULL UNIQUE,
    profile TEXT NOT NULL,
    kind TEXT NOT NULL,
    color TEXT NOT NULL,
    name TEXT NOT NULL,
    is_active INTEGER NOT NULL,
    acquired INTEGER NOT NULL);
CREATE INDEX pets_of_child ON pets (profile, number);

CREATE TABLE pet_needs (
    pet TEXT NOT NULL REFERENCES pets (uuid),
    need INTEGER NOT NULL,          -- the number of its kind of care
    status INTEGER NOT NULL,        -- 2 is well, 0 needs care
    since INTEGER NOT NULL,
    PRIMARY KEY (pet, need)) WITHOUT ROWID;
