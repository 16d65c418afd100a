using App.Activities.Frame.SpeechScore;
using App.UI.Kit;
using Kivo.Rules;
using Zerin.Engine;

namespace App.SpeechActivities.Scripts.ScoreScreen;

/// <summary>
/// A word at the end. Where there was a microphone, a tap on it says it, one button plays what the child has said, and another
/// lets it try again. Where its round can be played again without one, the buttons say the word and open the round.
/// </summary>
internal sealed class SpeechActivitiesScoreScreenCard : UiNode
{
    /// <summary>Height below the word, as a share of the width.</summary>
    private const float ButtonsShare = 0.52f;
    private const float ButtonShare = 0.47f;
    private const float SmileyShare = 0.36f;

    private readonly Smiley _smiley;
    private readonly RoundButton? _playButton;

    public SpeechActivitiesScoreScreenCard(string word, Sprite? picture, float width, bool hasMic, bool isForReplay) : base("Word")
    {
        _smiley = new Smiley(width * SmileyShare);
        var card = new WordCard("Card", new UiNode("Picture", new Image { Sprite = picture, TakesPointer = false }), word, width) { Anchors = Anchors.Top };
        Size = new(width, HeightOf(word, width, hasMic || isForReplay));
        WordImageButton = card.Add(new Button());
        card.Children.Add(_smiley.PlacedAt(Anchors.TopRight, new(-8, -8)));
        Children.Add(card);
        if (hasMic)
        {
            _playButton = new RoundButton("Hear yourself", Icon.Play, width * ButtonShare) { Tone = Tone.Sky, Sound = "", Anchors = Anchors.BottomLeft };
            MicIcon = new RoundButton("Say it again", Icon.None, width * ButtonShare) { Picture = OwnPictures.Microphone, Anchors = Anchors.BottomRight };
            Children.Add(_playButton);
            Children.Add(MicIcon);
            _playButton.Clicked += () => PlayPressed?.Invoke();
        }
        else if (isForReplay)
        {
            SoundIcon = new RoundButton("Hear the word", Icon.None, width * ButtonShare) { Picture = OwnPictures.Loudspeaker, Sound = "", Anchors = Anchors.BottomLeft };
            MicIcon = new RoundButton("Play it again", Icon.Replay, width * ButtonShare) { Tone = Tone.Sky, Anchors = Anchors.BottomRight };
            Children.Add(SoundIcon);
            Children.Add(MicIcon);
        }
    }

    public event Action? PlayPressed;

    public Button WordImageButton { get; }

    /// <summary>Says the word where a tap on its picture does something else.</summary>
    public RoundButton? SoundIcon { get; }

    /// <summary>Once more.</summary>
    public RoundButton? MicIcon { get; }

    public static float HeightOf(string word, float width, bool hasButtons) => width * (1 + WordCard.HeightShareOf(word) + (hasButtons ? ButtonsShare : 0));

    public void Show(int grade, bool hasRecording)
    {
        _smiley.Show(grade);
        if (_playButton is not null)
        {
            _playButton.Interactable = hasRecording;
        }
    }
}
