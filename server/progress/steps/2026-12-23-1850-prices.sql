ALTER TABLE plays ADD COLUMN price INTEGER NOT NULL DEFAULT 0;  -- tickets that it took
