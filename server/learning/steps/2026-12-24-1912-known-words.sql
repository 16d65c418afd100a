ALTER TABLE missed_words ADD COLUMN is_known INTEGER NOT NULL DEFAULT 0;  -- it was right later on
