namespace ContentPack.People;

/// <summary>What one differs in from all others, as people.yaml has it.</summary>
/// <param name="Colours">Of skin, hair, top, trousers and shoes.</param>
/// <param name="Parts">Of parts.svg.</param>
public sealed record Person(string Colours, string Parts);
