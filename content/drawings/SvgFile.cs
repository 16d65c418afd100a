using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using ContentPack.Building;

namespace ContentPack.Drawings;

/// <summary>Brings our own drawings into the form that the game shows best.</summary>
public static class SvgFile
{
    public static readonly XNamespace Space = "http://www.w3.org/2000/svg";

    public static XElement Read(string path)
    {
        try
        {
            return XDocument.Load(path).Root!; // A document that was read has a root.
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
        return (float.Parse(reader.GetAttribute("width") ?? "0", CultureInfo.InvariantCulture), float.Parse(reader.GetAttribute("height") ?? "0", CultureInfo.InvariantCulture));
    }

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
}
