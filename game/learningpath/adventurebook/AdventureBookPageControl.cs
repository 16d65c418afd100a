using App.AdventureBook.Scripts.Core;
using App.UI.Kit;
using Zerin.Engine;

namespace App.AdventureBook.Scripts.UI;

/// <summary>Turns the pages. Buttons that lead nowhere can't be used, and a book of one page has none.</summary>
public sealed class AdventureBookPageControl : Component
{
    // With fewer pages the arrows are quick enough.
    private const int FewPages = 4;

    private AdventureBookDataModel? _model;

    public required RoundButton Left { get; init; }

    public required RoundButton Right { get; init; }

    public required RoundButton First { get; init; }

    public required RoundButton Last { get; init; }

    public void Init(AdventureBookDataModel model)
    {
        _model = model;
        Left.Clicked += model.LoadLeftContent;
        Right.Clicked += model.LoadRightContent;
        First.Clicked += model.LoadFirstContent;
        Last.Clicked += model.LoadLastContent;
        model.OnPageControlUpdate += UpdateButtons;
    }

    protected override void OnDestroy()
    {
        if (_model is { } model)
        {
            Left.Clicked -= model.LoadLeftContent;
            Right.Clicked -= model.LoadRightContent;
            First.Clicked -= model.LoadFirstContent;
            Last.Clicked -= model.LoadLastContent;
            model.OnPageControlUpdate -= UpdateButtons;
        }
    }

    private void UpdateButtons()
    {
        if (_model is { } model)
        {
            Left.Interactable = First.Interactable = !model.IsOnFirstPage();
            Right.Interactable = Last.Interactable = !model.IsOnLastPage();
            Left.Active = Right.Active = model.TotalLessonsCount > 1;
            First.Active = Last.Active = model.TotalLessonsCount >= FewPages;
        }
    }
}
