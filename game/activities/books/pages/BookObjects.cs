using Zerin.Engine;

namespace App.Activities.Books.Pages;

/// <summary>Where the things of the open book stand in the scene. Two books at once can't meet here, as names would.</summary>
public sealed class BookObjects
{
    /// <summary>Of each page, by its uuid.</summary>
    public Dictionary<string, Node> Containers { get; } = [];

    /// <summary>Of each word's box that is shown, by the uuid of its highlight.</summary>
    public Dictionary<string, Node> Highlights { get; } = [];

    /// <summary>Of each picture, by its uuid.</summary>
    public Dictionary<string, Node> Pictures { get; } = [];

    /// <summary>Takes the taps on the book. A book without a model has none.</summary>
    public Node? TouchInput { get; set; }
}
