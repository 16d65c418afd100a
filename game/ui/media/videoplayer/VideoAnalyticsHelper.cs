using System.Diagnostics.CodeAnalysis;
using Analytics.Scripts.Events.Videos;
using Kivo.Analytics;
using Zerin.Engine;

namespace Zerin.VideoPlayer.Helpers;

/// <summary>Tells when a film begins and how much of it was seen.</summary>
public sealed class VideoAnalyticsHelper(AnalyticService? analyticService)
{
    // Places in an address that has been split at each "/": the scheme is part 0, the host part 2.
    private const int TypePart = 5;
    private const int NamePart = 7;
    private const int ShortLength = 6;

    private string _currentVideoGuid = "";
    private double _currentVideoStartTime = Time.RealNow;

    [SuppressMessage("Globalization", "CA1308", Justification = "Names of videos are kept in lower case.")]
    public VideoStartEventData GetVideoData(string videoURL, string title)
    {
        var parts = videoURL.ToLowerInvariant().Split('/');
        // The films of the path itself lie in one folder, and have neither type nor number in their address.
        var isShort = parts.Length == ShortLength;
        var name = title.Length > 0 && (isShort || parts.Length > NamePart) ? title : isShort ? parts[^1] : parts.ElementAtOrDefault(NamePart) ?? "";
        _currentVideoGuid = Dice.NewGuid().ToString();

        // Films that the game plays itself lie under the number of their version; what they are stands before their name.
        var type = isShort ? parts[^2] : parts.ElementAtOrDefault(TypePart) ?? "";
        return new(Version.TryParse(type, out _) ? parts[^1].Split('-')[0] : type, _currentVideoGuid, name, name.Length > 0 ? IdOf(name) : 0);
    }

    public void SendVideoStartAnalytics(VideoStartEventData data)
    {
        analyticService?.LogVideoStart(data);
        _currentVideoStartTime = Time.RealNow;
    }

    public void SendVideoEndAnalytics(string endType, double currentTime, double videoLength)
    {
        var place = videoLength > 0 ? Math.Round(currentTime, MidpointRounding.ToEven) / videoLength : 0;
        analyticService?.LogVideoEnd(new(_currentVideoGuid, endType, (int)(Time.RealNow - _currentVideoStartTime), place));
    }

    // The same number for the same name on every device. It is part of the statistics, so it must never change.
    private static int IdOf(string name)
    {
        unchecked
        {
            var (even, odd) = (5381u, 5381u);
            for (var i = 0; i < name.Length && name[i] != 0; i += 2)
            {
                even = (even * 33) ^ name[i];
                if (i + 1 == name.Length || name[i + 1] == 0)
                {
                    break;
                }

                odd = (odd * 33) ^ name[i + 1];
            }

            var id = (int)(even + (odd * 1566083941));
            return id < 0 ? -id : id;
        }
    }
}
