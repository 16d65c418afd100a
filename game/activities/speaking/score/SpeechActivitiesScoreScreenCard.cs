using App.UI.Kit;
using Zerin.Engine;

namespace App.SpeechActivities.Scripts.ScoreScreen;

/// <summary>
/// A word at the end: a tap on it says it. Where there was a microphone, one button plays what the child has said, and another
/// lets it try again.
/// </summary>
internal sealed class SpeechActivitiesScoreScreenCard : UiNode
{
    /// <summary>Height below the word, as a share of the width.</summary>
    private const float ButtonsShare = 0.52f;
    private const float ButtonShare = 0.46f;
    private const float SmileyShare = 0.36f;

    private readonly Smiley _smiley;
    private readonly RoundButton? _playButton;

    public SpeechActivitiesScoreScreenCard(string word, Sprite? picture, float width, bool hasMic) : base("Word")
    {
        _smiley = new Smiley(width * SmileyShare);
        var card = new WordCard("Card", new UiNode("Picture", new Image { Sprite = picture, TakesPointer = false }), word, width) { Anchors = Anchors.Top };
        Size = new(width, HeightOf(width, hasMic));
        WordImageButton = card.Add(new Button());
        card.Children.Add(_smiley.PlacedAt(Anchors.TopRight, new(-8, -8)));
        Children.Add(card);
        if (hasMic)
        {
            _playButton = new RoundButton("Hear yourself", Icon.Play, width * ButtonShare) { Tone = Tone.Sky, Sound = "", Anchors = Anchors.BottomLeft };
            MicIcon = new RoundButton("Say it again", Icon.None, width * ButtonShare) { Picture = "emoji_microphone", Anchors = Anchors.BottomRight };
            Children.Add(_playButton);
            Children.Add(MicIcon);
            _playButton.Clicked += () => PlayPressed?.Invoke();
        }
    }

    public event Action? PlayPressed;

    public Button WordImageButton { get; }

    public RoundButton? MicIcon { get; }

    public static float HeightOf(float width, bool hasMic) => width * (1 + WordCard.WordHeightShare + (hasMic ? ButtonsShare : 0));

    public void Show(int grade, bool hasRecording)
    {
        _smiley.Show(grade);
        if (_playButton is not null)
        {
            _playButton.Interactable = hasRecording;
        }
    }
}
