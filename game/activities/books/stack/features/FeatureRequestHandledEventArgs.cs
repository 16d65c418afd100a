using Zerin.FeatureServices.V1.Interfaces;
using Zerin.Promises.V1.Interfaces;

namespace Zerin.FeatureServices.V1.Events;

public sealed class FeatureRequestHandledEventArgs(IFeatureRequest featureRequest, Type handlerType, IPromise<IFeatureHandler> handlerPromise) : EventArgs
{
    public IFeatureRequest FeatureRequest { get; set; } = featureRequest;

    public Type HandlerType { get; set; } = handlerType;

    public IPromise<IFeatureHandler> HandlerPromise { get; set; } = handlerPromise;
}
