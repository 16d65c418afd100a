using Zerin.Promises.V1.Interfaces;

namespace Zerin.FeatureServices.V1.Interfaces;

public interface IFeatureHandler<in TRequest> : IFeatureHandler where TRequest : IFeatureRequest
{
    IPromise Handle(TRequest featureRequest);
}
