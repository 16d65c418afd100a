using Kivo.Rules;

namespace Kivo.Server.Learning;

/// <summary>A lesson with its place on the whole path.</summary>
internal sealed record Lesson
{
    public required string Id { get; init; }

    public required string Name { get; init; }

    public required Level Level { get; init; }

    /// <summary>The unit within the level, from 0.</summary>
    public required int Unit { get; init; }

    /// <summary>The unit over all levels, from 1.</summary>
    public required int UnitNumber { get; init; }

    /// <summary>Counts over all levels, from 1.</summary>
    public required int Number { get; init; }

    public required int NumberInLevel { get; init; }

    public required int NumberInUnit { get; init; }

    public required bool EndsUnit { get; init; }

    public required bool EndsLevel { get; init; }

    public required bool HasPortal { get; init; }

    public required IReadOnlyList<Activity> Activities { get; init; }

    public required PackFile.Chest? Chest { get; init; }

    public string ChestId => Id + ":chest";

    /// <summary>The game reads the lesson's number from the second word.</summary>
    public string Title => $"Lesson {Number}: {Name}";

    public IReadOnlyList<string> Words => Chest?.Words ?? [];
}
