/*
 * Walks once through HTML, from one '<' to the next, and turns it into a title and a flat list of
 * parts. Read gathers words in _text and gives each '<' it meets to ReadTag, which returns where
 * to go on. A tag that isn't inline ends the running part through EndPart; an opening one then
 * lets BeginPart decide, in _begun, what the next words belong to. Form and label state is
 * likewise kept from tag to tag. _parts is handed out and never cleared, so one reader serves for
 * one Read.
 */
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
    /// <summary>
    /// Skipped with all they hold, so a textarea or select gives no field.
    /// </summary>
    private static readonly HashSet<string> Unread = ["script", "style", "template", "svg", "textarea", "select"];

    /// <summary>
    /// Their tags don't end a part: a word that is half bold stays one word.
    /// </summary>
    private static readonly HashSet<string> Inline =
        ["span", "b", "i", "strong", "em", "u", "small", "sub", "sup", "mark", "abbr", "font", "code", "wbr", "img"];

    private static readonly WebPart Words = new(WebPartKind.Text, "");

    private readonly List<WebPart> _parts = [];
    private readonly StringBuilder _text = new();
    // What the next words belong to. A link may hold blocks of its own, so it lasts until its own end.
    private WebPart _begun = Words;
    /// <summary>
    /// The tag whose end sets _begun back to Words; empty when none is open. It is one name and no
    /// stack: a link inside a heading takes its place, and words after that link are plain text.
    /// </summary>
    private string _openTag = "";
    private string _formTarget = "";
    /// <summary>
    /// True only for method "post". Otherwise inputs give no fields, and buttons merely lead to the
    /// action.
    /// </summary>
    private bool _formSends;

    // Where its words begin among the parts.
    private int _openLabel = int.MaxValue;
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

    /// <summary>
    /// Returns a place past open in every case, so the loop in Read comes to an end.
    /// </summary>
    private int ReadTag(int open)
    {
        if (string.CompareOrdinal(html, open, "<!--", 0, 4) == 0)
        {
            return After("-->", open);
        }

        var tag = Tag().Match(html, open);
        if (!tag.Success)
        {
            // A '<' that begins no tag, as in "a < b", belongs to the text.
            _text.Append('<');
            return open + 1;
        }

        var name = tag.Groups["name"].Value.ToLowerInvariant();
        var isEnd = tag.Groups["end"].Length > 0;
        if (!isEnd && Unread.Contains(name))
        {
            // Without an end tag the rest of the page is skipped.
            return After($"</{name}", open) is var end && end < html.Length ? After(">", end) : end;
        }

        if (!Inline.Contains(name))
        {
            // Must come before BeginPart, because the words so far still belong to the old _begun.
            EndPart(isTitle: isEnd && name == "title");
            if (!isEnd)
            {
                BeginPart(name, AttributesOf(tag.Groups["attributes"].Value));
            }
            else if (name == _openTag)
            {
                (_begun, _openTag) = (Words, "");
            }
            else if (name == "form")
            {
                (_formTarget, _formSends) = ("", false);
            }
            else if (name == "label")
            {
                _openLabel = int.MaxValue;
            }
        }

        return open + tag.Length;
    }

    private void BeginPart(string name, Dictionary<string, string> attributes)
    {
        switch (name)
        {
            case "h1" or "h2" or "h3" or "h4":
                (_begun, _openTag) = (new(WebPartKind.Heading, ""), name);
                break;
            case "a" when attributes.TryGetValue("href", out var target):
                var looksLikeButton = attributes.GetValueOrDefault("role") == "button" ||
                                      attributes.GetValueOrDefault("class", "").Contains("button", StringComparison.Ordinal);
                (_begun, _openTag) = (new(looksLikeButton ? WebPartKind.Button : WebPartKind.Link, "", target), name);
                break;
            case "form":
                _formTarget = attributes.GetValueOrDefault("action", "");
                _formSends = attributes.GetValueOrDefault("method", "").Equals("post", StringComparison.OrdinalIgnoreCase);
                break;
            case "label":
                _openLabel = _parts.Count;
                break;
            case "button":
                (_begun, _openTag) = (ButtonOf(attributes), name);
                break;
            case "input" when attributes.GetValueOrDefault("type") == "submit":
                _begun = ButtonOf(attributes);
                // EndPart decodes the text, so the value, decoded once already, is encoded again
                // first.
                _text.Append(WebUtility.HtmlEncode(_begun.Value));
                EndPart();
                _begun = Words;
                break;
            case "input" when _formSends && attributes.GetValueOrDefault("type", "text") is "text" or "email" or "password":
                var kind = attributes.GetValueOrDefault("type") == "password" ? WebPartKind.SecretField : WebPartKind.Field;
                _parts.Add(new(kind, TakeLabel(), "", attributes.GetValueOrDefault("name", ""), attributes.GetValueOrDefault("value", "")));
                break;
        }
    }

    /// <summary>
    /// Takes the label's words back out of the parts. If a label opens after 3 parts, _openLabel is
    /// 3; its words become the fourth part, and the input then finds 4 &gt; 3 and removes them.
    /// Outside a label _openLabel is the largest int, so the result is empty.
    /// </summary>
    private string TakeLabel()
    {
        if (_parts.Count <= _openLabel)
        {
            return "";
        }

        var label = _parts[^1].Text;
        _parts.RemoveAt(_parts.Count - 1);
        return label;
    }

    private WebPart ButtonOf(Dictionary<string, string> attributes) => new(
        _formSends ? WebPartKind.Send : WebPartKind.Button,
        "",
        attributes.GetValueOrDefault("formaction", _formTarget),
        attributes.GetValueOrDefault("name", ""),
        attributes.GetValueOrDefault("value", ""));

    /// <summary>
    /// Drops a Button without a target, which leads nowhere. A Send button may have none:
    /// WebCard.Send then resolves it to the page's own address.
    /// </summary>
    private void EndPart(bool isTitle = false)
    {
        // Decoding comes first, so that a non-breaking space written as an entity is joined with
        // other blanks too.
        var text = Blanks().Replace(WebUtility.HtmlDecode(_text.ToString()), " ").Trim();
        if (isTitle)
        {
            _title = text;
        }
        else if (text.Length > 0 && (_begun.Kind != WebPartKind.Button || _begun.Target.Length > 0))
        {
            _parts.Add(_begun with { Text = text });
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
            // The first of two equal names wins; an attribute without a value gets an empty one.
            attributes.TryAdd(attribute.Groups["name"].Value, WebUtility.HtmlDecode(attribute.Groups["value"].Value));
        }

        return attributes;
    }

    /// <summary>
    /// \G ties the match to the '&lt;' where the search begins. Quoted values are taken whole, so a
    /// '&gt;' inside them doesn't end the tag.
    /// </summary>
    [GeneratedRegex("""\G<(?<end>/?)(?<name>[a-zA-Z!?][\w-]*)(?<attributes>(?>"[^"]*"|'[^']*'|[^'">])*)>""")]
    private static partial Regex Tag();

    [GeneratedRegex("""(?<name>[\w:-]+)(?:\s*=\s*(?:"(?<value>[^"]*)"|'(?<value>[^']*)'|(?<value>[^\s"'>]+)))?""")]
    private static partial Regex Attribute();

    [GeneratedRegex("""\s+""")]
    private static partial Regex Blanks();
}
