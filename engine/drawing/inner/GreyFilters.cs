using SkiaSharp;

namespace Zerin.Engine;

/// <summary>Filters that take the colour out of pictures, in steps fine enough for a smooth change.</summary>
internal sealed class GreyFilters : IDisposable
{
    private const int Steps = 32;

    private readonly SKColorFilter?[] _filters = new SKColorFilter?[Steps + 1];

    public SKColorFilter? Find(float amount)
    {
        var step = (int)MathF.Round(Math.Clamp(amount, 0, 1) * Steps);
        return step == 0 ? null : _filters[step] ??= Make(step / (float)Steps);
    }

    public void Dispose()
    {
        foreach (var filter in _filters)
        {
            filter?.Dispose();
        }
    }

    private static SKColorFilter Make(float amount)
    {
        // How bright the three colours look to the eye.
        const float Red = 0.299f;
        const float Green = 0.587f;
        const float Blue = 0.114f;
        var kept = 1 - amount;
        return SKColorFilter.CreateColorMatrix(
        [
            (Red * amount) + kept, Green * amount, Blue * amount, 0, 0,
            Red * amount, (Green * amount) + kept, Blue * amount, 0, 0,
            Red * amount, Green * amount, (Blue * amount) + kept, 0, 0,
            0, 0, 0, 1, 0,
        ]);
    }
}
