using System.Numerics;
using App.Activities.Frame.ScoreScreen;
using App.UI.Kit;
using Zerin.Engine;

namespace App.ScoreScreen.Scripts;

/// <summary>
/// The end of a game: the stars that were won, with the pictures of the round where there are any. It waits for the
/// checkmark, or for the wish to play again, and knows nothing of sessions and tickets.
/// </summary>
public sealed class ScoreScreenController : Component
{
    private const float WorkRim = 12;

    // More are recognised at once in two rows only.
    private const int MostCardsInRow = 5;
    private const int MostWorksInRow = 2;

    private Action? _onCheckmark;
    private Action? _onReplay;
    private bool _isAnswered;
    private bool _showsOnePicture;
    private float _cardsWidth;
    private Colour _simpleOutline = Palette.PaperLip;
    private Colour _simpleBackground = Palette.Paper;

    /// <summary>Holds the panel, as large as the screen has room for it.</summary>
    public required UiNode Fitted { get; init; }

    public required Panel Board { get; init; }

    /// <summary>Fills the panel where there are no pictures.</summary>
    public required UiNode Praise { get; init; }

    public required Image Frame { get; init; }

    public required Image SinglePicture { get; init; }

    public required ScoreCards Cards { get; init; }

    public required ScoreCelebration Celebration { get; init; }

    public required RoundButton Checkmark { get; init; }

    public required RoundButton Replay { get; init; }

    /// <summary>What the child has seen last; null before it was shown.</summary>
    public int? Stars { get; private set; }

    private bool CanReplay => _onReplay is not null;

    /// <summary>The stars alone.</summary>
    public Task ShowStarLayout(Action onCheckmarkClicked, int starsEarned)
    {
        _onCheckmark = onCheckmarkClicked;
        Begin(ScoreScreenTemplate.StarBoard);
        return Show(starsEarned);
    }

    /// <summary>Offers to play again.</summary>
    public void ShowReplayButton(Action onReplayClicked) => _onReplay = onReplayClicked;

    /// <summary>The stars and what was right or wrong in the round.</summary>
    /// <param name="correctStatuses">One for each picture; a picture without one gets no mark.</param>
    /// <param name="onImageClicked">Gets the picture's number; null when they can't be tapped.</param>
    /// <param name="starsEarned">0 to 3.</param>
    /// <param name="imageInteractableOnClick">Whether a picture can be tapped again and again.</param>
    /// <param name="words">To be read below the pictures.</param>
    public Task ShowFullLayout(
        IReadOnlyList<Sprite?> imageAssets, IReadOnlyList<bool> correctStatuses, Action<int>? onImageClicked, Action onCheckmarkClicked,
        int starsEarned, bool imageInteractableOnClick = false, IReadOnlyList<string>? words = null)
    {
        _onCheckmark = onCheckmarkClicked;
        BeginWithPictures(imageAssets.Count > MostCardsInRow);
        Cards.Lay(imageAssets.Count, words is not null, (i, width) =>
        {
            bool? wasRight = i < correctStatuses.Count ? correctStatuses[i] : null;
            var picture = new Image { TakesPointer = false };
            var card = new WordCard("Card", new UiNode("Picture", picture), words?.ElementAtOrDefault(i) ?? "", width);
            card.Add(new ScoreScreenWord { Picture = picture, Card = card, Button = card.Add(new Button()) }).Init(
                imageAssets[i], wasRight, wasRight == false ? Palette.TintPeach : Palette.Paper,
                onImageClicked is null ? null : () => onImageClicked(i), imageInteractableOnClick);
            return card;
        });
        return Show(starsEarned);
    }

    /// <summary>The stars and plain pictures, or the first picture alone, and the offer to play again.</summary>
    public Task ShowFullLayoutSimple(
        IReadOnlyList<Sprite?> imageAssets, Action onCheckmarkClicked, Action onReplayClicked, int starsEarned)
    {
        (_onCheckmark, _onReplay) = (onCheckmarkClicked, onReplayClicked);
        BeginWithPictures(imageAssets.Count > MostCardsInRow && !_showsOnePicture);
        if (_showsOnePicture)
        {
            SinglePicture.Sprite = imageAssets.FirstOrDefault();
            SinglePicture.Node.Active = true;
        }
        else
        {
            Cards.Lay(imageAssets.Count, haveWords: false, (i, width) =>
            {
                var picture = new Image { TakesPointer = false };
                var card = new WordCard("Card", new UiNode("Picture", picture), "", width) { Ground = { Fill = _simpleBackground } };
                card.Add(new ScoreScreenWordSimple { Picture = picture, Background = card.Rim }).Init(imageAssets[i], _simpleOutline, _simpleBackground);
                return card;
            });
        }

        return Show(starsEarned);
    }

