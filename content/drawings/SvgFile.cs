using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using ContentPack.Building;

namespace ContentPack.Drawings;

/// <summary>Brings our own drawings into the form that the game shows best.</summary>
public static class SvgFile
{
    public static readonly XNamespace Space = "http://www.w3.org/2000/svg";

    /// <summary>A flat drawing that says data-soft="yes" is shaded as friends are.</summary>
    public static XElement Read(string path)
    {
        try
        {
            var svg = XDocument.Load(path).Root!; // A document that was read has a root.
            return svg.Attribute("data-soft") is null ? svg : Soft(svg);
        }
        catch (XmlException e)
        {
            throw new SourceException(path, "", $"this is no drawing: {e.Message}");
        }
    }

    /// <summary>The width and height that a drawing names itself.</summary>
    public static (float Width, float Height) SizeOf(string svg)
    {
        using var reader = XmlReader.Create(new StringReader(svg));
        reader.MoveToContent();
        return (Side("width"), Side("height"));

        float Side(string name) => float.Parse(reader.GetAttribute(name) ?? "0", CultureInfo.InvariantCulture);
    }

    /// <summary>Of an attribute that is surely there, as every drawing has a viewBox.</summary>
    public static float[] NumbersOf(XElement element, string attribute) =>
        [.. element.Attribute(attribute)!.Value.Split(' ').Select(static number => float.Parse(number, CultureInfo.InvariantCulture))];

    /// <summary>With the width and height that its box says.</summary>
    public static string Sized(string path)
    {
        var svg = Read(path);
        if (svg.Attribute("viewBox")?.Value.Split(' ') is not [_, _, var width, var height])
        {
            throw new SourceException(path, "svg", "the drawing needs a viewBox of four numbers");
        }

        svg.SetAttributeValue("width", width);
        svg.SetAttributeValue("height", height);
        return svg.ToString(SaveOptions.DisableFormatting);
    }

    private static XElement Soft(XElement svg)
    {
        var box = NumbersOf(svg, "viewBox");
        var shapes = string.Concat(svg.Elements().Select(static element => element.ToString(SaveOptions.DisableFormatting)));
        return XElement.Parse($"""<svg xmlns="{Space}" viewBox="{svg.Attribute("viewBox")!.Value}">{FriendsHand.Shade(shapes, box[2], box[3])}</svg>""");
    }
}
