using App.UI.Kit;
using Kivo.Rules;
using Zerin.Engine;

namespace App.Activities.Tracing;

/// <summary>What was written appears as a picture beside the word, which moves aside for it.</summary>
internal sealed class PictureReward : UiNode
{
    private const float Side = 340;
    private const float PictureShare = 0.8f;

    private PictureBox? _picture;

    public PictureReward() : base("Reward")
    {
        At = new(530, -15);
        Size = new(Side);
    }

    /// <summary>Not every letter has one.</summary>
    public async Task Show(string address, CancellationToken ct)
    {
        if (!Assets.Exists(address))
        {
            return;
        }

        _picture = new PictureBox("Picture", address) { Size = new(Side * PictureShare) };
        Children.Add(new UiNode("Card", new Plate { Radius = Corner.Tile, Shadow = Shadow.Tile }) { Anchors = Anchors.Fill, Children = { _picture } });
        UiSounds.Play(OwnEffects.BubblePop);
        await this.PopIn().Ended.WaitAsync(ct);
    }

    public void Hide()
    {
        foreach (var card in Children.ToArray())
        {
            card.Destroy();
        }
    }
}
