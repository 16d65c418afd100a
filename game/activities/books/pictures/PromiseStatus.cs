namespace Zerin.BookPlayer.V3;

public enum PromiseStatus
{
    NotStarted = 0,
    Started = 1,
    Done = 2,
    Cancel = 3,
}
