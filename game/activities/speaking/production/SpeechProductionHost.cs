using App.UI.Audio;
using App.UI.Kit;
using Zerin.Engine;

/// <summary>Who leads through the show: a figure of the content, with a voice and gestures.</summary>
internal sealed class SpeechProductionHost : UiNode
{
    private const string Idle = "idle";

    private Skeleton? _figure;

    public SpeechProductionHost() : base("GameHost") { }

    public void Setup(SkeletonData data)
    {
        _figure = new Skeleton { Data = data, TakesPointer = false };
        Add(_figure);
        Add(new Mouth { Figure = _figure, Speaker = Speakers.Quizmaster });
        _figure.Set(0, Idle, loop: true);
        _figure.Set(1, "blink", loop: true);
    }

    /// <summary>Once; then it goes on as before. What it can't do is left out.</summary>
    public void Act(string animation)
    {
        if (_figure is { } figure && figure.AnimationNames.Contains(animation))
        {
            figure.Set(0, animation, loop: false);
            figure.Add(0, Idle, loop: true);
        }
    }
}
