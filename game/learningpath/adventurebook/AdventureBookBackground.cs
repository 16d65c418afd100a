using App.AdventureBook.Scripts.Core;
using App.UI.Kit;
using Zerin.AssetManagement;
using Zerin.Engine;

namespace App.AdventureBook.Scripts.UI;

/// <summary>Leaves around the book. A tap on them brings others.</summary>
public sealed class AdventureBookBackground : Component
{
    private const int Versions = 4;
    private const float FadeSeconds = 0.7f;

    private readonly List<AssetHandle<Sprite>> _leaves = [];
    private AdventureBookDataModel? _model;

    public required Button Button { get; init; }

    public required Image Bottom { get; init; }

    public required Image Top { get; init; }

    /// <summary>Whatever leaves are missing, the book opens without them.</summary>
    public async Task Init(AdventureBookDataModel model)
    {
        _model = model;
        for (var i = 1; i <= Versions; i++)
        {
            _leaves.Add(Assets.Load<Sprite>($"adventure_book_background_leaves_{i}"));
        }

        await Task.WhenAll(_leaves.Select(static leaves => leaves.Wait())).WaitAsync(Token);
        Top.Sprite = _leaves[0].Result;
        Button.Clicked += Change;
    }

    protected override void OnDestroy()
    {
        Button.Clicked -= Change;
        AddressableHelpers.ReleaseAll(_leaves);
    }

    private void Change()
    {
        if (_model is not { } model)
        {
            return;
        }

        UiSounds.Play(UiSounds.PageTurn);
        Top.Sprite = _leaves[model.ImageVersion].Result;
        model.SetBackground(Versions);
        Bottom.Sprite = _leaves[model.ImageVersion].Result;
        Top.Alpha = 1;
        Top.FadeTo(0, FadeSeconds);
    }
}
