namespace Zerin.LogServices.Interfaces.V1.Enum;

[Flags]
public enum LogSeverity : byte
{
    None = 0,
    Info = 1,
    Warning = 2,
    NonFatal = Info | Warning,
    Fatal = 4,
    Any = NonFatal | Fatal,
}
