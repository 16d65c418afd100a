using System.Text;
using System.Xml.Linq;
using ContentPack.Building;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Zerin.Engine;

namespace ContentPack.Drawings;

/// <summary>
/// A drawing of figures/ that moves, or one of people/. What all friends can do stands once, in gestures.json; a drawing that says
/// data-gestures="yes" has those of its parts that it shares with them, and its own file may do some of it in its own way.
/// </summary>
public sealed class FigureDrawing
{
    private readonly Lazy<(string Atlas, string Skeleton)> _texts;

    public FigureDrawing(Sources sources, string name)
    {
        Svg = sources.People.Knows(name) ? sources.People.Draw(name) : File.ReadAllText(sources.PathOf($"figures/{name}.svg"));
        Animations = AnimationsOf(sources, name, Svg);
        Recipe = Product.HashOf(Encoding.UTF8.GetBytes(Svg + Animations));
        _texts = new(() => SvgFigure.Read(Svg).Write(Animations));
    }

    public string Svg { get; }
    public string Animations { get; }

    /// <summary>Everything that its look depends on.</summary>
    public string Recipe { get; }

    public string Atlas => _texts.Value.Atlas;
    public string Skeleton => _texts.Value.Skeleton;

    private static string AnimationsOf(Sources sources, string name, string svg)
    {
        var own = sources.People.Knows(name) ? [] : sources.Read<JObject>($"figures/{name}.json");
        var drawing = XElement.Parse(svg);
        if (drawing.Attribute("data-gestures") is null)
        {
            return own.ToString(Formatting.None);
        }

        var parts = drawing.Descendants().Where(static group => group.Attribute("data-pivot") is not null)
            .Select(static group => group.Attribute("id")?.Value).ToHashSet();
        var all = sources.Read<JObject>("figures/gestures.json");
        var movements = all.SelectTokens("*.*.*").Select(static value => value.Parent).OfType<JProperty>();
        foreach (var part in movements.Where(part => !parts.Contains(part.Name)).ToArray())
        {
            part.Remove();
        }

        foreach (var animation in own.Properties())
        {
            all[animation.Name] = animation.Value;
        }

        return all.ToString(Formatting.None);
    }
}
