using Zerin.Engine;
using Zerin.UIServices.V1.Core;

namespace Kivo.Tests.Ui;

public sealed class AnimationServiceTests
{
    [Fact]
    public void Who_asks_hears_when_a_clip_begins_and_ends()
    {
        using var game = new JudgedGame();
        var (service, heard) = (new AnimationService(), new List<string>());
        var animator = new Animator { States = [new("Rest", 0.1f), new("Open", 0.2f)] };
        new Node("Door", animator).SetParent(null);
        void Begin() => heard.Add("begin");
        void Middle() => heard.Add("middle");
        void End() => heard.Add("end");
        Assert.True(service.AddAnimationStartedCallback(animator, "Open", Begin));
        Assert.True(service.AddAnimationCompletedCallback(animator, "Open", End));
        Assert.False(service.AddAnimationStartedCallback(animator, "open", Begin));
        animator.States[1].Events = [.. animator.States[1].Events, (0.5f, service.CreateAnimationEvent(animator, Middle)!.Value.Call)];
        animator.Play("Open");
        game.Run(seconds: 0.5);
        Assert.True(service.RemoveAnimationCompletedCallback(animator, "Open", End));
        animator.Play("Rest");
        animator.Play("Open");
        game.Run(seconds: 0.5);
        Assert.Equal(["begin", "middle", "end", "begin", "middle"], heard);
    }
}
