/*
 * Lays out the board with stars, word cards and companion once, in the constructor, from the
 * number of words and the screen's width. The model's listener then keeps smileys and stars up to
 * date. Ask shows the screen and waits on a choice, which the checkmark answers with null and a
 * card with the number of its round. The caller can play that round, update the model and call Ask
 * again on the same screen.
 */
using System.Numerics;
using App.Activities.Frame;
using App.Activities.Frame.Celebration;
using App.Activities.Frame.ScoreScreen;
using App.UI.Audio;
using App.UI.Kit;
using Kivo.Rules;
using Zerin.Engine;

namespace App.SpeechActivities.Scripts.ScoreScreen;

/// <summary>
/// The end of a game with words: its stars and all words, with what the child has said where it has spoken. Each word can be
/// played once more for a better smiley.
/// </summary>
internal sealed class SpeechActivitiesScoreScreen : UiNode
{
    private const float WidestBoard = 1620;

    // The stars need so much.
    private const float NarrowestBoard = 940;

    // And so much with the companion at their side, on the board's edge.
    private const float NarrowestWithHero = 1190;
    private const float HeroWidth = 300;
    private const float HeroOffset = 176;
    private const float EdgeGap = 30;
    private const float StarsHeight = 280;
    private const float BoardInset = 44;
    private const float CardGap = 16;
    private const float LargestCard = 240;

    // Where they have no buttons.
    private const float LargestOfFew = 280;
    private const int Few = 4;
    private const float HeadHeight = 150;
    private const float FootHeight = 120;
    private const float UsualHeight = 700;
    private const string NoMicrophoneLine = OwnMedia.NeedMicrophone;

    private readonly SpeechActivitiesScoreDataModel _model;
    private readonly List<SpeechActivitiesScoreScreenCard> _cards = [];
    private readonly ScoreCelebration _celebration;
    private readonly StarParade _stars = new();
    /// <summary>
    /// Answered by a tap and replaced by each Ask. The handlers read the field when they run, so
    /// they answer the newest one.
    /// </summary>
    private TaskCompletionSource<int?> _choice = new();
    /// <summary>
    /// Shared by all cards, so that two of them never speak at once through Play. It starts out
    /// completed to let the first tap through.
    /// </summary>
    private Task _voice = Task.CompletedTask;

    public SpeechActivitiesScoreScreen(SpeechActivitiesScoreDataModel model) : base("SpeechScore", new Canvas { SortingLayer = Layers.Popup })
    {
        _model = model;
        Active = false;
        var (count, hasButtons) = (model.Words.Count, model.HasMic || model.IsImageForReplay);
        var room = MathF.Min(WidestBoard, Screen.Width - (2 * EdgeGap)) - (2 * BoardInset);
        // Cards shrink only when the row gets too long. On a screen 1920 wide the room is 1620 -
        // 88 = 1532: five cards could have 293 each and get 240, eight get (1532 - 112) / 8 =
        // 177.5.
        var width = MathF.Min(hasButtons || count > Few ? LargestCard : LargestOfFew, (room - (CardGap * (count - 1))) / count);
        // From here on the room is what the cards really take, but never less than the stars need.
        // Five cards of 240 take 5 * 256 - 16 = 1264; two would take 496 and get 852.
        room = MathF.Max(NarrowestBoard - (2 * BoardInset), (count * (width + CardGap)) - CardGap);
        if (!HasRoomBeside(SpaceBeside(room)))
        {
            // Only a narrow board can grow here. If that takes away more of the space at the side,
            // the answer stays the same: the companion sits on the edge, as PlaceHero asks again
            // with the final room.
            room = MathF.Max(NarrowestWithHero - (2 * BoardInset), room);
        }

        var row = new UiNode("Cards", new Row { Spacing = CardGap, Align = Anchors.Centre }) { Anchors = Anchors.Top, At = new(0, -HeadHeight) };
        // The tallest card sets the height of the row. There has to be at least one word, because
        // Max throws on an empty list.
        row.Size = new(room, model.Words.Max(word => SpeechActivitiesScoreScreenCard.HeightOf(word, width, hasButtons)));
        for (var i = 0; i < count; i++)
        {
            row.Children.Add(MakeCard(i, width));
        }

        // What is higher grows upwards: below it the checkmark needs its room.
        var height = HeadHeight + row.Size.Y + FootHeight;
        // The board's centre moves up by half of what exceeds the usual height, so its lower edge
        // stays put. At a height of 760 the rise is 60 and the centre moves by 30, just as far as
        // the lower half has grown. The upper edge moves by the whole rise, and so do the light
        // and the rays.
        var rise = MathF.Max(0, height - UsualHeight);
        var board = new Panel("Board", new(room + (2 * BoardInset), height)) { Fill = Palette.Cream, Radius = Corner.Panel, Shadow = Shadow.Popup, At = new(0, (rise / 2) - 60) };
        var hero = new UiNode("Hero", new CharacterFigure { Animation = "idle", JumpsWhenTapped = true });
        var checkmark = new RoundButton("Done", Icon.Check, RoundButton.MainSize) { Tone = Tone.Go }.With(new TapMe());
        board.Add(new CanvasGroup());
        board.Children.Add(row);
        board.Children.Add(PlaceHero(new Spotlight(hero), SpaceBeside(room)));
        board.Children.Add(_stars.PlacedAt(Anchors.Top, new(0, 4)));
        board.Children.Add(checkmark.PlacedAt(Anchors.Bottom, new(0, -8)));
        checkmark.Clicked += () => Loop.Complete(_choice, null);
        if (model is { HasMic: false, ForceNoMicButtonHidden: false })
        {
            board.Children.Add(MakeNotice().PlacedAt(Anchors.BottomLeft, new(90, 12)));
        }

        _celebration = new ScoreCelebration
        {
            Board = board,
            Stars = _stars,
            Hero = hero,
            Praise = new Text("Praise", TypeSize.Title),
            Checkmark = checkmark,
            Replay = new RoundButton("Again"),
        };
        Add(new OnlyCompanion());
        Add(_celebration);
        var task = new TaskVoice();
        task.Give(ct => TaskVoice.AskForGreen(checkmark, ct));
        checkmark.Clicked += () => task.PutOff(); // The service may take a while.
        Children.Add(new Backdrop { Children = { new GoldenLight(StarsHeight + rise) } });
        Children.Add(new Rays().PlacedAt(Anchors.Centre, new Vector2(0, StarsHeight + rise)));
        Children.Add(board);
        Children.Add(new UiNode("Task", task) { Anchors = Anchors.Fill });
        model.AddListener(_ => ShowResults());
        // The listener hears only of later changes, so the first results are shown by hand. The
        // cards must exist by now.
        ShowResults();
    }

