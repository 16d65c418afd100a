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

    /// <summary>Each named group of a sheet as a white picture of its own, ready to be coloured.</summary>
    public static IEnumerable<(string Name, string Svg)> SplitIcons(string path)
    {
        const int Size = 100;
        var sheet = Read(path);
        foreach (var group in sheet.Descendants(Space + "g").Where(static group => group.Attribute("id") is not null))
        {
            var look = new XElement(Space + "g", group.Parent!.Attributes(), group.Elements()); // A group lies in the sheet.
            var svg = new XElement(
                Space + "svg", new XAttribute("viewBox", $"0 0 {Size} {Size}"), new XAttribute("width", Size), new XAttribute("height", Size), look);
            yield return (group.Attribute("id")!.Value, svg.ToString(SaveOptions.DisableFormatting).Replace("#2B2F5E", "#FFFFFF", StringComparison.Ordinal));
        }
    }
}
