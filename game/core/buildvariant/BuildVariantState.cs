using BuildVariant.Scripts.Data;
using Zerin.Engine;

namespace App.Core.BuildVariant;

/// <summary>What one running game has read of its build variant.</summary>
internal sealed class BuildVariantState
{
    public bool Initialized { get; set; }

    public BuildVariantConfigJson? Config { get; set; }

    public Colour WebviewBarColor { get; set; }

    public Colour WebviewTextColor { get; set; }
}
