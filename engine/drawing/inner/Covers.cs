using System.Numerics;
using System.Runtime.InteropServices;

namespace Zerin.Engine;

/// <summary>
/// Finds out what lies hidden behind the solid parts of large sprites. In a landscape of many layers, most of each is
/// covered by the next, and needn't be drawn.
/// </summary>
internal sealed class Covers
{
    private readonly List<FreeBand> _free = [];
    private int _count;

    /// <summary>Goes through everything from front to back. Cameras draw the whole list one after another.</summary>
    public void Find(PictureList list, int count, Cameras cameras, in Matrix3x2 toSurface, FreeBand all, float width)
    {
        _count = count;
        CollectionsMarshal.SetCount(_free, cameras.Count * count);
        var free = all;
        for (var camera = cameras.Count - 1; camera >= 0; camera--)
        {
            var view = cameras[camera].ToScreen * toSurface;
            for (var i = count - 1; i >= 0; i--)
            {
                _free[(camera * count) + i] = free;
                if (list[i] is SpriteRenderer { Sprite.Look.Solid: { } solid } renderer && cameras[camera].Sees(renderer.Node))
                {
                    free = free.Without(renderer.Locate(solid, view), width);
                }
            }
        }
    }

    public FreeBand Of(int camera, int index) => _free[(camera * _count) + index];
}