    /// <returns>The word that the child wants to play again; null when it goes on. Then the screen stays until the tickets come.</returns>
    public async Task<int?> Ask(bool isFirstTime, CancellationToken ct)
    {
        // A fresh source for each question: the old one already holds its answer and would end the
        // wait at once. It is set before the screen appears, so no tap can reach the old one.
        _choice = new TaskCompletionSource<int?>();
        await WinPost.Current.WaitForDisk(ct); // A second try may have won one more.
        Active = true;
        if (isFirstTime)
        {
            _celebration.Begin(_model.Stars, canReplay: false);
        }
        else
        {
            _celebration.ShowEnd(_model.Stars, canReplay: false);
        }

        var round = await _choice.Task.WaitAsync(ct);
        // Hides the screen only when a round is to be played. If the wait is cancelled, this line
        // is not reached and the screen stays as it is.
        Active = round is null;
        return round;
    }

    /// <summary>
    /// What is left between the board's outer edge and the screen's: with a room of 852 on a width
    /// of 1920 it is 534 - 44 = 490.
    /// </summary>
    private static float SpaceBeside(float room) => ((Screen.Width - room) / 2) - BoardInset;

    /// <summary>
    /// The companion's centre lies 176 outside the board and half its width is 150, so more than
    /// 326 must be free.
    /// </summary>
    private static bool HasRoomBeside(float space) => space > HeroOffset + (HeroWidth / 2);

    /// <summary>Beside the board where there is room, otherwise on its upper edge, with room above to dance, and away from the loudspeaker.</summary>
    private static Spotlight PlaceHero(Spotlight hero, float spaceBeside)
    {
        var isBeside = HasRoomBeside(spaceBeside);
        // On the edge it moves further in when less than 54 is free beside the board: a space of
        // 20 gives -110 instead of -76.
        hero.PlacedAt(isBeside ? Anchors.BottomRight : Anchors.TopRight, isBeside ? new(HeroOffset, 104) : new(MathF.Min(-76, spaceBeside - 130), 76));
        hero.Size = new Vector2(1, 1.1f) * (isBeside ? HeroWidth : 200);
        return hero;
    }

    /// <summary>
    /// The round comes in as a parameter so that each card's handlers keep their own number.
    /// Handlers made directly in the constructor's for loop would share its counter and find it at
    /// its end value.
    /// </summary>
    private SpeechActivitiesScoreScreenCard MakeCard(int round, float width)
    {
        var card = new SpeechActivitiesScoreScreenCard(_model.Words[round], _model.WordImages[round], width, _model.HasMic, _model.IsImageForReplay);
        card.WordImageButton.Clicked += _model is { HasMic: false, IsImageForReplay: true } ? PlayAgain : SayWord;
        card.SoundIcon?.Clicked += SayWord;
        // Looks up the recording at the tap, so one that UpdateRound has put there since is the
        // one that is heard.
        card.PlayPressed += () => Play(_model.PlayerRecordings[round], "child");
        card.MicIcon?.Clicked += PlayAgain;
        _cards.Add(card);
        return card;

        void PlayAgain() => Loop.Complete(_choice, round);
        void SayWord() => Play(_model.WordAudios[round], Speakers.Narrator);
    }

    private void ShowResults()
    {
        if (_model.HasMic || _model.ForceSmileyImageShown)
        {
            foreach (var (i, card) in _cards.Index())
            {
                // The list of recordings may be empty, as in games without a microphone; a missing
                // entry then counts as none.
                card.Show(_model.RoundResults[i], _model.PlayerRecordings.ElementAtOrDefault(i) is not null);
            }
        }

        _stars.Show(_model.Stars);
    }

    /// <summary>Tells why nobody has listened.</summary>
    private static RoundButton MakeNotice()
    {
        var button = new RoundButton("No microphone") { Picture = OwnPictures.Microphone, Tone = Tone.Quiet, Sound = "" };
        button.Face.Children.Add(new UiNode("Strike", new Plate { Radius = Plate.Pill, Fill = Palette.Coral, TakesPointer = false }) { Size = new(94, 12), Angle = -45 });
        button.Clicked += static () => Loop.Forget(Narrator.Say(NoMicrophoneLine, Application.RunToken));
        return button;
    }

    /// <summary>Whoever taps twice hears it once, to its end.</summary>
    private void Play(AudioClip? voice, string speaker)
    {
        // A tap during another voice is dropped, not queued. A voice that failed or was cancelled
        // also counts as completed, so it does not block the next one.
        if (voice is not null && _voice.IsCompleted)
        {
            _voice = Narrator.Say(voice, speaker, Application.RunToken);
            Loop.Forget(_voice);
        }
    }
}
