/*
 * Checks how a web page is read into simple parts and how a card loads such pages in a game. The
 * first test gives an untidy page straight to WebPageReader. The second lets a WebCard load,
 * follow, go back and fail through the driver's network, and collects messages and the results of
 * loads in lists.
 */
namespace Zerin.Engine.Tests;

public sealed class WebCardTests
{
    private const string Html = """
        <!doctype html><html><head><title>Hello &amp; welcome</title><style>p { color: red }</style></head>
        <body onload="steal()"><!-- <p>hidden</p> --><h1>Big <b>news</b></h1>
        <script>document.write("<p>never</p>")</script>
        <p>1 &lt; 2,
           see <a href="/terms?a=1&amp;b=2"><div>the terms</div></a> now</p>
        <a class="button" href='webview://close?x=1'>Done</a><form action="more"><button>More</button></form>
        <form method="post"><label>Name<br><input name="who" value="Mo"></label><input type="password" name="key"><button name="do" value="open">Open</button></form>
        <button onclick="run()">Dead</button> a < b <p
        """;

    [Fact]
    public void Only_words_links_buttons_and_fields_of_a_page_are_read()
    {
        var page = new WebPageReader("http://host/a/b", Html).Read();
        Assert.Equal("Hello & welcome", page.Title);
        // Style, script, comment and the button with only an onclick leave no part. The link cuts
        // its paragraph into two texts, and line breaks shrink to one space. The class "button"
        // makes a link a Button; a form without a method gives its button the action as address,
        // while a posted one gives a Send with name and value.
        Assert.Equal(
        [
            new(WebPartKind.Heading, "Big news"),
            new(WebPartKind.Text, "1 < 2, see"),
            new(WebPartKind.Link, "the terms", "/terms?a=1&b=2"),
            new(WebPartKind.Text, "now"),
            new(WebPartKind.Button, "Done", "webview://close?x=1"),
            new(WebPartKind.Button, "More", "more"),
            new(WebPartKind.Field, "Name", Name: "who", Value: "Mo"),
            new(WebPartKind.SecretField, "", Name: "key"),
            new(WebPartKind.Send, "Open", Name: "do", Value: "open"),
            new(WebPartKind.Text, "a < b <p"),
        ], page.Parts);
    }

    [Fact]
    public void Links_lead_on_or_become_messages_and_every_load_is_finished()
    {
        using var game = new GameDriver();
        game.Network.Answer("http://host/a/b", Html);
        game.Network.Answer("http://host/terms?a=1&b=2", "<p>Terms</p>");
        game.Network.Refuse("http://host/gone");
        var card = new WebCard { MessageSchemes = ["webview"] };
        new Node("Card", card).SetParent(null);
        var (messages, finished) = (new List<string>(), new List<bool>());
        card.Message += messages.Add;
        card.PageFinished += finished.Add;

        card.Load("http://host/a/b");
        game.RunUntil(() => finished.Count == 1);
        // Its scheme is in MessageSchemes, so it becomes a message and adds nothing to the
        // finished loads.
        card.Follow("webview://close?x=1");
        card.Follow("/terms?a=1&b=2");
        game.RunUntil(() => finished.Count == 2);
        Assert.Equal("Terms", Assert.Single(card.Page!.Parts).Text);
        card.GoBack();
        // The earlier page is back without a step, and going back isn't counted as a load: the
        // next one to finish is the third.
        Assert.Equal("Hello & welcome", card.Page.Title);
        card.Load("http://host/gone");
        game.RunUntil(() => finished.Count == 3);
        card.Load("file:///etc/passwd");
        game.RunUntil(() => finished.Count == 4);
        Assert.Equal(["webview://close?x=1"], messages);
        Assert.Equal([true, true, false, false], finished);
        // Neither failed load has replaced the page.
        Assert.Equal("Hello & welcome", card.Page.Title);
    }
}
