ALTER TABLE tokens ADD COLUMN is_over INTEGER NOT NULL DEFAULT 0;  -- somebody signed out
