using System.Numerics;
using App.Activities.Frame.Celebration;
using App.Activities.Frame.SpeechScore;
using App.UI.Kit;
using Zerin.Engine;

namespace App.SpeechProduction.Scripts.Game;

/// <summary>The picture that the question is about, in a frame of light bulbs. A tap on it asks again.</summary>
internal sealed class SpeechProductionQuestionImage : UiNode
{
    private const float FrameWidth = 46;
    private const float BulbSize = 26;
    private const float BulbDistance = 76;

    private readonly Image _picture = new() { TakesPointer = false };
    private readonly Plate _ground = new() { Radius = Corner.Picture, TakesPointer = false };
    private readonly UiNode _place;
    private readonly UiNode _riddle = new Text("Riddle", 300) { Words = "?", Colour = Palette.Paper, Size = new(300, 360), At = new(0, 8) };
    private readonly Smiley _smiley = new(190);

    public SpeechProductionQuestionImage(Vector2 size) : base("Question")
    {
        Size = size;
        Add(new Plate { Radius = Corner.Popup, Fill = Palette.Brand, LipHeight = 16, Lip = Palette.BrandLip, Shadow = Shadow.Popup });
        Surface = Add(new Touchable());
        _ground.Fill = Palette.TintSky;
        Children.Add(new UiNode("Ground", _ground).Inset(FrameWidth, FrameWidth, FrameWidth, FrameWidth + 16));
        Children.Add(_riddle);
        _place = new UiNode("Picture", _picture) { Size = new(size.Y - (2 * FrameWidth) - 70), At = new(0, 8), Active = false };
        Children.Add(_place);
        Lights = new LightManager { LightBulbs = [.. PlacesAround(size - new Vector2(FrameWidth, FrameWidth + 16)).Select(MakeBulb)] };
        Add(Lights);
        Children.Add(_smiley.PlacedAt(Anchors.TopRight, new(-26, -26)));
    }

    public Touchable Surface { get; }

    public LightManager Lights { get; }

    public void SetQuestionSprite(Sprite? picture, int round)
    {
        _smiley.Active = _riddle.Active = false;
        _ground.Fill = Palette.Tints[round % Palette.Tints.Count];
        _picture.Sprite = picture;
        _place.Active = true;
        _place.PopIn();
    }

    public void Grade(int grade)
    {
        _smiley.Show(grade);
        _smiley.PopIn();
        if (grade > 1)
        {
            Children.Add(Sparkles.Burst(Size));
        }
    }

    /// <summary>The frame stays behind, empty.</summary>
    public void TakePicture() => _place.Active = false;

    private Renderer MakeBulb(Vector2 place)
    {
        var bulb = new Plate { Radius = Plate.Pill, TakesPointer = false };
        Children.Add(new UiNode("Bulb", bulb) { At = place + new Vector2(0, 8), Size = new(BulbSize) });
        return bulb;
    }

    /// <summary>Once round a box, evenly spread.</summary>
    private static IEnumerable<Vector2> PlacesAround(Vector2 box)
    {
        var whole = 2 * (box.X + box.Y);
        var count = (int)(whole / BulbDistance);
        for (var i = 0; i < count; i++)
        {
            var way = whole * i / count;
            yield return (way < box.X ? new Vector2(way, box.Y)
                : way < box.X + box.Y ? new Vector2(box.X, box.Y - (way - box.X))
                : way < (2 * box.X) + box.Y ? new Vector2(box.X - (way - box.X - box.Y), 0)
                : new Vector2(0, way - (2 * box.X) - box.Y)) - (box / 2);
        }
    }
}
