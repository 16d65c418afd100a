using App.UI.Kit;
using Kivo.Rules;
using Zerin.Engine;

namespace App.Activities.Frame.SpeechScore;

/// <summary>A face that shows how well something was said. None of them is sad: nobody has to be who tried.</summary>
internal sealed class Smiley : UiNode
{
    private readonly PictureBox _face = new("Face", "") { Anchors = Anchors.Fill };

    public Smiley(float diameter) : base("Smiley")
    {
        Size = new(diameter);
        Active = false;
        Add(new Plate { Radius = Plate.Pill, Fill = Palette.Paper, Shadow = Shadow.Card, TakesPointer = false });
        _face.Inset(diameter * 0.07f, diameter * 0.07f, diameter * 0.07f, diameter * 0.07f);
        Children.Add(_face);
    }

    /// <param name="grade">2 is right, 1 nearly right, 0 something else.</param>
    public void Show(int grade)
    {
        _face.Address = grade switch { 0 => OwnPictures.AgainFace, 1 => OwnPictures.SoSoFace, _ => OwnPictures.HappyFace };
        Active = true;
    }
}
