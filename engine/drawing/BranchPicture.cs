namespace Zerin.Engine;

/// <summary>
/// Draws one branch of nodes into a texture: a page of a book, which then turns as a whole. It is drawn again only when
/// it is asked to. The branch may stand anywhere, also where no camera looks.
/// </summary>
public sealed class BranchPicture : IDisposable
{
    public const int LongestSide = 1088;

    private readonly Node _branch;

    /// <param name="view">The part of the world that is seen, in units; for a branch on a canvas in pixels of the screen.</param>
    /// <param name="width">Pixels of the texture, whose height follows from the view.</param>
    /// <param name="isOpaque">For a branch that fills the whole view. It is quicker.</param>
    public BranchPicture(Node branch, Rect view, int width, bool isOpaque = false)
    {
        (_branch, View) = (branch, view);
        var height = (int)MathF.Round(width * view.Height / view.Width);
        if (width is < 1 or > LongestSide || height is < 1 or > LongestSide)
        {
            throw new ArgumentOutOfRangeException(nameof(width), $"A picture of {width} x {height} is not possible; the longest side is {LongestSide}.");
        }

        Texture = Texture.Blank(width, height, isOpaque);
    }

    public Texture Texture { get; }
    public Rect View { get; set; }

    public void Redraw() => Game.Current.Pictures.Paint(_branch, View, Texture);

    public void Dispose() => Texture.Dispose();
}
