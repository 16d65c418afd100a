using Zerin.AudioServices.V1.Core;
using Zerin.AudioServices.V1.Interfaces;
using Zerin.Engine;
using Zerin.TorvikIoc.Core.V1;
using Zerin.UIServices.V1.Core;
using Zerin.UIServices.V1.Interfaces;

namespace Kivo.Tests.Books;

/// <summary>What the parts of a book player see, hear and touch by.</summary>
public sealed class BookStageTests : IDisposable
{
    private readonly GameDriver _driver = new();
    private readonly Container _container = new();

    public BookStageTests()
    {
        _container.Injector = new EngineInjector(_container);
        Binding.AddBindingMiddleware(new EngineBindingMiddleware());
    }

    public void Dispose()
    {
        _container.Dispose();
        _driver.Dispose();
    }

    [Fact]
    public void Who_follows_a_thing_hears_when_it_is_hidden_and_when_it_is_gone()
    {
        var (active, end, cursors) = (new ActiveDispatcher(), new DestructableDispatcher(), new CursorService(new CursorResolver()));
        var heard = new List<string>();
        active.ActiveChanged += sender => heard.Add(sender.IsActive ? "shown" : "hidden");
        end.Destroyed += (_, _) => heard.Add(end.IsDestroyed ? "gone" : "going");
        var book = new Node("Book", active, end);
        var shelf = new Node("Shelf") { Children = { book } };
        shelf.SetParent(null);
        cursors.Bind(book);
        shelf.Active = false;
        shelf.Active = true;
        shelf.DestroyNow();
        Assert.Equal(["shown", "hidden", "shown", "hidden", "gone"], heard);
        Assert.False(cursors.HasBinding(book));
    }

    [Theory]
    [InlineData(false, "front")]
    [InlineData(true, "back")]
    public void The_pointer_shows_what_lies_in_front_unless_a_strategy_knows_better(bool hasStrategy, string shown)
    {
        var cursors = new CursorService(new CursorResolver());
        _container.Bind<ICursorService>(cursors).AsSingleton();
        _container.Bind<ICursorInputService>().To<CursorInputService>().AsSingleton();
        if (hasStrategy)
        {
            _container.Bind<ICursorSortingStrategy>(new FromBehind()).AsSingleton();
        }

        using var picture = Texture.Draw(1, 1, static _ => { });
        var screen = new UiNode("Screen", new Canvas());
        foreach (var name in new[] { "back", "front" })
        {
            var thing = new UiNode(name, new Image()) { Anchors = Anchors.Fill };
            screen.Children.Add(thing);
            cursors.CursorResolver.AddCursorData(name, new CursorData(picture, default));
            cursors.BindCustomCursor(thing, new(name, CursorBindingType.Hover));
        }

        screen.SetParent(null);
        _container.Resolve<ICursorInputService>();
        _driver.Step(2);
        Assert.Equal(shown, cursors.ActiveCursorName);
    }

    [Theory]
    [InlineData("old", "bell", AudioOverlapType.Restart)]
    [InlineData("old", "drum", AudioOverlapType.Stack)]
    [InlineData("old", "flute", null)]
    [InlineData("new", "flute", AudioOverlapType.Continue)]
    [InlineData("new", "bell", null)]
    [InlineData("none", "flute", null)]
    public void A_bank_makes_the_sounds_of_its_version(string bankName, string name, AudioOverlapType? overlap)
    {
        var flute = new SoundConfig { SoundName = "flute", AudioClips = ["note"] };
        Assets.Register("note", AudioClip.FromSamples("note", new float[4800], 48000));
        Assets.Register("new", new SoundBank("new", [flute]));
        Assets.Register("old", new SoundBank("old", [flute]) { Sounds = [new("bell", "note", RuntimeSoundType.Cached), new("drum", "note", RuntimeSoundType.OneShot)] });
        _container.Bind<ISound>().To<Sound>();
        var loading = new SoundBankResolver(new SoundFactory(_container, new AudioService())).GetSoundBank(bankName, CancellationToken.None);
        _driver.RunUntil(() => loading.IsCompleted);
        using var bank = loading.Result;
        var sound = bank?.GetSound(name);
        Assert.Equal(overlap, sound?.OverlapType);
        Assert.Equal(overlap is not null, bank?.HasSound(name) ?? false);
        Assert.Equal(overlap is null ? null : 0.1f, sound?.Length);
        Assert.Same(sound, bank?.GetSound(name));
    }

    [Theory]
    [InlineData(AudioClipPlayOrder.Sequential, "bca")]
    [InlineData(AudioClipPlayOrder.Default, "aaa")]
    [InlineData(AudioClipPlayOrder.RandomExhaustive, null)]
    public void Another_order_begins_anew(AudioClipPlayOrder order, string? expected)
    {
        var sound = new SoundConfig { SoundName = "step", AudioClips = ["a", "b", "c"], ClipPlayOrder = AudioClipPlayOrder.Sequential };
        sound.SelectNextAudioClip();
        sound.SetClipPlayOrder(order);
        var heard = "";
        for (var i = 0; i < 3; i++)
        {
            heard += sound.SelectedAudioClip;
            sound.SelectNextAudioClip();
        }

        Assert.Equal(expected ?? "abc", expected is null ? string.Concat(heard.Order()) : heard);
    }

    private sealed class FromBehind : ICursorSortingStrategy
    {
        public IEnumerable<PointerHit> Sort(IEnumerable<PointerHit> hits) => new CursorSortingStrategy().Sort(hits).Reverse();
    }
}
