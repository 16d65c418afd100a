namespace Zerin.Promises.V1.Core;

public enum PromiseState
{
    Pending = 0,
    Resolved = 1,
    Failed = 2,
}
