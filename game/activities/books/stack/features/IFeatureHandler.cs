using Zerin.FeatureServices.V1.Events;
using Zerin.Promises.V1.Interfaces;

namespace Zerin.FeatureServices.V1.Interfaces;

public interface IFeatureHandler
{
    event FeatureCompleted? FeatureCompletedHandler;

    IPromise Handle(IFeatureRequest featureRequest);

    IPromise Dispose();
}
