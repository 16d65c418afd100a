using Google.Protobuf;
using Kivo.Api;
using Zerin.Engine;

namespace App.Announcements.Scripts;

/// <summary>The calls for banners. When they fail there is no news, and nobody hears of it.</summary>
public sealed class AnnouncementBootstrapper(IApi api)
{
    public Task<CoAnnouncement.EnumerateResponse> EnumerateAnnouncements(int limit, int offset)
    {
        var request = new CoAnnouncement.EnumerateRequest { Limit = limit, Offset = offset, AppVersion = Application.Version };
        return Call<CoAnnouncement.EnumerateResponse>("announcement_enumerate", request.ToByteArray());
    }

    /// <summary>Says where their pictures and voices are.</summary>
    public Task<CoResource.EnumerateResponse> ResourceEnumerate() =>
        Call<CoResource.EnumerateResponse>("announcement_resource_enumerate", Arguments.Empty);

    private Task<T> Call<T>(string endpoint, byte[] request) where T : IMessage<T>, new() =>
        api.RequestProtobuf<T>(endpoint, request, RequestArgs.For(isAsked: false), isCritical: false);
}
