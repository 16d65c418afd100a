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

CREATE TABLE inquiries (
    number INTEGER PRIMARY KEY,
    sent INTEGER NOT NULL,
    inquiry BLOB NOT NULL);
