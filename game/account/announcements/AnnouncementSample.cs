using App.Announcements.Scripts;
using App.AnnouncementWebview.Scripts;
using App.Core.Bootloader;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Account.Announcements;

/// <summary>The banners of the lessons: one to look at, one that leads to a web page, one whose page is not there.</summary>
public static class AnnouncementSample
{
    public static IEnumerable<Node> Build()
    {
        SampleServices.Start();
        yield return new UiNode("Screen", new Canvas(), new Plate { Radius = 0, Fill = Palette.TintLeaf }, new Show());
    }

    private static CoAnnouncement.AnnouncementObj Banner(string name, string route = "") => new()
    {
        Id = name,
        Background = $"/content/announcements/{name}.png",
        Audio = $"/content/announcements/{name}.ogg",
        MaxTimesSeen = 1,
        Route = new() { Name = route },
    };

    private sealed class Show : Component
    {
        protected override void OnStart() => Loop.Forget(Open());

        private static async Task Open()
        {
            var servers = StartOptions.Current.Servers is { } starting ? await starting : new();
            var model = new AnnouncementModel(
                servers.Scheme + servers.Domain, [Banner("town"), Banner("chests", "https://example.com"), Banner("missing")], "", "");
            var carousel = AnnouncementTemplate.Build();
            carousel.SetParent(null);
            var controller = carousel.Need<AnnouncementViewController>();
            carousel.Need<AnnouncementWebviewAction>().Init(controller);
            controller.OnAnnouncementClose += (_, _) => Loop.Forget(controller.Leave(Application.RunToken));
            await controller.Initialize(model.GetAnnouncements());
        }
    }
}
