/*
 * Fades in a pill with a localized text and fades it out again after four seconds, or sooner
 * through Hide. Show and Hide both raise the turn counter, which tells a waiting Show whether it
 * is still the latest call.
 */
using App.LearningPath.Path.Scenes;
using App.UI.Kit;
using Localization.Scripts;
using Zerin.Engine;

namespace App.LearningPath.Path.UI;

/// <summary>Says in writing, in the family's language, what the companion says in English: for whoever sits beside the child.</summary>
public sealed class CallPill : Component
{
    private const float Height = 84;
    private const float Rim = 38;
    private const int SeenMs = 4000;

    private readonly SpriteRenderer _picture = new() { Order = PathOrder.Bubble, Alpha = 0, TakesPointer = false };
    private int _turn;

    public required string Key { get; init; }

    public void Show() => Loop.Forget(Show(Token));

    public void Hide()
    {
        _turn++;
        _picture.FadeTo(0, Motion.DimSeconds);
    }

    protected override void OnCreate() => Node.Add(_picture);

    private async Task Show(CancellationToken ct)
    {
        var turn = ++_turn;
        // Drawn at the first showing and kept, so later showings reuse the same words.
        _picture.Sprite ??= Draw(((LocalizedString)Key).Value);
        _picture.FadeTo(1, Motion.DimSeconds);
        await Loop.Delay(SeenMs, ct);
        // If Show is called at 0 and again at 3 seconds, the first wakes at 4, finds a newer turn
        // and leaves the pill alone; the second hides it at 7.
        if (turn == _turn)
        {
            Hide();
        }
    }

    private static Sprite Draw(string words)
    {
        // The width is estimated from the number of characters, not measured.
        var width = (2 * Rim) + (words.Length * TypeSize.Smallest * 0.62f);
        return Sprite.Draw(width, Height, pen =>
        {
            var pill = Outline.Box(new(0, 0, width, Height), Height / 2);
            Shadow.Button.Draw(pen, pill);
            pen.Fill(pill, Palette.Paper);
            pen.Text(words, Fonts.Title, TypeSize.Smallest * 1.2f, new(width / 2, Height / 2), Palette.Ink);
        });
    }
}
