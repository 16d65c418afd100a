using App.UI.Audio;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Frame.Celebration;

/// <summary>
/// For screens on which the companion stands before the scene: as long, nobody sees it a second time within the scene. Its node
/// holds the screen's backdrop, which takes its picture of the scene afterwards.
/// </summary>
public sealed class OnlyCompanion : Component
{
    private readonly List<Skeleton> _hidden = [];

    protected override void OnEnable()
    {
        var name = Figures.NameOf(Speakers.Kivo);
        _hidden.AddRange(Scene.FindAll<Skeleton>().Where(figure => figure.Enabled && figure.Data.Name == name && !IsOurs(figure.Node)));
        _hidden.ForEach(static figure => figure.Enabled = false);
    }

    protected override void OnDisable()
    {
        _hidden.ForEach(static figure => figure.Enabled = true);
        _hidden.Clear();
    }

    private bool IsOurs(Node? node)
    {
        while (node is not null && node != Node)
        {
            node = node.Parent;
        }

        return node is not null;
    }
}
