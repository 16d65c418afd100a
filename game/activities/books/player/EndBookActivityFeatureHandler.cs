/*
 * Ends a book for the feature service within one call to Handle: the request's finished or
 * cancelled event comes first, then the handler's own completion event, and last the request's
 * listeners are dropped.
 */
using Zerin.FeatureServices.V1.Core;
using Zerin.FeatureServices.V1.Events;
using Zerin.Promises.V1.Core;
using Zerin.Promises.V1.Interfaces;

namespace Zerin.BookPlayer.V3;

public sealed class EndBookActivityFeatureHandler : FeatureHandler<EndBookActivityFeatureRequest>
{
    private EndBookActivityFeatureRequest? _request;

    public override event FeatureCompleted? FeatureCompletedHandler;

    public override IPromise Handle(EndBookActivityFeatureRequest featureRequest)
    {
        _request = featureRequest;
        if (featureRequest.WasCompleted)
        {
            featureRequest.InvokeFinishedEvent(this, null);
        }
        else
        {
            featureRequest.InvokeCancelledEvent(this, null);
        }

        FeatureCompletedHandler?.Invoke(this, new(featureRequest.WasCompleted ? FeatureCloseType.COMPLETE : FeatureCloseType.CANCEL));
        // After the events, since it sets the request's two to null; earlier, the host would hear
        // nothing.
        Dispose();
        return Promise.Resolved();
    }

    public override IPromise Dispose()
    {
        // Null until Handle has been called, and then there is nothing to clear.
        _request?.DisposeEvents();
        return new Promise();
    }
}
