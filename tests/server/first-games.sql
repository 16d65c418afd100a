CREATE TABLE accounts (
    uuid TEXT PRIMARY KEY,
    login TEXT NOT NULL UNIQUE,     -- an e-mail address, or the hash of a device's seed
    password TEXT NOT NULL,
    login_kind INTEGER NOT NULL,
    product_uuid TEXT NOT NULL,
    group_uuid TEXT NOT NULL,
    details BLOB NOT NULL);

CREATE TABLE tokens (
    hash TEXT PRIMARY KEY,
    account TEXT NOT NULL REFERENCES accounts (uuid));

CREATE TABLE profiles (
    number INTEGER PRIMARY KEY,     -- the order in which the family's children are shown
    uuid TEXT NOT NULL UNIQUE,
    account TEXT NOT NULL REFERENCES accounts (uuid),
    is_owner INTEGER NOT NULL,
    is_active INTEGER NOT NULL DEFAULT 1,
    details BLOB NOT NULL,
    tickets INTEGER NOT NULL CHECK (tickets >= 0),
    lesson TEXT NOT NULL,           -- where the child stands on the path
    landing INTEGER NOT NULL DEFAULT 0,
    created INTEGER NOT NULL);
CREATE INDEX profiles_of_account ON profiles (account);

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

CREATE TABLE replies (
    key TEXT PRIMARY KEY,
    reply BLOB NOT NULL,
    answered INTEGER NOT NULL);

CREATE TABLE inquiries (
    number INTEGER PRIMARY KEY,
    sent INTEGER NOT NULL,
    inquiry BLOB NOT NULL);
