using System.Net;
using System.Text;
using System.Text.RegularExpressions;

namespace Zerin.Engine;

/// <summary>
/// Reads the words and the ways on out of HTML. Nothing in the page is ever run or fetched, and what isn't understood
/// is left out.
/// </summary>
internal sealed partial class WebPageReader(string address, string html)
{
    private static readonly HashSet<string> Unread = ["script", "style", "template", "svg", "textarea", "select"];

    private static readonly HashSet<string> Inline =
        ["span", "b", "i", "strong", "em", "u", "small", "sub", "sup", "mark", "abbr", "label", "font", "code", "wbr", "img"];

    private readonly List<WebPart> _parts = [];
    private readonly StringBuilder _text = new();
    private WebPartKind _kind = WebPartKind.Text;
    private string _target = "";

    // A link may hold blocks of its own, so it lasts until its own end.
    private string _openTag = "";
    private string _formTarget = "";
    private string _title = "";

    public WebPage Read()
    {
        var at = 0;
        while (at < html.Length)
        {
            var open = html.IndexOf('<', at);
            _text.Append(html, at, (open < 0 ? html.Length : open) - at);
            at = open < 0 ? html.Length : ReadTag(open);
        }

        EndPart();
        return new WebPage(address, _title, _parts);
    }

    private int ReadTag(int open)
    {
        if (string.CompareOrdinal(html, open, "<!--", 0, 4) == 0)
        {
            return After("-->", open);
        }

        var tag = Tag().Match(html, open);
        if (!tag.Success)
        {
            _text.Append('<');
            return open + 1;
        }

        var name = tag.Groups["name"].Value.ToLowerInvariant();
        var isEnd = tag.Groups["end"].Length > 0;
        if (!isEnd && Unread.Contains(name))
        {
            return After($"</{name}", open) is var end && end < html.Length ? After(">", end) : end;
        }

        if (!Inline.Contains(name))
        {
            EndPart(isTitle: isEnd && name == "title");
            if (!isEnd)
            {
                BeginPart(name, AttributesOf(tag.Groups["attributes"].Value));
            }
            else if (name == _openTag)
            {
                (_kind, _target, _openTag) = (WebPartKind.Text, "", "");
            }
            else if (name == "form")
            {
                _formTarget = "";
            }
        }

        return open + tag.Length;
    }

    private void BeginPart(string name, Dictionary<string, string> attributes)
    {
        switch (name)
        {
            case "h1" or "h2" or "h3" or "h4":
                (_kind, _target, _openTag) = (WebPartKind.Heading, "", name);
                break;
            case "a" when attributes.TryGetValue("href", out var target):
                var looksLikeButton = attributes.GetValueOrDefault("role") == "button" ||
                                      attributes.GetValueOrDefault("class", "").Contains("button", StringComparison.Ordinal);
                (_kind, _target, _openTag) = (looksLikeButton ? WebPartKind.Button : WebPartKind.Link, target, name);
                break;
            case "form" when !attributes.GetValueOrDefault("method", "").Equals("post", StringComparison.OrdinalIgnoreCase):
                _formTarget = attributes.GetValueOrDefault("action", "");
                break;
            case "button":
                (_kind, _target, _openTag) = (WebPartKind.Button, attributes.GetValueOrDefault("formaction", _formTarget), name);
                break;
            case "input" when attributes.GetValueOrDefault("type") == "submit":
                (_kind, _target) = (WebPartKind.Button, attributes.GetValueOrDefault("formaction", _formTarget));
                _text.Append(WebUtility.HtmlEncode(attributes.GetValueOrDefault("value", "")));
                EndPart();
                (_kind, _target) = (WebPartKind.Text, "");
                break;
        }
    }

    private void EndPart(bool isTitle = false)
    {
        var text = Blanks().Replace(WebUtility.HtmlDecode(_text.ToString()), " ").Trim();
        if (isTitle)
        {
            _title = text;
        }
        else if (text.Length > 0 && (_kind != WebPartKind.Button || _target.Length > 0))
        {
            _parts.Add(new WebPart(_kind, text, _target));
        }

        _text.Clear();
    }

    private int After(string mark, int from)
    {
        var place = html.IndexOf(mark, from, StringComparison.OrdinalIgnoreCase);
        return place < 0 ? html.Length : place + mark.Length;
    }

    private static Dictionary<string, string> AttributesOf(string text)
    {
        var attributes = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        foreach (Match attribute in Attribute().Matches(text))
        {
            attributes.TryAdd(attribute.Groups["name"].Value, WebUtility.HtmlDecode(attribute.Groups["value"].Value));
        }

        return attributes;
    }

    [GeneratedRegex("""\G<(?<end>/?)(?<name>[a-zA-Z!?][\w-]*)(?<attributes>(?>"[^"]*"|'[^']*'|[^'">])*)>""")]
    private static partial Regex Tag();

    [GeneratedRegex("""(?<name>[\w:-]+)(?:\s*=\s*(?:"(?<value>[^"]*)"|'(?<value>[^']*)'|(?<value>[^\s"'>]+)))?""")]
    private static partial Regex Attribute();

    [GeneratedRegex("""\s+""")]
    private static partial Regex Blanks();
}
