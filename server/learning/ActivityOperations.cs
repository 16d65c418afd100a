using Google.Protobuf;
using Kivo.Server.Rpc;

namespace Kivo.Server.Learning;

/// <summary>Gives an activity its content when its scene opens.</summary>
internal sealed class ActivityOperations(ContentPack pack, MissedWords missed)
{
    public void AddTo(Operations operations) =>
        operations.Serve<LpActivityV2.GetContentRequest, IMessage>(GetContent);

    private IMessage GetContent(Call call, LpActivityV2.GetContentRequest request)
    {
        var activity = pack.OpenActivity(request.ActivityId)
            ?? throw new Refusal(404, $"There is no activity {request.ActivityId}.");
        // A scene that opens anew is a new launch, which may cost tickets again.
        if (call.FindAccount(call.Token) is { } account)
        {
            call.Data.Do($"""
                UPDATE plays SET launch_over = 1
                WHERE activity = {activity.Id} AND launch_over = 0
                AND profile IN (SELECT uuid FROM profiles WHERE account = {account})
                """);
            return missed.ContentFor(call, account, activity);
        }

        return activity.Content;
    }
}