    /// <summary>The stars and what the child has made, each in its own shape, and the offer to play again.</summary>
    public Task ShowWorks(IReadOnlyList<Sprite> works, Action onCheckmarkClicked, Action onReplayClicked, int starsEarned)
    {
        (_onCheckmark, _onReplay) = (onCheckmarkClicked, onReplayClicked);
        BeginWithPictures(works.Count > MostWorksInRow);
        Cards.LayInRows([.. works.Select(static work => work.Size)], WorkRim, (i, size) =>
        {
            var picture = new UiNode("Picture", new Clip { Radius = Corner.Card - WorkRim })
            {
                Anchors = Anchors.Fill,
                Children = { new UiNode("Work", new Image { Sprite = works[i], TakesPointer = false }) { Anchors = Anchors.Fill } },
            };
            picture.Inset(WorkRim, WorkRim, WorkRim, WorkRim);
            return new UiNode("Card", new CanvasGroup(), new Plate { Radius = Corner.Card, Shadow = Shadow.Card }) { Size = size, Children = { picture } };
        });
        return Show(starsEarned);
    }

    public void HideLayouts() => Node.Active = false;

    /// <summary>Shows it again as it was, after a replay or a look at a word.</summary>
    public void ReDisplayScoreScreen()
    {
        _isAnswered = false;
        Node.Active = true;
        Celebration.ShowEnd(Stars ?? 0, CanReplay);
    }

    /// <summary>Changes the full layout before it is shown.</summary>
    /// <param name="panelWidth">Not above 0 to leave it.</param>
    /// <param name="scoreFrame">Lies on the panel.</param>
    /// <param name="isSingleImage">Shows one picture in place of cards.</param>
    public void CustomizeFullScoreScreen(float panelWidth = -1, Sprite? scoreFrame = null, bool isSingleImage = false)
    {
        _cardsWidth = panelWidth > 0 ? panelWidth : _cardsWidth;
        Frame.Sprite = scoreFrame ?? Frame.Sprite;
        _showsOnePicture = isSingleImage;
    }

    /// <summary>Lets the cards of the simple layout grow with their panel.</summary>
    public void SetIsUsingScalablePanel(bool isUsingScalablePanel) => Cards.GrowsCards = isUsingScalablePanel;

    public void CustomizeImageOutlineColors(Colour outlineColor, Colour backgroundColor) =>
        (_simpleOutline, _simpleBackground) = (outlineColor, backgroundColor);

    public void CustomizeImagePanelHorizontalLayoutGroup(Margins customRectOffset) => Cards.Padding = customRectOffset;

    protected override void OnCreate()
    {
        Checkmark.Clicked += GoOn;
        Replay.Clicked += PlayAgain;
        Node.Active = false;
    }

    protected override void OnDestroy()
    {
        Checkmark.Clicked -= GoOn;
        Replay.Clicked -= PlayAgain;
    }

    private void GoOn() => Answer(_onCheckmark);

    private void PlayAgain() => Answer(_onReplay);

    // Whatever the child presses first counts.
    private void Answer(Action? listener)
    {
        if (!_isAnswered)
        {
            _isAnswered = true;
            listener?.Invoke();
        }
    }

    private void BeginWithPictures(bool haveTwoRows)
    {
        var board = haveTwoRows ? ScoreScreenTemplate.LargeBoard : ScoreScreenTemplate.FullBoard;
        var room = ScoreScreenTemplate.RoomForCards(board);
        Cards.Size = _cardsWidth > 0 ? room with { X = _cardsWidth } : room;
        Begin(board);
    }

    private void Begin(Vector2 board)
    {
        (Board.Size, Fitted.Scale) = (board, new(ScoreScreenTemplate.ScaleOf(board)));
        Praise.Active = board == ScoreScreenTemplate.StarBoard;
        Cards.Clear();
        SinglePicture.Node.Active = false;
    }

    private async Task Show(int stars)
    {
        (Stars, _isAnswered) = (stars, false);
        Node.Active = true;
        Celebration.Begin(stars, CanReplay);
        await Loop.NextFrame(Token);
    }
}
