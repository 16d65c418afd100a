using Zerin.FeatureServices.V1.Events;
using Zerin.FeatureServices.V1.Interfaces;
using Zerin.Promises.V1.Interfaces;

namespace Zerin.FeatureServices.V1.Core;

public abstract class FeatureHandler<TRequest> : IFeatureHandler<TRequest> where TRequest : IFeatureRequest
{
    public abstract event FeatureCompleted? FeatureCompletedHandler;

    public virtual IPromise Handle(IFeatureRequest featureRequest) =>
        featureRequest is TRequest request ? Handle(request) : throw new ArgumentException(null, nameof(featureRequest));

    public abstract IPromise Dispose();

    public abstract IPromise Handle(TRequest featureRequest);
}
