using App.Activities.Frame.Celebration;
using App.SpeakingPractice.Scripts.Engine;
using App.SpeechActivities;
using App.UI.Audio;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Speaking.Practice;

/// <summary>A friend on the left, the word in the middle, the microphone on the right, and all words below.</summary>
internal sealed class SpeakingPracticeStage : UiNode
{
    private const float WideScreen = 1800;
    private const float CardWidth = 500;
    private const float CardY = 104;
    private const float LargestThumb = 150;
    private const float ThumbGap = 22;
    private const float EdgeGap = 60;

    private static readonly string[] Joys = ["cheer", "dance", "hop", "laugh"];

    private readonly UiNode _cardPlace = new("Card place") { At = new(0, CardY) };
    private readonly UiNode _thumbRow = new("Words", new Row { Spacing = ThumbGap, Align = Anchors.Centre });
    private readonly List<SpeakingPracticeCardThumb> _thumbs = [];
    private readonly UiNode _hostPlace = new("Host") { Anchors = Anchors.BottomLeft, At = new(EdgeGap, 76) };
    private UiNode? _card;

    public SpeakingPracticeStage() : base("Stage")
    {
        Anchors = Anchors.Fill;
        var hostWidth = Screen.Width >= WideScreen ? 500f : 320;
        Children.Add(new UiNode("Shadow", new GroundShadow()) { Anchors = Anchors.BottomLeft, At = new(EdgeGap + (hostWidth * 0.2f), 66), Size = new(hostWidth * 0.62f, 40) });
        _hostPlace.Size = new(hostWidth, hostWidth * 1.12f);
        Children.Add(_hostPlace);
        Children.Add(_cardPlace);
        Children.Add(_thumbRow);
        (_thumbRow.Anchors, _thumbRow.At) = (Anchors.Bottom, new(0, 40));
        Children.Add(Microphone.PlacedAt(Anchors.BottomRight, new(-EdgeGap - 190, 400)));
        Children.Add(SkipButton.PlacedAt(Anchors.BottomRight, new(-EdgeGap - 190, 620)));
        Microphone.Active = SkipButton.Active = false;
    }

    public CharacterFigure Host { get; private set; } = null!; // Invited before the curtain rises.

    public SpeechProductionMicrophone Microphone { get; } = new();

    /// <summary>Goes on with the next word.</summary>
    public RoundButton SkipButton { get; } = new("Skip", Icon.Next) { Tone = Tone.Quiet };

    /// <param name="friend">One of <see cref="Speakers"/>.</param>
    public void Invite(string friend)
    {
        Host = new() { Who = friend, Animation = "idle", JumpsWhenTapped = true };
        _hostPlace.Add(Host);
    }

    public void SetupBottomCardRow(IReadOnlyList<Sprite?> pictures)
    {
        // The friend and the microphone keep their places on narrow screens, too.
        var room = Screen.Width - (Screen.Width >= WideScreen ? 980 : 720);
        var side = MathF.Min(LargestThumb, ((room + ThumbGap) / pictures.Count) - ThumbGap);
        _thumbRow.Size = new(room, LargestThumb);
        _thumbs.AddRange(pictures.Select((picture, i) => new SpeakingPracticeCardThumb(picture, Palette.Tints[i % Palette.Tints.Count], side)));
        _thumbs.ForEach(_thumbRow.Children.Add);
    }

    public void ShowCard(int word, string text, Sprite? picture)
    {
        HideCard();
        _card = new WordCard("Card", new UiNode("Picture", new Image { Sprite = picture, TakesPointer = false }), text, CardWidth) { Ground = { Fill = Palette.Tints[word % Palette.Tints.Count] } };
        _cardPlace.Children.Add(_card);
        _card.PopIn(Motion.DimSeconds);
        _thumbs[word].Uncover();
        UiSounds.Play(UiSounds.PageTurn);
    }

    public void HideCard()
    {
        _thumbs.ForEach(static thumb => thumb.Rest());
        if (_card is { } card)
        {
            _card = null;
            card.PopOut().OnComplete(card.Destroy);
        }
    }

    /// <summary>A face on the word, and joy about a good one.</summary>
    public void AddSmileyToCard(int word, int grade)
    {
        _thumbs[word].Grade(grade);
        Cheer(grade);
    }

    public void Cheer(int grade)
    {
        Host.Play(grade switch { 0 => "think", 1 => "wave", _ => Joys[Dice.Int(0, Joys.Length)] });
        if (grade > 0 && _card is { } card)
        {
            card.Children.Add(Sparkles.Burst(card.Size));
            card.Punch(new(0.1f), 0.6f, vibrato: 4);
        }
    }
}
