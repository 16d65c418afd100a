using Kivo.Hearing;

namespace Kivo.Server;

public sealed record LocalServiceOptions
{
    /// <summary>The folder of the family's data; made when it is missing.</summary>
    public required string DataFolder { get; init; }

    /// <summary>The content pack, as described in content-format.md. Without one there are accounts but no lessons.</summary>
    public string? ContentFolder { get; init; }

    /// <summary>0 takes any free port.</summary>
    public int Port { get; init; }

    /// <summary>Families have to accept the terms before they play. Looked up for each that hasn't yet.</summary>
    public Func<bool> AsksForTerms { get; init; } = static () => false;

    /// <summary>What a new child starts with.</summary>
    public int WelcomeTickets { get; init; } = 100;

    /// <summary>What the family speaks, such as "vi-vn": the language of its computer. Empty for that of the lessons.</summary>
    public string Language { get; init; } = "";

    /// <summary>Also answers the panel for testers.</summary>
    public bool HasTools { get; init; }

    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>Listens to children. Asked for when the first of them speaks.</summary>
    public Func<IHearing> Hearing { get; init; } = static () => WordHearing.Usual;

    /// <summary>Receives a line for each fault and for a data file that was set aside. Never holds names, tokens or recordings.</summary>
    public Action<string> Log { get; init; } = _ => { };
}
