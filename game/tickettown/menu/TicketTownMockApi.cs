using Google.Protobuf;
using Kivo.Api;
using Zerin.AssetManagement;
using Zerin.Engine;

namespace App.TicketTown.Menu.Scripts;

/// <summary>The same house for everybody, read from two texts of the content: for trying out a menu without a service.</summary>
public sealed class TicketTownMockApi
{
    private AssetHandle<TextAsset> _mockAreaGetHandle;
    private AssetHandle<TextAsset> _mockAreaEnumerateHandle;

    public async Task<LpActivityArea.GetResponse> GetActivityArea(IApi api, string label)
    {
        _mockAreaGetHandle = await AddressableHelpers.GetAssetByAddress<TextAsset>("MockActivityAreaGet");
        return Read<LpActivityArea.GetResponse>(_mockAreaGetHandle);
    }

    public async Task<LpActivityArea.EnumerateActivitiesResponse> EnumerateActivities(IApi api, string label, string category, int limit, int offset)
    {
        _mockAreaEnumerateHandle = await AddressableHelpers.GetAssetByAddress<TextAsset>("MockActivityAreaEnumearateActivities");
        return Read<LpActivityArea.EnumerateActivitiesResponse>(_mockAreaEnumerateHandle);
    }

    private static T Read<T>(AssetHandle<TextAsset> sample) where T : IMessage, new()
    {
        try
        {
            return JsonParser.Default.Parse<T>(sample.Result?.Text ?? throw new InvalidOperationException($"The sample '{sample.Address}' is not in the content."));
        }
        finally
        {
            AddressableHelpers.ReleaseIfValid(sample);
        }
    }
}
