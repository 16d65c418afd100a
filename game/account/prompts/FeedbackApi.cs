using App.Utilities;
using Google.Protobuf;
using Kivo.Api;
using Zerin.Engine;

namespace App.Feedback.Scripts;

/// <summary>Brings a parent's message to customer care.</summary>
public readonly record struct FeedbackApi
{
    /// <summary>Null when it didn't arrive. The parent can try again, so a lost connection doesn't end the game here.</summary>
    public async Task<AcSupport.InquiryResponse?> SubmitFeedback(IApi api, string accountUuid, string message)
    {
        var request = new AcSupport.InquiryRequest
        {
            AccountUuid = accountUuid,
            Message = message,
            DeviceModel = Application.DeviceModel,
            OsVersion = Application.OperatingSystem,
            AppVersion = Application.Version,
        };
        try
        {
            return await api.RequestProtobuf<AcSupport.InquiryResponse>("support_submit_inquiry", request.ToByteArray(), isCritical: false);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            DebugHelpers.Error($"A parent's message was not sent: {e.Message}");
            return null;
        }
    }
}
